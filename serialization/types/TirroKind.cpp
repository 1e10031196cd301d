/*
 * Describes the record to the serializer through a static field table, and checks a record as soon
 * as it is built from values, whether its id came as text or as a number.
 */
#include "serialization/types/TirroKind.h"

#include "serialization/records/RecordTable.h"
#include "support/text/Numbers.h"

namespace Ovrin {

constexpr RecordField FieldsOfTirroKind[]{
    RECORD_FIELD(TirroKind, 0, "val", Value, Required, CheckedBy<NotBlankUpTo<16>>),
    RECORD_FIELD(TirroKind, 1, "id", Id, Required, CheckedBy<NotBlankUpTo<64>>),
};
constinit const RecordType TirroKind::WireType(0, "tirro", 42, "TirroKind", "Ovrin.TirroKind",
                                               CreateRecord<TirroKind>, {}, FieldsOfTirroKind);
const RecordType& TirroKind::GetRecordType() const noexcept { return WireType; }

TirroKind::TirroKind(std::string value, std::string id) : Value(std::move(value)), Id(std::move(id)) {
    CheckRecord(*this);
}

// Delegates, so a numeric id goes through the same check once it is text.
TirroKind::TirroKind(std::string value, std::int64_t id) : TirroKind(std::move(value), ToText(id)) {}

}  // namespace Ovrin
