/*
 * Builds and fills the rows that show a quest. A static Build lays out the widgets once,
 * Initialize gives the row its quest and action, and UpdateQuestItem redraws everything from the
 * quest's current state. It goes through the virtual SetRewards and SetProgress, where the list
 * row swaps several tiles for one chest and the master row animates a gain. Initialize must come
 * before any update, as the quest is read without a null check.
 */
#include "game/features/quests/lists/QuestItemViews.h"

#include <utility>

#include "data/RewardConfig.h"
#include "data/database/IDatabaseService.h"
#include "data/rewards/RewardFrames.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/application/SystemLanguage.h"
#include "game/ui/missions/rewards/AddRewards.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/tooltips/TooltipDirection.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

// The derived Build methods call this first, because they go on to use the rewards container and
// the progress bar that it makes.
void BaseQuestItemView::BuildRow(const Builder<BaseQuestItemView>& ui) {
    ui.AsRow().On(Surface::Card).Height(200).Gap(Space::Medium);
    const auto highlight = ui.Backdrop(Surface::Highlight).Hidden();
    ui->RewardsContainer = ui.Row("Rewards").With<RewardTiles>();

    const auto middle = ui.Column().Grow().Gap(Space::Small);
    ui->_description = middle.Heading().Named("Description").FontSize(38);
    ui->NumericProgressBar = middle.Add<NumericProgressBarComponent>("Progress");
    ui->NumericProgressBar->CapDisplayValueAtMaxValue = true;

    const auto action = ui.Overlay("Action").Width(220);
    const auto go = action.SecondaryButton("Go", "IDS_QST_GO_BTN")
                        .Compact()
                        .Width(220)
                        .OnClick(&BaseQuestItemView::OnButtonPressed);
    const auto claim = action.PositiveButton("Claim", "IDS_QST_CLAIM_BTN")
                           .Compact()
                           .Width(220)
                           .OnClick(&BaseQuestItemView::OnButtonPressed);
    const auto lock = action.Icon("lock").Named("Lock").Tint(Theme::FaintText);
    ui->_goMarker = go.Hidden();
    ui->_claimMarker = claim.Hidden();
    lock.Hidden();

    // UpdateQuestItem plays the state by the text of the quest's state, so the names of these
    // looks have to match that text. What a look switches on starts out hidden above.
    ui->_animator =
        ui.Animate(Switch("Deactivated", Look("InProgress").Active(go, {true}),
                          Look("Claimable").Active(claim, {true}).Active(highlight, {true}),
                          Look("Claimed").Alpha(middle, {0.4f}), Look("Locked").Active(lock, {true})));
    // The list deactivates rows that it pools, and the state they play should outlast that.
    ui->_animator->KeepsStateWhileInactive = true;
}

void BaseQuestItemView::Initialize(std::shared_ptr<QuestModel> quest, Handler<std::string> buttonAction) {
    Quest = std::move(quest);
    _onQuestButtonAction = std::move(buttonAction);
    SetName(Quest->Id());
    // The ids hold the quest's id, so they must be set anew whenever a row gets another quest. For
    // the id "daily1" the button becomes "QuestsGodaily1".
    _goMarker->TutorialButtonID = "QuestsGo" + Quest->Id();
    _claimMarker->TutorialButtonID = "QuestsClaim" + Quest->Id();
    UpdateQuestItem();
}

void BaseQuestItemView::UpdateQuestItem() {
    _description->SetText(Quest->GetLocalizedDescription());
    SetRewards();
    SetProgress();
    _animator->Play(ToString(Quest->GetStateType()));
}

// The span points into the quest's own threshold and copies nothing, so use it at once and don't
// store it.
std::span<const RewardObject> BaseQuestItemView::Rewards() const {
    const auto* const threshold = Quest->GetCurrentThreshold();
    return threshold ? std::span(threshold->Rewards) : std::span<const RewardObject>();
}

void BaseQuestItemView::SetRewards() {
    // Updates run again and again on the same row, and without this each would add its tiles to
    // the earlier ones.
    RewardsContainer->Clear();
    AddRewards(*RewardsContainer, Rewards());
}

void BaseQuestItemView::SetProgress() {
    const auto* const threshold = Quest->GetCurrentThreshold();
    // Without a current threshold there is no maximum to show, so the bar is hidden and not
    // filled.
    Activate(NumericProgressBar, threshold != nullptr);
    if (threshold)
        NumericProgressBar->SetProgress(static_cast<float>(Quest->Progress().GetPoints()),
                                        static_cast<float>(threshold->MaxValue));
}

// Go and Claim both end here and pass on only the id, so the receiver has to tell from the quest
// which was meant.
void BaseQuestItemView::OnButtonPressed() {
    // Copies: the row may be given another quest meanwhile.
    const Handler<std::string> action = _onQuestButtonAction;
    action(std::string(Quest->Id()));
}

void ListQuestItemView::Build(Builder<ListQuestItemView>& ui) {
    BuildRow(Builder<BaseQuestItemView>(ui, ui.Self()));
    const auto chest = ui.Add<RewardComponent>("Chest").Size(ui->RewardsContainer->TileSize).Hidden();
    // Puts the chest where the tiles stand, and not at the end of the row. Only one of the two is
    // shown at a time.
    chest.Rectangle().SetSiblingIndex(ui->RewardsContainer->GetTransform()->SiblingIndex());
    ui->_multipleRewards = chest;
}

void ListQuestItemView::SetRewards() {
    // With no reward or one the tiles are used, and from two on the chest. The tiles left in the
    // hidden container are cleared when the base method next fills it.
    const bool areSeveral = Rewards().size() > 1;
    Activate(_multipleRewards, areSeveral);
    Activate(RewardsContainer, !areSeveral);
    if (!areSeveral) return BaseQuestItemView::SetRewards();

    _multipleRewards->SetAsMultipleRewards(
        {this, [this](const std::string&) {
             RuntimeHook::StartCoroutine(RootServices::Get<ITooltipService>()->ShowMultipleRewardTooltip(
                 {Rewards().begin(), Rewards().end()}, _multipleRewards->GetRectTransform(),
                 TooltipDirection::PoitingLeft));
         }});
    _multipleRewards->SetFrame(
        RewardFrames(*RootServices::Get<IDatabaseService>()->GetConfig<RewardConfig>()).GetDefaultFrame());
}

void MasterQuestItemView::Build(Builder<MasterQuestItemView>& ui) {
    BuildRow(Builder<BaseQuestItemView>(ui, ui.Self()));
    // Found by the name that BuildRow gives the bar, so the two must stay the same.
    const auto bar = ui.Find("Progress");
    ui->_masterQuestProgressAnimation = bar.Clip(ClipBuilder("Gain", 0.4f).Scale(bar, {1, 1.08f, 1}));
}

void MasterQuestItemView::SetProgress() {
    BaseQuestItemView::SetProgress();
    const int points = Quest->Progress().GetPoints();
    // The exchange stores the new points and yields the old ones. Going from 3 to 5 plays the
    // clip, while 5 again or a drop to 2 doesn't. The first call compares with 0.
    if (points > std::exchange(_currentProgress, points)) _masterQuestProgressAnimation->Play();
}

}  // namespace Havrel
