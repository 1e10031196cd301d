/*
 * Pins down how formula texts are evaluated: the order of merging, what is read as zero, which
 * texts throw, and how random draws and chained comparisons run. Most tests are tables of a text
 * and its expected result. RecordedReports catches the names that were not found, and FixedDraws
 * replaces the random source so that the number and order of draws can be checked.
 */
#include <deque>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <limits>

#include "core/errors/Errors.h"
#include "data/formulas/ExpressionParser.h"
#include "data/formulas/FormulasParameters.h"
#include "support/random/Random.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/kit/Allocations.h"

namespace Havrel {
namespace {

using testing::IsEmpty;
using testing::NanSensitiveDoubleEq;
using testing::Not;

// Names may contain dots and are matched by case: "X" is not found below, although the function
// name MAX is.
const FormulaVariables variables{{"x", 4}, {"caster.health.max", 250}};

TEST(ExpressionParser, MergesOperandsInItsOwnOrder) {
    constexpr double infinity = std::numeric_limits<double>::infinity();
    constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();
    // Several results differ from school arithmetic and have to stay so. In "1+2*3*4" the 1 joins
    // as soon as 2*3 is merged, and 7*4 gives 28; likewise "1-2^2*3" is (1-4)*3. Powers run from
    // the left, so "2^3^2" is 8^2. Spaces vanish even inside a number, which makes "1 0" ten.
    // Halves round to the even neighbour: 2 and 4 add up to 6.
    const struct {
        std::string_view Text;
        double Value;
    } cases[] = {
        {"", 0},
        {"2 + 1 0", 12},
        {"2+3*4", 14},
        {"(2+3)*4", 20},
        {"8-3-2", 3},
        {"2^3^2", 64},
        {"1+2*3*4", 28},
        {"1-2^2*3", -9},
        {"100-2*3^2+1", 83},
        {"2*max(1,3)^2", 18},
        {"-8%3", -2},
        {"1/0", infinity},
        {"max(1,0/0,2)", notANumber},
        {"min(1,0/0,2)", notANumber},

        {"2*-3", -6},
        {"-(2+3)", -5},
        {"3-(-2)", 5},
        {"+5", 5},

        {"2*(3+x)", 14},
        {"caster.health.max/x", 62.5},
        {"MAX(1,5,3)", 5},
        {"min(4)", 4},
        {"min(4,2,3)", 2},
        {"round(2.5)+round(3.5)", 6},
        {"floor(-0.5)+ceil(0.5)+abs(-2)", 2},

        // What follows a group up to the next operator is skipped, and so are the arguments after it.
        {"(2)x+1", 3},
        {"max(abs(-1),5)", 1},
        {"max((1+2),5)", 3},
        {"max(5,abs(-1))", 5},
        {"2)+3", 2},
        {"2,3", 2},
        {"(2", 2},
    };
    const RecordedReports reports;
    // NaN is unequal to itself, so a plain comparison would fail the cases with 0/0.
    for (const auto& [text, value] : cases)
        EXPECT_THAT(ExpressionParser::Evaluate(text, variables), NanSensitiveDoubleEq(value)) << text;
}

TEST(ExpressionParser, ReportsWhatHasNoValueAndGoesOn) {
    // An unknown name counts as 0 and evaluation goes on. The sign belongs to the name in "-x+1",
    // so "-x" is looked up as a whole and 0+1 remains. In "2*--3" the lone "-" is 0, which leaves
    // 2*0-3. Exponents, hexadecimal and "inf" are no numbers here and are looked up as names.
    const struct {
        std::string_view Text;
        std::string_view Token;
        double Value;
    } cases[] = {
        {"1+X", "X", 1},     {"-x+1", "-x", 1}, {"2+", "", 2},     {"1e3", "1e3", 0},
        {"0x10", "0x10", 0}, {"inf", "inf", 0}, {"NaN", "NaN", 0}, {"2*--3", "-", -3},
    };
    RecordedReports reports;
    for (const auto& [text, token, value] : cases) {
        EXPECT_EQ(ExpressionParser::Evaluate(text, variables), value) << text;
        const std::string message = fmt::format("Key {} could not be found in the variables", token);
        EXPECT_EQ(reports.Take().at(0), message) << text;
    }
}

TEST(ExpressionParser, FailsOnTextsThatItCannotFollow) {
    EXPECT_THROW(ExpressionParser::Evaluate("foo(1)", variables), KeyNotFoundException);
    // A minus before a group negates it, as "-(2+3)" shows above, but a plus fails like an unknown
    // function.
    EXPECT_THROW(ExpressionParser::Evaluate("+(2)", variables), KeyNotFoundException);
    // These end where an operand or argument is still due, unlike "(2" above, whose operand is
    // complete.
    for (const std::string_view cutOff : {"2+(", "max(", "max(1,", "rand(1)"})
        EXPECT_THROW(ExpressionParser::Evaluate(cutOff, variables), IndexOutOfRangeException) << cutOff;
    EXPECT_THROW(ExpressionParser::Evaluate("rand(1,2)", variables), NullReferenceException);
    Random* const none = nullptr;
    EXPECT_THROW(ExpressionParser::Evaluate("rand(1,2)", variables, none), NullReferenceException);
    // Nesting this deep has to end in an exception that can be caught, not in an exhausted stack.
    EXPECT_THROW(ExpressionParser::Evaluate(std::string(100000, '('), variables), InvalidDataException);
}

/// Hands out a list of draws, which has to be used up.
class FixedDraws {
public:
    FixedDraws(std::initializer_list<double> draws) : _draws(draws) {}
    // Draws left over fail the test, so a case also proves that the parser drew often enough.
    ~FixedDraws() { EXPECT_THAT(_draws, IsEmpty()); }

    double NextDouble() {
        EXPECT_THAT(_draws, Not(IsEmpty()));
        // The expectation above does not stop the test, and front() of an empty deque is
        // undefined, hence the 0.
        const double draw = _draws.empty() ? 0 : _draws.front();
        if (!_draws.empty()) _draws.pop_front();
        return draw;
    }
    // The maximum is excluded for draws below 1: from 1 up to 4, a draw of 0.99 gives 1 +
    // int(2.97) = 3.
    int Next(int minimum, int maximum) {
        return minimum + static_cast<int>((maximum - minimum) * NextDouble());
    }

private:
    std::deque<double> _draws;
};

TEST(ExpressionParser, DrawsInTheOrderOfTheText) {
    // Not const, because evaluating uses up the draws. The first case is 15 - 1. In the nested one
    // the inner call draws first: 0.25 of 8 makes the upper bound 2, then 0.5 gives 1.5.
    struct {
        std::string_view Text;
        FixedDraws Draws;
        double Value;
    } cases[] = {
        {"rand(10,20)-randDouble(0,4)", {0.5, 0.25}, 14},
        {"randInt(1.9,4.9)", {0.99}, 3},  // from 1 up to 4
        {"rand(1,rand(0,8))", {0.25, 0.5}, 1.5},
    };
    for (auto& [text, draws, value] : cases)
        EXPECT_EQ(ExpressionParser::Evaluate(text, {}, &draws), value) << text;

    // FixedDraws checks no bounds, so a real Random is used to see a reversed range refused.
    Random random(12345);
    EXPECT_THROW(ExpressionParser::Evaluate("randInt(3,1)", {}, &random), ArgumentOutOfRangeException);
}

TEST(ExpressionParser, HoldsWhenEveryComparisonDoes) {
    // A chain compares neighbours: "1<2<1.5" fails at 2<1.5. A text without a comparison holds,
    // and "=" is none. An empty side counts as 0, so "<3" holds and "3<" does not.
    const struct {
        std::string_view Text;
        bool Holds;
    } cases[] = {
        {"1<2<3", true}, {"1<2>3", false}, {"1<2<1.5", false}, {"2<=2>=2", true}, {"x >= 4", true},
        {"x>4", false},  {"5", true},      {"2=3", true},      {"<3", true},      {"3<", false},
    };
    for (const auto& [text, holds] : cases)
        EXPECT_EQ(ExpressionParser::EvaluateBooleanExpression(text, variables), holds) << text;

    // The second comparison is made although the first has failed, and draws its left side anew.
    FixedDraws draws{0.9, 0.1, 0.5};
    // 0.9<0.1 fails, then the middle is drawn again as 0.5 for 0.5<2. The destructor of draws
    // checks that the third was used.
    EXPECT_FALSE(ExpressionParser::EvaluateBooleanExpression("rand(0,1)<rand(0,1)<2", {}, &draws));
}

TEST(ExpressionParser, AllocatesNothingOnceWarm) {
    using namespace FormulasParameters;
    const auto computeStat = [](double level) {
        const auto stat = FormulaVariablesPool::GetCopy(
            std::initializer_list<std::pair<FormulaName, double>>{{BaseStat, 100},
                                                                  {SumGearSlotBonuses, 12},
                                                                  {CumulativeLevelMultiplier, level},
                                                                  {CumulativeGearTierBonus, 1.5},
                                                                  {TierBonus, 1.25}});
        return ExpressionParser::Evaluate(
            "SumGearSlotBonuses+BaseStat*CumulativeLevelMultiplier*CumulativeGearTierBonus*TierBonus", stat);
    };
    // This call may still allocate; the next one, made after the counter is read, may not. The
    // value shows the merging order again: (12+100*1)*1.5*1.25 is 210, and level 2 gives 212*1.875
    // = 397.5.
    EXPECT_EQ(computeStat(1), 210);
    const std::size_t before = AllocationCount();
    const double stat = computeStat(2);
    EXPECT_EQ(AllocationCount(), before);
    EXPECT_EQ(stat, 397.5);
}

}  // namespace
}  // namespace Havrel
