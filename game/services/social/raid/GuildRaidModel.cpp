/*
 * Rebuilds a guild's raid history, its active raid and the points per member from the boss storage
 * and the events that the service knows. SetData works in a fixed order, as the points are summed
 * over the history and the active raid, and ModelChanged is raised last, when all of them agree.
 * The lookups return pointers into the model, which must not be kept beyond the next SetData.
 */
#include "game/services/social/raid/GuildRaidModel.h"

#include <algorithm>

#include "data/GuildBossStorage.h"
#include "data/GuildState.h"
#include "data/RaidState.h"
#include "data/raids/RaidProgress.h"
#include "game/services/social/players/PlayerTable.h"
#include "game/services/social/raid/GuildService.h"

namespace Havrel {

void GuildRaidModel::SetData(const GuildBossStorage& storage) {
    _history.clear();
    for (const auto& event : _service.GetPastRaidBossEvents()) {
        const std::size_t before = _history.size();
        for (const auto& result : storage.RaidBossHistory) {
            if (result->EventTrackingId == event->TrackingId) _history.push_back({event, result});
        }
        // A past event without a result still gets an entry, with an empty one, so the history has
        // no gaps.
        if (_history.size() == before) _history.push_back({event, CreateEmptyHistory()});
    }
    // The sort is stable, so raids that end at the same time keep the order in which they were
    // added.
    std::ranges::stable_sort(_history, std::ranges::greater(),
                             [](const auto& raid) { return raid.Event->Actual.UtcEndAt(); });

    _active.reset();
    const auto event = _service.GetActiveRaidBossEvent();
    // A stored raid that belongs to another event is ignored, and then there is no active one.
    if (event && storage.ActiveRaidBoss && storage.ActiveRaidBoss->EventTrackingId == event->TrackingId) {
        const GuildRaidBossEventModel raid{event, storage.ActiveRaidBoss};
        if (event->IsInRampDown()) {
            // Put in front after the sort, so it comes first whatever its end.
            _history.insert(_history.begin(), raid);
        } else {
            _active = raid;
        }
    }

    // AddGuildPoints only adds, so without this the points of the last data would be counted
    // again.
    _points.clear();
    for (const auto& raid : _history)
        raid.AddGuildPoints(_points);
    if (_active) _active->AddGuildPoints(_points);
    for (const auto& [accountId, points] : _points) {
        const Ref<PlayerInfo> player = _service.Players().GetPlayer(accountId);
        // Only a member whose total has changed tells his listeners.
        if (std::exchange(player->GuildPoints, points) != points) player->OnChanged();
    }

    _isInitialized = true;
    ModelChanged();
}

void GuildRaidModel::Invalidate() {
    // The old raids stay readable, and only this flag tells that they are out of date.
    _isInitialized = false;
    ModelChanged();
}

const GuildRaidBossEventModel* GuildRaidModel::GetEventModelByTrackingId(
    std::string_view eventTrackingId) const {
    for (const auto& raid : _history) {
        if (raid.Event->TrackingId == eventTrackingId) return &raid;
    }
    return _active && _active->Event->TrackingId == eventTrackingId ? &*_active : nullptr;
}

int GuildRaidModel::TotalGuildPoints() const {
    int total = 0;
    for (const auto& [accountId, points] : _points)
        total += points;
    return total;
}

const GuildRaidBossEventModel* GuildRaidModel::GetRaidToClaim(const GuildState& state) const {
    const auto hasReward = [&](const GuildRaidBossEventModel* raid) {
        // With 3 tiers defeated, a next tier of 2 can still be claimed, while 3 means that nothing
        // is left.
        return raid && GetNextTierToClaimForEvent(state, raid->Event->TrackingId) <
                           raid->Result->CurrentTierZeroBased;
    };
    const auto* const previous = state.PreviousRaidState
                                     ? GetEventModelByTrackingId(state.PreviousRaidState->EventTrackingId)
                                     : nullptr;
    if (hasReward(previous)) return previous;
    // The optional is tested first, as an empty one must not be dereferenced.
    return _active && hasReward(&*_active) ? &*_active : nullptr;
}

}  // namespace Havrel
