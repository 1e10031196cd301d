/*
 * Checks the project's own content as a whole, through the one shared SampleContent: that it reads
 * without problems, has its texts, and has the records whose uids the pseudo enums list. The
 * checks don't stop at a failure, so one run names all that is missing.
 */
#include <gmock/gmock.h>

#include "data/pseudo-enums/PseudoEnums.h"
#include "tests/content/reader/kit/SampleContent.h"

namespace Havrel {
namespace {

TEST(SampleContent, IsReadWithoutProblems) {
    for (const std::string& problem : SampleContent().Problems())
        ADD_FAILURE() << problem;
}

TEST(SampleContent, HasATextForEveryKey) {
    for (const auto& key : SampleContent().MentionedTexts())
        EXPECT_TRUE(SampleContent().Texts().Contains(key.Name)) << key.Place << ": " << key.Name;
}

template <class... Enums>
void ExpectRecordsOf() {
    // Generic, so that the Uids of different enums needn't have the same type.
    const auto expect = [](const auto& uids) {
        for (const std::string_view uid : uids)
            EXPECT_TRUE(SampleContent().Design().All().Contains(uid)) << uid;
    };
    (expect(PseudoEnums::Described<Enums>::Uids), ...);
}

TEST(SampleContent, HasEveryRecordThatTheCodeNames) {
    using namespace PseudoEnums;
    ExpectRecordsOf<PseudoEnums::CurrencyType, ElementType, Energy, Faction, Feature, GearItemRarity,
                    Location, Milestone, RaidBoss, ShopTab>();
}

}  // namespace
}  // namespace Havrel
