/*
 * Loads the sprite bundles of the project's content, one test for each bundle name, and holds them
 * against the assets that the content mentions. It then saves the sprites of a bundle as one sheet
 * to look at. Templates are passed over when sprites are loaded, but must be listed in the bundle.
 */
#include <gmock/gmock.h>

#include "engine/bundles/AssetBundle.h"
#include "engine/loop/FrameLoop.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/engine/kit/SpriteSheet.h"
#include "tests/kit/RecordedLog.h"

namespace Havrel {
namespace {

/// These are made by the code of the features.
bool IsTemplate(std::string_view name) {
    return name.ends_with("-puppet") || name.ends_with("-boss") || name.ends_with("-portrait") ||
           name.starts_with("map-") || name.starts_with("sector-") || name.starts_with("layout-") ||
           name.starts_with("emblem-");
}

class SampleSprites : public testing::TestWithParam<std::string> {};

TEST_P(SampleSprites, ArePaintedAndIncludeAllThatTheDesignNames) {
    FrameLoop loop;
    RecordedLog log;
    const std::string& name = GetParam();
    const auto bundle =
        AssetBundle::LoadFromFile(name, SampleContent().Folder() / "client/AssetBundles" / name);
    ASSERT_TRUE(bundle);

    std::set<std::string> listed;
    // The stem drops folder and extension, which leaves the form in which mentions name an asset.
    for (const std::filesystem::path asset : bundle->AssetNames())
        listed.insert(asset.stem());
    for (const auto& mention : SampleContent().MentionedAssets()) {
        if (mention.Bundle != name) continue;
        // A template needs only to be listed, while another asset must also load as a Sprite.
        EXPECT_TRUE(listed.contains(mention.Name) &&
                    (IsTemplate(mention.Name) || bundle->LoadAsset<Sprite>(mention.Name)))
            << mention.Place << ": " << mention.Name;
    }
    std::vector<std::shared_ptr<const Sprite>> sprites;
    for (const std::string& asset : bundle->AssetNames()) {
        if (IsTemplate(asset)) continue;
        if (auto sprite = bundle->LoadAsset<Sprite>(asset)) sprites.push_back(std::move(sprite));
    }
    EXPECT_THAT(log.Messages, testing::IsEmpty());

    // A tenth more columns than a square would have, rounded up: 50 sprites give 7.07 * 1.1 = 7.8,
    // so 8 columns, each 1400 / 8 = 175 wide.
    const int columns = static_cast<int>(std::ceil(std::sqrt(sprites.size()) * 1.1));
    SaveSpriteSheet("bundle-" + name, sprites, columns, Vector2::One() * (1400.f / columns));
}

INSTANTIATE_TEST_SUITE_P(Bundles, SampleSprites,
                         testing::Values("icons", "characters", "backdrops", "campaign", "guild"));

}  // namespace
}  // namespace Havrel
