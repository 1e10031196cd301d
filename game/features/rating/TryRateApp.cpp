/*
 * Decides after a battle whether to ask for a rating, and opens the popup if so. MayAsk checks the
 * feature, the stored answer, the yearly count and the requirements; only then does
 * TakeTriggeredEvent look for a matching trigger and mark it as used. The order matters, since a
 * trigger is used up by being taken. Each path that opens no popup calls done directly.
 */
#include "game/features/rating/TryRateApp.h"

#include <fmt/format.h>

#include "data/FeatureData.h"
#include "data/database/UidOf.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "data/logging/HvLogger.h"
#include "engine/application/PlayerSettings.h"
#include "game/features/rating/HvRateThisAppManager.h"
#include "game/features/rating/RateAppPopupHandler.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/requirements/RequirementService.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

/// Under which the first trigger that matches is remembered: one for a mission fires once, one for any
/// mission once in each minor version. Empty when none matches.
std::string OnceKeyOf(const RateAppEvent& event, const LivingWorldNodeModel& node) {
    for (const RateAppTriggerObject& trigger : event.Triggers) {
        if (!trigger.TriggerOnAndroid) continue;
        // An index of -1 means any mission, just as the flag does.
        if (!trigger.CanTriggerAny && trigger.NodeMissionIndex != -1) {
            if (UidOf(trigger.Node.Reference()) == node.Uid() &&
                trigger.NodeMissionIndex + 1 == node.CurrentMissionIndex())
                return fmt::format("{}:{}", node.Uid(), trigger.NodeMissionIndex);
            continue;
        }
        const std::string version = AppContext::AppVersion();
        if (const auto parts = Split(version, '.'); parts.size() >= 2)
            return fmt::format("rateapp-any{}.{}", parts[0], parts[1]);
        // Without two parts there is no key to remember this trigger by, so it is passed over and
        // the next one is tried.
        HvLogger::LogError("Malformed app version");
    }
    return {};
}

/// Whether the game's own popup is the way to ask. With that switched off, the store asks instead.
bool MayAsk(Context& root) {
    const auto feature = FeatureOf(root, PseudoEnums::Feature::RateApp);
    if (!feature) {
        HvLogger::LogWarning("RateApp feature data is null. Skipping.");
        return false;
    }
    const auto manager = root.GetBinding<HvRateThisAppManager>();
    // TryBeginPrompt can reset the stored count, so it comes after CanDisplayPopup and runs only
    // if that has agreed. Unlike in CanDisplayPopup, a feature that is enabled but not released is
    // turned down.
    if (!manager->CanDisplayPopup() || !manager->TryBeginPrompt() || !feature->IsReleased ||
        !root.GetBinding<RequirementService>()->AreRequirementsMet(feature->Requirements))
        return false;
    // The store's prompt needs no trigger and uses none up. It is counted, so the yearly limit
    // applies to it.
    if (!feature->IsEnabled) manager->ShowSystemPopup();
    return feature->IsEnabled;
}

/// Null unless one is triggered for the first time.
std::shared_ptr<const RateAppEvent> TakeTriggeredEvent(Context& root, const LivingWorldNodeModel& node) {
    const auto events = root.GetBinding<FimbrelService>()->GetEvents<RateAppEvent>(Temporality::Present);
    // Only the first of the present events is looked at.
    const std::string key = events.empty() ? "" : OnceKeyOf(*events.front(), node);
    if (key.empty() || PlayerSettings::HasKey(key)) return nullptr;
    // Saved before the popup opens and before the rewards are checked, so an event without rewards
    // uses up its trigger as well.
    PlayerSettings::SetInt(key, 1);
    PlayerSettings::Save();
    if (!events.front()->FeedbackRewards.empty()) return events.front();
    HvLogger::LogWarning("No rewards available in RateApp event.");
    return nullptr;
}

}  // namespace

void TryRateApp(Context& root, Handler<> done) {
    const auto node = root.GetBinding<LivingWorldModel>()->CurrentNode;
    // An event also proves that the node isn't null, which the lines below rely on.
    auto event = node && MayAsk(root) ? TakeTriggeredEvent(root, *node) : nullptr;
    if (!event) return done();
    const std::string details =
        fmt::format("{}_{}", OrEmpty(node->Data()->FriendlyName), node->Location()->CurrentSectorIndex());
    const auto popup = root.GetBinding<NavigationManager>()->ShowPopup<RateAppPopupHandler>(
        &root, std::move(event), "AfterFight", details, done);
    // Otherwise done comes from the handler when it closes. A popup that fails to show needs this
    // call, or the caller would go on waiting.
    popup.Shown->AddFailed([done](const std::string&) { done(); });
}

}  // namespace Havrel
