#include "support/bytes/GuidUtilities.h"

#include <algorithm>

#include "support/bytes/HashWriter.h"

namespace Ovrin::GuidUtilities {

Guid Create(const Guid& space, std::string_view name) {
    HashWriter hash(HashAlgorithm::Md5);
    hash.Write(space.Bytes);
    hash.Write(name);
    const auto digest = hash.Finish();

    Guid guid;
    std::ranges::copy(digest, guid.Bytes.begin());
    guid.Bytes[6] = (guid.Bytes[6] & std::byte{0x0F}) | std::byte{0x30};
    guid.Bytes[8] = (guid.Bytes[8] & std::byte{0x3F}) | std::byte{0x80};
    return guid;
}

}  // namespace Ovrin::GuidUtilities
