/*
 * Tests the stack of views and popups that a navigation manager keeps. Requests are queued and
 * carried out over frames, so a test asks, lets frames run, and then compares the hooks that were
 * called with the order it expects. Views and popups are clones of templates that the test's
 * manager builds, and they report to one shared story, which can also make a chosen hook throw or
 * never end. That is how the tests hold the queue at a given point and look at what is waiting
 * behind it.
 */
#include <gmock/gmock.h>

#include "client-kit/graphics/NonDrawingGraphic.h"
#include "client-kit/navigation/NavigationManager.h"
#include "client-kit/navigation/PopupHandlerBase.h"
#include "engine/loop/LoopLocal.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "tests/engine/kit/Driver.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using enum PromiseBase::State;

struct Story {
    std::vector<std::string> Calls;
    /// The hook that throws, and the one that doesn't end.
    std::string Throwing;
    // The hook goes on as soon as this names another call, so a test frees the queue by changing
    // it.
    std::string Lingering;
};

// The views are added by type, without arguments, so they have to reach the record through a
// function and not through a member.
Story& TheStory() { return LoopLocal<Story>(); }

// Records the call before it throws or lingers, so a failed hook still shows in the order. The
// text is taken by value because the routine outlives the call that made it. The 0.5 it yields is
// read as progress.
Routine Hook(std::string call) {
    TheStory().Calls.push_back(call);
    if (call == TheStory().Throwing) throw InvalidOperationException("broken");
    while (call == TheStory().Lingering)
        co_yield 0.5f;
}

// The letter names the view in the story. One that doesn't fully occlude leaves the view below it
// active, and one that isn't cached is destroyed when it leaves the stack.
template <char Letter, bool Occludes = true, bool IsCached = true>
class Screen final : public NavigationView {
public:
    bool FullyOccludes() const override { return Occludes; }
    bool CacheView() const override { return IsCached; }

    Routine OnResolveView() override { return Hook(Say("resolves")); }
    Routine OnEnterView() override { return Hook(Say("enters")); }
    Routine OnLoseFocus() override { return Hook(Say("loses focus")); }
    Routine OnGainFocus() override { return Hook(Say("gains focus")); }
    Routine OnLeaveView() override { return Hook(Say("leaves")); }
    void OnOcclusionStateChanged(bool occluded) override {
        TheStory().Calls.push_back(Say(occluded ? "hides" : "shows"));
        NavigationView::OnOcclusionStateChanged(occluded);
    }

private:
    static std::string Say(const char* what) { return std::string{Letter, ' '} + what; }
};

using A = Screen<'A'>;
using B = Screen<'B', false>;
using C = Screen<'C'>;
using D = Screen<'D', true, false>;

class Question final : public PopupViewBase {
protected:
    Routine DoEnterView() override { return Hook("popup enters"); }
    Routine DoLeaveView() override { return Hook("popup leaves"); }
};

class Asking : public PopupHandlerBase<Question> {
public:
    using PopupHandlerBase::PopupView;

    bool CanBackOut() const override { return MayBackOut; }
    bool HideInStack() const override { return Hides; }
    void OnShow() override { TheStory().Calls.push_back("show " + Text); }
    void OnClose() override { TheStory().Calls.push_back("close " + Text); }

    std::string Text;
    bool MayBackOut = true;
    bool Hides = true;
};

class Urging final : public Asking {
public:
    bool BypassNavigationQueue() const override { return true; }
};

class Navigator final : public NavigationManager {
public:
    using NavigationManager::InitializePopupPool;

    bool HasTemplates = true;
    int Loads = 0;

private:
    // Takes more than one step, so a load can be seen under way. Without templates it ends without
    // storing anything, which the manager must report as a failure.
    Routine DoPreloadView(ViewType viewType) override {
        ++Loads;
        co_yield 0.5f;
        co_yield 0.5f;
        if (HasTemplates) StorePreloaded(viewType, Make<A, B, C, D, Question>(viewType));
    }

    template <class... Views>
    static NavigationView* Make(ViewType viewType) {
        // The object gets the type's name, by which a test can tap it. The graphic and the button
        // make it something that can be hit.
        GameObject* const object = GameObject::CreateRectTemplate(viewType.Name());
        object->AddComponent<Canvas>()->Sorting = SortingLayer::Popups;
        object->AddComponent<NonDrawingGraphic>();
        object->AddComponent<Button>();
        ((viewType == ViewType::Of<Views>() && object->AddComponent<Views>()), ...);
        return viewType.FindOn(*object);
    }
};

class Navigation : public testing::Test {
protected:
    Navigation() {
        Manager.InitializeManager();
        // The manager isn't part of the loop here, so its update has to be hooked up by hand for
        // the queue to move.
        RuntimeHook::OnUpdate += Bind<&Navigator::Update>(&Manager);
    }

    /// Runs what is queued, as far as it gets, and tells the calls since the last time.
    std::vector<std::string> Settle() {
        for (int frame = 0; frame < 30; ++frame)
            Game.Step();
        // Hands over the calls and empties the record, so each comparison covers only what has
        // happened since the last Settle.
        return std::exchange(TheStory().Calls, {});
    }

    template <class... Views>
    void Open() {
        (Manager.AddView<Views>(), ...);
        Settle();
    }

    // Writes the stack from bottom to top, one letter for each view; what is neither A, B nor C
    // counts as D.
    std::string Stack() const {
        std::string letters;
        for (const auto& view : Manager.Model().ViewStack)
            letters += view.As<A>() ? 'A' : view.As<B>() ? 'B' : view.As<C>() ? 'C' : 'D';
        return letters;
    }

    template <class Handler = Asking>
    PopupShow<Handler> Ask(std::string text) {
        const auto popup = Manager.ShowPopup<Handler>();
        // Set after the request, so OnShow, which reads the text, must not run within ShowPopup.
        popup->Text = std::move(text);
        return popup;
    }

    GameLoop Game;
    Navigator Manager;
};

TEST_F(Navigation, CallsTheHooksOfViewsInOrder) {
    Open<A, B>();
    EXPECT_TRUE(Manager.Model().GetView<A>()->IsActive());
    const auto first = Manager.AddView<C>();
    EXPECT_THAT(Settle(), ElementsAre("C resolves", "B loses focus", "C enters", "B hides", "A hides"));

    const auto back = Manager.GoToView<A>();
    // B and A come into sight before C leaves, so that no gap shows. B is then taken away in its
    // turn, having gained the focus for a moment.
    EXPECT_THAT(Settle(),
                ElementsAre("B shows", "A shows", "C leaves", "B gains focus", "B leaves", "A gains focus"));
    EXPECT_EQ(back.View(), Manager.Model().GetView<A>());
    EXPECT_FALSE(first.View()->IsActive());

    const auto again = Manager.AddView<C>();
    // C comes from the cache and isn't resolved a second time.
    EXPECT_THAT(Settle(), ElementsAre("A loses focus", "C enters", "A hides"));
    EXPECT_EQ(again.View(), first.View());
    EXPECT_TRUE(again.View()->IsActive());

    // A is already on the stack, so the request is answered with that view at once and changes
    // nothing.
    EXPECT_EQ(Manager.AddView<A>().View(), back.View());
    EXPECT_EQ(Stack(), "AC");
}

TEST_F(Navigation, GoesOnAfterAnOperationHasFailed) {
    TheStory().Throwing = "A enters";
    const auto thrown = Manager.AddView<A>();
    const auto absent = Manager.RemoveView<C>();
    const auto next = Manager.AddView<B>();
    Settle();
    EXPECT_EQ(thrown->FailReason(), "broken");
    EXPECT_THAT(absent->FailReason(), HasSubstr("is not currently loaded"));
    EXPECT_TRUE(next.View());

    Manager.HasTemplates = false;
    const auto missing = Manager.GoToView<C>();
    Settle();
    EXPECT_THAT(missing->FailReason(), HasSubstr("Null view for type <Brannoc."));
    // A has stayed on the stack although its entry threw; the failures after it have added
    // nothing.
    EXPECT_EQ(Stack(), "AB");
}

TEST_F(Navigation, TakesAwayAlsoWhatFailsToLeave) {
    Open<A, C>();
    const Ref<C> view = Manager.Model().GetView<C>();
    TheStory().Throwing = "C leaves";
    Manager.RemoveTopView();
    EXPECT_THAT(Settle(), ElementsAre("A shows", "C leaves", "A gains focus"));
    EXPECT_FALSE(view->IsActive());

    const auto popup = Ask("popup");
    Settle();
    const Ref<Question> question = popup->PopupView();
    TheStory().Throwing = "popup leaves";
    popup->Close();
    EXPECT_THAT(Settle(), ElementsAre("popup leaves", "close popup", "A gains focus"));
    EXPECT_FALSE(question->IsActive());
}

TEST_F(Navigation, ReportsLoadingResolvingAndEnteringAsThirds) {
    TheStory().Lingering = "A resolves";
    const auto add = Manager.AddView<A>();
    // Loading, resolving and entering count a third each. A load that is half done gives 0.5 / 3,
    // and a half-done resolve comes on top of the whole load: 1.5 / 3.
    EXPECT_FLOAT_EQ(add->Progress(), 0.5f / 3);
    Settle();
    EXPECT_FLOAT_EQ(add->Progress(), 1.5f / 3);
    TheStory().Lingering = "A enters";
    Settle();
    EXPECT_FLOAT_EQ(add->Progress(), 2.5f / 3);
}

TEST_F(Navigation, ArrangesTheStack) {
    // Each case starts from A, B, C. Removing B takes C with it, while discarding A takes only A.
    // Two BackOuts in a row take a single view, and discarding the absent D does no harm.
    // GoToViewFrom cuts the stack down to its first view, or puts that view there if it is
    // missing, before it adds the second.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"AB", [&] { Manager.GoToViewFrom<A, B>(); }},
        {"AD", [&] { Manager.GoToViewFrom<A, D>(); }},
        {"ABCD", [&] { Manager.GoToViewFrom<C, D>(); }},
        {"A", [&] { Manager.RemoveView<B>(); }},
        {"AB", [&] { Manager.BackOut(); }},
        {"AB", [&] { Manager.DiscardView<D>(), Manager.BackOut(), Manager.BackOut(); }},
        {"BC", [&] { Manager.DiscardView<A>(); }},
        {"AB", [&] { Destroy(Manager.Model().GetView<C>()->GetGameObject()); }},
        {"DA", [&] { Manager.ClearContext(), Settle(), Manager.GoToViewFrom<D, A>(); }},
    };
    for (const auto& [expected, change] : cases) {
        Manager.ClearContext();
        Open<A, B, C>();
        change();
        Settle();
        EXPECT_EQ(Stack(), expected);
        // The map of current views must shrink with the stack, or a removed view could still be
        // found.
        EXPECT_EQ(Manager.Model().CurrentViews.size(), Stack().size());
    }
}

TEST_F(Navigation, DestroysWhatIsDiscardedOrNotCached) {
    Open<A, D>();
    const Ref<A> bottom = Manager.Model().GetView<A>();
    const Ref<D> top = Manager.Model().GetView<D>();
    // A lies hidden at the bottom and goes without a call to its hooks. D is destroyed on leaving
    // because it isn't cached.
    Manager.DiscardView<A>();
    EXPECT_THAT(Settle(), IsEmpty());
    Manager.RemoveTopView();
    Settle();
    EXPECT_FALSE(bottom);
    EXPECT_FALSE(top);
}

TEST_F(Navigation, ClearsAllButTheProtectedViews) {
    Open<A, B>();
    const Ref<B> unprotected = Manager.Model().GetView<B>();
    const auto open = Ask("open");
    Settle();
    const Ref<Question> pooled = open->PopupView();

    Manager.ClearContextAndCache(true, {ViewType::Of<A>()});
    // Asked for while the clearing is still queued, so it must be shown after it and not be swept
    // away with it.
    const auto later = Ask("later");
    EXPECT_THAT(Settle(), ElementsAre("popup leaves", "close open", "B gains focus", "B leaves",
                                      "A gains focus", "A leaves", "show later", "popup enters"));
    EXPECT_TRUE(Manager.Model().IsViewCached(ViewType::Of<A>()));
    EXPECT_FALSE(unprotected);
    EXPECT_FALSE(pooled);
    EXPECT_EQ(later.Shown->CurrentState(), Fulfilled);
}

TEST_F(Navigation, ShowsOnlyTheNewerOfTwoPopupsAndClosesEachOnce) {
    Open<A>();
    const auto lower = Ask("lower");
    const auto upper = Ask("upper");
    Settle();
    // One load for A and one for the popup's template, which both popups share.
    EXPECT_EQ(Manager.Loads, 2);
    EXPECT_FALSE(lower->PopupView()->IsActive());
    upper->PopupView()->GetGameObject()->GetComponent<Button>()->Clicked += [&] { upper->Close(); };
    Driver(Game.Frames).Tap("Question");
    // The tap has closed it already, so a second call has nothing to do and says so.
    EXPECT_FALSE(upper->Close());
    EXPECT_THAT(Settle(), ElementsAre("popup leaves", "close upper"));
    EXPECT_TRUE(lower->PopupView()->IsActive());

    const auto again = Ask("again");
    Settle();
    EXPECT_EQ(again->PopupView(), upper->PopupView());
    // The old handler still points to the view that now shows "again", and must not be able to
    // close it for its new owner.
    EXPECT_FALSE(upper->Close());
    EXPECT_THAT(Settle(), IsEmpty());

    lower->Close();
    // The popup that closes lies below the top, so the focus doesn't move and the one in front
    // stays as it is.
    EXPECT_THAT(Settle(), ElementsAre("popup leaves", "close lower"));
    EXPECT_TRUE(again->PopupView()->IsActive());
    again->MayBackOut = false;
    Manager.BackOut();
    EXPECT_THAT(Settle(), IsEmpty());
    again->MayBackOut = true;
    Manager.BackOut();
    EXPECT_THAT(Settle(), ElementsAre("popup leaves", "close again", "A gains focus"));
}

TEST_F(Navigation, LeavesAPopupInSightThatDoesNotHide) {
    const auto lower = Ask("lower");
    lower->Hides = false;
    Ask("upper");
    Settle();
    EXPECT_TRUE(lower->PopupView()->IsActive());
}

TEST_F(Navigation, LoadsAPopupsTemplateAgainAfterItHasFailed) {
    Manager.HasTemplates = false;
    const auto first = Ask("first");
    const auto second = Ask("second");
    EXPECT_THAT(Settle(), IsEmpty());
    EXPECT_THAT(first.Shown->FailReason(), HasSubstr("Could not load the prefab for the popup view <"));
    // Both requests waited for the same load and fail with its reason. The next request starts a
    // load of its own.
    EXPECT_EQ(second.Shown->FailReason(), first.Shown->FailReason());

    Manager.HasTemplates = true;
    Ask("third");
    EXPECT_THAT(Settle(), Contains("show third"));
}

TEST_F(Navigation, KeepsAHandlerOnlyUntilItsPopupHasClosed) {
    // A weak pointer, so that nothing but the navigation keeps the handler alive between the
    // request and the close.
    std::weak_ptr<Asking> handler = Ask("shown").Handler;
    Settle();
    handler.lock()->Close();
    Settle();
    EXPECT_TRUE(handler.expired());

    TheStory().Lingering = "A enters";
    Open<A>();
    handler = Ask("cancelled").Handler;
    // The popup is still waiting behind A's entry. Close returns false, since nothing was shown,
    // but it takes the request back: no hook runs later and the handler is freed.
    EXPECT_FALSE(handler.lock()->Close());
    TheStory().Lingering = "";
    EXPECT_THAT(Settle(), IsEmpty());
    EXPECT_TRUE(handler.expired());
}

TEST_F(Navigation, LetsAnUrgentPopupOvertakeTheQueue) {
    TheStory().Lingering = "A enters";
    const auto add = Manager.AddView<A>();
    Settle();
    Ask("patient");
    const auto urgent = Ask<Urging>("urgent");
    // A is still entering and holds the queue, so the patient popup, which was asked for first,
    // has to wait.
    EXPECT_THAT(Settle(), ElementsAre("show urgent", "popup enters"));
    urgent->Close();
    Settle();

    // Its close overtakes even its own entry, which then must not block the queue.
    TheStory().Lingering = "popup enters";
    // Changing the lingering call also lets A finish, so from here it is this popup's unfinished
    // entry that stands before the patient one.
    const auto hasty = Ask<Urging>("hasty");
    Settle();
    hasty->Close();
    EXPECT_THAT(Settle(), Contains("show patient"));
    EXPECT_TRUE(add.View());
}

TEST_F(Navigation, FillsAPoolAheadAndGivesEachShowingTheTemplatesLayer) {
    RuntimeHook::StartCoroutine(Manager.InitializePopupPool<Question>(3));
    Settle();
    EXPECT_EQ(Manager.Model().PopupRoot->Children().size(), 3);

    const auto raised = Ask("raised");
    // Changes the clone and not the template. The next showing gets the same view out of the pool,
    // and it must be back on the template's layer.
    raised->PopupView()->SetLayer(SortingLayer::OverLoadingPopups);
    raised->Close();
    EXPECT_THAT(Settle(), ElementsAre("show raised", "popup enters", "popup leaves", "close raised"));
    EXPECT_EQ(Ask("plain")->PopupView(), raised->PopupView());
    EXPECT_EQ(raised->PopupView()->GetCanvas()->Sorting, SortingLayer::Popups);
}

}  // namespace
}  // namespace Brannoc
