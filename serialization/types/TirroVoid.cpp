/*
 * Describes a record that has no fields, hence the empty field table, and marks its type with
 * `ExistsOnce`.
 */
#include "serialization/types/TirroVoid.h"

#include "serialization/records/RecordTable.h"

namespace Ovrin {

constinit const RecordType TirroVoid::WireType(0, "tirro", 40, "TirroVoid", "Ovrin.TirroVoid",
                                               CreateRecord<TirroVoid>, {.ExistsOnce = true}, {});
const RecordType& TirroVoid::GetRecordType() const noexcept { return WireType; }

}  // namespace Ovrin
