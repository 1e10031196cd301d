/*
 * Builds the node tree of the battle screen and stores the parts that the view drives later in its
 * fields. Stage-related layers and the menus hang directly on the root, the fixed controls sit
 * under a safe-area node, and a third branch with its own sorting order holds what must stay above
 * effects. Many parts start hidden and wait for other code to show them. The fields are filled
 * only here in this code, so methods that use them, such as the item setup, need a built view.
 */
#include "game/features/battle-view/hud/BattleView.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/ui/widgets/canvas/SafeCanvas.h"

namespace Havrel {

namespace {

constexpr float ButtonSide = 96;

// Stacks two faces of equal size in one button and gives both to the toggle as its off and on
// looks. They share an icon and differ only in tone, so the tone alone tells the player the state.
Builder<ToggleComponent> AutoPlaySwitch(const Node& parent) {
    const auto button = parent.Overlay("AutoPlay").Size(ButtonSide);
    const auto look = [&](const char* name, Tone tone) {
        const auto face = button.Overlay(name).Cover();
        face.Backdrop()->SetSprite(Theme::RoundButtonSprite(tone));
        face.Icon("autorenew", IconSize::Small);
        return face;
    };
    const auto off = look("Off", Tone::Muted);
    const auto on = look("On", Tone::Positive);
    const auto toggle = button.With<ToggleComponent>();
    toggle->Off = off;
    toggle->On = on;
    return toggle;
}

}  // namespace

void BattleView::Build(Builder<BattleView>& ui) {
    ui.SceneObject().SetLayer(Layer::UI);
    ui.With<CanvasScaler>();
    ui.With<Canvas>()->Sorting = SortingLayer::Ui;

    // What is placed by the stage fills the screen; the rest keeps to its safe area.
    ui->_gridInput = ui.Area("Board").Cover().With<GridInput>();
    ui->_blockGameBoard = ui.Area("BoardBlocker").Cover().With<BlockGameBoard>();
    ui->_enemyTeamView = ui.Area("Enemies").Cover().With<EnemyTeamView>();

    // The board slides under the heroes when the camera goes to a boss.
    ui.Area("HeroesGround")
        .Height(280)
        .Pin(Align::Stretch, Align::End)
        .Backdrop("panel fill=#FFFFFF radius=0")
        .Tint(Theme::Ink);

    const auto safe = ui.Area("SafeArea").Cover();
    SafeCanvas::AddToObject(ui.SceneObject(), &safe.Self(), true, true);
    // The node is kept in a local because it serves twice: as the team view itself and as the
    // parent of the object that effects on all portraits aim at.
    const auto heroes = safe.Add<PlayerTeamView>().Pin(Align::Center, Align::End, {0, 14});
    ui->_playerTeamView = heroes;
    ui->_vfxTargetAllPortraits = heroes.Object("AllPortraits");

    const auto top = safe.Overlay("Top").Height(140).Pin(Align::Stretch, Align::Start);
    ui->_battleObjectiveHeader = top.Add<InBattleObjectiveHeader>().Hidden();

    // Offsets count from the pinned corner, with y pointing up: {24, -22} is 24 in from the left
    // and 22 down from the top. The right column mirrors this with -24.
    const auto left =
        safe.Column("Left").Size(260, 800).Pin(Align::Start, Align::Start, {24, -22}).ContentX(Align::Start);
    ui->_colorWheelButton = left.IconButton("ColorWheel", "palette")
                                .Size(ButtonSide)
                                .OnClick(&BattleView::OnColorWheelMenuPressed);
    ui->_stunCounter = left.Add<RaidBossStunCounter>().Hidden();
    // Stays hidden until InitializeBattleItems finds a slot that has an item.
    const auto items = left.Column("Items").Gap(Space::Tiny).Hidden();
    ui->_battleItemsButtonContainer = items;
    // The order of creation fixes the slot numbers: InitializeBattleItems numbers the buttons by
    // their place in this list, and OnBattleItemUsed looks them up by it. The button named Item0
    // is therefore slot 0.
    for (int i = 0; i < BattleViewBattleItemButton::SlotCount; ++i)
        ui->_battleItems.push_back(items.Add<BattleViewBattleItemButton>("Item" + std::to_string(i)));

    // As wide as one button, so changing ButtonSide resizes the column along with its buttons.
    const auto right = safe.Column("Right").Size(ButtonSide, 400).Pin(Align::End, Align::Start, {-24, -22});
    ui->_pauseButton =
        right.IconButton("Pause", "pause").Size(ButtonSide).OnClick(&BattleView::OnMenuPressed).Hidden();
    ui->_autoPlayToggle = AutoPlaySwitch(right).Hidden();
    ui->_battleSpeedUi = right.Add<BattleSpeedUi>("Speed").Hidden();

    const auto banner = safe.Pill("AutoPlayBanner")
                            .Size(420, 64)
                            .Pin(Align::Center, Align::Start, {0, -124})
                            .Centered()
                            .Hidden();
    banner.Text("IDS_BATTLE_AUTO_ON_TITLE").Tint(Theme::Good);
    ui->_autoPlayBanner = banner;

    // This branch sorts apart from the rest of the screen. A new part that effects must not cover
    // belongs under it, while one placed under the safe area can be drawn over.
    const auto above = ui.Area("AboveEffects").Cover();
    HudLayout::SortAlone(above, SortingLayer::Ui, HudLayout::AboveEffects);
    ui->_damageIndicators = above.Area("Numbers").Cover().With<DamageIndicators>();
    ui->_comboHandler = above.Add<BattleComboHandler>().Pin(Align::Center, Align::Center, {0, -300});
    ui->_battleItemTargetView = above.Area("ItemTargets").Cover().With<BattleItemTargetView>();
    ui->_bossIntroOverlay = above.Area("BossIntro").Cover().With<BossIntroOverlay>().Hidden();
    ui->_inputBlockMarkers = above.Area("Markers").Cover().With<InputBlockMarkers>();

    // Two levels are stored: the outer overlay, which is what starts hidden, and the section
    // inside the panel, which takes the content. The chain below ends in Add, so its result is the
    // section and not the panel that carries the click and the pop.
    const auto objectives =
        above.Overlay("ObjectivePopup").Height(400).Pin(Align::Stretch, Align::Start, {0, -200}).Hidden();
    ui->_battleObjectivePopup = objectives;
    ui->_popupObjectives = objectives.Panel()
                               .Width(760)
                               .Plays(Pop(0.25f))
                               .OnClick(&BattleView::DismissObjectivePopup)
                               .Add<BattleObjectivesSection>();
    ui->_speechBubbleView = above.Area("Speech").Cover().With<SpeechBubbleView>();

    // The menus and results hang on the root rather than the safe area, so they can cover the full
    // screen. Only the two menus are hidden here; the results and the black screen are left
    // active.
    ui->_colorWheelMenu = ui.Area("ColorWheelMenu").Cover().With<ColorWheelMenu>().Hidden();
    ui->_pauseMenu = ui.Area("PauseMenu").Cover().With<PauseMenu>().Hidden();
    ui->_results = ui.Area("Results").Cover().With<BattleResultScreens>();
    ui->_blackScreen = ui.Area("BlackScreen").Cover().With<BlackScreenIntroduction>();
}

}  // namespace Havrel
