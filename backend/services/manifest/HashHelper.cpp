#include "backend/services/manifest/HashHelper.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "support/bytes/Hex.h"
#include "support/text/LetterCase.h"

namespace Ovrin::Assets::HashHelper {

std::string ConvertToString(std::span<const std::byte> hash) { return ToUpper(ToHex(hash)); }

std::vector<std::byte> ConvertFromString(std::string_view text) {
    if (text.size() % 2 != 0 || text.find_first_not_of("0123456789abcdefABCDEF") != std::string_view::npos)
        throw FormatException(fmt::format("Failed to parse hash \"{}\".", text));
    return FromHex(text);
}

}  // namespace Ovrin::Assets::HashHelper
