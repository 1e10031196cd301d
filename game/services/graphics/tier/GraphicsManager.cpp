/*
 * Builds in code the two assets that the graphics are set up from, the limits of the tiers and the
 * render passes, and registers the functions that make them under the names that the manager's
 * references ask for. The manager itself is looked up in the loaded scenes.
 */
#include "game/services/graphics/tier/GraphicsManager.h"

#include "engine/bundles/AssetCatalog.h"
#include "engine/objects/FindObjects.h"

namespace Havrel {
namespace {

Asset MakeTierSettings(const AssetRecipe&) {
    const auto settings = std::make_shared<GraphicsTierSettings>();
    // The third row's demands are separate: 4096 of memory with a display 720 wide still misses
    // it, as the width must reach 1080.
    settings->Tiers = {{{.ScreenWidthCap = ScreenWidth::_720, .FramerateCap = 30},
                        {.ScreenWidthCap = ScreenWidth::_1080, .FramerateCap = 60, .MinimumMemory = 2048},
                        {.ScreenWidthCap = ScreenWidth::Uncapped,
                         .FramerateCap = 60,
                         .MSAA = true,
                         .MinimumMemory = 4096,
                         .MinimumScreenWidth = 1080}}};
    return settings;
}

Asset MakeRenderFeatures(const AssetRecipe&) {
    const auto features = std::make_shared<RenderFeaturesContainer>();
    // Both light passes are of one class, so their texture names must differ, or they would name
    // the same target.
    features->Lighting2D =
        std::make_shared<Lighting2DRenderPassFeature>(Lighting2DSettings{.RenderTextureID = "_LightTex"});
    features->Normal =
        std::make_shared<Lighting2DRenderPassFeature>(Lighting2DSettings{.RenderTextureID = "_NormalTex"});
    features->Outline = std::make_shared<OutlineRenderPassFeature>(OutlineSettings());
    return features;
}

}  // namespace

const GraphicsManager& GraphicsManager::Find() {
    const GraphicsManager* const manager = FindComponent<GraphicsManager>();
    if (!manager) throw InvalidOperationException("No loaded scene has a GraphicsManager.");
    return *manager;
}

void RegisterGraphicsAssets() {
    AssetCatalog::Add("graphics", "GraphicsTierSettings", MakeTierSettings);
    AssetCatalog::Add("graphics", "RenderFeaturesContainer", MakeRenderFeatures);
}

}  // namespace Havrel
