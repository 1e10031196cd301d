/*
 * Checks conversions between UTF-8, UTF-16 and files with byte order marks, and between numbers
 * and their texts. Invalid text is either replaced by U+FFFD or refused, depending on the
 * argument, and most inputs are tried both ways. Numbers are written in a fixed form that reads
 * back to the same value, while reading accepts somewhat more than writing produces.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <limits>
#include <string>

#include "core/errors/Errors.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

TEST(Text, ConvertsBetweenUtf8AndUtf16) {
    // The characters take 1, 2, 3, 3, 4 and 4 bytes; in UTF-16 the last two need a pair each,
    // which makes 8 units.
    const std::string text = "a\u00E9\u20AC\uFFFF\U00010000\U0010FFFF";
    const std::u16string units = u"a\u00E9\u20AC\uFFFF\U00010000\U0010FFFF";
    EXPECT_EQ(ToUtf16(text, InvalidText::Throw), units);
    EXPECT_EQ(ToUtf8(units, InvalidText::Throw), text);
    EXPECT_EQ(Utf16Length(text), units.size());
}

TEST(Text, ReplacesOrRefusesWhatIsInvalid) {
    const std::string replaced = "\uFFFD";
    // A sequence that begins correctly but is cut off gives one replacement for the whole
    // beginning, so "\xE2\x82" gives one. Bytes that cannot form a valid beginning are replaced
    // one by one, so the surrogate gives three.
    const struct {
        std::string_view Bytes;
        std::string Text;
    } cases[] = {
        {"\xC0\x80", replaced + replaced},                                       // overlong
        {"\xED\xA0\x80", replaced + replaced + replaced},                        // surrogate
        {"\xF4\x90\x80\x80!", replaced + replaced + replaced + replaced + "!"},  // beyond Unicode
        {"\xE2\x82", replaced},                                                  // cut off
        {"\xE2\x82"
         "a",
         replaced + "a"},
        {"\x80", replaced},
    };
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(DecodeUtf8(bytes), text);
        // The length counts the replacements too, so it can size a buffer for the converted text.
        EXPECT_EQ(Utf16Length(bytes), ToUtf16(bytes).size());
        EXPECT_THROW(DecodeUtf8(bytes, InvalidText::Throw), ArgumentException);
    }
    // The halves stand in the wrong order, so each is unpaired and is replaced by itself.
    const std::u16string unpaired = {0xDC00, 0xD800, u'a'};
    EXPECT_EQ(ToUtf8(unpaired), replaced + replaced + "a");
    EXPECT_THROW(ToUtf8(unpaired, InvalidText::Throw), ArgumentException);
}

TEST(Text, ReadsFilesByTheirByteOrderMark) {
    using namespace std::string_view_literals;
    // The same text without a mark, then marked as UTF-8, UTF-16 and UTF-32, the last two in both
    // byte orders. The little-endian UTF-32 mark begins with the UTF-16 one, so the longer must be
    // tried first. The sv suffix keeps the zero bytes, and the split literals stop a hex escape
    // from taking in the letter a.
    for (const std::string_view file :
         {"a\xE2\x82\xAC"sv,
          "\xEF\xBB\xBF"
          "a\xE2\x82\xAC"sv,
          "\xFF\xFE"
          "a\0\xAC\x20"sv,
          "\xFE\xFF\0a\x20\xAC"sv, "\xFF\xFE\0\0a\0\0\0\xAC\x20\0\0"sv, "\0\0\xFE\xFF\0\0\0a\0\0\x20\xAC"sv})
        EXPECT_EQ(DecodeFile(file, InvalidText::Throw), "a\u20AC");
    // The single byte left at the end is half a unit.
    EXPECT_EQ(DecodeFile("\xFE\xFF\0a\0"sv), "a\uFFFD");
    EXPECT_THROW(DecodeFile("\xFE\xFF\0a\0"sv, InvalidText::Throw), ArgumentException);
}

TEST(Numbers, SaturateWhenTheyDoNotFit) {
    constexpr double infinity = std::numeric_limits<double>::infinity();
    // Fractions are cut towards zero, so -2.9 gives -2 and not -3.
    EXPECT_EQ(SaturatingCast<int>(-2.9), -2);
    EXPECT_EQ(SaturatingCast<int>(2147483646.9), 2147483646);
    EXPECT_EQ(SaturatingCast<int>(3e9), 2147483647);
    EXPECT_EQ(SaturatingCast<int>(-infinity), -2147483647 - 1);
    EXPECT_EQ(SaturatingCast<int>(std::nan("")), 0);
    EXPECT_EQ(SaturatingCast<std::uint8_t>(-1.0f), 0);
    // As a double this literal rounds up to 2^63, one above the largest value, so a plain cast
    // would be undefined.
    EXPECT_EQ(SaturatingCast<std::int64_t>(9223372036854775807.0), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(SaturatingCast<std::uint64_t>(1.8446744073709552e19f),
              std::numeric_limits<std::uint64_t>::max());
}

TEST(Numbers, ReadBackFromTheirTexts) {
    const struct {
        double Value;
        const char* Text;
    } cases[] = {{0, "0"},
                 {0.1, "0.1"},
                 {-12.5, "-12.5"},
                 {1e14, "100000000000000"},
                 {1e15, "1E+15"},
                 {0.0001, "0.0001"},
                 {0.000015, "1.5E-05"},
                 {1.0 / 3, "0.3333333333333333"},
                 {-std::numeric_limits<double>::infinity(), "-Infinity"},
                 {5e-324, "5E-324"}};
    for (const auto& [value, text] : cases) {
        EXPECT_EQ(ToText(value), text);
        EXPECT_EQ(TryParse<double>(text), value) << text;
    }
    // Written with the fewest digits that identify the float; widened to double first, it would
    // show more.
    EXPECT_EQ(ToText(0.1f), "0.1");
    // A float changes to an exponent sooner than a double does, here at eight digits.
    EXPECT_EQ(ToText(16777216.0f), "1.6777216E+07");
    EXPECT_EQ(ToText(std::nan("")), "NaN");
    EXPECT_EQ(ToText(std::int8_t{-7}), "-7");
    EXPECT_EQ(ToText(true), "True");
}

TEST(Numbers, TakeWhatPeopleAndServersWrite) {
    EXPECT_EQ(TryParse<double>(" +1,234,567.25 "), 1234567.25);
    EXPECT_EQ(TryParse<double>(".5e1"), 5.0);
    // A value too small to represent becomes zero, whereas the too large "1e400" below is refused.
    EXPECT_EQ(TryParse<double>("1e-400"), 0.0);
    EXPECT_EQ(TryParse<int>("\t-42\n"), -42);
    EXPECT_EQ(TryParse<int>("+42"), 42);
    for (const char* text : {"", " ", "+", "1,5.0,0", "0x10", "inf", "nan", "--1", "+-1", "1 2", "1e400"})
        EXPECT_EQ(TryParse<double>(text), std::nullopt) << text;
    // Whole numbers take neither group commas nor a decimal point, and 2147483648 is one above the
    // largest int.
    for (const char* text : {"", "+", "+-1", "1.0", "1,000", "2147483648"})
        EXPECT_EQ(TryParse<int>(text), std::nullopt) << text;
    // TryParse answers both failures with nullopt; Parse tells a number that does not fit from a
    // text that is no number.
    EXPECT_THROW(Parse<int>("2147483648"), OverflowException);
    EXPECT_THROW(Parse<int>("two"), FormatException);
}

}  // namespace
}  // namespace Ovrin
