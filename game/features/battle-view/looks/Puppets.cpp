/*
 * Builds battle figures from asset recipes, as the catalog kinds "puppet" and "boss". Both go
 * through BuildPuppet, which reads the figure's name from the recipe and has BuildFigure assemble
 * the objects and wire up an EnemyInstance. A boss is such a puppet with a raid boss component on
 * the same root, whose list of parts starts with the puppet itself. Options of the recipe choose
 * the body, the boss class and an intro.
 */
#include "game/features/battle-view/looks/Puppets.h"

#include <memory>
#include <string>
#include <string_view>

#include "core/errors/Errors.h"
#include "data/presentation/CharacterBodyTypeSettings.h"
#include "data/presentation/CharacterBodyTypeViewScaler.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ControllerBuilder.h"
#include "engine/animation/Ease.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/AssetRecipe.h"
#include "engine/math/Color.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Shader.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/SortingLayer.h"
#include "game/features/battle-view/looks/EffectTimelines.h"
#include "game/features/battle-view/stage/AbstractRaidBossInstance.h"
#include "game/features/battle-view/stage/EnemyInstance.h"
#include "game/features/battle-view/stage/MorvokhPhase3IntroEventReceiver.h"
#include "game/features/battle-view/stage/RaidBossInstances.h"
#include "game/ui/widgets/animation/SimpleTimelineComponent.h"
#include "game/ui/widgets/builder/Prop.h"

namespace Havrel {

namespace {

// The base layer holds idle, stun and death. Hits have a second layer, so a flash can play over
// any of these and then return to "Calm" without disturbing them.
std::shared_ptr<const AnimatorController> Motions() {
    const auto hit = ClipBuilder("Hit", 0.25f)
                         .MaterialValue(Itself, std::string(ShaderProperty::Flash), {0.9f, 0})
                         .Offset(Itself, {{}, {0.09f, 0.08f}, {-0.06f, 0.03f}, {}});
    const auto stunned = ClipBuilder("Stunned", 1.2f).Turn(Itself, {-5, 5, -5}).Loop();
    return ControllerBuilder()
        .State(ClipBuilder("Idle", 1.9f).Stretch(Itself, {{1, 1, 1}, {0.985f, 1.03f, 1}, {1, 1, 1}}).Loop())
        .GoFromAny("Idle", {When::Triggered("toIdle")})
        .GoFromAny("Idle", {When::Triggered("toStunEnd")}, 0.2f)
        .On("toStunStart", stunned)
        .On("toDeath", ClipBuilder("Death", 0.5f).Turn(Itself, {0, -16}, {.Ease = Ease::Out}))
        .GoFromAny("Death", {When::Triggered("toDefeated")})
        .Layer("Reactions")
        .State("Calm")
        .On("toHit", hit, "Calm");
}

// Nests root, Pose and Model. Timelines move the pose while the animator moves the model, so an
// attack's scaling and the idle stretch add up instead of overwriting each other. The height only
// places the target points and does not resize the figure: with 2, the head is at 1.6 and the
// chest at 0.96.
EnemyInstance* BuildFigure(const Prop& root, std::shared_ptr<const Sprite> figure, float height) {
    const Prop pose = root.Sorted(SortingLayer::Characters, 0).Child("Pose");
    const Prop model = pose.Picture("Model", {}, {});
    model.Get<SpriteRenderer>()->SetSprite(std::move(figure));
    model.Get<Animator>()->SetController(Motions());

    auto* const enemy = root.Get<EnemyInstance>();
    enemy->Animated = static_cast<GameObject*>(pose);
    enemy->ModelAnimator = model.Get<Animator>();
    enemy->SpriteRenderers = {model.Get<SpriteRenderer>()};
    enemy->CharacterOrdering = root.Get<CharacterLayerOrderingComponent>();
    enemy->TimelineComponent = root.Get<SimpleTimelineComponent>();
    // Needs both the component and the pose assigned above.
    enemy->TimelineComponent->Animated = enemy->Animated;
    enemy->VfxTargetFloor = root.Child("Floor").Get<Transform>();
    enemy->VfxTargetHead = root.Child("Head", {0, 0.8f * height}).Get<Transform>();
    enemy->VfxTargetChest = enemy->VfxSourcePowerMove =
        root.Child("Chest", {0, 0.48f * height}).Get<Transform>();
    enemy->VfxTargetSelection = enemy->VfxTargetChest;
    enemy->PreAttackTimeline = Posing(ClipBuilder("PreAttack", 0.2f).Scale(Itself, {1.03f, 1.07f}));
    // Ends at scale 1, which brings the pose back to its natural size after the attack.
    enemy->PostAttackTimeline = Posing(ClipBuilder("PostAttack", 0.2f).Scale(Itself, {1.03f, 1}));
    return enemy;
}

Prop BuildPuppet(const AssetRecipe& recipe, CharacterBodyType body) {
    const auto words = recipe.Words();
    // The single word is the name of the sibling sprite, so none or several words are an error.
    if (words.size() != 1) throw FormatException("A puppet names one figure.");
    const auto figure = recipe.Sibling<Sprite>(words.front());
    const Prop root = Prop::Template(std::string(recipe.Name()));
    // Equipment counts as half as high as the rest, which halves the heights of its target points.
    // A gigantic boss also uses 2 here.
    BuildFigure(root, figure, body == CharacterBodyType::Equipment ? 1 : 2);
    root.Get<CharacterBodyTypeViewScaler>()->CharacterBodyType = body;
    return root;
}

Asset MakePuppet(const AssetRecipe& recipe) {
    using enum CharacterBodyType;
    // An unknown body is not an error; it ends up as AthleticMale, just like "usual".
    const std::string_view body = recipe.Option("body").value_or("usual");
    return static_cast<GameObject*>(BuildPuppet(recipe, body == "big"         ? VeryBig
                                                        : body == "small"     ? Homunculus
                                                        : body == "equipment" ? Equipment
                                                                              : AthleticMale));
}

AbstractRaidBossInstance* BuildDrumaxis(const Prop& root) {
    auto* const boss = root.Get<DrumaxisRaidBossInstance>();
    // Each arm is a complete figure with its own EnemyInstance and animator, so it can be targeted
    // and animated apart from the body.
    for (const float side : {-1.3f, 1.3f})
        boss->PartInstances.push_back(
            BuildFigure(root.Child("Arm", {side, 0}),
                        SharedSprite("item object icon=glove color=#FFB42A units=1 pivot=0.5x0"), 1));
    // The front is still the arm at -1.3 here, because MakeBoss puts the body before it only
    // afterwards.
    boss->PartInstances.front()->SpriteRenderers.front()->FlipX = true;
    // All slots share this one timeline object, so a change to it would show in every intro.
    boss->IntroTimelines.fill(
        Posing(ClipBuilder("Intro", 0.6f).Scale(Itself, {0, 1}, {.Ease = Ease::OutBack})));
    boss->ArmsDeathTimeline = Tinting("Death", Color::White(), Color::White().WithAlpha(0));
    boss->DeactivatePartTimeline = Tinting("Deactivate", Color::White(), Dormant);
    boss->ActivatePartTimeline = Tinting("Activate", Dormant, Color::White());
    return boss;
}

/// Power gathers around a boss before it splits.
void AddGathering(const Prop& root) {
    constexpr Color Violet = Color::Hex(0xB47BFF);
    const Prop intro = root.Child("Intro", {0, 1});
    const Prop ring = intro.Shine("ring", {2, 2}, Violet, 1);
    const Prop sparks = intro.Sparks("spark", Rising(Violet, 30, 0.8f));
    intro.Get<MorvokhPhase3IntroEventReceiver>()->ObjectsToModify = {static_cast<GameObject*>(ring),
                                                                     static_cast<GameObject*>(sparks)};
    // The callback belongs to the receiver on the same object that plays the clip. It runs after
    // the 1.2 seconds in which the ring shrinks from 1.3 to 0.1.
    intro.Plays(ClipBuilder("Gather", 1.2f)
                    .Scale(static_cast<GameObject*>(ring), {1.3f, 0.1f}, {.Ease = Ease::In})
                    .Then(&MorvokhPhase3IntroEventReceiver::OnIntroductionDone));
}

// The named classes derive from CommonRaidbossInstance, so the timelines are set in one place. An
// unknown `acts` gets the common class.
AbstractRaidBossInstance* BuildOnePart(const Prop& root, std::string_view acts) {
    CommonRaidbossInstance* const boss = acts == "morvokh"     ? root.Get<MorvokhRaidBossInstance>()
                                         : acts == "wyssandra" ? root.Get<WyssandraEpicRaidBossInstance>()
                                                               : root.Get<CommonRaidbossInstance>();
    boss->DeactivateTimeline = Tinting("Deactivate", Color::White(), Dormant);
    boss->ActivateTimeline = Tinting("Activate", Dormant, Color::White());
    return boss;
}

Asset MakeBoss(const AssetRecipe& recipe) {
    const Prop root = BuildPuppet(recipe, CharacterBodyType::Gigantic);
    const std::string_view acts = recipe.Option("acts").value_or("common");
    AbstractRaidBossInstance* const boss =
        acts == "drumaxis" ? BuildDrumaxis(root) : BuildOnePart(root, acts);
    // Independent of `acts`, so any boss can have this intro.
    if (recipe.Option("intro") == "gathering") AddGathering(root);
    // The body goes in first, ahead of parts already added. Drumaxis thus has the body at 0 and
    // its arms at 1 and 2, while BuildOnePart adds no parts, which leaves the body alone.
    boss->PartInstances.insert(boss->PartInstances.begin(), root.Get<EnemyInstance>());
    boss->BossAnimator = root.Get<EnemyInstance>()->ModelAnimator;
    return boss;
}

}  // namespace

void RegisterPuppets() {
    AssetCatalog::AddKind("puppet", MakePuppet);
    AssetCatalog::AddKind("boss", MakeBoss);
}

}  // namespace Havrel
