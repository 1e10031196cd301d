#pragma once

#include "backend/game-server/session/BaseLoginRequest.h"
#include "stand-in/accounts/Account.h"

namespace StandIn {

class Commands;

// A login by any method first asks `AcceptsClient`, then finds or makes the account by its credentials, and
// ends with `OpenSession`.

/// Checks game key, version and protocol. When it says no, the response tells why.
bool AcceptsClient(const Call& call, const LoginParameters& login, BaseLoginResponse& response);

/// Fills in the response. Unless the account is banned, the connection is then logged in and gets its token,
/// and the account's earlier one is bumped.
void OpenSession(Call& call, Account& account, const LoginParameters& login, BaseLoginResponse& response);

/// Sends a new token to each connection whose last is half spent.
void RenewTokens(Call& call);

/// Time, limits, keep-alive, the login of the side servers, and what the player says of himself.
void AddSessionCommands(Commands& commands);

}  // namespace StandIn
