#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/rendering/MaterialProperties.h"
#include "engine/ui/SortingLayer.h"

namespace Ostrel {

class Material;
class Projection;
struct VertexList;

/// Draws a scene object in space. Those of a camera are drawn by layer, then by order, then from far to near.
/// Below a canvas it takes its turn among the graphics instead, unless a sorting group gives it one of its
/// own.
class Renderer : public Component {
public:
    SortingLayer Sorting = SortingLayer::Default;
    int SortingOrder = 0;
    std::uint32_t RenderingLayerMask = 1;

    /// The first is drawn with. None draws plainly.
    std::vector<std::shared_ptr<Material>> SharedMaterials;
    /// What holds for this renderer alone, whatever its material says.
    MaterialProperties Overrides;

    std::shared_ptr<Material> SharedMaterial() const;
    void SetSharedMaterial(std::shared_ptr<Material> material);

    /// Copies that nothing else is drawn with, for whoever wants to change them. They take the place of the
    /// shared ones when they are first asked for.
    const std::vector<std::shared_ptr<Material>>& Materials();
    const std::shared_ptr<Material>& GetMaterial() { return Materials().front(); }

    /// In the camera's own space.
    virtual void AddTriangles(VertexList& /*mesh*/, const Projection& /*camera*/) const {}
    virtual const Texture* MainTexture() const { return nullptr; }

    Renderer() = default;
    Renderer(const Renderer& other);

private:
    bool Owns(const std::shared_ptr<Material>& material) const;

    std::vector<std::shared_ptr<Material>> _copies;
};

}  // namespace Ostrel
