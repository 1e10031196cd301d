/*
 * Pins the numbers of some Sound and Music members at compile time and checks that the manifest
 * looks the two enums up separately. The test fills Sounds and Tracks and reads both through the
 * overloads of GetBundledReference.
 */
#include <gtest/gtest.h>

#include "data/ScriptableObjectDataRef.h"
#include "data/presentation/sounds/SoundsManifest.h"

namespace Havrel {
namespace {

// Scenes and animations hold these numbers.
static_assert(static_cast<int>(Sound::GearTierIncreaseVoiceOver) == 64);
// If a change to the enum shifts one of these members, the build stops here.
static_assert(static_cast<int>(Sound::Celebration) == 116);
static_assert(static_cast<int>(Sound::RadarPulseCommon) == 119);
static_assert(static_cast<int>(Sound::RemoveItemFromSlot) == 160);
static_assert(static_cast<int>(Sound::PowerMoveBlocked) == 267);
static_assert(static_cast<int>(Sound::GachaStarAppear) == 378);
static_assert(static_cast<int>(Sound::VfxAbilitiesRevive) == 568);
static_assert(static_cast<int>(Sound::VfxEpicQuorrinOutro) == 1011);
static_assert(static_cast<int>(Music::MenuBackgroundMusicLayer3) == 1002);

TEST(SoundsManifest, KeepsSoundsAndMusicOfTheSameNumberApart) {
    SoundsManifest manifest;
    const auto cast = std::make_shared<ScriptableObjectDataRef>(),
               story = std::make_shared<ScriptableObjectDataRef>();
    // Both enums have a member numbered 379. Each is set one way, by number or by name, and read
    // the other way; a single table keyed by the number would return the same reference for both.
    manifest.Sounds.Set(Sound{379}, cast);
    manifest.Tracks.Set(Music::NarrativeBackground, story);
    EXPECT_EQ(manifest.GetBundledReference(Sound::VfxAbilitiesCollectibleMeridunianMediumCast), cast);
    EXPECT_EQ(manifest.GetBundledReference(Music{379}), story);
    // Nothing was set for these two members, and a missing entry gives null.
    EXPECT_EQ(manifest.GetBundledReference(Sound::None), nullptr);
    EXPECT_EQ(manifest.GetBundledReference(Music::Unchanged), nullptr);
}

}  // namespace
}  // namespace Havrel
