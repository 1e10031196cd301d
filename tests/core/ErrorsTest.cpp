/*
 * Checks the texts that errors and enum values turn into. Describe goes through an aggregate's
 * failures in order and follows each to its cause, with one line apiece; names show their
 * namespace with a dot.
 */
#include <gtest/gtest.h>

#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

TEST(Describe, TellsWhatIsBehindAFailure) {
    const auto refused = std::make_exception_ptr(IOException("refused"));
    const auto closed = std::make_exception_ptr(InvalidOperationException("closed", refused));
    const auto foreign = std::make_exception_ptr(std::out_of_range("far"));
    EXPECT_EQ(Describe(std::make_exception_ptr(AggregateException({closed, foreign}))),
              "Ovrin.AggregateException: One or more errors occurred.\n"
              "---> Ovrin.InvalidOperationException: closed\n"
              "---> Ovrin.IOException: refused\n"
              "---> std.out_of_range: far");
}

template <class, class>
struct Box {
    enum class Size { Small, Large = 2 };
};

// The enum sits in a template whose arguments hold commas and brackets of their own, and none of
// that may get into the name. Values between, below and above the enumerators come out as numbers.
TEST(EnumName, IsTheValuesOwnOrElseItsNumber) {
    using Size = Box<int, Box<char, long>>::Size;
    EXPECT_EQ(EnumName(Size::Small), "Small");
    EXPECT_EQ(EnumName(Size::Large), "Large");
    EXPECT_EQ(EnumName(Size(1)), "1");
    EXPECT_EQ(EnumName(Size(-1)), "-1");
    EXPECT_EQ(EnumName(Size(200)), "200");
}

}  // namespace
}  // namespace Ovrin
