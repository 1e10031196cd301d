#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>

#include "core/Namespaces.h"

namespace Ovrin {

class RecordType;

/// Base of everything that travels as a set of named fields: design records, player state, messages. A record
/// is a plain class with public members; its `RecordType` knows them, and with them how the record is read,
/// written, checked, compared and hashed.
class Record {
public:
    virtual ~Record() = default;

    virtual const RecordType& GetRecordType() const noexcept = 0;

    /// Fits its equality: equal records hash alike.
    std::int32_t GetHashCode() const;

    /// Records are equal when they are of the same class and all their fields are; some classes compare by
    /// identity instead.
    friend bool operator==(const Record& left, const Record& right);

protected:
    Record() = default;
    Record(const Record&) = default;
    Record(Record&&) = default;
    Record& operator=(const Record&) = default;
    Record& operator=(Record&&) = default;
};

/// Refuses a record whose members break its rules: a required record is missing, a text is blank, a number is
/// out of range. Whoever fills a record by hand calls it; reading always does.
void CheckRecord(const Record& record);

}  // namespace Ovrin

template <std::derived_from<Ovrin::Record> T>
struct std::hash<T> {
    std::size_t operator()(const T& record) const { return static_cast<std::uint32_t>(record.GetHashCode()); }
};
