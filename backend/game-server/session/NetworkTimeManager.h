#pragma once

#include "backend/sfc/messages/SfcRequest.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "runtime-kit/injection/ITickable.h"

namespace OvrinNet {

class SfcEndpoint;
class TirroTime;

struct TimeResponse : SfcResponse {
    FieldTable Parameters() override { return {{"t", Time}}; }

    std::int64_t Time = 0;
};

struct TimeRequest : SfcRequest<TimeResponse> {
    TimeRequest() : SfcRequest({.Id = "c.gt", .RequiresLogin = false}) {}
};

/// Keeps `TirroTime` right by asking the game server: before a login, and now and then while connected.
class NetworkTimeManager final : public Trackable, public ITickable {
public:
    NetworkTimeManager(Ref<TirroTime> time, Ref<SfcEndpoint> endpoint)
        : _time(std::move(time)), _endpoint(std::move(endpoint)) {}

    /// None: never.
    std::optional<TimeSpan> SyncFrequency = std::chrono::seconds(30);
    /// Otherwise only while the time isn't known.
    bool SyncEveryLogin = false;

    Task<> InitializeAsync();
    void Tick(TimeSpan elapsed) override;

private:
    Task<> QueryServerAsync();

    const Ref<TirroTime> _time;
    const Ref<SfcEndpoint> _endpoint;
    TimeSpan _timeSinceUpdateSent{};
};

}  // namespace OvrinNet
