/*
 * Sorts a reversed list of names and expects accents and case to matter only between names with
 * the same letters.
 */
#include <algorithm>
#include <gmock/gmock.h>
#include <string>
#include <vector>

#include "support/text/CompareNames.h"

namespace Ovrin {
namespace {

TEST(CompareNames, PutsAccentsAndCaseSecond) {
    // "émber" comes before "Embers" because the extra letter outweighs the accent.
    const std::vector<std::string> sorted = {"",       "Élan 2", "ember", "Ember", "émber",
                                             "Embers", "Zoë",    "zoea",  "Ωmega", "Ярость"};
    std::vector<std::string> names(sorted.rbegin(), sorted.rend());
    std::ranges::sort(names,
                      [](const auto& left, const auto& right) { return CompareNames(left, right) < 0; });
    EXPECT_EQ(names, sorted);
    // One ë is a single code point, the other an e with a combining mark.
    EXPECT_TRUE(CompareNames("Zoë", "Zoe\u0308") == 0);
}

}  // namespace
}  // namespace Ovrin
