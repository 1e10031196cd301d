/*
 * Sorts resources into tooltip kinds and builds the icon, name and usage keys for those kinds.
 * TooltipItemOf tries a special case for shard currencies, then the resource's class, then its
 * uid. MakeItemTooltipAssets expands a compact table into the assets that are looked up by kind.
 * The last two functions compose strings with "loc:" keys for dynamic texts.
 */
#include "game/shell/tooltips/items/ItemKinds.h"

#include <fmt/core.h>

#include "data/BattleItemResource.h"
#include "data/CharacterShardResource.h"
#include "data/CurrencyRessource.h"
#include "data/ElementResource.h"
#include "data/EnergyResource.h"
#include "data/GearItemResource.h"
#include "data/MilestoneResource.h"
#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/SpriteDataRef.h"
#include "data/XpResource.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"

namespace Havrel {

namespace {

using enum TooltipItem;

// Pairs the uid of a pseudo-enum member with a kind at compile time, so ByUid can be constexpr.
template <class Enum>
constexpr std::pair<std::string_view, TooltipItem> Named(Enum member, TooltipItem item) {
    return {PseudoEnumConverter::GetUid(member), item};
}

using PseudoEnums::CurrencyType;
// For resources whose class doesn't settle the kind, such as currencies: several kinds share one
// class and differ by uid.
constexpr std::pair<std::string_view, TooltipItem> ByUid[] = {
    Named(PseudoEnums::Energy::Energy_Campaign, LivingWorldEnergy),
    Named(PseudoEnums::Energy::Energy_PvP, PvpEnergy),
    Named(CurrencyType::GuildEnergy, GuildEnergy),
    Named(CurrencyType::HC_Gems, Gems),
    Named(CurrencyType::SC_Credits, Coins),
    Named(CurrencyType::SC_Guild, GuildCredits),
    Named(CurrencyType::SC_PvP, PvpCredits),
    Named(CurrencyType::SC_BasicToken, CharacterTokens),
    Named(CurrencyType::SC_EliteToken, SuperCharacterTokens),
    Named(PseudoEnums::Milestone::BattlePass_Points, Reputation),
    Named(PseudoEnums::Milestone::XP_Player, PlayerXp)};

// Holds pointers because type_info can't be copied. The objects that typeid refers to last until
// the program ends, so the pointers stay valid.
const std::pair<const std::type_info*, TooltipItem> ByClass[] = {
    {&typeid(BattleItemResource), BattleItem},
    {&typeid(CharacterShardResource), CharacterShards},
    {&typeid(ElementResource), Elements},
    {&typeid(GearItemResource), Gear},
    {&typeid(XpResource), Metatopes},
    {&typeid(PlayerProfileFrameData), PlayerProfileFrame},
    {&typeid(PlayerProfilePortraitData), PlayerProfilePortrait},
    {&typeid(PlayerProfileTitleData), PlayerProfileTitle}};

// One row of the table below. `Key` is the middle part of two localization keys, and `Icon` is a
// file name without its extension.
struct Kind {
    TooltipItem Item;
    std::string_view Key;
    std::string_view Icon;
};

// Each kind that TooltipItemOf can return has a row here. A new kind needs one too, or the assets
// will hold no entry for it.
constexpr Kind KnownKinds[] = {{Coins, "COINS", "credits"},
                               {LivingWorldEnergy, "ENERGY", "energy"},
                               {GuildEnergy, "GUILDENERGY", "guild-energy"},
                               {PvpEnergy, "PVPENERGY", "arena-energy"},
                               {Gems, "GEMS", "gems"},
                               {Gear, "GEAR", "gloves"},
                               {Elements, "ELEMENTS", "element-basic"},
                               {Metatopes, "TONICS", "tonic-small"},
                               {CharacterShards, "CHARSHARD", "shard"},
                               {RecruitementShards, "PIECES", "basic-piece"},
                               {BattleItem, "BATTLEITEM", "field-kit"},
                               {PlayerXp, "PLAYERXP", "player-xp"},
                               {Reputation, "PASSPOINTS", "pass-points"},
                               {GuildCredits, "GUILDCREDITS", "guild-marks"},
                               {ChallengeTokens, "CHALLENGE", "recruitment-points"},
                               {PvpCredits, "PVPCREDITS", "arena-medals"},
                               {CharacterTokens, "TOKENS", "basic-token"},
                               {SuperCharacterTokens, "ELITETOKENS", "elite-token"},
                               {PlayerProfileFrame, "FRAME", "frame-plain"},
                               {PlayerProfilePortrait, "PORTRAIT", "faction-hero"},
                               {PlayerProfileTitle, "TITLE", "title"}};

// For "gems" the Guid becomes "icons/gems" and the asset name "gems", with the extension kept
// apart.
std::shared_ptr<const SpriteDataRef> IconNamed(std::string_view name) {
    const auto icon = std::make_shared<SpriteDataRef>();
    icon->Guid = fmt::format("icons/{}", name);
    icon->AssetName = name;
    icon->Extension = ".png";
    icon->BundleName = "icons";
    return icon;
}

}  // namespace

std::optional<TooltipItem> TooltipItemOf(const ResourceData& resource) {
    const auto* const currency = RecordCast<CurrencyRessource>(&resource);
    // Guild energy is kept out of the shard case below, so that it goes on to ByUid and gets its
    // own kind even if its currency is defined as a shard.
    const bool isGuildEnergy = UidOf(resource) == PseudoEnumConverter::GetUid(CurrencyType::GuildEnergy);
    // This has to come before the tables: a shard currency is known by its definition, not by a
    // uid listed there.
    if (currency && currency->DefinedType == CurrencyDefinition::GachaShard && !isGuildEnergy)
        return RecruitementShards;
    for (const auto& [type, item] : ByClass) {
        // Compares the exact dynamic type, so a class derived from a listed one doesn't match and
        // falls through to the uids.
        if (*type == typeid(resource)) return item;
    }
    for (const auto& [uid, item] : ByUid) {
        if (uid == UidOf(resource)) return item;
    }
    return std::nullopt;
}

std::shared_ptr<const ItemTooltipAssets> MakeItemTooltipAssets() {
    const auto assets = std::make_shared<ItemTooltipAssets>();
    for (const Kind& kind : KnownKinds) {
        // Gems, for example, gets the title key IDS_ITEM_TOOL_GEMS_TITLE and a usage list with the
        // single key IDS_ITEM_TOOL_GEMS_DESC.
        assets->Tooltips.Set(kind.Item, {IconNamed(kind.Icon),
                                         fmt::format("IDS_ITEM_TOOL_{}_TITLE", kind.Key),
                                         {fmt::format("IDS_ITEM_TOOL_{}_DESC", kind.Key)}});
    }
    return assets;
}

// Keys A and B give "loc:A", a space, a line break and "loc:B". The separator is written once
// there is text before it, so a single key has none. No keys give an empty string, for which
// ItemTooltipPanelBasic hides its usage line.
std::string UsageText(std::span<const std::string> keys) {
    std::string text;
    for (const std::string& key : keys)
        text += fmt::format("{}loc:{}", text.empty() ? "" : " \n", key);
    return text;
}

// Joins two keys with a space, the character's name and then the plural word for shards, so both
// parts are left to localization.
std::string ShardsName(std::string_view characterNameKey) {
    return fmt::format("loc:{} loc:IDS_ITEM_TOOL_CHARSHARD_PLURAL_TITLE", characterNameKey);
}

}  // namespace Havrel
