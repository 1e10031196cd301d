/*
 * Reads the current loop's clock, so each call fails without a frame loop.
 */
#include "engine/loop/Time.h"

#include "engine/loop/Engine.h"

namespace Ostrel {

double Time::Now() { return Engine::Current().Clock.Now; }

float Time::FrameTime() { return static_cast<float>(Engine::Current().Clock.FrameTime); }

double Time::RealNow() { return Engine::Current().Clock.RealNow; }

float Time::RealFrameTime() { return static_cast<float>(Engine::Current().Clock.RealFrameTime); }

float Time::Scale() { return static_cast<float>(Engine::Current().Clock.Scale); }

// Takes effect with the next frame: `FrameTime` and `Now` were worked out when this one began.
void Time::SetScale(float scale) { Engine::Current().Clock.Scale = scale; }

std::int64_t Time::FrameCount() { return Engine::Current().Clock.Frame; }

}  // namespace Ostrel
