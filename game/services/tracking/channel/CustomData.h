/*
 * Collects an event's texts through chained setters that turn numbers, flags and ids into text.
 */
#pragma once

#include <string>
#include <string_view>

#include "game/services/tracking/channel/EventId.h"
#include "support/collections/OrderedDictionary.h"
#include "support/text/Numbers.h"

namespace Havrel {

/// An event's free texts, in the order in which they were set.
struct CustomData {
    CustomData& Set(std::string_view key, std::string_view value) {
        Entries.Set(key, std::string(value));
        return *this;
    }
    CustomData& SetUnlessEmpty(std::string_view key, std::string_view value) {
        return value.empty() ? *this : Set(key, value);
    }
    // An empty optional sets nothing, while 0 is a value and is sent as "0".
    CustomData& SetNumber(std::string_view key, std::optional<std::int64_t> value) {
        return value ? Set(key, ToText(*value)) : *this;
    }
    CustomData& SetFlag(std::string_view key, bool value) { return Set(key, value ? "true" : "false"); }
    // Without an id the key is left out, so an event can be linked to one that was not sent.
    CustomData& SetId(std::string_view key, const EventId& id) {
        return id ? Set(key, id->ToString()) : *this;
    }

    OrderedDictionary<std::string, std::string> Entries;
};

}  // namespace Havrel
