/*
 * Checks case conversion and case-blind comparison on letters beyond ASCII, on invalid bytes and
 * as the comparer of a dictionary.
 */
#include <gmock/gmock.h>

#include "support/collections/OrderedDictionary.h"
#include "support/text/LetterCase.h"

namespace Ovrin {
namespace {

TEST(LetterCase, ChangesLettersOfAnyLengthAndLeavesBrokenBytes) {
    // The byte \xff is no valid UTF-8 and passes through unchanged.
    EXPECT_EQ(ToLower("ÄbI\xffЖ"), "äbi\xffж");
    EXPECT_EQ(ToUpper("äbi\xffж"), "ÄBI\xffЖ");
    EXPECT_EQ(ToLowerFirstChar("ÄÖ"), "äÖ");
    EXPECT_EQ(ToLowerFirstChar(""), "");
}

TEST(LetterCase, ComparesWithoutRegardToCase) {
    EXPECT_TRUE(EqualsIgnoreCase("Set-Cookie Ä", "set-COOKIE ä"));
    EXPECT_FALSE(EqualsIgnoreCase("ab", "abc"));
    // Two different invalid bytes must not count as equal.
    EXPECT_FALSE(EqualsIgnoreCase("\xfe", "\xff"));
    EXPECT_TRUE(StartsWithIgnoreCase("HTTPS://x", "https://"));
    EXPECT_FALSE(StartsWithIgnoreCase("ht", "https://"));
    EXPECT_TRUE(ContainsIgnoreCase("Night Öwls", "öWLS"));
    EXPECT_FALSE(ContainsIgnoreCase("Night", "owls"));

    OrderedDictionary<std::string, int, IgnoreCase> many;
    for (int number = 0; number < 20; ++number)
        many.Add("Ä" + std::to_string(number), number);
    // The key was added as "Ä17", so IgnoreCase must hash both spellings alike.
    EXPECT_EQ(many["ä17"], 17);
    many.Set("ä0", 5);
    // Set replaces the stored spelling too, but the entry keeps its first place.
    EXPECT_EQ(many.begin()->first, "ä0");
}

}  // namespace
}  // namespace Ovrin
