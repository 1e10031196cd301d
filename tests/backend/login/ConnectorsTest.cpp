/*
 * Tests the edges between the login and outside services: the coding of guest keys and tokens, the
 * sign-in connectors, the reading of friends and the opt-out from data collection. The coders are
 * built straight from a configuration. Connectors run in a player's backend, where scripted kits
 * and bridges stand for the platform, or in a bare one without kits. The privacy tests answer each
 * web request by hand, in the order in which the backend sends them.
 */
#include <gmock/gmock.h>

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/information/IPlatformInformation.h"
#include "backend/core/time/TirroTime.h"
#include "backend/login/connectors/AppleTirro1Authenticator.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/connectors/GameCenterTirro1Authenticator.h"
#include "backend/login/connectors/GoogleTirro1Authenticator.h"
#include "backend/login/kits/ScriptedKits.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/login/privacy/IDataPrivacy.h"
#include "backend/login/proofs/LoginVisitorHelper.h"
#include "backend/login/proofs/TokenMask.h"
#include "backend/login/social/FacebookFriends.h"
#include "engine/application/Application.h"
#include "support/bytes/Hex.h"
#include "tests/backend/kit/ScriptedWeb.h"
#include "tests/stand-in/kit/TestPlayer.h"

namespace StandIn {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using Reason = ThirdPartyAuthenticationErrorReason;

TEST(GuestKeys, AreBase64InTheServersAlphabetBehindTheirSum) {
    const auto encode = [](std::string alphabet, std::string_view key) {
        Configuration settings(LooseMap{{"VisitorAlphabet", std::move(alphabet)}});
        return LoginVisitorHelper(&settings).EncodeSecretKey(key);
    };
    std::string alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/=";
    // One byte goes before the key, the low byte of its sum: 97 + 98 + 99 is 294, or 0x126, so
    // 0x26 is put in front of "abc" and the four bytes are encoded.
    EXPECT_EQ(encode(alphabet, "abc"), "JmFiYw==");
    // Twice 0x80 makes 0x100, whose low byte is 0, so the bytes encoded are 00 80 80.
    EXPECT_EQ(encode(alphabet, "\x80\x80"), "AICA");
    // The alphabet has 64 digits and then the padding mark. Reversed, '=' is the digit for 0 and
    // 'A' the padding. An empty key leaves just its sum, one zero byte, which gives two zero
    // digits and two marks.
    std::ranges::reverse(alphabet);
    EXPECT_EQ(encode(alphabet, ""), "==AA");
    // Five characters can't supply the digits and the mark, so the alphabet is refused before
    // anything is encoded.
    EXPECT_THROW(encode("short", ""), InvalidDataException);
}

TEST(TokenMasks, PassEachLowByteThroughBothStages) {
    // Each table gives its index, plus so much.
    const auto table = [](int offset) {
        std::vector<std::byte> bytes;
        // A stage halves the byte to find its index, so 128 entries serve 256 values. The largest
        // offset used is 128, and 127 + 128 is 255, which still fits a byte.
        for (int index = 0; index < 128; ++index)
            bytes.push_back(static_cast<std::byte>(index + offset));
        return ToHex(bytes);
    };
    // Only the second byte of the key is set, so the two a's of "aab" must come out differently:
    // 89 is 59 in hex and 188 is bc. The b gives 124, or 7c.
    const TokenMask mask(Configuration(LooseMap{{"TokenMask", LooseMap{{"Xork", "0001000000000000"},
                                                                       {"EvenSub", table(0)},
                                                                       {"OddSub", table(128)},
                                                                       {"SEvenSub", table(1)},
                                                                       {"BOddSub", table(100)}}}}));
    // 'a' is 97: 48 + 128 = 176, then 88 + 1; with the key's 1 it is 177, then 88 + 100. 'b' is 98: 49, then
    // 24 + 100.
    EXPECT_EQ(mask.ToMask("aab"), "59bc7c");
    // The low byte of U+0161 is 0x61, the same as 'a', so the result is the same. The high byte is
    // dropped and adds no output.
    EXPECT_EQ(mask.ToMask("\u0161"), "59");
}

TEST(Connectors, WithoutTheirKitsFailToSignInAndLogOutQuietly) {
    ScriptedWeb web;
    const std::pair<Ref<IThirdPartyAuthenticator>, const char*> cases[] = {
        {web.Get<FacebookTirro1Authenticator>(), "Facebook SDK failed to initialize."},
        {web.Get<GoogleTirro1Authenticator>(), "Platform not supported!"},
        {web.Get<GameCenterTirro1Authenticator>(), "Platform not supported!"},
        {web.Get<AppleTirro1Authenticator>(), "Platform not supported!"},
    };
    // None of the connectors has a kit here. Each must still finish its initialisation, report its
    // failure as a result rather than throw, and accept a logout without a login.
    for (const auto& [connector, message] : cases) {
        connector->InitializeAsync().Wait();
        EXPECT_EQ(connector->AuthenticateAsync().Result().value().Message, message);
        connector->Logout();
        EXPECT_FALSE(connector->IsConnected());
    }
}

// The player is never run, so connector and kit are tried without a login to the game. The
// references point into Player's backend, which must therefore be declared before them.
struct SocialNetwork : testing::Test {
    TestWorld World;
    TestPlayer Player{World};
    FacebookTirro1Authenticator& Connector = *Player.Get<FacebookTirro1Authenticator>();
    ScriptedSocialNetworkKit& Kit = *Player.Get<ScriptedSocialNetworkKit>();
};

TEST_F(SocialNetwork, IsBypassedWhileTheBackendSaysSoAndCanBeLeftForGood) {
    Connector.InitializeAsync().Wait();
    // While this entry is set, signing in succeeds without touching the kit. The connector then
    // counts as connected although the kit isn't, and there is nothing it could revoke.
    Player.Get<DisabledServices>()->Set({"REQUIREFBAUTHENTICATION"});
    EXPECT_FALSE(Connector.AuthenticateAsync().Result());
    EXPECT_TRUE(Connector.IsConnected() && !Kit.IsLoggedIn());
    EXPECT_EQ(Connector.RevokeAllPermissionsAsync().Result().value().Reason, Reason::Revoke);

    // An empty set lifts the bypass, so the next sign-in goes through the kit and yields a real
    // user.
    Player.Get<DisabledServices>()->Set({});
    EXPECT_FALSE(Connector.AuthenticateAsync().Result());
    EXPECT_EQ(Connector.UserId(), "robin");
    EXPECT_FALSE(Connector.RevokeAllPermissionsAsync().Result());
    EXPECT_FALSE(Connector.IsConnected());
}

TEST_F(SocialNetwork, TokensThatCannotBeReadHaveExpired) {
    // {"exp":1700000001} and {"exp":1699999999}
    EXPECT_FALSE(Connector.IsAuthenticationTokenExpired("h.eyJleHAiOjE3MDAwMDAwMDF9.s"));
    // Only the first of these gives a time to compare. The rest are malformed in different ways
    // and must count as expired rather than throw.
    for (const char* token : {"h.eyJleHAiOjE2OTk5OTk5OTl9.s", "h", "h.e30.s", "h.!.s"})
        EXPECT_TRUE(Connector.IsAuthenticationTokenExpired(token)) << token;
}

TEST_F(SocialNetwork, FriendsAreReadAtMostEveryTwoMinutes) {
    FacebookFriends friends(&Kit, Player.Get<TirroTime>());
    // Sets what the service would answer, asks for the friends and returns the ids now known,
    // which are the old ones if the request was skipped.
    const auto read = [&](const char* json) {
        Kit.GraphResult.Data = ParseJson(json);
        Player.Finish(friends.RetrieveSync());
        return friends.GetIds();
    };
    // The 7 is no friend object and is passed over without losing the entry beside it.
    EXPECT_THAT(read(R"({"data":[{"id":"1","first_name":"Kim"},7]})"), ElementsAre("1"));
    World.Pass(119s);
    EXPECT_THAT(read(R"({"data":[{"id":"2"}]})"), ElementsAre("1"));
    // Now 121 seconds have gone by since the first read but only 2 since the second, so a skipped
    // read must not start the two minutes again.
    World.Pass(2s);
    EXPECT_THAT(read(R"({"data":[{"id":"2","status":"GRANTED"}]})"), ElementsAre("2"));
    // Reads the same scripted answer, whose entry has the status for this purpose.
    Player.Finish(friends.RetrievePermissionStatus());
    EXPECT_TRUE(friends.IsPermissionGranted);
}

// Passes for an iOS device, without which the system's sign-in methods count as unsupported.
struct Phone final : Trackable, IPlatformInformation {
    PlatformKind Platform() const override { return PlatformKind::Player; }
    OvrinNet::OperatingSystem OperatingSystem() const override { return OperatingSystem::iOS; }
    OvrinNet::AndroidEnvironment AndroidEnvironment() const override { return AndroidEnvironment::None; }
    OvrinNet::Language Language() const override { return Language::English; }
};

// A full sign-in sets the token and the code and then goes through the state check. The check
// alone sets just the user and the state, so a saved sign-in that is merely confirmed has no new
// token.
struct SignedInSystem final : AppleBridge {
    bool IsIOSVersionSupported() const override { return true; }
    Task<> AuthenticateAsync() override {
        LoginInfo.IdentityToken = ScriptedTokenOf("sam");
        LoginInfo.AuthorizationCode = "code";
        LoginState = LoginState::Authenticated;
        return GetAppleSignInAuthenticationStateAsync("sam");
    }
    Task<> GetAppleSignInAuthenticationStateAsync(std::string user) override {
        LoginInfo.User = std::move(user);
        AuthenticationState = AuthenticationState::Authorized;
        return CompletedTask();
    }
};

struct SignedInGameCenter final : GameCenterBridge {
    Task<> AuthenticateAsync() override {
        LoginInfo = {.GameCenterPlayerId = "kim", .Signature = ScriptedTokenOf("kim")};
        LoginState = LoginState::Authenticated;
        return CompletedTask();
    }
};

TEST(SystemSignIn, IsSavedUntilItFailsOrTheGameAsksForANewOne) {
    TestWorld world;
    // Starts a new player on the world's files each time, so that what one call saved is found by
    // the next. Returns whether the login went out with "sr" and thus used the saved sign-in.
    const auto sendsRefreshToken = [&](LooseMap settings, bool succeeds) {
        TestPlayer player(world, std::move(settings), TestClient::Files::OfTheWorld,
                          {Service<Phone>().As<IPlatformInformation>().WithPriority(2),
                           Service<SignedInSystem>().As<AppleBridge>()});
        player.Listener.Method = "Apple";
        EXPECT_EQ(player.Run(), succeeds) << player.Get<Bootstrap>()->ErrorString();
        const LooseValue login = world.Server.Journal.Requests("c.ls").back().Parameters;
        // A login carries one of the two, never both and never neither.
        EXPECT_NE(login["sr"].IsNull(), login["st"].IsNull());
        return !login["sr"].IsNull();
    };
    const auto requiring = [](const char* version) {
        return LooseMap{{"GameVersion", "1.0.0.5"},
                        {"SignInWithApple", LooseMap{{"RequiredGameVersion", version}}}};
    };
    // The first outside method to be tried unasked fails here, and the player chooses.
    EXPECT_FALSE(sendsRefreshToken({}, true));
    EXPECT_FALSE(sendsRefreshToken(requiring("1.0.0.1"), true));
    EXPECT_TRUE(sendsRefreshToken(requiring("1.1"), true));
    // The saved sign-in is still sent in the run that fails, but that failure discards it, and the
    // last run starts with a new one.
    world.Server.Faults.HangUpAt("c.ls");
    EXPECT_TRUE(sendsRefreshToken({}, false));
    EXPECT_FALSE(sendsRefreshToken({}, true));
}

TEST(SystemSignIn, TheGameCentreLogsInWithItsMaskedSignature) {
    TestWorld world;
    // Files in memory keep this player apart from anything saved on disk.
    TestPlayer player(world, {}, TestClient::Files::InMemory,
                      {Service<Phone>().As<IPlatformInformation>().WithPriority(2),
                       Service<SignedInGameCenter>().As<GameCenterBridge>()});
    player.Listener.Method = "GameCenter";
    ASSERT_TRUE(player.Run());
    EXPECT_THAT(player.Get<CredentialManager>()->GetAllMethods(), ElementsAre("GameCenter", "Visitor"));
}

struct DataPrivacy : testing::Test, ScriptedWeb {
    // The base has already started a backend without the address, so it is started again with it.
    DataPrivacy() { Begin(); }

    // The backend asks for the status as it starts, so each call leaves one request waiting.
    // Requests to the backend before it are gone with its protocol.
    void Begin() { Restart({{"DataPrivacyUrl", "https://privacy.invalid"}}); }
    void Say(bool optOut) {
        Answer({.ResponseCode = 200, .Response = ToJson(LooseMap{{"status", LooseMap{{"optOut", optOut}}}})});
    }
    // The options belong to the whole process, not to one backend, so they outlast a restart.
    static bool IsCollecting() {
        return Application::Options().IsAnalyticsEnabled && !Application::Options().LimitsUserTracking;
    }
};

TEST_F(DataPrivacy, WhatTheServiceLastSaidHoldsWhileItIsSilent) {
    EXPECT_TRUE(Next().Url.starts_with("https://privacy.invalid/player/opt_out?appid=test.game&"));
    Say(true);
    EXPECT_FALSE(IsCollecting());

    // Resets the process's options, so that the opt-out seen below can only come from what the
    // backend kept on disk.
    Application::Options() = {};
    Begin();
    // An answer without a status changes nothing, and the stored opt-out holds.
    Answer({.ResponseCode = 200, .Response = "{}"});
    EXPECT_FALSE(IsCollecting());
    Get<IDataPrivacy>()->FetchOptOutStatus();
    Say(false);
    EXPECT_TRUE(IsCollecting());
}

TEST_F(DataPrivacy, NothingIsCollectedAgainWhereAChildHasPlayed) {
    Get<IDataPrivacy>()->SetUnderageOptOutStatus(true);
    Begin();
    // The service allows collecting, but the stored mark of a child outweighs it.
    Say(false);
    EXPECT_FALSE(IsCollecting());
}

TEST_F(DataPrivacy, OnlyASecurePageIsOpened) {
    // Answers the request from the start first; otherwise it would receive the first of the page
    // addresses.
    Say(false);
    // Of the three, only the https address may reach OpenLink.
    for (const char* url : {"file:///bin/sh", "http://privacy.invalid/", "https://privacy.invalid/me"}) {
        Get<IDataPrivacy>()->OpenOstrelAnalyticsPrivacyUrl();
        Answer({.ResponseCode = 200, .Response = ToJson(LooseMap{{"url", url}})});
    }
    EXPECT_THAT(OpenedLinks, ElementsAre("https://privacy.invalid/me"));
}

}  // namespace
}  // namespace StandIn
