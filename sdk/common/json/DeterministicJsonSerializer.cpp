#include "sdk/common/json/DeterministicJsonSerializer.h"

#include "sdk/common/data/JSON.h"
#include "sdk/common/text/Digests.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {

DeterministicJsonSerializer::DeterministicJsonSerializer(const LooseValue& tree) {
    Serialize(JSON::WithSortedKeys(tree));
    _md5 = ByteArrayToString(_hash.Finish());
}

void DeterministicJsonSerializer::Serialize(const LooseValue& value) {
    std::string_view separator;
    if (const LooseMap* map = value.If<LooseMap>()) {
        Write("{");
        for (const auto& [key, entry] : *map) {
            Write(std::exchange(separator, ","));
            Write(ToJson(key) + ":");
            Serialize(entry);
        }
        Write("}");
    } else if (const LooseList* list = value.If<LooseList>()) {
        Write("[");
        for (const LooseValue& item : *list) {
            Write(std::exchange(separator, ","));
            Serialize(item);
        }
        Write("]");
    } else if (const std::optional<std::int64_t> integer = value.ToInteger()) {
        Serialize(*integer);
    } else if (const std::optional<double> number = value.ToNumber()) {
        _text += ToText(static_cast<float>(*number));
    } else {
        Write(ToJson(value));
    }
}

void DeterministicJsonSerializer::Serialize(std::int64_t integer) {
    _text += std::to_string(integer);
    // As few bytes as hold it with its sign, the lowest first.
    for (bool hasMore = integer != 0; hasMore; integer >>= 8) {
        const auto lowest = static_cast<std::byte>(integer);
        _hash.Write(std::span(&lowest, 1));
        hasMore = !std::in_range<std::int8_t>(integer);
    }
}

void DeterministicJsonSerializer::Write(std::string_view text) {
    _text += text;
    _hash.Write(text);
}

}  // namespace Talvera
