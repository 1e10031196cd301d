#pragma once

#include <memory>
#include <span>

#include "backend/transport/IConnection.h"

// How packets follow each other on a connection: a byte of flags, the size in two bytes or four, the body.

namespace OvrinNet {

inline constexpr std::size_t MostFrameBytes = 64 << 20;

std::vector<std::byte> MakeFrame(std::span<const std::byte> body);

/// The next body. A size beyond the limit is an `OverflowException`, after which nothing more can be read.
/// Call it on the socket thread, or each piece waits for a frame of the game.
Task<std::vector<std::byte>> ReadFrame(std::shared_ptr<IConnection> connection);

}  // namespace OvrinNet
