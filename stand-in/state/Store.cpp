/*
 * Keeps documents in a single SQLite table, one row for each kind, owner and name. Every query
 * goes through a Statement, which compiles the SQL, binds its values in order and is finalized
 * when it goes out of scope. Errors end in Fail, which throws. The one exception is the rollback
 * in Apply, whose result is ignored.
 */
#include "stand-in/state/Store.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include "core/errors/Errors.h"

namespace StandIn {

namespace {

// Reads the connection's latest error, so call it before anything else uses the connection.
[[noreturn]] void Fail(sqlite3* database) {
    const char* const file = sqlite3_db_filename(database, "main");
    const std::string place = file && *file ? file : "the memory";
    const int error = sqlite3_errcode(database);
    const bool isDamaged = error == SQLITE_NOTADB || error == SQLITE_CORRUPT;
    throw IOException(fmt::format(
        "The world in {}: {}.{}", place, sqlite3_errmsg(database),
        isDamaged
            ? " It is damaged. Put a copy in its place, or move it and all files whose names begin with "
              "its own elsewhere, and a new world begins."
            : ""));
}

}  // namespace

class Store::Statement {
public:
    Statement(const Store& store, const char* sql, const auto&... values) : _database(store._database.get()) {
        if (sqlite3_prepare_v2(_database, sql, -1, &_statement, nullptr) != SQLITE_OK) Fail(_database);
        (Bind(values), ...);
    }
    // A copy would finalize the same statement a second time.
    Statement(const Statement&) = delete;
    ~Statement() { sqlite3_finalize(_statement); }

    /// False after the last row.
    bool Step() {
        const int result = sqlite3_step(_statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(_database);
        return result == SQLITE_ROW;
    }

    std::int64_t Integer(int column) const { return sqlite3_column_int64(_statement, column); }
    std::string Text(int column) const {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
        // The length comes from SQLite and not from a terminating zero, so zeros within the text
        // survive.
        return {text, text + sqlite3_column_bytes(_statement, column)};
    }

private:
    void Bind(std::optional<std::int64_t> number) {
        // Counted even without a number. The parameter then stays unbound, which SQLite takes as
        // NULL, and List relies on that.
        ++_bound;
        if (number) sqlite3_bind_int64(_statement, _bound, *number);
    }
    void Bind(std::string_view text) {
        // An empty view may have a null pointer, which SQLite would store as NULL, and a
        // comparison with NULL matches no row. SQLITE_TRANSIENT has SQLite copy the text, so the
        // argument needn't outlive the call.
        sqlite3_bind_text64(_statement, ++_bound, text.empty() ? "" : text.data(), text.size(),
                            SQLITE_TRANSIENT, SQLITE_UTF8);
    }

    sqlite3* const _database;
    sqlite3_stmt* _statement = nullptr;
    int _bound = 0;
};

void Store::Close::operator()(sqlite3* database) const noexcept { sqlite3_close(database); }

Store::Store(const std::string& path) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open(path.empty() ? ":memory:" : path.c_str(), &database);
    // SQLite usually hands out a connection even when opening fails. Owning it before the check
    // gets it closed when Fail throws.
    _database.reset(database);
    if (result != SQLITE_OK) Fail(database);
    for (const char* sql :
         {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = NORMAL",
          "CREATE TABLE IF NOT EXISTS documents "
          "(kind TEXT, owner INTEGER, name TEXT, json TEXT, PRIMARY KEY (kind, owner, name))"})
        Statement(*this, sql).Step();
}

std::optional<std::string> Store::Read(const DocumentKey& key) const {
    Statement select(*this, "SELECT json FROM documents WHERE kind = ? AND owner = ? AND name = ?", key.Kind,
                     key.Owner, key.Name);
    return select.Step() ? std::optional(select.Text(0)) : std::nullopt;
}

std::vector<DocumentKey> Store::List(std::string_view kind, std::optional<std::int64_t> owner) const {
    // Without an owner, ifnull compares the column with itself, which lets all rows of the kind
    // through.
    Statement select(
        *this, "SELECT owner, name FROM documents WHERE kind = ? AND owner = ifnull(?, owner) ORDER BY rowid",
        kind, owner);
    std::vector<DocumentKey> keys;
    while (select.Step())
        keys.push_back({std::string(kind), select.Integer(0), select.Text(1)});
    return keys;
}

void Store::Apply(const std::vector<Change>& changes) {
    // Spares an empty transaction.
    if (changes.empty()) return;
    Statement(*this, "BEGIN").Step();
    try {
        for (const auto& [key, text] : changes) {
            if (text) {
                // Updates an existing row in place, which keeps its rowid and thereby its position
                // in List.
                Statement(*this,
                          "INSERT INTO documents VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET json = "
                          "excluded.json",
                          key.Kind, key.Owner, key.Name, *text)
                    .Step();
            } else {
                Statement(*this, "DELETE FROM documents WHERE kind = ? AND owner = ? AND name = ?", key.Kind,
                          key.Owner, key.Name)
                    .Step();
            }
        }
        // Within the try, so that a failed commit is rolled back as well.
        Statement(*this, "COMMIT").Step();
    } catch (...) {
        // Not a Statement, because that could throw and hide the error that led here.
        sqlite3_exec(_database.get(), "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

}  // namespace StandIn
