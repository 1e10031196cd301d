#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "serialization/loose/LooseValue.h"

// The body of a frame: {"a": action, "c": controller, "p": {"c": the command's name, "p": its parameters}}.

namespace OvrinNet {

/// A request, a response or an event, by its name.
struct Command {
    std::string Name;
    /// None when the packet has no map there.
    std::optional<LooseMap> Payload;
};

std::vector<std::byte> EncodePacket(Command command);
/// The first packet of a connection.
std::vector<std::byte> EncodeHandshake();

/// Throws what `DecodeValue` does, and a `TypeMismatchException` or `MissingNonOptionalParameterException`
/// for a value that is no packet.
Command DecodePacket(std::span<const std::byte> body);

}  // namespace OvrinNet
