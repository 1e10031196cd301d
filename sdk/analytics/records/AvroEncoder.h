#pragma once

#include <bit>
#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "sdk/analytics/records/RecordSchema.h"
#include "sdk/analytics/records/UUID.h"
#include "support/collections/OrderedDictionary.h"

namespace Talvera::Events {

/// Writes Avro's binary encoding, which has nothing but the values in the order of the schema.
class AvroEncoder {
public:
    void Write(std::monostate) {}
    void Write(bool value) { _bytes.push_back(std::byte{value}); }
    void Write(std::int32_t value) { Write(std::int64_t{value}); }
    void Write(std::int64_t value);
    void Write(float value) { Append(std::as_bytes(std::span(&value, 1))); }
    void Write(double value) { Append(std::as_bytes(std::span(&value, 1))); }
    /// What is no valid text is replaced: the collector would refuse the whole box for it.
    void Write(const std::string& text);
    void Write(const std::vector<std::byte>& bytes) { WriteCounted(bytes); }
    void Write(const UUID& id) { Append(id.Bytes); }
    void Write(const TestUUID& id) { Append(id.Bytes); }
    void Write(const AvroRecord auto& record) { record.Encode(*this); }

    template <class Enum>
    requires std::is_enum_v<Enum>
    void Write(Enum symbol) { Write(static_cast<std::int32_t>(symbol)); }

    template <class T>
    void Write(const std::optional<T>& value) {
        Write(value ? 1 : 0);
        if (value) Write(*value);
    }

    template <class T>
    void Write(const std::vector<T>& items) {
        BeginBlock(items.size());
        for (const T& item : items)
            Write(item);
        Write(0);
    }

    template <class T>
    void Write(const OrderedDictionary<std::string, T>& entries) {
        BeginBlock(entries.size());
        for (const auto& [key, value] : entries) {
            Write(key);
            Write(value);
        }
        Write(0);
    }

    std::vector<std::byte> Take() noexcept { return std::move(_bytes); }

private:
    static_assert(std::endian::native == std::endian::little, "Floating numbers are copied as they lie.");

    void Append(std::span<const std::byte> bytes) { _bytes.insert(_bytes.end(), bytes.begin(), bytes.end()); }
    void WriteCounted(std::span<const std::byte> bytes);
    /// The count of an empty block would already be the mark of the end.
    void BeginBlock(std::size_t count) {
        if (count > 0) Write(static_cast<std::int64_t>(count));
    }

    std::vector<std::byte> _bytes;
};

std::vector<std::byte> Serialize(const AvroRecord auto& record) {
    AvroEncoder encoder;
    encoder.Write(record);
    return encoder.Take();
}

}  // namespace Talvera::Events
