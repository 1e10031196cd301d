/*
 * Joins the pieces of a server text and unpacks it if it is packed.
 */
#include "game/services/app-core/server/Payloads.h"

#include "support/bytes/Base64.h"
#include "support/bytes/Gzip.h"

namespace Havrel {

std::string DecompressString(std::string_view content) {
    constexpr std::size_t mostBytes = 256 * 1024 * 1024;
    return Gunzip(FromBase64(content), mostBytes);
}

std::string JoinPayload(std::span<const std::string> chunks) {
    // Gzip begins with the bytes 1F 8B, whose first twelve bits are H4 in Base64; JSON can't begin
    // with an H.
    constexpr std::string_view gzipInBase64 = "H4";
    std::string text;
    for (const std::string& chunk : chunks)
        text += chunk;
    if (text.empty()) return "{}";
    return text.starts_with(gzipInBase64) ? DecompressString(text) : text;
}

}  // namespace Havrel
