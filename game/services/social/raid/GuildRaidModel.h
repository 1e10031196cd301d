#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "core/life/Trackable.h"
#include "game/services/social/raid/GuildRaidBossEventModel.h"

namespace Havrel {

class GuildService;
struct GuildBossStorage;
struct GuildState;

/// The raids of one guild: the present one, those that are over, and the points that they have brought.
class GuildRaidModel final : public Trackable {
public:
    explicit GuildRaidModel(const GuildService& service) : _service(service) {}

    Event<> ModelChanged;

    void SetData(const GuildBossStorage& storage);
    /// Until the next data: the player has changed his guild.
    void Invalidate();
    bool IsInitialized() const noexcept { return _isInitialized; }

    /// None once it ramps down.
    const std::optional<GuildRaidBossEventModel>& ActiveRaidBoss() const noexcept { return _active; }
    /// The latest first.
    const std::vector<GuildRaidBossEventModel>& History() const noexcept { return _history; }
    /// Null when there is none.
    const GuildRaidBossEventModel* GetEventModelByTrackingId(std::string_view eventTrackingId) const;

    const OrderedDictionary<std::int64_t, int>& GuildPointsPerPlayer() const noexcept { return _points; }
    int TotalGuildPoints() const;

    /// The raid of which the player can claim a tier, or null. The previous one comes first.
    const GuildRaidBossEventModel* GetRaidToClaim(const GuildState& state) const;

private:
    const GuildService& _service;
    std::optional<GuildRaidBossEventModel> _active;
    std::vector<GuildRaidBossEventModel> _history;
    OrderedDictionary<std::int64_t, int> _points;
    bool _isInitialized = false;
};

}  // namespace Havrel
