#include <gmock/gmock.h>

#include "backend/game-server/commands/AccountCommands.h"
#include "backend/game-server/commands/InGameMessagesCommands.h"
#include "backend/game-server/commands/OnlineStorageCommands.h"
#include "backend/sfc/critical/StoredRequest.h"
#include "backend/storage/directories/ApplicationDirectoryManager.h"
#include "stand-in/accounts/Account.h"
#include "support/bytes/Hex.h"
#include "support/text/Text.h"
#include "tests/stand-in/kit/TestClient.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using StandIn::TestClient;
using testing::ElementsAre;
using testing::IsEmpty;

auto Note(std::string key) {
    const auto request = std::make_shared<OnlineStorageWriteRequest>();
    request->Key = std::move(key);
    return request;
}

auto Birthday() {
    const auto request = std::make_shared<UpdateUserInfoRequest>();
    request->AccountBirthDate = 1067552000000;
    return request;
}

struct SfcCriticalRetryTest : testing::Test {
    void Start(LooseMap settings = {}) {
        Client.reset();
        Client.emplace(World, std::move(settings));
        (*Client)->CriticalRetriesSent() +=
            [this](const SfcCriticalRetryArgs& outcome) { Outcome = outcome; };
        Account = Client->LogIn(Account);
    }
    IDirectory& Folder() {
        return *Client->Get<ApplicationDirectoryManager>()->Get(PathType::UserPersistent,
                                                                PathContext::CriticalRetry);
    }
    std::vector<std::string> Files() { return Folder().Scan(FileType::File); }

    /// The key and the retry mark of each write that the server has seen.
    std::vector<std::string> Writes() {
        std::vector<std::string> writes;
        for (const auto& entry : World.Server.Journal.Requests("c.ow"))
            writes.push_back(ToScalarText(entry.Parameters["k"]) + ToScalarText(entry.Parameters["re"]));
        return writes;
    }

    StandIn::TestWorld World;
    std::optional<TestClient> Client;
    std::int64_t Account = 0;
    SfcCriticalRetryArgs Outcome;
};

TEST(StoredRequest, HasTheFormatOfEarlierVersionsAndNoticesAnyDamage) {
    const auto request = Birthday();
    request->SequenceId = 8;
    const std::string file = StoredRequest::Write(*request);
    EXPECT_EQ(file.size(), 98u);
    EXPECT_THAT(ToHex(AsBytes(file)),
                testing::AllOf(testing::StartsWith("04000000632e6769120003"), testing::EndsWith("2c8e55c4")));
    EXPECT_EQ(ToJson(ToValue(*StoredRequest::Read(file, CriticalLevel::Low), Dialect::Wire)),
              R"({"b":1067552000000,"re":"C","s":-1})");

    for (std::size_t index = 0; index < file.size(); ++index) {
        std::string damaged = file;
        damaged[index] ^= 1;
        EXPECT_FALSE(StoredRequest::Read(damaged, CriticalLevel::Low));
    }
    EXPECT_FALSE(StoredRequest::Read(std::string(4, '\0'), CriticalLevel::Low));
}

TEST_F(SfcCriticalRetryTest, ReplaysWhatWasNotAnsweredOnceAndInOrder) {
    Start();
    World.Server.Faults.Drop("c.ow");
    const auto aborted = Note("x");
    for (const auto& request : {Note("a"), aborted, Note("b")})
        (*Client)->Send(request);
    (*Client)->Abort(aborted);
    Folder().Write("2-High.dat", "torn");
    Client->Settle();

    Start();
    EXPECT_THAT(Writes(), ElementsAre("aO", "aC", "bC"));
    EXPECT_EQ(Outcome.SentRequests.size(), 2u);
    EXPECT_THAT(Files(), IsEmpty());
}

TEST_F(SfcCriticalRetryTest, KeepsAnOlderFileThatHasTheNewRequestsNumber) {
    Start();
    Folder().Write("4-High.dat", StoredRequest::Write(*Note("old")));
    const auto request = Note("new");
    const Task<> sending = (*Client)->SendAsync(request);
    ASSERT_EQ(request->SequenceId, 4);
    EXPECT_THAT(Files(), ElementsAre("4-High.dat", "5-High.dat"));
    World.Ended(sending).Wait();
    EXPECT_THAT(Files(), ElementsAre("4-High.dat"));
}

TEST_F(SfcCriticalRetryTest, LeavesNoFileAfterARetryThatSucceeds) {
    Start({{"SfcNbRetries", 1}});
    World.Server.Faults.Drop("c.ow");
    const Task<> sending = (*Client)->SendAsync(Note("a"));
    Client->Settle();
    World.Pass(31s);
    World.Ended(sending).Wait();
    EXPECT_THAT(Files(), IsEmpty());
}

TEST_F(SfcCriticalRetryTest, DoesNotReplayWhatStillWaitsInMemory) {
    Start({{"SfcOfflineQueueing", 2}});
    (*Client)->Disconnect();
    const Task<> parked = (*Client)->SendAsync(Note("a"));
    Client->LogIn(Account);
    World.Ended(parked).Wait();
    EXPECT_THAT(Writes(), ElementsAre("aO"));
}

TEST_F(SfcCriticalRetryTest, DropsLowOnesAfterAnotherDeviceAndKeepsThoseThatFailAgain) {
    Start();
    (*Client)->Disconnect();
    (*Client)->Send(Birthday());
    (*Client)->Send(Note("a"));
    World.Server.Run(Account,
                     [](StandIn::Call& call) { call.Own<StandIn::Account>().LastDeviceUid = "tablet"; });
    World.Server.Faults.HangUpAt("c.ow");

    World.Ended(Client->BeginLogIn(Account)).Wait();
    EXPECT_EQ(Outcome.SkippedRequests.size(), 2u);
    EXPECT_THAT(Files(), ElementsAre("5-High.dat"));
    EXPECT_EQ(World.Server.Journal.Count("c.gi"), 0u);
}

TEST_F(SfcCriticalRetryTest, GivesRequestsOfTheSameMomentIdsOfTheirOwn) {
    Start();
    EXPECT_EQ(RegisterResourceDonationRequest().OperationUid, World.Start << 8 | 1);
    EXPECT_EQ(RegisterResourceDonationRequest().OperationUid, World.Start << 8 | 2);
    EXPECT_EQ(InGameMessagesSendRequest().RefId, "1000000000001-1700000000000-0");
    EXPECT_THAT(InGameMessagesSendSelfRequest().RefId, testing::EndsWith("-0"));
    EXPECT_THAT(InGameMessagesSendRequest().RefId, testing::EndsWith("-1"));
}

}  // namespace
}  // namespace OvrinNet
