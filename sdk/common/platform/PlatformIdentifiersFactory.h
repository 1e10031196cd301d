#pragma once

#include "core/events/Event.h"
#include "sdk/common/platform/PlatformIdentifiers.h"
#include "sdk/futures/IExecutor.h"

namespace Talvera {

/// Reads the device id once, and the advertising id when it is first asked for.
class PlatformIdentifiersFactory {
public:
    PlatformIdentifiersFactory(std::unique_ptr<PlatformIdentifiersNative> native, IExecutor& executor)
        : _native(std::move(native)), _executor(executor), _deviceId(_native->ReadDeviceId()) {}

    const Talvera::DeviceId& DeviceId() const noexcept { return _deviceId; }

    Future<PlatformIdentifiers> GetPlatformIdentifiers() {
        if (!_advertisingId) _advertisingId = _native->ReadAdvertisingId();
        return _executor.CompletedFuture(PlatformIdentifiers{_deviceId, *_advertisingId});
    }

    /// The player may have changed the advertising id.
    void Refresh() {
        _advertisingId.reset();
        IdentifiersChanged();
    }

    Event<> IdentifiersChanged;

private:
    const std::unique_ptr<PlatformIdentifiersNative> _native;
    IExecutor& _executor;
    const Talvera::DeviceId _deviceId;
    std::optional<AdvertisingId> _advertisingId;
};

}  // namespace Talvera
