/*
 * Covers small widgets and helpers that need little setup of their own. One test builds a table of
 * widget templates and shows them in a gallery; the others follow object references, image effects
 * and a single animation clip through time. Each of these first brings the object into its working
 * state and then takes something away, by unloading or disabling, to see what is left.
 */
#include <gmock/gmock.h>

#include "engine/loop/Coroutine.h"
#include "game/ui/widgets/animation/AnimationUtils.h"
#include "game/ui/widgets/animation/SafeAnimator.h"
#include "game/ui/widgets/assets/BundledReferenceRegistry.h"
#include "game/ui/widgets/assets/DataSerializerUtil.h"
#include "game/ui/widgets/basic/BottomNavigationBarButtonComponent.h"
#include "game/ui/widgets/basic/ButtonGroup.h"
#include "game/ui/widgets/basic/DiscountComponent.h"
#include "game/ui/widgets/basic/ObjectComponent.h"
#include "game/ui/widgets/basic/SpriteComponent.h"
#include "game/ui/widgets/carousels/CarouselRadioButton.h"
#include "game/ui/widgets/characters/RoleDescriptionComponent.h"
#include "game/ui/widgets/characters/RolesComponent.h"
#include "game/ui/widgets/effects/ImageColorTweaker.h"
#include "game/ui/widgets/effects/RotateImageUI.h"
#include "game/ui/widgets/effects/SpriteRendererGrayscaleToggleComponent.h"
#include "game/ui/widgets/layout/CoreUtil.h"
#include "game/ui/widgets/tooltips/InspectableItemBasic.h"
#include "game/ui/widgets/tooltips/InspectableItemBattleItem.h"
#include "game/ui/widgets/tooltips/InspectableItemBattleViewBattleItem.h"
#include "tests/game/ui/widgets/kit/Gallery.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using testing::Contains;
using testing::HasSubstr;

class SmallWidgets : public testing::Test, public Stage {};

TEST(WidgetTemplates, ThatNoOtherTestShowsAreWhole) {
    // Each row pairs a name with the function that builds the widget. The two are matched by hand,
    // so a new row must name the same type twice.
    const TemplateRow rows[] = {
        {"", "BottomNavigationBarButtonComponent", Built<BottomNavigationBarButtonComponent>},
        {"", "ButtonGroup", Built<ButtonGroup>},
        {"", "DiscountComponent", Built<DiscountComponent>},
        {"", "SpriteComponent", Built<SpriteComponent>},
        {"", "CarouselRadioButton", Built<CarouselRadioButton>},
        {"", "RoleDescriptionComponent", Built<RoleDescriptionComponent>},
        {"", "RolesComponent", Built<RolesComponent>},
        {"", "InspectableItemBasic", Built<InspectableItemBasic>},
        {"", "InspectableItemBattleItem", Built<InspectableItemBattleItem>},
        {"", "InspectableItemBattleViewBattleItem", Built<InspectableItemBattleViewBattleItem>}};
    ShowInGallery(rows);
}

TEST_F(SmallWidgets, ARegistryHandsOutClonesOnceItsTemplateIsThere) {
    const TemplateRow rows[] = {{"test/registry", "Thing", Built<ObjectComponent>}};
    // Has to come before the references are loaded. Only "Thing" is registered, so "Nothing" has
    // no template to find.
    RegisterTemplates(rows);
    const GameObjectBundledRef thing("Thing", "test/registry");
    const GameObjectBundledRef missing("Nothing", "test/registry");
    BundledReferenceRegistry<> registry;
    // Loading the same reference twice is allowed. Until the load has finished, the registry hands
    // out nothing for it.
    for (const auto& reference : {thing, thing, missing})
        registry.LoadReference(reference);
    EXPECT_FALSE(registry.GetBundledRefObject(thing));
    Finish(thing.Load());
    Finish(missing.Load());
    const auto first = registry.GetBundledRefObject(thing);
    // Unload gives up the clone but not the ability to make one: the next request returns a
    // different object, without another LoadReference.
    registry.Unload();
    const auto second = registry.GetBundledRefObject(thing);
    EXPECT_TRUE(first && second && first != second);
    // A failed load leaves the reference empty and logs an error with the asset's name, while the
    // other reference goes on working.
    EXPECT_FALSE(registry.GetBundledRefObject(missing));
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("Bundled Reference AssetName: [Nothing]")));
}

TEST_F(SmallWidgets, AnImageIsTintedAndTurnedOnlyWhileThatIsEnabled) {
    GameObject& object = *GameObject::CreateRect("Image", &Page());
    Image& image = *object.AddComponent<Image>();
    image.SetColor(Color::Red());
    auto& tweaker = *object.AddComponent<ImageColorTweaker>();
    tweaker.Tint = Color::White().WithAlpha(0.5f);
    object.AddComponent<RotateImageUI>()->RotationPerSeconds = 0.5f;
    Player.Wait(0.5);
    // The tint is multiplied with the image's own colour: red times white at half alpha is red at
    // half alpha.
    EXPECT_EQ(image.GetColor(), Color::Red().WithAlpha(0.5f));
    // The speed is in turns per second: 0.5 turns for 0.5 s make a quarter turn, 90 degrees.
    EXPECT_NEAR(object.GetTransform()->LocalEulerAngles().Z, 90, 0.1);
    // The old colour must be back at once, since no frame runs before the check.
    tweaker.SetEnabled(false);
    EXPECT_EQ(image.GetColor(), Color::Red());
}

TEST_F(SmallWidgets, ASingleClipEndsWhenItsAnimatorIsSwitchedOff) {
    auto* const animator = GameObject::Create("Figure")->AddComponent<Animator>();
    animator->SetController(Switch("Normal"));
    // The controller is made with "Normal" only, so this trigger is one it does not have. The call
    // must leave the animator usable for the clip below.
    SafeAnimator(animator).SetTrigger("Unknown");
    // Started through RuntimeHook and not on the animator, so the routine has to notice for itself
    // that the animator was disabled.
    const auto play =
        RuntimeHook::StartCoroutine(AnimationUtils::SimplePlay(animator, ClipBuilder("Long", 10)));
    Player.Wait(0.5);
    EXPECT_TRUE(play->IsRunning());
    animator->SetEnabled(false);
    // The clip lasts 10 s and only about half a second has passed, so an end within these three
    // frames can only come from disabling the animator.
    Player.Step(3);
    EXPECT_FALSE(play->IsRunning());
}

}  // namespace
}  // namespace Havrel
