/*
 * Builds the widgets of the team selection screen and points the view's fields, button events and
 * animator at them. One column holds the header, an overlay in which the stage and the edit panel
 * share a place, the notes, the team with its colours, the extras and the bottom button. The
 * menus, the colour menu and the input blocker are added beside that column, so the fades of the
 * intro and of closing don't touch them. The animator hides the stage and some buttons, but never
 * shows or hides the edit panel, which is switched by its own Open and Close.
 */
#include "game/features/pre-battle/selection/AbstractTeamSelectionView.h"

#include "game/ui/widgets/builder/InnerPopup.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void AbstractTeamSelectionView::Build(Builder<AbstractTeamSelectionView>& ui) {
    using Self = AbstractTeamSelectionView;
    const auto screen = ui.Screen().Gap(Space::Small);
    screen.Column("Header");

    const auto upper = screen.Overlay("Upper").Grow();
    const auto stage = upper.Overlay("Stage").Grow().On(Surface::Well).Pad(0).Clipped();
    // Hidden means inactive here, and the panel takes its own active flag as the sign of being
    // open, so it starts closed.
    const auto panel = upper.Add<EditTeamPanel>().Grow().Hidden();
    ui->_editTeamPanel = panel;
    const auto flash =
        upper.Backdrop("light glow").Named("Opening").Tint(Theme::Info.WithAlpha(0.7f)).Hidden();
    ui->_editTeamAnimation =
        flash.Clip(ClipBuilder("Open", 0.15f).Alpha(Itself, {0, 1}).Scale(Itself, {0.6f, 1.2f}));
    screen.Column("Notes").Gap(Space::Tiny);

    const auto team = screen.Panel("Team").Pad(Space::Medium).Gap(Space::Tiny);
    const auto title = team.Row();
    ui->_playerTeamName = title.Heading().Named("TeamName");
    const auto power = title.Pill("TeamPower");
    power.Icon("swords", IconSize::Tiny).Tint(Theme::Accent);
    ui->_playerTeamPower = power.Number();
    // Each call lays one more label over the power number, and its clip moves the label by rise
    // while it fades out, then switches it off. The sign of rise gives the direction: 70 lifts a
    // gain, -70 drops a loss.
    const auto change = [&](const char* clip, Color color, float rise) {
        const auto label = power.Number().Named("Change").Tint(color).Cover().Centered().Hidden();
        ui->_playerTeamPowerAnimation = power.Clip(ClipBuilder(clip, 0.7f)
                                                       .Active(label, {true, true, false})
                                                       .Offset(label, {{0, 0, 0}, {0, rise, 0}})
                                                       .Alpha(label, {1, 1, 0}));
        return label;
    };
    ui->_playerTeamPowerUp = change("anm_mfx_prebattle_team_powerscore_up", Theme::Good, 70);
    ui->_playerTeamPowerDown = change("anm_mfx_prebattle_team_powerscore_down", Theme::Bad, -70);
    title.Spacer();
    const auto recommend = title.SecondaryButton("Recommend", "IDS_PRE_RECOMMEND_BTN")
                               .Compact()
                               .OnClick(&Self::SetRecommendedTeamPressed);
    // The button has a row of its own because two owners hide it: the animator switches the row
    // off while editing, and the view can switch the button through its field. Neither undoes the
    // other.
    const auto editPlace = title.Row("EditPlace");
    const auto edit = editPlace.IconButton("Edit", "pencil").OnClick(&Self::EditTeamClickedEvent);
    edit.With<TutorialButton>()->TutorialButtonID = "PreBattleEditTeam";
    ui->_editTeamButton = edit;
    ui->_playerTeams = team.Add<PlayerTeamsUi>();

    const auto colors = team.Row("Colors");
    ui->_colorWheel = colors.Add<ColorWheel>().Grow();
    const auto recommended = colors.Well("Recommended").Pad(Space::Small).Gap(0).Centered().Hidden();
    ui->_recommendedSection = recommended;
    recommended.Note("IDS_PRE_RECOMMENDED_TITLE");
    const auto gems = recommended.Row().Centered().Gap(Space::Tiny);
    ui->_recommendedBossGem = gems.Icon({}, 64).Named("BossGem");
    ui->_recommendedOtherGem = gems.Icon({}, 64).Named("OtherGem");
    colors.IconButton("ColorInfo", "information-variant", Tone::Muted)
        .OnClick(&Self::OnColorWheelButtonPressed);

    screen.Column("Extras");
    const auto button = screen.PrimaryButton("Main", {ui->_bottomButtonText, "IDS_PRE_SAVE_BTN"})
                            .Width(560)
                            .AlignX(Align::Center);
    ui->_bottomButton = button.OnClick(&Self::OnBottomButtonPressed);
    button.With<TutorialButton>()->TutorialButtonID = "PreBattleFight";
    // The cover lies within the button and is shown just when the button is disabled, so a tap
    // there still raises an event.
    ui->_bottomButtonCover = button.TouchArea("Disabled").Hidden().OnClick(&Self::DisabledButtonPressed);
    screen.Area("RoomForBar").Height(Theme::BottomBarHeight - Space::Medium);

    ui->_introAnimation =
        screen.Clip(ClipBuilder("Intro", 0.3f).Alpha(Itself, {0, 1}).Offset(team, {{0, -120, 0}, {0, 0, 0}}));
    const auto editing = [&](const char* name) {
        return Look(name).Active(stage, {false}).Active(editPlace, {false});
    };
    // The first layer has no direct way between the two editing states: going from the team to the
    // items passes through "Showing", once "EditTeam" is false and "BattleItem" is true. Leaving
    // has its own layer, so the screen can fade out from whichever state the first is in, and
    // "Closed" has no way back.
    ui->_animator = ui.Animate(ControllerBuilder()
                                   .State("Showing")
                                   .State(editing("EditingTeam"))
                                   .Go("Showing", "EditingTeam", {When::True("EditTeam")})
                                   .Go("EditingTeam", "Showing", {When::False("EditTeam")})
                                   .State(editing("EditingItems").Active(recommend, {false}))
                                   .Go("Showing", "EditingItems", {When::True("BattleItem")})
                                   .Go("EditingItems", "Showing", {When::False("BattleItem")})
                                   .Layer("Leaving")
                                   .State("Staying")
                                   .State(Look("Closed").Alpha(screen, {0}))
                                   .Go("Staying", "Closed", {When::True("ClosePreBattle")}));
    // Without this, switching the screen off and on would put the animator back into "Showing",
    // and the stage would return while the edit panel is still open.
    ui->_animator->KeepsStateWhileInactive = true;

    const auto menus = ui.Area("Menus").Cover();
    SortAlone(menus, SortingLayer::Popups, 0);
    // The panel must exist by now, since this fills its menu fields.
    EditTeamPanel::BuildMenus(panel, menus);
    ui->_colorWheelMenu = ui.Add<ColorWheelMenu>().Cover().Hidden();
    // Not hidden, unlike the other overlays, so touches are blocked from the start until the view
    // switches it off.
    ui->_blockInputOverlay = ui.TouchArea("BlockInput");
}

}  // namespace Havrel
