#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

/// An absolute address in its parts. Scheme and host are in lower case; nothing is decoded.
struct Url {
    /// None without a scheme, with a port that is none, and with blanks or control characters in it.
    static std::optional<Url> TryParse(std::string_view text);

    /// Whether the host is this machine, whatever a name server says.
    bool IsLoopback() const { return Host == "localhost" || Host == "127.0.0.1" || Host == "::1"; }

    /// What a request asks the host for.
    std::string PathAndQuery() const { return (Path.empty() ? "/" : Path) + Query; }

    std::string Scheme;
    std::string Host;  // an IPv6 address without its brackets
    std::optional<std::uint16_t> Port;
    std::string Path;
    std::string Query;  // with its question mark
};

}  // namespace Ovrin
