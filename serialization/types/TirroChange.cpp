/*
 * Describes the record to the serializer through a static field table, and checks a record as soon
 * as it is built from values.
 */
#include "serialization/types/TirroChange.h"

#include <fmt/format.h>

#include "serialization/records/RecordTable.h"

namespace Ovrin {

constexpr RecordField FieldsOfTirroChange[]{
    RECORD_FIELD(TirroChange, 0, "username", Username, Required, CheckedBy<NotBlankUpTo<50>>),
    RECORD_FIELD(TirroChange, 1, "timeMillis", Time, Required),
};
// `constinit` rules out dynamic initialization, so static objects in other files can refer to this
// whatever order they are initialized in.
constinit const RecordType TirroChange::WireType(0, "tirro", 41, "TirroChange", "Ovrin.TirroChange",
                                                 CreateRecord<TirroChange>, {}, FieldsOfTirroChange);
const RecordType& TirroChange::GetRecordType() const noexcept { return WireType; }

TirroChange::TirroChange(std::string username, std::int64_t time)
    : Username(std::move(username)), Time(time) {
    CheckRecord(*this);
}

std::string TirroChange::ToString() const { return fmt::format("{}@{}", Username, Time); }

}  // namespace Ovrin
