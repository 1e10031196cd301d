/*
 * Builds and takes down what one attempt to start shares: the backend, and the context that makes
 * the rows of RootRows over it. Once these are made, the server's clock is tied to the game's
 * time, and memory warnings, focus and connectivity to the crash keys. The time offset is static
 * and outlasts the object, so the destructor clears it for the next attempt.
 */
#include "app/root/Root.h"

#include "app/root/RootRows.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/time/TirroTime.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/sfc/SfcEndpoint.h"
#include "core/errors/EnumName.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "engine/application/Application.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/FindObjects.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;

class LowMemoryException : public Exception {
public:
    using Exception::Exception;
};

OvrinNet::HostInformation HostOf(const ClientOptions& options) {
    OvrinNet::HostInformation host;
    host.ConfigurationOverrides = options.Configuration;
    return host;
}

// The memory size is set first, so that the key is there when the exception is logged. The
// exception is never thrown; it only gives the entry a type.
void OnLowMemory() {
    CrashKeys::SetMemorySize();
    HvLogger::LogException(LowMemoryException("Low memory"));
}

}  // namespace

// The scene with DefaultCamera must be loaded by now. IStartUp is bound before the rows are made,
// because BackButtonController asks for it.
Root::Root(Ref<IStartUp> startUp, const ClientOptions& options)
    : _backend(HostOf(options), options.BackendServices), _context(&_backend) {
    _context.RegisterBinding(startUp);
    _context.RegisterBinding<IServiceProvider>(&_backend);
    _context.CreateAndBind<CanvasManager>(FindObject("DefaultCamera")->GetComponent<Camera>());
    _context.InstantiateInjectAndBind(RootRows());
    _backend.Get<OvrinNet::NetworkTimeManager>()->SyncFrequency = 15s;
    KeepTime();
    KeepCrashKeys();
    if (options.PrepareRoot) options.PrepareRoot(_context);
}

Root::~Root() {
    EndLife();
    // Zero stands for "not set yet": the next root's first update then sets the offset whatever
    // the error is.
    TimeUtil::SetTimeOffsetMs(0);
}

// All that begins and ends in the game does so by the server's clock. The player's may show any date, and
// another in the next moment.
void Root::KeepTime() {
    const auto servers = _backend.Get<OvrinNet::TirroTime>();
    servers->Updated +=
        {this, [servers] {
             constexpr std::int64_t Tolerance = 1000;  // answers take their time
             const std::int64_t now = ToUnixTimestamp(servers->GetCurrentOrDefault());
             // Above zero, the game is behind the server. Once an offset is set, 0 to 999 ms are
             // let be, while 1000 or -1 set it anew.
             const std::int64_t error = now - TimeUtil::GetUtcUnixTimestampMs();
             // Never ahead: what has only just become free here would still be paid for
             // there.
             if (TimeUtil::GetTimeOffsetMs() != 0 && error >= 0 && error < Tolerance) return;
             const TimeSpan steady = WallClock::Steady() - MonotonicTime();
             // Rounded up before it is subtracted: 1200.4 ms count as 1201, so the offset errs
             // towards behind.
             TimeUtil::SetTimeOffsetMs(now - std::chrono::ceil<std::chrono::milliseconds>(steady).count());
         }};
}

void Root::KeepCrashKeys() {
    CrashKeys::SetStartupCustomKeys(*_backend.Get<OvrinNet::IDeviceInformation>());
    Application::LowMemory() += {this, OnLowMemory};
    RuntimeHook::OnApplicationFocused += {this, CrashKeys::ApplicationFocused};
    RuntimeHook::OnApplicationPaused +=
        {this, [](bool isPaused) { CrashKeys::ApplicationFocused(!isPaused); }};
    _backend.Get<OvrinNet::SfcEndpoint>()->ConnectivityChanged() +=
        {this, [](const OvrinNet::SfcConnectivityStateArgs& change) {
             CrashKeys::SetGameServerConnectivity(EnumName(change.State));
         }};
}

}  // namespace Havrel
