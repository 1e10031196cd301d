/*
 * Looks up the two legislation gates in the root services on each call and keeps nothing itself,
 * so an answer given during login shows in the very next query.
 */
#include "game/services/app-core/login/CoppaGdprUtil.h"

#include "backend/login/gates/Legislation.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::CoppaGdprUtil {

OvrinNet::LegislationState GetCoppaState() { return RootServices::Get<OvrinNet::Coppa>()->CurrentState(); }

OvrinNet::LegislationState GetGdprState() { return RootServices::Get<OvrinNet::Gdpr>()->CurrentState(); }

bool GetCoppaDisabled() { return RootServices::Get<OvrinNet::Coppa>()->IsDisabled(); }

bool GetGdprDisabled() { return RootServices::Get<OvrinNet::Gdpr>()->IsDisabled(); }

}  // namespace Havrel::CoppaGdprUtil
