/*
 * Builds and plays the banner that sweeps across the screen when a power move or synergy is cast.
 * Build lays out a tilted band with a fixed number of strips, a title plate and two mirrored
 * clips, one for each entrance. PlayVfx then loads the casters' portraits, fills as many strips as
 * there are casters and runs the chosen clip to its end. While it runs, the clip calls back into
 * the component to shake the scene and to report the soft completion, so the scene and handler
 * have to be stored before it starts.
 */
#include "game/features/battle-view/stage/PowerMovesBannerVfx.h"

#include <memory>
#include <string_view>

#include "client-kit/assets/AssetType.h"
#include "client-kit/assets/BundledReference.h"
#include "data/SpriteDataRef.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/ShakeSettingsAsset.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "data/presentation/timelines/BattleShakeable.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/Ease.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/SortingLayer.h"
#include "engine/ui/layout/Align.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "support/collections/Empty.h"

namespace Havrel {

namespace {

constexpr float StripHeight = 330;
constexpr float EdgeHeight = 26;
/// By the intensity that the clip asks for.
constexpr float ShakeIntensities[] = {0.5f, 1, 1.5f};

// Both Build and PlayVfx name the clips through this, so that the name played is one that was
// built.
const char* ClipOf(PowerMovesBannerVfx::Entrance entrance) {
    return entrance == PowerMovesBannerVfx::Entrance::FromTheLeft ? "FromTheLeft" : "FromTheRight";
}

/// Streaks that race through a strip, each at a pace of its own.
std::vector<Linked<Image>> AddSpeedLines(const Node& strip) {
    // Y is measured from the strip's centre. Each line covers 1800 units per loop, so 0.23 seconds
    // makes the fastest and 0.55 the slowest, and their differing lengths keep them from repeating
    // in step.
    const struct {
        float Y, Thickness, Seconds;
    } lines[] = {{125, 14, 0.31f}, {70, 46, 0.47f}, {-5, 10, 0.23f}, {-65, 60, 0.55f}, {-130, 18, 0.37f}};
    std::vector<Linked<Image>> images;
    for (const auto& [y, thickness, seconds] : lines) {
        const auto line =
            strip.Picture("light glow").Size(900, thickness).Pin(Align::Center, Align::Center, {0, y});
        line.Plays(ClipBuilder("Race", seconds)
                       .Offset(Itself, {{900, 0}, {-900, 0}}, {.Ease = Ease::Linear})
                       .Loop());
        // The glow has to stretch to a long thin streak instead of keeping its picture's
        // proportions.
        line->SetKeepsAspect(false);
        images.push_back(line);
    }
    return images;
}

}  // namespace

void PowerMovesBannerVfx::Build(Builder<PowerMovesBannerVfx>& ui) {
    // Wider than the screen, so that its ends stay out of sight while it drifts and shakes.
    const auto band = ui.Hud(SortingLayer::Popups, -2)
                          .Column("Band")
                          .Width(1160)
                          .Gap(0)
                          .Pin(Align::Center, Align::Center, {0, 120});
    // The banner is only for show, so it must not catch touches meant for what lies beneath.
    ui.SceneObject().GetComponentInChildren<Canvas>(true)->TakesInput = false;
    // A tilted strip is clipped to the upright box around it: the edges cover what sticks out.
    constexpr std::string_view Ink = "panel fill=#0C1026 radius=1";
    const auto addEdge = [&] { band.Overlay("Edge").Height(EdgeHeight).Backdrop(Ink); };
    addEdge();
    const auto strips = band.Row("Casters").Height(StripHeight).Gap(6);
    strips.Backdrop(Ink);
    // All strips are made once; PlayVfx switches them on and off, since a pooled banner may next
    // serve another number of casters.
    for (std::size_t i = 0; i < MostCasters; ++i) {
        const auto strip = strips.Overlay("Strip").Height(StripHeight).Grow().Clipped();
        const auto background =
            strip.Backdrop("panel fill=#FFFFFF,#50506C border=#FFFFFF borderWidth=5 radius=8");
        auto lights = AddSpeedLines(strip);
        // Joins the speed lines in one list, so that PlayVfx tints them all with the caster's
        // light colour.
        lights.push_back(strip.Picture("light glow").Size(760).Pin(Align::Center, Align::Center));
        const auto portrait = strip.Picture().Size(620).Pin(Align::Center, Align::Start, {0, 20});
        portrait.Plays(ClipBuilder("Loom", 1).Scale(Itself, {0.92f, 1.04f}, {.Ease = Ease::Out}));
        ui->_strips.push_back({strip, background, std::move(lights), portrait});
    }
    addEdge();
    const auto plate = band.Overlay("Plate").On(Surface::Ribbon).AlignX(Align::Center);
    ui->_title = plate.Title();
    ui->_titlePlate = plate;
    // One description serves both sides: a way of -1 mirrors each offset, so the band starts at
    // 1200 instead of -1200. It rushes in, drifts slowly from -20 to 20 and rushes out. As the
    // band is 1160 wide and the screen narrower, half of each adds up to less than 1160, and 1200
    // puts the band out of sight.
    const auto passage = [&](Entrance entrance, float way, float tilt) {
        const auto at = [way](float x) { return Vector3{way * x, 0, 0}; };
        return ClipBuilder(ClipOf(entrance), 1.f)
            .Offset(band, {at(-1200), at(-20), at(-10), at(0), at(10), at(20), at(1200)},
                    {.Ease = Ease::Linear})
            .Turn(band, {tilt})
            .Call(0.17f, &PowerMovesBannerVfx::OnCameraShake, 0)
            .Call(0.85f, &PowerMovesBannerVfx::OnSoftComplete);
    };
    // The soft completion comes at 0.85 of a one-second clip, so what follows can begin while the
    // band is still leaving.
    ui->_animation =
        ui.Clip(passage(Entrance::FromTheLeft, 1, 2.5f)).Clip(passage(Entrance::FromTheRight, -1, -2.5f));
}

Routine PowerMovesBannerVfx::PlayVfx(Ref<BattleScene> scene, Entrance entrance,
                                     std::vector<IBattleCharacterModel*> casters, const AbilityData* ability,
                                     Handler<> onSoftComplete) {
    _scene = std::move(scene);
    _onSoftComplete = std::move(onSoftComplete);
    _animation->Sample(_animation->DefaultClip, 0);  // out of sight while the portraits load

    // Loading starts for every portrait before the first is awaited, so the wait is about that of
    // the slowest rather than the sum.
    std::vector<std::shared_ptr<AssetPromise<Sprite>>> portraits;
    for (const IBattleCharacterModel* caster : casters) {
        // A part of a raid boss has no picture of its own, so it shows that of the boss.
        const auto own = caster->CharacterSprite();
        const SpriteBundledRef portrait(own ? own : caster->Data()->CharacterSprite());
        if (portrait.ReferenceIsNull())
            HvLogger::LogError("The sprite's data for the portrait " + caster->FriendlyName() +
                               " is not well configured. Please, fix this.");
        portraits.push_back(portrait.Load());
    }
    for (const auto& portrait : portraits) {
        co_yield portrait;
        // One missing portrait ends the routine before the clip starts, so the band stays where
        // Sample put it.
        if (portrait->Payload()) continue;
        HvLogger::LogError("POWER MOVE BANNER VFX: Didn't load all the character portraits");
        co_return;
    }

    for (std::size_t i = 0; i < _strips.size(); ++i) {
        // Strips beyond the casters are hidden, and casters beyond the last strip get none. The
        // portraits were gathered in the order of the casters, so one index serves both.
        _strips[i].Root->SetActive(i < casters.size());
        if (i >= casters.size()) continue;
        const std::string_view color = ToString(casters[i]->Color());
        _strips[i].Background->SetColor(ColorSwatches::PowerMoveBanner::GetBackgroundColor(color));
        for (const auto& light : _strips[i].Lights)
            light->SetColor(ColorSwatches::PowerMoveBanner::GetLightColor(color));
        _strips[i].Portrait->SetSprite(portraits[i]->Payload());
    }
    // A synergy has several casters and no single name to show, so its plate is hidden even if an
    // ability is given.
    const bool hasTitle = casters.size() == 1 && ability;
    _titlePlate->SetActive(hasTitle);
    // The localization key comes first; the plain name is used if there is no key.
    if (hasTitle)
        OrEmpty(ability->NameKey).empty() ? _title->SetText(OrEmpty(ability->FriendlyName))
                                          : _title->SetLocalizationKey(OrEmpty(ability->NameKey));
    // Lasts until the clip ends, which is what lets BattleScene::PlayBanner pool the banner right
    // afterwards.
    co_yield _animation->Play(ClipOf(entrance));
}

// The number is an index into ShakeIntensities, not a strength: 0, which the clips pass, gives
// 0.5, and 2 is the highest allowed.
void PowerMovesBannerVfx::OnCameraShake(int intensity) {
    if (intensity < 0 || intensity >= std::ssize(ShakeIntensities))
        return HvLogger::LogError("POWER MOVE BANNER VFX: Camera Shake Intensity is not in " + Name() +
                                  "'s references.");
    ShakeSettingsAsset shake;
    shake.Intensity = ShakeIntensities[intensity];
    shake.Twitch = 2;
    shake.Duration = 8;
    if (_scene) _scene->Shake(shake, BattleShakeable::Everything, true);
}

}  // namespace Havrel
