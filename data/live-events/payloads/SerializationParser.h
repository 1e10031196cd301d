/*
 * Turns loose values into typed records and back, choosing the way for each type at compile time.
 * Read and Write are the hubs: null, records and enumerations are settled there, and everything
 * else goes to the ReadValue or WriteValue overload for optionals, lists, maps or references, or
 * else to PayloadValues. Records and containers lead back into the hubs for their parts, so values
 * may nest as deep as their types do. Comparisons use the written form, except that of two single
 * colours.
 */
#pragma once

#include <fmt/format.h>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "data/database/FimbrelDataReference.h"
#include "data/database/UidOf.h"
#include "data/live-events/FimbrelBundledReference.h"
#include "data/live-events/payloads/PayloadEnums.h"
#include "data/live-events/payloads/PayloadValues.h"
#include "data/live-events/payloads/Required.h"
#include "serialization/loose/LooseValue.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// A struct that lists its members with their keys in `Fields`.
template <class T>
concept PayloadRecord = requires(T& record) {
    // The lambda takes anything, so this only asks whether `Fields` can be called, not whether
    // each field has a type that can be read or written.
    T::Fields(record, [](auto&&...) {});
};

/// Between the payloads of live events and their structs. It keeps nothing, logs nothing, and throws on what
/// doesn't fit.
class SerializationParser {
public:
    template <class T>
    static T Deserialize(const LooseValue& payload) {
        // Starts from the defaults of T, which are what members keep when their key is missing.
        T value{};
        Read(payload, value);
        return value;
    }

    /// Unknown keys are skipped; a member whose key is missing stays as it is.
    template <PayloadRecord T>
    static void FromJsonOverwrite(const LooseValue& payload, T& record) {
        // The defaulted last parameter lets one lambda serve fields with and without a Required
        // mark. The mark isn't enforced here; RequiredFieldCheck does that on the finished record.
        T::Fields(record, [&](std::string_view key, auto& member, Required = {}) {
            // A missing key and a null differ: an int that holds 5 stays 5 without its key, but
            // becomes 0 when the key holds null. Records held directly are overwritten key by key
            // in place, whereas optionals, lists and maps are rebuilt.
            if (const LooseValue* value = payload.Find(key)) Read(*value, member);
        });
    }

    template <class T>
    static LooseValue Serialize(const T& value) {
        return Write(value);
    }

    /// Whether both are written the same.
    template <class T>
    static bool CompareValues(const T& left, const T& right) {
        return Write(left) == Write(right);
    }
    /// Colours that have been rounded on their way are equal, too.
    static bool CompareValues(const Color& left, const Color& right) {
        const auto squared = [](float difference) { return difference * difference; };
        // The squared distance must stay under 1e-10, which is a distance under 0.00001. One
        // channel off by 0.000005 gives 2.5e-11 and counts as equal; off by 0.00002 it gives 4e-10
        // and doesn't. Colours inside a record don't come here but are compared as written.
        return squared(left.R - right.R) + squared(left.G - right.G) + squared(left.B - right.B) +
                   squared(left.A - right.A) <
               1e-10f;
    }

    /// The keys of the fields that aren't.
    template <PayloadRecord T>
    static std::vector<std::string> GetDifferentFields(const T& left, const T& right) {
        const LooseValue own = Write(left);
        const LooseValue other = Write(right);
        std::vector<std::string> keys;
        // The map is there without a test because Write makes one of every record, and both sides
        // have the same keys because both come from the same `Fields`. Only this level is
        // compared: a change deep inside a nested record gives just the outer key.
        for (const auto& [key, value] : *own.If<LooseMap>()) {
            if (value != other[key]) keys.push_back(key);
        }
        return keys;
    }

private:
    /// Null is the zero of any type.
    template <class T>
    static void Read(const LooseValue& payload, T& value) {
        // Has to come first: the branches and ReadValue overloads below then never meet a null.
        // For an optional this is the way to become empty.
        if (payload.IsNull()) {
            value = T{};
        } else if constexpr (PayloadRecord<T>) {
            FromJsonOverwrite(payload, value);
        } else if constexpr (std::is_enum_v<T>) {
            // The position in the key list becomes the value itself, so enumerators must count up
            // from 0 in the order of their keys: the key at position 2 gives the enumerator of
            // value 2.
            value = static_cast<T>(PayloadValues::ReadMember(payload, KeysOf(T{}), typeid(T)));
        } else {
            ReadValue(payload, value);
        }
    }

    template <class T>
    static LooseValue Write(const T& value) {
        if constexpr (PayloadRecord<T>) {
            LooseMap fields;
            T::Fields(value, [&](std::string_view key, const auto& member, Required = {}) {
                fields.Set(key, Write(member));
            });
            return fields;
        } else if constexpr (std::is_enum_v<T>) {
            return PayloadValues::WriteMember(static_cast<std::size_t>(value), KeysOf(T{}), typeid(T));
        } else {
            return WriteValue(value);
        }
    }

    // The fallback for plain values. The overloads below are more specialised and win for their
    // own types.
    template <class T>
    static void ReadValue(const LooseValue& payload, T& value) {
        PayloadValues::Read(payload, value);
    }
    template <class T>
    static LooseValue WriteValue(const T& value) {
        return PayloadValues::Write(value);
    }

    template <class T>
    static void ReadValue(const LooseValue& payload, std::optional<T>& value) {
        // Read has dealt with null, so the optional is set after this. It gets a fresh T; nothing
        // of a former value is merged in.
        value = Deserialize<T>(payload);
    }
    template <class T>
    static LooseValue WriteValue(const std::optional<T>& value) {
        return value ? Write(*value) : LooseValue();
    }

    template <class T>
    static void ReadValue(const LooseValue& payload, std::vector<T>& list) {
        const auto* items = payload.If<LooseList>();
        if (!items) throw InvalidCastException(fmt::format("A list of {} was expected.", TypeName<T>()));
        // Cleared only once the payload is known to be a list, so a wrong kind leaves the old
        // items alone. An item that throws later leaves those read before it: if the third fails,
        // the list holds two.
        list.clear();
        for (const LooseValue& item : *items) {
            // Without this, Read would quietly turn the null into a default record. In lists of
            // other types it still does so: a null among ints is read as 0.
            if (PayloadRecord<T> && item.IsNull())
                throw InvalidDataException(fmt::format("A list of {} holds a null.", TypeName<T>()));
            list.push_back(Deserialize<T>(item));
        }
    }
    template <class T>
    static LooseValue WriteValue(const std::vector<T>& list) {
        LooseList items;
        for (const T& item : list)
            items.push_back(Write(item));
        return items;
    }

    template <class T>
    static void ReadValue(const LooseValue& payload, OrderedDictionary<std::string, T>& map) {
        const auto* entries = payload.If<LooseMap>();
        if (!entries) throw InvalidCastException(fmt::format("A map of {} was expected.", TypeName<T>()));
        map.clear();
        for (const auto& [key, entry] : *entries)
            map.Add(key, Deserialize<T>(entry));
    }
    template <class T>
    static LooseValue WriteValue(const OrderedDictionary<std::string, T>& map) {
        LooseMap entries;
        for (const auto& [key, entry] : map)
            entries.Add(key, Write(entry));
        return entries;
    }

    // A map or a list in place of a reference refers to nothing.
    template <class T>
    static void ReadValue(const LooseValue& payload, FimbrelDataReference<T>& reference) {
        reference = FimbrelDataReference<T>(PayloadValues::ScalarText(payload).value_or(""));
    }
    template <class T>
    static LooseValue WriteValue(const FimbrelDataReference<T>& reference) {
        return UidOf(reference.Reference());
    }

    template <class T>
    static void ReadValue(const LooseValue& payload, FimbrelBundledReference<T>& reference) {
        // Filled on the side and handed over only if the read succeeds. A failed one leaves no
        // asset at all, neither a half-filled one nor the former one.
        auto asset = std::make_shared<T>();
        const bool isRead = ReadBundledReference(PayloadValues::ScalarText(payload).value_or(""), *asset);
        reference.Asset = isRead ? std::move(asset) : nullptr;
    }
    template <class T>
    static LooseValue WriteValue(const FimbrelBundledReference<T>& reference) {
        return reference.Asset ? WriteBundledReference(*reference.Asset) : "";
    }
};

}  // namespace Havrel
