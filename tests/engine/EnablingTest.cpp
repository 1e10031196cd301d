/*
 * Follows one component while it is enabled, switched off along with its object and destroyed, and
 * checks which callbacks run and in what order. Diary appends a word per callback to a string;
 * after each change the test steps the loop and takes that string, leaving it empty for the next
 * frame.
 */
#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"

namespace Ostrel {
namespace {

class Diary : public Component {
public:
    void OnCreated() override { *Calls += "created "; }
    void OnEnabled() override { *Calls += "enabled "; }
    void OnStarted() override { *Calls += "started "; }
    void OnUpdate() override { *Calls += "update "; }
    void OnDisabled() override { *Calls += "disabled "; }
    void OnDestroyed() override { *Calls += "destroyed "; }

    // The clone shares this string with its original, so its calls can be read through the
    // original.
    std::shared_ptr<std::string> Calls = std::make_shared<std::string>();
};

TEST(Enabling, TellsAComponentOfEachChangeAndStartsItOnce) {
    FrameLoop loop;
    auto* const original = GameObject::CreateTemplate("Diary")->AddComponent<Diary>();
    original->SetEnabled(false);
    Diary* const diary = Instantiate(original);
    const auto callsInAFrame = [&] {
        loop.Step(0.01);
        return std::exchange(*original->Calls, {});
    };
    EXPECT_EQ(callsInAFrame(), "created ");
    diary->SetEnabled(true);
    EXPECT_EQ(callsInAFrame(), "enabled started update ");
    diary->GetGameObject()->SetActive(false);
    EXPECT_EQ(callsInAFrame(), "disabled ");
    EXPECT_EQ(FindComponent<Diary>(), nullptr);
    EXPECT_EQ(FindComponents<Diary>(true), std::vector{diary});
    diary->GetGameObject()->SetActive(true);
    // Destruction waits for the frame: the object still gets its update first, and no second
    // "started".
    Destroy(diary->GetGameObject());
    EXPECT_EQ(callsInAFrame(), "enabled update disabled destroyed ");
}

}  // namespace
}  // namespace Ostrel
