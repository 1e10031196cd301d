#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

/// The online options, each player's online storage, and the common storage. Tests and other handlers find
/// these as documents: `BasicOnlineOption` (shared) and `BasicOnlineStorage` (owned), each under its key.
void AddStorageCommands(Commands& commands);

void SetOnlineOption(Call& call, const std::string& key, std::string value);

/// Writes one of an account's documents that other accounts may read.
void SetCommonStorage(Call& call, std::int64_t accountId, const std::string& key, GameServerMap content);

}  // namespace StandIn
