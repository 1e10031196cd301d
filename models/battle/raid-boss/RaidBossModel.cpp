/*
 * Builds a boss from its record as a list of parts, the first of which is the main part, and runs
 * what they share: turns, the wait of fallen parts, the choice of a caster and the opening of weak
 * spots. A turn tick starts or advances the waits, then ticks the parts; a separate call collects
 * those whose wait is over.
 */
#include "models/battle/raid-boss/RaidBossModel.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle/BattleCharacterStore.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {

RaidBossModel::RaidBossModel(BattleCharacterStore& store, const std::function<int()>& nextModelId,
                             const DataReference& boss, const IDatabaseService& database,
                             const std::optional<StatMaps>& stats)
    : _data(GetNeededData<RaidBossData>(boss, database)) {
    if (_data->Parts.empty()) throw InvalidDataException("A raid boss has no parts: " + boss.Uid);

    for (const DataReference& reference : _data->Parts) {
        auto part = GetNeededData<RaidBossPartData>(reference, database);
        auto view = std::make_shared<const RaidBossDataWrapper>(_data, part, database);
        const std::size_t index = _parts.size();
        // A null or missing entry in the given stats makes the part fall back to its record. The
        // part reads the data of this boss while it is being built, so that has to be loaded by
        // now.
        _parts.push_back(
            &store.Make<RaidBossPartModel>(nextModelId(), *this, std::move(part), std::move(view), database,
                                           stats && index < stats->size() ? (*stats)[index] : nullptr));
    }
}

void RaidBossModel::OnTurnTick() {
    TickInactivePartsReviveCountdown();
    for (RaidBossPartModel* const part : _parts)
        part->OnTurnTick();
    ++_elapsedTurns;
}

void RaidBossModel::TickInactivePartsReviveCountdown() {
    for (RaidBossPartModel* const part : _parts) {
        if (!part->Health().IsEmpty()) continue;
        // A part first found empty gets a full countdown and isn't ticked in that call. With 2
        // inactive turns, the first call stores it and the next two tick it.
        if (Countdown* const countdown = _partsInactiveTurnCountdown.Find(part)) {
            countdown->Tick();
        } else {
            _partsInactiveTurnCountdown.Add(part, Countdown(_data->NbOfInactiveTurnsPerPart));
        }
    }
}

RaidBossModel::PartList RaidBossModel::GetPartsReadyToRevive() {
    PartList ready;
    // Collecting also removes the entry, so a part is handed out once per wait. If it is still
    // without health at the next tick, its wait begins anew.
    _partsInactiveTurnCountdown.RemoveWhere([&](const auto& waiting) {
        if (waiting.second.Elapsed()) ready.push_back(waiting.first);
        return waiting.second.Elapsed();
    });
    return ready;
}

RaidBossPartModel* RaidBossModel::ChooseRandomCasterPart(Random& random) const {
    PartList casters;
    std::ranges::copy_if(_parts, std::back_inserter(casters), [](const RaidBossPartModel* part) {
        return part->PartData().IsCaster && !part->Health().IsEmpty();
    });
    return casters.empty() ? nullptr : casters[random.Next(static_cast<int>(casters.size()))];
}

int RaidBossModel::GetNbOfActiveWeakSpots() const noexcept {
    return static_cast<int>(
        std::ranges::count_if(_parts, [](const auto* part) { return part->WeakSpot.has_value(); }));
}

RaidBossModel::PartList RaidBossModel::PopulateNewWeakSpots(Random& random) {
    PartList opened;
    if (MainPart().IsStunned()) return opened;

    PartList candidates;
    std::ranges::copy_if(_parts, std::back_inserter(candidates), [](const RaidBossPartModel* part) {
        return !part->WeakSpot && !part->Health().IsEmpty();
    });
    const RaidBossPartData& rules = MainPart().PartData();
    for (int active = GetNbOfActiveWeakSpots(); active < rules.NbOfWeakPointsAtOnce && !candidates.empty();
         ++active) {
        const auto picked = candidates.begin() + random.Next(static_cast<int>(candidates.size()));
        RaidBossPartModel& part = **picked;
        // Counted from the part's left column, 0 to 2 for a span of 3, so the part needs its span
        // set before.
        const int columnOffset = random.Next(part.Position.Span);
        part.WeakSpot.emplace(rules.NbOfHitsOnWeakPointToStun, rules.TurnsDurationOfWeakPoints, columnOffset);
        // Erasing prevents a second pick. The reference is to the part itself and not to the list
        // entry, so it stays valid.
        candidates.erase(picked);
        opened.push_back(&part);
    }
    return opened;
}

}  // namespace Havrel
