/*
 * Checks path handling that works on the text: resolving dots, joining, making paths relative and
 * finding a common beginning. A few cases use the current directory of the process, so they
 * compare with its actual value.
 */
#include <filesystem>
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "support/system/PathUtilities.h"

namespace Ovrin::PathUtilities {
namespace {

TEST(PathUtilities, ResolvesDotsWithoutClimbingAboveTheBeginning) {
    EXPECT_EQ(Canonicalize("/a/./b/../c"), "/a/c");
    EXPECT_EQ(Canonicalize("/.."), "/");
    // Repeated slashes merge and a closing one goes, while the backslash is an ordinary character
    // of a name.
    EXPECT_EQ(Canonicalize("//a//b\\c/"), "/a/b\\c");
    // The first ".." removes "a" and the second has nothing left to remove, so it is dropped.
    EXPECT_EQ(Combine("a", "../../b"), "b");
    EXPECT_EQ(Combine("/x", "y/./z"), "/x/y/z");
    EXPECT_EQ(Combine("/x", "../../y"), "/y");
    EXPECT_EQ(Combine("", "file"), "file");
    EXPECT_EQ(Combine({"/a", "b", "../c"}), "/a/c");
    EXPECT_EQ(GetAbsolutePath("b/..", "/a"), "/a");
    EXPECT_EQ(GetAbsolutePath(""), std::filesystem::current_path());
    EXPECT_EQ(RemoveLastSeparator("a/b//"), "a/b/");
}

TEST(PathUtilities, RefusesPathsOfTheWrongKind) {
    EXPECT_THROW(Canonicalize("a"), ArgumentException);
    EXPECT_THROW(Combine("/a", "/b"), ArgumentException);
    // Caught by hand because both the message and the parameter name are checked; the number in
    // the message counts from 1.
    try {
        Combine({"/a", "/b"});
        FAIL();
    } catch (const ArgumentException& exception) {
        EXPECT_STREQ(exception.what(), "File path #2 is absolute");
        EXPECT_EQ(exception.ParameterName(), "paths");
    }
}

TEST(PathUtilities, LeadsFromOnePlaceToAnother) {
    EXPECT_EQ(GetRelativePath("/no/b/c.txt", "/no/d"), "../b/c.txt");
    // The same path given twice leads to "../b" here, whereas the current directory alone gives
    // ".".
    EXPECT_EQ(GetRelativePath("/no/b", "/no/b"), "../b");
    const std::string directory = std::filesystem::current_path();
    EXPECT_EQ(GetRelativePath(directory), ".");
    EXPECT_EQ(GetRelativePath(directory, directory + "/a/b"), "../..");
    EXPECT_EQ(GetCommonPrefix("/a/b/c", "/a/b/d"), "/a/b");
    EXPECT_EQ(GetCommonPrefix("/a/b", "/a/b/d"), "/a/b");
    EXPECT_EQ(GetCommonPrefix("/x", "/y"), "/");
}

}  // namespace
}  // namespace Ovrin::PathUtilities
