/*
 * Decides whether a visit satisfies the trigger that an interstitial wants, and merges a later
 * visit into an earlier one. Matching goes from the main type to the details that belong to it.
 */
#include "models/shop/interstitials/BaseNavigationTrigger.h"

#include <algorithm>

#include "data/TriggerType.h"

namespace Havrel {
namespace {

// Only the wanted side is open to everything: wanting Any accepts Win, but wanting Win doesn't
// accept Any.
template <class Enum>
bool Accepts(Enum wanted, Enum actual) noexcept {
    return wanted == Enum::Any || wanted == actual;
}

// A battle that was won or lost was also started, so BattleStarted accepts Win and Loss. Wanting
// Win still doesn't accept BattleStarted.
bool AcceptsOutcome(GameModeOutcomeSubTrigger wanted, GameModeOutcomeSubTrigger actual) noexcept {
    using enum GameModeOutcomeSubTrigger;
    return Accepts(wanted, actual) || (wanted == BattleStarted && (actual == Win || actual == Loss));
}

}  // namespace

bool BaseNavigationTrigger::IsTriggered(const BaseNavigationTrigger& visit) const noexcept {
    if (!Accepts(TriggerType, visit.TriggerType)) return false;
    if (TriggerType == NavigationTrigger::Shop) return Accepts(ShopSubTriggerType, visit.ShopSubTriggerType);
    // Types other than Shop and GameMode have no details to compare, so the type alone decides.
    if (TriggerType != NavigationTrigger::GameMode) return true;
    return Accepts(SubTriggerType, visit.SubTriggerType) &&
           AcceptsOutcome(OutcomeSubTriggerType, visit.OutcomeSubTriggerType);
}

bool BaseNavigationTrigger::IsTriggered(std::span<const BaseNavigationTrigger> visits) const noexcept {
    return TriggerType == NavigationTrigger::Any ||
           std::ranges::any_of(visits, [this](const auto& visit) { return IsTriggered(visit); });
}

bool BaseNavigationTrigger::Update(const BaseNavigationTrigger& later) {
    if (later.TriggerType != TriggerType) return false;
    // The shop detail is replaced even by Any, unlike those below, where Any or an empty list
    // keeps what is known: Win followed by Any stays Win.
    ShopSubTriggerType = later.ShopSubTriggerType;
    if (later.SubTriggerType != GameModeSubTrigger::Any) SubTriggerType = later.SubTriggerType;
    if (later.OutcomeSubTriggerType != GameModeOutcomeSubTrigger::Any)
        OutcomeSubTriggerType = later.OutcomeSubTriggerType;
    if (!later.NewCharacters.empty()) NewCharacters = later.NewCharacters;
    return true;
}

}  // namespace Havrel
