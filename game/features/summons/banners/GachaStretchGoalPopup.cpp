/*
 * Shows the chests of the stretch goals as a row of slots under one bar. Build creates a fixed
 * number of slots, and Open shows the popup, fills as many as the model has goals for, hides the
 * rest and sets the bar.
 */
#include "game/features/summons/banners/GachaStretchGoalPopup.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/InnerPopup.h"
#include "models/summons/GachaModel.h"

namespace Havrel {
namespace {

constexpr int Slots = 5;
// The slots stand at these distances along the bar.
constexpr float BarPercentageOfFirstStep = 8;
// With these the five slots stand at 8, 31, 54, 77 and 100.
constexpr float BarPercentageOfOtherSteps = 23;

}  // namespace

void GachaStretchGoalPopup::Build(Builder<GachaStretchGoalPopup>& ui) {
    const auto dialog = InnerPopup(ui);
    ui.Find("Scrim").OnClick(&GachaStretchGoalPopup::Close);
    dialog.Title("IDS_CAP_STRETCH_GOAL_TITLE").Centered();
    dialog.Paragraph("IDS_CAP_STRETCH_GOAL_DESC").Centered();
    const auto way = dialog.Row("Way").Gap(Space::None);
    way.Area("Lead").Width(26);
    ui->_progressBar = way.Bar(Tone::Primary).Grow();
    way.Area("Tail").Width(84);
    const auto slots = dialog.Grid(Slots, "Goals").Gap(Space::None);
    for (int i = 0; i < Slots; ++i)
        ui->_stretchGoalInfos.emplace_back() = slots.Add<GachaStretchGoalSlotInfo>();
    dialog.CloseCross().OnClick(&GachaStretchGoalPopup::Close);
}

void GachaStretchGoalPopup::Open(const GachaModel& model) {
    GetGameObject()->SetActive(true);
    const auto& goals = model.StretchGoals();
    if (goals.size() > _stretchGoalInfos.size())
        HvLogger::LogWarning(fmt::format("Only {} of {} stretch goals are shown.", Slots, goals.size()));
    for (std::size_t i = 0; i < _stretchGoalInfos.size(); ++i) {
        Activate(_stretchGoalInfos[i], i < goals.size());
        // Goals before the next one count as claimed: with a next index of 2, these are slots 0
        // and 1. The comparison with cmp_less would also hold for a negative index.
        if (i < goals.size())
            _stretchGoalInfos[i]->Initialize(goals[i], std::cmp_less(i, model.NextStretchGoalIndex()));
    }
    // Reading front and back needs at least one goal; without one the bar keeps its last state.
    if (goals.empty()) return;
    SetBarProgress(static_cast<float>(model.NbTotalGachaOpened()),
                   static_cast<float>(goals.back().AmountRequired),
                   static_cast<float>(goals.front().AmountRequired));
}

void GachaStretchGoalPopup::SetBarProgress(float current, float max, float firstStepAmount) const {
    // Without a positive length the bar is shown full, as 1 of 1, and the division by the first
    // amount is not reached.
    const bool hasLength = max > 0 && firstStepAmount > 0;
    _progressBar->SetMaxValue(hasLength ? max : 1);
    if (!hasLength) return _progressBar->SetValueWithoutNotice(1);
    const float steps = current / firstStepAmount;
    _progressBar->SetValueWithoutNotice(steps <= 1 ? steps * BarPercentageOfFirstStep
                                                   : BarPercentageOfFirstStep +
                                                         (steps - 1) * BarPercentageOfOtherSteps);
}

}  // namespace Havrel
