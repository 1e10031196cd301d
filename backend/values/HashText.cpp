#include "backend/values/HashText.h"

#include <algorithm>

#include "support/bytes/Hex.h"

namespace OvrinNet {

namespace {

using Entries = std::vector<std::pair<std::string_view, const LooseValue*>>;

Entries HashedEntries(const LooseMap& map) {
    Entries entries;
    for (const auto& [key, value] : map)
        if (!key.starts_with('_')) entries.emplace_back(key, &value);
    return entries;
}

void WriteSorted(Entries entries, HashWriter& output) {
    std::ranges::sort(entries, {}, &Entries::value_type::first);
    for (const auto& [key, value] : entries)
        WriteHash(*value, output);
}

}  // namespace

void WriteHash(const LooseValue& value, HashWriter& output) {
    if (const auto* text = value.If<std::string>()) {
        output.Write(*text);
    } else if (const bool* flag = value.If<bool>()) {
        output.Write(*flag ? "true" : "false");
    } else if (const auto integer = value.ToInteger()) {
        output.Write(std::to_string(*integer));
    } else if (const auto* bytes = value.If<LooseValue::Bytes>()) {
        for (const std::byte byte : *bytes)
            output.Write(std::to_string(std::to_integer<int>(byte)));
    } else if (const auto* list = value.If<LooseList>()) {
        for (const LooseValue& element : *list)
            WriteHash(element, output);
    } else if (const auto* map = value.If<LooseMap>()) {
        WriteSorted(HashedEntries(*map), output);
    }
}

std::string GenerateHash(std::string_view command, const LooseMap& parameters, std::string_view salt,
                         std::string_view word) {
    const LooseMap fixed{{"command", command}, {"salt", salt}, {"secret", word}};
    Entries entries = HashedEntries(parameters);
    std::erase_if(entries, [](const auto& entry) { return entry.first == "h"; });
    for (const auto& [key, value] : fixed)
        entries.emplace_back(key, &value);

    HashWriter hash(HashAlgorithm::Md5);
    WriteSorted(std::move(entries), hash);
    return ToHex(hash.Finish());
}

}  // namespace OvrinNet
