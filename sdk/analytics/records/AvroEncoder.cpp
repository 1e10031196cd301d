#include "sdk/analytics/records/AvroEncoder.h"

#include "support/text/Text.h"

namespace Talvera::Events {

void AvroEncoder::Write(std::int64_t value) {
    // The sign goes into the lowest bit, so that small numbers of either sign are short.
    auto rest = (static_cast<std::uint64_t>(value) << 1) ^ static_cast<std::uint64_t>(value >> 63);
    for (; rest >= 0x80; rest >>= 7)
        _bytes.push_back(static_cast<std::byte>(rest | 0x80));
    _bytes.push_back(static_cast<std::byte>(rest));
}

void AvroEncoder::Write(const std::string& text) {
    if (IsValidUtf8(text)) return WriteCounted(AsBytes(text));
    WriteCounted(AsBytes(DecodeUtf8(text)));
}

void AvroEncoder::WriteCounted(std::span<const std::byte> bytes) {
    Write(static_cast<std::int64_t>(bytes.size()));
    Append(bytes);
}

}  // namespace Talvera::Events
