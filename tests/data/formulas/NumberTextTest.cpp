/*
 * Compares the two readers of numbers on the same texts, with nullopt for what a reader refuses.
 */
#include <gtest/gtest.h>

#include "data/formulas/NumberText.h"

namespace Havrel {
namespace {

TEST(NumberText, ReadsNoMoreThanItsUsersAllow) {
    constexpr std::nullopt_t none = std::nullopt;
    // ReadDecimal takes thousands commas and a sign after the number, so "5-" is -5, but no
    // exponent. ReadFloat takes the exponent and refuses the other two. Both allow surrounding
    // blanks and a bare point on one side.
    const struct {
        std::string_view Text;
        std::optional<double> Decimal;
        std::optional<double> Float;
    } cases[] = {
        {"1.5", 1.5, 1.5},         {" -.5\t", -0.5, -0.5},   {"5.", 5, 5},        {"+7", 7, 7},
        {"1,234.5", 1234.5, none}, {"5-", -5, none},         {"5 +", 5, none},    {"1.5e3", none, 1500},
        {"-5-", none, none},       {"--5", none, none},      {"- 5", none, none}, {",5", none, none},
        {"1.2.3", none, none},     {"", none, none},         {"-", none, none},   {".", none, none},
        {"0x10", none, none},      {"Infinity", none, none}, {"NaN", none, none}, {"inf", none, none},
    };
    for (const auto& [text, decimal, floating] : cases) {
        EXPECT_EQ(ReadDecimal(text), decimal) << text;
        EXPECT_EQ(ReadFloat(text), floating) << text;
    }
}

}  // namespace
}  // namespace Havrel
