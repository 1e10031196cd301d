/*
 * Puts a size in front of each outgoing body and takes it off incoming ones. The two functions
 * mirror each other: the flag byte tells the reader whether the size continues for two more bytes.
 */
#include "backend/sfc/protocol/Frame.h"

#include <fmt/format.h>
#include <limits>

#include "support/bytes/BinaryReader.h"
#include "support/bytes/BinaryWriter.h"

namespace OvrinNet {

namespace {

constexpr std::byte Binary{0x80};
constexpr std::byte BigSize{0x08};

}  // namespace

std::vector<std::byte> MakeFrame(std::span<const std::byte> body) {
    // 65535 bytes still fit the short size; 65536 need the long one.
    const bool isBig = body.size() > std::numeric_limits<std::uint16_t>::max();
    std::vector<std::byte> frame{isBig ? Binary | BigSize : Binary};
    BinaryWriter writer(frame);
    if (isBig) {
        writer.WriteBigEndian(static_cast<std::uint32_t>(body.size()));
    } else {
        writer.WriteBigEndian(static_cast<std::uint16_t>(body.size()));
    }
    writer.Write(body);
    return frame;
}

Task<std::vector<std::byte>> ReadFrame(std::shared_ptr<IConnection> connection) {
    const auto header = co_await connection->Read(3);
    std::uint32_t size = BinaryReader(std::span(header).subspan(1)).ReadBigEndian<std::uint16_t>();
    if ((header[0] & BigSize) == BigSize) {
        const auto rest = co_await connection->Read(2);
        // The first two bytes are the high half. For 70000 they hold 1 and the next two 4464, and
        // 1 << 16 | 4464 gives 70000.
        size = size << 16 | BinaryReader(rest).ReadBigEndian<std::uint16_t>();
    }
    if (size > MostFrameBytes) {
        throw OverflowException(
            fmt::format("Received a packet of {} bytes. Packet sizes are limited to 2^31 bytes.", size));
    }
    if (size == 0) co_return std::vector<std::byte>();
    co_return co_await connection->Read(size);
}

}  // namespace OvrinNet
