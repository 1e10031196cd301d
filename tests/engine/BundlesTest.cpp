/*
 * Checks asset bundles from the text that describes them to the objects they hand out, and then
 * scenes loaded by index. The bundle tests write small asset files into a temporary folder or have
 * a local server send them, load them, and compare what comes back with what was logged. A
 * FrameLoop runs beside them, since asynchronous loads, the clearing of unused assets and scene
 * changes show their results only after a step.
 */
#include <atomic>
#include <gmock/gmock.h>

#include "engine/audio/AudioClip.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/BundleCache.h"
#include "engine/bundles/BundleRequest.h"
#include "engine/bundles/Resources.h"
#include "engine/bundles/TextAsset.h"
#include "engine/files/WriteFile.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scenes/Scene.h"
#include "engine/scenes/SceneManager.h"
#include "tests/engine/kit/StepUntil.h"
#include "tests/kit/LocalServer.h"
#include "tests/kit/RecordedLog.h"
#include "tests/kit/TemporaryFolder.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Jingle final : DataObject {
    std::shared_ptr<const AudioClip> Clip;
    std::string Title;
};

class Bundles : public testing::Test {
protected:
    Bundles() {
        // Gives asset files a kind whose first word names a sibling clip. A missing title becomes
        // an empty string.
        AssetCatalog::AddKind("Jingle", [](const AssetRecipe& recipe) -> Asset {
            const auto jingle = std::make_shared<Jingle>();
            jingle->Clip = recipe.Sibling<AudioClip>(recipe.Words().at(0));
            jingle->Title = recipe.Option("title").value_or("");
            return jingle;
        });
    }

    std::string Write(const std::string& name, std::string_view text) const {
        const auto path = Folder.Path() / name;
        std::filesystem::create_directories(path.parent_path());
        WriteFile(path, text, Flush::Later);
        return path;
    }

    Platform Folders() const {
        Platform platform;
        platform.DataFolder = Folder.Path();
        platform.TemporaryCacheFolder = Folder.Path() / "cache";
        return platform;
    }

    RecordedLog Log;
    // Has to stand before Frames, whose initializer calls Folders() and so reads this path.
    // Members are destroyed in reverse, so the loop also ends before its folder goes.
    TemporaryFolder Folder;
    FrameLoop Frames{Folders()};
};

TEST_F(Bundles, JoinTheFilesOfAFolderWithWhatTheCatalogHas) {
    // The indented line carries on the recipe of ding.wav. Its two notes of 0.5 agree with the
    // clip length of 1 expected below.
    Write("shop/a.assets", "# Sounds\nding.wav  notes  bell 1 0.5\n    C5 E5\n\nStore.scene  scene\n");
    Write("shop/b.assets", "Sale.asset  Jingle  ding title=\"Half price\"\r\n");
    Write("shop/prices.json", "{}");
    AssetCatalog::Add("shop", "ShopView",
                      [](const AssetRecipe&) { return GameObject::CreateTemplate("Shop"); });

    const auto bundle = AssetBundle::LoadFromFile("shop", Folder.Path() / "shop");
    EXPECT_THAT(bundle->AssetNames(), ElementsAre("ding.wav", "Sale.asset", "prices.json", "ShopView"));
    EXPECT_THAT(bundle->ScenePaths(), ElementsAre("Store.scene"));
    const auto sale = bundle->LoadAsset<Jingle>("Sale");
    EXPECT_EQ(sale->Name(), "Sale");
    EXPECT_EQ(sale->Title, "Half price");
    EXPECT_EQ(sale->Clip, bundle->LoadAsset<AudioClip>("ding.wav"));
    EXPECT_EQ(sale->Clip->Length(), 1);
    EXPECT_EQ(bundle->LoadAsset<TextAsset>("prices")->Text, "{}");
    EXPECT_FALSE(bundle->LoadAsset<TextAsset>("Sale"));

    const auto request = bundle->LoadAssetAsync("ShopView.prefab");
    EXPECT_FALSE(request->IsDone());
    Frames.Step(0.02);
    const Ref<GameObject> view = request->Result().As<GameObject>();
    EXPECT_TRUE(view);

    bundle->Unload(true);
    EXPECT_FALSE(view);
    EXPECT_TRUE(sale->IsDestroyed());
    EXPECT_FALSE(bundle->LoadAsset("ShopView"));
    // The catalog's ShopView is enough for a bundle named shop although the folder doesn't exist.
    // Nothing was added for guild, so that one gives null.
    EXPECT_TRUE(AssetBundle::LoadFromFile("shop", "nowhere"));
    EXPECT_FALSE(AssetBundle::LoadFromFile("guild", "nowhere"));
}

TEST_F(Bundles, SayWhatIsWrongAndGiveNothing) {
    const std::pair<const char*, const char*> cases[] = {
        {"a text one\nlonely", "Line 2"},       {"a.txt text one\na.json text two", "two assets named 'a'"},
        {"a hologram", "no kind 'hologram'"},   {"a notes bell 1 1 X9", "'X9' is no note"},
        {"a Jingle a", "no fitting asset 'a'"}, {"a Jingle \"b", "never closed"},
    };
    for (const auto& [text, message] : cases) {
        // ElementsAre below accepts exactly one message, so those of the former case have to go
        // first.
        Log.Messages.clear();
        const auto bundle = AssetBundle::LoadFromFile("bad", Write("bad", text));
        // A text may fail as a whole or only when its asset is made, so a null bundle and a null
        // asset both pass.
        EXPECT_FALSE(bundle && bundle->LoadAsset("a"));
        EXPECT_THAT(Log.Messages, ElementsAre(HasSubstr(message)));
    }
}

TEST_F(Bundles, KeepWhatTheyHaveMadeUntilItIsFoundUnused) {
    Write("Resources/all.assets", "ding notes bell 1 1 C5\nSale Jingle ding\nversion text 1.2");
    const WeakAsset sale = Resources::Load("Sale");
    const WeakAsset ding = Resources::Load("ding");
    const auto version = Resources::Load<TextAsset>("version");
    EXPECT_TRUE(sale.Lock());

    // Only Sale still uses ding, and nothing outside holds Sale, so both have to go in the same
    // pass. The shared pointer in version keeps that asset, and the next load returns the same
    // object.
    Resources::UnloadUnusedAssets();
    Frames.Step(0.02);
    EXPECT_FALSE(sale.Lock());
    EXPECT_FALSE(ding.Lock());
    EXPECT_EQ(Resources::Load<TextAsset>("version"), version);
    EXPECT_TRUE(Resources::Load("Sale"));
}

TEST_F(Bundles, AreDownloadedOnceForEachVersion) {
    std::atomic<int> requests = 0;
    const LocalServer server([&](const std::string& request) {
        ++requests;
        if (request.starts_with("GET /gone")) return LocalServer::Respond("404 Not Found");
        return LocalServer::Respond("200 OK",
                                    request.starts_with("GET /page") ? "<html>" : "motto text Onward");
    });
    const auto download = [&](const std::string& path, const std::string& hash) {
        // The name tries to climb out of the folder it is stored in; the check for cache/event
        // below makes sure that nothing lands there.
        const auto request = BundleRequest::Download("../event", server.Url(path), hash);
        StepUntil(Frames, [&] { return request->IsDone(); });
        return request;
    };

    EXPECT_EQ(download("/event", "a1")->Bundle()->LoadAsset<TextAsset>("motto")->Text, "Onward");
    // Version a1 is already cached, so the count stays at 1. The new hash b2 costs a second
    // request.
    EXPECT_TRUE(download("/event", "a1")->Bundle());
    EXPECT_EQ(requests, 1);
    EXPECT_TRUE(download("/event", "b2")->Bundle());
    EXPECT_EQ(requests, 2);
    EXPECT_FALSE(std::filesystem::exists(Folder.Path() / "cache/event"));

    BundleCache::ClearOtherVersions("../event", "b2");
    EXPECT_FALSE(BundleCache::Contains("../event", "a1"));
    EXPECT_TRUE(BundleCache::Contains("../event", "b2"));

    EXPECT_NE(download("/gone", "c3")->Error(), "");
    // A page sent with 200 OK arrives without trouble but holds no assets, so it has to fail like
    // the 404 and leave nothing cached under c3.
    EXPECT_THAT(download("/page", "c3")->Error(), HasSubstr("is no bundle"));
    EXPECT_FALSE(BundleCache::Contains("../event", "c3"));
}

TEST(Scenes, AreLoadedByIndexAndUnloaded) {
    FrameLoop frames;
    Ref<GameObject> tree;
    SceneManager::Register("Boot", [] {});
    SceneManager::Register("Forest", [&] { tree = GameObject::Create("Tree"); });
    SceneManager::LoadScene(0);
    SceneManager::LoadScene(1, LoadSceneMode::Additive);
    // Indices follow the order of registration: Boot is 0, Forest is 1, and 2 is one past the end,
    // which throws at the call itself and not in the next frame.
    EXPECT_THROW(SceneManager::LoadScene(2), ArgumentOutOfRangeException);
    frames.Step(0.02);
    ASSERT_TRUE(tree);

    SceneManager::SetActiveScene(SceneManager::FindScene("Forest"));
    const auto unloading = SceneManager::UnloadScene(SceneManager::ActiveScene());
    frames.Step(0.02);
    EXPECT_TRUE(unloading->IsDone());
    EXPECT_FALSE(tree);
    EXPECT_EQ(SceneManager::ActiveScene()->Name(), "Boot");
}

}  // namespace
}  // namespace Ostrel
