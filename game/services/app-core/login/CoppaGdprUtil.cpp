#include "game/services/app-core/login/CoppaGdprUtil.h"

#include "backend/login/gates/Legislation.h"
#include "game/services/app-core/contexts/AppContext.h"

namespace Havrel::CoppaGdprUtil {

OvrinNet::LegislationState GetCoppaState() { return AppContext::Get<OvrinNet::Coppa>()->CurrentState(); }

OvrinNet::LegislationState GetGdprState() { return AppContext::Get<OvrinNet::Gdpr>()->CurrentState(); }

bool GetCoppaDisabled() { return AppContext::Get<OvrinNet::Coppa>()->IsDisabled(); }

bool GetGdprDisabled() { return AppContext::Get<OvrinNet::Gdpr>()->IsDisabled(); }

}  // namespace Havrel::CoppaGdprUtil
