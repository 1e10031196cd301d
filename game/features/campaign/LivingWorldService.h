#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "data/MissionDifficulty.h"
#include "game/features/campaign/missions/MissionStart.h"
#include "game/services/economy/spending/Receipt.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

class CampaignNodeModel;
class Context;
class IDatabaseService;
class LivingWorldMissionModel;
class LivingWorldModel;
class Spending;
struct LivingWorldActivateChoiceNodeResponse;
struct LivingWorldAutoWinResponse;
struct LivingWorldClaimProgressionGoalResponse;
struct LivingWorldConfig;
struct LivingWorldLocationState;
struct LivingWorldNodeState;
struct LivingWorldRefreshWinsResponse;
struct LivingWorldState;
struct MissionData;
struct MissionState;

/// What the map does beyond its screen, also for the locator and the tutorial: it starts missions, and sends
/// the campaign's commands. As a service of the root it applies their replies whatever has closed meanwhile.
/// A command that is under way isn't sent again, and a callback runs only for a reply.
class LivingWorldService final : public Trackable {
public:
    /// With the wins that are left, the changes of resources, and the price of the next refresh.
    using AutoWinCallback = Handler<int, AmountsByUid, std::int64_t>;

    LivingWorldService(Ref<Context> root, Ref<Spending> spending, Ref<IDatabaseService> database,
                       Ref<LivingWorldModel> world);

    /// Before its cinematic and story.
    Event<> MissionStarting;
    /// After every reply to an auto-win.
    Event<> AutoWinTriggered;

    /// Through the mission's cinematic and story, where it has them, to the screen before the battle.
    void StartMission(MissionStart start);

    /// The source is what analytics call the place from which it is sent.
    void AutoWin(std::string locationUid, std::string nodeUid, const MissionData& mission,
                 MissionDifficulty difficulty, int amount, std::string factionUid, AutoWinCallback callback,
                 std::string source);
    /// The callback gets the price of the next one.
    void RefreshWins(std::string locationUid, std::string nodeUid, const MissionData& mission,
                     MissionDifficulty difficulty, Handler<std::int64_t> callback);
    Task<Receipt> UnlockSector(std::string locationUid, int sectorIndex);
    Task<Receipt> ClaimProgressionGoal(const CampaignNodeModel& chapter);
    /// Has the scanner search. The callback gets the uid of what it has found, which may be empty.
    Task<Receipt> ActivateChoiceNodes(std::string locationUid, Handler<std::string> callback);

    /// In gems. It rises with each refresh, until the time since the first of them is over. None where the
    /// design has no prices.
    static std::optional<int> GetWinRefreshCost(const MissionState& state, const LivingWorldConfig& config);
    /// Of a chapter's mission, as it is stored. Null when there is none.
    std::shared_ptr<MissionState> GetMissionState(std::string_view locationUid, std::string_view nodeUid,
                                                  std::string_view missionUid,
                                                  MissionDifficulty difficulty) const;

    /// Closes the map's auto-win panel, if that is open.
    void CloseNodeDetail() const;

private:
    void PlayNarrativeSequence(const MissionStart& start);
    void GoToBattle(const MissionStart& start) const;

    /// Null, and reported, when the model lacks it.
    template <class Response>
    LivingWorldMissionModel* FindMissionModel(const Response& reply) const;
    std::shared_ptr<LivingWorldNodeState> StoredStateOf(std::string_view locationUid,
                                                        std::string_view nodeUid) const;
    Receipt ApplyAutoWin(const LivingWorldAutoWinResponse& reply, const AutoWinCallback& callback,
                         const std::string& source);
    Receipt ApplyRefresh(const LivingWorldRefreshWinsResponse& reply,
                         const Handler<std::int64_t>& callback) const;
    Receipt ApplyClaim(const LivingWorldClaimProgressionGoalResponse& reply) const;
    Receipt ApplyScan(const LivingWorldActivateChoiceNodeResponse& reply) const;
    std::int64_t RefreshCostOf(const MissionState& state) const;

    const Ref<Context> _root;
    const Ref<Spending> _spending;
    const Ref<IDatabaseService> _database;
    const Ref<LivingWorldModel> _world;
};

}  // namespace Havrel
