/*
 * Gives a command one working object per document and writes back only what has changed. Open
 * reads a document on first use and returns the same entry afterwards, next to the text it was
 * read from. Commit writes each object out again and compares it with that text.
 */
#include "stand-in/state/Transaction.h"

namespace StandIn {

namespace {

struct Counter {
    FieldTable Fields() { return {{"last", Last}}; }

    std::int64_t Last = 0;
};

}  // namespace

std::int64_t Transaction::NextNumber(std::string_view kind) { return ++Shared<Counter>(kind).Last; }

void Transaction::Commit() {
    std::vector<Store::Change> changes;
    for (const auto& [key, document] : _documents) {
        auto text =
            document.Object ? std::optional(document.Type->Write(document.Object.get())) : std::nullopt;
        // A removed object has no text, which differs from the stored one; a document sought in
        // vain has none on either side and is skipped.
        if (text != document.Stored) changes.push_back({key, std::move(text)});
    }
    _store.Apply(changes);
}

Transaction::Document& Transaction::Open(const DocumentKey& key, const Form& form) {
    if (const auto open = _documents.find(key); open != _documents.end()) {
        if (open->second.Type != &form)
            throw InvalidOperationException("Two types of document are called " + key.Kind);
        return open->second;
    }
    Document document{&form, _store.Read(key)};
    if (document.Stored) document.Object = form.Read(*document.Stored);
    return _documents[key] = std::move(document);
}

std::vector<DocumentKey> Transaction::Keys(const std::string& kind, std::optional<std::int64_t> owner) const {
    std::vector<DocumentKey> keys = _store.List(kind, owner);
    // Documents made since the start aren't in the store's list yet. Without an owner, the key's
    // owner is compared with itself and matches.
    for (const auto& [key, document] : _documents)
        if (!document.Stored && key.Kind == kind && key.Owner == owner.value_or(key.Owner))
            keys.push_back(key);
    return keys;
}

}  // namespace StandIn
