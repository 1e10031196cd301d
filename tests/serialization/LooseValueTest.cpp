/*
 * Checks JSON values that have no declared type: what is parsed is written back unchanged, a
 * broken document is refused, and the indented form has a fixed layout.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "serialization/loose/LooseJson.h"

namespace Ovrin {
namespace {

TEST(LooseValue, KeepsOrderAndLargeIntegersThroughJson) {
    const std::string_view text = R"({"z":[1,-2.5,true,null,{}],"a\n":"é","id":9007199254740993})";
    const LooseValue value = ParseJson(text);
    EXPECT_EQ(ToJson(value), text);
    // This is 2^53 + 1, which a double would round to 9007199254740992.
    EXPECT_EQ(value["id"].ToInteger(), 9007199254740993);
    EXPECT_EQ(value["id"].ToInteger<int>(), std::nullopt);
    EXPECT_TRUE(value["missing"]["deeper"].IsNull());
    // One more than the largest uint64, so it is kept as a double.
    EXPECT_EQ(ParseJson(" 18446744073709551616 "), 18446744073709551616.0);
    EXPECT_EQ(ParseJson(R"({"a":1,"a":2})")["a"].ToNumber(), 2);
}

TEST(LooseValue, RefusesWhatIsNoWholeDocument) {
    // The last text must end in an exception, not in an exhausted stack.
    for (const std::string& text :
         std::vector<std::string>{"", "]", "[1,]", "{\"a\":}", "1 2", "nul", std::string(100'000, '[')})
        EXPECT_THROW(ParseJson(text), Exception) << text.substr(0, 9);
}

TEST(LooseValue, IndentsForPeople) {
    EXPECT_EQ(ToIndentedJson(LooseMap{{"a", LooseList{1, LooseList{}}}, {"b", "c"}}),
              "{\n  \"a\": [\n    1,\n    []\n  ],\n  \"b\": \"c\"\n}");
}

}  // namespace
}  // namespace Ovrin
