/*
 * Checks textures from raw pixels to what is drawn: edits, ASTC data, size limits, packing into an
 * atlas and a blur. A texture keeps its editable pixels apart from the image it shows, and Apply
 * carries the former over to the latter. Rows count from the bottom.
 */
#include <gmock/gmock.h>

#include "engine/drawing/Blit.h"
#include "engine/loop/FrameLoop.h"
#include "engine/rendering/Material.h"
#include "engine/textures/Astc.h"
#include "engine/textures/PackRectangles.h"
#include "engine/textures/RenderTexture.h"

namespace Ostrel {
namespace {

constexpr Color32 Red{255, 0, 0, 255};
constexpr Color32 Blue{0, 0, 255, 255};

TEST(Texture, ShowsBlocksFromTheBottomOnceTheyAreApplied) {
    Texture texture(4, 3);
    texture.Fill(Blue);
    const auto before = texture.Shown();
    // With an alpha of 1, multiplying the colour by alpha would round it away, so the stored pixel
    // has to stay as given.
    const Color32 faint{10, 20, 30, 1};
    texture.SetPixels(2, 0, 2, 1, std::array{Red, faint});

    EXPECT_EQ(texture.GetPixels()[3], faint);
    EXPECT_EQ(texture.Shown(), before);
    texture.Apply();
    EXPECT_EQ(texture.Shown()->At(2, 0), Red);
    EXPECT_EQ(texture.Shown()->At(2, 2), Blue);
    // Apply puts a new image in place of the old one, so whoever still holds the old one sees no
    // change.
    EXPECT_EQ(before->At(2, 0), Blue);
}

TEST(Texture, DecodesAstcAndKeepsItsBytes) {
    std::vector pixels(12 * 10, Blue);
    // Six rows match the height of a block, so each block has a single colour and decodes exactly.
    // The upper blocks reach past the ten rows.
    std::fill_n(pixels.begin(), 12 * 6, Red);
    const auto blocks = EncodeAstc(pixels, 12, 10, TextureFormat::Astc6X6);
    Texture texture(12, 10, TextureFormat::Astc6X6);
    texture.LoadRawData(blocks);
    texture.Apply();

    EXPECT_EQ(texture.Shown()->At(3, 1), Red);
    EXPECT_EQ(texture.Shown()->At(11, 9), Blue);
    EXPECT_THAT(texture.RawData(), testing::ElementsAreArray(blocks));
}

TEST(Texture, RefusesWhatADamagedDownloadMayClaim) {
    EXPECT_THROW(Texture(0, 4), ArgumentException);
    // The number of pixels would wrap to 0 in 32 bits and so slip past a simple size check.
    EXPECT_THROW(Texture(1 << 30, 1 << 30), ArgumentException);
    EXPECT_THROW(Texture(4, 4, TextureFormat{99}), ArgumentException);
    EXPECT_THROW(Texture(2, 2).SetPixels(1, 1, 2, 1, std::array{Red, Red}), ArgumentException);

    Texture texture(5, 5, TextureFormat::Astc4X4);
    // 5 by 5 pixels need 2 by 2 blocks of 16 bytes, which is 64, so 63 is one too few.
    EXPECT_THROW(texture.LoadRawData(std::vector<std::uint8_t>(63)), InvalidDataException);
    texture.LoadRawData(std::vector<std::uint8_t>(64, 0xA5));
    EXPECT_EQ(texture.GetPixels().size(), 25u);
}

TEST(PackRectangles, FillsASquareWithoutOverlapsOrGivesUpOnAll) {
    // The areas add up to 4096, exactly 64 by 64, so there is no room to waste.
    std::vector<Vector2> sizes{{16, 16}, {32, 32}, {64, 32}, {16, 16}, {32, 16}};
    const auto placed = PackRectangles(sizes, 64);
    for (std::size_t i = 0; i < sizes.size(); ++i) {
        EXPECT_EQ(placed.at(i).Size(), sizes[i]);
        EXPECT_EQ(Intersection(placed[i], {0, 0, 64, 64}), placed[i]);
        for (std::size_t other = 0; other < i; ++other)
            EXPECT_FALSE(placed[i].Overlaps(placed[other])) << i << " and " << other;
    }
    sizes.push_back({1, 1});
    // Not even one more pixel fits, and then all six come back empty instead of some being placed.
    EXPECT_EQ(PackRectangles(sizes, 64), std::vector<Rect>(6));
}

TEST(Blit, BlursAlongTheDirectionThatTheGlobalValuesName) {
    FrameLoop loop;
    Texture source(48, 48);
    source.Fill(Blue);
    source.SetPixels(0, 0, 24, 24, std::vector(24 * 24, Red));
    GlobalShaderValues().SetFloat(ShaderProperty::BlurIntensity, 3);
    GlobalShaderValues().SetVector(ShaderProperty::BlurDirection, {1, 0});
    const Material blur(Shader::Blur);
    RenderTexture target(48, 48);

    Blit(source, target, &blur);

    // The first column beyond the red edge takes on slightly less than half of the red. The edge
    // between rows 23 and 24 stays sharp, because the blur runs along X alone.
    EXPECT_THAT(target.Shown()->At(24, 10).R, testing::AllOf(testing::Gt(80), testing::Lt(128)));
    EXPECT_EQ(target.Shown()->At(10, 23), Red);
    EXPECT_EQ(target.Shown()->At(10, 24), Blue);
}

}  // namespace
}  // namespace Ostrel
