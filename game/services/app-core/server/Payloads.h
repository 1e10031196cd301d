#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

// The texts in which the game server sends JSON. All throw for what is damaged, or unpacks to more than any
// database holds.

namespace Havrel {

/// From Base64 of gzip.
std::string DecompressString(std::string_view content);

/// From the chunks of an answer or an event, packed or plain. No chunks are an empty object.
std::string JoinPayload(std::span<const std::string> chunks);

}  // namespace Havrel
