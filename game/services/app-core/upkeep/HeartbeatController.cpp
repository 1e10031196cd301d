/*
 * Posts a `HeartbeatRequest` whenever a minute of connected time has added up, checked in each
 * frame. Time offline isn't counted but resets nothing: 40 seconds, a break and 20 more make one
 * heartbeat.
 */
#include "game/services/app-core/upkeep/HeartbeatController.h"

#include "data/HeartbeatRequest.h"
#include "data/HeartbeatResponse.h"
#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

HeartbeatController::HeartbeatController(Ref<ServerDispatcher> dispatcher)
    : _dispatcher(std::move(dispatcher)) {
    RuntimeHook::OnUpdate += Bind<&HeartbeatController::Update>(this);
}

void HeartbeatController::Update() {
    if (!_dispatcher->IsConnected()) return;
    _elapsedSinceLastHearbeat += Time::RealFrameTime();
    if (!Time::HasCome(HeartbeatTime, _elapsedSinceLastHearbeat)) return;
    HvLogger::LogHvDebug("Sending heartbeat.");
    _dispatcher->Post(HeartbeatRequest());
    // Drops what exceeds the minute, so one long frame isn't followed by several heartbeats.
    _elapsedSinceLastHearbeat = 0;
}

}  // namespace Havrel
