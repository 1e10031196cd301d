/*
 * Finds the next level that the player's experience has reached, claims it from the server and
 * books the reply. CheckPlayerLevelUp gives the notice a turn, and in that turn the notice calls
 * ClaimLevel. A good answer fills ClaimedLevel, and ClaimLevel then raises the notices again so
 * that the popup can show it. The two flags keep a level from being claimed twice at once, or
 * again right after a refusal.
 */
#include "game/shell/home/level-up/PlayerLevelUpController.h"

#include "core/errors/EnumName.h"
#include "data/IntCurve.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerLevelUpRequest.h"
#include "data/PlayerLevelUpResponse.h"
#include "data/PublicPlayerState.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/invites/InviteManager.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

std::optional<int> PlayerLevelUpController::LevelUpPopupNeeded() const {
    const auto config = _root->GetBinding<IDatabaseService>()->GetConfig<PlayerLevelConfig>();
    const std::vector<int>& curve = config->CumulativeXpPerLevel->Curve;
    const std::int64_t xp = _root->GetBinding<ResourceModel>()->GetResourceAmount(
        PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player));
    const int next = _root->GetBinding<PlayerInfoModel>()->CachedPlayerLevelIndex() + 1;
    // The search starts after the cached level index, and at 0 at the lowest. With a curve of 0,
    // 100, 250, a cached index of 0 and 260 experience it returns 1, not 2: levels are claimed one
    // at a time, and the next check finds 2.
    for (int index = std::max(next, 0); index < std::ssize(curve); ++index) {
        if (xp >= curve[static_cast<std::size_t>(index)]) return index;
    }
    return std::nullopt;
}

void PlayerLevelUpController::CheckPlayerLevelUp(ClientContext context) {
    // Cleared before IsLevelUpDue reads it, or a level once refused would not count as due here.
    _wasRefused = false;
    if (!IsLevelUpDue()) return;
    // None keeps the context that an earlier check has stored for the coming claim.
    if (context != ClientContext::None) _context = context;
    const auto notices = _root->GetBinding<GameNoticeManager>();
    if (!notices->IsOpen()) notices->RaisePopupAtLocation(GameNoticeLocation::Immediate);
}

Task<> PlayerLevelUpController::ClaimLevel() {
    PlayerLevelUpRequest request;
    request.Context = EnumName(std::exchange(_context, ClientContext::Player));
    // A level must be due, as value() throws on an empty optional. That would happen before
    // _isClaiming is set, so the flag could not get stuck. The context above is used for one claim
    // and then falls back to Player.
    request.NextLevel = LevelUpPopupNeeded().value();
    // While this is set and no level has been claimed, MayLevelUp is false, so the notice can't
    // start a second request.
    _isClaiming = true;
    try {
        // The popup would open over whatever he has entered meanwhile.
        const auto answer =
            co_await _root->GetBinding<ServerDispatcher>()->Send(request, {.IsAwaited = true});
        if (answer.HasError()) {
            HvLogger::LogError(fmt::format("Server response received with error. {} : {}", answer.Error->Type,
                                           answer.Error->Message.value_or("No Message")));
        } else {
            OnLeveledUp(*answer.Data);
        }
    } catch (const Exception& failure) {
        HvLogger::LogException(failure);
    }
    // A good answer, an answer with an error and a caught exception all arrive here, so the flag
    // is lowered and the notices move on in each case.
    _isClaiming = false;
    // OnLeveledUp is what fills ClaimedLevel, so an empty one means a refusal. It then holds back
    // further claims until CheckPlayerLevelUp is called again.
    _wasRefused = !ClaimedLevel;
    UnblockTutorial();

    // The popup comes next, or after a refusal whoever else waits.
    const auto notices = _root->GetBinding<GameNoticeManager>();
    // The turn in which the claim was made is ended first, so that the notice can be raised anew,
    // now with a level to show.
    if (notices->IsOpen(GameNoticeType::PlayerLevelUp)) notices->CancelPopup();
    const GameNoticeLocation place = notices->CurrentLocation();
    notices->RaisePopupAtLocation(notices->IsLocationValid(place) ? place : GameNoticeLocation::Immediate);
}

void PlayerLevelUpController::UnblockTutorial() const {
    const auto tutorial = _root->TryGetBinding<ITutorial>();
    if (tutorial && _root->GetBinding<TutorialModel>()->IsInTutorial()) tutorial->BlockInput(false);
}

void PlayerLevelUpController::OnLeveledUp(const PlayerLevelUpResponse& reply) {
    const auto resources = _root->GetBinding<ResourceModel>();
    const auto states = _root->GetBinding<PlayerStateService>();
    const AmountsByUid& deltas = OrEmpty(reply.DeltaResources);
    for (const auto& [uid, delta] : deltas)
        resources->ChangeResourceCount(uid, delta);

    // The state holds an index from zero, the popup and analytics a number from one: index 4 is
    // level 5.
    const int level = reply.PublicState->LastClaimedLevelIndex + 1;
    _root->GetBinding<GameProgressDi2Analytics>()->SendEvent(
        {.TaskType = Tracked::TaskType::Achievement,
         .TaskId = fmt::format("Account_Level_Up_{}", level),
         .Timeline = Tracked::GameTaskTimeline::End});
    _root->GetBinding<ItemActionDi2Analytics>()->SendLevelUpEvent(deltas);
    states->Set(reply.PublicState);
    // Published once all deltas have been added, so that readers get the new amounts.
    states->Set(resources->ResourceState());

    ClaimedLevel = level;
    _root->GetBinding<InGameMessageService>()->FetchInGameMessages();
    _root->GetBinding<InviteManager>()->CompleteLinkIfDue();
    // The new level may have opened others.
    Forget(_root->GetBinding<FimbrelService>()->GetEventsAndCache());
    // Inside the tutorial this is left out; there ClaimLevel releases the input instead.
    const auto tutorial = _root->TryGetBinding<ITutorial>();
    if (tutorial && !_root->GetBinding<TutorialModel>()->IsInTutorial())
        static_cast<void>(tutorial->OnRequirementChanged());
}

}  // namespace Havrel
