/*
 * Checks the field forms that FieldHelper::GetFields yields for event records and for the objects
 * nested in them. The first test gathers, over a long list of record types, the keys of fields
 * that have no display name, and compares them with a short list of known exceptions. The second
 * looks at one record closely: which fields come first and last, how a rule value is read, and
 * which content kind a field has.
 */
#include <gmock/gmock.h>

#include "data/live-events/DatabaseEvent.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/live-events/missions/LivingWorldLocationEvents.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/live-events/payloads/FieldHelper.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/rewards/CalendarFimbrelEvent.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "data/live-events/screens/MainHubEvent.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/live-events/shop/ShopButtonEvent.h"
#include "data/live-events/shop/ShopTabEvent.h"

namespace Havrel {
namespace {

// The fold over the comma operator runs left to right, so the keys come out in the order of the
// template arguments and, within a record, in the order of its fields.
template <class... Records>
std::vector<std::string> FieldsWithoutLabel() {
    std::vector<std::string> keys;
    const auto collect = [&](const std::vector<FieldForm>& fields) {
        for (const FieldForm& field : fields) {
            // Repeated keys are kept, so one key can appear once for each record that leaves it
            // unlabelled.
            if (field.DisplayName.empty()) keys.emplace_back(field.Key);
        }
    };
    (collect(FieldHelper::GetFields<Records>()), ...);
    return keys;
}

TEST(FieldHelper, KnowsWhatAuthorsCallEachFieldOfAnEvent) {
    const auto unlabelled = FieldsWithoutLabel<
        BaseShopTabEvent, ItemShopTabEvent, OfferShopTabEvent, ShopOverrideTabEvent, ShopButtonEvent,
        ShopButtonEventObject, ShopSectionObject, ShopSaleObject, ShopBundleObject, ShopPriceObject,
        ShopCostObject, ShopDiscountObject, ShopRefreshTimerObject, LivingWorldNotificationObject,
        CharacterUpgradeOfferEvent, CharacterUpgradeOfferObject, LivingWorldFullLocationEvent,
        LivingWorldPartialLocationEvent, LivingWorldPartialLocationEventObject, LivingWorldNodeObject,
        MissionObject, MissionEvent, GuildRaidBossEvent, GuildRaidRewardListObject, GuildRaidTierRewardObject,
        GuildRaidRewardObject, GachaEvent, GachaGroupObject, GachaCharacterObject,
        GachaGuaranteedSummonObject, BattlePassEvent, BattlePassObject, BattlePassTierObject,
        CalendarFimbrelEvent, CalendarDayObject, ResourceMultiplierEvent, ResourceGroupObject,
        QuestDefaultEvent, QuestOverrideEvent, MilestoneEvent, FriendInviteEvent, FriendInviteMilestoneObject,
        InterstitialEvent, InterstitialContentObject, MainHubEvent, MainHubOfferObject, RateAppEvent,
        RateAppTriggerObject, DatabaseEvent, DatabaseOverrideObject, RewardObject, RewardBonusObject,
        RequirementObject>();
    // ElementsAre compares order and count. A new field without a label fails here, and so does
    // labelling one of these four or moving its record within the list above.
    EXPECT_THAT(unlabelled, testing::ElementsAre("dummy", "dummy", "dummy", "databaseoverride"));
}

TEST(FieldHelper, ListsTheRulesOfARecordBeforeTheFieldsOfItsBase) {
    const auto fields = FieldHelper::GetFields<MissionEvent>(true);
    EXPECT_EQ(fields.front().DisplayName, "Unique Token ID");
    EXPECT_EQ(fields.back().DisplayName, "Duration is hours.");

    // The projection compares the key exactly as spelled, including case: this one is all lower
    // case, while eventImage below is not.
    const auto amount = std::ranges::find(fields, "entrycostamount", &FieldForm::Key);
    EXPECT_EQ(amount->Relative.Value, "none");
    // The rule "none" turns visibility and the requirement off but says nothing about enabling, so
    // Enabled stays unset, which is not the same as false.
    EXPECT_EQ(amount->Relative.Visible(), false);
    EXPECT_EQ(amount->Relative.Required(), false);
    EXPECT_EQ(amount->Relative.Enabled(), std::nullopt);
    const auto image = std::ranges::find(fields, "eventImage", &FieldForm::Key);
    EXPECT_EQ(image->Content, FieldContent::TextureLink);
}

}  // namespace
}  // namespace Havrel
