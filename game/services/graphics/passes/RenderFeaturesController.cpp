/*
 * Moves objects between the outline and default layers and counts the outlines, so that the
 * feature is active only while the count is above 0. Before Init has loaded the container, the
 * count is kept but no feature is switched.
 */
#include "game/services/graphics/passes/RenderFeaturesController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Renderer.h"
#include "game/services/graphics/tier/GraphicsManager.h"

namespace Havrel {

Routine RenderFeaturesController::Init() {
    const auto features = GraphicsManager::Find().RenderFeatures.Load();
    co_yield features;
    _container = features->Payload();
    ThrowIfNull(_container, "renderFeatures");
    // A change of 0 applies the count so far: after two early activations the feature becomes
    // active at once.
    UpdateOutlineCount(0);
}

void RenderFeaturesController::ActivateOutline(GameObject& root, std::optional<std::uint32_t> renderMask,
                                               bool recursive) {
    SetLayer(root, Layer::Outline, renderMask, recursive);
    UpdateOutlineCount(1);
}

void RenderFeaturesController::DisableAnyEffect(GameObject& root, bool useRenderMask, bool recursive) {
    // Without useRenderMask, the renderers keep the mask they have.
    SetLayer(root, Layer::Default, useRenderMask ? std::optional(1u) : std::nullopt, recursive);
    UpdateOutlineCount(-1);
}

void RenderFeaturesController::SetLayer(GameObject& root, Layer layer,
                                        std::optional<std::uint32_t> renderMask, bool recursive) {
    root.SetLayer(layer);
    if (Renderer* const renderer = root.GetComponent<Renderer>(); renderer && renderMask)
        renderer->RenderingLayerMask = *renderMask;
    if (!recursive) return;
    // The recursive parameter is left at its default of true, so this goes down the whole subtree.
    for (const auto& child : root.GetTransform()->Children())
        SetLayer(*child, layer, renderMask);
}

void RenderFeaturesController::UpdateOutlineCount(int change) {
    // This counts calls, not objects, so two activations of one object need two disablings. A
    // surplus disabling stays at 0, so that the next activation still gives 1.
    _outlineCount = std::max(_outlineCount + change, 0);
    if (_container && _container->Outline) _container->Outline->IsActive = _outlineCount > 0;
}

}  // namespace Havrel
