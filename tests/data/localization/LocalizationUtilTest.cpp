#include <gtest/gtest.h>

#include "data/localization/ILocalizationAccessor.h"
#include "data/localization/LocalizationUtil.h"

namespace Havrel {
namespace {

class OneText final : public ILocalizationAccessor {
    std::optional<std::string> Find(std::string_view key) const override {
        return key == "IDS_HERO" ? std::optional("Hero") : std::nullopt;
    }
};

TEST(LocalizationUtil, ShowsTheKeyOfAMissingText) {
    const LocalizedText early("IDS_HERO"), late("IDS_HERO");
    EXPECT_EQ(early.Get(), "[IDS_HERO]");
    LocalizationUtil::SetAccessor(std::make_shared<OneText>());
    EXPECT_EQ(LocalizationUtil::Localize("IDS_HERO"), "Hero");
    EXPECT_EQ(LocalizationUtil::Localize("IDS_VILLAIN"), "[IDS_VILLAIN]");
    EXPECT_EQ(late.Get(), "Hero");
    EXPECT_EQ(early.Get(), "[IDS_HERO]");
    LocalizationUtil::SetAccessor(nullptr);
}

}  // namespace
}  // namespace Havrel
