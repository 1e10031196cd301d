/*
 * Builds the widget tree of the banner screen and stores in the view's wired members the parts
 * that its other methods later fill, show or hide. One column holds the head with title and timer,
 * the carousel with its dots, the stretch goal, the two summon buttons and the timer of the free
 * pull. The popup and the black cover hang on the root instead, outside that column.
 */
#include "game/features/summons/banners/GachaView.h"

#include "game/features/summons/banners/GachaColorizedElement.h"
#include "game/features/summons/banners/GachaStretchGoalPopup.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/carousels/InfiniteCarousel.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

void GachaView::Build(Builder<GachaView>& ui) {
    ui->Music = Music::MenuBackgroundMusicLayer2;
    ui->_ticker = ui;
    const auto screen = ui.ScreenBetweenBars().Gap(Space::Small);
    // The group sits on the column, so what it does reaches all the banner content but neither the
    // popup nor the black cover.
    ui->_content = screen.With<CanvasGroup>();
    const auto head = screen.Column("Head").Gap(Space::Tiny);
    const auto glow = head.Backdrop("light glow").Cover(120).Tint(Color::White().WithAlpha(0.45f));
    glow.With<GachaColorizedElement>();
    ui->_glow = glow;
    ui->_title = head.Title().Named("Title").Centered();
    const auto facts = head.Row("Facts").Height(56).Centered();
    ui->_subtitle = facts.Text().Tint(Theme::SoftText);
    ui->_gachaTimer = facts.Add<TimerComponent>("Ends").Hidden();

    ui->_infiniteCarousel = screen.Add<InfiniteCarousel>("Banners").Grow();
    ui->_dots.Parent = screen.Row("Dots").Centered();

    // Keeps its room, so that the cards don't jump from one banner to the next.
    const auto goal = screen.Overlay("GoalPlace").Height(140).Row("Goal").Grow().Hidden();
    // This is the inner row, not the 140 high overlay around it. Hiding the row therefore leaves
    // the overlay in the layout.
    ui->_stretchGoalElement = goal;
    const auto way = goal.Column().Grow().Gap(Space::Tiny);
    way.Note("IDS_CAP_STRETCH_GOAL_DESC");
    ui->_stretchGoalProgressBar = way.Bar(Tone::Primary).With<NumericProgressBarComponent>();
    const auto chest = goal.Overlay("Chest").Size(140).OnClick(&GachaView::ChestButtonPressed);
    ui->_chestButton = chest;
    ui->_chestGlow = chest.Effect("Glow");
    // The swing starts and ends at 0, so the loop repeats without a jump. "Close" turns the icon
    // back to 0, or it could stay tilted when the swing is left midway.
    ui->_chestAnimation =
        chest.Icon("item chest", 130)
            .Clip(ClipBuilder("Available", 0.9f).Turn(Itself, {0, -9, 9, -5, 0, 0, 0}).Loop())
            .Clip(Look("Close").Turn(Itself, {0}));

    const auto buttons = screen.Row("Summon").ContentX(Align::Stretch);
    // Shared by both buttons; cost and badge are references through which the view's members get
    // wired. The number of pulls is bound to the click and ends the tutorial id: 1 gives
    // "GachaSummon1" and the caption for a single pull, while other numbers get the caption for
    // ten.
    const auto summonButton = [&](Builder<Button> button, int pulls, auto& cost, auto& badge) {
        button.Height(150).OnClick(&GachaView::OnSummonButtonPressed, pulls);
        button.With<TutorialButton>()->TutorialButtonID = "GachaSummon" + std::to_string(pulls);
        const auto face = button.Column("Face").Gap(Space::None);
        face.Number(pulls == 1 ? "IDS_CAP_SUMMON_1_BTN" : "IDS_CAP_SUMMON_10_BTN").FontSize(34).Centered();
        cost = face.Number().Named("Cost").FontSize(46).Centered();
        badge = button.Add<InGameNotificationBlip>("Badge");
        return button;
    };
    ui->_summon1Button = summonButton(buttons.SecondaryButton("Summon1", {}), 1, ui->_summon1CostText,
                                      ui->_singleSummonNotification);
    ui->_summon10Button = summonButton(buttons.PrimaryButton("Summon10", {}), GachaUtil::MultiSummonValue,
                                       ui->_summon10CostText, ui->_multiSummonNotification);
    ui->_freeGachaTimer = screen.Row("FreePull").Height(52).Add<TimerComponent>("FreeTimer").Hidden();

    ui->_stretchGoalPopup = ui.Add<GachaStretchGoalPopup>().Cover().Hidden();
    ui->_blackCover =
        ui.Backdrop("panel fill=#000000 radius=0").Named("BlackCover").Cover(Space::Large).Hidden();
}

}  // namespace Havrel
