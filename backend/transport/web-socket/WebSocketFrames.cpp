/*
 * Turns messages into masked frames and incoming frames back into messages. `Write` cuts a payload
 * into pieces, and `Read` takes frames from `ReadFrame` until a data message is whole or a close
 * message comes, handling pings and pongs in between. Breaches of the protocol are thrown with the
 * code for a close message. While reading, they are recoverable if the frame had been taken in
 * whole, so that the stream stands at the start of the next; those thrown in `ReadFrame` are not.
 */
#include "backend/transport/web-socket/WebSocketFrames.h"

#include <fmt/format.h>
#include <optional>

#include "support/bytes/BinaryReader.h"
#include "support/bytes/BinaryWriter.h"
#include "support/bytes/Guid.h"
#include "support/text/Text.h"

namespace OvrinNet::WebSocketFrames {

namespace {

using Bytes = std::vector<std::byte>;

constexpr std::uint8_t FinalBit = 0x80;
constexpr std::uint8_t MaskBit = 0x80;
// This and the next are no lengths but marks: the real length follows in two or eight bytes.
constexpr std::uint8_t ShortLength = 126;
constexpr std::uint8_t LongLength = 127;
constexpr std::size_t MostControlBytes = 125;

constexpr std::uint16_t ProtocolError = 1002;
constexpr std::uint16_t NoStatus = 1005;
constexpr std::uint16_t InvalidPayload = 1007;
constexpr std::uint16_t TooBig = 1009;

struct Frame {
    bool IsFinal;
    Opcode Type;
    Bytes Payload;
};

// Also true of the undefined opcodes 11 to 15, which therefore fall under the control frame limits
// before `Read` refuses them.
bool IsControl(Opcode opcode) { return opcode >= Opcode::Close; }

Bytes WriteFrame(bool isFinal, Opcode opcode, std::span<const std::byte> payload) {
    Bytes frame;
    BinaryWriter writer(frame);
    writer.Write<std::uint8_t>((isFinal ? FinalBit : 0) | static_cast<std::uint8_t>(opcode));
    // Takes the shortest form that fits. 200 bytes give FE 00 C8: the mask bit with 126, then the
    // length in two bytes.
    if (payload.size() < ShortLength) {
        writer.Write(static_cast<std::uint8_t>(MaskBit | payload.size()));
    } else if (payload.size() <= 0xFFFF) {
        writer.Write<std::uint8_t>(MaskBit | ShortLength);
        writer.WriteBigEndian(static_cast<std::uint16_t>(payload.size()));
    } else {
        writer.Write<std::uint8_t>(MaskBit | LongLength);
        writer.WriteBigEndian<std::uint64_t>(payload.size());
    }

    const Guid chance = Guid::New();
    const auto mask = std::span(chance.Bytes).first<4>();
    writer.Write(mask);
    // The mask repeats after four bytes, so byte 5 uses `mask[1]`. The receiver undoes it with the
    // same XOR.
    for (std::size_t index = 0; index < payload.size(); ++index)
        frame.push_back(payload[index] ^ mask[index % mask.size()]);
    return frame;
}

Task<Frame> ReadFrame(std::shared_ptr<IConnection> connection, std::size_t mostBytes) {
    const Bytes header = co_await connection->Read(2);
    const auto first = std::to_integer<std::uint8_t>(header[0]);
    std::uint64_t length = std::to_integer<std::uint8_t>(header[1]);
    // Once this bit is known to be clear, the byte is the length itself and needs no masking off.
    if (length & MaskBit)
        throw WebSocketProtocolException(ProtocolError, false, "Received masked frame from server.");
    if (length == ShortLength) {
        length = BinaryReader(co_await connection->Read(2)).ReadBigEndian<std::uint16_t>();
    } else if (length == LongLength) {
        length = BinaryReader(co_await connection->Read(8)).ReadBigEndian<std::uint64_t>();
    }

    Frame frame{(first & FinalBit) != 0, static_cast<Opcode>(first & 0x0F)};
    // Checked before the payload is read. A control frame isn't part of the message begun, so what
    // that message has left doesn't limit it.
    if (length > (IsControl(frame.Type) ? MostMessageBytes : mostBytes))
        throw WebSocketProtocolException(TooBig, false, "Frame size exceeds maximum allowed.");
    if (IsControl(frame.Type) && length > MostControlBytes)
        throw WebSocketProtocolException(TooBig, false, "Control frame size exceeds threshold.");
    // `Read` rejects a size of zero, so an empty payload must not ask for one.
    if (length > 0) frame.Payload = co_await connection->Read(length);
    co_return frame;
}

[[noreturn]] void Refuse(const std::string& message) {
    throw WebSocketProtocolException(ProtocolError, true, message);
}

std::string ReadText(std::span<const std::byte> bytes, std::string_view where) {
    // Called on whole messages only, since a character may be split between two fragments.
    if (!IsValidUtf8(AsText(bytes)))
        throw WebSocketProtocolException(InvalidPayload, true,
                                         fmt::format("Invalid UTF-8 sequence in {}.", where));
    return std::string(AsText(bytes));
}

WebSocketClose ReadClose(const Bytes& payload) {
    // A close message may come without a code. A single byte is too short for one and is treated
    // alike.
    if (payload.size() < 2) return {NoStatus};
    BinaryReader reader(payload);
    return {reader.ReadBigEndian<std::uint16_t>(), ReadText(reader.Rest(), "close message reason")};
}

WebSocketMessage ReadData(Frame whole, std::string_view where) {
    if (whole.Type == Opcode::Text) return ReadText(whole.Payload, where);
    return std::move(whole.Payload);
}

}  // namespace

std::vector<Bytes> Write(Opcode opcode, std::span<const std::byte> payload) {
    if (IsControl(opcode) && payload.size() > MostControlBytes)
        throw WebSocketProtocolException(TooBig, true, "Control frame size exceeds threshold.");
    std::vector<Bytes> frames;
    // Runs at least once, so an empty message still gives a frame. 150,000 bytes give 65,536,
    // 65,536 and 18,928: the first has the opcode, the others `Continuation`, and only the last
    // the final bit.
    do {
        const auto piece = payload.first(std::min(payload.size(), FragmentationThreshold));
        payload = payload.subspan(piece.size());
        frames.push_back(WriteFrame(payload.empty(), frames.empty() ? opcode : Opcode::Continuation, piece));
    } while (!payload.empty());
    return frames;
}

Task<WebSocketMessage> Read(std::shared_ptr<IConnection> connection, std::function<void()> onPong) {
    std::optional<Frame> begun;
    for (;;) {
        // The limit holds for the message as a whole: with 60 MiB gathered, the next data frame
        // may bring 4 MiB at most.
        Frame frame = co_await ReadFrame(connection, MostMessageBytes - (begun ? begun->Payload.size() : 0));
        if (IsControl(frame.Type) && !frame.IsFinal) Refuse("Received fragmented control frame.");
        switch (frame.Type) {
            case Opcode::Text:
            case Opcode::Binary:
                if (begun) Refuse("Received new data frame while expecting a continuation frame.");
                if (frame.IsFinal) co_return ReadData(std::move(frame), "text message");
                // Its opcode is kept for the end, as continuation frames don't tell whether the
                // message is text.
                begun = std::move(frame);
                break;
            case Opcode::Continuation:
                if (!begun) Refuse("Received continuation frame without initial data frame.");
                BinaryWriter(begun->Payload).Write(frame.Payload);
                if (frame.IsFinal) co_return ReadData(std::move(*begun), "fragmented text message");
                break;
            case Opcode::Close:
                // Ends the read even in the middle of a fragmented message, whose pieces are then
                // dropped.
                co_return ReadClose(frame.Payload);
            case Opcode::Ping:
                // The pong carries the ping's payload back. It is awaited, so a failed write also
                // ends this read.
                co_await connection->Write(WriteFrame(true, Opcode::Pong, frame.Payload));
                break;
            case Opcode::Pong:
                onPong();
                break;
            default:
                Refuse(fmt::format("Received unknown frame type 0x{:02X}.", static_cast<int>(frame.Type)));
        }
    }
}

}  // namespace OvrinNet::WebSocketFrames
