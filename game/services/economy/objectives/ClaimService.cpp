/*
 * Claims the rewards of quests and milestone events, and shows them as claimed before the server
 * has answered. A claim collects what is claimable, starts its command and hands the running task
 * to Anticipate, which marks the thresholds in the stored states, waits, and restores them if the
 * command fails. The command is started before the marking, because a task that has already ended
 * has no wait to bridge. Claims of quests first wait for the present quests, as those at hand may
 * be over.
 */
#include "game/services/economy/objectives/ClaimService.h"

#include <string_view>

#include "data/EventsState.h"
#include "data/MilestoneClaimAllRequest.h"
#include "data/MilestoneClaimAllResponse.h"
#include "data/MilestoneClaimRequest.h"
#include "data/MilestoneClaimResponse.h"
#include "data/ObjectiveState.h"
#include "data/ObjectiveStateType.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/QuestClaimAllQuestTypeRequest.h"
#include "data/QuestClaimAllQuestTypeResponse.h"
#include "data/QuestClaimRequest.h"
#include "data/QuestClaimResponse.h"
#include "data/QuestsChangesPayload.h"
#include "data/QuestsState.h"
#include "data/analytics/ClientContext.h"
#include "engine/application/SystemLanguage.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/events/EventsModel.h"
#include "models/objectives/IObjectiveModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/collections/ElementAt.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// Both are views of literals, which last as long as the program.
struct QuestRewardNames {
    std::string_view Context;
    std::string_view ReasonForBonus;
};

// A type that isn't listed gets two empty names, and its event is still sent.
QuestRewardNames NamesOf(QuestType type) {
    switch (type) {
        case QuestType::Daily:
            return {"dailyquest", "daily_quest_completed"};
        case QuestType::Weekly:
            return {"weekly_quest", "weekly_quest_completed"};
        case QuestType::Lifetime:
            return {"lifetime_quest", "lifetime_quest_completed"};
        case QuestType::BattlePass:
            return {"battlepass_quest", "battlepass_quest_completed"};
        case QuestType::Milestone:
            return {"milestone_event", "milestone_completed"};
        default:
            return {};
    }
}

Receipt NothingToClaim() { return {Receipt::Outcome::Refused}; }

using Thresholds = std::vector<ObjectiveStateType>;

// Goes by the threshold that the quest is at, which Task gives.
void MarkQuest(QuestModel& quest) { quest.Progress().ForceToClaimed(quest.Task()); }

/// With all thresholds that it has reached: the next could else be claimed once more.
void MarkMilestones(MilestoneEventModel& event) {
    // Claimed, Claimable, Claimable, InProgress becomes Claimed, Claimed, Claimed, InProgress:
    // what isn't reached yet stays open.
    std::ranges::replace(event.Progress().State()->ThresholdStates, ObjectiveStateType::Claimable,
                         ObjectiveStateType::Claimed);
}

// For a claim of a whole type, which takes all thresholds that a quest has reached and not just
// the present one.
void MarkWholeQuest(QuestModel& quest) {
    // The others earn more of its chests, and only the reply knows which.
    if (quest.IsMasterQuest()) return MarkQuest(quest);
    ObjectiveProgressModel& progress = quest.Progress();
    Thresholds& thresholds = progress.State()->ThresholdStates;
    // If this leaves the last threshold claimed, the quest is finished and stays so. Otherwise the
    // current one is set back to InProgress below.
    std::ranges::replace(thresholds, ObjectiveStateType::Claimable, ObjectiveStateType::Claimed);
    // The row goes on showing the present threshold, which stands for those ahead until the reply comes.
    if (progress.GetLastThresholdState() != ObjectiveStateType::Claimed)
        ElementAt(thresholds, progress.GetCurrentThresholdIndex()) = ObjectiveStateType::InProgress;
}

// These overloads let Anticipate find the objectives of either state by the same name.
auto& ObjectivesIn(QuestsState& state) { return state.QuestStates; }
auto& ObjectivesIn(EventsState& state) { return state.MilestoneEventStates; }

}  // namespace

// Expects a claim that has been started, and the models that it is about. They are taken by value,
// so they stay alive while the coroutine waits.
template <class State, class Model, class Mark>
Task<Receipt> ClaimService::Anticipate(Task<Receipt> claim, std::vector<std::shared_ptr<Model>> objectives,
                                       Mark mark) {
    // An ended claim needs no marks: its result is there already.
    if (claim.IsCompleted()) co_return co_await claim;

    // Goes by id and not by model, since the states may be replaced while the claim is on its way.
    struct Marked {
        std::string Id;
        Thresholds Before;
        Thresholds After;
    };
    std::vector<Marked> marked;
    for (const auto& objective : objectives) {
        // A reference, so it shows what the mark has done. The old thresholds therefore have to be
        // copied before marking, and the new ones after it.
        const Thresholds& thresholds = objective->Progress().State()->ThresholdStates;
        Thresholds before = thresholds;
        mark(*objective);
        marked.push_back({objective->Id(), std::move(before), thresholds});
    }

    const Receipt receipt = co_await claim;
    // A success keeps the marks, since the rewards have been claimed.
    if (receipt.IsDone()) co_return receipt;
    // Other replies have put new states in their place meanwhile, which have the marks unless they say
    // otherwise.
    auto& states = ObjectivesIn(*_root->GetBinding<PlayerStateService>()->Get<State>());
    // If Claimable was marked Claimed and still reads so, it becomes Claimable again. If the list
    // differs from the marked one, another reply has changed it, and that newer list stays. An
    // objective that is gone is skipped.
    for (auto& [id, before, after] : marked) {
        const auto* const state = states.Find(id);
        if (state && (*state)->ThresholdStates == after) (*state)->ThresholdStates = std::move(before);
    }
    // The thresholds were changed in place, so the listeners have to be called explicitly. The
    // notifications count what is claimable and come after the restoring.
    _root->GetBinding<PlayerStateService>()->InvokeUpdate<State>();
    _root->GetBinding<ObjectiveService>()->UpdateQuestNotifications();
    co_return receipt;
}

Task<Receipt> ClaimService::ClaimQuest(std::shared_ptr<QuestModel> quest) {
    if (!co_await _root->GetBinding<ObjectiveService>()->AwaitPresentQuests()) co_return NothingToClaim();
    // A fetch of the live events may have put another model in its place.
    quest = GetValueOr(_root->GetBinding<QuestsModel>()->AllQuestModelsById(), quest->Id(), nullptr);
    // Checked after the wait, during which the quest may have been dropped, started anew or
    // claimed.
    if (!quest || !quest->IsClaimable()) co_return NothingToClaim();
    QuestClaimRequest request;
    request.QuestUid = quest->Id();
    const auto apply = [this, quest](const QuestClaimResponse& reply) {
        return ApplyQuestClaim(reply, quest->QuestType(), ToLower(quest->Id()));
    };
    co_return co_await Anticipate<QuestsState>(_spending->Send(request, apply), std::vector{quest},
                                               MarkQuest);
}

Task<Receipt> ClaimService::ClaimQuestsOfType(QuestType type) {
    if (!co_await _root->GetBinding<ObjectiveService>()->AwaitPresentQuests()) co_return NothingToClaim();
    // A copy, so that removing quests from it leaves the model's own list whole.
    auto quests =
        GetValueOr(_root->GetBinding<QuestsModel>()->QuestModelsByType(), type, QuestsModel::Quests());
    std::erase_if(quests, [](const auto& quest) { return !quest->IsClaimable(); });
    if (quests.empty()) co_return NothingToClaim();

    QuestClaimAllQuestTypeRequest request;
    request.QuestType = type;
    const auto apply = [this](const QuestClaimAllQuestTypeResponse& reply) {
        // No single quest stands for this claim, so the name of the type serves as the details of
        // the event.
        return ApplyQuestClaim(reply, reply.QuestType, std::string(ToString(reply.QuestType)));
    };
    co_return co_await Anticipate<QuestsState>(_spending->Send(request, apply), std::move(quests),
                                               MarkWholeQuest);
}

// Books what the reply pays, then decides whether it counts as a claim.
Receipt ClaimService::ApplyQuestClaim(const ObjectiveResponse& reply, QuestType type,
                                      const std::string& details) {
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Quests);
    const auto& changes = reply.ObjectivesChangesPayload;
    // A reply that has changed no quest counts as refused, and no event is sent for it.
    if (!changes || !changes->QuestsChangesPayload ||
        changes->QuestsChangesPayload->ChangedQuestStates.empty())
        return {Receipt::Outcome::Refused};

    const QuestRewardNames names = NamesOf(type);
    _root->GetBinding<ItemActionDi2Analytics>()->SendQuestRewardsEvent(names.Context, names.ReasonForBonus,
                                                                       details, receipt.Deltas);
    return receipt;
}

// Needs no wait for present quests, so it isn't a coroutine: a threshold that isn't claimable
// gives a task that has already ended.
Task<Receipt> ClaimService::ClaimMilestone(std::shared_ptr<MilestoneEventModel> event, int threshold) {
    if (event->Progress().GetThresholdState(threshold) != ObjectiveStateType::Claimable)
        return FromResult(NothingToClaim());
    MilestoneClaimRequest request;
    request.MilestoneEventUid = event->Id();
    request.MilestoneIndex = threshold;
    const auto apply = [this](const MilestoneClaimResponse& reply) {
        return _spending->ApplyReply(reply, ClientContext::MilestonesEvent, reply.RosterState);
    };
    // Marks the one threshold asked for, even if others are claimable. The index is captured by
    // value because the mark runs inside a coroutine.
    return Anticipate<EventsState>(
        _spending->Send(request, apply), std::vector{event},
        [threshold](MilestoneEventModel& each) { each.Progress().ForceToClaimed(threshold); });
}

Task<Receipt> ClaimService::ClaimAllMilestones() {
    // Copied as well, so that the model keeps the events that are filtered out here.
    auto events = _root->GetBinding<EventsModel>()->MilestoneEvents;
    std::erase_if(events, [](const auto& event) { return !event->IsClaimable(); });
    if (events.empty()) return FromResult(NothingToClaim());

    const auto apply = [this](const MilestoneClaimAllResponse& reply) {
        return _spending->ApplyReply(reply, ClientContext::MilestonesEvent, reply.RosterState);
    };
    // The request names no events, so the marks go by those found claimable here.
    return Anticipate<EventsState>(_spending->Send(MilestoneClaimAllRequest(), apply), std::move(events),
                                   MarkMilestones);
}

}  // namespace Havrel
