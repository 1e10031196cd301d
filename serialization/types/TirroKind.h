#pragma once

#include <cstdint>
#include <string>

#include "serialization/records/Record.h"

namespace Ovrin {

/// The name of a kind of things, and the id of one of them.
struct TirroKind : Record {
    TirroKind() = default;
    TirroKind(std::string value, std::string id);
    TirroKind(std::string value, std::int64_t id);

    std::string Value;
    std::string Id;

    static const RecordType WireType;
    const RecordType& GetRecordType() const noexcept override;
};

}  // namespace Ovrin
