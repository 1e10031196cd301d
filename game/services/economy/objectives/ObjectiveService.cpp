/*
 * Keeps quests and milestone events in step with the server. Listeners write the changes that
 * replies carry into the stored states, and changes of quests also renew which are active and what
 * the notifications count. A loop and the claims ask whether the quests are over and then start a
 * reset, one at a time, held in _reset. Two counters tie these paths together: _refusalsLeft keeps
 * the quests outdated until a full fetch succeeds or its tries run out, and _questChanges tells a
 * fetch that its answer has been overtaken.
 */
#include "game/services/economy/objectives/ObjectiveService.h"

#include "core/errors/EnumName.h"
#include "data/BattleEndResponse.h"
#include "data/BattleStartResponse.h"
#include "data/BattleUseBattleItemResponse.h"
#include "data/ChallengeEventAutoWinResponse.h"
#include "data/CharacterAbilityUpgradeResponse.h"
#include "data/CharacterGearCraftResponse.h"
#include "data/CharacterGearEquipAllResponse.h"
#include "data/CharacterGearEquipResponse.h"
#include "data/CharacterGearTierUpResponse.h"
#include "data/CharacterTrainResponse.h"
#include "data/EventsState.h"
#include "data/GachaSummonResponse.h"
#include "data/LivingWorldAutoWinResponse.h"
#include "data/MilestoneClaimAllResponse.h"
#include "data/MilestoneClaimResponse.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/PostLoginResponse.h"
#include "data/QuestClaimAllQuestTypeResponse.h"
#include "data/QuestClaimResponse.h"
#include "data/QuestInitRequest.h"
#include "data/QuestInitResponse.h"
#include "data/QuestsResetRequest.h"
#include "data/QuestsResetResponse.h"
#include "data/QuestsState.h"
#include "data/ShopBuyCharacterUpgradeNoProductResponse.h"
#include "data/ShopBuyOfferResponse.h"
#include "data/StrongholdLevelUpResponse.h"
#include "data/StrongholdResourceGenerationActionResponse.h"
#include "data/StrongholdStarRankUpResponse.h"
#include "data/StrongholdTechCraftResponse.h"
#include "data/StrongholdTechEquipAllResponse.h"
#include "data/StrongholdTechEquipResponse.h"
#include "data/StrongholdTechTierUpResponse.h"
#include "data/analytics/ClientContext.h"
#include "data/player/Objectives.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/events/EventsModel.h"
#include "models/notifications/NotificationModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/requirements/RequirementService.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

// Subscribes the same listener to each of the reply types. It takes their common base, so one
// listener serves them all.
template <class... Replies>
void ListenFor(ServerDispatcher& dispatcher, ObjectiveService* owner, auto listener) {
    ((dispatcher.OnResponse<Replies>() += {owner, listener}), ...);
}

}  // namespace

ObjectiveService::ObjectiveService(Ref<Context> root, Ref<PlayerStateService> states,
                                   Ref<ServerDispatcher> dispatcher)
    : _root(std::move(root)), _states(std::move(states)), _dispatcher(std::move(dispatcher)) {
    // Runs for updates of the state from elsewhere too, such as a failed milestone claim that is
    // being undone.
    _states->RegisterUpdateListener<EventsState>(
        {this, [this](const auto& state) { _root->GetBinding<EventsModel>()->ApplyStateData(*state); }});

    // Replies to these commands may change quests and milestone events alike. The payload may be
    // null, which the handlers check.
    ListenFor<CharacterTrainResponse, CharacterGearCraftResponse, CharacterGearEquipResponse,
              CharacterGearEquipAllResponse, CharacterGearTierUpResponse, CharacterAbilityUpgradeResponse,
              LivingWorldAutoWinResponse, ChallengeEventAutoWinResponse, BattleStartResponse,
              BattleEndResponse, BattleUseBattleItemResponse, ShopBuyOfferResponse, PostLoginResponse,
              GachaSummonResponse, ShopBuyCharacterUpgradeNoProductResponse, StrongholdLevelUpResponse,
              StrongholdResourceGenerationActionResponse, StrongholdStarRankUpResponse,
              StrongholdTechCraftResponse, StrongholdTechEquipResponse, StrongholdTechEquipAllResponse,
              StrongholdTechTierUpResponse>(*_dispatcher, this, [this](const ObjectiveResponse& reply) {
        HandleServerResponse(reply.ObjectivesChangesPayload.get());
    });
    // A claim changes only its own kind. What it pays is applied by the `ClaimService`.
    ListenFor<QuestsResetResponse, QuestClaimResponse, QuestClaimAllQuestTypeResponse>(
        *_dispatcher, this,
        [this](const ObjectiveResponse& reply) { UpdateQuests(reply.ObjectivesChangesPayload.get()); });
    ListenFor<MilestoneClaimResponse, MilestoneClaimAllResponse>(
        *_dispatcher, this, [this](const ObjectiveResponse& reply) {
            UpdateMilestoneEvents(reply.ObjectivesChangesPayload.get());
        });
}

bool ObjectiveService::IsObjectiveActive(const IObjectiveModel& model) const {
    return _root->GetBinding<RequirementService>()->AreRequirementsMet(model.GetRequirements()) &&
           model.IsCompletable(*_root->GetBinding<LivingWorldModel>());
}

void ObjectiveService::HandleServerResponse(const ObjectivesChangesPayload* changes) {
    UpdateQuests(changes);
    UpdateMilestoneEvents(changes);
}

// Does nothing until there is a state. Without changes it still sets the state and counts the
// notifications again.
void ObjectiveService::UpdateQuests(const ObjectivesChangesPayload* changes) {
    const auto state = _states->Get<QuestsState>();
    if (!state) return;
    // Counts only replies that really carry quest changes. FetchQuests compares the number to see
    // whether its own answer is still current.
    if (changes && changes->QuestsChangesPayload) ++_questChanges;
    ApplyQuestChanges(*state, changes);
    _states->Set(state);
    UpdateQuestNotifications();
}

// Unlike the quests, the state isn't set again when there are no changes for it.
void ObjectiveService::UpdateMilestoneEvents(const ObjectivesChangesPayload* changes) {
    if (!changes || !changes->MilestoneEventsChangesPayload) return;
    const auto state = _states->Get<EventsState>();
    if (!state) return;
    UpdateMilestoneEventStates(*state, *changes->MilestoneEventsChangesPayload);
    _states->Set(state);
}

// Quests of the battle pass count only while the pass is open: with 3 claimable ones and a closed
// pass, the notification gets 0.
void ObjectiveService::UpdateQuestNotifications() const {
    const auto quests = _root->GetBinding<QuestsModel>();
    for (const auto& [id, quest] : quests->AllQuestModelsById())
        quest->IsActive = IsObjectiveActive(*quest);
    const auto claimable = [&](QuestType type) { return quests->GetClaimableQuestCountForQuestType(type); };
    _root->GetBinding<NotificationModel>()->UpdateQuestNotifications(
        claimable(QuestType::Daily), claimable(QuestType::Weekly), claimable(QuestType::Lifetime),
        _root->GetBinding<BattlePassService>()->IsOpen() ? claimable(QuestType::BattlePass) : 0);
}

// To be called once, since each call starts another endless loop. The first reset is asked for
// even if the quests aren't over yet.
void ObjectiveService::StartQuestCountdowns() {
    _root->GetBinding<FimbrelService>()->Follow(Bind<&ObjectiveService::UpdateQuestNotifications>(this));
    TryResetQuests();
    Forget(UpdateQuestCountdowns());
}

Task<> ObjectiveService::UpdateQuestCountdowns() {
    while (true) {
        co_await Delay(UpdateQuestCapInSeconds);
        // Also true while tries are left, so a fetch that failed is taken up again at the next
        // turn.
        if (AreQuestsOver()) TryResetQuests();
    }
}

// Gives true when the quests at hand are current. Claims wait here, so as not to claim from a
// period that has ended.
Task<bool> ObjectiveService::AwaitPresentQuests() {
    if (!AreQuestsOver()) co_return true;
    TryResetQuests();
    try {
        // Waits for the reset just started or for one already running, so several claims can share
        // it.
        co_await _reset;
    } catch (const Exception&) {
        // The dispatcher has reported it.
    }
    // Asked again, because a reset can end without having brought the present quests.
    co_return !AreQuestsOver();
}

bool ObjectiveService::AreQuestsOver() const {
    // While a fetch is owed the end times aren't enough: a reply may have moved them ahead while
    // other changes are still missing.
    if (_refusalsLeft > 0) return true;
    const auto quests = _root->GetBinding<QuestsModel>();
    // A type without quests is never over, whatever its end. An end of 1000 isn't over at 999, but
    // is at 1000.
    const auto isOver = [&](QuestType type, std::int64_t end) {
        const auto* const ofType = quests->QuestModelsByType().Find(type);
        return ofType && !ofType->empty() && end <= TimeUtil::GetUtcUnixTimestampMs();
    };
    // Quests of the battle pass go by the end of the day, like the daily ones.
    const auto [dayEnd, weekEnd] = quests->Timestamps();
    return isOver(QuestType::Daily, dayEnd) || isOver(QuestType::BattlePass, dayEnd) ||
           isOver(QuestType::Weekly, weekEnd);
}

// Does nothing while a reset is under way, which keeps two of them from running side by side.
void ObjectiveService::TryResetQuests() {
    if (_reset.IsCompleted()) _reset = ResetQuests();
}

Task<> ObjectiveService::ResetQuests() {
    // Set before sending, since the reply may move the end times and so hide that a fetch is
    // needed. Tries that are left aren't filled up again, so repeated resets count down from 3. If
    // the quests aren't over it stays 0, and no fetch follows.
    if (_refusalsLeft == 0 && AreQuestsOver()) _refusalsLeft = 3;
    QuestsResetRequest request;
    request.Context = EnumName(ClientContext::None);
    // It often falls to a game that has just woken up, whose connection is gone.
    co_await _dispatcher->Send(request, {.RetryCount = RequestRetryCount});
    // The answer has only what it has changed itself, not what one before that was lost.
    if (_refusalsLeft > 0) co_await FetchQuests();
}

Task<> ObjectiveService::FetchQuests() {
    while (true) {
        // Read anew for each request. If it is 5 here and 6 when the answer comes, the answer is
        // dropped and asked for again, which uses up no try.
        const int changes = _questChanges;
        const auto present =
            co_await _dispatcher->Send(QuestInitRequest(), {.RetryCount = RequestRetryCount});
        if (!present.Data) {
            // One try per reset: after three answers without data the count is 0, and the end
            // times alone decide again whether the quests are over.
            --_refusalsLeft;
            co_return;
        }
        // What another answer has changed meanwhile may be missing in this one.
        if (changes != _questChanges) continue;
        // The full state is in hand, so nothing is owed any more, and claims can go ahead once the
        // end times allow it.
        _refusalsLeft = 0;
        _states->Set(present.Data->QuestsState);
        co_return UpdateQuestNotifications();
    }
}

}  // namespace Havrel
