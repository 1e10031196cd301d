/*
 * Tests an atlas that packs sprites into one texture while the game runs, growing the texture as
 * needed. Each source texture is a square of one shade of red, so reading a pixel back tells which
 * sprite lies at an entry's place. Adding returns an entry at once, but its packed sprite appears
 * only after frames have run, so the tests settle before they look.
 */
#include <gmock/gmock.h>

#include "client-kit/atlas/Atlas.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc::DynamicSpriteAtlas {
namespace {

class RuntimeAtlas : public testing::Test {
protected:
    static Sprite::TexturePtr Square(int side, std::uint8_t red) {
        const auto texture = std::make_shared<Texture>(side, side);
        texture->Fill({red, 0, 0, 255});
        return texture;
    }

    // Reads the first pixel of the entry's area, with the rows one after another: an area at 4,4
    // in a texture 8 wide is read at 4 * 8 + 4 = 36. The texture is a parameter because the
    // secondary one shares the area of the first.
    static int RedAt(const Texture& texture, const Atlas::Entry& entry) {
        const Rect area = entry->PackedSprite()->Area();
        return texture.GetPixels().at(static_cast<std::size_t>(area.Y * texture.Size().X + area.X)).R;
    }
    static int RedOf(const Atlas::Entry& entry) { return RedAt(*entry->PackedSprite()->GetTexture(), entry); }

    /// On a busy machine each step of a repack may take a frame of its own.
    void Settle() {
        for (int frame = 0; frame < 50; ++frame)
            Game.Frames.Step(0.05);
    }

    GameLoop Game;
};

TEST_F(RuntimeAtlas, GrowsWithBothItsTextures) {
    EXPECT_THROW(Atlas(6, 8), ArgumentException);
    Atlas atlas(4, 16, true);
    const auto first = atlas.AddSprite(Square(4, 1), Square(4, 11));
    Settle();
    const auto small = first->PackedSprite()->GetTexture();
    int updates = 0;
    first->OnSpriteUpdated += [&](Sprite&) { ++updates; };

    // The second texture is already in the atlas, so it gives back the first entry, and that keeps
    // its secondary colour 11 instead of taking 99.
    const auto others = atlas.AddSprites(std::array{Square(4, 2), first->SourceTexture, Square(2, 3)},
                                         std::array{Square(4, 12), Square(4, 99), Square(2, 13)});
    Settle();
    // The three additions are packed together, so the first sprite is told of one move and not of
    // several.
    EXPECT_EQ(updates, 1);
    EXPECT_EQ(others[1], first);
    EXPECT_TRUE(small->IsDestroyed());
    // Leaves out others[1], which is the first entry again. The colours count 1, 2, 3, and the
    // secondary ones 11, 12, 13.
    for (int red = 0; const auto& entry : {first, others[0], others[2]}) {
        EXPECT_EQ(entry->PackedSprite()->GetTexture()->Width(), 8);
        EXPECT_EQ(RedOf(entry), ++red);
        EXPECT_EQ(RedAt(*entry->PackedSecondary(), entry), red + 10);
    }
}

TEST_F(RuntimeAtlas, DropsTheOldestRemovedEntryBeforeItGrows) {
    Atlas atlas(8, 16);
    // Four squares of 4 by 4 fill the 8 by 8 texture exactly, so a fifth needs either a free place
    // or growth.
    const auto entries = atlas.AddSprites(std::array{Square(4, 1), Square(4, 2), Square(4, 3), Square(4, 4)});
    Settle();
    // Entry 2 is removed before entry 0, so it is the one whose place goes to the new square.
    // Entry 0 stays in the texture and comes back to life when its source is added again, with no
    // frame in between.
    atlas.AddAndRemoveSprites(std::array{Square(4, 5)}, {}, std::array{entries[2], entries[0]});
    Settle();
    EXPECT_EQ(entries[1]->PackedSprite()->GetTexture()->Width(), 8);

    EXPECT_EQ(atlas.AddSprite(entries[0]->SourceTexture), entries[0]);
    EXPECT_EQ(RedOf(entries[0]), 1);
    EXPECT_NE(atlas.AddSprite(entries[2]->SourceTexture), entries[2]);
}

TEST_F(RuntimeAtlas, KeepsWhatItHasWhenNothingFits) {
    Atlas atlas(4, 8);
    const auto placed = atlas.AddSprite(Square(2, 1));
    Settle();
    const auto texture = placed->PackedSprite()->GetTexture();
    // A side of 16 can't fit below the limit of 8. The entry stays without a sprite, and the
    // texture that is in use is left as it is.
    const auto huge = atlas.AddSprite(Square(16, 2));
    Settle();
    EXPECT_FALSE(huge->PackedSprite());
    EXPECT_THAT(Game.Log.Messages, testing::ElementsAre("The atlas is too full to repack"));

    atlas.RemoveSprite(huge);
    const auto next = atlas.AddSprite(Square(2, 3));
    Settle();
    EXPECT_EQ(next->PackedSprite()->GetTexture(), texture);
    EXPECT_EQ(RedOf(placed), 1);
}

TEST_F(RuntimeAtlas, MayBeChangedOrDroppedInTheMiddleOfARepack) {
    auto atlas = std::make_unique<Atlas>(4, 16);
    const auto first = atlas->AddSprite(Square(4, 1));
    Settle();
    Atlas::Entry late;
    // The guard is needed because packing the late square raises this event again. Without it each
    // repack would ask for another.
    first->OnSpriteUpdated += [&](Sprite&) {
        if (!late) late = atlas->AddSprite(Square(8, 3));
    };
    const auto second = atlas->AddSprite(Square(4, 2));
    Settle();
    for (int red = 0; const auto& entry : {first, second, late})
        EXPECT_EQ(RedOf(entry), ++red);

    // The handler above runs on this update too, but by now it has its late entry and doesn't
    // touch the atlas.
    first->OnSpriteUpdated += [&](Sprite&) { atlas = nullptr; };
    const auto never = atlas->AddSprite(Square(2, 4));
    Settle();
    EXPECT_FALSE(never->PackedSprite());
    EXPECT_TRUE(first->PackedSprite()->GetTexture()->IsDestroyed());
}

}  // namespace
}  // namespace Brannoc::DynamicSpriteAtlas
