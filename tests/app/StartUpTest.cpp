/*
 * Starts the game against a server whose answers can be held, refused, dropped or replaced, and
 * checks what the player and the device have afterwards. Such a change is made before the start or
 * command that should meet it; the server's journal then tells what was asked for, and the models
 * and texts what became of it. Starts on one TestGame share its device and account, so later
 * checks build on what the earlier start left. Launch merely begins a start, for tests that must
 * act before WaitUntilStarted.
 */
#include <gmock/gmock.h>
#include <set>
#include <thread>

#include "app/start-up/ApplicationBootstrapper.h"
#include "data/CharacterData.h"
#include "data/GetDatabaseManifestRequest.h"
#include "data/GetDatabaseManifestResponse.h"
#include "data/GetMultipleDatabaseRequest.h"
#include "data/GetMultipleDatabaseResponse.h"
#include "data/ResourceState.h"
#include "data/ShopStateRequest.h"
#include "data/ShopStateResponse.h"
#include "data/database/DatabaseType.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/objects/FindObjects.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/ui/navigation/boot/SplashScreenDisplayer.h"
#include "game/ui/navigation/boot/SplashScreenView.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "models/resources/ResourceModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

namespace fs = std::filesystem;
using Names = std::vector<std::string>;

/// How many the latest start has asked for.
std::size_t DatabasesFetched(TestGame& game) {
    // The last request is read whatever its age, so a start that needs nothing still has to send
    // one; otherwise the number of the start before would come back.
    const LooseValue chunks =
        game.Server.Journal.Requests("hv.database.getmultiple").back().Parameters["data"];
    // The chunks are joined before the search because a key may be split between two of them.
    std::string json;
    for (const LooseValue& chunk : *chunks.If<LooseList>())
        json += *chunk.If<std::string>();
    // The quotes keep a key from being found inside a longer one.
    return static_cast<std::size_t>(std::ranges::count_if(DatabaseType::All(), [&](const DatabaseType& type) {
        return json.find('"' + type.Key() + '"') != json.npos;
    }));
}

fs::path FindFile(const fs::path& folder, std::string_view name) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().filename() == name) return entry.path();
    }
    throw IOException("There is no " + std::string(name));
}

void ExpectDesignAndTexts(TestGame& game) {
    EXPECT_EQ(game.Get<IDatabaseService>()->GetAll<CharacterData>().size(),
              SampleContent().Design().GetAll<CharacterData>().size());
    const auto& [key, text] = *SampleContent().Texts().begin();
    EXPECT_EQ(LocalizationUtil::Localize(key), text);
}

TEST(StartUp, ANewPlayerPassesTheGatesOnceAndKeepsHisAccount) {
    TestGame game;
    game.Start();
    const std::int64_t account = game.AccountId();
    EXPECT_TRUE(game.Get<LoginService>()->IsFirstLogin());
    EXPECT_TRUE(game.Get<LoginService>()->IsFirstLoginToday());
    // The list is emptied as it is read, so the next start is judged by its own popups alone.
    EXPECT_EQ(std::exchange(game.Popups.Shown, {}), (Names{"age", "legal", "method"}));
    for (const auto& [uid, amount] :
         game.Server.Run(account, [](StandIn::Call& call) { return call.Own<ResourceState>().Resources; })) {
        EXPECT_EQ(game.Get<ResourceModel>()->GetResourceAmount(uid), amount) << uid;
    }

    game.Start();
    EXPECT_EQ(game.AccountId(), account);
    EXPECT_FALSE(game.Get<LoginService>()->IsFirstLogin());
    EXPECT_FALSE(game.Get<LoginService>()->IsFirstLoginToday());
    EXPECT_EQ(game.Popups.Shown, Names{});

    game.PassTime(std::chrono::hours(24));
    game.Start();
    EXPECT_TRUE(game.Get<LoginService>()->IsFirstLoginToday());
}

TEST(StartUp, FetchesOnlyWhatIsMissingOrDamaged) {
    TestGame game;
    game.Start();
    EXPECT_EQ(DatabasesFetched(game), 81u);
    const fs::path texts = FindFile(game.Device(), "Localization_Havrel_Global_ENGLISH.json");

    // The default file time serves as a mark: writing the file again would replace it with the
    // current time.
    fs::last_write_time(texts, fs::file_time_type());
    game.Start();
    EXPECT_EQ(DatabasesFetched(game), 0u);
    EXPECT_EQ(fs::last_write_time(texts), fs::file_time_type()) << "The texts were downloaded again.";
    ExpectDesignAndTexts(game);

    const auto heroes = std::ranges::find(DatabaseType::All(), "CharacterData", &DatabaseType::Name);
    // One database is cut short and the texts are removed; just the damaged database may be
    // fetched, which makes 1 and not 81.
    fs::resize_file(game.Device() / "Databases" / heroes->Directory() / "serializedData.bytes", 40);
    fs::remove(texts);
    game.Start();
    EXPECT_EQ(DatabasesFetched(game), 1u);
    ExpectDesignAndTexts(game);

    // The server still says that the copy is up to date.
    const auto wholeSize = fs::file_size(texts);
    // At 40 bytes the texts are broken, and they must be whole again within the first attempt,
    // without a restart.
    fs::resize_file(texts, 40);
    game.Start();
    EXPECT_EQ(game.StartUp().BootstrapAttemptNb(), 1);
    EXPECT_EQ(fs::file_size(texts), wholeSize);
}

TEST(StartUp, PlaysOnWithTheOlderRecordsUntilTheServerSendsTheNewOnes) {
    TestGame game;
    game.Start();
    game.Server.Answer(
        [](StandIn::Call&, const GetDatabaseManifestRequest&, GetDatabaseManifestResponse& response) {
            // The hash of each type is changed, so all databases look outdated, while the answer
            // below brings none of them.
            for (const DatabaseType& type : DatabaseType::All())
                response.DatabaseHashes.Add(type.Key(), "newer");
        });
    game.Server.Answer(
        [](StandIn::Call&, const GetMultipleDatabaseRequest&, GetMultipleDatabaseResponse&) {});
    // The second start shows that the new hashes weren't kept without their records: it asks for
    // 81 again.
    for (int start = 0; start < 2; ++start) {
        game.Start();
        EXPECT_EQ(DatabasesFetched(game), 81u);
        ExpectDesignAndTexts(game);
    }
}

// The parameter names one answer; the same string is used to hold it, to count it in the journal
// and to release it.
class SlowAnswer : public testing::TestWithParam<const char*> {};

TEST_P(SlowAnswer, IsWaitedForBeforeTheModelsAreMade) {
    TestGame game;
    game.Server.Faults.Hold(GetParam());
    game.Launch();
    game.Play().WaitUntil("it is asked for", [&] { return game.Server.Journal.Count(GetParam()) > 0; });
    // What doesn't depend on it gets its chance to overtake.
    for (int frame = 0; frame < 100; ++frame) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        game.Frames().Step(0);
    }
    // A request for the shop's state would mean that the start has gone past the answer it should
    // wait for.
    EXPECT_EQ(game.Server.Journal.Count("hv.session.shopState"), 0u);

    game.Server.Faults.Release(GetParam());
    game.WaitUntilStarted();
    EXPECT_EQ(game.StartUp().BootstrapAttemptNb(), 1);
    ExpectDesignAndTexts(game);
}

INSTANTIATE_TEST_SUITE_P(StartUp, SlowAnswer,
                         testing::Values("c.pr", "cdn", "hv.database.manifest", "hv.database.getmultiple",
                                         "hv.session.init", "hv.session.playerState", "x.ef"));

TEST(StartUp, RestartsByItselfTwiceAndThenAsksThePlayer) {
    TestGame game;
    // Three refusals use up attempts 1 to 3; the fourth, which the player confirms, gets its
    // answer.
    game.Server.Faults.Refuse("hv.session.playerState", "Broken", 3);
    game.Launch();
    game.Play().WaitUntil("the player is asked", [&] { return !game.Popups.Modals.empty(); });
    EXPECT_EQ(game.StartUp().BootstrapAttemptNb(), 3);
    EXPECT_EQ(game.Popups.Modals.front().Description, "The game couldn't start.");
    EXPECT_THAT(
        game.TakeErrors(),
        testing::Contains(testing::HasSubstr("Did not receive a valid PlayerStateResponse: 'Broken'."))
            .Times(3));
    game.Play().Wait(6);
    EXPECT_EQ(game.StartUp().BootstrapAttemptNb(), 3);

    game.Popups.Confirm();
    game.WaitUntilStarted();
    EXPECT_EQ(game.StartUp().BootstrapAttemptNb(), 4);
}

TEST(StartUp, ARestartLeavesNothingBehindEvenWithCommandsUnderWay) {
    TestGame game;
    game.Start();
    const std::size_t objects = RootObjects().size();
    // The start above was attempt 1, so ten restarts make 2 to 11.
    for (int attempt = 2; attempt <= 11; ++attempt) {
        // Held over the restart on purpose: the reference has to turn false once the dispatcher is
        // gone, although it is still kept here.
        const Ref<ServerDispatcher> dispatcher = game.Get<ServerDispatcher>();
        game.Server.Faults.Drop("hv.session.shopState");
        const std::size_t sent = game.Server.Journal.Count("hv.session.shopState");
        const auto unanswered = dispatcher->Send(ShopStateRequest());
        // The command must have reached the server before the restart, to be truly under way. The
        // journal also holds earlier ones, hence the comparison with the number taken before.
        game.Play().WaitUntil("it has arrived",
                              [&] { return game.Server.Journal.Count("hv.session.shopState") > sent; });

        // The second call mustn't count as another attempt: the number rises by one per round.
        game.StartUp().ReBootstrap();
        game.StartUp().ReBootstrap();
        game.WaitUntilStarted();
        EXPECT_EQ(game.StartUp().BootstrapAttemptNb(), attempt);
        EXPECT_FALSE(dispatcher);
        EXPECT_TRUE(unanswered.IsCanceled());
        EXPECT_EQ(RootObjects().size(), objects);
    }
}

TEST(StartUp, ARestartShowsTheTextsThatTheServerHasByThen) {
    TestGame game;
    game.Start();
    const std::string key = SampleContent().Texts().begin()->first;
    game.Server.Run(0, [&](StandIn::Call& call) {
        // The route is added after the first start, so "Rewritten" can only come from a download
        // by the restart. The handler keeps its own copy of the key, as it is called after this
        // lambda has returned.
        call.World.Commands.Web.AddRoute(
            {"texts", "/cdn/Localization/", [key](StandIn::Call&, const StandIn::WebAsk&) {
                 return StandIn::WebAnswer::Json(LooseMap{{key, "Rewritten"}});
             }});
    });
    game.StartUp().ReBootstrap();
    game.WaitUntilStarted();
    EXPECT_EQ(LocalizationUtil::Localize(key), "Rewritten");
}

TEST(StartUp, TheSplashStaysUntilTheLastStepHasEnded) {
    TestGame game;
    // With this one answer held, the hub can load but the start can't end.
    game.Server.Faults.Hold("hv.promo.generatecode");
    game.Launch();
    game.Play().WaitUntil("the hub is loaded", [] { return static_cast<bool>(AHomeContext::Current()); });
    game.Play().Step(5);
    EXPECT_TRUE(FindComponent<SplashScreenView>());

    game.Server.Faults.ReleaseAll();
    game.WaitUntilStarted();
    game.Play().Step(2);
    EXPECT_FALSE(FindComponent<SplashScreenView>(true));
}

TEST(StartUp, ATitleCardLeavesAfterItsMoment) {
    TestGame game;
    game.Start();
    SplashScreenDisplayer card;
    RuntimeHook::StartCoroutine(card.Display());
    game.Play().Wait(1.9);
    EXPECT_TRUE(game.Play().Sees("TitleCard"));
    EXPECT_FALSE(card.WhenFinished().IsCompleted());
    game.Ended(card.WhenFinished()).Wait();
    game.Play().WaitUntilGone("TitleCard");
}

TEST(StartUp, ReportsEachOfItsStepsOnce) {
    TestGame game;
    game.Start();
    Names steps;
    for (const auto& event : game.TakeTrackedEvents()) {
        if (event.Name != "GameCustom" || event["eventName"] != "bootstrap_step") continue;
        // Checked before the names are sorted out, so steps without a leading underscore must
        // succeed as well, though they aren't counted.
        EXPECT_EQ(event["customData"]["result"], "success");
        const std::string name = *event["customData"]["bootstrap_step_name"].If<std::string>();
        if (name.starts_with('_')) steps.push_back(name);
    }
    EXPECT_EQ(steps.size(), 29u);
    // A set drops duplicates, so equal sizes mean that no step was reported twice.
    EXPECT_EQ(std::set(steps.begin(), steps.end()).size(), steps.size());
    EXPECT_THAT(steps, testing::IsSupersetOf({"_common_login_step", "_init_models", "_load_home_context"}));
    // The hyphen becomes an underscore and each capital brings another one before it, which gives
    // two in a row.
    EXPECT_EQ(ApplicationBootstrapper::ToEventName("Init-Sound"), "_init__sound");
}

}  // namespace
}  // namespace Havrel
