/*
 * Pins down how SerializationParser converts loose JSON values into typed ones and back. Read
 * parses a text and deserializes it, and Rewritten serializes that result again, so its output
 * shows field order and filled-in defaults. The tests move from plain values over enumerations and
 * records to assets, vectors and colours, each with input that must be refused.
 */
#include <gmock/gmock.h>
#include <string>
#include <string_view>
#include <utility>

#include "core/errors/Errors.h"
#include "data/InterstitialActionType.h"
#include "data/RequirementType.h"
#include "data/SpriteDataRef.h"
#include "data/live-events/FimbrelBundledReference.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/live-events/payloads/PayloadValues.h"
#include "data/live-events/payloads/SerializationParser.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "data/live-events/shop/ShopSaleObject.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "serialization/loose/LooseJson.h"
#include "serialization/loose/LooseValue.h"

namespace Havrel {
namespace {

template <class T>
T Read(std::string_view json) {
    return SerializationParser::Deserialize<T>(ParseJson(json));
}

template <class T>
std::string Rewritten(std::string_view json) {
    return ToJson(SerializationParser::Serialize(Read<T>(json)));
}

TEST(SerializationParserTest, TakesNumbersBooleansAndTextsForEachOther) {
    // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4. The first entry is spelled
    // as std::pair because the type of the braced ones is deduced from it.
    for (const auto& [json, number] :
         {std::pair(R"("12")", 12), {"2.5", 2}, {"3.5", 4}, {"true", 1}, {"null", 0}})
        EXPECT_EQ(Read<int>(json), number) << json;
    // 3000000000 is above the int limit of 2147483647, so it throws instead of wrapping round.
    for (const char* json : {"3000000000", "1e30", R"("twelve")", "[]"})
        EXPECT_THROW(Read<int>(json), Exception) << json;

    // A text is read regardless of case and leading space, but other words for true are refused.
    EXPECT_TRUE(Read<bool>("2") && Read<bool>(R"(" TRUE")"));
    EXPECT_THROW(Read<bool>(R"("yes")"), FormatException);
    EXPECT_EQ(Read<std::string>("12"), "12");
    EXPECT_THROW(Read<std::string>("{}"), NotSupportedException);
}

TEST(SerializationParserTest, KnowsMembersOfEnumerationsOnlyByTheirKeys) {
    EXPECT_EQ(Read<InterstitialActionType>(R"("go")"), InterstitialActionType::Redirect);
    EXPECT_EQ(Read<RequirementType>(R"("Recruit Battle Pass")"), RequirementType::RecruitBattlePass);
    EXPECT_THAT(
        [] { Read<OfferSize>("1"); },
        testing::ThrowsMessage<Exception>("There is no FieldAttribute matching value 1 in enum OfferSize"));
    EXPECT_THROW(Read<OfferSize>(R"("Large")"), Exception);
    EXPECT_THROW(Read<RequirementType>(R"("")"), Exception);
    // Writing a member can fail too; it does not fall back on the member's number.
    EXPECT_THROW(SerializationParser::Serialize(RequirementType::SpecificBattleItem), Exception);
}

TEST(SerializationParserTest, KeepsDefaultsForWhatIsMissingButNotForNull) {
    const auto event = Read<RateAppEvent>(
        R"({"unknown": 1, "hours": true, "triggers": [7, {"iosSupported": null, "node": {}}]})");
    // This 7 is the default of ReminderDays, which the payload leaves out. The 7 in triggers is no
    // object and reads as a trigger with all its defaults.
    EXPECT_EQ(event.ReminderDays, 7);
    EXPECT_TRUE(event.Hours);
    ASSERT_EQ(event.Triggers.size(), 2u);
    EXPECT_EQ(event.Triggers[0].NodeMissionIndex, -1);
    EXPECT_FALSE(event.Triggers[1].TriggerOniOS || event.Triggers[1].Node.Reference());
    // An explicit null overrides the default with false, so iosSupported is the one field in which
    // the two triggers differ.
    EXPECT_THAT(SerializationParser::GetDifferentFields(event.Triggers[0], event.Triggers[1]),
                testing::ElementsAre("iosSupported"));

    EXPECT_THROW(Read<RateAppEvent>(R"({"triggers": {}})"), InvalidCastException);
    // A number in the list gives a default record, but a null is refused.
    EXPECT_THROW(Read<RateAppEvent>(R"({"triggers": [null]})"), InvalidDataException);
}

TEST(SerializationParserTest, WritesItsOwnFieldsBeforeThoseOfItsBase) {
    // The input has its keys in reverse, and the missing pool is written with its default.
    EXPECT_EQ(Rewritten<ObjectiveThresholdObject>(
                  R"({"rewards": [{"amount": 2, "resource": "ore"}], "treshold": 5})"),
              R"({"treshold":5,"rewards":[{"resource":"ore","amount":2,"pool":""}]})");
}

TEST(SerializationParserTest, SpellsAnAssetInFourParts) {
    const auto icon = Read<MainHubOfferIconReference>(R"("g|ui-shop|gem|png")");
    // Reading turns the dash into a slash and puts a dot before the extension; writing undoes
    // both.
    EXPECT_EQ(icon.Asset->BundleName, "ui/shop");
    EXPECT_EQ(icon.Asset->Extension, ".png");
    EXPECT_EQ(SerializationParser::Serialize(icon), LooseValue("g|ui-shop|gem|png"));
    EXPECT_EQ(Rewritten<MainHubOfferIconReference>(R"("g|ui|gem")"), R"("")");
}

TEST(SerializationParserTest, CarriesFractionsAsWholeNumbers) {
    // The whole number is the fraction times ten million: 25000000 gives 2.5.
    EXPECT_EQ(Read<float>(R"("25000000")"), 2.5f);
    // The result has only float precision: 123.4567891 becomes about 123.4567947, which is why the
    // expected value looks slightly off.
    EXPECT_NEAR(Read<double>("1234567891"), 123.456795, 1e-6);
    EXPECT_EQ(Read<Vector3>(R"({"z": 0, "y": -20000000, "x": 15000000, "w": 1})"), (Vector3{1.5f, -2, 0}));
    // Unlike a record, a vector does not fill in a missing component.
    EXPECT_THROW(Read<Vector2>(R"({"x": 1})"), Exception);

    const char* orange = R"({"r":10000000,"g":5000000,"b":0,"a":10000000})";
    EXPECT_EQ(Rewritten<Color>(orange), orange);
    EXPECT_TRUE(SerializationParser::CompareValues(Color{0.5f, 0.5f, 0.5f}, Color{0.500001f, 0.5f, 0.5f}));
    EXPECT_FALSE(SerializationParser::CompareValues(Color{0.5f, 0.5f, 0.5f}, Color{0.51f, 0.5f, 0.5f}));
    // The channels of Color32 are unscaled bytes, so 256 overflows, and a missing one is 0.
    EXPECT_EQ(Rewritten<Color32>(R"({"r": 255, "g": 10, "b": 3})"), R"({"r":255,"g":10,"b":3,"a":0})");
    EXPECT_THROW(Read<Color32>(R"({"r": 256})"), OverflowException);
}

}  // namespace
}  // namespace Havrel
