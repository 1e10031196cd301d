/*
 * Pins down the binary and JSON forms of the serializer by comparing exact bytes and text, then
 * checks that broken input and calls out of order are refused. Expect drives both directions
 * through TirroSerializer, with ToHex and FromHex turning bytes into readable pairs and back.
 * BinaryError and JsonError go through ErrorOf, which turns an exception into its text so that
 * cases can stand in a table. Some tests work on the tokenizer classes directly, where the order
 * of Begin, Move and End calls is enforced.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "serialization/TirroSerializer.h"
#include "serialization/binary/TokenizerReaderBinary.h"
#include "serialization/binary/TokenizerWriterBinary.h"
#include "serialization/equality/EqualityHelper.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "serialization/json/TokenizerReaderJson.h"
#include "serialization/json/TokenizerWriterJson.h"
#include "serialization/types/TirroChange.h"
#include "serialization/types/TirroKind.h"
#include "tests/serialization/kit/RecordGenerator.h"
#include "tests/serialization/kit/Samples.h"

namespace Sample {
namespace {

using namespace Ovrin;

std::string ToHex(std::span<const std::byte> bytes) {
    std::string text;
    for (const std::byte byte : bytes)
        text += fmt::format("{}{:02X}", text.empty() ? "" : " ", std::to_integer<int>(byte));
    return text;
}

// Takes two digits and skips the character after them unchecked, so pairs must be split by exactly
// one character; a trailing space does no harm.
std::vector<std::byte> FromHex(std::string_view text) {
    std::vector<std::byte> bytes;
    for (std::size_t i = 0; i < text.size(); i += 3)
        bytes.push_back(static_cast<std::byte>(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
    return bytes;
}

class Forms : public testing::Test {
protected:
    static void SetUpTestSuite() { Register(); }

    /// The value is written as these bytes and that JSON, and read back from both.
    template <class T>
    static void Expect(const T& value, const std::string& bytes, const std::string& json) {
        EXPECT_EQ(ToHex(TirroSerializer::WriteBinary(value)), bytes);
        EXPECT_EQ(TirroSerializer::WriteJson(value), json);
        // Reading starts from the expected text and not from what was just written, so a mistake
        // shared by writer and reader can't cancel out.
        EXPECT_TRUE(EqualityHelper::Equals(TirroSerializer::ReadBinary<T>(FromHex(bytes)), value)) << bytes;
        EXPECT_TRUE(EqualityHelper::Equals(TirroSerializer::ReadJson<T>(json), value)) << json;
    }
};

TEST_F(Forms, PutPlainValues) {
    // Strings are a byte count followed by UTF-8, so the single character in the next case counts
    // as 2. Numbers go highest byte first: 300 is 1 times 256 plus 44, or 01 2C.
    Expect(std::string(), "00", R"("")");
    Expect(std::string("\u00e9"), "02 C3 A9", "\"\u00e9\"");
    Expect(std::int32_t{-1}, "FF FF FF FF", "-1");
    Expect(std::uint16_t{300}, "01 2C", "300");
    Expect(-2.5f, "C0 20 00 00", "-2.5");
    Expect(1.0, "3F F0 00 00 00 00 00 00", "1.0");
    Expect(true, "01", "true");
    Expect(u'a', "00 61", R"("a")");
    Expect(*Guid::TryParse("00112233-4455-6677-8899-aabbccddeeff"),
           "00 11 22 33 44 55 66 77 88 99 AA BB CC DD EE FF", R"("00112233-4455-6677-8899-aabbccddeeff")");
    Expect(std::vector{std::byte{1}, std::byte{2}}, "02 01 02", R"("AQI=")");
    // An enum is written as the packed id of its value in binary, here 10, and by name in JSON.
    Expect(Color::Green, "0A", R"("Green")");
}

TEST_F(Forms, PutCollectionsAndMaps) {
    Expect(std::vector<std::int16_t>{5, 7}, "02 00 05 00 07", "[5,7]");
    Expect(OrderedSet<bool>{}, "00", "[]");
    // The count 02 is followed by key and value in turn: FF is -1, 01 61 is "a", then come 2 and
    // the empty string.
    Expect(OrderedDictionary<std::int8_t, std::string>{{-1, "a"}, {2, ""}}, "02 FF 01 61 02 00",
           R"([{"$k":-1,"$v":"a"},{"$k":2,"$v":""}])");
    // A record can be a key too: its one field has id 0, and 80 00 00 02 tells a length of 2 for
    // 01 75, the text "u".
    Expect(OrderedDictionary<Link, bool>{{Link("u"), true}}, "01 01 00 80 00 00 02 01 75 01",
           R"([{"$k":{"uid":"u"},"$v":true}])");

    using Map = OrderedDictionary<std::int32_t, std::vector<std::int32_t>>;
    // Reading accepts $v before $k, although writing puts the key first.
    EXPECT_EQ(TirroSerializer::ReadJson<Map>(R"([{"$v":[1,2],"$k":3},{"$k":4,"$v":[]},{"$v":[5],"$k":6}])"),
              (Map{{3, {1, 2}}, {4, {}}, {6, {5}}}));
}

TEST_F(Forms, PutRecordsAndNameTheirTypesWhereSeveralMayStand) {
    const TirroChange change("ann", 5);
    // Two fields follow the count. Field 0 has its length in four bytes with the top bit set, here
    // 4 for 03 61 6E 6E; field 1 is a 64-bit number and gets by with the one length byte 08.
    const std::string bytes = "02 00 80 00 00 04 03 61 6E 6E 01 08 00 00 00 00 00 00 00 05";
    const std::string json = R"({"username":"ann","timeMillis":5})";
    Expect(std::make_shared<const TirroChange>(change), bytes, json);
    EXPECT_EQ(ToHex(TirroSerializer::WriteBinary(change)), bytes);
    EXPECT_EQ(TirroSerializer::WriteJson(change), json);
    // AnyValue puts two 16-bit ids in front, here 0 and 41, or the type's name in JSON.
    Expect(AnyValue(std::make_shared<TirroChange>(change)), "00 00 00 29 " + bytes,
           R"({"$t:tirro.TirroChange":)" + json + "}");

    // The pointer is declared as Skill, so the actual type has to be named, even though Shot has
    // no fields to write.
    Expect(std::shared_ptr<const Skill>(std::make_shared<Shot>()), "00 64 00 04 00",
           R"({"$t:sample.Shot":{}})");
    Expect(AnyValue(std::int32_t{7}), "00 00 00 03 00 00 00 07", R"({"$t:int":7})");
    Expect(AnyValue(AnyEnumValue{&GetEnumType(Color::Red), &GetEnumType(Color::Red).Values()[2]}),
           "00 64 00 01 14", R"({"$t:sample.Color":"red"})");
    Expect(AnyValue(std::string("a")), "00 00 00 09 01 61", R"({"$t:string":"a"})");

    const std::string map =
        R"({"$t:map":[{"$k":{"$t:list":[{"$t:byte":1},{"$t:set":[]}]},"$v":{"$t:bool":true}}]})";
    const std::vector<std::byte> mapBytes =
        TirroSerializer::WriteBinary(TirroSerializer::ReadJson<AnyValue>(map));
    // From the left: map 0D with one entry, whose key is list 0B with two items, byte 01 of value
    // 1 and the empty set 0C, and whose value is bool 00, true.
    EXPECT_EQ(ToHex(mapBytes), "00 00 00 0D 01 00 00 00 0B 02 00 00 00 01 01 00 00 00 0C 00 00 00 00 00 01");
    EXPECT_EQ(TirroSerializer::WriteJson(TirroSerializer::ReadBinary<AnyValue>(mapBytes)), map);
    EXPECT_NE(AnyValue(std::int32_t{1}), AnyValue(std::int64_t{1}));

    const auto list = std::make_shared<std::vector<AnyValue>>();
    list->emplace_back(std::shared_ptr<const std::vector<AnyValue>>(list));
    EXPECT_THROW(TirroSerializer::WriteJson(list->front()), InvalidOperationException);  // it holds itself
    // The list owns a pointer to itself, so without this its memory would not be released.
    list->clear();
}

TEST_F(Forms, SkipFieldsThatTheyDoNotKnow) {
    // Ids 7 and 8 are unknown; the lengths of known fields may be told in either way.
    const auto change = TirroSerializer::ReadBinary<TirroChange>(FromHex(
        "04 07 02 AA BB 01 80 00 00 08 00 00 00 00 00 00 00 05 08 80 00 00 01 CC 00 04 03 61 6E 6E FF FF"));
    // The document announces four fields; the two FF after the fourth are not read.
    EXPECT_EQ(change, TirroChange("ann", 5));
}

// Gives the text of the Exception thrown, or "none"; a throw of an unrelated type passes through
// and fails the test.
template <class Action>
std::string ErrorOf(Action action) {
    try {
        action();
    } catch (const Exception& exception) {
        return exception.what();
    }
    return "none";
}

template <class T>
std::string BinaryError(std::string_view bytes) {
    return ErrorOf([&] { TirroSerializer::ReadBinary<T>(FromHex(bytes)); });
}
template <class T>
std::string JsonError(std::string_view text) {
    return ErrorOf([&] { TirroSerializer::ReadJson<T>(text); });
}

TEST_F(Forms, SayWhatIsWrong) {
    using Longs = std::vector<std::int64_t>;
    using Map = OrderedDictionary<int, int>;
    // None of the 65 bags is completed, so the depth has to be refused before the data runs out.
    std::string deep;
    for (int i = 0; i < 65; ++i)
        deep += "01 01 80 00 00 00 ";  // a bag that holds another one
    // Packed sizes hold seven bits a byte, lowest first. FF FF FF FF 07 is 2147483647, the largest
    // signed 32-bit value, and 08 at the end goes past it. F0 A2 04 is 112 + 34 * 128 + 4 * 16384
    // = 70000, beyond the 65535 of an unsigned short. The huge count is refused against the bytes
    // left, and the unknown field 7 claims 5 bytes where one remains.
    const struct {
        std::string Found;
        std::string Expected;
    } cases[] = {
        {BinaryError<int>("00 01"), "Invalid stream read, expected 4 bytes, got 2."},
        {BinaryError<Longs>("FF FF FF FF 07"), "Invalid stream read, expected 2147483647 bytes, got 0."},
        {BinaryError<Longs>("FF FF FF FF 08"), "Packed signed integer value overflow."},
        {BinaryError<Longs>("FF FF FF FF FF 00"), "Packed value size overflow."},
        {BinaryError<Color>("F0 A2 04"), "Packed unsigned short value overflow."},
        {BinaryError<Color>("01"), "Cannot get value descriptor for ID 1 on enum \"Sample.Color\"."},
        {BinaryError<std::string>("01 FF"), "Invalid UTF-8 data."},
        {ErrorOf([] { TirroSerializer::WriteBinary(std::string("\xFF")); }), "Invalid UTF-16 string."},
        {BinaryError<TirroChange>("01 07 05 AA"), "Invalid seek."},
        {BinaryError<Bag>(deep), "The data is nested too deeply."},
        {BinaryError<AnyValue>("00 64 00 63"), "Cannot get serializer for ID 100:99."},
        {JsonError<Map>(R"([{"$k":1,"$k":2}])"), "Duplicate map item type \"Key\"."},
        {JsonError<Map>(R"([{"$k":1}])"), "Missing map item key or value. (1:10)"},
        {JsonError<Map>(R"([{"$v":1,"a":2}])"), "Invalid map entry key \"a\". (1:14)"},
        {JsonError<AnyValue>(R"({"$t:a.b.c":1})"), "Invalid union key \"$t:a.b.c\". (1:13)"},
        {JsonError<AnyValue>(R"({"$t:int":1,"x":2})"),
         "Invalid JSON token type, expected \"EndObject\", got \"PropertyName\". (1:14)"},
        {JsonError<int>("1 2"), "Invalid JSON token type, expected \"None\", got \"Integer\". (1:3)"},
    };
    for (const auto& [found, expected] : cases)
        EXPECT_EQ(found, expected);
}

TEST_F(Forms, TakeTokensInTheirOrderOnly) {
    const auto writerError = [](auto action) {
        return ErrorOf([&] {
            TokenizerWriterBinary writer;
            // One announced entry counts as two items, a key and a value, hence the expected 2 in
            // the first error.
            writer.BeginWriteMap(1);
            action(writer);
        });
    };
    EXPECT_EQ(writerError([](auto& writer) { writer.EndWriteMap(); }),
              "Invalid item count, expected 2, got 0.");
    EXPECT_EQ(writerError([](auto& writer) { writer.BeginWriteMapItem(MapItemType::Value); }),
              "Invalid map item type, expected \"Key\", got \"Value\".");
    EXPECT_EQ(writerError([](auto& writer) { writer.Take(); }),
              "Invalid state, expected \"Root\", got \"Map\".");

    const std::vector<std::byte> bytes = FromHex("01 00");
    TokenizerReaderBinary reader(bytes);
    reader.BeginReadCollection();
    // A finished collection has a remaining count of -1; here the one announced item is still
    // unread.
    EXPECT_EQ(ErrorOf([&] { reader.EndReadCollection(); }), "Invalid remaining count, expected -1, got 1.");
}

TEST_F(Forms, RefuseDocumentsThatAreCutOffAnywhere) {
    const auto hero = RecordGenerator(1).Make(Hero::WireType);
    const std::vector<std::byte> bytes = TirroSerializer::WriteBinary(*hero);
    for (std::size_t size = 0; size < bytes.size(); ++size)
        EXPECT_THROW(TirroSerializer::ReadBinary<Hero>(std::span(bytes).first(size)), Exception) << size;
    const std::string json = TirroSerializer::WriteJson(*hero);
    // This holds for each shorter length because the root is an object, which is incomplete until
    // its last brace; a bare number could be cut and still be valid.
    for (std::size_t size = 0; size < json.size(); ++size)
        EXPECT_THROW(TirroSerializer::ReadJson<Hero>(json.substr(0, size)), Exception) << size;
    const std::string dialect = TirroSerializerInterop::WriteJson(*hero);
    for (std::size_t size = 0; size < dialect.size(); ++size)
        EXPECT_THROW(TirroSerializerInterop::ReadJson<Hero>(dialect.substr(0, size)), Exception) << size;
}

TEST_F(Forms, KeepTheLimitsOfTheLibrarysOwnTypes) {
    const std::string fifty(50, 'a');
    EXPECT_EQ(TirroChange(fifty, -5).ToString(), fifty + "@-5");
    EXPECT_THROW(TirroChange(fifty + "a", 0), ArgumentOutOfRangeException);
    EXPECT_THROW(TirroChange(" \t\r\n", 0), ArgumentOutOfRangeException);
    EXPECT_EQ(TirroKind("hero", -5).Id, "-5");
    EXPECT_THROW(TirroKind("hero", std::string(65, 'a')), ArgumentOutOfRangeException);
    // The error names the field as the type does, Time, not by its JSON name timeMillis.
    EXPECT_EQ(ErrorOf([] { TirroSerializer::ReadJson<TirroChange>(R"({"username":"a"})"); }),
              "Missing value for non-optional field \"Ovrin.TirroChange.Time\".");
}

TEST_F(Forms, PutQueuesAndSortedContainers) {
    Queue<std::int8_t> queue;
    queue.Enqueue(2);
    queue.Enqueue(1);
    // A queue keeps the order of entry, while the sorted containers below are written in key
    // order.
    Expect(queue, "02 02 01", "[2,1]");
    Expect(std::set<std::int8_t>{2, 1}, "02 01 02", "[1,2]");
    Expect(std::map<std::int8_t, bool>{{2, true}, {1, false}}, "02 01 00 02 01",
           R"([{"$k":1,"$v":false},{"$k":2,"$v":true}])");
    EXPECT_EQ(TirroSerializer::ReadJson<std::set<int>>("[3,1,3]"), (std::set{1, 3}));
}

TEST_F(Forms, RefuseJsonCallsOutOfOrder) {
    EXPECT_THROW(TokenizerWriterJson().EndWriteMap(), InvalidOperationException);
    TokenizerWriterJson writer;
    // A refused call must leave the writer as it was, since the test goes on with the same one.
    // JSON takes the value before the key, which the binary writer refuses, but not two values,
    // and the map can't end while its key is missing.
    writer.BeginWriteMap(1);
    EXPECT_THROW(writer.BeginWriteCollectionItem(), InvalidOperationException);
    writer.BeginWriteMapItem(MapItemType::Value);
    writer.WriteInt(1);
    writer.EndWriteMapItem();
    EXPECT_THROW(writer.BeginWriteMapItem(MapItemType::Value), InvalidOperationException);
    EXPECT_THROW(writer.EndWriteMap(), InvalidOperationException);

    TokenizerReaderJson reader("[]");
    reader.BeginReadCollection();
    // Even an empty collection can't be ended until MoveToNextCollectionItem has returned false,
    // and asking again after that is an error too. ReadEof has to wait until the collection is
    // closed.
    EXPECT_THROW(reader.EndReadCollection(), InvalidOperationException);
    EXPECT_FALSE(reader.MoveToNextCollectionItem());
    EXPECT_THROW(reader.MoveToNextCollectionItem(), InvalidOperationException);
    EXPECT_THROW(reader.ReadEof(), InvalidOperationException);
    reader.EndReadCollection();
    reader.ReadEof();
}

}  // namespace
}  // namespace Sample
