/*
 * Searches several tables in the order they were added, so a later table shows through only where
 * the earlier ones lack the key.
 */
#include "client-kit/localization/LocalizationCollection.h"

#include "core/errors/Errors.h"

namespace Brannoc {

int LocalizationCollection::Add(Localization::Table localization) {
    ThrowIfNull(localization, "localization");
    // Ids start at 1, and removing or clearing leaves the counter alone.
    _data.Add(++_lastId, std::move(localization));
    return _lastId;
}

std::vector<std::string> LocalizationCollection::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [id, table] : _data) {
        for (const auto& [key, text] : table->Data()) {
            // Compares addresses, not contents: with the key "b" in tables 1 and 2, table 2 skips
            // it, as `Find` stops at table 1.
            if (Find(key) == &text) keys.push_back(key);
        }
    }
    return keys;
}

const std::string* LocalizationCollection::Find(std::string_view key) const {
    for (const auto& [id, table] : _data) {
        if (const std::string* const text = table->Data().Find(key)) return text;
    }
    return nullptr;
}

}  // namespace Brannoc
