/*
 * Checks that a renderer hands out its own copy of a shared material, made once and kept, so that
 * changes persist there without reaching the shared one.
 */
#include <gtest/gtest.h>

#include "engine/rendering/Material.h"
#include "engine/rendering/Renderer.h"

namespace Ostrel {
namespace {

TEST(Renderer, HasOneCopyOfEachMaterialToItself) {
    const auto shared = std::make_shared<Material>();
    Renderer renderer;
    renderer.SharedMaterials = {shared};
    renderer.Materials().at(0)->SetFloat("glow", 1);
    EXPECT_EQ(renderer.Materials().size(), 1u);
    EXPECT_EQ(renderer.Materials()[0]->GetFloat("glow"), 1);
    EXPECT_EQ(shared->GetFloat("glow"), 0);
}

}  // namespace
}  // namespace Ostrel
