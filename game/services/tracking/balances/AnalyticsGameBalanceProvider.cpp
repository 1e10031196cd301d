/*
 * Keeps a copy of the player's holdings in the shape that events need. `InitializeAllBalances`
 * fills three dictionaries and must run first, since a resource that it has not entered is neither
 * reported nor updated. `_fixed` is keyed by event name, `_gears` and `_shards` by uid, so a uid
 * has to pass through the name tables before it can reach `_fixed`. After that
 * `UpdateBalanceChanges` rewrites single entries, and `GetBalances` reads them without asking the
 * model again.
 */
#include "game/services/tracking/balances/AnalyticsGameBalanceProvider.h"

#include <algorithm>
#include <limits>

#include "data/CharacterShardResource.h"
#include "data/GearItemResource.h"
#include "data/XpResource.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/tracking/channel/FriendlyName.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using enum Tracked::ResourceClass;
using Currency = PseudoEnums::CurrencyType;
using Element = PseudoEnums::ElementType;
using Usage = Tracked::ResourceUsageType;

// `Id` is both the name in events and the key in `_fixed`, `Uid` is what the resource model is
// asked for, and an empty `Metadata` gives a balance without tags.
struct FixedBalance {
    std::string_view Id;
    std::string_view Uid;
    Tracked::ResourceClass Class;
    std::string_view Metadata = {};
};

constexpr std::string_view Uid(auto member) { return PseudoEnumConverter::GetUid(member); }

constexpr std::string_view CapsulePiece = "gacha_capsule_piece";
// More than a tag: `AddFixedBalances` tests for this value to decide that an amount is looked up
// by size.
constexpr std::string_view Experience = "xp_resources";
constexpr std::string_view Elements = "element_resources";

constexpr FixedBalance FixedBalances[] = {
    {"credits", Uid(Currency::SC_Credits), SoftCurrency},
    {"energy_campaign", Uid(PseudoEnums::Energy::Energy_Campaign), Consumable},
    {"energy_pvp_casual", Uid(PseudoEnums::Energy::Energy_PvP), Consumable},
    {"energy_guild", Uid(Currency::GuildEnergy), Consumable},
    {"energy_scanner", Uid(PseudoEnums::Energy::Energy_Scanner), Consumable},
    {"character_xp", Uid(PseudoEnums::Milestone::XP_Player), Durable},
    {"battlepass_points", Uid(PseudoEnums::Milestone::BattlePass_Points), Durable},
    {"gacha_capsule_piece_basic", Uid(Currency::GachaCapsulePiece_Basic), SoftCurrency, CapsulePiece},
    {"gacha_capsule_piece_hero", Uid(Currency::GachaCapsulePiece_Hero), SoftCurrency, CapsulePiece},
    {"gacha_capsule_piece_premium", Uid(Currency::GachaCapsulePiece_Premium), SoftCurrency, CapsulePiece},
    {"gacha_capsule_piece_villain", Uid(Currency::GachaCapsulePiece_Villain), SoftCurrency, CapsulePiece},
    {"gems", Uid(Currency::HC_Gems), HardCurrency},
    {"basic_tokens", Uid(Currency::SC_BasicToken), SoftCurrency},
    {"elite_tokens", Uid(Currency::SC_EliteToken), SoftCurrency},
    {"guild_coins", Uid(Currency::SC_Guild), SoftCurrency},
    {"pvp_coins_casual", Uid(Currency::SC_PvP), SoftCurrency},
    {"character_xp_small", "t3v459au", Consumable, Experience},
    {"character_xp_medium", "wcu3x88a", Consumable, Experience},
    {"character_xp_large", "0fvs1ggn", Consumable, Experience},
    {"character_xp_xlarge", "0qqs8qtk", Consumable, Experience},
    {"cau_special_r1", Uid(Element::CAU_Special_R1), Consumable, Elements},
    {"cau_special_r2", Uid(Element::CAU_Special_R2), Consumable, Elements},
    {"cau_special_r3", Uid(Element::CAU_Special_R3), Consumable, Elements},
    {"cau_special_r4", Uid(Element::CAU_Special_R4), Consumable, Elements},
};

/// Resources that are reported under a name, but have no balance of their own.
constexpr std::pair<std::string_view, std::string_view> OtherNames[] = {
    // The collector's reports count the refill item as energy.
    {Uid(Currency::EnergyRefill_Campaign), "energy_campaign"},
    {Uid(PseudoEnums::Milestone::OLD_VillainRep_DO_NOT_USE), "old_villain_reputation"},
};

// An empty result means that neither table has the uid. The views point to constants, so they stay
// valid after the call.
std::string_view FixedNameOf(std::string_view uid) {
    for (const FixedBalance& balance : FixedBalances) {
        if (balance.Uid == uid) return balance.Id;
    }
    for (const auto& [other, name] : OtherNames) {
        if (other == uid) return name;
    }
    return {};
}

// Gives the first match, or an empty string, which `GetResourceName` takes as the sign to move on
// from gear to shards.
std::string NameAmong(const auto& records, std::string_view uid) {
    const auto found =
        std::ranges::find_if(records, [&](const auto& record) { return UidOf(*record) == uid; });
    return found == records.end() ? std::string() : FriendlyNameOf(*found);
}

// Both ends have the same magnitude: 3,000,000,000 becomes 2,147,483,647 and -3,000,000,000
// becomes -2,147,483,647. Leaving out the lowest 32-bit value lets `UpdateBalanceChanges` negate a
// result without overflow.
std::int32_t Saturate(std::int64_t amount) {
    using Limits = std::numeric_limits<std::int32_t>;
    return static_cast<std::int32_t>(std::clamp<std::int64_t>(amount, -Limits::max(), Limits::max()));
}

// The class decides the usage: `Durable` gives `Immediate`, the other classes give `Deferrable`.
Tracked::ResourceBalance BalanceOf(std::string_view id, Tracked::ResourceClass kind,
                                   std::string_view metadata, std::int64_t amount) {
    std::vector<std::string> tags;
    if (!metadata.empty()) tags.emplace_back(metadata);
    return {{ToLower(id), kind, kind == Durable ? Usage::Immediate : Usage::Deferrable, std::move(tags)},
            Saturate(amount)};
}

/// Experience items are known by the size in their names.
std::int64_t ExperienceAmount(const ResourceModel& resources, std::string_view id) {
    // "xlarge" must stand before "large", which it contains. The first word found in a name wins,
    // so in the other order an item named with "xlarge" would be taken for "large".
    static constexpr std::array<std::string_view, 4> sizes{"small", "medium", "xlarge", "large"};
    // What follows the last underscore: `character_xp_xlarge` gives `xlarge`.
    const std::string_view wanted = id.substr(id.rfind('_') + 1);
    std::int64_t found = 0;
    for (const auto& [item, amount] : resources.GetAllResourceAmounts<XpResource>()) {
        const std::string name = FriendlyNameOf(item);
        const auto size =
            std::ranges::find_if(sizes, [&](auto word) { return ContainsIgnoreCase(name, word); });
        // Should several items match, the last one's amount stands; with no match the result is 0.
        if (size != sizes.end() && *size == wanted) found = amount;
    }
    return found;
}

}  // namespace

void AnalyticsGameBalanceProvider::InitializeAllBalances() {
    AddFixedBalances();
    for (const auto& gear : _database->GetAll<GearItemResource>()) {
        _gears.Set(UidOf(*gear), BalanceOf(FriendlyNameOf(gear), Consumable, "gear_resources",
                                           _resources->GetResourceAmount(UidOf(*gear))));
    }
    AddShardBalances();
}

void AnalyticsGameBalanceProvider::AddFixedBalances() {
    for (const auto& [id, uid, kind, metadata] : FixedBalances) {
        const std::int64_t amount =
            metadata == Experience ? ExperienceAmount(*_resources, id) : _resources->GetResourceAmount(uid);
        _fixed.Set(id, BalanceOf(id, kind, metadata, amount));
    }
}

void AnalyticsGameBalanceProvider::AddShardBalances() {
    for (const auto& [uid, character] : _roster->CharacterModels()) {
        // Characters that cannot be owned are passed over in silence. An ownable one without shard
        // data is logged and left out, and the loop goes on.
        if (!character->Data()->IsPlayerOwnable()) continue;
        if (const auto& shard = character->CharacterShardResource) {
            _shards.Set(UidOf(*shard), BalanceOf(FriendlyNameOf(shard), Consumable, "character_shards",
                                                 character->NbCharacterShards));
        } else {
            HvLogger::LogError("DI2 No shard data for character model: " + character->Data()->FriendlyName());
        }
    }
}

Tracked::GameBalances AnalyticsGameBalanceProvider::GetBalances() {
    Tracked::GameBalances held{.BalanceUUID = _gameBalanceUuid};
    const auto add = [&](const Balances& balances) {
        for (const auto& [uid, balance] : balances) {
            if (balance.Balance > 0) held.AllBalances.push_back(balance);
        }
    };
    add(_fixed);
    // `std::exchange` reads the flag and clears it in one step, so gears asked for once do not
    // turn up in the following report.
    if (std::exchange(IncludeGearsInAllBalance, false)) add(_gears);
    return held;
}

std::vector<Tracked::BalanceChange> AnalyticsGameBalanceProvider::UpdateBalanceChanges(
    const AmountsByUid& deltas) {
    std::vector<Tracked::BalanceChange> changes;
    for (const auto& [uid, wideDelta] : deltas) {
        // The lookup comes before the test for 0, so an unknown uid is logged even when its amount
        // has not changed. Neither case yields an entry.
        Tracked::ResourceBalance* const stored = GetResourceBalanceFromKey(uid);
        const std::int32_t delta = Saturate(wideDelta);
        if (!stored || delta == 0) continue;
        // The new balance is read from the model, not summed from the delta. With a delta of -5
        // and 20 left in the model, the entry says 5 spent, 0 gained and 20 held.
        stored->Balance = Saturate(_resources->GetResourceAmount(uid));
        changes.push_back({stored->Resource, std::max(-delta, 0), std::max(delta, 0), stored->Balance});
    }
    return changes;
}

std::string AnalyticsGameBalanceProvider::GetResourceName(std::string_view uid) const {
    if (const std::string_view name = FixedNameOf(uid); !name.empty()) return std::string(name);
    const std::string gear = NameAmong(_database->GetAll<GearItemResource>(), uid);
    return gear.empty() ? NameAmong(_database->GetAll<CharacterShardResource>(), uid) : gear;
}

// Returns a pointer into the dictionaries, so the caller's write changes the stored balance. A uid
// with no fixed name gives an empty key, which no row uses, and the search moves on to shards and
// gears by uid. A name without a row, such as `old_villain_reputation`, moves on in the same way.
Tracked::ResourceBalance* AnalyticsGameBalanceProvider::GetResourceBalanceFromKey(std::string_view uid) {
    if (auto* const balance = _fixed.Find(FixedNameOf(uid))) return balance;
    for (Balances* const balances : {&_shards, &_gears}) {
        if (auto* const balance = balances->Find(uid)) return balance;
    }
    HvLogger::LogWarning("Could not find matching resource for uid " + std::string(uid) +
                         ", canceling item action event.");
    return nullptr;
}

}  // namespace Havrel
