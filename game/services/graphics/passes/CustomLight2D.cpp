/*
 * Keeps a loop-local list of the enabled lights and switches each one's sprite along with it.
 * Enabling adds the component and disabling takes it out again. The colour is kept in the sprite
 * itself, so a light has no copy that could differ.
 */
#include "game/services/graphics/passes/CustomLight2D.h"

#include <vector>

#include "engine/loop/LoopLocal.h"
#include "engine/objects/GameObject.h"
#include "engine/rendering/SpriteRenderer.h"

namespace Havrel {
namespace {

struct Lights {
    std::vector<const CustomLight2D*> Burning;
};

}  // namespace

// The span views the list itself, so it may dangle once a light is enabled or disabled.
std::span<const CustomLight2D* const> CustomLight2D::Burning() { return LoopLocal<Lights>().Burning; }

SpriteRenderer& CustomLight2D::Light() const {
    SpriteRenderer* const light = GetGameObject()->GetComponent<SpriteRenderer>();
    if (!light) throw InvalidOperationException("A light needs a sprite on its object.");
    return *light;
}

Color CustomLight2D::GetColor() const { return Light().GetColor(); }

void CustomLight2D::SetColor(Color color) { Light().SetColor(color); }

void CustomLight2D::OnEnabled() {
    LoopLocal<Lights>().Burning.push_back(this);
    Light().SetEnabled(true);
}

void CustomLight2D::OnDisabled() {
    std::erase(LoopLocal<Lights>().Burning, this);
    // A missing sprite is passed over here, where Light() would throw, as it may be gone before
    // the light.
    if (auto* const light = GetGameObject()->GetComponent<SpriteRenderer>()) light->SetEnabled(false);
}

}  // namespace Havrel
