#pragma once

#include <vector>

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

class NavigationManager;
struct BattleLaunch;
struct RedeemSecretCodeResponse;

/// Where the features join the home screen.
namespace HomeFeatures {

// Each adds its context to the home. `focusId` is what to show first, and mostly empty.
using ContextFactory = Ref<Context> (*)(Context& home, const std::string& focusId);
using ScreenFactory = Ref<Context> (*)(Context& home, const ScreenRequest& request);

/// Null for the ids that only name a button.
ContextFactory Find(ContextId id);
ScreenFactory Find(HomeScreen screen);

/// In place of the home.
Ref<Context> AddBattle(Context& root, const BattleLaunch& launch);

/// Those that live as long as the home.
std::vector<ServiceDefinition> Services();
void Preload(NavigationManager& navigation);
/// Once the bars are there, and before the first feature context.
Routine Load(Ref<Context> home);
void OnLivingWorldLoaded(Context& home);
/// What has come of a gift's link.
void ShowRedeemed(Context& root, const RedeemSecretCodeResponse& reply);

}  // namespace HomeFeatures

}  // namespace Havrel
