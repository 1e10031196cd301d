/*
 * Builds scenery, lights and particles out of game objects, and supplies particle settings, curves
 * and colours for them. A Prop is just a pointer to its object, so the copies that chained calls
 * return all act on the same one. Sprites and the additive material come from a cache held per
 * loop, which lets props with the same recipe share one painting.
 */
#include "game/ui/widgets/builder/Prop.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <vector>

#include "engine/art/PaintSprite.h"
#include "engine/loop/LoopLocal.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Shader.h"
#include "engine/rendering/SortingGroup.h"
#include "engine/rendering/SpriteRenderer.h"

namespace Havrel {

namespace {

// Nothing here removes a sprite, so a recipe stays painted for as long as the cache lives. A
// change to the material would show in all lights and sparks that share it.
struct Shared {
    std::map<std::string, std::shared_ptr<const Sprite>, std::less<>> Sprites;
    std::shared_ptr<Material> Additive = std::make_shared<Material>(Shader::Additive);
};

}  // namespace

std::shared_ptr<const Sprite> SharedSprite(std::string_view recipe) {
    // The exact text is the key, so recipes that differ by a space are painted separately. After a
    // null result the next call tries again.
    auto& sprite = LoopLocal<Shared>().Sprites[std::string(recipe)];
    if (!sprite) sprite = PaintSprite(recipe);
    return sprite;
}

Prop Prop::Child(std::string name, Vector3 position) const {
    return Prop(GameObject::Create(std::move(name), Get<Transform>())).At(position);
}

Prop Prop::Picture(std::string name, std::string_view recipe, Vector2 size, Color color, int order) const {
    const Prop picture = Child(std::move(name));
    SpriteRenderer& renderer = *picture.Get<SpriteRenderer>();
    // An empty recipe or a zero size leaves the renderer's own value alone.
    if (!recipe.empty()) renderer.SetSprite(SharedSprite(recipe));
    if (size != Vector2{}) renderer.Size = size;
    renderer.SetColor(color);
    renderer.SortingOrder = order;
    return picture;
}

Prop Prop::Backdrop(std::string_view recipe, Color color) const {
    // The same shape as the 912x1440 sprite, at 96 pixels to a unit both ways, so the picture
    // isn't distorted.
    constexpr Vector2 size{9.5f, 15};
    const Prop backdrop = Child("Backdrop", {0, 0, 3}).Sorted(SortingLayer::Background, 0);
    for (const int side : {-2, -1, 0, 1, 2}) {
        const Prop part = backdrop.Picture("Part", fmt::format("{} size=912x1440", recipe), size, color);
        // The parts stand at -19, -9.5, 0, 9.5 and 19 and cover 47.5 units. Odd ones are mirrored
        // so that equal edges meet. In C++ -1 % 2 is -1, so the test must be against zero.
        part.At({static_cast<float>(side) * size.X, 0}).Get<SpriteRenderer>()->FlipX = side % 2 != 0;
    }
    return backdrop;
}

Prop Prop::Shine(std::string_view kind, Vector2 size, Color color, int order) const {
    const Prop light = Picture(std::string(kind), fmt::format("light {}", kind), size, color, order);
    light.Get<SpriteRenderer>()->SetSharedMaterial(LoopLocal<Shared>().Additive);
    return light;
}

Prop Prop::Sparks(std::string_view kind, ParticleSettings settings, int order) const {
    const Prop sparks = Child("Sparks");
    ParticleSystem& system = *sparks.Get<ParticleSystem>();
    system.Settings = std::move(settings);
    system.Picture = SharedSprite(fmt::format("light {}", kind));
    system.SortingOrder = order;
    system.SetSharedMaterial(LoopLocal<Shared>().Additive);
    return sparks;
}

Prop Prop::At(Vector3 position) const {
    Get<Transform>()->SetLocalPosition(position);
    return *this;
}

Prop Prop::Turned(Vector3 degrees) const {
    Get<Transform>()->SetLocalEulerAngles(degrees);
    return *this;
}

Prop Prop::Sorted(SortingLayer layer, int order) const {
    Get<SortingGroup>()->Sorting = layer;
    Get<SortingGroup>()->SortingOrder = order;
    return *this;
}

Prop Prop::Plays(ClipPlayer::Clip clip) const {
    Get<ClipPlayer>()->Add(std::move(clip)).PlaysOnActivation = true;
    return *this;
}

Prop Prop::Hidden() const {
    _object->SetActive(false);
    return *this;
}

// The rate is zero, so all sparks come from the single burst. With speed 5 they start at 2 to 5,
// and with size 0.5 they measure 0.3 to 0.5.
ParticleSettings Scatter(Color color, int count, float speed, float size) {
    ParticleSettings settings;
    settings.Duration = 0.01f;
    settings.Loops = false;
    settings.RateOverTime = 0;
    settings.Burst = count;
    settings.Lifetime = {0.25f, 0.42f};
    settings.StartSpeed = {speed * 0.4f, speed};
    settings.Drag = 4;
    settings.StartSize = {Vector3::One() * (size * 0.6f), Vector3::One() * size};
    settings.StartColor = {color, Lerp(color, Color::White(), 0.4f)};
    return settings;
}

ParticleSettings Rising(Color color, float rate, float radius) {
    ParticleSettings settings;
    settings.RateOverTime = rate;
    // The scale spans the whole width, hence twice the radius.
    settings.ShapeScale = {2 * radius, 0.3f, 0};
    settings.Lifetime = {0.5f, 0.9f};
    settings.StartSpeed = {0.8f, 1.8f};
    settings.Spread = 4;
    settings.StartSize = {Vector3::One() * 0.25f, Vector3::One() * 0.5f};
    settings.StartColor = {color};
    return settings;
}

ParticleSettings Trail(Color color, float size) {
    ParticleSettings settings;
    settings.RateOverTime = 60;
    settings.Lifetime = 0.2f;
    settings.StartSpeed = {0, 0.8f};
    settings.StartSize = {Vector3::One() * size};
    settings.StartColor = {color};
    // Keeps sparks where they arose while the prop moves on; otherwise they would travel with it.
    settings.IsInWorld = true;
    return settings;
}

// The slope at a value is taken between its two neighbours, or at the ends between the value and
// its only neighbour. {0, 1, 0} over length 1 has steps of 0.5 and slopes 2, 0 and -2. One slope
// serves both sides of a key, which avoids the kink. It takes at least two values, as the step
// divides by their number less one.
AnimationCurve Through(std::initializer_list<float> values, float length) {
    const std::vector<float> at(values);
    const float step = length / static_cast<float>(at.size() - 1);
    std::vector<AnimationCurve::Key> keys;
    for (std::size_t i = 0; i < at.size(); ++i) {
        const std::size_t before = i == 0 ? 0 : i - 1;
        const std::size_t after = std::min(i + 1, at.size() - 1);
        const float slope = (at[after] - at[before]) / (step * static_cast<float>(after - before));
        keys.push_back({step * static_cast<float>(i), at[i], slope, slope});
    }
    return AnimationCurve(std::move(keys));
}

AnimationCurve Gentle(float length) { return AnimationCurve({{0, 0}, {length, 1}}); }

Color GemColor(ColorType color) {
    // Must follow the order of ColorType, whose values index it; a value past the end gives white.
    constexpr Color colors[] = {Color::Hex(0x3FA0FF), Color::Hex(0x3FDC73), Color::Hex(0xB45CFF),
                                Color::Hex(0xFF4558), Color::Hex(0xFFC93C)};
    const auto index = static_cast<std::size_t>(color);
    return index < std::size(colors) ? colors[index] : Color::White();
}

}  // namespace Havrel
