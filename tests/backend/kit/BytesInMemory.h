#pragma once

#include <span>

#include "backend/transport/IConnection.h"

namespace OvrinNet {

/// A connection whose peer has sent these bytes and hung up. All its tasks have ended when they are returned.
class BytesInMemory final : public IConnection, public Trackable {
public:
    explicit BytesInMemory(std::span<const std::byte> sent) : _sent(sent.begin(), sent.end()) {}

    Task<std::vector<std::byte>> Read(std::size_t size) override {
        if (size > _sent.size() - _position) throw SocketException(SocketError::Shutdown, "No more bytes.");
        const auto bytes = std::span(_sent).subspan(std::exchange(_position, _position + size), size);
        co_return std::vector(bytes.begin(), bytes.end());
    }

    Task<> Write(std::vector<std::byte> data) override {
        Written.push_back(std::move(data));
        co_return;
    }

    Task<> AuthenticateAsClient(std::string, std::string) override { throw NotSupportedException(); }
    Task<> Close(CloseType) override { co_return; }

    std::vector<std::vector<std::byte>> Written;

private:
    const std::vector<std::byte> _sent;
    std::size_t _position = 0;
};

}  // namespace OvrinNet
