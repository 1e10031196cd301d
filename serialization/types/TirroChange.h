#pragma once

#include <cstdint>
#include <string>

#include "serialization/records/Record.h"

namespace Ovrin {

/// Who made a change, and when.
struct TirroChange : Record {
    TirroChange() = default;
    TirroChange(std::string username, std::int64_t time);

    std::string Username;
    std::int64_t Time = 0;  // milliseconds

    std::string ToString() const;

    static const RecordType WireType;
    const RecordType& GetRecordType() const noexcept override;
};

}  // namespace Ovrin
