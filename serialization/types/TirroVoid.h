#pragma once

#include "serialization/records/Record.h"

namespace Ovrin {

/// The value that says nothing.
struct TirroVoid : Record {
    static const RecordType WireType;
    const RecordType& GetRecordType() const noexcept override;
};

}  // namespace Ovrin
