#pragma once

#include <string>

#include "support/bytes/HashWriter.h"
#include "support/bytes/Hex.h"
#include "support/text/LetterCase.h"

namespace Talvera {

/// The SDK writes bytes with capital digits.
inline std::string ByteArrayToString(std::span<const std::byte> bytes) { return ToUpper(ToHex(bytes)); }

inline std::string ToMd5(std::string_view bytes) {
    HashWriter hash(HashAlgorithm::Md5);
    hash.Write(bytes);
    return ByteArrayToString(hash.Finish());
}

}  // namespace Talvera
