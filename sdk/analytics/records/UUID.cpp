#include "sdk/analytics/records/UUID.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "sdk/common/text/Digests.h"

namespace Talvera::Events {

UUID UUID::Create(std::span<const std::byte> bytes) {
    if (bytes.size() != FixedSize) throw ArgumentException("A UUID has 16 bytes.", "bytes");
    UUID id;
    std::ranges::copy(bytes, id.Bytes.begin());
    return id;
}

std::string UUID::ToString() const { return ByteArrayToString(Bytes); }

}  // namespace Talvera::Events
