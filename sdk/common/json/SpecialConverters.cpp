#include "sdk/common/json/SpecialConverters.h"

#include <arpa/inet.h>

namespace Talvera {

std::optional<std::vector<std::string>> StringOrArrayConverter::Read(const LooseValue& json) {
    if (const std::string* text = json.If<std::string>()) return std::vector{*text};
    return FromJsonValue<std::optional<std::vector<std::string>>>(json);
}

LooseValue IpAddressConverter::Write(std::span<const std::byte> address) {
    const bool isShort = address.size() == sizeof(in_addr);
    if (!isShort && address.size() != sizeof(in6_addr))
        throw ArgumentException("This is no IP address.", "address");
    char text[INET6_ADDRSTRLEN];
    return inet_ntop(isShort ? AF_INET : AF_INET6, address.data(), text, sizeof text);
}

std::optional<std::vector<std::byte>> IpAddressConverter::Read(const LooseValue& json) {
    if (json.IsNull()) return std::nullopt;
    const auto text = FromJsonValue<std::string>(json);
    const bool isShort = text.find(':') == text.npos;
    std::vector<std::byte> address(isShort ? sizeof(in_addr) : sizeof(in6_addr));
    if (inet_pton(isShort ? AF_INET : AF_INET6, text.c_str(), address.data()) != 1)
        throw FormatException(fmt::format("'{}' is no IP address.", text));
    return address;
}

}  // namespace Talvera
