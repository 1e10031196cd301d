/*
 * Picks how heavily the device is made to draw and applies it to resolution, frame rate,
 * multisampling and DPI scaling. Start-up evaluates the device, by an override or by its hardware,
 * and takes the lower of that and the stored tier. Later changes go through
 * SetCurrentGraphicsTier, which saves a tier that is new and applies the settings in either case.
 * Init or InitWith must come first, as evaluation and tier lookups read the settings.
 */
#include "game/services/graphics/tier/GraphicsTierController.h"

#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "data/TechConfig.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "engine/application/Application.h"
#include "engine/application/PlayerSettings.h"
#include "engine/application/Screen.h"
#include "engine/application/SystemInfo.h"
#include "engine/pipeline/RenderPipeline.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/graphics/tier/GraphicsManager.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using enum GraphicsTier;

constexpr float ReferenceDpi = 300;

void Log(fmt::format_string<std::string> line, GraphicsTier tier) {
    HvLogger::LogHvInfo(fmt::format(line, std::string(EnumName(tier))));
}

/// None leaves the display's own.
std::optional<Resolution> CappedResolution(ScreenWidth cap) {
    const auto [width, height] = Screen::Display();
    if (cap == ScreenWidth::Uncapped) {
        HvLogger::LogHvInfo(fmt::format(
            "Current tier's width is uncapped, leaving in native resolution {}x{}.", width, height));
        return std::nullopt;
    }
    // Keeps the display's shape; in whole numbers the division would drop the fraction. A display
    // of 1440x2880 has a ratio of 2, so a cap of 720 gives 720x1440.
    const float ratio = static_cast<float>(height) / static_cast<float>(width);
    const Resolution capped{static_cast<int>(cap), static_cast<int>(ratio * static_cast<float>(cap))};
    if (width < capped.Width) {
        HvLogger::LogHvInfo(fmt::format(
            "Cannot tweak the resolution, native resolution {}x{} is smaller than target resolution {}x{}",
            width, height, capped.Width, capped.Height));
        return std::nullopt;
    }
    HvLogger::LogHvInfo(fmt::format("Setting resolution to {}x{}. Native resolution was {}x{}.", capped.Width,
                                    capped.Height, width, height));
    return capped;
}

}  // namespace

Routine GraphicsTierController::Init() {
    const auto settings = GraphicsManager::Find().GraphicsTier.Load();
    co_yield settings;
    InitWith(settings->Payload());
}

void GraphicsTierController::InitWith(std::shared_ptr<const GraphicsTierSettings> settings) {
    ThrowIfNull(settings, "settings");
    // Stored before the evaluation, which reads the tiers' demands from it.
    _settings = std::move(settings);
    _evaluatedGraphicsTier = InitGraphicsTierEvaluation();
    LoadGraphicsTierPrefs();
    if (_graphicsTier == None) {
        Log("GraphicsTierPrefs set from evaluation: {}", _evaluatedGraphicsTier);
    } else {
        Log("GraphicsTierPrefs reloaded from save: {}", _graphicsTier);
    }
    if (_graphicsTier > _evaluatedGraphicsTier)
        Log("GraphicsTierPrefs in save is higher than evaluation, downgrading to {}.",
            _evaluatedGraphicsTier);
    // None is kept out of the minimum, which would otherwise choose it over the evaluated tier. On
    // a device evaluated as Medium, a saved High becomes Medium and is saved so, while a saved Low
    // stays Low.
    SetCurrentGraphicsTier(_graphicsTier == None ? _evaluatedGraphicsTier
                                                 : std::min(_graphicsTier, _evaluatedGraphicsTier));
    CrashKeys::SetGraphicsTier(EnumName(_graphicsTier));
}

GraphicsTier GraphicsTierController::InitGraphicsTierEvaluation() const {
    // The model is looked up in lower case, so the keys of the overrides must be in lower case
    // too. One that is found wins without a look at the hardware.
    const auto fixed = _databaseService->GetConfig<TechConfig>()->GraphicsTierOverrides.TryGet(
        ToLower(SystemInfo::Device().Model));
    if (fixed) {
        Log("GraphicsTierEvaluation from override: {}", *fixed);
        return *fixed;
    }
    const GraphicsTier tier = EvaluateHardware();
    Log("GraphicsTierEvaluation from function: {}", tier);
    return tier;
}

GraphicsTier GraphicsTierController::EvaluateHardware() const {
    const int memory = SystemInfo::SystemMemorySize();
    // The more demanding tier goes first, so the first that fits is the best. With demands of 4096
    // and 2048, a memory of 3000 skips High and gets Medium if the display is wide enough. A value
    // equal to the demand is enough.
    for (const GraphicsTier tier : {High, Medium}) {
        const TierSettings& needs = _settings->GetTierSettings(tier);
        if (memory < needs.MinimumMemory || Screen::Display().Width < needs.MinimumScreenWidth) continue;
        HvLogger::LogHvInfo(fmt::format(
            "EvaluateHardware: Current systemMemorySize {} is greater than {}. Setting configuration to {}",
            memory, needs.MinimumMemory, EnumName(tier)));
        return tier;
    }
    HvLogger::LogHvInfo(
        fmt::format("EvaluateHardware: Current systemMemorySize {} or is lower than required specs. Setting "
                    "configuration to GraphicsTier.Low",
                    memory));
    return Low;
}

void GraphicsTierController::LoadGraphicsTierPrefs() {
    const int stored = PlayerSettings::GetInt(std::string(GraphicsTierSettings::PlayerPref));
    // A stored number outside the range must not become a tier: anything above High turns into
    // High, and -1 into 0.
    _graphicsTier = static_cast<GraphicsTier>(std::clamp(stored, 0, static_cast<int>(High)));
    Log("LoadGraphicsTierPrefs: {}", _graphicsTier);
}

void GraphicsTierController::SetGraphicsTierPref(GraphicsTier tier) {
    _graphicsTier = tier;
    Log("SetGraphicsTierPref: {}", tier);
    PlayerSettings::SetInt(std::string(GraphicsTierSettings::PlayerPref), static_cast<int>(tier));
    PlayerSettings::Save();
}

void GraphicsTierController::SetCurrentGraphicsTier(GraphicsTier tier) {
    // An unchanged tier is not saved again, but its settings are applied even so, which start-up
    // relies on when the stored tier stands.
    if (tier != _graphicsTier) SetGraphicsTierPref(tier);
    SetupTierSettings();
}

void GraphicsTierController::ChangeGraphicsTierPref(bool lower) {
    // Going back up leads to the evaluated tier, not to the one held before the lowering. A device
    // evaluated as Low has no other tier to go to, so the call does nothing.
    if (_evaluatedGraphicsTier > Low) SetCurrentGraphicsTier(lower ? Low : _evaluatedGraphicsTier);
}

void GraphicsTierController::SetupTierSettings() const {
    if (_graphicsTier == None) return;
    const TierSettings& tier = GetCurrentTierSettings();
    ApplicationOptions& options = Application::Options();
    options.RenderResolution = CappedResolution(tier.ScreenWidthCap);
    options.TargetFrameRate = tier.FramerateCap;
    RenderPipeline::Default().SampleCount = tier.MSAA ? 2 : 1;
    // Divides only by a positive DPI; otherwise the factor stays as it was. A display of 600 gives
    // 300 / 600 = 0.5.
    if (const float dpi = SystemInfo::Device().Dpi; dpi > 0) options.FixedDpiFactor = ReferenceDpi / dpi;
}

bool GraphicsTierController::RequiresAnalysis() const noexcept {
    // Low has no tier beneath it to fall to, and before the settings are set there are no
    // thresholds to measure with.
    return _graphicsTier > Low && _settings && _settings->AnalysisActive;
}

void GraphicsTierController::StartFramerateAnalyze(bool livingworld) {
    if (!RequiresAnalysis()) return;
    _framerateAnalyzer.Init({.TargetFrameRate = livingworld ? _settings->FrameRateThresholdLivingWorld
                                                            : _settings->FrameRateThresholdBattle,
                             .MaxSpike = _settings->SpikeFrameThreshold,
                             .SpikeRatio = _settings->SpikeRatio,
                             .InvalidRatio = _settings->InvalidRatio,
                             .IsLogged = true});
    _framerateAnalyzer.Start();
}

void GraphicsTierController::StopFramerateAnalyze() {
    if (!_framerateAnalyzer.IsStarted()) return;
    // Stopped before the checks, so that the measuring ends even when the tier was put to Low in
    // the meantime.
    _framerateAnalyzer.Stop();
    if (!RequiresAnalysis() || _framerateAnalyzer.AnalyzeResult().Success) return;
    const GraphicsTier below = _graphicsTier == High ? Medium : Low;
    Log("Framerate analysis failed, lowering tier to {}", below);
    SetCurrentGraphicsTier(below);
}

}  // namespace Havrel
