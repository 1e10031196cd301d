#include <algorithm>
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "data/QuestsResetResponse.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "models/objectives/QuestsModel.h"
#include "models/roster/RosterModel.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/state/DocumentText.h"
#include "tests/app/kit/EnlargeRoster.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

constexpr int Quests = 200;
constexpr std::size_t Characters = 100;

void ScheduleQuests(StandIn::Call& call) {
    StandIn::Schedule& schedule = StandIn::ScheduleOf(call);
    // The daily wins serve as the model for all the new quests. The entry has to exist, as it's
    // used without a check.
    const auto original = std::ranges::find(schedule.Entries, "daily-wins",
                                            [](const auto& entry) { return entry.Scheduled.Name; });
    // Copied out before anything is added, as adding may move the entries that `original` points
    // into.
    LooseMap data = *original->Scheduled.Data.If<LooseMap>();
    for (int index = 0; index < Quests; ++index) {
        const std::string id = fmt::format("quest-{}", index);
        // Set anew in each round, so that every quest carries its own id here as well as in its
        // entry.
        data.Set("token", LooseMap{{"tokenid", id}});
        schedule.Add(LooseMap{{"event", "QuestDefaultEvent"},
                              {"id", id},
                              {"start", TestGame::StartOfTime - 1},
                              {"end", TestGame::StartOfTime + 86'400'000},
                              {"data", data}});
    }
}

/// Nearly every command's reply pays for this. At its worst here: all of the quests have advanced.
void MergeProgressOfQuests(benchmark::State& state) {
    GameContent content(SampleContent().Folder());
    EnlargeRoster(content, Characters);
    TestGame game(content);
    game.Server.Run(0, ScheduleQuests);
    game.Start();
    // A merge with too few quests would look fast for the wrong reason, so the benchmark reports
    // an error instead. More are fine, since the sample has quests of its own.
    if (std::ssize(game.Get<QuestsModel>()->AllQuestModelsById()) < Quests)
        return state.SkipWithError("The quests haven't arrived.");
    if (game.Get<RosterModel>()->CharacterModels().size() < Characters)
        return state.SkipWithError("The roster is too small.");

    // Written to text and read back, so that the client gets a reply of its own that shares
    // nothing with the server's state.
    const auto reply = StandIn::FromDocumentText<QuestsResetResponse>(
        game.Server.Run(game.AccountId(), [](StandIn::Call& call) {
            QuestsResetResponse response;
            StandIn::ReportProgress(call, response, ObjectiveActionType::Win);
            return StandIn::ToDocumentText(response);
        }));
    const auto objectives = game.Get<ObjectiveService>();
    for (auto _ : state)
        objectives->HandleServerResponse(reply.ObjectivesChangesPayload.get());
}
BENCHMARK(MergeProgressOfQuests)->Unit(benchmark::kMicrosecond)->Iterations(500);

}  // namespace
}  // namespace Havrel
