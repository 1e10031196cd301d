/*
 * Exercises the SDK's data helpers on small literal trees and values. The tree tests parse lax
 * JSON with Tree, run an operation and compare the outcome as text or as a digest. The rest covers
 * change events, spelling conversion, growing delays and converters for foreign input. The tests
 * share no state, so they can run in any order.
 */
#include <gmock/gmock.h>

#include "sdk/common/collections/ChangeTracking.h"
#include "sdk/common/collections/CollectionsExtensions.h"
#include "sdk/common/data/Data.h"
#include "sdk/common/data/Delta.h"
#include "sdk/common/data/Fingerprint.h"
#include "sdk/common/data/JSON.h"
#include "sdk/common/data/OverlayUtils.h"
#include "sdk/common/json/DeterministicJsonSerializer.h"
#include "sdk/common/json/SpecialConverters.h"
#include "sdk/common/text/StringCase.h"
#include "sdk/common/time/BackOff.h"

namespace Talvera {
namespace {

// The text needs an object at its root, because the result of If is dereferenced unchecked. Keys
// may go unquoted.
LooseMap Tree(std::string_view json) { return *JSON::LaxParse(json).If<LooseMap>(); }
std::string Text(const LooseValue& value) { return JSON::StringifyWithOrder(value); }

TEST(DataTree, PathsMakeTheirWayAndSayWhereTheyFail) {
    LooseValue root = Tree("{a:1}");
    // The path replaces the number at "a" with a list, fills indexes 0 and 1 with null, and reads
    // the escaped dot as part of the key "b.c".
    Data::Set(root, "a[2].b\\.c", "12");
    EXPECT_EQ(Text(root), R"({"a":[null,null,{"b.c":"12"}]})");
    EXPECT_EQ(Data::Get<int>(root, "a[2].b\\.c"), 12);
    // A null counts as missing, so the default 7 comes back.
    EXPECT_EQ(Data::Opt(root, {"a", 0}, 7), 7);
    EXPECT_THROW(Data::Get<int>(root, "a[2]"), DataError);
    EXPECT_THROW(Data::Get<int>(root, "a[9]"), DataError);
    EXPECT_THROW(Data::Set(root, "a[x", 1), DataError);
    // Deleting index 1 cuts the list off there, so index 2 goes too and [null] remains.
    Data::Del(root, "a[1]");
    // Unlike Opt, this stores the default in the tree, as "d":3 in the text below shows.
    EXPECT_EQ(Data::GetOSD<int>(root, "d", [] { return 3; }), 3);
    EXPECT_EQ(Text(root), R"({"a":[null],"d":3})");
}

TEST(DataTree, DeltasAndOverlaysLeadFromEachTreeToEveryOther) {
    // Between them the trees change kinds, lengths and keys. The last has keys with the dot of
    // paths and the "-" of overlays, which must come through as plain names.
    const char* const trees[] = {
        "{}",
        "{a:null}",
        "{a:5,b:'a text that is too long to be told twice'}",
        "{a:5.4,b:{}}",
        "{a:'5',b:[]}",
        "{a:{x:1,y:2,z:'a text that is too long to be told twice'},b:[1,{c:2},3]}",
        "{a:{x:2,z:'a text that is too long to be told twice'},b:[1,{c:3}]}",
        "{a:{x:3,y:4},b:['a text that is too long to be told twice',[1],{}]}",
        "{a:{x:4,y:5},b:['a text that is too long to be told twice',{d:1},{},4,5]}",
        "{'-':1,'=a':{'+':2},'a.b':3}",
    };
    for (const char* from : trees) {
        for (const char* to : trees) {
            SCOPED_TRACE(std::string(from) + " to " + to);
            EXPECT_EQ(Text(Data::ApplyDelta(Tree(from), Data::GetDelta(Tree(from), Tree(to)))),
                      Text(Tree(to)));
            EXPECT_EQ(
                Text(OverlayUtils::Apply(Tree(from), OverlayUtils::ConstructOverlay(Tree(from), Tree(to)))),
                Text(Tree(to)));
        }
    }
    // An entry with a path alone deletes: "y" is gone, and the list shrinks from 3 to 2, so index
    // 2 goes. The unchanged "z" isn't mentioned.
    EXPECT_EQ(Text(Data::GetDelta(Tree(trees[5]), Tree(trees[6]))),
              R"([["a.x",2],["a.y"],["b[1].c",3],["b[2]"]])");
    EXPECT_EQ(Text(OverlayUtils::ConstructOverlay(Tree(trees[5]), Tree(trees[6])).TryGet("a").value()),
              R"({"-":["y"],"x":2})");
    EXPECT_THROW(OverlayUtils::Apply(Tree("{a:[1]}"), Tree("{a:{'5':1}}")), IndexOutOfRangeException);
}

TEST(DataTree, JsonKeepsWhatKindANumberIs) {
    EXPECT_EQ(JSON::Stringify(LooseList{1, 1.0, std::nan("")}), R"([1,1.0,"NaN"])");
    EXPECT_THROW(JSON::Parse("{\"a\":"), ArgumentException);
}

TEST(DataTree, TheDigestSeesContentsButNotTheirOrder) {
    const auto digest = [](std::string_view json) { return DeterministicJsonSerializer(Tree(json)).Md5(); };
    EXPECT_EQ(digest("{a:1,b:{c:'x',d:[2]}}"), digest("{b:{d:[2],c:'x'},a:1}"));
    EXPECT_NE(digest("{a:[1,2]}"), digest("{a:[2,1]}"));
    // Different fractions can share a digest, so equal digests don't prove equal trees.
    EXPECT_EQ(digest("{a:1.5}"), digest("{a:2.5}"));
}

TEST(FingerprintTest, IsWhatRemainsAfterDividingByThePolynomial) {
    const std::array<std::uint8_t, 9> multiplePlusRest{0x25, 0x66, 0x8c, 0x26, 0x32, 0xe6, 0xdd, 0x12, 0x34};
    EXPECT_EQ(Fingerprint(std::as_bytes(std::span(multiplePlusRest))).ToLong(), 0x1234);
}

TEST(ChangeTracking, AChangeInsideAnElementCountsUntilItIsRemoved) {
    using List = ChangeTrackingList<int>;
    const auto outer =
        FromJsonValue<std::shared_ptr<ChangeTrackingDictionary<std::string, std::shared_ptr<List>>>>(
            Tree("{a:[1]}"));
    const std::shared_ptr<List> inner = outer->Items().TryGet("a").value();
    int changes = 0;
    outer->Changed += [&](const IChangedEvent&) { ++changes; };
    inner->Add(2);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Text(ToJsonValue(outer)), R"({"a":[1,2]})");
    outer->Remove("a");
    // The removal was the second change. The list lives on through inner but no longer reports to
    // the dictionary.
    inner->Clear();
    EXPECT_EQ(changes, 2);
}

TEST(StringCaseTest, ConvertsAndRecognisesEachSpelling) {
    const std::pair<StringCase, const char*> spellings[] = {{StringCase::LowerSnakeCase, "game_name"},
                                                            {StringCase::UpperSnakeCase, "GAME_NAME"},
                                                            {StringCase::LowerCamelCase, "gameName"},
                                                            {StringCase::UpperCamelCase, "GameName"},
                                                            {StringCase::CamelSnakeCase, "Game_Name"}};
    for (const auto& [kind, text] : spellings) {
        EXPECT_EQ(StringCaseOf(text), kind) << text;
        // ToCase isn't told which spelling it gets, so it has to find the words itself. 5 × 5
        // gives 25 conversions.
        for (const auto& [other, from] : spellings)
            EXPECT_EQ(ToCase(from, kind), text) << from;
    }
}

TEST(BackOff, GrowsUpToItsLimitWithoutOverflowing) {
    ExponentialBackOff exact(100, 350, 0);
    // 100 doubles to 200, and 400 is cut to 350.
    for (const int expected : {100, 200, 350, 350})
        EXPECT_EQ(exact.NextBackOff(), expected);
    ExponentialBackOff endless(1'000, std::numeric_limits<std::int64_t>::max());
    // Plain doubling from 1000 would leave the signed 64-bit range at the 54th step and wrap to a
    // negative delay, which the lower bound would catch.
    for (int attempt = 0; attempt < 80; ++attempt)
        ASSERT_GE(endless.NextBackOff(), 500);
}

TEST(Converters, ReadWhatPeersSpellTheirOwnWay) {
    const StringCaseEnumConverter<StringCase> strict{StringCase::LowerSnakeCase, true};
    EXPECT_EQ(strict.Read(strict.Write(StringCase::UpperCamelCase)), StringCase::UpperCamelCase);
    // Strict reading takes the spelling that Write uses, so the same name in capitals is refused.
    EXPECT_THROW(strict.Read("UPPER_CAMEL_CASE"), FormatException);
    EXPECT_EQ(DefaultingStringEnumConverter<StringCase>{StringCase::CamelSnakeCase}.Read("new"),
              StringCase::CamelSnakeCase);
    EXPECT_EQ(StringOrArrayConverter::Read("a"), std::vector<std::string>{"a"});
    for (const char* address : {"10.0.0.1", "fe80::1"})
        EXPECT_EQ(IpAddressConverter::Write(IpAddressConverter::Read(address).value()), LooseValue(address));
}

}  // namespace
}  // namespace Talvera
