/*
 * Lays out the mission popup from top to bottom: title and stars, the scene with the enemies, the
 * rewards with their bonus panel, and the buttons. It also wires the members that the popup's
 * other methods fill in. The order of the calls is the order on screen.
 */
#include "game/ui/missions/popup/BaseDetailedMissionNodePopupView.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/SortingLayer.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void BaseDetailedMissionNodePopupView::Build(Builder<BaseDetailedMissionNodePopupView>& ui) {
    using Popup = BaseDetailedMissionNodePopupView;
    const auto dialog = ui.Dialog(SortingLayer::Ui).Gap(Space::Medium);
    // Over the bottom bar, and below the popups that it may lead to.
    ui.Get<Canvas>()->SortingOrder = 110;

    ui->_titleComponent = dialog.Title().Named("Title").FontSize(76);
    ui->Stars = dialog.Add<CampaignStars>();

    const auto scene = dialog.Overlay("Scene").Height(480).Clipped();
    // The picture is 1500 high in a clipped scene of 480, so only a slice of it is seen, and the
    // offset moves that slice. The backdrop added next is a translucent shade between the picture
    // and the enemies.
    ui->_background = scene.Backdrop().Size(844, 1500).Pin(Align::Center, Align::Center, {0, -120});
    scene.Backdrop("panel fill=#0A0D2030,#0A0D20B0 radius=0");
    ui->_enemies = scene.Add<EnemyWaves>().AlignX(Align::Stretch);

    const auto heading = dialog.Row();
    heading.Heading("IDS_MISSION_POSSIBLE_REWARDS_TITLE").Grow();
    ui->_bonusButton = heading.IconButton("Bonus", "star", Tone::Positive).OnClick(&Popup::OnBonusButton);
    // It starts hidden and is toggled by the bonus button above it.
    const auto bonus = dialog.Card("BonusPanel").Hidden();
    ui->_bonusContent = bonus;
    ui->_bonusTextComponent = bonus.Paragraph();
    const auto rewards = dialog.Well().Pad(Space::Tiny).ScrollRow(190, "Rewards");
    ui->_rewardsScrollRect = rewards;
    ui->Rewards = rewards.Content().With<RewardTiles>();

    dialog.Column("Details");
    // Both this section and the row of buttons are built here, and ShowSection later leaves one of
    // them visible.
    const auto locked = dialog.Column("Locked");
    ui->_lockedButtonSection = locked;
    ui->_lockedNodeMissionText = locked.Paragraph().Centered().Tint(Theme::Warning);
    ui->_requirementButton =
        locked.SecondaryButton("Roster", "IDS_MISSION_GO_TO_ROSTER_BTN").OnClick(&Popup::OnRosterRedirection);

    const auto buttons = dialog.Row("Buttons").ContentX(Align::Stretch).Gap(Space::Medium);
    ui->_unlockedButtonSection = buttons;
    // OnStartButton is pure virtual, so a tap reaches the variant's own handling.
    const auto start = buttons.PrimaryButton("Start", "IDS_PRE_BATTLE_BTN").OnClick(&Popup::OnStartButton);
    start.With<TutorialButton>()->TutorialButtonID = "MissionStart";
    ui->StartButton = start;
    dialog.CloseCross().OnClick(&Popup::ClosePressed);
}

}  // namespace Havrel
