/*
 * Drives game objects through whole frames and checks which callbacks reach them, in what order,
 * and what becomes of them when they are destroyed, deactivated, moved, cloned or left behind by a
 * scene. Components such as Witness append to one shared string, which the tests empty and compare
 * after a phase. Time advances when a test calls Loop.Step, so the string then shows what that
 * frame did. Several later tests change the hierarchy from inside a callback, while the engine is
 * still working through it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>

#include "core/tasks/SynchronizationContext.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Linked.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Transform.h"
#include "engine/scenes/Scene.h"
#include "engine/scenes/SceneManager.h"
#include "tests/kit/RecordedLog.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Outlives the single test, so the fixture's constructor clears it. Lambdas and other components
// append to it too.
std::string calls;

/// Notes every call that the engine makes.
class Witness : public Component {
public:
    // An entry such as "a.update " ends in a space, which is why the expected strings do as well.
    void Note(const std::string& call) const { calls += Name() + "." + call + " "; }

    void OnCreated() override { Note("created"); }
    void OnFixedUpdate() override { Note("fixed"); }
    void OnUpdate() override { Note("update"); }
    void OnLateUpdate() override { Note("late"); }
    void OnApplicationFocus(bool hasFocus) override { Note(hasFocus ? "focus" : "blur"); }
    void OnApplicationPause(bool isPaused) override { Note(isPaused ? "pause" : "resume"); }
    void OnApplicationQuit() override { Note("quit"); }
    void OnDestroyed() override { Note("destroyed"); }
};

class Objects : public testing::Test {
protected:
    Objects() { calls.clear(); }

    // Empties the string while reading it, so that the next expectation sees just what has
    // happened since.
    static std::string TakeCalls() { return std::exchange(calls, {}); }

    FrameLoop Loop;
};

TEST_F(Objects, AreCalledInTheOrderOfAFrame) {
    GameObject::Create("a")->AddComponent<Witness>();
    GameObject::Create("b")->AddComponent<Witness>();
    EXPECT_EQ(TakeCalls(), "a.created b.created ");
    SynchronizationContext::Current()->Post([] { calls += "posted "; });
    // Two fixed steps fit into 0.04 seconds, and both finish before the first update; the 0.01 of
    // the next frame is too short for another. Posted work runs between the updates and the late
    // updates.
    Loop.Step(0.04);
    EXPECT_EQ(TakeCalls(), "a.fixed b.fixed a.fixed b.fixed a.update b.update posted a.late b.late ");
    Loop.Step(0.01);
    EXPECT_EQ(TakeCalls(), "a.update b.update a.late b.late ");
    Loop.SetFocus(false);
    Loop.SetPaused(true);
    EXPECT_EQ(TakeCalls(), "a.blur b.blur a.pause b.pause ");
}

class Parent : public Component {
    void OnUpdate() override {
        // Without this check, each frame would add another child and its calls would mix with
        // those expected.
        if (GetTransform()->Children().empty())
            GameObject::Create("child", GetTransform())->AddComponent<Witness>();
    }
};

TEST_F(Objects, HaveTheirFirstUpdateInTheFrameAfterAnotherMadeThem) {
    GameObject::Create("parent")->AddComponent<Parent>();
    Loop.Step(0);
    // The child misses the updates of the frame in which it is made, but its creation and late
    // update already fall into that frame.
    EXPECT_EQ(TakeCalls(), "child.created child.late ");
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "child.update child.late ");
}

class Private : public Component {
    void OnUpdate() override { calls += "private "; }
};
// Declares nothing itself: the loop has to reach an override that is both inherited and private.
class Derived : public Private {};

TEST_F(Objects, AreCalledWhereverTheCallbackIsOverridden) {
    GameObject::Create("a")->AddComponent<Derived>();
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "private ");
}

TEST_F(Objects, AreOnlyCalledWhileActive) {
    GameObject* const parent = GameObject::Create("parent");
    parent->SetActive(false);
    GameObject* const child = GameObject::Create("child", parent->GetTransform());
    // The child is inactive through its parent, so OnCreated is put off until the parent becomes
    // active.
    child->AddComponent<Witness>();
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "");
    parent->SetActive(true);
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "child.created child.update child.late ");
    // Once detached, the child no longer depends on the parent's state and keeps running when the
    // parent is switched off.
    child->GetTransform()->SetParent(nullptr);
    parent->SetActive(false);
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "child.update child.late ");
}

TEST_F(Objects, LastToTheEndOfTheFrameInWhichTheyAreDestroyed) {
    GameObject* const parent = GameObject::Create("parent");
    const Ref<Witness> witness = parent->AddComponent<Witness>();
    const Ref<GameObject> child = GameObject::Create("child", parent->GetTransform());
    child->AddComponent<Witness>();
    TakeCalls();

    Destroy(parent);
    // The repeated request must not lead to a second OnDestroyed.
    Destroy(parent);
    EXPECT_TRUE(witness);
    Loop.Step(0);
    // Destruction waits for the end of the frame, so both objects still get their update and late
    // update, then go parent first.
    EXPECT_EQ(TakeCalls(),
              "parent.update child.update parent.late child.late parent.destroyed child.destroyed ");
    EXPECT_FALSE(witness);
    EXPECT_FALSE(child);
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "");
}

class Suicidal : public Witness {
public:
    void OnUpdate() override {
        // OnDestroyed is reported inside this call, and the object gets no late update in the same
        // frame.
        DestroyImmediate(GetGameObject());
        Note("after");  // on memory that must still be there
    }
};

TEST_F(Objects, MayDestroyThemselvesAtOnce) {
    const Ref<GameObject> object = GameObject::Create("a");
    object->AddComponent<Suicidal>();
    TakeCalls();
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "a.destroyed a.after ");
    EXPECT_FALSE(object);
}

TEST_F(Objects, LoseASingleComponent) {
    GameObject* const object = GameObject::Create("a");
    Witness* const first = object->AddComponent<Witness>();
    Witness* const second = object->AddComponent<Witness>();
    TakeCalls();
    DestroyImmediate(first);
    // With the first one gone, the search yields the next component of that type.
    EXPECT_EQ(object->GetComponent<Witness>(), second);
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "a.destroyed a.update a.late ");
    EXPECT_THROW(Destroy(object->GetTransform()), InvalidOperationException);
}

class Failing : public Component {
public:
    void OnUpdate() override { throw FormatException("bad"); }
};

TEST_F(Objects, ThatFailAreLoggedAndTheFrameGoesOn) {
    const RecordedLog log;
    GameObject::Create("a")->AddComponent<Failing>();
    GameObject::Create("b")->AddComponent<Witness>();
    SynchronizationContext::Current()->Post([] { throw FormatException("posted"); });
    TakeCalls();
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "b.update b.late ");
    // Each failure is caught on its own: b still gets its update, the posted work still runs, and
    // the log lists the failures in the order in which they occurred.
    EXPECT_THAT(log.Messages, ElementsAre("Ovrin.FormatException: bad", "Ovrin.FormatException: posted"));
}

// Not a Component itself, so a search for it has to test the actual type of the components it
// meets.
struct IMarked {
    virtual ~IMarked() = default;
};
class Marked : public Component, public IMarked {};

TEST_F(Objects, FindComponentsByTypeAroundThem) {
    GameObject* const top = GameObject::Create("top");
    GameObject* const middle = GameObject::Create("middle", top->GetTransform());
    GameObject* const low = GameObject::Create("low", middle->GetTransform());
    Marked* const above = top->AddComponent<Marked>();
    Marked* const below = low->AddComponent<Marked>();
    EXPECT_EQ(middle->GetComponent<IMarked>(), nullptr);
    EXPECT_EQ(middle->GetComponentInChildren<IMarked>(), below);
    EXPECT_EQ(middle->GetComponentInParent<IMarked>(), above);
    middle->SetActive(false);
    // The search skips inactive objects even when it starts at one; passing true, as below,
    // includes them.
    EXPECT_EQ(middle->GetComponentInChildren<IMarked>(), nullptr);
    EXPECT_THAT(top->GetComponentsInChildren<IMarked>(), ElementsAre(above));
    EXPECT_THAT(top->GetComponentsInChildren<IMarked>(true), ElementsAre(above, below));
    EXPECT_EQ(top->GetTransform()->Find("middle/low"), low->GetTransform());
    // Find follows a path from the direct children and does not look deeper for a lone name.
    EXPECT_EQ(top->GetTransform()->Find("low"), nullptr);
}

class Panel : public Witness {
public:
    Linked<GameObject> Label;
    Linked<GameObject> Outside;
    Linked<IMarked> Mark;
};

TEST_F(Objects, AreClonedWithAllBelowThem) {
    GameObject* const original = GameObject::CreateTemplate("Panel");
    Panel* const panel = original->AddComponent<Panel>();
    // Whatever is created below a template is inactive like the template, so the Witness added
    // here is not told of its creation.
    panel->Label = GameObject::Create("Label", original->GetTransform());
    panel->Label->AddComponent<Witness>();
    panel->Outside = GameObject::Create("Outside");
    panel->Mark = panel->Label->AddComponent<Marked>();
    GameObject::Create("Closed", original->GetTransform())->SetActive(false);
    original->GetTransform()->SetLocalPosition({1, 2, 3});
    original->GetTransform()->SetLocalScale({2, 2, 2});
    EXPECT_EQ(TakeCalls(), "") << "a template is never active";

    Panel* const clone = Instantiate(panel);
    // The suffix goes to the root alone; the children keep their names, which the search for
    // "Closed" below relies on.
    EXPECT_EQ(TakeCalls(), "Panel(Clone).created Label.created ");
    EXPECT_EQ(clone->GetTransform()->LocalPosition(), (Vector3{1, 2, 3}));
    EXPECT_EQ(clone->GetTransform()->LocalScale(), (Vector3{2, 2, 2}));
    EXPECT_FALSE(clone->GetTransform()->Find("Closed")->IsActive());
    // Links into the copied hierarchy are turned to the matching copies, whether they name an
    // object or a component. Outside was not copied, so both panels share it.
    EXPECT_EQ(clone->Label, clone->GetTransform()->Children().at(0).get());
    EXPECT_NE(clone->Label, panel->Label);
    EXPECT_EQ(clone->Outside, panel->Outside);
    EXPECT_EQ(clone->Mark, clone->Label->GetComponent<IMarked>());
}

// Cloning copies the component, which a bare unique_ptr would forbid. NotCloned makes the copy
// possible and leaves the clone's member empty.
class Counter : public Component {
public:
    Event<> Counted;
    NotCloned<std::unique_ptr<int>> Count;
};

TEST_F(Objects, AreClonedWithoutWhatACloneBeginsAnew) {
    auto* const original = GameObject::Create("a")->AddComponent<Counter>();
    original->Counted += [] { calls += "counted "; };
    original->Count = std::make_unique<int>(5);
    const Counter* const clone = Instantiate(original);
    // The handler was added to the original's event; the clone's event starts without it.
    clone->Counted();
    EXPECT_EQ(TakeCalls(), "");
    EXPECT_EQ(clone->Count, nullptr);
}

TEST_F(Objects, HandOnAHandlerThatIsNotCloned) {
    NotCloned<Handler<>> member;
    member = [] { calls += "called "; };
    const Handler<> handedOn = member;
    // A copy made outside of cloning keeps the handler, so both calls below go through.
    const auto copy = member;
    handedOn();
    copy();
    EXPECT_EQ(TakeCalls(), "called called ");
}

struct Tab {
    Linked<GameObject> Content;
    NotCloned<std::unique_ptr<int>> Count;
};

TEST_F(Objects, KeepWhatIsNotClonedWhenAListGrows) {
    std::vector<Tab> tabs(1);
    tabs[0].Count = std::make_unique<int>(5);
    // One more than the capacity forces the vector into new memory. It would copy elements whose
    // move might throw, and a copy loses Count, so the moves of both members have to be noexcept.
    tabs.resize(tabs.capacity() + 1);
    EXPECT_TRUE(tabs[0].Count);
}

class Unique : public Component {
public:
    Unique() = default;
    // Cloning needs the copy constructor. Without it, Instantiate fails as a whole rather than
    // giving an object that lacks a component.
    Unique(const Unique&) = delete;
};

TEST_F(Objects, AreNotClonedWithoutAllTheirComponents) {
    GameObject* const original = GameObject::Create("a");
    original->AddComponent<Unique>();
    EXPECT_THROW(Instantiate(original), InvalidOperationException);
}

void ExpectNear(Vector3 actual, Vector3 expected) {
    EXPECT_NEAR(actual.X, expected.X, 1e-5);
    EXPECT_NEAR(actual.Y, expected.Y, 1e-5);
    EXPECT_NEAR(actual.Z, expected.Z, 1e-5);
}

TEST_F(Objects, KeepTheirPlaceInTheWorldUnderANewParent) {
    Transform* const parent = GameObject::Create("parent")->GetTransform();
    parent->SetPosition({10, 0, 0});
    parent->SetRotation(Quaternion::AroundAxis({0, 0, 1}, 1.5707963f));
    parent->SetLocalScale({2, 2, 2});
    Transform* const child = GameObject::Create("child")->GetTransform();
    child->SetPosition({10, 4, 0});
    child->SetRotation(Quaternion::AroundAxis({1, 0, 0}, 1.5707963f));

    child->SetParent(parent);
    // The child lies (0, 4, 0) from the parent; undoing the quarter turn gives (4, 0, 0), and
    // halving for the scale gives (2, 0, 0).
    ExpectNear(child->LocalPosition(), {2, 0, 0});
    ExpectNear(child->LocalScale(), {0.5f, 0.5f, 0.5f});
    ExpectNear(child->Position(), {10, 4, 0});
    ExpectNear(child->Rotation() * Vector3{0, 1, 0}, {0, 0, 1});
    child->SetParent(nullptr);
    ExpectNear(child->LocalPosition(), {10, 4, 0});
    child->SetParent(parent, false);
    // With false, the local values stay and the world place changes: (10, 4, 0) is scaled to (20,
    // 8, 0), turned to (-8, 20, 0) and moved by 10 to (2, 20, 0).
    ExpectNear(child->Position(), {2, 20, 0});
    // The child is below the parent again, so this would close a loop in the hierarchy.
    EXPECT_THROW(parent->SetParent(child), InvalidOperationException);
}

TEST_F(Objects, GoWithTheirSceneUnlessTheySurvive) {
    SceneManager::Register("Home", [] { GameObject::Create("home"); });
    SceneManager::Register("Extra", [] { GameObject::Create("extra"); });
    const Ref<GameObject> ordinary = GameObject::Create("ordinary");
    const Ref<GameObject> survivor = GameObject::Create("survivor");
    survivor->SurviveSceneLoads();

    // Both loads wait for the next step and run in the order requested: Home displaces the
    // ordinary object, then Extra is added beside it. The other way round, Home would displace
    // Extra.
    const auto load = SceneManager::LoadScene("Home");
    SceneManager::LoadScene("Extra", LoadSceneMode::Additive);
    EXPECT_FALSE(load->IsDone());
    Loop.Step(0);
    EXPECT_TRUE(load->IsDone());
    EXPECT_FALSE(ordinary);
    EXPECT_TRUE(survivor);
    EXPECT_EQ(SceneManager::ActiveScene()->Name(), "Home");
    EXPECT_EQ(SceneManager::FindScene("Extra")->Objects().at(0)->Name(), "extra");
    // An unregistered name is refused at the call itself, not in the later frame.
    EXPECT_THROW(SceneManager::LoadScene("Nowhere"), ArgumentException);
}

/// Uses what lies below it from the first moment.
class Owner : public Component {
public:
    Ref<Witness> Owned;

private:
    void OnCreated() override {
        // Owned is assigned after this component has been added, so it can match here because
        // waking waits until the scene's function has finished.
        EXPECT_EQ(GetGameObject()->GetComponentInChildren<Witness>(), Owned);
        Owned->StartCoroutine(Work(Owned));
    }
    // Static and with its reference taken by value, so the coroutine's own frame holds what it
    // uses.
    static Routine Work(Ref<Witness> witness) {
        witness->Note("works");
        co_return;
    }
};

TEST_F(Objects, OfASceneWakeOnceTheyAreAllThere) {
    SceneManager::Register("Home", [] {
        auto* const owner = GameObject::Create("owner")->AddComponent<Owner>();
        owner->Owned = GameObject::Create("owned", owner->GetTransform())->AddComponent<Witness>();
    });
    SceneManager::LoadScene("Home");
    Loop.Step(0);
    // The coroutine's first part runs at once inside the owner's OnCreated, hence before the owned
    // object is told of its own creation.
    EXPECT_EQ(TakeCalls(), "owned.works owned.created owned.update owned.late ");
}

/// Moves another object away before that one has been told of its life.
class Stealing : public Component {
public:
    Linked<GameObject> Loot;

private:
    // In the clone, Loot is the clone's own c, which leaves b before its turn to be woken has
    // come. It must still be told of its creation, and just once.
    void OnCreated() override { Loot->GetTransform()->SetParent(nullptr); }
};

TEST_F(Objects, WakeAlsoWhenTheyAreMovedMeanwhile) {
    GameObject* const original = GameObject::CreateTemplate("a");
    GameObject* const below = GameObject::Create("b", original->GetTransform());
    GameObject* const loot = GameObject::Create("c", below->GetTransform());
    loot->AddComponent<Witness>();
    original->AddComponent<Stealing>()->Loot = loot;
    Instantiate(original);
    EXPECT_EQ(TakeCalls(), "c.created ");
}

// The loop has no end, so the argument lives in the coroutine's frame until the coroutine is
// destroyed from outside.
Routine Hold(std::shared_ptr<void> /*untilItEnds*/) {
    while (true)
        co_yield NextFrame;
}

TEST_F(Objects, WakeAlsoWhenTheyAreOnlyInactiveForAMoment) {
    auto* const panel = GameObject::Create("panel");
    auto* const button = GameObject::Create("button", panel->GetTransform());
    // A shared_ptr runs its deleter when the last owner goes, even if it holds a null pointer.
    // Here that serves as a hook on the end of the coroutine.
    std::shared_ptr<void> reopen(nullptr, [&](void*) {
        button->AddComponent<Witness>();
        panel->SetActive(true);
    });
    // Moved, so that the coroutine becomes the sole owner; a copy left here would delay the
    // deleter to the end of the test.
    panel->AddComponent<Witness>()->StartCoroutine(Hold(std::move(reopen)));
    TakeCalls();
    // This ends the coroutine, whose deleter adds a Witness to the button and reactivates the
    // panel while the deactivation is still under way. The button has to be woken all the same.
    panel->SetActive(false);
    EXPECT_EQ(TakeCalls(), "button.created ");
}

class Fleeting : public Component {
    // Shrinks the component list while it is being woken; a plain walk by index would skip the
    // Witness that moves up into the gap.
    void OnCreated() override { DestroyImmediate(this); }
};

TEST_F(Objects, WakeAlsoWhenThoseBeforeThemGoMeanwhile) {
    GameObject* const object = GameObject::Create("a");
    object->SetActive(false);
    object->AddComponent<Fleeting>();
    object->AddComponent<Witness>();
    object->SetActive(true);
    EXPECT_EQ(TakeCalls(), "a.created ");
}

class Refusing : public Component {
public:
    void OnCreated() override { DestroyImmediate(GetGameObject()); }
};

TEST_F(Objects, MayRefuseToSurviveTheirScene) {
    GameObject* const parent = GameObject::Create("parent");
    parent->SetActive(false);
    const Ref<GameObject> child = GameObject::Create("child", parent->GetTransform());
    child->AddComponent<Refusing>();
    // Surviving frees the child from its inactive parent and so wakes it; OnCreated then destroys
    // it before this call returns. The call must cope with losing its own object.
    child->SurviveSceneLoads();
    EXPECT_FALSE(child);
}

/// Lets go of another object's child when it is destroyed.
class Releasing : public Component {
public:
    void OnDestroyed() override { Child->GetTransform()->SetParent(nullptr); }

    Ref<GameObject> Child;
};

TEST_F(Objects, GoWithTheirSceneAlsoWhenTheyAreMovedMeanwhile) {
    SceneManager::Register("Home", [] {});
    // When a goes first, it lifts the child out of b while the scene is being cleared. The child,
    // now without a parent, still has to go with the scene.
    auto* const releasing = GameObject::Create("a")->AddComponent<Releasing>();
    releasing->Child = GameObject::Create("child", GameObject::Create("b")->GetTransform());
    releasing->Child->AddComponent<Witness>();
    TakeCalls();
    SceneManager::LoadScene("Home");
    Loop.Step(0);
    EXPECT_EQ(TakeCalls(), "child.destroyed ");
}

}  // namespace
}  // namespace Ostrel
