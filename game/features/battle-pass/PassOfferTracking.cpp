/*
 * Collects the clicks made around the offer of a pass and reports how the offer ended. Start keeps
 * the id and time that the closing report refers to, AddClick gathers the interactions, and
 * Complete or Cancel sends them all.
 */
#include "game/features/battle-pass/PassOfferTracking.h"

#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/tracking/facades/CrmActionStartDi2Analytics.h"
#include "game/services/tracking/facades/NowInTicks.h"

namespace Havrel {

void PassOfferTracking::Start() {
    const auto season = _context->GetBinding<BattlePassService>()->GetActiveBattlePassEvent();
    // Without an active season the id and start time keep their former values.
    if (!season) return;
    _triggerUuid = _context->GetBinding<CrmActionStartDi2Analytics>()->SendOfferPopupEvent(
        season->BattlePassId, season->TemporalName, false);
    _actionStartTicks = NowInTicks();
}

void PassOfferTracking::AddClick(const std::string& id) {
    for (const Tracked::CrmUserInteraction& interaction : _userInteractions) {
        for (const auto& [index, clicked] : interaction.Data) {
            if (clicked == id) return;
        }
    }
    // The key is the position in the list: the first click gets "0", the next new one "1".
    _userInteractions.push_back({.Type = "click",
                                 .AtEpochMs = NowInTicks(),
                                 .Data = {{std::to_string(_userInteractions.size()), id}}});
}

void PassOfferTracking::Cancel() const {
    if (!_purchaseCompleted) SendCrmCompleteEvent(Tracked::CrmActionCompleteState::Canceled);
}

void PassOfferTracking::Complete() {
    SendCrmCompleteEvent(Tracked::CrmActionCompleteState::Completed);
    // Set for good, so a later Cancel on leaving the screen sends nothing.
    _purchaseCompleted = true;
}

void PassOfferTracking::SendCrmCompleteEvent(Tracked::CrmActionCompleteState state) const {
    const auto standing = _context->GetBinding<BattlePassService>()->Standing();
    // With no standing there is no season to name, so the report is dropped.
    if (!standing) return;
    _context->GetBinding<CrmActionCompletedDi2Analytics>()->SendOfferPopupEvent(
        standing->Season->BattlePassId, standing->Season->TemporalName, _userInteractions, _triggerUuid,
        _actionStartTicks, state, "");
}

}  // namespace Havrel
