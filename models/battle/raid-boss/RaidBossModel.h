#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "models/battle/characters/Countdown.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel {

class BattleCharacterStore;
struct DataReference;
struct RaidBossData;

/// A raid boss as a whole. It stands and falls with its main part; other parts lie down for some turns and
/// come back.
class RaidBossModel {
public:
    using PartList = ListPool<RaidBossPartModel*>::List;
    using StatMaps = std::vector<std::shared_ptr<const RaidBossPartModel::StatMap>>;

    /// Makes the parts in the store. Stats given for them, part by part, stand in for those of their records.
    /// Refuses a boss without parts.
    RaidBossModel(BattleCharacterStore& store, const std::function<int()>& nextModelId,
                  const DataReference& boss, const IDatabaseService& database,
                  const std::optional<StatMaps>& stats = std::nullopt);
    RaidBossModel(const RaidBossModel&) = delete;
    RaidBossModel& operator=(const RaidBossModel&) = delete;

    const RaidBossData& Data() const noexcept { return *_data; }
    const std::vector<RaidBossPartModel*>& Parts() const noexcept { return _parts; }
    RaidBossPartModel& MainPart() const noexcept { return *_parts.front(); }
    bool IsDefeated() const noexcept { return MainPart().Health().IsEmpty(); }
    double TryGainSpecial(double toGain) { return MainPart().TryGainSpecial(toGain); }

    int ElapsedTurns() const noexcept { return _elapsedTurns; }
    void OnTurnTick();
    /// Parts that have fallen since the last turn begin to wait; the others have one turn less to.
    void TickInactivePartsReviveCountdown();
    /// Those that have waited long enough. They no longer do.
    PartList GetPartsReadyToRevive();

    /// Null when no part can cast.
    RaidBossPartModel* ChooseRandomCasterPart(Random& random) const;

    int GetNbOfActiveWeakSpots() const noexcept;
    /// Returns the parts on which it has opened one.
    PartList PopulateNewWeakSpots(Random& random);

private:
    std::shared_ptr<const RaidBossData> _data;
    std::vector<RaidBossPartModel*> _parts;
    OrderedDictionary<RaidBossPartModel*, Countdown> _partsInactiveTurnCountdown;
    int _elapsedTurns = 0;
};

}  // namespace Havrel
