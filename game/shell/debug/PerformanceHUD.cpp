/*
 * Counts frames and real seconds, and at least half a second apart turns them into one line of
 * text with the draw calls and the memory in use. Toggle creates the object from its template or
 * destroys it, so the counting runs only while the line is shown.
 */
#include "game/shell/debug/PerformanceHUD.h"

#include <fmt/format.h>

#include "engine/application/SystemInfo.h"
#include "engine/drawing/FramePainter.h"
#include "engine/loop/Time.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

void PerformanceHUD::Build(Builder<PerformanceHUD>& ui) {
    ui->_figures = ui.Hud(SortingLayer::OverLoadingPopups)
                       .Pill()
                       .Pin(Align::Center, Align::Start)
                       .Text()
                       .Named("Figures");
}

void PerformanceHUD::Toggle() {
    // Whether one is shown is looked up among the living objects, so no flag has to be kept in
    // step.
    if (const auto* const shown = FindComponent<PerformanceHUD>()) return Destroy(shown->GetGameObject());
    Instantiate(TemplateOf<PerformanceHUD>())->GetGameObject()->SurviveSceneLoads();
}

void PerformanceHUD::OnUpdate() {
    // Figures that changed with every frame couldn't be read.
    constexpr double Interval = 0.5;
    constexpr std::int64_t Megabyte = 1024 * 1024;
    ++_frames;
    _seconds += Time::RealFrameTime();
    if (_seconds < Interval) return;
    // Divides by the time that really passed, not by Interval: 31 frames in 0.52 seconds show as
    // 60 fps.
    _figures->SetText(fmt::format("{:.0f} fps, {} draw calls, {} MB", _frames / _seconds,
                                  FramePainter::LastDrawCalls(), SystemInfo::UsedMemory() / Megabyte));
    _frames = 0;
    _seconds = 0;
}

}  // namespace Havrel
