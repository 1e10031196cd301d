#pragma once

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/presentation/GraphicsTierSettings.h"
#include "game/services/graphics/performance/FramerateAnalyzer.h"

namespace Havrel {

class IDatabaseService;

/// Decides how much drawing the device is asked for. The tier is stored, and only ever falls by itself: when
/// the device is found to be weaker, or frames are too slow.
class GraphicsTierController final : public Trackable {
public:
    explicit GraphicsTierController(Ref<const IDatabaseService> databaseService)
        : _databaseService(std::move(databaseService)) {}

    /// Loads the settings, and goes on as the other does.
    Routine Init();
    void InitWith(std::shared_ptr<const GraphicsTierSettings> settings);

    GraphicsTier CurrentTier() const noexcept { return _graphicsTier; }
    const TierSettings& GetCurrentTierSettings() const { return _settings->GetTierSettings(_graphicsTier); }
    void SetCurrentGraphicsTier(GraphicsTier tier);
    /// To the lowest, to save power; or back to what the device was evaluated as.
    void ChangeGraphicsTierPref(bool lower);

    bool RequiresAnalysis() const noexcept;
    void StartFramerateAnalyze(bool livingworld);
    /// Goes down one tier if the frames since the start were too slow.
    void StopFramerateAnalyze();

private:
    GraphicsTier InitGraphicsTierEvaluation() const;
    GraphicsTier EvaluateHardware() const;
    void LoadGraphicsTierPrefs();
    void SetGraphicsTierPref(GraphicsTier tier);
    void SetupTierSettings() const;

    const Ref<const IDatabaseService> _databaseService;
    std::shared_ptr<const GraphicsTierSettings> _settings;
    FramerateAnalyzer _framerateAnalyzer;
    GraphicsTier _graphicsTier = GraphicsTier::None;
    GraphicsTier _evaluatedGraphicsTier = GraphicsTier::None;
};

}  // namespace Havrel
