/*
 * Carries out summons and opens the chests of the stretch goals. `Summon` finds the banner,
 * settles the price and lets `DrawAll` pick the characters; each pull passes through the banner's
 * guarantee to `Draw`, which takes a group and then a character. The tutorial may swap some of
 * them before `Give` turns each into a recruit, shards or tokens. Guarantee counts, free pulls and
 * chest progress live in the player's `GachaState`, so they carry over from one request to the
 * next.
 */
#include "data/AbilityLevelCost.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterState.h"
#include "data/CharacterUpgradeOfferState.h"
#include "data/CurrencyRessource.h"
#include "data/GachaConfig.h"
#include "data/GachaResultPayload.h"
#include "data/GachaState.h"
#include "data/GachaStretchGoal.h"
#include "data/GachaStretchGoalReward.h"
#include "data/GachaSummonRequest.h"
#include "data/GachaSummonResponse.h"
#include "data/GachaTokenConversion.h"
#include "data/OpenGachaChestRequest.h"
#include "data/OpenGachaChestResponse.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/SaleType.h"
#include "data/ShopState.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/shop/CharacterUpgradeOfferModel.h"
#include "models/summons/GachaModel.h"
#include "models/summons/GachaRules.h"
#include "stand-in/economy/Economy.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/Commands.h"
#include "stand-in/world/Refusal.h"
#include "support/random/PickOneFromWeightedList.h"

namespace StandIn {
namespace {

using Character = std::shared_ptr<const CharacterData>;

// Granted in full even if the passive needs fewer: with 7 shards held and 10 needed, the player
// ends up with 12.
constexpr int ShardsForADuplicate = 5;

bool IsRecruited(Call& call, std::string_view characterUid) {
    const CharacterState* const state = call.Own<RosterState>().CharacterStates.FindObject(characterUid);
    return state && state->Recruited;
}

// The first character's rarity stands for the whole group, so a group must not be empty or mix
// rarities.
int RarityOf(Call& call, const GachaGroupObject& group) {
    return group.Characters.front().CharacterParameter.GetData(call.Design())->Rarity;
}

Character Draw(Call& call, const GachaEvent& banner, int leastRarity) {
    const auto group = PickOneFromWeightedList(
        banner.GachaGroups,
        [&](const GachaGroupObject& each) {
            // Groups below the least rarity weigh nothing. With rarities 3, 4 and 5 weighing 70,
            // 25 and 5, a least rarity of 4 leaves 25 against 5.
            return RarityOf(call, each) >= leastRarity ? each.GroupWeight : 0;
        },
        call.Chance());
    Require(static_cast<bool>(group), "FailedToFindData");
    const auto entry = PickOneFromWeightedList(
        group->Characters,
        [&](const GachaCharacterObject& each) {
            // The weight belongs to each character and isn't shared: two featured ones at 10 and
            // five others at 2 make 30 in total.
            return each.IsFeatured ? group->FeaturedWeight : group->CharacterWeight;
        },
        call.Chance());
    Require(static_cast<bool>(entry), "FailedToFindData");
    return entry->CharacterParameter.GetData(call.Design());
}

/// So many pulls without one of the banner's best rarity end with one.
Character DrawWithGuarantee(Call& call, const GachaEvent& banner, int leastRarity) {
    const auto& guarantee = banner.GuaranteedSummonObject;
    if (!guarantee || OrEmpty(guarantee->GuaranteedSummonId).empty()) return Draw(call, banner, leastRarity);
    int best = 0;
    for (const GachaGroupObject& group : banner.GachaGroups)
        best = std::max(best, RarityOf(call, group));
    // Counted by the guarantee's id, so banners that share the id share the count. `Draw` adds
    // nothing to this map, which keeps the reference valid.
    std::int64_t& counted =
        call.Own<GachaState>().GuaranteedSummonAmounts.GetOrAdd(*guarantee->GuaranteedSummonId);
    // With an amount of 10, nine pulls without the best rarity bring the count to 9; the tenth
    // makes it 10 and draws from the best groups.
    const Character drawn = Draw(call, banner, ++counted >= guarantee->SummonAmount ? best : leastRarity);
    // A lucky pull of the best rarity starts the count over just like a guaranteed one.
    if (drawn->Rarity == best) counted = 0;
    return drawn;
}

std::vector<Character> DrawAll(Call& call, const GachaEvent& banner, int amount) {
    auto& hadTen = call.Own<GachaState>().FirstTime10PullList;
    int owedRarity = 0;
    // The first multiple summon on a banner owes one character of a given rarity. The banner is
    // noted at once, so the next summon owes nothing.
    if (amount > 1 && banner.FirstTimeMultiSummonGuaranteed &&
        std::ranges::count(hadTen, banner.GachaID) == 0) {
        hadTen.push_back(banner.GachaID);
        owedRarity = banner.FirstTimeMultiSummonGuaranteedRarity;
    }
    std::vector<Character> drawn;
    for (int left = amount; left > 0; --left) {
        // The debt is forced on the last pull alone, if still open. With rarity 4 owed in ten
        // pulls, a 4 on the third settles it and the tenth is free; otherwise the tenth is drawn
        // from 4 upwards.
        drawn.push_back(DrawWithGuarantee(call, banner, left == 1 ? owedRarity : 0));
        if (drawn.back()->Rarity >= owedRarity) owedRarity = 0;
    }
    return drawn;
}

/// During the first tutorial, the characters that it counts on take the place of the first that were drawn.
void RigForTheTutorial(Call& call, std::vector<Character>& drawn) {
    const bool isInTutorial =
        std::ranges::any_of(call.Own<TutorialState>().SectionStates, [](const auto& section) {
            return section->TutorialUid.Uid == StaticDataUids::Tutorial::FtueMain &&
                   section->Status == TutorialActiveStatus::Started;
        });
    if (!isInTutorial) return;
    const auto config = call.Design().GetConfig<GachaConfig>();
    auto place = drawn.begin();
    for (const DataReference& character : OrEmpty(config->FtueGachaCharacters)) {
        // Characters already recruited use up no place, and those beyond the number of pulls are
        // left out. The guarantee counts still reflect what was really drawn.
        if (place != drawn.end() && !IsRecruited(call, character.Uid))
            *place++ = call.Design().Get<CharacterData>(character.Uid);
    }
}

/// The client starts the same offer by itself.
void StartUpgradeOffer(Call& call, const CharacterData& recruit) {
    const auto events = LiveEvents<CharacterUpgradeOfferEvent>(call);
    // Needs a running event, a rarity of 4 or more and a preset for this character.
    if (events.empty() || recruit.Rarity < 4 || !GetUpgradePreset(*events.front(), recruit)) return;
    const auto state = std::make_shared<CharacterUpgradeOfferState>();
    state->TriggerTimestamp = call.Now;
    auto& offers = call.Own<ShopState>().UpgradeOfferStatesByCharacter;
    if (!offers) offers.emplace();
    // An offer that already exists keeps its state and its start time.
    offers->TryAdd(*recruit.Uid, state);
}

/// To bring the character's passive to its highest level.
int ShardsNeeded(Call& call, const CharacterData& character) {
    const auto costs = call.Design().GetConfig<AbilityLevelCostConfig>();
    // The level is the number of steps already taken. With steps of 5, 10 and 20 shards, level 1
    // still needs 30. The character must have a state in the roster, as a duplicate does.
    const int level = call.Own<RosterState>().CharacterStates[*character.Uid]->PassiveAbilityLevel;
    int needed = 0;
    if (const auto* const steps = costs->AbilityCosts.FindObject(AbilityType::Passive)) {
        for (const auto& step : *steps | std::views::drop(level))
            needed += step->CharacterShardCost;
    }
    return needed;
}

/// Shards while its passive takes more of them, then tokens.
void ConvertDuplicate(Call& call, Wallet& wallet, const CharacterData& character,
                      GachaResultPayload& result) {
    for (const auto& shards : call.Design().GetAll<CharacterShardResource>()) {
        // Shards in the wallet count towards the need: with 15 needed, 12 held bring more shards,
        // while 15 held lead on to tokens.
        if (shards->Character.Uid != character.Uid ||
            wallet.Amount(*shards->Uid) >= ShardsNeeded(call, character))
            continue;
        result.CharacterShards = ShardsForADuplicate;
        return wallet.Grant(*shards->Uid, ShardsForADuplicate);
    }
    const auto config = call.Design().GetConfig<GachaConfig>();
    // The list starts with rarity 1, so rarity 3 is at index 2. A rarity outside the list makes
    // `at` throw.
    const auto& tokens =
        config->GachaRarityTokenConversionList.at(static_cast<std::size_t>(character.Rarity - 1));
    // Whatever isn't the elite token is reported as basic.
    const bool areElite =
        tokens->Resource.Uid == PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_EliteToken);
    (areElite ? result.EliteTokens : result.BasicTokens) = tokens->Amount;
    wallet.Grant(tokens->Resource.Uid, tokens->Amount);
}

std::shared_ptr<GachaResultPayload> Give(Call& call, GachaSummonResponse& response, Wallet& wallet,
                                         const CharacterData& character) {
    const auto result = std::make_shared<GachaResultPayload>();
    result->CharacterUid = *character.Uid;
    // Must be asked before `Recruit`, or a new character would pass for a duplicate.
    result->NewRecruit = !IsRecruited(call, *character.Uid);
    if (result->NewRecruit) {
        Recruit(call, response, *character.Uid);
        StartUpgradeOffer(call, character);
    } else {
        ConvertDuplicate(call, wallet, character, *result);
    }
    return result;
}

void Summon(Call& call, const GachaSummonRequest& request, GachaSummonResponse& response) {
    const auto banners = LiveEvents<GachaEvent>(call);
    const auto found = std::ranges::find(banners, request.GachaId, &GachaEvent::GachaID);
    Require(found != banners.end(), "FailedToFindGacha");
    Require(request.Amount == 1 || request.Amount == GachaUtil::MultiSummonValue, "InvalidState");
    const GachaEvent& banner = **found;

    GachaState& state = call.Own<GachaState>();
    // Worked out before the time of a free pull is noted below, since the state takes part in the
    // decision.
    const auto price = GachaUtil::GetGachaPrice(banner, request.Amount, state, call.Own<ResourceState>(),
                                                call.Design(), call.Now);
    Wallet wallet(call, response);
    if (price.IsFreePull) {
        state.FreeGachaPullsTimestamps.Set(banner.GachaID, call.Now);
    } else {
        wallet.Spend(*price.Currency->Uid, price.Amount);
    }

    std::vector<Character> drawn = DrawAll(call, banner, request.Amount);
    RigForTheTutorial(call, drawn);
    // Given one after the other, so a new character drawn twice in one summon is a recruit first
    // and a duplicate the second time.
    for (const Character& character : drawn)
        response.PulledCharacters.push_back(Give(call, response, wallet, *character));
    ReportProgress(call, response, ObjectiveActionType::Purchase, request.Amount,
                   {Fact(ObjectiveParameterType::Purchase, SaleType::Recruitment)});
    wallet.Grant(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::RecruitmentPoints), request.Amount);
    state.NbGachaOpened += request.Amount;
    if (banner.IsUsedForStretchGoal) state.NbTotalGachaOpened += request.Amount;
    // Both snapshots come last, to include the recruits and counts of this summon.
    response.RosterState = Snapshot<RosterState>(call);
    response.GachaState = Snapshot<GachaState>(call);
}

void OpenChest(Call& call, const OpenGachaChestRequest&, OpenGachaChestResponse& response) {
    GachaState& state = call.Own<GachaState>();
    GachaModel goals(call.Design());
    goals.ApplyStateData(state);
    Require(goals.CanOpenGachaChest(), "InvalidState");
    Wallet wallet(call, response);
    // The index moves on after use: at 2, the rewards of goal 2 are granted and 3 is stored for
    // the next chest.
    for (const Reward& reward :
         goals.StretchGoals().at(static_cast<std::size_t>(state.NextStretchGoalIndex++)).Rewards)
        wallet.Grant(*reward.Resource->Uid, reward.Amount);
    response.GachaState = Snapshot<GachaState>(call);
}

}  // namespace

void AddSummonCommands(Commands& commands) {
    commands.Add(Summon);
    commands.Add(OpenChest);
}

}  // namespace StandIn
