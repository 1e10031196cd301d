/*
 * Shows a chapter's heading and its star progress, with goals along a bar that can be claimed.
 * Show stores the chapter and fills in the heading, then SetProgress draws the bar and has the
 * goals created and marked. That pass also picks the goal to claim, which decides whether the
 * claim button is visible and whether OnUpdate animates anything. The sweep of light and the
 * goals' wiggle repeat as a reminder until no goal is left to claim.
 */
#include "game/features/campaign/missions/CampaignView.h"

#include <fmt/format.h>
#include <ranges>
#include <utility>

#include "client-kit/assets/BundledReference.h"
#include "data/CampaignNodeProgressionData.h"
#include "data/LivingWorldLocationData.h"
#include "data/MissionDifficulty.h"
#include "data/SpriteDataRef.h"
#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "engine/objects/Instantiate.h"
#include "game/features/campaign/missions/CampaignProgressBarGoalView.h"
#include "game/features/campaign/overlay/ChapterTitle.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/CampaignNodeProgressionModel.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/SectorModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

void CampaignView::Build(Builder<CampaignView>& ui) {
    const auto head = ui.Hud()
                          .Pad(Space::Medium)
                          .Panel("Head")
                          .Width(1032)
                          .AlignY(Align::Start)
                          .Pad(32, Space::Medium)
                          .Gap(Space::Small)
                          .Plays(Pop(0.3f));
    const auto title = head.Row().Gap(Space::Medium);
    ui->_icon = title.Icon("shape shield fill=#5FB8FF,#2456D6 border=#FFE9A8,#D9932B icon=swords", 130);
    const auto names = title.Column().Grow().Gap(Space::None);
    ui->_sectorNumberTxt = names.Text().Named("Chapter").Tint(Theme::Accent);
    ui->_sectorName = names.Heading().Named("Name").FontSize(58);
    ui->_claimButton = title.PositiveButton("Claim", "IDS_LW_GOAL_CLAIM_BTN")
                           .Compact()
                           .Hidden()
                           .OnClick(&CampaignView::ClaimPressed);

    // The whole row raises the same event as the claim button, and it does so even while that
    // button is hidden. Listeners can't take a press as proof that a goal is ready.
    const auto progress =
        head.Row("Progress").Height(190).Gap(Space::Medium).OnClick(&CampaignView::ClaimPressed);
    ui->_progressBarParent = progress;
    const auto stars = progress.Overlay("Stars").Size(130);
    stars.Icon("item star", 130);
    ui->_stars = stars.Number().FontSize(48).Centered();
    const auto fill = progress.FillBar(Tone::Primary);
    // The fill's parent is the full track. Goals and light are anchored to it, so their places are
    // fractions of its whole width.
    const auto bar = fill.Parent().Grow().Height(40);
    ui->_progressBarFill = fill;
    ui->_progressBar = bar;
    ui->_lightSweep = bar.Icon("light glow", 130).Named("Sweep").Pin(Align::Center, Align::Center).Hidden();
}

void CampaignView::Show(Ref<CampaignNodeModel> chapter) {
    _model = std::move(chapter);
    const SectorModel& sector = *_model->SectorModel();
    // Without sector data the heading and the progress keep what they showed before.
    if (!sector.Data())
        return HvLogger::LogHvError(fmt::format("No sector data for sector index {}", sector.Index()));

    const LivingWorldLocationData& location = *_model->Location()->Data();
    if (location.CampaignProgressionSprite) {
        _icon->ShowWithImage(SpriteBundledRef(location.CampaignProgressionSprite));
    } else {
        HvLogger::LogHvWarning("Progression sprite doesnt exists for the location " +
                               OrEmpty(location.FriendlyName));
    }
    _sectorNumberTxt->SetLocalizedText(ChapterTitle(sector));
    _sectorName->SetLocalizationKey(sector.SectorName());
    SetProgress();
}

void CampaignView::SetProgress() {
    // The row is hidden before the early return, so a chapter without progression shows no bar.
    Activate(_progressBarParent, _model->Progression().Data() != nullptr);
    if (!_model->Progression().Data())
        return HvLogger::LogHvWarning("Progression doesnt exists for node " +
                                      OrEmpty(_model->Data()->FriendlyName));

    const int stars = _model->GetStarsForDifficulty(MissionDifficulty::Normal);
    const int most = _model->GetMaxStars();
    _stars->SetText(std::to_string(stars));
    // 12 of 30 stars fill 0.4 of the bar. A maximum of 0 gives an empty bar instead of a division
    // by zero.
    _progressBarFill->SetFillAmount(most > 0 ? static_cast<float>(stars) / static_cast<float>(most) : 0);
    if (_goals.empty()) AddGoals();
    SetClaimedGoals();
}

void CampaignView::AddGoals() {
    const CampaignNodeProgressionModel& progression = _model->Progression();
    const int count = static_cast<int>(progression.Data()->Goals.size());
    for (int index = 0; index < count; ++index) {
        auto* const goal = Instantiate(TemplateOf<CampaignProgressBarGoalView>(), _progressBar.Get());
        // Goals are claimed in order, so those below the next index count as claimed: with a next
        // index of 2, these are goals 0 and 1.
        goal->Init(progression.GetGoalData(index), index < progression.NextGoalIndexToClaim());
        // Evenly, whatever their stars.
        const Vector2 place{static_cast<float>(index + 1) / static_cast<float>(count), 0.5f};
        // Equal anchors pin the goal to a point, so it keeps its own size. Four goals land at
        // 0.25, 0.5, 0.75 and 1.
        goal->GetRectTransform()->SetAnchors(place, place);
        _goals.emplace_back(goal);
    }
}

void CampaignView::SetClaimedGoals() {
    const CampaignNodeProgressionModel& progression = _model->Progression();
    for (int index = 0; index < std::ssize(_goals); ++index)
        _goals[index]->SetClaimed(index < progression.NextGoalIndexToClaim());
    // A negative index means that no goal can be claimed, which hides the button and idles
    // OnUpdate.
    _goalToClaim = progression.GetGoalIndexToClaim(_model->GetStarsForDifficulty(MissionDifficulty::Normal));
    Activate(_claimButton, _goalToClaim >= 0);
    Activate(_lightSweep, false);
    // Starts the light from the left again, as the goal it travels to may have changed.
    _sweep = 0;
}

void CampaignView::OnUpdate() {
    // A round has two halves: from 0 to 1 the light travels, and from 1 to 2 it rests, after which
    // the count returns to 0.
    constexpr float EndOfRest = 2;
    if (_goalToClaim < 0) return;
    const float before = std::exchange(_sweep, _sweep < EndOfRest ? _sweep + Time::FrameTime() : 0);
    // The light ends at the goal to claim. For goal 1 of 4 that is 2/4 of the bar, so at a sweep
    // of 0.6 it stands at 0.3.
    const Vector2 place{_sweep * static_cast<float>(_goalToClaim + 1) / static_cast<float>(_goals.size()),
                        0.5f};
    Activate(_lightSweep, _sweep < 1);
    if (_sweep < 1) {
        _lightSweep->SetAnchors(place, place);
    } else if (before < 1) {
        // Reached just in the frame that crosses 1, so the goals wiggle once a round. The range
        // starts at the first goal, but claimed ones ignore the call: with goal 0 claimed and goal
        // 2 to claim, goals 1 and 2 move.
        for (const auto& goal : _goals | std::views::take(_goalToClaim + 1))
            goal->PlayClaimAnimation();
    }
}

}  // namespace Havrel
