/*
 * Exercises the loading of assets out of bundles, from a reference down to the bundle file, its
 * download and the scenes in it. The fixture writes small text files as bundles into a temporary
 * folder and registers a manifest for each with the test connector, so a load passes through the
 * managers as it would in a game. Asynchronous loads return promises that need frames to finish,
 * while synchronous ones answer at once or fail. The managers are reached through static calls, so
 * whatever one test loads, caches or cancels is shared state for its later steps.
 */
#include <atomic>
#include <gmock/gmock.h>

#include "client-kit/assets/GetLoadPromise.h"
#include "client-kit/assets/LatestLoad.h"
#include "client-kit/bundles/AssetBundleManager.h"
#include "client-kit/bundles/BundleDependencies.h"
#include "client-kit/bundles/BundleDownloadManager.h"
#include "client-kit/scenes/SceneManager.h"
#include "data/SpriteAtlasDataRef.h"
#include "data/SpriteDataRef.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/BundleCache.h"
#include "engine/bundles/Resources.h"
#include "engine/bundles/TextAsset.h"
#include "engine/files/WriteFile.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/client-kit/kit/ClientLoop.h"
#include "tests/kit/LocalServer.h"
#include "tests/kit/TemporaryFolder.h"

namespace Brannoc {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Writes down each delivery in order, with a failed load as "none", so that a late or doubled
// delivery shows up as an extra element.
struct Picture final : Component {
    void Show(const SpriteBundledRef& sprite) {
        Load.Start(this, sprite, [this](const AssetPtr<Sprite>& loaded) {
            Shown.push_back(loaded ? loaded->Name() : "none");
        });
    }

    LatestLoad Load;
    std::vector<std::string> Shown;
};

class Loading : public testing::Test {
protected:
    Loading() {
        // All.atlas lists coin but not star, so a test can miss a sprite in the atlas that the
        // bundle does hold on its own.
        AddBundle("icons", "coin.png sprite item coin\nstar.png sprite item star\nAll.atlas atlas coin",
                  {"shared"});
        AddBundle("shared", "gem.png sprite gem red");
        // The panel comes from a recipe instead of a text file. Its template has a CanvasGroup and
        // no Picture, which the test of a missing component relies on.
        AssetCatalog::Add("views", "Panel", [](const AssetRecipe&) {
            return GameObject::CreateTemplate("Panel")->AddComponent<CanvasGroup>();
        });
    }

    void AddBundle(const std::string& name, std::string_view text,
                   std::vector<std::string> dependencies = {}) {
        WriteFile(Folder.Path() / name, text, Flush::Later);
        // A file path stands where other tests give a web address, and the size is 0, so the
        // bundle counts as local and can be loaded synchronously.
        Game.Connector.Add({name, {}, Folder.Path() / name, 0, std::move(dependencies)});
    }

    Platform WithCache() const {
        Platform platform;
        platform.TemporaryCacheFolder = Folder.Path() / "cache";
        return platform;
    }

    // Asks synchronously, so the bundle must be loaded already or be loadable at once; otherwise
    // there is no payload to follow.
    static int RefCount(const char* bundle) {
        return AssetBundleManager::GetBundle(bundle, true)->Payload()->RefCount();
    }

    // Runs frames until the load has ended. A load that succeeds gives an empty text, which some
    // tests expect on purpose.
    template <class T>
    std::string FailureOf(const char* asset, const char* bundle) {
        return Game.Finish(AssetManager::GetAsset<T>(asset, bundle))->FailReason();
    }

    // Must stay above Game: members are built in this order, and WithCache reads the folder's path
    // while Game is being built.
    TemporaryFolder Folder;
    ClientLoop Game{WithCache()};
    const SpriteBundledRef Coin{"coin", "icons"};
    const SpriteBundledRef Star{"star", "icons"};
};

TEST_F(Loading, SharesALoadAndCountsEachAssetUntilItHasDied) {
    // Lives outside the block, so that once the promises inside have gone this is what keeps the
    // coin alive. Nothing keeps the star.
    AssetPtr<Sprite> kept;
    {
        const auto load = Coin.Load();
        EXPECT_EQ(Coin.Load(), load);
        const auto untyped = BundledReference<>(Coin).Load();
        // The asynchronous load is still under way, and a synchronous one doesn't wait for it but
        // comes back empty.
        EXPECT_FALSE(Coin.LoadSync());
        Game.Finish(Star.Load());
        kept = Game.Finish(load)->Payload();
        EXPECT_EQ(Game.Finish(untyped)->Payload().As<Sprite>(), kept);
    }
    EXPECT_TRUE(AssetBundleManager::IsBundleLoaded("shared"));
    EXPECT_EQ(Coin.Load()->Payload(), kept);
    // One count for the coin and one for the star: three loads of the coin, one of them untyped,
    // still count once.
    EXPECT_EQ(RefCount("icons"), 2);

    // The star dies here, but its count outlives it. The bundle stays at 2 until
    // CleanupZombieReferences notices the dead entry and brings it down to 1.
    Resources::UnloadUnusedAssets();
    Game.Step();
    EXPECT_TRUE(Coin.ReferenceIsLoaded());
    EXPECT_FALSE(Star.ReferenceIsLoaded());
    EXPECT_EQ(AssetManager::DescribeLoadedAssets(),
              "# budleName = icons assetsCount = 2, refCount = 2\nassetKey = icons/coin, isAlive = True\n"
              "assetKey = icons/star, isAlive = False\n" +
                  std::string(122, '-') + "\n");
    AssetManager::CleanupZombieReferences();
    EXPECT_EQ(RefCount("icons"), 1);

    // The living coin holds "icons". Being a dependency of a loaded bundle doesn't hold "shared",
    // whose own assets nobody uses.
    AssetBundleManager::UnloadUnreferencedBundles(0, false);
    EXPECT_TRUE(AssetBundleManager::IsBundleLoaded("icons"));
    EXPECT_FALSE(AssetBundleManager::IsBundleLoaded("shared"));
}

TEST_F(Loading, LoadsAtOnceFromALocalBundleThatNeedsOthers) {
    EXPECT_TRUE(Coin.IsSynchronousLoadPossible());
    EXPECT_TRUE(Coin.LoadSync());
    EXPECT_TRUE(BundledReference<CanvasGroup>("Panel", "views").LoadSync());
    EXPECT_TRUE(BundledReference<>("id", "star", ".png", "icons").LoadSync());

    // "near" is a local file, but it depends on a bundle with a web address that hasn't been
    // downloaded, and that is enough to rule out a synchronous load.
    Game.Connector.Add({"far", "1", "https://localhost/far"});
    AddBundle("near", "", {"far"});
    EXPECT_EQ(AssetBundleManager::GetBundle("near", true)->FailReason(),
              "Bundle near cannot be synchronously loaded");
    AddBundle("busy", "");
    // Leaves an asynchronous request open. The synchronous one that follows must refuse instead of
    // loading the same bundle twice.
    AssetBundleManager::GetBundle("busy", false);
    EXPECT_THAT(AssetBundleManager::GetBundle("busy", true)->FailReason(),
                HasSubstr("requested asynchronously"));
}

TEST_F(Loading, SaysWhyALoadHasFailed) {
    // The two empty names are refused without running a frame, hence no Finish around these loads.
    EXPECT_EQ(GetLoadPromise(Havrel::MainHubOfferIconReference())->FailReason(),
              "AssetName is null or empty");
    EXPECT_EQ(SpriteBundledRef("coin", "").Load()->FailReason(), "BundleName is null or empty");
    EXPECT_EQ(FailureOf<Sprite>("moon", "icons"),
              "No asset 'moon' of type 'Sprite' found in the asset bundle 'icons'");
    EXPECT_EQ(FailureOf<Picture>("Door", "views"),
              "No gameobject named 'Door' found in the asset bundle 'views'");
    EXPECT_EQ(FailureOf<Picture>("Panel", "views"),
              "No component of type 'Picture found on object 'Panel' in asset bundle 'views'");
    // Holds the coin as a loaded sprite, so that the request for a TextAsset of the same name
    // meets it and must still fail on the type.
    const auto cached = Coin.LoadSync();
    EXPECT_THAT(FailureOf<TextAsset>("coin", "icons"), HasSubstr("No asset 'coin' of type 'TextAsset'"));

    // "late" has no manifest yet, so the load fails on its dependency. Once that is added, the
    // same request succeeds, which shows that a failure isn't remembered.
    AddBundle("needy", "motto text Onward", {"late"});
    EXPECT_EQ(FailureOf<TextAsset>("motto", "needy"), "No bundle was loaded by the download operation");
    AddBundle("late", "");
    EXPECT_EQ(FailureOf<TextAsset>("motto", "needy"), "");
}

TEST_F(Loading, TakesASpriteFromItsAtlas) {
    // The bundle is named on the atlas alone; the reference made from the sprite has to take it
    // from there.
    const auto inAtlas = [](const char* name, const char* atlasName) {
        const auto atlas = std::make_shared<Havrel::SpriteAtlasDataRef>();
        atlas->Guid = atlas->AssetName = atlasName;
        atlas->BundleName = "icons";
        const auto sprite = std::make_shared<Havrel::SpriteDataRef>();
        sprite->Guid = sprite->AssetName = name;
        sprite->Atlas = atlas;
        return GetBundledReference(sprite);
    };
    EXPECT_EQ(Game.Finish(inAtlas("coin", "All").Load())->Payload()->Name(), "coin");
    EXPECT_TRUE(inAtlas("coin", "All").LoadSync());
    // The bundle has a star of its own, but a sprite that names an atlas is looked for in that
    // atlas, with no falling back.
    EXPECT_EQ(Game.Finish(inAtlas("star", "All").Load())->FailReason(),
              "Could not find sprite 'star' in atlas 'All'");
    EXPECT_THAT(Game.Finish(inAtlas("coin", "None").Load())->FailReason(), HasSubstr("No asset 'None'"));
}

TEST_F(Loading, DeliversToEachOwnerOnlyItsLatestRequest) {
    const auto newPicture = [] { return GameObject::Create("Picture")->AddComponent<Picture>(); };
    const SpriteBundledRef gem("gem", "shared");
    // Keeps the gem loaded, so that a request for it can be answered ahead of the coin, which was
    // asked for earlier and is still pending.
    const auto held = gem.LoadSync();
    Picture* const overtaking = newPicture();
    Picture* const following = newPicture();
    Picture* const patient = newPicture();
    Picture* const failing = newPicture();
    Picture* const gone = newPicture();
    for (Picture* const picture : {overtaking, following, patient, failing})
        picture->Show(Coin);
    gone->Load.Start(gone, Coin, [](const AssetPtr<Sprite>&) { ADD_FAILURE(); });

    overtaking->Show(gem);
    following->Show(Star);
    failing->Show({"moon", "icons"});
    // The owner dies while its load is pending; its callback would fail the test if it were still
    // called.
    DestroyImmediate(gone->GetGameObject());
    // Waits for the two requests that were made last. The coin was asked for before them, so by
    // now its result has reached the patient picture and been dropped for the others.
    StepUntil(Game.Frames, [&] { return !following->Load.IsPending() && !failing->Load.IsPending(); });
    EXPECT_THAT(overtaking->Shown, ElementsAre("gem"));
    EXPECT_THAT(following->Shown, ElementsAre("star"));
    EXPECT_THAT(patient->Shown, ElementsAre("coin"));
    EXPECT_THAT(failing->Shown, ElementsAre("none"));
}

TEST_F(Loading, BeginsAnewWithEachConnector) {
    // The fixture's loop has initialised the manager already. A second call is refused, even with
    // the same connector, until Deinitialize has run.
    EXPECT_THROW(AssetBundleManager::Initialize(&Game.Connector), InvalidOperationException);
    const auto old = SpriteBundledRef("gem", "shared").LoadSync();
    const auto load = Coin.Load();
    const auto bundle = AssetBundleManager::GetBundle("views", false);
    // Ends both what is loaded and what is pending: the gem is destroyed although its promise is
    // still held, the coin's load is cancelled, and the request for a bundle fails with a reason
    // of its own.
    AssetBundleManager::Deinitialize();
    EXPECT_TRUE(old->IsDestroyed());
    EXPECT_EQ(load->CurrentState(), PromiseBase::State::Cancelled);
    EXPECT_EQ(Game.Finish(bundle)->FailReason(), "The download operation was cancelled");
    EXPECT_FALSE(Coin.LoadSync());

    AssetBundleManager::Initialize(&Game.Connector);
    EXPECT_TRUE(Game.Finish(Coin.Load())->Payload());
    EXPECT_FALSE(SpriteBundledRef("gem", "shared").LoadSync()->IsDestroyed());
}

TEST_F(Loading, FlattensDependenciesAndCutsCircles) {
    // a and b name each other. The walk from a goes to b, cuts the way back to a, and takes
    // shared, then c and shared again, so a bundle reached by two ways is listed twice. The list
    // for b, asked for after that of a, holds neither a nor c.
    AddBundle("a", "", {"b", "c"});
    AddBundle("b", "", {"a", "shared"});
    AddBundle("c", "", {"shared"});
    BundleDependencies dependencies(&Game.Connector);
    const auto namesFor = [&](const char* bundle) {
        std::vector<std::string> names;
        for (const auto& manifest : dependencies.GetDependencies(*Game.Connector.GetBundleManifest(bundle)))
            names.push_back(manifest->Name);
        return names;
    };
    EXPECT_THAT(namesFor("a"), ElementsAre("b", "shared", "c", "shared"));
    EXPECT_THAT(namesFor("b"), ElementsAre("shared"));
    EXPECT_TRUE(AssetBundleManager::GetBundle("a", true)->Payload());
}

// Gives one answer for each step and then ends, so a test can write a whole dialogue with the
// connector as a list.
Routine Answer(std::vector<ConnectorState> answers) {
    for (const ConnectorState answer : answers)
        co_yield Yielded::Object(answer);
}

// Never lets a transfer past its question, so that each one that is advanced adds one step. The
// counter must outlive the routine.
Routine CountSteps(int* steps) {
    while (true) {
        ++*steps;
        co_yield Yielded::Object(ConnectorState::Wait);
    }
}

TEST_F(Loading, AdvancesOnlyFiveTransfersAtATime) {
    int steps = 0;
    Game.Connector.Prompt = CountSteps(&steps);
    BundleDownloadManager downloads(&Game.Connector);
    const auto download = [&](const std::string& name) {
        return downloads.DownloadAssetBundle(
            std::make_shared<BundleManifest>(BundleManifest{name, "1", "http://localhost/", 1024}));
    };
    // Takes the count and sets it back to 0, so that each result covers only what has happened
    // since the last one.
    const auto stepsOfAFrame = [&] {
        Game.Step();
        return std::exchange(steps, 0);
    };
    std::vector<BundleDownloadManager::Operation> seven;
    for (int i = 0; i < 7; ++i)
        seven.push_back(download(std::to_string(i)));
    // A name that is already being downloaded gives the same operation, so there are still seven
    // and not eight.
    EXPECT_EQ(download("0"), seven[0]);
    EXPECT_EQ(stepsOfAFrame(), 5);

    // A bundle that is in the cache is advanced beside the five: 5 + 1 = 6. Cancelling three of
    // the seven then leaves four, and 4 + 1 = 5.
    BundleCache::Store("cached", "1", "");
    download("cached");
    EXPECT_EQ(stepsOfAFrame(), 6);
    for (int i = 0; i < 3; ++i)
        seven[i]->Cancel();
    EXPECT_EQ(stepsOfAFrame(), 5);
}

TEST_F(Loading, AsksBeforeALargeDownloadAndKeepsItOnTheDevice) {
    // Atomic, so that the server may count on a thread other than the one that reads the number.
    std::atomic<int> requests = 0;
    const LocalServer server([&](const std::string& request) {
        ++requests;
        return LocalServer::Respond(request.starts_with("GET /gone") ? "404 Not Found" : "200 OK",
                                    "motto text Onward");
    });
    using enum ConnectorState;
    Game.Connector.Add({"event", "a1", server.Url("/event"), 1024});
    // Wait and Retry both lead to another question, and Abort ends the load. No request may reach
    // the server before a Continue.
    Game.Connector.Prompt = Answer({Wait, Retry, Abort});
    EXPECT_EQ(FailureOf<TextAsset>("motto", "event"), "The connector aborted the download");
    EXPECT_EQ(requests, 0);

    // The Abort after Continue must not be reached: one consent is enough for the whole download.
    Game.Connector.Prompt = Answer({Wait, Continue, Abort});
    EXPECT_EQ(FailureOf<TextAsset>("motto", "event"), "");
    EXPECT_TRUE(AssetBundleManager::IsBundleInDeviceCache("event"));
    AssetBundleManager::RemoveBundleFromDeviceCache("event");
    EXPECT_FALSE(AssetBundleManager::IsBundleInDeviceCache("event"));

    // The size is one below that of the bundle above. The request reaches the server, and its 404
    // becomes the reason of the failure.
    Game.Connector.Add({"gone", "a1", server.Url("/gone"), 1023});
    EXPECT_THAT(FailureOf<TextAsset>("motto", "gone"), HasSubstr("404"));
}

TEST_F(Loading, GathersASceneOfABundleBelowOneRoot) {
    AddBundle("stages", "maps/Forest.scene scene");
    Ostrel::SceneManager::Register("Empty", [] {});
    // Makes two objects without a parent. Loading puts both below one new root, which is why the
    // scene then counts a single object and one SetActive switches them all.
    Ostrel::SceneManager::Register("Forest", [] {
        GameObject::Create("Rock");
        GameObject::Create("Tree")->AddComponent<Picture>();
    });
    const auto load = [&](Assets::SceneDef scene) {
        return Game.Finish(Assets::SceneManager::LoadSceneAsync(std::move(scene), LoadSceneMode::Single));
    };
    const auto forest = load({"Forest", "stages"})->Payload();
    const Ref<Picture> tree = forest->GetRootComponent<Picture>();
    EXPECT_EQ(tree->GetTransform()->Parent()->Name(), "SCENE-Forest-ROOT");
    EXPECT_EQ(forest->Scene->Objects().size(), 1);
    forest->SetActive(false);
    EXPECT_FALSE(tree->IsActive());

    EXPECT_EQ(load({""})->FailReason(), "Cannot load a scene with a null or empty name");
    EXPECT_THAT(load({"Desert", "stages"})->FailReason(), HasSubstr("No scene 'Desert'"));
    // The loads that failed have still cost the earlier scene its objects, though its handle is
    // held here.
    EXPECT_FALSE(tree);
}

}  // namespace
}  // namespace Brannoc
