/*
 * Checks two scrolling lists that keep widgets only for the rows near the view. NumberList has
 * rows of one fixed height and counts from the top; Chat has rows of differing heights and grows
 * from the bottom, with the newest message at index 0. Both read their rows back as numbers, so a
 * test can scroll, let the list update and compare the result with a range from Numbers. Each list
 * must be initialised before it is given data.
 */
#include <gmock/gmock.h>
#include <numeric>

#include "game/ui/widgets/lists/LinkedListPanel.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "game/ui/widgets/switches/TabsComponent.h"
#include "tests/game/ui/widgets/kit/Stage.h"
#include "tests/kit/Allocations.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

// Both ends are included: 2 to 11 gives ten numbers. With last one below first the result is
// empty; anything lower would wrap to a huge size.
std::vector<int> Numbers(int first, int last) {
    std::vector<int> numbers(static_cast<std::size_t>(last - first + 1));
    std::iota(numbers.begin(), numbers.end(), first);
    return numbers;
}

class NumberRow : public Component {
public:
    static void Build(Builder<NumberRow>& ui) { ui->Text = ui.AsRow().Height(100).Text(); }

    Wired<Label> Text;
};

class NumberList : public VirtualCanvasPanel<int, NumberRow> {
public:
    // The view is 1000 high and has no gaps or padding, so with rows of 100 row n starts exactly
    // at n * 100 and ten rows fill the view.
    static void Build(Builder<NumberList>& ui) { ui->Scroll = ui.Height(1000).ScrollList().Gap(0).Pad(0); }

    // Skips rows without a widget and parses the text of the others, so it reports what the
    // widgets show and not what the data holds.
    std::vector<int> Bound() const {
        std::vector<int> bound;
        for (const Row& row : Entries) {
            if (row.Entry) bound.push_back(std::stoi(row.Entry->Text->Text()));
        }
        return bound;
    }

    // Sets the place counted from the top and does not add to the current one: two calls with 300
    // leave the list at 300.
    void ScrollBy(float way) { Scroll->Content->SetAnchoredPosition({0, way}); }

    std::vector<int> Removed;

private:
    void InitializeEntry(const int& number, NumberRow& entry, int) override {
        entry.Text->SetText(std::to_string(number));
    }
    void RemoveEntry(const int& number, NumberRow&, int) override { Removed.push_back(number); }
};

class Lists : public testing::Test, public Stage {
protected:
    NumberList& Filled(NumberList& list, int count) {
        list.InitVirtualCanvas();
        list.SetEntriesFromDatas(Numbers(0, count - 1));
        Step();
        return list;
    }
};

TEST_F(Lists, OnlyTheRowsInViewHaveEntries) {
    NumberList& list = Filled(Show<NumberList>(), 100);
    // Rows that only touch the edge do not count: at 200 the view ends at 1200, so row 12 is out.
    // At 250 rows 2 and 12 are both cut, which makes eleven.
    for (const auto& [way, first, last] : {std::tuple(200.f, 2, 11), {250.f, 2, 12}, {299.f, 2, 12}}) {
        list.ScrollBy(way);
        Step();
        EXPECT_THAT(list.Bound(), ElementsAreArray(Numbers(first, last))) << way;
    }
    // 9000 is the very end, 100 rows of 100 less the view of 1000. After the whole way there are
    // still just eleven widgets, the most the view can touch, so rows must have been reused.
    for (float way = 300; way <= 9000; way += 75) {
        list.ScrollBy(way);
        Step();
    }
    EXPECT_EQ(list.GetGameObject()->GetComponentsInChildren<NumberRow>().size(), 11u);
    EXPECT_EQ(list.Entries[99].Entry->GetRectTransform()->WorldCorners(),
              list.ElementRect(99).WorldCorners());
}

TEST_F(Lists, NewDataReplacesTheRowsAndAnInsertedOneTakesItsPlace) {
    NumberList& list = Filled(Show<NumberList>(), 3);
    list.SetEntriesFromDatas(std::array{7, 9});
    EXPECT_THAT(list.Removed, ElementsAre(2, 1, 0));
    // The row goes into Entries first; Insert then tells the panel which index is new. The old
    // rows were removed from last to first.
    list.Entries.insert(list.Entries.begin() + 1, {8});
    list.Insert(1);
    Player.Step(2);
    EXPECT_THAT(list.Bound(), ElementsAre(7, 8, 9));
    for (int i = 1; i < 3; ++i)
        EXPECT_EQ(list.ElementRect(i - 1).Position().Y - list.ElementRect(i).Position().Y, 100);
    EXPECT_EQ(Player.Count("NumberRow"), 3);
}

TEST_F(Lists, ScrollingToARowCountsFromTheLowerEnd) {
    NumberList& list = Filled(Show<NumberList>(), 100);
    // With 100 rows, 100 leads to row 0 and 50 to row 50, as the number is counted from the lower
    // end.
    list.ScrollToElement(100);
    Player.Wait(0.3);
    EXPECT_TRUE(list.IsElementVisible(0));
    // With true the list travels: row 50 is not yet in view after 0.1 s, but it is 0.2 s later.
    list.ScrollToElement(50, true);
    Player.Wait(0.1);
    EXPECT_FALSE(list.IsElementVisible(50));
    Player.Wait(0.2);
    EXPECT_TRUE(list.IsElementVisible(50));
}

TEST_F(Lists, AListOnAHiddenTabWaitsForItsTurn) {
    const GameObject& screen = Show([](const Node::Box& ui) {
        const auto page = ui.Screen();
        const auto tabs = page.Add<TabsComponent>();
        tabs->AddTab("First", "", nullptr);
        tabs->AddTab("Second", "", page.Add<NumberList>());
    });
    screen.GetComponentInChildren<TabsComponent>()->SetCurrentTab(0);
    NumberList& list = Filled(*screen.GetComponentInChildren<NumberList>(), 2);
    // The hidden list has its data and has run a frame, yet binds nothing. Opening the tab is
    // enough to fill it, without setting the data again.
    EXPECT_THAT(list.Bound(), IsEmpty());
    Player.Tap("Second");
    EXPECT_THAT(list.Bound(), ElementsAre(0, 1));
}

TEST_F(Lists, AFrameOfAListAtRestAllocatesNothing) {
    Filled(Show<NumberList>(), 1000);
    // Lets the first binding and layout settle, so that only a frame in which nothing changes is
    // counted.
    Player.Step(3);
    const std::size_t before = AllocationCount();
    Step();
    EXPECT_EQ(AllocationCount(), before);
}

class Message : public Component {
public:
    static void Build(Builder<Message>& ui) { ui->Text = ui.AsColumn().Paragraph(); }

    Wired<Label> Text;
};

class Chat : public LinkedListPanel<int, Message> {
public:
    ScrollView& Scroll() const { return *_scrollRect; }

    std::vector<int> Shown() const {
        std::vector<int> shown;
        for (const Row& row : DisplayedItems())
            shown.push_back(row.Data);
        return shown;
    }

    // The data must hold the message before AddItem(0), because the panel looks the row up by that
    // index. All older messages move up by one.
    void Receive(int number) {
        Data.insert(Data.begin(), number);
        AddItem(0);
    }

private:
    void InitializeEntry(const int& number, Message& entry) override {
        // Gives rows of one or three lines, so positions cannot be worked out from the index
        // alone.
        entry.Text->SetText(number % 3 == 0 ? "one" : "one\ntwo\nthree");
    }
    EntryPool& GetPool(const int&) override { return *_pool; }
    void PoolEntry(Message&) override {}
    void RetrieveAllPool() override { _pool->RetrieveAll(); }
    void CreatePool() override {
        // The functions capture this, so the pool must not outlive its Chat, which owns it.
        _pool = std::make_unique<EntryPool>(
            [this] { return Ref(Instantiate(TemplateOf<Message>(), &Container())); }, nullptr,
            [this](const Ref<Message>& entry) { PoolItemPanel(*entry); });
    }

    NotCloned<std::unique_ptr<EntryPool>> _pool;
};

class Chats : public Lists {
protected:
    Chats() {
        List.InitVirtualCanvas();
        List.Data = Numbers(0, 99);
        List.RefreshList();
    }

    // The content moves down to show older messages, hence the minus. Calling OnUpdate directly
    // refreshes the rows without running a frame.
    void JumpTo(float height) {
        List.Scroll().Content->SetAnchoredPosition({0, -height});
        List.OnUpdate();
    }

    // The first displayed item is the lowest one. At least one row must be displayed, or front()
    // is undefined.
    const RectTransform& Bottom() const { return *List.DisplayedItems().front().Entry->GetRectTransform(); }

    Chat& List = Show<Chat>();
};

TEST_F(Chats, AJumpShowsConsecutiveRows) {
    EXPECT_EQ(Bottom().OffsetMin().Y, 20);
    const auto atFirst = List.Shown();
    JumpTo(8000);
    EXPECT_GT(List.VisibleIndexBottom(), atFirst.back());
    // Indices can be compared with values because the data still holds i at index i.
    EXPECT_THAT(List.Shown(), ElementsAreArray(Numbers(List.VisibleIndexBottom(), List.VisibleIndexTop())));
    EXPECT_TRUE(List.IsListValid());
    JumpTo(0);
    EXPECT_EQ(List.Shown(), atFirst);
    EXPECT_NEAR(Bottom().OffsetMin().Y, 20, 0.1);

    List.Data.erase(List.Data.begin() + 2);
    EXPECT_FALSE(List.IsListValid());
}

TEST_F(Chats, ANewMessageMovesNothingForWhoHasScrolledUp) {
    List.Receive(-1);
    EXPECT_EQ(List.Shown().front(), -1);
    EXPECT_NEAR(Bottom().OffsetMin().Y, 20, 0.1);

    JumpTo(900);
    const auto shown = List.Shown();
    const float height = Bottom().Position().Y;
    // The new message shifts every index by one while the view is scrolled up. Neither the rows
    // shown nor their height may change, and -2 only appears after going back down.
    List.Receive(-2);
    List.OnUpdate();
    EXPECT_EQ(List.Shown(), shown);
    EXPECT_NEAR(Bottom().Position().Y, height, 0.1);
    JumpTo(0);
    EXPECT_EQ(List.Shown().front(), -2);
    EXPECT_NEAR(Bottom().OffsetMin().Y, 20, 0.1);
}

}  // namespace
}  // namespace Havrel
