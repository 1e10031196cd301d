/*
 * Pins down how event records are turned into bytes, schema texts and values reached by position.
 * A few records are compared with bytes written out by hand, so that a changed order or default
 * shows at once. All the others are covered by encoding each type twice, as constructed and as
 * filled by Filler, and reading it back with a separate decoder. The hand-written bytes pass
 * through Hex, which lets them be spaced for reading.
 */
#include <gmock/gmock.h>

#include "sdk/analytics/records/AvroEncoder.h"
#include "sdk/analytics/records/RecordJson.h"
#include "sdk/analytics/store/AvroMessage.h"
#include "sdk/analytics/store/AvroMessageBox.h"
#include "sdk/events/AllRecords.h"
#include "serialization/loose/LooseJson.h"
#include "stand-in/collector/AvroDecoder.h"
#include "support/text/Text.h"

namespace Talvera::Events {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

std::string Sixteen(std::string_view byte) {
    return fmt::format("{0}{0}{0}{0}{0}{0}{0}{0}{0}{0}{0}{0}{0}{0}{0}{0}", byte);
}
UUID Id(std::string_view byte) { return UUID::Create(FromHex(Sixteen(byte))); }
std::string Hex(std::string_view spaced) { return ToHex(FromHex(spaced)); }
std::string Encoded(const AvroRecord auto& record) { return ToHex(Serialize(record)); }

Envelope GoldenEnvelope() {
    return {.EventUUID = Id("11"),
            .Game = {"hv", Market::Google},
            .DeviceId = Identifier{IdType::Nopra, "d"},
            .AppVersion = "1.0",
            .ClientEpochMs = 1'700'000'000'000,
            .SessionUUID = Id("22")};
}

TEST(Records, AStartAndItsBoxAreTheseBytes) {
    AppInit start{GoldenEnvelope(), AppInitTimeline::LoadStart};
    // Present but empty, which is written as 02 00. The baseline in the next test leaves it unset
    // and has a single 00 in that place.
    start.CustomData.emplace();
    const std::string event =
        Hex(Sixteen("11") + "04 68 76 02 02 00 02 64 00 02 00 02 06 31 2e 30 00 00 80 a0 ab fe f9 62" +
            Sixteen("22") + "00");
    EXPECT_EQ(Encoded(start), event);

    const AvroMessage message = AvroMessage::Of(AppInit::Schema, Serialize(start));
    // Avro writes a length doubled: the event has 57 bytes, so 72, hex for 114, comes before it,
    // and the subject's 28 characters follow 38, hex for 56.
    EXPECT_EQ(ToHex(AvroMessageBox::Of({{message.Message}, VersionInfo{"4.8.0", "Ostrel"}, false}).AvroBytes),
              "02a80e72" + event + "000238" + ToHex(AsBytes("AnalyticsEvent.AppInit-value")) + "00020a" +
                  ToHex(AsBytes("4.8.0")) + "0c" + ToHex(AsBytes("Ostrel")) + "0200");
}

TEST(Records, TheBaselineIsTheseBytes) {
    ItemAction baseline{GoldenEnvelope(), Action::NoChange};
    baseline.Balances = GameBalances{Id("33")};
    EXPECT_EQ(Encoded(baseline),
              Hex(Sixteen("11") + "04 68 76 02 02 00 02 64 00 00 02 06 31 2e 30 00 00 80 a0 ab fe f9 62" +
                  Sixteen("22") + "16 00 00 02" + Sixteen("33") + "00 00 00 00 00"));
}

// Whole numbers are doubled and negative ones become odd: 3 is 06, -1 is 01, and 1000 becomes
// 2000, which needs two bytes, d0 0f. An unset optional field is 00 and a set one starts with 02,
// so WithCollections turns the last two 00 of PlayerState into 02 00 each.
TEST(Records, ValuesAreTheseBytes) {
    const Resource gem{"gem", ResourceClass::HardCurrency, ResourceUsageType::Immediate};
    // The map in MoveDetail keeps b before a, as given. In the last case ff isn't valid UTF-8 and
    // becomes the three bytes ef bf bd, so the text has 4 bytes and its length is written as 08.
    const std::pair<std::string, std::string> cases[] = {
        {Encoded(PlayerState()), "00 00 00 00 00 00 00 00 00 00"},
        {Encoded(WithCollections(PlayerState())), "00 00 00 00 00 00 00 00 02 00 02 00"},
        {Encoded(Progress{"a", ProgressionClass::Side, 3}), "02 61 02 06"},
        {Encoded(gem), "06 67 65 6d 00 00 00"},
        {Encoded(ResourceBalance{WithCollections(gem), -1}), "06 67 65 6d 00 00 02 00 01"},
        {Encoded(StockPile{20, 25, 5, 0}), "28 32 0a 00"},
        {Encoded(UniquePlayerItemResource{.ResourceType = "ax", .Balance = 2}), "04 61 78 00 04"},
        {Encoded(WithCollections(UniquePlayerItem{Id("44")})), Sixteen("44") + "00 00 00 02 00 02 00 02 00"},
        {Encoded(Probe{ProbeEventType::Outbound, 1000, 1}), "00 d0 0f 02 00 00 00"},
        {Encoded(AdProcessRequestStep{.Price = 1.5f, .PriceCurrency = CurrencyType::Unknown}),
         "00 00 00 00 00 00 02 00 00 c0 3f 02 c2 02"},
        {Encoded(MoveDetail{1, {{"b", "1"}, {"a", ""}}}), "02 04 02 62 02 31 02 61 00 00"},
        {Encoded(SamsungReceipt{"p\xff"}), "08 70 ef bf bd"},
    };
    for (const auto& [encoded, expected] : cases)
        EXPECT_EQ(encoded, Hex(expected));
}

/// Gives neighbouring fields different values, so that no two can change places unseen.
class Filler {
public:
    // The order of the branches matters: maps and strings are ranges too, so they are asked about
    // before ranges. A type that fits no branch keeps its value.
    template <class T>
    void Fill(T& value) {
        ++_count;
        if constexpr (AvroRecord<T>) {
            T::ForEachField(value, [&](std::string_view, auto& field) { Fill(field); });
        } else if constexpr (OptionalField<T>) {
            Fill(value.emplace());
        } else if constexpr (requires { typename T::mapped_type; }) {
            Fill(value.GetOrAdd("zeta"));
            Fill(value.GetOrAdd("\u00e4"));
        } else if constexpr (std::same_as<T, std::string>) {
            // Starts with characters of two, three and four bytes and pads the number so that
            // lengths vary. At 70 the text has 79 bytes, and a length above 63 takes two bytes to
            // write.
            value = fmt::format("\u00df\u6f22\U0001f600{:>{}}", _count, _count % 90);
        } else if constexpr (std::ranges::range<T>) {
            if constexpr (requires { value.resize(2); }) value.resize(2);
            for (auto& item : value)
                Fill(item);
        } else if constexpr (std::same_as<T, std::byte> || std::same_as<T, bool>) {
            value = static_cast<T>(_count % 2 * _count);
        } else if constexpr (std::is_enum_v<T>) {
            value = static_cast<T>(Symbols(value).size() - 1);
        } else if constexpr (std::is_arithmetic_v<T>) {
            // Odd counts land near the maximum and even ones near the minimum: for an integer, 5
            // gives the maximum less 2, and 6 the minimum plus 3.
            value = _count % 2 ? std::numeric_limits<T>::max() - _count / 2
                               : std::numeric_limits<T>::lowest() + _count / 2;
        } else if constexpr (requires { value.Bytes; }) {
            Fill(value.Bytes);
        }
    }

private:
    int _count = -1;
};

// The decoder works from the schema and the bytes, ToLooseValue from the record itself, so a field
// written out of its schema's order shows up as a difference.
template <class T>
void ExpectDecodes(T record) {
    SCOPED_TRACE(T::Schema.Name);
    EXPECT_EQ(StandIn::DecodeAvro(T::Schema, AsText(Serialize(record))), ToLooseValue(record));
    Filler().Fill(record);
    EXPECT_EQ(StandIn::DecodeAvro(T::Schema, AsText(Serialize(record))), ToLooseValue(record));
}

TEST(Records, AnIndependentDecoderReadsEveryOneSparseAndFull) {
    std::apply([](auto... records) { (ExpectDecodes(records), ...); }, AllRecords());
    // A change in the set of schemas has to be repeated here. The second number counts those whose
    // Id isn't 0.
    EXPECT_EQ(AllSchemas().size(), 98);
    EXPECT_EQ(std::ranges::count_if(AllSchemas(), [](const RecordSchema* schema) { return schema->Id != 0; }),
              54);
}

TEST(Records, SchemaTextsTellDefaultsAndAttributes) {
    const auto field = [](const RecordSchema& schema, int position) {
        return ParseJson(schema.Text)["fields"].If<LooseList>()->at(position);
    };
    EXPECT_NE(field(ItemAction::Schema, 12).Find("default"), nullptr);
    EXPECT_EQ(field(ItemAction::Schema, 13).Find("default"), nullptr);
    EXPECT_EQ(field(DeepLink::Schema, 18)["default"], "Open");
    EXPECT_EQ(field(GoogleSubscription::Schema, 0)["default"]["market"], "Google");
    EXPECT_EQ(ParseJson(AppBackgrounded::Schema.Text)["sdk-internal"], "true");
    EXPECT_EQ(ParseJson(VersionInfo::Schema.Text)["subject"], "AnalyticsEventContainer.VersionInfo-value");
}

TEST(Records, FieldsAreReachedByPosition) {
    GameRate rate{.Rating = 4};
    Put(rate, 12, false);
    EXPECT_EQ(rate.SentToAppStore, false);
    EXPECT_EQ(std::any_cast<int>(Get(rate, 10)), 4);
    // Nothing is converted, so an int is refused for a bool. An empty value clears the optional
    // position 12 but is refused at 10. Positions end at 12, which makes 13 and -1 the nearest bad
    // ones.
    EXPECT_THROW(Put(rate, 12, 1), InvalidCastException);
    EXPECT_THROW(Put(rate, 10, {}), InvalidCastException);
    Put(rate, 12, {});
    EXPECT_FALSE(Get(rate, 12).has_value());
    EXPECT_THAT([&] { Get(rate, 13); }, ThrowsMessage<Exception>(HasSubstr("Bad index 13 in Get()")));
    EXPECT_THAT([&] { Put(rate, -1, {}); }, ThrowsMessage<Exception>(HasSubstr("Bad index -1 in Put()")));
}

TEST(Records, IdsKeepTheOrderOfTheGuidsText) {
    // All sixteen bytes differ, so a swap would show: with its first group in little-endian order
    // the id would begin with A4A3A2A1.
    EXPECT_EQ(UUID::Create(*Guid::TryParse("a1a2a3a4-b1b2-c1c2-d1d2-e1e2e3e4e5e6")).ToString(),
              "A1A2A3A4B1B2C1C2D1D2E1E2E3E4E5E6");
    EXPECT_THROW(UUID::Create(std::vector<std::byte>(15)), ArgumentException);
}

}  // namespace
}  // namespace Talvera::Events
