/*
 * Keeps the player's quests in step with the calendar. Both commands go through `BringUpToDate`,
 * which moves the ends of day and week on, starts quests afresh and collects what changed. `Init`
 * drops the changes and answers with the full state; `Reset` answers with the changes alone.
 */
#include "data/ObjectiveState.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/QuestInitRequest.h"
#include "data/QuestInitResponse.h"
#include "data/QuestsChangesPayload.h"
#include "data/QuestsResetRequest.h"
#include "data/QuestsResetResponse.h"
#include "data/QuestsState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/time/TimeUtil.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "stand-in/economy/Economy.h"
#include "stand-in/economy/Periods.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/world/Commands.h"

namespace StandIn {
namespace {

/// 1970 began on a Thursday, and weeks begin on Monday.
constexpr std::int64_t FirstMonday = 4 * TimeUtil::DaysToMsLong;

std::shared_ptr<QuestsChangesPayload> BringUpToDate(Call& call) {
    QuestsState& state = call.Own<QuestsState>();
    // Both must be read before the ends are overwritten below. An end that equals now counts as
    // passed.
    const bool isNewDay = state.DailyQuestEndTimestamp <= call.Now;
    const bool isNewWeek = state.WeeklyQuestEndTimestamp <= call.Now;
    const auto changes = std::make_shared<QuestsChangesPayload>();
    changes->ChangedDailyTimestamp = state.DailyQuestEndTimestamp =
        EndOfPeriod(call.Now, TimeUtil::DaysToMsLong);
    // In days since 1970, a Tuesday on day 5 gives 5 + 7 - (5 - 4) % 7 = 11, the next Monday.
    // Within one week the result stays the same, so setting it again does no harm.
    changes->ChangedWeeklyTimestamp = state.WeeklyQuestEndTimestamp =
        EndOfPeriod(call.Now, TimeUtil::WeeksToMsLong, FirstMonday);

    QuestsModel quests(&call.Design());
    quests.Initialize(LiveEvents<QuestDefaultEvent>(call), LiveEvents<QuestOverrideEvent>(call));
    for (const auto& [id, quest] : quests.AllQuestModelsById()) {
        const QuestType type = quest->QuestType();
        // Weekly quests end with the week, lifetime quests don't end, and the other types end with
        // the day. A quest without a state gets one below whatever its type.
        const bool isOver = type == QuestType::Weekly ? isNewWeek : type != QuestType::Lifetime && isNewDay;
        if (!isOver && state.QuestStates.Contains(id)) continue;
        const auto fresh = std::make_shared<ObjectiveState>();
        fresh->ThresholdStates.assign(quest->Progress().Thresholds().size(), ObjectiveStateType::InProgress);
        fresh->StartTimestamp = call.Now;
        state.QuestStates.Set(id, fresh);
        changes->ChangedQuestStates.Set(id, fresh);
    }
    return changes;
}

void Init(Call& call, const QuestInitRequest&, QuestInitResponse& response) {
    BringUpToDate(call);
    response.QuestsState = Snapshot<QuestsState>(call);
}

void Reset(Call& call, const QuestsResetRequest&, QuestsResetResponse& response) {
    const auto changes = std::make_shared<ObjectivesChangesPayload>();
    changes->QuestsChangesPayload = BringUpToDate(call);
    response.ObjectivesChangesPayload = changes;
}

}  // namespace

void AddQuestCommands(Commands& commands) {
    commands.Add(Init);
    commands.Add(Reset);
}

}  // namespace StandIn
