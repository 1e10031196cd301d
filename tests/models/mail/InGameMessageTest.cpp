/*
 * Checks which in-game messages a player gets to see, what is read from their loose content, and
 * how the inbox lists them. The fixture's Build makes a message by its kind and fills it from the
 * content, the reader and the database, after which the tests look at the fields or pass the
 * message to an inbox.
 */
#include <cstdint>
#include <gmock/gmock.h>
#include <memory>
#include <tuple>

#include "data/FeatureData.h"
#include "models/mail/InGameMessage.h"
#include "models/mail/InGameMessagesModel.h"
#include "serialization/loose/LooseValue.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {
namespace {

using enum InGameMessageKind;

class InGameMessageTest : public testing::Test {
protected:
    std::shared_ptr<InGameMessage> Build(InGameMessageKind kind, LooseMap content, std::int64_t id = 1,
                                         std::int64_t expires = 101) {
        // The result is used unchecked, so the kind must be one that the factory knows.
        auto message = InGameMessage::GetMessageForId(static_cast<int>(kind));
        message->Build({id, 0, expires, "r", std::move(content)}, Reader, Database);
        return message;
    }

    // Time stands at 100, so the default expiry of 101 is just ahead.
    SimulatedDate Clock{100};
    RecordsInMemory Database;
    MessageReader Reader{.IsCoppa = true, .CountryCode = "CA"};
};

TEST_F(InGameMessageTest, IsShownOnlyToThoseItIsFor) {
    Database.Add<FeatureData>("on");
    Database.Add<FeatureData>("off").IsEnabled = false;
    // For a reader under COPPA, news must say that it is suitable, and the text "True" counts as
    // well as a boolean. Country codes match in either case. An unknown feature hides a message
    // just as a disabled one does, and so does a title or rank of the wrong form.
    const std::tuple<InGameMessageKind, LooseMap, bool> cases[] = {
        {Resource, {}, true},
        {NewsImage, {}, false},
        {NewsImage, {{"coppa", "True"}}, true},
        {NewsVideo, {{"coppa", false}}, false},
        {Resource, {{"countryCode", "ca"}}, true},
        {Resource, {{"countryCode", "US"}}, false},
        {Resource, {{"featureflag", "on"}}, true},
        {Resource, {{"featureflag", "off"}}, false},
        {Resource, {{"featureflag", "gone"}}, false},
        {Resource, {{"title", LooseList{1}}}, false},
        {PvpLeaderboardReward, {{"rank", "first"}}, false},
    };
    for (int index = 0; const auto& [kind, content, isValid] : cases)
        EXPECT_EQ(Build(kind, content)->IsValid, isValid) << index++;

    // The reader goes into Build, so the change counts for messages built from here on.
    Reader.IsCoppa = false;
    EXPECT_TRUE(Build(NewsVideo, {{"coppa", false}})->IsValid);
    // An id without a kind gives null.
    EXPECT_FALSE(InGameMessage::GetMessageForId(6));
}

// The same content goes to several kinds, which shows that a kind takes over just the keys it
// knows.
TEST_F(InGameMessageTest, ReadsWhatItsKindHas) {
    const LooseMap content{{"coppa", true},   {"img", "news/a-1.PVR"}, {"previewImg", "a.pvr"},
                           {"vid", "a.mp4x"}, {"urltype", "Survey"},   {"promocode", 1234},
                           {"rank", "3"}};
    const auto promo = Build(OmbrickPromo, content);
    EXPECT_TRUE(promo->IsImageLinkValid() && promo->Read && !promo->IsClaimable());
    EXPECT_EQ(promo->UrlType, URLType::Survey);
    // The code is given as a number and comes out as text.
    EXPECT_EQ(promo->PromoCode, "1234");

    // A news video does not take over the Survey type and stays External.
    EXPECT_EQ(Build(NewsVideo, content)->UrlType, URLType::External);
    EXPECT_FALSE(Build(NewsVideo, content)->AreMediaLinksValid());
    EXPECT_EQ(Build(PvpLeaderboardReward, content)->Rank, 3);
}

TEST_F(InGameMessageTest, IsListedOnceAndTheLatestFirst) {
    const auto old = Build(Resource, {}, 3);
    const auto recent = Build(Resource, {}, 12);
    InGameMessagesModel inbox;
    // The second message 3 repeats an id, and message 9 expires at 100, the very time of the
    // clock, so neither is listed.
    for (const auto& message : {old, recent, Build(Resource, {}, 3), Build(Resource, {}, 9, 100)})
        inbox.AddMessage(message);

    EXPECT_THAT(inbox.Messages(), testing::ElementsAre(recent, old));
    inbox.ConsumeMessage(12);
    EXPECT_FALSE(inbox.GetMessage(12));
}

}  // namespace
}  // namespace Havrel
