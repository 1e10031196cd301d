/*
 * Restarts quests whose day or week is over, and pays those that are claimed. `RestartQuests` runs
 * before the player's state is given out, and for the init and reset commands. Claims build the
 * list of objectives anew and pay through `Pay`, which reports a finished quest as progress for
 * the master quest of its type. That report reaches the same stored states, so the order in which
 * quests are paid matters.
 */
#include <algorithm>
#include <functional>

#include "data/ObjectivesChangesPayload.h"
#include "data/QuestClaimAllQuestTypeRequest.h"
#include "data/QuestClaimAllQuestTypeResponse.h"
#include "data/QuestClaimRequest.h"
#include "data/QuestClaimResponse.h"
#include "data/QuestInitRequest.h"
#include "data/QuestInitResponse.h"
#include "data/QuestsChangesPayload.h"
#include "data/QuestsResetRequest.h"
#include "data/QuestsResetResponse.h"
#include "data/QuestsState.h"
#include "data/time/TimeUtil.h"
#include "stand-in/economy/Periods.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/objectives/Objective.h"
#include "stand-in/objectives/Objectives.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

/// 1970 began on a Thursday, and weeks begin on Monday.
constexpr std::int64_t FirstMonday = 4 * TimeUtil::DaysToMsLong;

std::shared_ptr<QuestsChangesPayload> RestartQuests(Call& call) {
    QuestsState& state = call.Own<QuestsState>();
    // Both are read before the ends are overwritten below; afterwards no period would seem to be
    // over. The moment of the end itself already belongs to the new period.
    const bool isNewDay = state.DailyQuestEndTimestamp <= call.Now;
    const bool isNewWeek = state.WeeklyQuestEndTimestamp <= call.Now;
    const auto changes = std::make_shared<QuestsChangesPayload>();
    changes->ChangedDailyTimestamp = state.DailyQuestEndTimestamp =
        EndOfPeriod(call.Now, TimeUtil::DaysToMsLong);
    changes->ChangedWeeklyTimestamp = state.WeeklyQuestEndTimestamp =
        EndOfPeriod(call.Now, TimeUtil::WeeksToMsLong, FirstMonday);

    for (const Objective& quest : AllObjectives(call)) {
        const bool isDaily = quest.Type == QuestType::Daily || quest.Type == QuestType::BattlePass;
        // On a new day within the same week, daily and battle pass quests restart and weekly ones
        // go on. Quests of other types are never restarted here.
        if (isDaily ? !isNewDay : quest.Type != QuestType::Weekly || !isNewWeek) continue;
        quest.Restart(call.Now);
        changes->ChangedQuestStates.Set(quest.Id, quest.State);
    }
    return changes;
}

void Init(Call& call, const QuestInitRequest&, QuestInitResponse& response) {
    RestartQuests(call);
    response.QuestsState = Snapshot<QuestsState>(call);
}

void Reset(Call& call, const QuestsResetRequest&, QuestsResetResponse& response) {
    const auto changes = std::make_shared<ObjectivesChangesPayload>();
    // The changes have to be kept from this run. `RestartQuests` is also among the handlers called
    // below, where it finds the new ends already set.
    changes->QuestsChangesPayload = RestartQuests(call);
    // The client asks as soon as a day has ended.
    for (const auto& bringUpToDate : call.World.Commands.BeforePlayerState)
        bringUpToDate(call);
    response.ObjectivesChangesPayload = changes;
}

// A master quest is one whose task is to complete other quests.
bool IsMaster(const Objective& quest) { return quest.Task.ActionType == ObjectiveActionType::Complete; }

/// A quest whose last threshold is paid counts for its master quest.
void Pay(const Objective& quest, int threshold, Call& call, ObjectiveResponse& response) {
    quest.Pay(threshold, call, response);
    // Of three thresholds, only the one with index 2 goes on to the report. A master quest is held
    // back so that it doesn't count towards itself.
    if (IsMaster(quest) || threshold + 1 < std::ssize(quest.Thresholds)) return;
    ReportProgress(call, response, ObjectiveActionType::Complete, 1,
                   {Fact(ObjectiveParameterType::QuestType, quest.Type)});
}

void ClaimQuest(Call& call, const QuestClaimRequest& request, QuestClaimResponse& response) {
    const std::vector<Objective> all = AllObjectives(call);
    const auto quest = std::ranges::find(all, request.QuestUid, &Objective::Id);
    // Milestones are in the same list, but have a command of their own.
    Require(quest != all.end() && quest->Type != QuestType::Milestone && !quest->Claimable().empty(),
            "FailedToFindClaimableQuest");
    for (const int threshold : quest->Claimable()) {
        Pay(*quest, threshold, call, response);
        // An ordinary quest pays its lowest claimable threshold for each claim, a master quest all
        // of them at once.
        if (!IsMaster(*quest)) break;
    }
}

void ClaimAllQuests(Call& call, const QuestClaimAllQuestTypeRequest& request,
                    QuestClaimAllQuestTypeResponse& response) {
    response.QuestType = request.QuestType;
    std::vector<Objective> quests = AllObjectives(call);
    std::erase_if(quests, [&](const Objective& quest) {
        return quest.Type != request.QuestType || quest.Type == QuestType::Milestone;
    });
    // The others earn the chests of the master quest.
    std::ranges::stable_partition(quests, std::not_fn(IsMaster));
    for (const Objective& quest : quests) {
        // Asked only when the quest's turn comes, so a master quest, which is sorted last, also
        // pays what the quests before it have just earned.
        for (const int threshold : quest.Claimable())
            Pay(quest, threshold, call, response);
    }
    // Still null when nothing was paid, which is also the outcome for the milestone type, as the
    // filter above leaves none of those.
    Require(response.ObjectivesChangesPayload != nullptr, "FailedToFindClaimableQuest");
}

}  // namespace

void AddQuestCommands(Commands& commands) {
    commands.BeforePlayerState.push_back(RestartQuests);
    commands.Add(Init);
    commands.Add(Reset);
    commands.Add(ClaimQuest);
    commands.Add(ClaimAllQuests);
}

}  // namespace StandIn
