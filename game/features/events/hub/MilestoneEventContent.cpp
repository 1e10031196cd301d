/*
 * Keeps a scrolling list of the unclaimed thresholds of a milestone event. The rows read points
 * and state from one shared model, and a press goes from the row through the content to the claim
 * handler. A claimed row plays its fade, at whose end it reports its index and the content returns
 * it to the pool. If the model later says that such a threshold is unclaimed after all,
 * UpdateMilestones builds the list anew.
 */
#include "game/features/events/hub/MilestoneEventContent.h"

#include <algorithm>
#include <fmt/format.h>
#include <string_view>

#include "data/ObjectiveStateType.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/logging/HvLogger.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/application/SystemLanguage.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/objectives/ObjectiveProgressModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void MilestoneEventMilestoneView::Build(Builder<MilestoneEventMilestoneView>& ui) {
    const auto card = ui.AsOverlay().Height(250).Row("Card").On(Surface::Card).Grow().Gap(Space::Medium);
    const auto highlight = card.Backdrop(Surface::Highlight).Hidden();
    ui->_rewardsPreview = card.Add<MissionRewardPreview>("Rewards").Width(300);
    const auto middle = card.Column().Grow().Gap(Space::Small);
    ui->_titleText = middle.Heading().Named("Title").FontSize(38);
    ui->_progressBar = middle.Add<NumericProgressBarComponent>("Progress");
    ui->_claimButton = card.PositiveButton("Claim", "IDS_QST_CLAIM_BTN")
                           .Compact()
                           .OnClick(&MilestoneEventMilestoneView::OnClaimPressed);

    ui->_animator =
        ui.Animate(Switch("InProgress", Look("Deactivated"), Look("Claimable").Active(highlight, {true}),
                          Look("Locked").Alpha(card, {0.55f}), Look("Preview").Alpha(card, {0.55f}),
                          ClipBuilder("Claimed", 0.7f)
                              .Alpha(card, {1, 1, 0})
                              .Then(&MilestoneEventMilestoneView::HideMilestone)));
    // LooksClaimed and UpdateMilestone read the state's name back from the animator, so it has to
    // outlast a time when the row is hidden.
    ui->_animator->KeepsStateWhileInactive = true;
}

void MilestoneEventMilestoneView::Setup(std::shared_ptr<const MilestoneEventModel> model, int milestoneIndex,
                                        Handler<int> claim, Handler<int> animationEnd) {
    _model = std::move(model);
    _milestoneIndex = milestoneIndex;
    _claim = std::move(claim);
    _animationEnd = std::move(animationEnd);
    // Indexes count from 0 and names from 1: index 2 becomes Milestone3, with 3 in its title.
    SetName(fmt::format("Milestone{}", milestoneIndex + 1));
    _titleText->SetVariable("NumMilestone", milestoneIndex + 1);
    _titleText->SetLocalizationKey("IDS_EVENT_MILESTONE_LABLE_TITLE");

    const ObjectiveThresholdObject& threshold = _model->Progress().Thresholds()[milestoneIndex];
    _rewardsPreview->InitVirtualCanvas();
    _rewardsPreview->UpdateRewards(threshold.GetPotentialRewards(*RootServices::Get<IDatabaseService>()),
                                   false);
    _rewardsPreview->SetData();
    UpdateMilestone();
}

void MilestoneEventMilestoneView::UpdateMilestone() {
    const ObjectiveProgressModel& progress = _model->Progress();
    const int goal = progress.Thresholds()[_milestoneIndex].MaxValue;
    // Points beyond the goal are cut off: 70 points against a goal of 50 show as 50 of 50, while
    // 30 points show as 30 of 50.
    _progressBar->SetProgress(static_cast<float>(std::min(progress.GetPoints(), goal)),
                              static_cast<float>(goal));

    const ObjectiveStateType state = progress.GetThresholdState(_milestoneIndex);
    const std::string_view look = _model->InPreview() ? "Preview" : ToString(state);
    _claimButton->SetInteractable(state == ObjectiveStateType::Claimable);
    if (state == ObjectiveStateType::Claimed) _rewardsPreview->SetClaimed();
    // Only a changed look is played, so that an update during the fade doesn't start it again and
    // put off the removal of the row.
    if (_animator->CurrentState().Name != look) _animator->Play(look);
}

void MilestoneEventMilestoneView::OnClaimPressed() {
    _claim(_milestoneIndex);
    // A claim that changes the model at once shows here, without waiting for the next
    // UpdateMilestones.
    UpdateMilestone();
}

void MilestoneEventContent::Build(Builder<MilestoneEventContent>& ui) {
    const auto list = ui.AsOverlay().ScrollList();
    ui->_scrollRect = list;
    ui->_milestoneViews.Parent = list.Content();
}

void MilestoneEventContent::Initialize(std::shared_ptr<const MilestoneEventModel> model, Handler<int> claim) {
    _model = std::move(model);
    _claim = std::move(claim);
    AddMilestones();
    _scrollRect->SetVerticalPosition(1);
}

void MilestoneEventContent::AddMilestones() {
    _milestoneViews.Clear();
    for (int index = 0; index < std::ssize(_model->Progress().Thresholds()); ++index) {
        // Rows keep the index of their threshold, not their place in the list: with threshold 0
        // claimed and 1 and 2 open, there are two rows, with the indexes 1 and 2.
        if (!_model->Progress().IsThresholdClaimed(index))
            _milestoneViews.Get().Setup(_model, index, {this, [this](int pressed) { _claim(pressed); }},
                                        Bind<&MilestoneEventContent::RemoveMilestoneAtIndex>(this));
    }
}

void MilestoneEventContent::UpdateMilestones() {
    // An update may come before Initialize, when there is no model yet.
    if (!_model) return;
    const auto rows = _milestoneViews.InUse();
    for (int index = 0; index < std::ssize(_model->Progress().Thresholds()); ++index) {
        const auto row =
            std::ranges::find(rows, index, [](const auto& each) { return each->MilestoneIndex(); });
        // A missing row counts as claimed, since AddMilestones skips claimed thresholds and
        // RemoveMilestoneAtIndex pools the faded rows.
        const bool wasClaimed = row == rows.end() || (*row)->LooksClaimed();
        // Leaves the loop at once: AddMilestones has cleared the pool, so the rows found above no
        // longer match the list, and the new ones have just been updated by their Setup.
        if (wasClaimed && !_model->Progress().IsThresholdClaimed(index)) return AddMilestones();
        if (row != rows.end()) (*row)->UpdateMilestone();
    }
}

void MilestoneEventContent::RemoveMilestoneAtIndex(int index) {
    const auto rows = _milestoneViews.InUse();
    const auto row = std::ranges::find(rows, index, [](const auto& each) { return each->MilestoneIndex(); });
    if (row == rows.end())
        return HvLogger::LogError(fmt::format("Milestone at index {} couldn't be found", index));
    _milestoneViews.Pool(**row);
}

}  // namespace Havrel
