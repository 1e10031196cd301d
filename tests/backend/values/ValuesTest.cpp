/*
 * Pins down how a type that lists its members in Fields() turns into loose values and back, in a
 * wire and a JSON dialect. Sample supplies the members, with defaults that show whether a read has
 * touched them. The tests write it out, feed partial or ill-fitting maps back in through FromWire
 * or FromJsonValue, and try the same reading on command answers and date intervals.
 */
#include <gmock/gmock.h>

#include "backend/core/time/Interval.h"
#include "backend/game-server/commands/AchievementCommands.h"
#include "backend/game-server/commands/RewardCampaignCommands.h"

namespace OvrinNet {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;
using testing::ThrowsMessage;

enum class Rank { Low, High };

struct Sample {
    // JSON writes the keys in this order, while the wire form sorts them. Secret hides the token
    // only in printed output; both dialects still carry it.
    FieldTable Fields() {
        return {{"z", Number}, {"token", Token, Field::Secret}, {"rank", Level}, {"retry", Retry},
                {"at", At},    {"note", Note, Field::Optional}, {"must", Must},  {"byId", ById}};
    }

    int Number = 0;
    std::string Token = "hush";
    Rank Level = Rank::High;
    RetryState Retry = RetryState::Critical;
    // Counted in milliseconds: the wire keeps 1500, and JSON turns it into one and a half seconds
    // after 1970 began.
    DateTime At = FromUnixTimestamp(1500);
    std::optional<std::string> Note;
    std::optional<bool> Must = true;
    OrderedDictionary<std::int64_t, std::vector<int>> ById{{-4, {1}}};
};

Sample FromWire(LooseMap map) { return FromValue<Sample>(std::move(map), Dialect::Wire); }

TEST(Values, WritesEachDialect) {
    Sample sample;
    EXPECT_EQ(ToJson(ToValue(sample, Dialect::Wire)),
              R"({"at":1500,"byId":{"-4":[1]},"must":true,"rank":"high","retry":"C","token":"hush","z":0})");
    EXPECT_THAT(Print(sample), AllOf(HasSubstr("***"), Not(HasSubstr("hush"))));

    // Separates two kinds of empty optional. Note is marked Optional and is left out of the
    // output; Must is not, so JSON writes null for it and the wire refuses to write it.
    sample.Must.reset();
    EXPECT_EQ(ToJson(ToJsonValue(sample)),
              R"({"z":0,"token":"hush","rank":1,"retry":"C","at":"1970-01-01T00:00:01.5000000Z",)"
              R"("must":null,"byId":{"-4":[1]}})");
    EXPECT_THAT([&] { ToValue(sample, Dialect::Wire); },
                ThrowsMessage<MissingNonOptionalParameterException>(
                    "Non optional game server parameter 'must' for request 'Sample' is null"));
}

TEST(Values, ReadsWhatCanStandForTheMember) {
    // The values differ in type from their members but can be converted, even the map key "9" into
    // an integer. INT64_MAX milliseconds lie far beyond the calendar, so the date stops at its
    // last millisecond instead of failing.
    const Sample sample = FromWire({{"z", "12"},
                                    {"token", nullptr},
                                    {"rank", "Low"},
                                    {"retry", "O"},
                                    {"at", INT64_MAX},
                                    {"byId", LooseMap{{"9", LooseList{std::uint8_t{200}}}}}});
    EXPECT_EQ(sample.Number, 12);
    EXPECT_EQ(sample.Token, "");
    EXPECT_EQ(sample.Level, Rank::Low);
    EXPECT_EQ(sample.Retry, RetryState::Original);
    EXPECT_EQ(ToIsoText(sample.At), "9999-12-31T23:59:59.9990000Z");
    EXPECT_EQ(sample.ById[9], std::vector{200});

    // Wire keys must match in case, so "Z" is passed over and Number keeps its 0. JSON takes "Z"
    // for "z" and makes 2 of 2.5.
    EXPECT_EQ(FromWire({{"Z", 5}}).Number, 0);
    EXPECT_EQ(FromJsonValue<Sample>(LooseMap{{"Z", 2.5}}).Number, 2);
    EXPECT_EQ(FromValue<CampaignType>(nullptr, Dialect::Wire), CampaignType::InvalidCampaign);
}

TEST(Values, KeepsWhatItHasWhereAWebServiceSaysNull) {
    // A JSON null leaves a plain member at its default, where the wire would have emptied the
    // token. An optional member is emptied by it, although Must starts out true.
    const auto sample = FromJsonValue<Sample>(
        ParseJson(R"({"z":null,"token":null,"rank":null,"retry":null,"at":null,"must":null,"byId":null})"));
    EXPECT_EQ(std::tuple(sample.Number, sample.Token, sample.Level, sample.Retry, sample.At),
              std::tuple(0, "hush", Rank::High, RetryState::Critical, FromUnixTimestamp(1500)));
    EXPECT_FALSE(sample.Must);
    EXPECT_EQ(FromJsonValue<bool>(nullptr), false);
    EXPECT_EQ(FromJsonValue<Guid>(nullptr), Guid());
}

TEST(Values, NamesOnlyTheKeyOfWhatDoesNotFit) {
    // The wire refuses null for a number, unlike JSON. The other pairs fail on range, on shape, on
    // the spelling of "low" or on a map key that is no integer.
    const std::pair<const char*, LooseValue> cases[] = {
        {"z", nullptr}, {"z", INT64_MAX},     {"z", LooseList{}}, {"rank", "low"},
        {"rank", 1},    {"note", LooseMap{}}, {"byId", 3},        {"byId", LooseMap{{"", LooseList{}}}}};
    for (const auto& [key, value] : cases) {
        EXPECT_THAT(
            [&] {
                FromWire({{"token", "hush"}, {key, value}});
            },
            ThrowsMessage<TypeMismatchException>(AllOf(testing::EndsWith(key), Not(HasSubstr("hush")))));
    }
    // Text may stand for a number, so here the content fails and not the type, which gives another
    // exception.
    EXPECT_THROW(FromWire({{"z", "x"}}), FormatException);
}

TEST(Values, MissesRequiredKeysOnlyInAnAnswerThatIsOk) {
    const auto read = [](bool ok) {
        // Neither "u" nor "uu" is given. With ok set to false that is accepted; with true, one
        // exception names both.
        LooseMap parameters{{"ok", ok}, {"s", 1}, {"re", "O"}, {"nt", 0}};
        AchievementUpdateResponse().Read(parameters);
    };
    EXPECT_NO_THROW(read(false));
    EXPECT_THAT([&] { read(true); }, ThrowsMessage<MissingNonOptionalParameterException>(
                                         HasSubstr("'u, uu' for command 'AchievementUpdateResponse'")));
}

TEST(Values, StampsAchievementsWithTheirList) {
    const auto all = FromValue<AchievementGetResponse>(
                         ParseJson(R"({"u":[{"k":"a","pv":3}],"l":[{"k":"b"}]})"), Dialect::Wire)
                         .Achievements();
    ASSERT_EQ(all.size(), 2u);
    // Locked entries from "l" come before the unlocked ones from "u", whatever their order in the
    // text. Without a "pv" the progress is -1.
    EXPECT_EQ(std::tuple(all[0].Key, all[0].State, all[0].Progress),
              std::tuple("b", AchievementState::Locked, -1));
    EXPECT_EQ(std::tuple(all[1].Key, all[1].State, all[1].Progress),
              std::tuple("a", AchievementState::Unlocked, 3));
}

TEST(Interval, IsTwoDatesWithASlash) {
    // The start is moved from +02:00 to UTC; the end names no zone and is taken as UTC already.
    const auto interval = FromJsonValue<Interval>("2024-02-29T02:00:00+02:00/2024-03-01T00:00:00.25");
    EXPECT_EQ(interval.ToString(), "2024-02-29T00:00:00.0000000Z/2024-03-01T00:00:00.2500000Z");
    EXPECT_TRUE(interval.Contains(interval.End()));
    EXPECT_FALSE(interval.Contains(interval.Start() - TimeSpan(1)));
    for (const char* wrong : {"2024-01-02/2024-01-01", "2024-01-01/2024-01-02/", "2023-02-29/2024-01-01",
                              "2024-01-01T25:00/2025-01-01", ""})
        EXPECT_THROW(Interval::Parse(wrong), FormatException) << wrong;
}

}  // namespace
}  // namespace OvrinNet
