#pragma once

#include "backend/core/session/LegislationState.h"
#include "core/Namespaces.h"

/// Whether the laws that protect children restrict the player.
namespace Havrel::CoppaGdprUtil {

OvrinNet::LegislationState GetCoppaState();
OvrinNet::LegislationState GetGdprState();

/// He is known to be a child by that law.
inline bool GetIsCoppa() { return GetCoppaState() == OvrinNet::LegislationState::Underage; }
inline bool GetIsGdpr() { return GetGdprState() == OvrinNet::LegislationState::Underage; }
inline bool GetIsGdprOrCoppa() { return GetIsGdpr() || GetIsCoppa(); }

/// He is known not to be one. While the state is unknown, neither this nor the above holds.
bool GetCoppaDisabled();
bool GetGdprDisabled();
inline bool GetCoppaAndGdprDisabled() { return GetCoppaDisabled() && GetGdprDisabled(); }

}  // namespace Havrel::CoppaGdprUtil
