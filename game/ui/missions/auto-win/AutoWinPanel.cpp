/*
 * Lets the player pick a number of wins, shows their cost and lists the rewards they brought. The
 * owner calls Show, receives the chosen amount through AutoWinPressed and answers with
 * UpdatePanelWithRewards, which readies the panel for another round. Both calls go through
 * SetUpDisplay, and UpdateDisplay derives the button's text and state from the stored amount, cost
 * and remaining wins.
 */
#include "game/ui/missions/auto-win/AutoWinPanel.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/Mission.h"
#include "data/ResourceData.h"
#include "data/database/UidOf.h"
#include "data/rewards/Reward.h"
#include "engine/ui/SortingLayer.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/services/economy/spending/Spending.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/InnerPopup.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void AutoWinPanel::Build(Builder<AutoWinPanel>& ui) {
    ui.AsOverlay().Cover().Hidden();
    SortAlone(ui, SortingLayer::Ui, 120);
    ui.Area("Scrim").Cover(Space::Large).On(Surface::Shade).Plays(Fade(0.15f));
    ui.TouchArea("Cancel").OnClick(&AutoWinPanel::Close);

    const auto panel = ui.Panel().Width(860).Pad(48).Gap(32).Plays(Pop(0.22f));
    panel.Title("IDS_LOCATE_AUTOWIN_BTN");
    const auto results = panel.Well();
    ui->_rewards = results.Flow("Rewards").With<RewardTiles>();
    ui->_noRewardsText = results.Note("IDS_AUTOWIN_NO_REWARDS_DESC").Centered().Cover();
    ui->_autoWinBar = panel.Add<AmountPicker>();
    ui->_autoWinButton =
        panel.PrimaryButton("Confirm", ui->_autoWinButtonText).OnClick(&AutoWinPanel::OnAutoWinPressed);
    panel.CloseCross().OnClick(&AutoWinPanel::Close);
}

void AutoWinPanel::OnCreated() {
    _autoWinBar->ValueChanged += Bind<&AutoWinPanel::OnAutoWinAmountChanged>(this);
}

void AutoWinPanel::OnDisabled() {
    // Listeners last for one showing only, so the owner has to subscribe again each time.
    AutoWinPressed.Clear();
    _rewards->Clear();
}

void AutoWinPanel::Show(const Mission& mission, int autoWinsRemaining, std::string itemUidBeingLocated,
                        LivingWorldNodeType nodeType) {
    _battleCost = mission.BattleCost;
    _itemUidBeingLocated = std::move(itemUidBeingLocated);
    _livingWorldNodeType = nodeType;
    Activate(_noRewardsText);
    SetUpDisplay(autoWinsRemaining, 1);
}

void AutoWinPanel::UpdatePanelWithRewards(int autoWinsRemaining, const AmountsByUid& resourceDeltas) {
    _rewards->Clear();
    Activate(_noRewardsText, false);
    // Back to one win, or to zero when none remain. Zero makes the cost 0, so the button loses its
    // price and is disabled.
    SetUpDisplay(autoWinsRemaining, std::min(autoWinsRemaining, 1));
    ShowRewards(resourceDeltas);
}

void AutoWinPanel::Close() {
    // Before Backout, so that a listener added in answer to that event isn't dropped here.
    AutoWinPressed.Clear();
    Backout();
}

void AutoWinPanel::OnAutoWinAmountChanged(float value) {
    _autoWinAmount = static_cast<int>(value);
    UpdateDisplay();
}

void AutoWinPanel::SetUpDisplay(int autoWinsRemaining, int amount) {
    _autoWinsRemaining = autoWinsRemaining;
    _autoWinAmount = amount;
    // With no wins left there is nothing to choose, and the range from 1 to 0 set below would be
    // empty.
    Activate(_autoWinBar, autoWinsRemaining > 0);
    _autoWinBar->SetMinMaxText(1, static_cast<float>(autoWinsRemaining));
    _autoWinBar->SetProgress(1, static_cast<float>(autoWinsRemaining));
    UpdateDisplay();
}

void AutoWinPanel::UpdateDisplay() const {
    // Widened before the multiplication, so that a large product doesn't overflow an int. A cost
    // of 6 and 3 wins give 18.
    const std::int64_t cost = std::int64_t{_battleCost} * _autoWinAmount;
    _autoWinButtonText->SetLocalizedText(
        cost < 1 ? "loc:IDS_LOCATE_AUTOWIN_BTN"
                 : fmt::format("<style=btn_title>loc:IDS_LOCATE_AUTOWIN_BTN</style><style=energy></style>{}",
                               cost));
    // Show starts with an amount of 1 even if no wins remain, so the amount alone isn't enough to
    // decide this.
    _autoWinButton->SetInteractable(_autoWinAmount >= 1 && _autoWinsRemaining > 0);
}

void AutoWinPanel::ShowRewards(const AmountsByUid& resourceDeltas) {
    std::vector<Reward> gains = RootServices::Get<Spending>()->ToRewards(resourceDeltas);
    // Moves the located item's rewards to the front and keeps the order within both groups.
    std::ranges::stable_partition(
        gains, [&](const Reward& gain) { return gain.Resource->Uid == _itemUidBeingLocated; });

    const auto multipliers = RootServices::Get<ResourceUtil>();
    float delay = 0;
    for (const Reward& gain : gains) {
        const int multiplier =
            multipliers->GetMultiplierForReward(_livingWorldNodeType, UidOf(*gain.Resource), false);
        StartCoroutine(
            _rewards->Add(gain.Resource, gain.Amount, {.Multiplier = multiplier}).PlayAppearAnimation(delay));
        // The tiles appear one after another, at 0, 0.25 and 0.5 seconds for the first three.
        delay += DelayBetweenRewards;
    }
}

}  // namespace Havrel
