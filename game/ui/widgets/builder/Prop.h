#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "data/ColorType.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/AnimationCurve.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/particles/ParticleSettings.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/SortingLayer.h"
#include "runtime-kit/extensions/GameObjectExtension.h"

namespace Havrel {

/// A handle for building things in space. Functions that add a child return it; the others return the prop.
class Prop {
public:
    explicit Prop(GameObject* object) noexcept : _object(object) {}
    static Prop Template(std::string name) { return Prop(GameObject::CreateTemplate(std::move(name))); }

    Prop Child(std::string name, Vector3 position = {}) const;
    /// Of a recipe for `PaintSprite`; without one, code sets the sprite.
    Prop Picture(std::string name, std::string_view recipe, Vector2 size, Color color = Color::White(),
                 int order = 0) const;
    /// Behind a scene that is fifteen units high. A window that is wider than it sees it mirrored on both
    /// sides.
    Prop Backdrop(std::string_view recipe, Color color) const;
    /// One of the painted lights, which adds itself to what lies behind.
    Prop Shine(std::string_view kind, Vector2 size, Color color, int order = 0) const;
    /// Particles of that light.
    Prop Sparks(std::string_view kind, ParticleSettings settings, int order = 1) const;

    Prop At(Vector3 position) const;
    Prop Turned(Vector3 degrees) const;
    /// Sorts it as one, with all below it.
    Prop Sorted(SortingLayer layer, int order) const;
    /// Whenever it is activated.
    Prop Plays(ClipPlayer::Clip clip) const;
    Prop Hidden() const;

    /// Its component of that class, which is added if it has none.
    template <class T>
    T* Get() const {
        if constexpr (std::same_as<T, Transform>) {
            return _object->GetTransform();
        } else {
            return Brannoc::GetOrAddComponent<T>(*_object);
        }
    }
    operator GameObject*() const noexcept { return _object; }

private:
    GameObject* _object;
};

/// Painted once for all who ask.
std::shared_ptr<const Sprite> SharedSprite(std::string_view recipe);
/// A handful of sparks that fly apart once.
ParticleSettings Scatter(Color color, int count, float speed, float size);
/// Sparks that keep rising from a disc.
ParticleSettings Rising(Color color, float rate, float radius);
/// Sparks that stay behind.
ParticleSettings Trail(Color color, float size);
/// Through these values, evenly spread from 0 to the length, without a kink.
AnimationCurve Through(std::initializer_list<float> values, float length = 1);
/// From 0 to 1, starting and arriving gently.
AnimationCurve Gentle(float length = 1);
Color GemColor(ColorType color);

}  // namespace Havrel
