/*
 * Follows events from Send and the builders to what the collector receives: their ids, the context
 * filled in on the way, and the user id, tags and links to earlier events that they carry.
 * Callbacks and settings are put on Game before it starts, and Game->Deliver brings queued events
 * to the collector before they are compared. An event that can't be made shows up as a log line,
 * since Send still returns an id.
 */
#include "sdk/analytics/upload/EventValidator.h"
#include "sdk/events/GameProgress.h"
#include "sdk/events/ItemAction.h"
#include "sdk/events/RoundEnd.h"
#include "sdk/events/RoundStart.h"
#include "sdk/events/UserGift.h"
#include "tests/sdk/analytics/Analytics.h"

namespace Talvera {
namespace {

using Events::IdType;
using testing::ElementsAre;
using testing::HasSubstr;
using Sending = Analytics;

TEST_F(Sending, NeedsAStart) {
    EXPECT_THAT(
        OstrelAnalyticsService::Service,
        testing::ThrowsMessage<Exception>(HasSubstr("AnalyticsInjector must be explicitly initialized.")));
}

TEST_F(Sending, ABuilderSendsOnceWithEmptyListsAndTheContextOfThatMoment) {
    std::string location = "map";
    Game->Callbacks.PlayerState = [&] { return Events::PlayerState{.Location = location}; };
    AnalyticsService& service = Boot();
    auto builder = service.Builder(Events::ItemAction{.Action = Events::Action::Bonus});
    builder->ReasonForBonus = "gift";
    builder.AddCustomData("z", "1").AddCustomData("a", "2");
    // The player state is asked for at Send, not when the builder is made, so the event carries
    // "shop" and not "map".
    location = "shop";
    const Events::UUID id = builder.Send();
    // A second Send returns the first id and adds nothing, which is why "late" is missing from
    // customData below.
    EXPECT_EQ(builder.AddCustomData("late", "3").Send(), id);
    service.Send(Events::ItemAction{.Action = Events::Action::Use});
    service.DeepLinkEventBuilder("link", id, Events::DeepLinkExecutionResult::Success).Send();
    Game->Deliver();

    const auto events = Collector.Events("ItemAction");
    // Boot sends an ItemAction of its own, so index 1 is the builder's event and index 2 the plain
    // one.
    ASSERT_EQ(events.size(), 3);
    EXPECT_EQ(events[1].EventUuid(), id.ToString());
    EXPECT_EQ(ToJson(events[1]["customData"]), R"({"z":"1","a":"2"})");
    EXPECT_EQ(events[1]["reasonForBonus"], "gift");
    EXPECT_EQ(events[1]["playerState"]["location"], "shop");
    // The builder fills unset lists with empty ones, whereas the plain Send leaves them null.
    EXPECT_EQ(events[1]["itemDeltas"], LooseValue(LooseList()));
    EXPECT_TRUE(events[2]["itemDeltas"].IsNull());
    EXPECT_EQ(Collector.Events("DeepLink").back()["interactionType"], "Open");
}

TEST_F(Sending, RoundsAndProgressNameTheItemActionBeforeThem) {
    // Start, unlike Boot, sends no ItemAction, so the first RoundEnd has none to name and is
    // dropped, while the first GameProgress goes out with null.
    AnalyticsService& service = Game->Start();
    service.Send(Events::RoundEnd());
    service.Send(Events::GameProgress());
    const Events::UUID before = service.Send(Events::ItemAction());
    service.Send(Events::RoundStart());
    const Events::UUID during = service.Send(Events::ItemAction());
    service.Send(Events::RoundEnd());
    service.Send(Events::GameProgress());
    Game->Deliver();

    // RoundEnd names the ItemAction from before RoundStart, although another came during the
    // round; GameProgress names the latest one.
    EXPECT_THAT(Received("preBalanceUUID", "RoundEnd"), ElementsAre(before.ToString()));
    EXPECT_THAT(Received("preBalanceUUID", "GameProgress"), ElementsAre(LooseValue(), during.ToString()));
    EXPECT_EQ(TimesLogged("An error occurred serializing a RoundEnd event"), 1);
}

TEST_F(Sending, AnEventThatCantBeMadeIsDroppedUnseen) {
    Game->Callbacks.PlayerState = []() -> Events::PlayerState {
        throw InvalidOperationException("no player");
    };
    AnalyticsService& service = Game->Start();
    std::vector<std::string> seen;
    service.AddEventObserver(
        [&](const SentEvent& event) { seen.push_back(event.As<Events::GameCustom>()->EventName); });
    EXPECT_NE(service.Send(Events::GameProgress()), Events::UUID());
    Game->Send("fine");
    Game->Deliver();
    EXPECT_THAT(seen, ElementsAre("fine"));
    // These are the AppInit event of the start and "fine".
    EXPECT_EQ(Collector.Events().size(), 2);
    EXPECT_EQ(TimesLogged("An error occurred serializing a GameProgress event"), 1);

    Restart();
    Game->Common.AnalyticsGameName.reset();
    Game->Start();
    EXPECT_THAT(Game->Files("messages"), testing::IsEmpty());
}

TEST_F(Sending, TakesTheFirstValidIdAndWaitsForNoProvider) {
    Game->Common.FacebookId = "of the settings";
    // BackendId "b" is passed over, PlayerId is null and TalveraId is unknown until the provider
    // answers, so FacebookId is used first, and there the settings win over the callback's "f".
    Game->Settings.UserIdPrecedence = {IdType::BackendId, IdType::PlayerId, IdType::TalveraId,
                                       IdType::FacebookId};
    Game->Callbacks.Identifiers = [] {
        return IdentifierValues{
            {IdType::BackendId, "b"}, {IdType::PlayerId, std::nullopt}, {IdType::FacebookId, "f"}};
    };
    AnalyticsService& service = Boot();
    // Still unset at the first Send, which must go out without waiting for it.
    const Future<IdentifierValues> later(&*OstrelCommonService::Service().Executor);
    const ProviderId provider = service.AddIdentifierProvider([later] { return later; });
    Game->Send();
    later.SetValue(IdentifierValues{{IdType::TalveraId, "t"}});
    Game->Send();
    EXPECT_EQ(service.Build<Events::UserGift>().UserId, (Events::Identifier{IdType::TalveraId, "t"}));
    service.RemoveIdentifierProvider(provider);
    Game->Send();
    Game->Deliver();

    std::vector<LooseValue> users;
    for (const LooseValue& user : Received("userId", "GameCustom"))
        users.push_back(user["value"]);
    EXPECT_THAT(users, ElementsAre("of the settings", "t", "of the settings"));
    EXPECT_GT(TimesLogged("IAnalyticsCallbacks.Identifiers: PlayerId has a null value!"), 0);
}

TEST_F(Sending, TheOptimizationAndTheFingerprintTagLaterRunsUntilCleared) {
    const Guid id = Guid::New();
    Boot().SetOptimizationEvaluationUuid(id);
    OstrelAnalyticsService::Service().SetConfigFingerprint("f1");
    Restart();
    Boot().SetOptimizationEvaluationUuid({});
    // A boot sends two AppInit events, so index 2 is the first of the second run, made before the
    // id was cleared.
    EXPECT_EQ(Collector.Events("AppInit")[2]["optimizationEvaluationUUID"],
              Events::UUID::Create(id).ToString());
    Restart();
    Boot();
    EXPECT_TRUE(Received("optimizationEvaluationUUID").back().IsNull());
    EXPECT_EQ(Received("configFingerprint").back(), "f1");
}

TEST_F(Sending, TheValidatorLogsFindingsAndWarnsAgainAfterASuccess) {
    Boot();
    EventValidator::Init(Collector.MessagesUrl());
    // The count runs from the start of the test, hence 2 for the second silence.
    const auto validateUntil = [&](std::string_view logged, int times) {
        Game->Send();
        Game->WaitUntil([&] { return TimesLogged(logged) == times; });
    };
    constexpr std::string_view Silent = "Analytics event validation service is not responding: 503";
    Collector.SetValidation({}, 503);
    validateUntil(Silent, 1);
    Collector.SetValidation({LooseMap{{"severity", "Warn"}, {"message", "odd"}}});
    validateUntil("Event Validation Warn: GameCustom\n{\"severity\":\"Warn\",\"message\":\"odd\"}", 1);
    Collector.SetValidation({}, 503);
    validateUntil(Silent, 2);
}

}  // namespace
}  // namespace Talvera
