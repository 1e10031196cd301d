/*
 * Checks how texts are looked up through the accessor held by LocalizationUtil. That accessor is
 * shared state, so each test installs TwoTexts and clears it at the end, leaving none behind for
 * the next.
 */
#include <gtest/gtest.h>

#include "data/localization/ILocalizationAccessor.h"
#include "data/localization/LocalizationUtil.h"
#include "data/localization/TeamNames.h"

namespace Havrel {
namespace {

class TwoTexts final : public ILocalizationAccessor {
    std::optional<std::string> Find(std::string_view key) const override {
        if (key == "IDS_HERO") return "Hero";
        if (key == "IDS_PRE_TEAM_TITLE") return "${TeamIndex}${TeamIndex}: team ${TeamIndex}";
        return std::nullopt;
    }
};

TEST(LocalizationUtil, ShowsTheKeyOfAMissingText) {
    const LocalizedText early("IDS_HERO"), late("IDS_HERO");
    // A LocalizedText keeps what its first Get returned. This early call fixes the bracketed key
    // for good, while late first asks once the accessor is there.
    EXPECT_EQ(early.Get(), "[IDS_HERO]");
    LocalizationUtil::SetAccessor(std::make_shared<TwoTexts>());
    EXPECT_EQ(LocalizationUtil::Localize("IDS_HERO"), "Hero");
    EXPECT_EQ(LocalizationUtil::Localize("IDS_VILLAIN"), "[IDS_VILLAIN]");
    EXPECT_EQ(late.Get(), "Hero");
    EXPECT_EQ(early.Get(), "[IDS_HERO]");
    LocalizationUtil::SetAccessor(nullptr);
}

TEST(TeamNames, HaveTheIndexWhereverTheTextAsksForIt) {
    LocalizationUtil::SetAccessor(std::make_shared<TwoTexts>());
    // All three placeholders are filled, and the first two stand side by side, hence 22.
    EXPECT_EQ(GetLocalizedTeamIndexText(2), "22: team 2");
    LocalizationUtil::SetAccessor(nullptr);
}

}  // namespace
}  // namespace Havrel
