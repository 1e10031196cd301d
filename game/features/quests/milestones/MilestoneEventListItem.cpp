/*
 * Shows one milestone event as a banner above the threshold that matters now, with its reward, two
 * bars and a button. Setup stores the event, fills the texts and starts the ticker, which keeps
 * the timer and picture current. Changes of threshold go through ShowThreshold, which sets
 * _milestoneIndex before the reward and state helpers read it. Button presses go out through the
 * actions given to Setup.
 */
#include "game/features/quests/milestones/MilestoneEventListItem.h"

#include <algorithm>
#include <optional>

#include "data/ObjectiveStateType.h"
#include "data/database/IDatabaseService.h"
#include "data/rewards/Reward.h"
#include "engine/application/SystemLanguage.h"
#include "game/ui/missions/events/EventBanner.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/objectives/ObjectiveProgressModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void MilestoneEventListItem::Build(Builder<MilestoneEventListItem>& ui) {
    ui.AsColumn().On(Surface::Card).Gap(Space::Small);
    const auto banner = ui.Add<EventBanner>().Height(270);
    // These parts belong to the banner and are looked up by name, so a renamed part there has to
    // be renamed here.
    ui->_milestoneImage = banner.Find("Picture");
    ui->_titleText = banner.Find("Title");
    ui->_descriptionText = banner.Find("Description");
    ui->_timer = banner.Find("Timer");
    banner.IconButton("ScoringRules", "information-variant")
        .Pin(Align::End, Align::Start, {-Space::Small, -Space::Small})
        .OnClick(&MilestoneEventListItem::OnScoringRulesPressed);

    const auto next = ui.Row("Next").Gap(Space::Medium);
    ui->_rewardsPreview = next.Row("Reward").With<RewardTiles>();
    const auto bars = next.Column().Grow().Gap(Space::Tiny);
    ui->_thresholdProgressBar = bars.Add<NumericProgressBarComponent>("Progress");
    ui->_milestoneProgressBar = bars.Add<DottedNumericProgressBarComponent>("Milestones");

    const auto action = next.Overlay("Action").Width(220);
    const auto go = action.SecondaryButton("Go", "IDS_QST_GO_BTN")
                        .Compact()
                        .Width(220)
                        .Hidden()
                        .OnClick(&MilestoneEventListItem::OnGoToPressed);
    const auto claim = action.PositiveButton("Claim", "IDS_QST_CLAIM_BTN")
                           .Compact()
                           .Width(220)
                           .Hidden()
                           .OnClick(&MilestoneEventListItem::OnClaimPressed);
    const auto lock = action.Icon("lock").Named("Lock").Tint(Theme::FaintText).Hidden();
    const auto check = action.Icon("check").Named("Check").Tint(Theme::Good).Hidden();
    ui->_claimButton = claim;
    // The look names must match the text of the threshold's state. "Preview" is the exception:
    // SetMilestoneState chooses it itself, to show the lock and dim the bars.
    ui->_animator = ui.Animate(
        Switch("Deactivated", Look("InProgress").Active(go, {true}), Look("Claimable").Active(claim, {true}),
               Look("Claimed").Active(check, {true}), Look("Locked").Active(lock, {true}),
               Look("Preview").Active(lock, {true}).Alpha(bars, {0.4f})));
    ui->_animator->KeepsStateWhileInactive = true;
    ui->_ticker = ui;
}

void MilestoneEventListItem::Setup(std::shared_ptr<MilestoneHubEvent> event, MilestoneActions actions) {
    // Must be set first, since Model() and everything below read it.
    _event = std::move(event);
    _actions = std::move(actions);
    SetName(_event->Key());
    _titleText->SetText(_event->Title);
    _descriptionText->SetText(Model().GetBaseLocalizedDescription());
    ShowThreshold(_event->FirstUnclaimedThreshold().value_or(0));
    // Started last, because SetTimer needs the event.
    _ticker->Run(Bind<&MilestoneEventListItem::SetTimer>(this));
}

void MilestoneEventListItem::UpdateMilestone() {
    // With four thresholds all claimed this gives 3, the last index. With no thresholds it gives
    // -1, which ShowThreshold never uses to index.
    ShowThreshold(_event->FirstUnclaimedThreshold().value_or(
        static_cast<int>(Model().Progress().Thresholds().size()) - 1));
}

void MilestoneEventListItem::ShowThreshold(int index) {
    const ObjectiveProgressModel& progress = Model().Progress();
    _milestoneIndex = index;
    _rewardsPreview->Clear();
    _milestoneProgressBar->Reset();
    // Guards the lookup below, as no index is valid for an empty list. The old reward and dots
    // have been cleared by now.
    if (progress.Thresholds().empty()) return;

    const ObjectiveThresholdObject& threshold = progress.Thresholds()[index];
    SetupRewards(threshold);
    // Points can run past the threshold, so they are capped: 130 points towards 100 show as 100 of
    // 100.
    _thresholdProgressBar->SetProgress(static_cast<float>(std::min(progress.GetPoints(), threshold.MaxValue)),
                                       static_cast<float>(threshold.MaxValue));
    // The index equals the number of thresholds before this one, so index 2 of 5 shows two steps
    // done.
    _milestoneProgressBar->SetProgress(static_cast<float>(index),
                                       static_cast<float>(progress.Thresholds().size()));
    SetMilestoneState();
}

// There is room for one: the last.
void MilestoneEventListItem::SetupRewards(const ObjectiveThresholdObject& threshold) const {
    // Each pass overwrites it. If there are no potential rewards it stays empty, and no tile is
    // added.
    std::optional<Reward> last;
    for (const auto& [resource, amount] :
         threshold.GetPotentialRewards(*RootServices::Get<IDatabaseService>()))
        last = {resource, amount, nullptr};
    if (last)
        _rewardsPreview->AddPotential(last->Resource, last->Amount,
                                      {.Claimed = Model().Progress().IsThresholdClaimed(_milestoneIndex)});
}

void MilestoneEventListItem::SetMilestoneState() const {
    const ObjectiveStateType state = Model().Progress().GetThresholdState(_milestoneIndex);
    // Also brings back a button that DisableClaimButton had turned off, if the threshold can still
    // be claimed.
    _claimButton->SetInteractable(state == ObjectiveStateType::Claimable);
    // Preview overrides the look of the state, so an event in preview shows the lock and neither
    // button.
    _animator->Play(Model().InPreview() ? "Preview" : ToString(state));
}

void MilestoneEventListItem::SetTimer() const {
    _event->SetUpTimer(*_timer);
    // It may have come since the last second.
    _milestoneImage->SetSprite(_event->EventSprite());
}

void MilestoneEventListItem::OnClaimPressed() {
    // Passes a copy of the index, so the handler's value stays the same even if this item moves on
    // during the call.
    _actions.Claim(_event, int{_milestoneIndex});
    // Redraws at the current index to show its new state. Looking for the next unclaimed threshold
    // is left to UpdateMilestone.
    ShowThreshold(_milestoneIndex);
}

}  // namespace Havrel
