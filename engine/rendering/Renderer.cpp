/*
 * Manages which materials a renderer shares and which it has to itself. A slot counts as its own
 * when its material is also in the list of copies, and both copying a renderer and asking for its
 * materials rely on that.
 */
#include "engine/rendering/Renderer.h"

#include <algorithm>

#include "engine/rendering/Material.h"

namespace Ostrel {

Renderer::Renderer(const Renderer& other)
    : Component(other),
      Sorting(other.Sorting),
      SortingOrder(other.SortingOrder),
      RenderingLayerMask(other.RenderingLayerMask),
      SharedMaterials(other.SharedMaterials),
      Overrides(other.Overrides) {
    // What the original has to itself stays its own.
    for (auto& material : SharedMaterials) {
        // Shared materials stay shared; owned ones are duplicated, so changing the new renderer's
        // doesn't alter the original's.
        if (other.Owns(material)) material = _copies.emplace_back(std::make_shared<Material>(*material));
    }
}

std::shared_ptr<Material> Renderer::SharedMaterial() const {
    return SharedMaterials.empty() ? nullptr : SharedMaterials.front();
}

void Renderer::SetSharedMaterial(std::shared_ptr<Material> material) {
    if (SharedMaterials.empty()) SharedMaterials.emplace_back();
    SharedMaterials.front() = std::move(material);
}

const std::vector<std::shared_ptr<Material>>& Renderer::Materials() {
    // Guarantees a first material, which GetMaterial relies on.
    if (SharedMaterials.empty()) SharedMaterials.emplace_back();
    for (auto& material : SharedMaterials) {
        if (!Owns(material))
            material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    }
    // Marks every slot as owned, so the next call copies only what was put in since, and lets go
    // of copies that were replaced.
    _copies = SharedMaterials;
    return SharedMaterials;
}

bool Renderer::Owns(const std::shared_ptr<Material>& material) const {
    return std::ranges::find(_copies, material) != _copies.end();
}

}  // namespace Ostrel
