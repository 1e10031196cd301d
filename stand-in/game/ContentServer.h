#pragma once

#include <string_view>

#include "stand-in/Namespace.h"

namespace StandIn {

class Commands;

/// Below the web server's root.
inline constexpr std::string_view ContentServerPath = "cdn";

/// Serves the pictures and the tables of texts, each with a tag by which a client keeps it. All texts are in
/// the global table, and every language gets the English ones.
void AddContentServer(Commands& commands);

}  // namespace StandIn
