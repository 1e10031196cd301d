#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "stand-in/Namespace.h"

struct sqlite3;

namespace StandIn {

/// Where a document lies.
struct DocumentKey {
    std::string Kind;
    /// An account, or 0 for what belongs to all.
    std::int64_t Owner = 0;
    std::string Name;

    friend auto operator<=>(const DocumentKey&, const DocumentKey&) = default;
};

/// All that the servers remember, as JSON texts in one table of SQLite. Failures are `IOException`s.
class Store {
public:
    /// Without a path it is in memory.
    explicit Store(const std::string& path);

    std::optional<std::string> Read(const DocumentKey& key) const;
    /// Of one owner or of all, the oldest first.
    std::vector<DocumentKey> List(std::string_view kind, std::optional<std::int64_t> owner) const;

    struct Change {
        DocumentKey Key;
        std::optional<std::string> Text;  // none removes it
    };
    /// All of them, or none.
    void Apply(const std::vector<Change>& changes);

private:
    class Statement;
    struct Close {
        void operator()(sqlite3* database) const noexcept;
    };

    std::unique_ptr<sqlite3, Close> _database;
};

}  // namespace StandIn
