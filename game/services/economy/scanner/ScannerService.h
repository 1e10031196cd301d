#pragma once

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "game/services/app-core/server/ServerDispatcher.h"

namespace Havrel {

class Context;
class IDatabaseService;
class ScannerModel;
struct RefillEnergyResponse;

/// Keeps the scanner's model up to date: how many charges it has, how many it holds, and when it opens.
class ScannerService final : public Trackable {
public:
    ScannerService(Ref<Context> root, Ref<IDatabaseService> database, Ref<ScannerModel> model,
                   Ref<ServerDispatcher> dispatcher);

    Event<> ScannerUpdated;

    /// Once the map's model has its state.
    void InitializeScanner();
    void UpdateScannerCharges();

    bool HasChoiceMissionActivated() const;
    bool HasScannerActivated() const;
    bool IsCapacityProgressionFeatureActivated() const;
    /// The charges that could be used.
    int GetNotificationCount() const;

private:
    int Capacity() const;
    void HandleServerResponse(const RefillEnergyResponse& response);

    const Ref<Context> _root;
    const Ref<IDatabaseService> _database;
    const Ref<ScannerModel> _model;
};

}  // namespace Havrel
