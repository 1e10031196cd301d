/*
 * Reads each input in three ways: as one body, as a stream of frames whose bodies are read
 * likewise, and as a web-socket stream. Our own exceptions count as a refusal and are swallowed,
 * so a run fails by any other exception, a crash or the abort in ReadBody.
 */
#include <cstdlib>

#include "backend/chat/messages/ChatCommands.h"
#include "backend/game-server/session/BaseLoginResponse.h"
#include "backend/sfc/protocol/Frame.h"
#include "backend/sfc/protocol/Packet.h"
#include "backend/transport/web-socket/WebSocketFrames.h"
#include "backend/values/WireEncoding.h"
#include "tests/backend/kit/BytesInMemory.h"

// Whatever a peer sends, reading it ends with a value or with one of our own exceptions.

namespace OvrinNet {
namespace {

void Try(const auto& read) {
    try {
        read();
    } catch (const Exception&) {
        // Refused.
    }
}

void ReadBody(std::span<const std::byte> body) {
    // The values are compared, not the bytes, so an input may encode a value otherwise than
    // EncodeValue does.
    Try([&] {
        const LooseValue value = DecodeValue(body);
        std::vector<std::byte> again;
        EncodeValue(value, again);
        if (DecodeValue(again) != value) std::abort();
    });
    // Each reader has its own Try, so that a refusal by one doesn't keep the input from the next.
    Try([&] {
        FromValue<GetMessageHistoryResult>(DecodePacket(body).Payload.value_or(LooseMap()), Dialect::Wire);
    });
    Try([&] {
        LooseMap parameters = DecodePacket(body).Payload.value_or(LooseMap());
        BaseLoginResponse response;
        response.Read(parameters);
        response.IsValid();
    });
}

/// Both go on until the bytes run out.
void ReadFrames(const std::shared_ptr<IConnection>& connection) {
    // Only an exception from ReadFrame ends this. ReadBody swallows its own refusals, so the
    // frames after a bad body are read too.
    for (;;)
        ReadBody(ReadFrame(connection).Result());
}

void ReadWebSocket(const std::shared_ptr<IConnection>& connection) {
    for (;;) {
        try {
            WebSocketFrames::Read(connection, [] {}).Wait();
        } catch (const WebSocketProtocolException& failure) {
            // After a recoverable failure the next frame is tried.
            if (!failure.Recoverable) return;
        }
    }
}

}  // namespace
}  // namespace OvrinNet

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace OvrinNet;
    const auto bytes = std::as_bytes(std::span(data, size));
    ReadBody(bytes);
    Try([&] { ReadFrames(std::make_shared<BytesInMemory>(bytes)); });
    Try([&] { ReadWebSocket(std::make_shared<BytesInMemory>(bytes)); });
    return 0;
}
