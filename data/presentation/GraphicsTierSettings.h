#pragma once

#include <array>
#include <string_view>

#include "data/GraphicsTier.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

/// Widths of the picture in pixels.
enum class ScreenWidth { _640 = 640, _720 = 720, _1080 = 1080, Uncapped = 2147483647 };

/// How much is drawn on a tier, and what a device needs for it.
struct TierSettings {
    ScreenWidth ScreenWidthCap{};
    int FramerateCap = 0;
    bool MSAA = false;
    bool Bloom = false;
    int MinimumMemory = 0;
    int MinimumScreenWidth = 0;
    int MinimumAProcessor = 0;
};

/// The tiers, and how the game finds from its frame rate that a device isn't up to its own.
class GraphicsTierSettings final : public DataObject {
public:
    /// The stored setting that holds the chosen tier.
    static constexpr std::string_view PlayerPref = "Havrel.Graphics.Tier";

    /// For any tier but `None`.
    const TierSettings& GetTierSettings(GraphicsTier tier) const {
        return Tiers.at(static_cast<std::size_t>(tier) - 1);
    }

    int FrameRateThresholdLivingWorld = 25;
    int FrameRateThresholdBattle = 45;
    int SpikeFrameThreshold = 10;
    float SpikeRatio = 0.1f;
    float InvalidRatio = 0.2f;
    int MinimumFrames = 100;
    bool AnalysisActive = false;
    std::array<TierSettings, 3> Tiers;  // low, medium, high
};

}  // namespace Havrel
