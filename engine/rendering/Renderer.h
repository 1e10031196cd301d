#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

namespace Ostrel {

class Material;

/// Draws a scene object with some materials.
class Renderer : public Component {
public:
    Renderer() = default;
    Renderer(const Renderer& other) : Component(other), SharedMaterials(other.SharedMaterials) {}

    /// Copies that nothing else is drawn with, for whoever wants to change them. Made when first asked for.
    const std::vector<std::shared_ptr<Material>>& Materials();

    std::vector<std::shared_ptr<const Material>> SharedMaterials;

private:
    std::vector<std::shared_ptr<Material>> _materials;
};

}  // namespace Ostrel
