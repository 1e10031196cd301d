#pragma once

#include <cstdint>
#include <string>

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class IDatabaseService;
class PlayerStateService;
class ResourceModel;
class ServerDispatcher;
struct RefillEnergyResponse;

/// Asks the server for the energy that has come back with time.
class EnergyController final : public Trackable {
public:
    /// The least time between two requests for one energy, in milliseconds.
    static constexpr std::int64_t EnergyRequestsCooldown = 10000;

    /// Once the models are there.
    explicit EnergyController(Ref<Context> root);

    /// Up to which the energy comes back.
    std::int64_t MaximumOf(std::string_view uid) const;

private:
    void Update();
    void RefillEnergy();
    void HandleServerResponse(const RefillEnergyResponse& response);

    const Ref<Context> _root;
    const Ref<IDatabaseService> _dbService;
    const Ref<ServerDispatcher> _dispatcher;
    const Ref<PlayerStateService> _state;
    const Ref<ResourceModel> _resourceModel;
    double _elapsedSinceLastEnergiesRefresh = 0;
    OrderedDictionary<std::string, std::int64_t> _lastEnergyRequestTimestamps;
};

}  // namespace Havrel
