/*
 * Builds a quest list, a reward dialog and a settings screen with the builder, then plays them by
 * node names and takes pictures. Each sample component has a static `Build` that describes its
 * template once and stores the nodes it needs later in `Wired` members. Tests work on clones of
 * these templates, so they also prove that wired members and click handlers lead to the clone's
 * own nodes. The last test covers the opposite case, a template that leaves such a member empty.
 */
#include <gmock/gmock.h>

#include "engine/ui/input/Input.h"
#include "game/ui/widgets/characters/AbilityIconComponent.h"
#include "game/ui/widgets/characters/EquippableSlotInstance.h"
#include "game/ui/widgets/characters/EquippablesComponent.h"
#include "game/ui/widgets/progress/AmountPicker.h"
#include "game/ui/widgets/progress/DottedNumericProgressBarComponent.h"
#include "game/ui/widgets/progress/NotchedNumericProgressBarComponent.h"
#include "game/ui/widgets/progress/StarReveal.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "game/ui/widgets/switches/AnimatedToggle.h"
#include "game/ui/widgets/switches/CollapsiblePanel.h"
#include "game/ui/widgets/switches/TabsComponent.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

// Sample screens of all that the builder offers. They leave their pictures in `build/pictures/theme/`.

using testing::ElementsAre;
using testing::HasSubstr;

// One row of the quest list. `Build` lays it out for the template, and `Show` fills a clone with
// its data.
class QuestRow : public Component {
public:
    static void Build(Builder<QuestRow>& ui) {
        ui.AsRow().On(Surface::Card).Gap(Space::Medium);
        ui->_reward = ui.Add<RewardComponent>().Size(140);
        const auto middle = ui.Column().Gap(Space::Tiny).Grow();
        ui->_name = middle.Heading();
        middle.Note("Any battle of the campaign counts.");
        ui->_progress = middle.Add<NumericProgressBarComponent>();
        // The handler is given as a member function, without an object: `Build` sees only the
        // template, while the click has to reach the clone.
        ui->_claim = ui.PositiveButton("Claim", "Claim").Compact().OnClick(&QuestRow::OnClaim);
    }

    // `done` counts up to 5, and the claim button takes taps only from there on.
    void Show(std::string_view name, std::string_view icon, float done) {
        _name->SetText(name);
        _reward->SetReward(Theme::IconSprite(icon), 250);
        _progress->SetProgress(done, 5);
        _claim->SetInteractable(done >= 5);
    }

private:
    // Changes the heading too, which gives a test something to read to tell whether the click came
    // through.
    void OnClaim() {
        _reward->SetClaimed(true);
        _name->SetText("Claimed");
    }

    // `Build` has to fill each of these members, since one left empty is logged as an error of the
    // template.
    Wired<RewardComponent> _reward;
    Wired<TextComponent> _name;
    Wired<NumericProgressBarComponent> _progress;
    Wired<Button> _claim;
};

// The screen behind the list tests: a top bar, tabs over a stack of pages, and a button below. It
// holds no quests itself; its members are public so that a test can fill the clone.
class QuestsScreen : public Component {
public:
    static void Build(Builder<QuestsScreen>& ui) {
        const auto screen = ui.Screen();
        const auto top = screen.Row();
        top.IconButton("Back", "arrow-left");
        top.Title("Quests").Grow();
        const auto coins = top.Pill();
        coins.Icon("item coin", IconSize::Small);
        coins.Number("12,450");

        ui->Tabs = screen.Add<TabsComponent>();
        // The pages share one place, and the tabs decide which of them is seen.
        const auto pages = screen.Overlay("Pages");
        const auto daily = pages.Column("DailyPage").Gap(Space::Medium);
        const auto chest = daily.Row().On(Surface::Highlight).Gap(Space::Medium);
        const auto goal = chest.Column().Grow();
        goal.Heading("Daily chest");
        ui->Steps = goal.Add<DottedNumericProgressBarComponent>();
        chest.Icon("item chest", IconSize::Large);
        // Rows must go into the content of the scrolling list, so that node is kept and not the
        // list around it.
        ui->List = daily.ScrollList().Content();
        ui->Tabs->AddTab("Daily", "Daily", daily);
        ui->Tabs->AddTab("Weekly", "Weekly", pages.Paragraph("Nothing this week."));
        // A tab may come without a page. `ShowQuests` disables this one.
        ui->Tabs->AddTab("Feats", "Feats", nullptr);
        screen.PrimaryButton("ClaimAll", "Claim all").Width(520);
    }

    Wired<TabsComponent> Tabs;
    Wired<DottedNumericProgressBarComponent> Steps;
    Wired<RectTransform> List;
};

// A dialog whose two answers end in the same handler. The answers are collected in the component,
// so a test can tell that the clone it holds was called and not the template.
class RewardDialog : public Component {
public:
    static void Build(Builder<RewardDialog>& ui) {
        const auto dialog = ui.Dialog();
        dialog.Title("Mission complete");
        ui->Stars = dialog.Add<StarReveal>();
        dialog.Paragraph(
            "The harbour is safe again. Take what the <style=textHighlight>smugglers</style> left behind.");
        const auto tiles = dialog.Well().Pad(32).Flow();
        // Wired members may also stand in a vector; the clone's tiles are reached by index in the
        // order they were added.
        for (int i = 0; i < 4; ++i)
            ui->Tiles.push_back(tiles.Add<RewardComponent>());
        const auto buttons = dialog.Row().ContentX(Align::Stretch).Gap(Space::Medium);
        buttons.SecondaryButton("Again", "Again <style=energy></style>6");
        // Passing the member instead of a caption leaves the text open, so it can be set on the
        // clone later. The second argument of `OnClick` is handed to `Answer` at the click.
        buttons.PrimaryButton("Confirm", ui->ButtonText).OnClick(&RewardDialog::Answer, "confirm");
        dialog.CloseCross().OnClick(&RewardDialog::Answer, "close");
    }

    void Answer(const char* answer) { Answers.emplace_back(answer); }

    Wired<StarTierComponent> Stars;
    std::vector<Wired<RewardComponent>> Tiles;
    Wired<TextComponent> ButtonText;
    std::vector<std::string> Answers;
};

class Themed : public testing::Test, public Stage {
protected:
    // Shows the quest screen with seven rows of falling progress, the first tab chosen, a
    // notification on the second and the third disabled.
    void ShowQuests() {
        auto& screen = Show<QuestsScreen>();
        const char* const icons[] = {"item coin",   "item diamond", "item energy", "item potion",
                                     "item ticket", "item crystal", "item token"};
        // The row just added already counts as a child, and the integer division rounds the count
        // down to an even number. So `done` drops by 0, 1, 1, 2, 2 and is then held at 0, which
        // gives the rows 5, 5, 4, 3, 1, 0 and 0. Tests rely on both ends: row 0 can be claimed and
        // row 6 can't.
        for (float done = 5; const char* icon : icons) {
            Instantiate(TemplateOf<QuestRow>(), screen.List.Get())->Show("Win five battles", icon, done);
            done = std::max(done - 0.5f * static_cast<float>(screen.List->ChildCount() / 2 * 2), 0.f);
        }
        screen.Steps->SetProgress(2, 5);
        screen.Tabs->SetCurrentTab(0);
        screen.Tabs->SetNotificationForTab(1, {.CountNotifications = 3});
        screen.Tabs->SetTabEnabledState(2, false);
    }

    // The node at the path must carry a `T`, as the result is dereferenced at once.
    template <class T>
    T& Get(std::string_view path) {
        return *Player.Get(path).GetComponent<T>();
    }
};

TEST_F(Themed, AListScreenIsPlayedByItsNames) {
    ShowQuests();
    Player.Tap("QuestRow[0]/Claim");
    Player.Wait(0.3);
    Player.SavePicture("theme/list");
    EXPECT_EQ(Player.TextOf("QuestRow[0]/Heading"), "Claimed");
    // This row stands at 0 of 5, so its button is not interactable and the heading must stay.
    Player.Tap("QuestRow[6]/Claim");
    EXPECT_EQ(Player.TextOf("QuestRow[6]/Heading"), "Win five battles");
    // Choosing another tab hides the daily page and all its rows with it.
    Player.Tap("Weekly");
    EXPECT_FALSE(Player.Sees("QuestRow"));
}

TEST_F(Themed, ADialogCallsItsCloneAndCoversTheScreen) {
    ShowQuests();
    // Shown after the quests, so it lies over them, and they stay in place below.
    auto& dialog = Show<RewardDialog>();
    dialog.Stars->ShowCharacterStars(3);
    dialog.ButtonText->SetText("Collect");
    dialog.Tiles[0]->SetReward(Theme::IconSprite("item coin"), 12500);
    // The three tiles from here on each try another extra of a reward: the first-time mark, a
    // multiplier and the claimed state.
    dialog.Tiles[1]->SetReward(Theme::IconSprite("item diamond"), 40, {.FirstTime = true});
    dialog.Tiles[2]->SetReward(Theme::IconSprite("item potion"), 6, {.Multiplier = 2});
    dialog.Tiles[3]->SetReward(Theme::IconSprite("item energy"), 25, {.Claimed = true});
    Player.Wait(1);
    Player.SavePicture("theme/dialog");

    Player.Tap("RewardDialog/Confirm");
    Player.Tap("RewardDialog/Close");
    // Taps the point where the tab lies and not the tab by name, because the dialog covers it. If
    // the touch went through, the weekly page would replace the rows and the last check would
    // fail.
    Player.TapAt(Player.CenterOf("Weekly"));
    EXPECT_THAT(dialog.Answers, ElementsAre("confirm", "close"));
    EXPECT_TRUE(Player.Sees("QuestRow"));
}

TEST_F(Themed, ControlsTakeWhatThePlayerChooses) {
    // The screen is built on the spot as a template and cloned, so what `Build` functions can use
    // also works without a component class.
    Show([](const Node::Box& ui) {
        const auto screen = ui.Screen();
        screen.Ribbon().Title("Settings");
        const auto panel = screen.Panel();
        const auto music = panel.Row();
        music.Text("Music").Grow();
        // The first toggle is named so that it can be tapped by that name; the second keeps its
        // default name.
        music.Add<AnimatedToggle>("Music");
        music.Add<AnimatedToggle>();
        panel.Divider();
        panel.CheckBox("Hints", "Show hints");
        panel.TextField("Name", "Your name");
        panel.Choice("Language")->SetOptions({{"English"}, {"Deutsch"}, {"Suomi"}});
        panel.Add<AmountPicker>()->SetProgress(3, 10);
        panel.Add<NotchedNumericProgressBarComponent>()->SetProgress(20, 50, 0.7f, 100);

        const auto marks = screen.Row().Centered().Gap(Space::Medium);
        marks.Add<AbilityIconComponent>()->SetTitle("Power");
        marks.Add<EquippableSlotInstance>()->SetImage(Theme::IconSprite("item crystal"), 3);
        const auto small = marks.Column();
        using enum EquipableSlotStatus;
        small.Add<GearsComponent>()->SetupGearSlots(
            std::array{Equiped, Equiped, ReadyToEquiped, ReadyButInsufficientLevel});
        small.Add<StarTierComponent>()->ShowWithActiveTiers(3, 5);
        small.Add<TimerComponent>()->SetTimer(5400000, 9000000);
        marks.Tag().Number("-30%").FontSize(32);
        // The builder can look up a node inside a finished widget and go on building there.
        screen.Add<CollapsiblePanel>().Find("HeaderContent").Heading("Rewards");

        const auto buttons = screen.Row().ContentX(Align::Stretch);
        buttons.DangerButton("Leave", "Leave").Compact();
        buttons.PositiveButton("Buy", "<style=diamond></style> 300").Compact();
        buttons.TextButton("Terms", "Terms of use");
    });
    Player.Tap("Music");
    Player.Tap("Hints");
    Player.Tap("Language");
    Player.SavePicture("theme/choice");
    // One of its rows is selected now, and the list still the first to close.
    Player.Drag("Language/Suomi", {0, 20});
    // The open list uses up this press: it closes, and the game must not see the key. With nothing
    // left to close, the second press does reach the game.
    Player.Back();
    EXPECT_FALSE(Player.Sees("Language/Suomi") || Input::WasPressed(Key::Back));
    Player.Back();
    EXPECT_TRUE(Input::WasPressed(Key::Back));
    Player.Tap("Language");
    Player.Tap("Language/Suomi");
    // Raises the picker from 3 to the 4 of 10 checked below.
    Player.Tap("More");
    // A typed tag must stay text: the label's plain text still has all of its characters.
    Player.Type("Name", "<b>Ann");
    Player.SavePicture("theme/controls");
    EXPECT_TRUE(Get<Toggle>("Music").IsOn() && Get<Toggle>("Hints").IsOn());
    EXPECT_EQ(Player.TextOf("Language"), "Suomi");
    EXPECT_EQ(Player.TextOf("AmountPicker"), "4/10");
    EXPECT_EQ(Get<InputField>("Name").TextLabel->PlainText(), "<b>Ann");
}

// Leaves its member empty on purpose: `Build` makes a title but doesn't store it.
class Forgetful : public Component {
public:
    static void Build(Builder<Forgetful>& ui) { ui.Title(); }

    Wired<Label> Title;
};

TEST_F(Themed, ATemplateThatLeavesAMemberEmptyIsReportedOnce) {
    // Both calls must give the same template. It is built once and kept, so its fault is logged
    // once, and taking that error keeps the stage from failing the test.
    EXPECT_EQ(TemplateOf<Forgetful>(), TemplateOf<Forgetful>());
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Template 'Forgetful': Wired member 1")));
}

}  // namespace
}  // namespace Havrel
