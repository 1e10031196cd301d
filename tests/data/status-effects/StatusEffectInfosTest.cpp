/*
 * Checks how a list of tag hashes leads to the texts of a status effect. The lookup walks the tags
 * until one has an entry in the config, and its result is then passed on, with the same tags, to
 * choose between the buff and debuff texts. Problems are reported and not thrown, so the reports
 * are taken after each group of lookups.
 */
#include <gmock/gmock.h>

#include "data/StatusEffectConfig.h"
#include "data/StatusEffectsInfo.h"
#include "data/constants/AbilityTags.h"
#include "data/status-effects/StatusEffectInfos.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(StatusEffectInfos, ComeFromTheFirstTagThatIsKnown) {
    auto stun = std::make_shared<StatusEffectsInfo>();
    stun->BuffTitleLocKey = "BUFF";
    stun->DebuffTitleLocKey = "DEBUFF";
    stun->DebuffDescriptionLocKey = "WORSE";
    StatusEffectConfig config;
    config.StatusEffectsMap = {{"Stun", stun}};
    // NegativeHash is passed over silently, 12345 is passed over with a report, and StunHash ends
    // the search.
    const std::int32_t bad[] = {AbilityTags::NegativeHash, 12345, AbilityTags::StunHash};
    const std::int32_t both[] = {AbilityTags::NegativeHash, AbilityTags::PositiveHash, AbilityTags::StunHash};
    const std::int32_t unknown[] = {AbilityTags::TauntHash};

    RecordedReports reports;
    const auto found = GetStatusEffectInfoWithTag(config, bad, "StunEffect", "Bash");
    EXPECT_EQ(found.Info, stun.get());
    EXPECT_EQ(found.Tag, AbilityTags::StunHash);
    EXPECT_THAT(reports.Take(), ElementsAre("Unexpected tag hash: [EffectType: StunEffect Ability:Bash]"));
    EXPECT_EQ(GetTitleAndDescription(found, bad).TitleKey, "DEBUFF");
    EXPECT_EQ(GetTitleAndDescription(found, bad).DescriptionKey, "WORSE");
    // The same effect takes its buff title as soon as PositiveHash is among the tags, even with
    // NegativeHash before it.
    EXPECT_EQ(GetTitleAndDescription(found, both).TitleKey, "BUFF");

    // The taunt tag has no entry in the map, so the search runs out and reports one failure for
    // the whole list.
    EXPECT_FALSE(GetStatusEffectInfoWithTag(config, unknown, "TauntEffect", "Roar").IsValid());
    EXPECT_THAT(
        reports.Take(),
        ElementsAre("Failed to find status info for any tags: [EffectType: TauntEffect Ability:Roar]"));
    // An empty list also finds nothing, but it isn't worth a report.
    EXPECT_FALSE(GetStatusEffectInfoWithTag(config, {}, "", "").IsValid());
    EXPECT_THAT(reports.Take(), IsEmpty());
}

}  // namespace
}  // namespace Havrel
