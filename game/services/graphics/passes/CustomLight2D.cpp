#include "game/services/graphics/passes/CustomLight2D.h"

#include "engine/loop/LoopLocal.h"
#include "engine/objects/GameObject.h"
#include "engine/rendering/SpriteRenderer.h"

namespace Havrel {
namespace {

struct Lights {
    int Count = 0;
};

}  // namespace

bool CustomLight2D::IsLit() { return LoopLocal<Lights>().Count > 0; }

SpriteRenderer& CustomLight2D::Light() const {
    SpriteRenderer* const light = GetGameObject()->GetComponent<SpriteRenderer>();
    if (!light) throw InvalidOperationException("A light needs a sprite on its object.");
    return *light;
}

Color CustomLight2D::GetColor() const { return Light().GetColor(); }

void CustomLight2D::SetColor(Color color) { Light().SetColor(color); }

void CustomLight2D::OnEnabled() {
    ++LoopLocal<Lights>().Count;
    Light().SetEnabled(true);
}

void CustomLight2D::OnDisabled() {
    --LoopLocal<Lights>().Count;
    if (auto* const light = GetGameObject()->GetComponent<SpriteRenderer>()) light->SetEnabled(false);
}

}  // namespace Havrel
