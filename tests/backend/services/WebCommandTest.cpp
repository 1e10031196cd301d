#include <gtest/gtest.h>

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/tasks/LegacyTask.h"
#include "backend/services/account/AccountCredentialsRequest.h"
#include "backend/services/account/GetCheaterStatus.h"
#include "backend/services/account/GetVipStatus.h"
#include "backend/services/account/LoopTokenRedirect.h"
#include "backend/services/guilds/members/GetGuildRoleRequest.h"
#include "backend/services/guilds/members/SendGuildInviteRequest.h"
#include "backend/services/guilds/profile/BrowseGuildRequest.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/profile/GetGuildProfileRequest.h"
#include "backend/services/guilds/profile/QuitGuildRequest.h"
#include "backend/services/guilds/profile/ReportGuildRequest.h"
#include "backend/services/guilds/storage/GetGuildOnlineStorages.h"
#include "backend/services/request/WebServicesRequestException.h"
#include "backend/services/rules/HttpResponseException.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "tests/backend/services/SentCommand.h"

namespace OvrinNet::WebServices {
namespace {

using namespace std::chrono_literals;

struct WebCommands : testing::Test, ScriptedWeb {
    WebCommands() { Connect(); }
};

const std::string Root = "http://127.0.0.1:9443/";

TEST_F(WebCommands, AreSignedAsTheServerExpects) {
    const auto profile = Sent<GetGuildProfileRequest>({.guildAlias = "Night Owls"});
    EXPECT_EQ(Next().Url, Root + "outsideservices/command/guildProfile?guildAlias=Night+Owls");
    EXPECT_EQ(Next().Headers,
              (HttpHeaders{{"Authorization", "token d213632b0b2aa595d85415c94f10eb42-1700000000000-tok"},
                           {"Caller-Identity", "42"}}));
    EXPECT_EQ(Next().Body, "");
    AnswerWith("{}");

    const auto create = Sent<CreateGuildRequest>({"Night Owls", "Hi", 3, {}, GuildType::Closed});
    EXPECT_EQ(Next().Method, HttpMethod::Post);
    EXPECT_EQ(Next().Body, R"({"guildAlias":"Night Owls","guildDescription":"Hi","guildIconId":3,"type":1})");
    EXPECT_EQ(Next().Headers["Authorization"], "token 0032c228a694c677d8ce055cf74f94d7-1700000000000-tok");
    EXPECT_EQ(Next().Headers["Content-Type"], "application/json; charset=utf-8");
    AnswerWith("{}");

    const auto redirect = Sent<LoopTokenRedirect>({"loop"});
    EXPECT_EQ(Next().Url, Root + "command/status/loopTokenRedirect");
    EXPECT_EQ(Next().Headers, (HttpHeaders{{"Authorization", "token tok"}, {"Caller-Identity", "42"}}));
}

TEST_F(WebCommands, PutTheirBodiesIntoAddressesAndJson) {
    const auto wire = [&](const auto& /*keptUntilAnswered*/) {
        const std::string text = Next().Url.substr(Next().Url.find("command/") + 8) + Next().Body;
        AnswerWith("{}");
        return text;
    };
    EXPECT_EQ(wire(Sent<GetGuildRoleRequest>({12})), "guildRoles/12");
    EXPECT_EQ(wire(Sent<BrowseGuildRequest>({true})), "browseGuild?fullGuild=True");
    EXPECT_EQ(wire(Sent<GetGuildOnlineStorages>({{3, 5}, {"a&b=~"}})),
              "guildOnlineStorages?guildId=3%2C5&key=a%26b%3D%7E");
    EXPECT_EQ(
        wire(Sent<ReportGuildRequest>({7, "rude"})),
        R"(reportGuild{"offenderGuildId":7,"category":"rude","guildAlias":null,"guildDescription":null})");

    GuildInviteBody many;
    for (int id = 1; id <= 51; ++id)
        many.accountIds.Add(id);
    EXPECT_TRUE(
        wire(Sent<SendGuildInviteRequest>(many)).starts_with(R"(sendGuildInvite{"accountIds":[2,3,)"));
}

TEST_F(WebCommands, TellHowTheyHaveFailed) {
    struct Case {
        std::int64_t Status;
        std::string Body;
        RequestErrorReason Reason;
        const std::type_info& Exception;
    };
    using enum RequestErrorReason;
    const Case cases[] = {
        {200, "null", Parse, typeid(WebServicesRequestJsonException)},
        {200, R"({"uri":"u"})", Parse, typeid(WebServicesRequestJsonException)},
        {200, R"({"uri":"u","data":{},"error":[]})", ResponseValidation,
         typeid(WebServicesRequestInvalidResponseException)},
        {200, R"({"uri":"u","data":{"failureReasonCode":"a"}})", ResponseValidation,
         typeid(HttpResponseException)},
        {200, R"({"uri":"u","data":{"failureReasonCode":"?"}})", Unknown,
         typeid(WebServicesRequestException)},
        {200, "", Unknown, typeid(WebServicesRequestException)},
        {302, "", Http, typeid(WebServicesRequestException)},
        {404, "<html>", Http, typeid(WebServicesRequestFormatException)},
        {503, "", Http, typeid(WebServicesRequestOverloadException)},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.Body + std::to_string(expected.Status));
        Connect();
        const auto command = Sent<CreateGuildRequest>({"Night Owls"});
        Answer({.ResponseCode = expected.Status, .Response = expected.Body});
        ASSERT_TRUE(command->IsError());
        EXPECT_EQ(command->RequestError()->Reason, expected.Reason);
        const Exception& exception = *FailureAs<Exception>(command->Error());
        EXPECT_EQ(typeid(exception), expected.Exception);
    }

    const auto late = Sent<GetVipStatus>();
    Fail(std::make_exception_ptr(TimeoutException()));
    EXPECT_TRUE(FailureAs<TaskTimeoutException>(late->Error()));
}

TEST_F(WebCommands, KeepTheReasonOfARefusalAndTakeNoDataWhereThatIsAllowed) {
    const auto refused = Answered<CreateGuildRequest>(*this, R"({"failureReasonCode":"a"})", {"Night Owls"});
    EXPECT_EQ(MessageOf(refused->Error()), "[CreateGuildResponse] GuildAliasAlreadyExist");
    EXPECT_EQ(refused->Payload->data->failureReasonCode,
              CreateGuildResponse::FailureReasonCode::GuildAliasAlreadyExist);

    const auto quit = Answered<QuitGuildRequest>(*this, "null");
    EXPECT_TRUE(quit->Continue());
    EXPECT_FALSE(quit->HasPayloadData());
    EXPECT_EQ(quit->SendingState(), SendingState::Done);
}

TEST_F(WebCommands, StayAtHomeWhenTheyCannotSucceed) {
    EXPECT_TRUE(FailureAs<WebServicesRequestInvalidException>(Sent<CreateGuildRequest>({"Owl"})->Error()));

    Get<DisabledServices>()->Set({"outsideServices"});
    EXPECT_EQ(MessageOf(Sent<GetVipStatus>()->Error()), "The service \"OUTSIDESERVICES\" is disabled.");
    Get<DisabledServices>()->Set({});

    Pass(11min);
    EXPECT_TRUE(FailureAs<WebServicesRequestTokenException>(Sent<GetVipStatus>()->Error()));
    EXPECT_EQ(Waiting(), 0u);
    Disconnect();
    EXPECT_TRUE(FailureAs<WebServicesRequestNotConnectedException>(Sent<GetVipStatus>()->Error()));
}

TEST_F(WebCommands, KeepSecretsOutOfTheirErrors) {
    const auto command = Sent<AccountCredentialsRequest>({"one-time-secret"});
    Answer({.ResponseCode = 500});
    const std::string text = command->RequestError()->ToString();
    EXPECT_NE(text.find("accountCredential"), std::string::npos);
    EXPECT_EQ(text.find("one-time-secret"), std::string::npos);
}

TEST_F(WebCommands, GoOutOneAtATimeAndSkipThoseThatGaveUp) {
    const auto first = Sent<GetGuildRoleRequest>({1});
    const auto second = Sent<GetGuildRoleRequest>({2});
    GetGuildRoleRequest third({3});
    int ahead = 0;
    third.OnQueuedEvent += [&](int count) { ahead = count; };
    std::ignore = third.SendAsync();
    GetGuildRoleRequest impatient({4});
    impatient.Flags = RequestFlags::CancelInsteadOfQueue;
    std::ignore = impatient.SendAsync();

    EXPECT_EQ(Waiting(), 1u);
    EXPECT_EQ(ahead, 2);
    EXPECT_FALSE(impatient.IsRunning());
    second->Cancel();
    EXPECT_FALSE(second->IsRunning());
    EXPECT_EQ(Waiting(), 1u);

    AnswerWith("{}");
    EXPECT_TRUE(Next().Url.ends_with("guildRoles/3"));
    AnswerWith("{}");
    EXPECT_EQ(third.SendingState(), SendingState::Done);
}

TEST_F(WebCommands, RestAfterRefusalsAndRepeatedFailures) {
    const std::pair<std::vector<std::int64_t>, bool> cases[] = {
        {{503}, true},       {{400}, true},           {{408}, false},
        {{500, 500}, false}, {{500, 500, 500}, true}, {{500, 500, 408, 500}, false}};
    for (const auto& [statuses, rests] : cases) {
        SCOPED_TRACE(testing::PrintToString(statuses));
        Connect();
        for (const std::int64_t status : statuses) {
            const auto failing = Sent<GetVipStatus>();
            Answer({.ResponseCode = status});
        }
        const auto next = Sent<GetVipStatus>();
        if (rests) {
            EXPECT_EQ(next->SendingState(), SendingState::RateLimited);
            Pass(60'900ms);
            EXPECT_EQ(Waiting(), 0u);
            Pass(200ms);
        }
        AnswerWith("{}");
        EXPECT_TRUE(next->Continue());
    }
}

TEST_F(WebCommands, AreHeldBackAloneOrAllByTheServersWord) {
    Answered<GetVipStatus>(*this, "{}", {}, NextCallIn(100s));
    GetVipStatus held;
    TimeSpan delay{};
    held.OnRateLimitedEvent += [&](TimeSpan remaining) { delay = remaining; };
    std::ignore = held.SendAsync();
    EXPECT_EQ(delay, 100s);
    EXPECT_EQ(Waiting(), 0u);

    Answered<GetCheaterStatus>(*this, "{}", {}, NextCallIn(101s));
    EXPECT_EQ(Sent<GetGuildRoleRequest>({1})->SendingState(), SendingState::RateLimited);
}

TEST_F(WebCommands, BeginEachSessionWithItsOwnLimitsAndNoCookie) {
    const auto first = Sent<GetCheaterStatus>();
    Answer({.ResponseCode = 200,
            .Headers = {{"set-cookie", "id=7; Path=/"}},
            .Response = R"({"uri":"u","data":{}})"});
    Answered<GetCheaterStatus>(*this, "{}");
    const auto third = Sent<GetCheaterStatus>();
    EXPECT_EQ(Next().Headers["Cookie"], "id=7; Path=/");
    AnswerWith("{}", NextCallIn(200s));

    Disconnect();
    Connect(43, R"([{"uri":"VIP","requestMethod":"Get",)" + NextCallIn(30s) + "}]");
    EXPECT_EQ(Sent<GetVipStatus>()->SendingState(), SendingState::RateLimited);
    const auto fresh = Sent<GetCheaterStatus>();
    EXPECT_FALSE(Next().Headers.Find("Cookie"));
}

TEST_F(WebCommands, EndWithTheSessionAndWithTheBackend) {
    const auto out = Sent<GetVipStatus>();
    const auto queued = Sent<GetVipStatus>();
    Disconnect();
    for (const auto* command : {out.get(), queued.get()})
        EXPECT_TRUE(FailureAs<OperationCanceledException>(command->RequestError()->Exception));

    Connect();
    const auto outAgain = Sent<GetVipStatus>();
    const auto queuedAgain = Sent<GetVipStatus>();
    Restart();
    Pass({});
    EXPECT_TRUE(outAgain->IsCancelled());
    EXPECT_TRUE(queuedAgain->IsCancelled());
}

TEST_F(WebCommands, TellCancellationsApartInDevelopment) {
    Restart({{"Environment", "Dev"}, {"HttpTimeToLive", 5000}});
    Connect();
    const auto expiring = Sent<GetVipStatus>();
    const auto unwanted = Sent<GetCheaterStatus>();
    unwanted->Cancel();
    EXPECT_TRUE(unwanted->IsCancelled() && !unwanted->IsError());
    Pass(5001ms);
    EXPECT_EQ(expiring->RequestError()->Reason, RequestErrorReason::TimeToLive);

    const auto cutOff = Sent<GetVipStatus>();
    Disconnect();
    EXPECT_TRUE(cutOff->IsCancelled());
    EXPECT_TRUE(FailureAs<WebServicesRequestNotConnectedException>(cutOff->Error()));
}

}  // namespace
}  // namespace OvrinNet::WebServices
