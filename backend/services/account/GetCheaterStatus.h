#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct CheaterBody : NoFields {};

struct CheaterResponse {
    bool isCheater = false;

    FieldTable Fields() { return {{"isCheater", isCheater}}; }
};

/// Whether the player is known to cheat.
using GetCheaterStatus = Get<"cheater", CheaterBody, CheaterResponse>;

}  // namespace OvrinNet::WebServices
