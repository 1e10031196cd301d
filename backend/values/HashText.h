#pragma once

#include <string>

#include "serialization/loose/LooseValue.h"
#include "support/bytes/HashWriter.h"

namespace OvrinNet {

/// Writes what a game-server request's hash covers of a value: its scalars one after the other, those of a
/// map in the order of their keys. Keys aren't written, and entries whose key begins with "_" don't count.
void WriteHash(const LooseValue& value, HashWriter& output);

/// The parameter "h" of a request, from its other parameters. `word` is what client and server share.
std::string GenerateHash(std::string_view command, const LooseMap& parameters, std::string_view salt,
                         std::string_view word);

}  // namespace OvrinNet
