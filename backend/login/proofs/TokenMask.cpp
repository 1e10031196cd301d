#include "backend/login/proofs/TokenMask.h"

#include <fmt/format.h>

#include "support/bytes/Hex.h"
#include "support/text/Text.h"

namespace OvrinNet {

TokenMask::TokenMask(const Configuration& configuration) {
    const auto tables =
        configuration.GetObjectOrDefault<OrderedDictionary<std::string, std::string>>("TokenMask");
    const auto table = [&](std::string_view name, std::size_t size = 128) {
        Table bytes = FromHex(tables.TryGet(name).value_or(""));
        if (bytes.size() != size)
            throw InvalidDataException(
                fmt::format("The setting \"TokenMask\" needs {} bytes as \"{}\".", size, name));
        return bytes;
    };
    _xork = table("Xork", 8);
    _first = {table("EvenSub"), table("OddSub")};
    _second = {table("SEvenSub"), table("BOddSub")};
}

std::string TokenMask::ToMask(std::string_view input) const {
    const auto substitute = [](const std::array<Table, 2>& stage, std::byte byte) {
        const auto number = std::to_integer<std::size_t>(byte);
        return stage[number % 2][number / 2];
    };
    Table masked;
    for (const char16_t unit : ToUtf16(input)) {
        const std::byte key = _xork[masked.size() % _xork.size()];
        masked.push_back(substitute(_second, substitute(_first, static_cast<std::byte>(unit)) ^ key));
    }
    return ToHex(masked);
}

}  // namespace OvrinNet
