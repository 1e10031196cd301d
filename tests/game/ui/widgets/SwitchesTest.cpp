/*
 * Plays the tab strip, the toggles, the collapsible panel and the button through a simulated
 * player, and checks which callbacks fire and in what order. Each test shows one widget on its
 * stage, lets callbacks append numbers to `Heard` and compares the whole list, so a call too many
 * fails just as a missing one does. Googletest makes a new fixture for each test, hence `Heard`
 * starts empty.
 */
#include <gmock/gmock.h>

#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/switches/AnimatedToggle.h"
#include "game/ui/widgets/switches/CollapsiblePanel.h"
#include "game/ui/widgets/switches/TabsComponent.h"
#include "game/ui/widgets/switches/ToggleComponent.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Switches : public testing::Test, public Stage {
protected:
    // `Show` returns the root of the clone, so the strip is looked up below it. The listener goes
    // on the clone, not on the template.
    TabsComponent& ShowTabs() {
        auto& tabs = *Show([](const Node::Box& ui) {
                          const auto screen = ui.Screen();
                          const auto strip = screen.Add<TabsComponent>();
                          const auto pages = screen.Overlay();
                          for (const std::string name : {"A", "B", "C"})
                              strip->AddTab(name, name, pages.Card("Page" + name).Grow());
                      }).GetComponentInChildren<TabsComponent>();
        tabs.TabButtonPressedAction += [this](int index, bool) { Heard.push_back(index); };
        return tabs;
    }

    std::vector<int> Heard;
};

TEST_F(Switches, OnlyTheChosenPageIsSeenThoughAllStayActive) {
    TabsComponent& tabs = ShowTabs();
    // The `true` keeps this choice quiet: C is chosen and nothing is heard.
    tabs.SetCurrentTab(2, true);
    EXPECT_THAT(Heard, IsEmpty());
    // With tab 0 inactive, the first active one is B, so 1 is heard.
    tabs.SetTabActiveState(0, false);
    tabs.SetFirstActiveTab();
    EXPECT_THAT(Heard, ElementsAre(1));
    EXPECT_TRUE(Player.Sees("PageB") && !Player.Sees("PageA") && !Player.Sees("PageC"));
    EXPECT_TRUE(tabs.TabContent()[2]->IsActive());
    Player.Tap("PageB");

    // From here a tap on C still moves the index to 2, but page B stays in view.
    tabs.CancelTabUpdateAction();
    Player.Tap("C");
    EXPECT_EQ(tabs.CurrentTabIndex(), 2);
    EXPECT_TRUE(Player.Sees("PageB"));
}

TEST_F(Switches, ADisabledTabAnswersButIsNotChosen) {
    TabsComponent& tabs = ShowTabs();
    tabs.SetTabEnabledState(1, false);
    tabs.OverrideTabDisabledPressAction(1, [this] { Heard.push_back(-1); });
    // The second override replaces the first: B answers with -2 alone.
    tabs.OverrideTabDisabledPressAction(1, [this] { Heard.push_back(-2); });
    Player.Tap("B");
    Player.Tap("C");
    Step();
    EXPECT_THAT(Heard, ElementsAre(-2, 2));
    EXPECT_EQ(tabs.Tab(1).GetAnimator()->CurrentState().Name, "Disabled");
}

TEST_F(Switches, PooledTabsAreChosenByTheirNewPlaces) {
    auto& tabs = Show<TabsComponent>();
    GenericPool<Ref<TabItem>> pool(
        [&] { return Ref(Instantiate(TemplateOf<TabItem>(), tabs.GetTransform())); });
    tabs.TabUpdateAction += [this](int index) { Heard.push_back(index); };
    for (int round = 0; round < 2; ++round) {
        // Clearing hands the items back to the pool, so the second round uses the same two again.
        // The node that answered 1 then answers 0, its new place in the list.
        tabs.ClearTabList(&pool);
        tabs.AddNewTabButton(*pool.Get(), nullptr);
        tabs.AddNewTabButton(*pool.Get(), nullptr);
        Player.Tap("TabItem[1]");
    }
    EXPECT_THAT(Heard, ElementsAre(1, 0));
}

TEST_F(Switches, AnOverriddenToggleStaysAsItIs) {
    auto& toggle = Show<ToggleComponent>();
    toggle.Toggled += [this](bool isOn) { Heard.push_back(isOn); };
    Player.Tap("ToggleComponent");
    // While overridden, a tap runs this action alone: the toggle stays on and `Toggled` is silent.
    // The empty action below gives taps back to the toggle, which goes off and adds the 0.
    toggle.OverrideToggleAction([this] { Heard.push_back(7); });
    Player.Tap("ToggleComponent");
    EXPECT_TRUE(Player.Sees("On"));
    toggle.OverrideToggleAction({});
    Player.Tap("ToggleComponent");
    EXPECT_THAT(Heard, ElementsAre(1, 7, 0));
}

TEST_F(Switches, AnAnimatedToggleBeginsQuietlyAndFollowsAClick) {
    auto& toggle = Show<AnimatedToggle>();
    toggle.ValueChanged += [this](bool isOn) { Heard.push_back(isOn); };
    const float off = Player.CenterOf("Knob").X;
    // Sets the state without `ValueChanged`; the single 0 heard comes from the tap.
    toggle.SetInitialState(true);
    Step();
    EXPECT_GT(Player.CenterOf("Knob").X, off + 50);
    Player.Tap("AnimatedToggle");
    Player.Wait(0.3);
    EXPECT_NEAR(Player.CenterOf("Knob").X, off, 0.1);
    EXPECT_THAT(Heard, ElementsAre(0));
}

TEST_F(Switches, APanelReturnsToItsDefaultWhenItIsShownAgain) {
    auto& panel = Show<CollapsiblePanel>();
    panel.StateChanged += [&] { Heard.push_back(panel.IsOpen); };
    Player.Tap("Header");
    // The tap has closed the panel and added 0, so this call changes nothing and isn't heard.
    // Activating the object opens it again and adds 1.
    panel.CollapsePanel();
    EXPECT_FALSE(Player.Sees("Expanded"));
    panel.GetGameObject()->SetActive(false);
    panel.GetGameObject()->SetActive(true);
    EXPECT_THAT(Heard, ElementsAre(0, 1));
}

TEST_F(Switches, AButtonKeepsOnlyTheCallbacksSinceTheyWereRemoved) {
    auto& button = Show<ButtonComponent>();
    button.SetButtonCallback([this] { Heard.push_back(1); });
    button.RemoveCallbacks();
    // Callbacks add up and run in the order they were set: 2, then 3.
    button.SetButtonCallback([this] { Heard.push_back(2); });
    button.SetButtonCallback([this] { Heard.push_back(3); });
    Player.Tap("ButtonComponent");
    EXPECT_THAT(Heard, ElementsAre(2, 3));
}

}  // namespace
}  // namespace Havrel
