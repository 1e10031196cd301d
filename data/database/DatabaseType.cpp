/*
 * Builds the table that links the name of each design database to its record class and to the
 * functions that convert its JSON. Of fills one row per class: its two lambdas know the concrete
 * class, while callers handle only lists of BaseData pointers. All owns the rows and hands out a
 * view of them. Key and Directory derive the server's key and the cache folder from a row's Name
 * alone, so another spelling of a name changes both.
 */
#include "data/database/DatabaseType.h"

#include "data/AbilityData.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/ArmorData.h"
#include "data/BattleAiConfig.h"
#include "data/BattleConfig.h"
#include "data/BattleData.h"
#include "data/BattleItemResource.h"
#include "data/BattleRestriction.h"
#include "data/BotData.h"
#include "data/CampaignNodeProgressionData.h"
#include "data/CharacterConfig.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterGroupData.h"
#include "data/CharacterLevelStatMultiplierConfig.h"
#include "data/CharacterOriginData.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterSharedIdentityData.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTypeData.h"
#include "data/ChoiceNodeDifficultyConfig.h"
#include "data/CinematicData.h"
#include "data/ColorConfig.h"
#include "data/CurrencyRessource.h"
#include "data/DefaultStateConfig.h"
#include "data/ElementResource.h"
#include "data/EnergyResource.h"
#include "data/EventData.h"
#include "data/FeatureConfig.h"
#include "data/FeatureData.h"
#include "data/FlipBuffDebuffConfig.h"
#include "data/FormulaData.h"
#include "data/GachaConfig.h"
#include "data/GearItemRarityData.h"
#include "data/GearItemResource.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusPrioritiesConfig.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/InterstitialConfig.h"
#include "data/LeaderboardRewardRankData.h"
#include "data/LeaderboardRewardsData.h"
#include "data/LevelUpRewardData.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LocationData.h"
#include "data/LocatorConfig.h"
#include "data/MailData.h"
#include "data/MilestoneResource.h"
#include "data/MissionData.h"
#include "data/MissionRewardData.h"
#include "data/NarrativeSequenceData.h"
#include "data/ObjectiveConfig.h"
#include "data/ObjectiveRewardData.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PoolItemData.h"
#include "data/PvpBattleLayoutData.h"
#include "data/PvpConfig.h"
#include "data/PvpLeagueData.h"
#include "data/PvpSeasonalLeaderboardConfig.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/RewardBonusData.h"
#include "data/RewardConfig.h"
#include "data/ShopTabType.h"
#include "data/SocialConfig.h"
#include "data/StatusEffectConfig.h"
#include "data/StrongholdData.h"
#include "data/StrongholdShardResource.h"
#include "data/StrongholdTierUpBenefitsData.h"
#include "data/StrongholdXpResource.h"
#include "data/TagCategoryData.h"
#include "data/TargetingAsset.h"
#include "data/TechConfig.h"
#include "data/TechItemResource.h"
#include "data/TutorialData.h"
#include "data/UpsellData.h"
#include "data/XpResource.h"
#include "data/constants/AbilityTags.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

// Makes the row for class T. T must be complete here, since typeid and the conversion to BaseData
// need its definition, so a class that joins the table needs its header included above. The name
// is kept as a view and must outlive the row, as the string literals in All do.
template <class T>
DatabaseType Of(std::string_view name) {
    using List = std::vector<std::shared_ptr<const T>>;
    // The fields are filled by position: Name, Class, Read, Write. The lambdas capture nothing,
    // which lets them turn into the plain function pointers that the struct holds; with a capture
    // this would not compile. The type_info lives until the program ends, so its address can be
    // kept.
    return {name, &typeid(T),
            [](std::string_view json) {
                List list = TirroSerializerInterop::ReadJson<List>(json);
                // Each pointer is converted from T to BaseData while it is moved, in the order of
                // the list. Moving hands over the ownership without a change to the reference
                // counts and leaves only empty pointers in the list, which is then discarded.
                return DatabaseType::Records(std::move_iterator(list.begin()),
                                             std::move_iterator(list.end()));
            },
            [](const DatabaseType::Records& records) {
                List list;
                for (const auto& record : records) {
                    // The cast gives null for a record of another class, and for a null pointer;
                    // both are left out without a report. A record of a class derived from T
                    // passes. From a CharacterData, a MailData and another CharacterData, the row
                    // of CharacterData writes two entries, in that order.
                    if (auto typed = std::dynamic_pointer_cast<const T>(record))
                        list.push_back(std::move(typed));
                }
                return TirroSerializerInterop::WriteJson(list);
            }};
}

}  // namespace

// The table is built once, on the first call, and later calls return a view of the same rows, so
// pointers to rows can be kept while the program runs. The language guards the initialization of a
// local static, so several threads may make the first call at once.
std::span<const DatabaseType> DatabaseType::All() {
    // The position of a row decides which record counts when two databases hold the same uid, so
    // the rows must not be sorted or regrouped. With one uid in both CharacterData and MailData,
    // the record from CharacterData wins. A row added at the end gives way to all the others.
    static const DatabaseType types[] = {
        Of<CharacterData>("CharacterData"),
        Of<GearItemResource>("GearItemResource"),
        Of<AbilityData>("AbilityData"),
        Of<BattleData>("BattleData"),
        Of<AbilityLevelCostConfig>("AbilityLevelCostConfig"),
        Of<ArmorData>("ArmorData"),
        Of<BattleAiConfig>("BattleAiConfig"),
        Of<BattleConfig>("BattleConfig"),
        Of<BattleRestriction>("BattleRestriction"),
        Of<BattleItemResource>("BattleItemResource"),
        Of<BotData>("BotData"),
        Of<CampaignNodeProgressionData>("CampaignNodeProgressionData"),
        Of<CharacterConfig>("CharacterConfig"),
        Of<CharacterFactionData>("CharacterFactionData"),
        Of<CharacterRoleData>("CharacterRoleData"),
        Of<CharacterShardResource>("CharacterShardResource"),
        Of<CharacterSharedIdentityData>("CharacterSharedIdentityData"),
        Of<GroupBonusData>("GroupBonusData"),
        Of<CharacterLevelStatMultiplierConfig>("CharacterLevelStatMultiplierConfig"),
        Of<CharacterTagData>("CharacterTagData"),
        Of<CharacterTypeData>("CharacterTypeData"),
        Of<CharacterGroupData>("CharacterGroupData"),
        Of<CharacterOriginData>("CharacterOriginData"),
        Of<ChoiceNodeDifficultyConfig>("ChoiceNodeDifficultyConfig"),
        Of<CinematicData>("CinematicData"),
        Of<ColorConfig>("ColorConfig"),
        Of<CurrencyRessource>("CurrencyRessource"),
        Of<DefaultStateConfig>("DefaultStateConfig"),
        Of<ElementResource>("ElementResource"),
        Of<EnergyResource>("EnergyResource"),
        Of<EventData>("EventData"),
        Of<FeatureConfig>("FeatureConfig"),
        Of<FeatureData>("FeatureData"),
        Of<FormulaData>("FormulaData"),
        Of<FlipBuffDebuffConfig>("FlipBuffDebuffConfig"),
        Of<GachaConfig>("GachaConfig"),
        Of<GearItemRarityData>("GearItemRarityData"),
        Of<GuildRaidBossProgressionData>("GuildRaidBossProgressionData"),
        Of<InterstitialConfig>("InterstitialConfig"),
        Of<LeaderboardRewardsData>("LeaderboardRewardsData"),
        Of<LeaderboardRewardRankData>("LeaderboardRewardRankData"),
        Of<LevelUpRewardData>("LevelUpRewardData"),
        Of<LivingWorldConfig>("LivingWorldConfig"),
        Of<LivingWorldLocationData>("LivingWorldLocationData"),
        Of<LocationData>("LocationData"),
        Of<LocatorConfig>("LocatorConfig"),
        Of<MailData>("MailData"),
        Of<MilestoneResource>("MilestoneResource"),
        Of<MissionData>("MissionData"),
        Of<MissionRewardData>("MissionRewardData"),
        Of<NarrativeSequenceData>("NarrativeSequenceData"),
        Of<ObjectiveConfig>("ObjectiveConfig"),
        Of<ObjectiveRewardData>("ObjectiveRewardData"),
        Of<PlayerLevelConfig>("PlayerLevelConfig"),
        Of<PlayerProfileFrameData>("PlayerProfileFrameData"),
        Of<PlayerProfilePortraitData>("PlayerProfilePortraitData"),
        Of<PlayerProfileTitleData>("PlayerProfileTitleData"),
        Of<PoolItemData>("PoolItemData"),
        Of<PvpBattleLayoutData>("PvpBattleLayoutData"),
        Of<PvpConfig>("PvpConfig"),
        Of<PvpLeagueData>("PvpLeagueData"),
        Of<PvpSeasonalLeaderboardConfig>("PvpSeasonalLeaderboardConfig"),
        Of<RaidBossData>("RaidBossData"),
        Of<RaidBossPartData>("RaidBossPartData"),
        Of<RewardConfig>("RewardConfig"),
        Of<RewardBonusData>("RewardBonusData"),
        Of<ShopTabType>("ShopTabType"),
        Of<SocialConfig>("SocialConfig"),
        Of<StatusEffectConfig>("StatusEffectConfig"),
        Of<StrongholdData>("StrongholdData"),
        Of<StrongholdShardResource>("StrongholdShardResource"),
        Of<StrongholdTierUpBenefitsData>("StrongholdTierUpBenefitsData"),
        Of<StrongholdXpResource>("StrongholdXpResource"),
        Of<GroupBonusPrioritiesConfig>("GroupBonusPrioritiesConfig"),
        Of<TagCategoryData>("TagCategoryData"),
        Of<TargetingAsset>("TargetingAsset"),
        Of<TechConfig>("TechConfig"),
        Of<TechItemResource>("TechItemResource"),
        Of<TutorialData>("TutorialData"),
        Of<UpsellData>("UpsellData"),
        Of<XpResource>("XpResource")};
    return types;
}

// The limit applies to the whole key, prefix included. CharacterData becomes B_CHARACTERDATA,
// whose 15 characters fit, while CharacterLevelStatMultiplierConfig is cut to
// B_CHARACTERLEVELSTAT.
std::string DatabaseType::Key() const {
    // The cut must leave the keys distinct. LeaderboardRewardsData and LeaderboardRewardRankData
    // differ only in the last character that is kept, B_LEADERBOARDREWARDS against
    // B_LEADERBOARDREWARDR, so a limit of 19 would give both the same key. A new name has to
    // differ from the others within its first 18 characters.
    constexpr std::size_t longest = 20;
    return ("B_" + ToUpper(Name)).substr(0, longest);
}

// The folder is the decimal text of a hash over the UTF-16 form of the name. It can't be turned
// back into a name: to learn which database a folder belongs to, compare it with the Directory of
// each row. Another hash or encoding would lead to other folders, and what is already cached would
// not be found.
std::string DatabaseType::Directory() const { return std::to_string(AbilityTags::HashOf(ToUtf16(Name))); }

}  // namespace Havrel
