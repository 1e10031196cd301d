/*
 * Checks that the packaged content agrees with the code that refers to it. The sound test walks an
 * enum by number, resolves each named value through the sounds manifest to an asset, and follows
 * that asset's layer into the sound settings. The other tests read a views manifest and two
 * version texts.
 */
#include <gmock/gmock.h>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/sound/SoundAsset.h"
#include "client-kit/sound/SoundSettings.h"
#include "core/errors/EnumName.h"
#include "data/GameObjectDataRef.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/presentation/sounds/SoundsManifest.h"
#include "data/presentation/views/ViewsManifest.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/Resources.h"
#include "engine/bundles/TextAsset.h"
#include "tests/client-kit/kit/ClientLoop.h"

namespace Havrel {
namespace {

class PackagedContent : public testing::Test {
protected:
    /// Checks all values that have a name, from that one on.
    template <class Id>
    void ExpectSoundsFrom(Id first) {
        const auto manifest = BundledReference<SoundsManifest>("SoundsManifest", "audio").LoadSync();
        const auto& names = EnumNames<Id, 1100>();
        for (auto number = static_cast<std::size_t>(first); number < names.size(); ++number) {
            // The names are indexed by enum value, so an unused number shows up as an empty name.
            if (names[number].empty()) continue;
            SCOPED_TRACE(names[number]);
            const auto sound =
                BundledReference<SoundAsset>(manifest->GetBundledReference(static_cast<Id>(number)))
                    .LoadSync();
            // A failed assertion leaves only this helper: the rest of this enum is skipped, but
            // the test goes on to its next call.
            ASSERT_TRUE(sound) << testing::PrintToString(Game.Log.Messages);
            const auto* const layer = SoundSettings::LoadOrCreate()->GetLayerByUid(sound->Layer);
            ASSERT_TRUE(layer && layer->MixerGroup);
            if constexpr (std::same_as<Id, Music>) {
                EXPECT_EQ(layer->Name, "Music");
                // Music loops exactly when its name does not end in "Intro", so
                // NormalBattleBackgroundIntro has to play once.
                EXPECT_NE(sound->IsLooping, names[number].ends_with("Intro"));
            }
        }
    }

    ClientLoop Game;
};

TEST_F(PackagedContent, HasAnAssetForEverySoundAndMusic) {
    ExpectSoundsFrom(Sound::ButtonTapPositive);
    ExpectSoundsFrom(Music::NormalBattleBackgroundIntro);
}

TEST_F(PackagedContent, ListsTheViewsWhoseTemplatesAreRegistered) {
    AssetCatalog::Add("views/shop", "ItemShopView",
                      [](const AssetRecipe&) { return GameObject::CreateTemplate("Shop"); });
    const auto manifest =
        Game.Finish(AssetManager::GetAsset<ViewsManifest>("ViewsManifest", "views/global"))->Payload();
    EXPECT_EQ(Game.Finish(GetBundledReference(manifest->Get("ItemShopView")).Load())->Payload()->Name(),
              "Shop");
    EXPECT_FALSE(manifest->Get("OfferShopView"));
}

TEST_F(PackagedContent, HasAFullVersionThatBeginsWithTheShortOne) {
    // The added dot makes the match end at a whole component: "1.2" accepts "1.2.7" but not
    // "1.25.7".
    EXPECT_THAT(Resources::Load<TextAsset>("fullVersion")->Text,
                testing::StartsWith(Resources::Load<TextAsset>("version")->Text + "."));
}

}  // namespace
}  // namespace Havrel
