/*
 * Checks the JSON that TirroSerializerInterop writes and reads, against literal texts. Most values
 * go through ExpectText, which compares the written text and then reads it back; Write and Read
 * are used alone where only one direction is of interest. ErrorOf turns a failed read into its
 * message, so wrong input can be listed as a table. The sample records are registered once, before
 * the first test, because a "$t" name in a text has to be found among the registered types.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <limits>
#include <thread>

#include "core/errors/Errors.h"
#include "serialization/equality/EqualityHelper.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "serialization/records/RecordType.h"
#include "serialization/types/TirroChange.h"
#include "serialization/types/TirroVoid.h"
#include "tests/serialization/kit/Samples.h"

namespace Sample {
namespace {

using namespace Ovrin;

// T is the static type of the argument, and it decides whether a class name is written: a Strike
// behind a pointer to Skill gets a "$t", a TirroChange passed as itself does not.
constexpr auto Write = []<class T>(const T& value) { return TirroSerializerInterop::WriteJson(value); };
template <class T>
T Read(std::string_view text) {
    return TirroSerializerInterop::ReadJson<T>(text);
}

class Interop : public testing::Test {
protected:
    static void SetUpTestSuite() { Register(); }
};

/// The value is written as that text, and read back from it.
template <class T>
void ExpectText(const T& value, const std::string& text) {
    EXPECT_EQ(Write(value), text);
    const T read = Read<T>(text);
    // The helper stands in for ==, which on two shared pointers compares addresses and would fail
    // for every record that was read back.
    EXPECT_TRUE(EqualityHelper::Equals(read, value)) << text;
}

TEST_F(Interop, WritesNumbersAsTheServersDo) {
    // The digits of the smallest value are one more than the largest int64, so a reader that
    // negates only after parsing would overflow here.
    ExpectText(std::vector<std::int64_t>{0, -7, std::numeric_limits<std::int64_t>::min()},
               "[0,-7,-9223372036854775808]");
    ExpectText(std::vector<std::uint64_t>{std::numeric_limits<std::uint64_t>::max()},
               "[18446744073709551615]");
    // Whole numbers keep a ".0", and exponents have a sign and at least two digits: 1.5e-7 becomes
    // 1.5E-07. The last number needs all its 17 digits to come back as the same double.
    ExpectText(std::vector<double>{1, 0.1, -2.5, 1e20, 1.5e-7, 1.3096993227311577},
               "[1.0,0.1,-2.5,1E+20,1.5E-07,1.3096993227311577]");
    ExpectText(std::vector<float>{1, 0.1f, 16777216, 1e-10f}, "[1.0,0.1,1.6777216E+07,1E-10]");
    // NaN differs from itself, so ExpectText cannot be used for it, and the read below tests it
    // with isnan.
    EXPECT_EQ(Write(std::vector<double>{NAN, INFINITY, -INFINITY}), "[NaN,Infinity,-Infinity]");
    // Reading takes more forms than writing gives: blanks in front, whole numbers without a point,
    // and exponents out of range, which end as infinity or zero. The last number is 2^64 + 1,
    // which a double rounds to 2^64.
    const auto read = Read<std::vector<double>>(
        "\r\n\t[NaN, Infinity, -Infinity, 3, 1e999, -1e-999, 2E2, 18446744073709551617]");
    EXPECT_TRUE(std::isnan(read[0]));
    // The 0 also matches a negative zero, so the sign that is left of -1e-999 is not checked here.
    EXPECT_EQ(std::vector(read.begin() + 1, read.end()),
              (std::vector<double>{INFINITY, -INFINITY, 3, INFINITY, 0, 200, 18446744073709551616.0}));
}

TEST_F(Interop, WritesTexts) {
    ExpectText(
        std::string("q\" b\\ /\b\t\n\f\r\x1f\x7f \u00e9\u0085\u2028\u2029\U0001F600 and long enough"),
        "\"q\\\" b\\\\ /\\b\\t\\n\\f\\r\\u001f\x7f \u00e9\\u0085\\u2028\\u2029\U0001F600 and long enough\"");
    EXPECT_EQ(Read<std::string>(R"("\u00e9\ud83d\ude00\/ \ud83d! \ud83d\u0041")"),
              "\u00e9\U0001F600/ \uFFFD! \uFFFDA");
    const std::string growing = std::string(100, '\1') + std::string(1000, 'a');
    EXPECT_EQ(Read<std::string>(Write(growing)), growing);
    // Indexing the string gives a char16_t, which is written as a text of one character.
    ExpectText(std::u16string(u"\u20ac")[0], "\"\u20ac\"");
    ExpectText(std::vector<std::byte>{std::byte{1}, std::byte{2}}, "\"AQI=\"");
    ExpectText(*Guid::TryParse("00112233-4455-6677-8899-aabbccddeeff"),
               "\"00112233-4455-6677-8899-aabbccddeeff\"");
}

TEST_F(Interop, WritesMaps) {
    ExpectText(OrderedDictionary<std::int32_t, std::string>{{-5, "a"}, {3, "b"}}, R"({"-5":"a","3":"b"})");
    // As a key a Link is only its uid, even an empty one; as a value, in the next line, it is a
    // whole object.
    ExpectText(OrderedDictionary<Link, std::int32_t>{{Link("u1"), 1}, {Link(""), 2}}, R"({"u1":1,"":2})");
    ExpectText(OrderedDictionary<Color, Link>{{Color::Red, Link("u1")}}, R"({"red":{"uid":"u1"}})");
    // Keys have their own spelling: true is "True" as a key, though false is plain false as a
    // value. Likewise the float 1 below is "1" as a key and 1.0 as a value.
    ExpectText(OrderedDictionary<bool, bool>{{true, false}}, R"({"True":false})");
    ExpectText(OrderedDictionary<float, float>{{1, 1}}, R"({"1":1.0})");
    ExpectText(OrderedDictionary<std::string, OrderedSet<std::string>>{{"a\n", {"b"}}, {"c", {}}},
               R"({"a\n":["b"],"c":[]})");
    EXPECT_THROW(Write(OrderedDictionary<TirroChange, int>{{TirroChange("ann", 5), 1}}),
                 InvalidOperationException);
}

TEST_F(Interop, NamesTheClassOfARecordWhereSeveralMayStand) {
    const TirroChange change("ann", 5);
    EXPECT_EQ(Write(change), R"({"username":"ann","timeMillis":5})");
    ExpectText(std::make_shared<const TirroChange>(change), R"({"username":"ann","timeMillis":5})");
    ExpectText(AnyValue(std::make_shared<TirroChange>(change)),
               R"({"$t":"tirro.TirroChange","username":"ann","timeMillis":5})");
    // A record without fields still carries its name, since nothing else would tell the reader
    // which class to make.
    ExpectText(AnyValue(std::make_shared<TirroVoid>()), R"({"$t":"tirro.TirroVoid"})");

    auto strike = std::make_shared<Strike>();
    strike->Level = 2;
    strike->Force = 3;
    using Skills = std::vector<std::shared_ptr<const Skill>>;
    // The Shot still has its default level and no target, and both are left out, so only the name
    // remains.
    ExpectText(Skills{strike, std::make_shared<Shot>()},
               R"([{"$t":"sample.Strike","level":2,"force":3.0},{"$t":"sample.Shot"}])");

    // The name may stand anywhere, and what stands before it counts.
    for (const std::string_view text :
         {R"([{"level":2,"x":[{"$t":"a"}],"$t":"sample.Strike","force":3}])",
          R"( [ { "force" : 3.0 , "level" : 2 , "$t" : "sample.Strike" } ] )"}) {
        // In the first text, level and force come before the class is known, so they must be kept
        // until "$t" is found. The "$t" inside "x" belongs to a nested object and must not be
        // taken for the name of this one.
        const auto skills = Read<Skills>(text);
        // Both pointers are followed, so that the contents are compared and not the addresses.
        EXPECT_EQ(*skills.at(0), *strike) << text;
    }
    std::string many;
    for (int i = 0; i < 100; ++i)
        many += R"(,{"force":0,"$t":"sample.Strike"})";
    // Every piece starts with a comma; the first one gives its place to the opening bracket.
    many[0] = '[';
    EXPECT_EQ(Read<Skills>(many + "]").size(), 100u);
}

TEST_F(Interop, WritesFieldsInTheirOrderAndLeavesOutWhatIsSaidByLeavingItOut) {
    Hero hero;
    hero.Name = "Ann";
    hero.Main = std::make_shared<Shot>();
    // The rank is written though it is 0, because it is a required number. Empty lists and maps
    // are left out even where the field is required.
    EXPECT_EQ(Write(hero), R"({"name":"Ann","rank":0,"home":{"uid":""},"main":{"$t":"sample.Shot"}})");

    // Blue is the entry with value 0 and is written all the same: what counts is whether a field
    // has its default, not whether it is zero.
    hero.Color = Color::Blue;
    hero.Speed = 2;
    // An optional field that is set is written even if it is empty or zero, or it would be read
    // back as not set. The same goes for the empty list of friends.
    hero.Title = "";
    hero.Age = 0;
    hero.Aura = Color::Green;
    hero.Others = {std::make_shared<Shot>()};
    hero.Weapon = std::make_shared<Shot>();
    hero.Rest = std::make_shared<Sample::Rest>();
    hero.Friends.emplace();
    hero.Tags = {"b", "a"};
    hero.Debts = {{Link("l"), -1}};
    hero.Moves = {{-1, std::make_shared<std::vector<bool>>(std::vector{true, false})}};
    hero.Bag = std::make_shared<Sample::Bag>();
    hero.Bag->Amounts = {{"gold", 1}};
    hero.Bag->Inner = std::make_shared<Sample::Bag>();
    const std::string text =
        R"({"name":"Ann","rank":0,"color":"Blue","speed":2.0,"title":"","age":0,"aura":"Green",)"
        R"("home":{"uid":""},"main":{"$t":"sample.Shot"},"others":[{"$t":"sample.Shot"}],)"
        R"("weapon":{"$t":"sample.Shot"},"rest":{},"friends":[],"tags":["b","a"],"debts":{"l":-1},)"
        R"("moves":{"-1":[true,false]},"bag":{"amounts":{"gold":1},"inner":{}}})";
    // The blank title is written without complaint; its check is run on reading, as the next line
    // shows.
    EXPECT_EQ(Write(hero), text);
    EXPECT_THROW(Read<Hero>(text), ArgumentOutOfRangeException);  // a title is never blank

    hero.Title = "Dr";
    // The texts are compared because the records would differ: a Bag, and a list inside Moves, is
    // equal only to itself.
    EXPECT_EQ(Write(Read<Hero>(Write(hero))), Write(hero));
}

TEST_F(Interop, ReadsFieldsInAnyOrderAndSkipsUnknownOnes) {
    // The inner bag needs no class name, so its unknown "$t" is skipped like "x", whose text holds
    // a brace that closes nothing. The escaped name is "amounts" once more, and its map replaces
    // the earlier one, leaving only c.
    const auto bag =
        Read<Bag>(R"({"inner":{"$t":"no.Such","amounts":{"a":1}},"x":{"y":[1,"}",{"z":null}],"w":-2.5e3},
        "amounts":{"b":2},"am\u006funts":{"c":3},"innermost":true})");
    EXPECT_EQ(bag.Amounts, (OrderedDictionary<std::string, std::int64_t>{{"c", 3}}));
    EXPECT_EQ(bag.Inner->Amounts, (OrderedDictionary<std::string, std::int64_t>{{"a", 1}}));

    // A repeated list or set replaces the first instead of adding to it. The fields stand in the
    // reverse of their declared order.
    const auto hero =
        Read<Hero>(R"({"others":[{"$t":"sample.Shot"}],"others":[{"$t":"sample.Strike","force":1}],)"
                   R"("tags":["a"],"tags":["b"],)"
                   R"("main":{"$t":"sample.Shot"},"home":{"uid":"b"},"rank":1,"name":"a"})");
    EXPECT_EQ(Write(hero.Others), R"([{"$t":"sample.Strike","force":1.0}])");
    EXPECT_EQ(hero.Tags, OrderedSet<std::string>{"b"});
}

TEST_F(Interop, HonoursByteOrderMarks) {
    using namespace std::string_view_literals;
    EXPECT_EQ(Read<std::string>("\xEF\xBB\xBF\"\u00e9\""), "\u00e9");
    // The text holds zero bytes, so the sv suffix is needed: from a plain literal the view would
    // end at the first of them.
    EXPECT_EQ(Read<std::string>("\xFF\xFE\"\0\xE9\0\"\0"sv), "\u00e9");
    EXPECT_EQ(Read<std::string>("\xFE\xFF\0\"\0\xE9\0\""sv), "\u00e9");
}

/// What goes wrong when a text is read as a T.
template <class T>
std::string ErrorOf(std::string_view text) {
    // Only Exception is caught; anything else leaves the function and fails the test. A read that
    // succeeds gives "none", which then shows up as a mismatch.
    try {
        Read<T>(text);
    } catch (const Exception& exception) {
        return exception.what();
    }
    return "none";
}

TEST_F(Interop, SaysWhatIsWrongAndWhere) {
    using Ints = std::vector<std::int32_t>;
    using Skill = std::shared_ptr<const Sample::Skill>;
    // Serves two cases. As a list of heroes it fails on its second bracket, by type. Behind {"x":
    // it is skipped as an unknown field, and the brace and 64 brackets make 65 levels at column 5
    // + 64 = 69, one more than is allowed.
    const std::string deep(65, '[');
    // Positions are line and column, counted from 1. A token of the wrong type is reported where
    // it starts, but a key that cannot be converted only after its colon: {"1x":1} gives 1:7.
    const struct {
        std::string Found;
        std::string Expected;
    } cases[] = {
        {ErrorOf<Ints>(""), "Invalid JSON token type, expected \"StartArray\", got \"None\". (1:1)"},
        {ErrorOf<Ints>("[1,\n  2, \"3\"]"),
         "Invalid JSON token type, expected \"Integer\", got \"String\". (2:6)"},
        {ErrorOf<Ints>("[2.5]"), "Invalid JSON token type, expected \"Integer\", got \"Float\". (1:2)"},
        {ErrorOf<Ints>("[1e3]"), "Invalid JSON token type, expected \"Integer\", got \"Float\". (1:2)"},
        {ErrorOf<Ints>("[null]"), "Invalid JSON token type, expected \"Integer\", got \"Null\". (1:2)"},
        {ErrorOf<Ints>("[1,]"), "Invalid JSON token type, expected \"Integer\", got \"EndArray\". (1:4)"},
        {ErrorOf<Ints>("[01]"), "Invalid JSON text. (1:2)"},
        {ErrorOf<double>("01.5"), "Invalid JSON text. (1:1)"},
        {ErrorOf<double>("1."), "Invalid JSON text. (1:1)"},
        {ErrorOf<Ints>("[1 2]"), "Invalid JSON text. (1:4)"},
        {ErrorOf<Ints>("[1,2"), "Invalid JSON text, it ends too early. (1:5)"},
        {ErrorOf<Ints>("[2147483648]"), "Integer value overflow. (1:2)"},
        {ErrorOf<std::int8_t>("128"), "Signed byte value overflow. (1:1)"},
        {ErrorOf<std::int8_t>("-129"), "Signed byte value overflow. (1:1)"},
        {ErrorOf<std::uint64_t>("-1"), "Unsigned long value overflow. (1:1)"},
        {ErrorOf<std::int64_t>("123456789012345678901234567890"), "Long value overflow. (1:1)"},
        {ErrorOf<float>("true"),
         "Invalid JSON token type, expected \"Float\" or \"Integer\", got \"Boolean\". (1:1)"},
        {ErrorOf<std::string>("\"a\xFF\""), "Invalid UTF-8 data. (1:3)"},
        {ErrorOf<std::string>("\"a\\x\""), "Invalid JSON text. (1:4)"},
        {ErrorOf<std::string>("\"\\u12\""), "Invalid JSON text. (1:4)"},
        {ErrorOf<char16_t>("\"ab\""), "Invalid string length, expected 1, got 2. (1:5)"},
        {ErrorOf<Guid>("\"ab\""), "Invalid GUID. (1:5)"},
        {ErrorOf<Guid>("1"),
         "Invalid JSON token type, expected \"Bytes\" or \"String\", got \"Integer\". (1:1)"},
        {ErrorOf<Color>("\"RED\""), "Cannot get value descriptor for key \"RED\" on enum \"Sample.Color\"."},
        {ErrorOf<OrderedDictionary<int, int>>("{\"1\":1,\"+1\":1}"), "Invalid integer value. (1:13)"},
        {ErrorOf<OrderedDictionary<int, int>>("{\"1x\":1}"), "Invalid integer value. (1:7)"},
        {ErrorOf<OrderedDictionary<std::uint8_t, int>>("{\"256\":1}"), "Byte value overflow. (1:8)"},
        {ErrorOf<OrderedDictionary<int, int>>("{\"1\":1,\"1\":1}"), "The key '1' has already been added."},
        {ErrorOf<Skill>("{\"level\":1}"),
         "Invalid JSON token type, expected \"PropertyName\", got \"EndObject\". (1:12)"},
        {ErrorOf<Skill>("{\"$t\":\"a.b.c\"}"), "Cannot get serializer for key \"a.b.c\"."},
        {ErrorOf<Skill>("{\"$t\":\"sample.Bag\"}"), InvalidOperationException().what()},
        {ErrorOf<AnyValue>("{\"$t\":\"int\"}"),
         "Invalid JSON token type, expected \"Integer\", got \"StartObject\". (1:1)"},
        {ErrorOf<Hero>("{\"name\":\"a\"}"), "Missing value for non-optional field \"Sample.Hero.Rank\"."},
        {ErrorOf<std::vector<Hero>>(deep),
         "Invalid JSON token type, expected \"StartObject\", got \"StartArray\". (1:2)"},
        {ErrorOf<Rest>("{\"x\":" + deep), "Invalid JSON text, it is nested too deeply. (1:69)"},
    };
    for (const auto& [found, expected] : cases)
        EXPECT_EQ(found, expected);
}

TEST_F(Interop, ServesSeveralThreadsAtOnce) {
    const std::string text = R"({"name":"a","rank":1,"home":{"uid":"b"},"main":{"$t":"sample.Shot"}})";
    // The strings exist before the threads start, so each thread writes to its own element and the
    // vector never moves them.
    std::vector<std::string> written(4);
    {
        // The end of this block joins the threads, so all four texts are complete before they are
        // compared.
        std::vector<std::jthread> threads;
        for (std::string& copy : written)
            threads.emplace_back([&] { copy = Write(Read<Hero>(text)); });
    }
    EXPECT_EQ(written, std::vector(4, text));
}

TEST_F(Interop, RefusesToWriteWhatCannotBeRead) {
    auto bag = std::make_shared<Bag>();
    bag->Inner = bag;
    EXPECT_THROW(Write(bag), InvalidOperationException);
    // This also breaks the circle of shared pointers, without which the bag would never be freed.
    bag->Inner.reset();
    EXPECT_EQ(Write(std::vector{bag, bag}), "[{},{}]");  // twice, but not inside itself

    Hero hero;
    EXPECT_THROW(Write(hero), InvalidOperationException);  // no skill
    // The enum has entries for 0, 1 and 2 only.
    EXPECT_THROW(Write(static_cast<Color>(3)), KeyNotFoundException);
    EXPECT_THROW(Write(std::string("\xFF")), ArgumentException);
    EXPECT_THROW(Write(AnyValue(5)), InvalidOperationException);
    // The vector holds one null pointer, and the next one an empty optional: a list may not have
    // gaps.
    EXPECT_THROW(Write(std::vector<std::shared_ptr<const Skill>>(1)), ArgumentNullException);
    EXPECT_THROW(Write(std::vector<std::optional<int>>(1)), ArgumentNullException);
    // The type that is passed says Bag, but the value is a Hero.
    EXPECT_THROW(TirroSerializerInterop::WriteJson(RecordValueType(Bag::WireType), &hero), ArgumentException);
}

}  // namespace
}  // namespace Sample
