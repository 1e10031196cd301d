/*
 * Registers factories in the asset catalog for the looks of abilities, character events, status
 * effects and raid boss behaviours. A data asset does not hold its timelines and templates; it
 * holds references made of a bundle and a name, which Add returns as it registers the matching
 * factory. The functions that return a Dress or a MakeTimeline only capture colours and sizes by
 * value, and the objects are built when the catalog runs the factory. Data is copied on
 * registration, so it must be complete by then.
 */
#include "game/features/battle-view/looks/Effects.h"

#include <fmt/format.h>
#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "data/ColorType.h"
#include "data/GameObjectDataRef.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/TimelineAssetDataRef.h"
#include "data/presentation/BattleVfxData.h"
#include "data/presentation/FadeSettingsAsset.h"
#include "data/presentation/MoodVfx.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/Ease.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/AssetRecipe.h"
#include "engine/math/Color.h"
#include "engine/math/Gradient.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/objects/Wired.h"
#include "engine/rendering/LineRenderer.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Shader.h"
#include "engine/rendering/SortingGroup.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/ui/SortingLayer.h"
#include "game/features/battle-view/effects/BattlePowerMoveGroupSorter.h"
#include "game/features/battle-view/effects/StatusEffectVfx.h"
#include "game/features/battle-view/looks/EffectTimelines.h"
#include "game/features/battle-view/stage/RaidbossBehaviourData.h"
#include "game/services/graphics/scene/LayerOrderingByZPositionComponent.h"
#include "game/ui/timelines/VfxClips.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/theme/Theme.h"
#include "support/text/LetterCase.h"

namespace Havrel {

namespace {

using Where = BattleVfxData::VfxTargetType;
using Behaviour = BattleAbilityVfxData::VfxBehaviourType;
using MakeTimeline = std::function<std::shared_ptr<TimelineAsset>()>;
using Dress = std::function<void(const Prop&)>;

// Used both to register and to refer, so that a reference names the bundle its asset was put in.
constexpr const char* Bundle = "effects";

/// Shows a material's intensity, which no shader reads, as the alpha of its sprite.
class IntensityAsAlpha final : public Component {
public:
    Wired<SpriteRenderer> Shown;

    // Copies the value on each late update, so whatever changes the material's intensity also
    // fades the sprite. Shown must be wired and have a shared material by then.
    void OnLateUpdate() override { Shown->SetAlpha(Shown->SharedMaterial()->GetFloat("_Intensity")); }
};

// Builds the reference from the name alone, for example "effects:spawn", without looking in the
// catalog. It may therefore be made before the asset is registered, but a misspelt name goes
// unnoticed here.
template <class DataRef>
std::shared_ptr<const DataRef> Reference(const std::string& name) {
    const auto reference = std::make_shared<DataRef>();
    reference->Guid = fmt::format("{}:{}", Bundle, name);
    reference->AssetName = name;
    reference->BundleName = Bundle;
    return reference;
}

// Registers the factory and returns a reference to the same name, so the two cannot drift apart.
// The recipe is ignored: these assets take no options.
template <class DataRef>
std::shared_ptr<const DataRef> Add(const std::string& name, std::function<Asset()> make) {
    AssetCatalog::Add(Bundle, name, [make](const AssetRecipe&) { return make(); });
    return Reference<DataRef>(name);
}

// The suffix keeps the timeline apart from the data asset of the same name, as with
// "strike-timeline" and "strike" in one bundle.
BattleVfxData::Timeline AddTimeline(const std::string& name, const MakeTimeline& make) {
    return Add<TimelineAssetDataRef>(name + "-timeline", make);
}

BattleVfxData::Effect AddTemplate(const std::string& name, const Dress& dress) {
    return Add<GameObjectDataRef>(name, [name, dress] {
        const Prop root = Prop::Template(name).Sorted(SortingLayer::Ui, 100);
        root.Get<BattlePowerMoveGroupSorter>()->Group = root.Get<SortingGroup>();
        // Dressing comes after the default sorting, so that a dress such as Dusk can call Sorted
        // again with a layer of its own.
        dress(root);
        return static_cast<GameObject*>(root);
    });
}

// Takes the data by value and keeps a copy in the factory. Each run makes a new object from that
// copy, so changes to one made asset do not reach the next.
template <class Data>
void AddData(const std::string& name, Data data) {
    data.FriendlyName = name;
    AssetCatalog::Add(Bundle, name, [data](const AssetRecipe&) { return std::make_shared<Data>(data); });
}

// Size scales the shapes and also the third Scatter argument, which is 3.5 * 2.2 = 7.7 for a size
// of 2.2. Burst and ring both end invisible, the one at scale 0 and the other at alpha 0.
Dress Explosion(Color color, float size) {
    return [=](const Prop& root) {
        const Prop burst = root.Shine("burst", {size, size}, color);
        const Prop ring = root.Shine("ring", {size, size}, color);
        root.Sparks("spark", Scatter(color, 16, 3.5f * size, 0.7f));
        root.Plays(ClipBuilder("Burst", 0.4f)
                       .Scale(burst, {0.4f, 1.1f, 0.7f, 0})
                       .Scale(ring, {0.2f, 1.4f}, {.Ease = Ease::Out})
                       .Alpha(ring, {1, 0}));
    };
}

// The reverse of an explosion: the ring shrinks to nothing while it fades in. Its 0.35 seconds
// match the charge clips of the shot and blast timelines.
Dress Gathering(Color color) {
    return [=](const Prop& root) {
        const Prop ring = root.Shine("ring", {2.4f, 2.4f}, color);
        const Prop glow = root.Shine("glow", {2, 2}, color);
        root.Plays(
            ClipBuilder("Gather", 0.35f).Scale(ring, {1, 0}).Alpha(ring, {0, 1}).Scale(glow, {0, 1, 0}));
    };
}

// Plays no clip of its own; the travel comes from the projectile or firearm clip in the timeline
// it is paired with.
Dress Comet(Color color) {
    return [=](const Prop& root) {
        root.Sparks("glow", Trail(color, 1.1f), 0);
        root.Shine("glow", {1.8f, 1.8f}, color, 1);
        root.Shine("glow", {0.9f, 0.9f}, Color::White(), 2);
    };
}

Dress Lightning(Color color) {
    return [=](const Prop& root) {
        // Draws the same zigzag three times, from a wide faint line to a thin white core, which
        // gives a glow with additive blending.
        for (const auto& [width, tint] :
             {std::pair(0.6f, color.WithAlpha(0.35f)), {0.3f, color}, {0.11f, Color::White()}}) {
            auto* const line = root.Child("Line").Get<LineRenderer>();
            // The points are relative to the line's own object, so the bolt follows its position
            // and turn. Its far end lies at the beam clip's constant, which ties the drawn length
            // to that clip.
            line->IsInWorld = false;
            line->Points = {{},
                            {0.2f, 0, 1},
                            {-0.25f, 0, 1.9f},
                            {0.25f, 0, 3},
                            {-0.15f, 0, 4},
                            {0, 0, BeamClip::StartSizeXMultiplier}};
            line->Width = width;
            line->Colors = Gradient::Between(tint, tint);
            line->SetSharedMaterial(std::make_shared<Material>(Shader::Additive));
        }
    };
}

Dress Blessing(Color color, std::string icon) {
    return [=](const Prop& root) {
        const Prop glow = root.Shine("glow", {3, 3}, color);
        root.Sparks("spark", Rising(color, 36, 0.7f)).At({0, -0.5f});
        ClipBuilder clip("Bless", 0.65f);
        clip.Alpha(glow, {0, 0.9f, 0});
        // Status effects pass an empty icon and get glow and sparks only, since their icons come
        // from a template of their own.
        if (!icon.empty()) {
            const Prop mark =
                root.Picture("Mark", fmt::format("icon {} border=#0A0D20", icon), {0.9f, 0.9f}, color, 2);
            clip.Position(mark, {{}, {0, 0.8f}}, {.Ease = Ease::Out}).Alpha(mark, {0, 1, 1, 0});
        }
        root.Plays(clip);
    };
}

void Dusk(const Prop& root) {
    auto* const veil = root.Sorted(SortingLayer::Background, 10)
                           .Picture("Veil", "panel fill=#FFFFFF radius=1", {90, 90}, Color::Hex(0x140826))
                           .Get<SpriteRenderer>();
    // The veil needs a material of its own before the intensity is set; otherwise the value would
    // go to a material that other sprites may share. MoodVfx and IntensityAsAlpha below both work
    // on this renderer.
    veil->SetSharedMaterial(std::make_shared<Material>());
    veil->SharedMaterial()->SetFloat("_Intensity", 0.7f);
    root.Get<MoodVfx>()->Renderers = {veil};
    root.Get<IntensityAsAlpha>()->Shown = veil;
}

// Uses the same assets for player and enemy and for primary and secondary use. Registers the
// timeline and the templates for cast, impact and source under names derived from `name`, but
// returns the data unregistered so that the caller can still adjust it before AddData copies it.
BattleAbilityVfxData Attack(const std::string& name, Color color, const MakeTimeline& timeline,
                            const Dress& cast, float size) {
    BattleAbilityVfxData data;
    data.TimelineSequence = data.SecondaryTimelineSequence = AddTimeline(name, timeline);
    data.CastVfxPlayer = data.CastVfxEnemy = data.SecondaryCastVfxPlayer = data.SecondaryCastVfxEnemy =
        AddTemplate(name + "-cast", cast);
    data.ImpactVfxPlayer = data.ImpactVfxEnemy = data.SecondaryImpactVfxPlayer =
        data.SecondaryImpactVfxEnemy = AddTemplate(name + "-impact", Explosion(color, size));
    data.SourceVfxPlayer = data.SourceVfxEnemy = data.SecondarySourceVfxPlayer =
        data.SecondarySourceVfxEnemy = AddTemplate(name + "-source", Gathering(color));
    data.CameraSource = BattleAbilityVfxData::VfxSourceType::Portrait;
    data.PlayerTarget = Where::PuppetChest;
    data.ProjectileDelay = 0.1f;
    data.HigherBoundRotationRandomness = 40;
    return data;
}

void AddAbilities() {
    for (const ColorType color :
         {ColorType::Blue, ColorType::Green, ColorType::Purple, ColorType::Red, ColorType::Yellow}) {
        const std::string name = "attack-" + ToLower(ToString(color));
        AddData(name, Attack(name, GemColor(color), ShotTimeline, Comet(GemColor(color)), 2.2f));
    }
    const Color fire = Color::Hex(0xFF8A2B);
    const Color ice = Color::Hex(0x6FD6FF);
    AddData("strike", Attack("strike", Theme::Accent, ShotTimeline, Comet(Theme::Accent), 3.4f));
    AddData("bolt", Attack("bolt", ice, BeamTimeline, Lightning(ice), 3));

    auto ricochet = Attack("ricochet", Theme::Good, RicochetTimeline, Comet(Theme::Good), 2.6f);
    // Has to be set before AddData, which stores a copy.
    ricochet.BehaviourType = Behaviour::Ricochet;
    AddData("ricochet", ricochet);

    const auto fade = std::make_shared<FadeSettingsAsset>();
    fade->FadeInCurve = Gentle();
    fade->FadeOutCurve = Through({1, 0});
    fade->FadeInDuration = fade->FadeOutDuration = 0.3f;
    auto burst = Attack("burst", fire, BlastTimeline, Comet(fire), 2.6f);
    burst.BehaviourType = Behaviour::Aoe;
    burst.AoeCastTarget = burst.AoeImpactPlayerTarget = Where::AllRows;
    burst.EnemyTarget = burst.AoeImpactEnemyTarget = BattleAbilityVfxData::VfxUiTargetType::AllPortraits;
    burst.UseCharacterTargetForAOEImpact = true;
    // The area gets an explosion of size 7 beside the 2.6 of each single impact. In the blast
    // timeline it starts at 0.55, slightly ahead of the single impacts at 0.6.
    burst.AoeVfxPlayerAsset = burst.AoeVfxEnemyAsset = AddTemplate("burst-area", Explosion(fire, 7));
    burst.GlobalMoodVfxAsset = AddTemplate("dusk", Dusk);
    burst.GlobalMoodFadeInfo = fade;
    burst.IsStaticMood = true;
    AddData("burst", burst);
}

// Without `onStage`, the stage plays the same 0.3 second pause as the UI. The UI gets the pause
// even when `onStage` is given, so tints such as the one of "death" show on the stage only.
void AddCharacterEvent(const std::string& name, const Dress& particles, const MakeTimeline& onStage = {}) {
    const MakeTimeline plain = [] { return Pause(0.3f); };
    BattleCharacterVfxData data;
    data.SceneTargetType = Where::PuppetChest;
    data.UiTimelineSequence = AddTimeline(name + "-ui", [plain] { return WithParticles(plain()); });
    // An empty std::function tests as false, which selects the pause. The timeline is made anew on
    // each run because WithParticles adds a track to the one it receives.
    data.SceneTimelineSequence =
        AddTimeline(name, [make = onStage ? onStage : plain] { return WithParticles(make()); });
    data.ParticlesVfxSceneAsset = data.ParticlesVfxUiAsset = AddTemplate(name + "-particles", particles);
    AddData(name, data);
}

MakeTimeline Fading(Color from, Color to) {
    return [=] { return Tinting("Fade", from, to); };
}

void AddCharacterEvents() {
    // White with no alpha, so that fading to or from white changes nothing but the opacity.
    const Color unseen = Color::White().WithAlpha(0);
    const Color violet = Color::Hex(0xB98CFF);
    AddCharacterEvent("death", Explosion(Color::Hex(0xD8DEFF), 3.2f),
                      Fading(Color::White(), Color::Hex(0x6A5CFF, 0)));
    AddCharacterEvent("spawn", Explosion(violet, 3), Fading(unseen, Color::White()));
    AddCharacterEvent("transform-in", Explosion(violet, 3.5f));
    AddCharacterEvent("transform-out", Gathering(violet));
    AddCharacterEvent("resurrect", Blessing(Color::Hex(0xFFF2B0), "heart-pulse"),
                      Fading(unseen, Color::White()));
    AddCharacterEvent("heal", Blessing(Theme::Good, "heart"));
    AddCharacterEvent("armor", Blessing(Theme::Info, "shield"));
    AddCharacterEvent("charge", Blessing(Theme::Accent, "bolt"));
    AddCharacterEvent("taunt", Blessing(Theme::Warning, "bullhorn"));
    AddCharacterEvent("stealth", Blessing(violet, "eye-off"));
    AddCharacterEvent("group-bonus", Blessing(Theme::Accent, "account-multiple"));
    AddCharacterEvent("passive", Blessing(Theme::Info, "sparkle"));

    // These have no particles. Deactivating ends on the tint that reactivating starts from, so the
    // two join without a jump in colour.
    const std::pair<std::string, MakeTimeline> actions[] = {
        {"enemy-hit", [] { return Pause(0.08f); }},
        {"enemy-fade-in", Fading(unseen, Color::White())},
        {"enemy-deactivate", Fading(Color::White(), Dormant)},
        {"enemy-reactivate", Fading(Dormant, Color::White())}};
    for (const auto& [name, timeline] : actions) {
        EnemyActionVfxData data;
        data.TimelineSequence = AddTimeline(name, timeline);
        AddData(name, data);
    }
}

void AddStatus(const std::string& name, Color color) {
    BattleStatusEffectVfxData data;
    data.ParticleSystemSceneTargetType = Where::PuppetChest;
    data.IconSceneTargetType = Where::PuppetHead;
    data.SceneTimelineSequence = data.UiTimelineSequence = AddTimeline(name, StatusTimeline);
    data.ParticlesVfxSceneAsset = data.ParticlesVfxUiAsset =
        AddTemplate(name + "-particles", Blessing(color, {}));
    data.IconVfxAsset = AddTemplate(name + "-icon", [](const Prop& root) {
        // The name "Icon" must stay as it is, because the clips in StatusTimeline find the picture
        // by it. It starts transparent until they raise its alpha, and order 110 lies above the
        // 100 that AddTemplate gives the particles.
        root.Sorted(SortingLayer::Ui, 110).Get<StatusEffectVfx>()->Icon =
            root.Picture("Icon", {}, {0.8f, 0.8f}, Color::White().WithAlpha(0)).Get<SpriteRenderer>();
    });
    AddData(name, data);
}

void AddLingering(const std::string& name, Color color) {
    // The particles are laid out in stage units, so the UI template is enlarged by this factor
    // while the scene template keeps its size.
    constexpr float CanvasUnits = 130;  // to a unit of the stage
    BattleLingeringStatusEffectVfxData data;
    data.SceneTargetType = Where::PuppetChest;
    data.VfxSceneAsset = AddTemplate(name + "-scene", [color](const Prop& root) {
        // Order 1 lies just above the figures, which BuildFigure puts at 0 in the same layer.
        root.Sorted(SortingLayer::Characters, 1).Sparks("glow", Rising(color, 7, 0.45f));
        root.Get<LingeringVfxLayerOrderingComponent>();
    });
    data.VfxUiAsset = AddTemplate(name + "-ui", [color](const Prop& root) {
        root.Sparks("glow", Rising(color, 7, 0.45f))
            .Get<Transform>()
            ->SetLocalScale(Vector3::One() * CanvasUnits);
    });
    AddData(name, data);
}

void AddRaidBehaviours() {
    using enum RaidbossBehaviourKind;
    // Both names are registered later, by AddCharacterEvents. That works because a reference only
    // records the name, but renaming either event means changing it here too.
    const RaidbossBehaviourData::PartEffects effects{Reference<ScriptableObjectDataRef>("spawn"),
                                                     {Reference<ScriptableObjectDataRef>("death")}};
    constexpr std::pair<const char*, RaidbossBehaviourKind> kinds[] = {{"common", Common},
                                                                       {"morvokh", Morvokh},
                                                                       {"morvokh-clones", MorvokhPhase3},
                                                                       {"wyssandra", WyssandraEpic},
                                                                       {"drumaxis", Drumaxis}};
    for (const auto& [name, kind] : kinds) {
        RaidbossBehaviourData data;
        data.Kind = kind;
        data.OfMainPart = data.OfClones = effects;
        // Goes to the catalog directly because AddData would put it in the "effects" bundle.
        AssetCatalog::Add("raids", name, [data](const AssetRecipe&) {
            return std::make_shared<RaidbossBehaviourData>(data);
        });
    }
}

}  // namespace

// The order of these calls does not matter for references between assets, as long as all of them
// have run before the catalog resolves one.
void RegisterEffects() {
    AddRaidBehaviours();
    AddAbilities();
    AddCharacterEvents();
    AddStatus("buff", Theme::Good);
    AddStatus("debuff", Theme::Bad);
    AddLingering("poisoned", Color::Hex(0x8FE03C));
    AddLingering("dazed", Color::Hex(0xFFD95E));
}

}  // namespace Havrel
