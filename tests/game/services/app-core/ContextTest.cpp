/*
 * Checks how contexts create, bind, find, hide and end their services, and how the event bus
 * delivers messages. The small services here write a line into one shared Journal when they start
 * or end, so the order of events can be read from its Lines. Contexts form a tree under Root: a
 * lookup climbs from child to parent, and unloading a context takes its children with it.
 */
#include <gmock/gmock.h>

#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/contexts/ContextExtensions.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/services/app-core/events/EventBus.h"
#include "runtime-kit/injection/IInitable.h"
#include "runtime-kit/injection/InjectionException.h"
#include "runtime-kit/injection/RootServices.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

struct Journal : Trackable {
    std::vector<std::string> Lines;
};

// Dispose writes through Notes, so the journal has to outlive each Model that a context holds.
struct Model : Trackable, IDisposable {
    explicit Model(Ref<Journal> journal) : Notes(journal) {}
    void Dispose() override { Notes->Lines.push_back("model"); }
    Ref<Journal> Notes;
};

struct Controller : Trackable, IInitable, IDisposable {
    Controller(Ref<Context> context, Ref<Model> model) : Owner(context), Shown(model) {}
    // Writes "init" only if Model is already bound, which shows that a batch is bound as a whole
    // before Init runs on its services.
    void Init() override { Shown->Notes->Lines.push_back(Owner->HasBinding<Model>() ? "init" : "too early"); }
    void Dispose() override { Shown->Notes->Lines.push_back("controller"); }
    // Unloads the context that holds this very controller, so Dispose runs in the middle of the
    // call. Counting Left afterwards touches the object's own memory, which therefore must not be
    // freed before the call returns.
    int Leave() {
        Owner->UnloadSelf();
        return ++Left;  // its memory is still there
    }
    Ref<Context> Owner;
    Ref<Model> Shown;
    int Left = 0;
};

struct Feature : Context {
    explicit Feature(Context& parent) : Context(parent) {}
    // Looks the journal up through the parents, so it also proves that a context can still reach
    // its bindings while it is being disposed.
    void OnContextDispose() override { GetBinding<Journal>()->Lines.push_back("feature"); }
};

struct Popup : Context {
    explicit Popup(Context& parent) : Context(parent) {}
    void OnContextDispose() override { GetBinding<Journal>()->Lines.push_back("popup"); }
};

class Contexts : public testing::Test {
protected:
    Contexts() { Root.RegisterBinding<Journal>(&Notes); }

    // The order matters: members are destroyed from the last to the first, so Root ends while the
    // journal and the game loop are still there.
    GameLoop Game;
    Journal Notes;
    AppContext Root;
};

TEST_F(Contexts, LetAServiceCloseItsOwnWhichEndsChildrenFirstAndServicesLatestFirst) {
    const Ref<Feature> feature = Root.AddChildContext<Feature>();
    // Controller is listed before the Model it needs, so the order of the list does not have to
    // follow the dependencies. Model is still created first and therefore disposed last.
    feature->InstantiateInjectAndBind({ServiceOf<Controller, Context, Model>(), ServiceOf<Model, Journal>()});
    const Ref<Popup> popup = feature->AddChildContext<Popup>();
    const Ref<Controller> controller = popup->GetBinding<Controller>();
    EXPECT_EQ(popup->GetBinding<Feature>(), feature);
    // A parent takes one child of a type at a time. The second request gives null instead of the
    // child that is there.
    EXPECT_FALSE(Root.AddChildContext<Feature>());

    EXPECT_EQ(controller->Leave(), 1);

    // The popup is a child of the feature and ends first, then the feature, then its services in
    // reverse order of creation: controller before model.
    EXPECT_THAT(Notes.Lines, ElementsAre("init", "popup", "feature", "controller", "model"));
    EXPECT_FALSE(feature || popup || controller);
    // The place is free again once the first feature is gone.
    EXPECT_TRUE(Root.AddChildContext<Feature>());
    Game.Step();
}

TEST_F(Contexts, BindNothingOfABatchThatFails) {
    struct Unknown : Trackable {};
    struct Needy : Trackable {
        explicit Needy(Ref<Unknown>) {}
    };
    // Model alone could be created, but Unknown is bound nowhere and Needy fails. The batch is all
    // or nothing, so Model must not be found afterwards.
    EXPECT_THROW(Root.InstantiateInjectAndBind({ServiceOf<Model, Journal>(), ServiceOf<Needy, Unknown>()}),
                 InjectionException);
    EXPECT_FALSE(Root.TryGetBinding<Model>());
    EXPECT_THROW(Root.GetBinding<Model>(), KeyNotFoundException);
}

TEST_F(Contexts, HideWhatIsSealedFromChildrenOnly) {
    Root.CreateAndBind<Model>(&Notes);
    const Ref<Feature> feature = Root.AddChildContext<Feature>();
    const Ref<Popup> popup = feature->AddChildContext<Popup>();
    // The model is bound in Root and sealed in the feature between. The feature itself still finds
    // it, while the popup below no longer gets through to Root.
    feature->SealBinding<Model>();

    EXPECT_TRUE(feature->TryGetBinding<Model>());
    EXPECT_FALSE(popup->HasBinding<Model>());
    EXPECT_THROW(popup->GetBinding<Model>(), ContextException);
    // Nothing binds a Controller here, and sealing what cannot be found throws.
    EXPECT_THROW(feature->SealBinding<Controller>(), ContextException);
}

TEST_F(Contexts, InjectAnObjectThatOnlyItsOwnerFinds) {
    // The dependencies come from Root, but the object belongs to the unique_ptr and is not bound,
    // so no context can hand it out.
    const std::unique_ptr<Model> model = InstantiateAndInject<Model, Journal>(Root);
    EXPECT_EQ(model->Notes.Get(), &Notes);
    EXPECT_FALSE(Root.HasBinding<Model>());
}

TEST_F(Contexts, ReachTheBackendPastTheirOwnBindings) {
    // Answers with a journal of its own, so the address alone tells whether a lookup ended at the
    // backend or at Root.
    struct Backend : Trackable, IServiceProvider {
        Ref<Trackable> GetService(const std::type_info& type) override {
            return type == typeid(Journal) ? Ref<Trackable>(&Own) : nullptr;
        }
        Journal Own;
    } backend;
    // Root does bind a Journal, yet this throws: ResolveService asks an IServiceProvider, and none
    // is bound so far.
    EXPECT_THROW(ResolveService<Journal>(Root), ContextException);
    Root.RegisterBinding<IServiceProvider>(&backend);
    const Ref<Feature> feature = Root.AddChildContext<Feature>();
    EXPECT_EQ(ResolveService<Journal>(*feature).Get(), &backend.Own);
    EXPECT_EQ(feature->GetBinding<Journal>().Get(), &Notes);
}

TEST_F(Contexts, HaveOneRootAtATime) {
    // The fixture's Root is still alive, so a second one is refused, and RootServices goes on
    // answering from the first.
    EXPECT_THROW(AppContext(), Exception);
    EXPECT_EQ(RootServices::Get<Journal>().Get(), &Notes);
}

TEST(EventBus, GoesOnToItsSubscribersWhenAHandlerThrows) {
    struct Pressed {
        int Node;
    };
    struct Listener : Trackable, IEventBusSubscriber {
        void HandleEvent(const Message& message) override {
            if (const auto* pressed = message.As<Pressed>()) Heard.push_back(pressed->Node);
        }
        std::vector<int> Heard;
    } listener;
    GameLoop loop;
    RecordedReports reports;
    EventBus bus;
    // The throwing handler is for the same message as the listener. Its exception must neither
    // leave Publish nor keep the 7 from the listener.
    bus.Subscribe<Pressed>([](const Pressed&) { throw FormatException("bad"); });
    bus.Subscribe(&listener);

    bus.Publish(Pressed{7});
    // An int is no Pressed, so As gives null in the listener and the 8 is not heard.
    bus.Publish(8);

    EXPECT_THAT(listener.Heard, ElementsAre(7));
    // The caught error is looked for only after a frame has been stepped.
    loop.Frames.Step(0);
    EXPECT_THAT(reports.Take(), testing::Contains("!bad"));
}

}  // namespace
}  // namespace Havrel
