#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "data/DataReference.h"
#include "data/MissionDifficulty.h"
#include "data/battles/PreBattlePayload.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/tutorial/NarrativeSequenceModel.h"

namespace Havrel {

class Context;
struct BattleDetailsBase;
struct MissionData;

/// The way from whatever offers a battle to the battle: as a rule through the screen on which the team is
/// picked, for scripted ones at once. A service of the home context.
class PreBattleService final : public Trackable {
public:
    explicit PreBattleService(Ref<Context> context) : _context(std::move(context)) {}

    /// The mission or boss whose screen was opened last, as analytics name it.
    std::optional<std::string> CurrentBattleId;
    /// The screen is about to open.
    Event<> PreBattleOpening;

    /// For missions of the map, of events and of the tutorial, and for raids.
    void GoToPreBattle(const PreBattlePayload& payload, Handler<> backoutAction = {},
                       Handler<> battleStartAction = {});
    void GoToPreBattle(std::shared_ptr<const GuildRaidBossProgressionData> progression, int tier,
                       std::string eventTrackingId, int currentTierHealthLeft);

    /// Does nothing, and never calls the action, while another sequence plays.
    Routine GoToNarrativeSequence(Handler<> sequenceDoneAction, DataReference narrativeSequence,
                                  NarrativeSequenceTrackingMissionPayload trackingPayload);

    // With a scripted team, and without waiting for the server

    void StartFtueBattleImmediate(std::string_view locationUid, const MissionData& missionData,
                                  std::span<const DataReference> team, std::string_view factionUid,
                                  MissionDifficulty difficulty);
    /// Only for the tutorial's battles and those of the map.
    void StartBattleImmediate(std::shared_ptr<const BattleDetailsBase> details,
                              std::span<const DataReference> team, BattleType battleType);

    void UpdateLastLivingworldNodePlayed(std::string_view nodeUid) const;

private:
    const Ref<Context> _context;
};

}  // namespace Havrel
