#pragma once

#include "app/tracking/PlayerStateProvider.h"
#include "core/tasks/Task.h"
#include "data/analytics/AnalyticsModel.h"
#include "game/services/tracking/providers/AnalyticsProvider.h"
#include "sdk/analytics/settings/AnalyticsCallbacks.h"

namespace Havrel {

/// Starts the SDKs and opens the channel. The SDKs outlive it: each root hands them callbacks of its own.
class Di2AnalyticsService final : public AnalyticsProvider {
public:
    explicit Di2AnalyticsService(Ref<Context> root) : _root(root), _playerState(root) {}

    std::string_view GetName() const override { return "TALVERAAV2"; }
    std::string GetEventPath() const override;

    /// The boot step. It needs the models.
    Task<> Initialize();
    void SetCurrentLocation(std::string location) { _playerState.CurrentLocation = std::move(location); }
    /// For the next event that carries balances.
    void SetGameBalanceIncludeGear(bool includesGear) const;
    const AnalyticsModel& Model() const noexcept { return _model; }

private:
    void StartCommonSdk();
    void StartAnalyticsSdk();
    Talvera::AnalyticsCallbacks BuildCallbacks();
    Talvera::IdentifierValues GetIdentifiers() const;
    void SendOpeningEvents();
    std::string AccountIdText() const;

    const Ref<Context> _root;
    PlayerStateProvider _playerState;
    AnalyticsModel _model;
};

}  // namespace Havrel
