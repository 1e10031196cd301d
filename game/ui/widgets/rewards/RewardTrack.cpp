/*
 * Shows points on a bar, with a pooled chest for each stop. `Initialize` sets the chests up in the
 * order of the stops, so both share one index, which the press handler receives and `Update`
 * relies on. Stops have to be sorted by threshold, since the last one sets the maximum of the bar.
 */
#include "game/ui/widgets/rewards/RewardTrack.h"

#include <algorithm>

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

QuestRewardTrackItemState GetRewardTrackStateFromThresholdState(ObjectiveStateType state) {
    switch (state) {
        case ObjectiveStateType::Claimed:
            return QuestRewardTrackItemState::Claimed;
        case ObjectiveStateType::Claimable:
            return QuestRewardTrackItemState::Active;
        default:
            return QuestRewardTrackItemState::Locked;
    }
}

int MaximumOf(std::span<const RewardTrack::Stop> stops) { return stops.empty() ? 0 : stops.back().Threshold; }

}  // namespace

void RewardTrack::Build(Builder<RewardTrack>& ui) {
    ui.AsRow().Height(210).Gap(Space::Medium);
    const auto count = ui.Pill("Count").Number().Centered().MinWidth(70);
    const auto bar = ui.Bar(Tone::Primary).Grow();
    ui->_progressBar = bar.With<NumericProgressBarComponent>();
    // Hides the bar's own text before the count takes over its role; the other way round, this
    // would hide the count.
    Activate(ui->_progressBar->ProgressText, false);
    ui->_progressBar->ProgressText = count;
    ui->_progressBar->CapDisplayValueAtMaxValue = true;
    ui->_chests.Parent = bar.Area("Chests").Cover();
    // The last chest stands half beyond the bar.
    ui.Area("Margin").Width(Space::Large);
}

void RewardTrack::Initialize(int points, std::span<const Stop> stops, const Handler<int>& pressed) {
    Reset();
    const int maximum = MaximumOf(stops);
    for (int index = 0; const Stop& stop : stops) {
        // Thresholds 20, 50 and 100 give 0.2, 0.5 and 1. The check avoids a division by zero when
        // the maximum is 0.
        const double ratio = maximum > 0 ? static_cast<double>(stop.Threshold) / maximum : 1;
        _chests.Get().Initialize(index++, stop.Threshold, ratio,
                                 GetRewardTrackStateFromThresholdState(stop.State), pressed);
    }
    Update(points, stops);
}

void RewardTrack::Update(int points, std::span<const Stop> stops) const {
    _progressBar->SetProgress(static_cast<float>(points), static_cast<float>(MaximumOf(stops)));
    const auto chests = _chests.InUse();
    // Only states change here; a chest keeps its place even if its threshold differs. The shorter
    // list sets the end.
    for (std::size_t index = 0; index < std::min(chests.size(), stops.size()); ++index)
        chests[index]->SetState(GetRewardTrackStateFromThresholdState(stops[index].State));
}

}  // namespace Havrel
