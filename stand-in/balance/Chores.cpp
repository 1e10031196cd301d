#include "stand-in/balance/Chores.h"

#include <algorithm>

#include "backend/values/WireEncoding.h"
#include "content/reader/GameContent.h"
#include "data/BattlePassClaimRewardRequest.h"
#include "data/BattlePassCompleteTrialRequest.h"
#include "data/BattlePassEventState.h"
#include "data/CharacterAbilityUpgradeRequest.h"
#include "data/CharacterConfig.h"
#include "data/CharacterGearEquipAllRequest.h"
#include "data/CharacterGearTierUpRequest.h"
#include "data/CharacterState.h"
#include "data/CharacterTrainRequest.h"
#include "data/ClaimAllDailyLoginCalendarRewardsRequest.h"
#include "data/CostCurveType.h"
#include "data/CurrencyRessource.h"
#include "data/DefaultStateConfig.h"
#include "data/EventsState.h"
#include "data/GachaState.h"
#include "data/GachaSummonRequest.h"
#include "data/IntCurve.h"
#include "data/LivingWorldClaimProgressionGoalRequest.h"
#include "data/MilestoneClaimAllRequest.h"
#include "data/ObjectiveState.h"
#include "data/OpenGachaChestRequest.h"
#include "data/PlayerLevelUpRequest.h"
#include "data/PublicPlayerState.h"
#include "data/QuestClaimRequest.h"
#include "data/QuestsState.h"
#include "data/RefillEnergyRequest.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/ShopBuyOfferRequest.h"
#include "data/ShopOfferState.h"
#include "data/ShopRefreshTabRequest.h"
#include "data/ShopState.h"
#include "data/ShopStateRequest.h"
#include "data/XpResource.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/shop/ShopOffers.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "models/shop/catalog/ShopSectionData.h"
#include "models/shop/catalog/ShopTabData.h"
#include "models/summons/GachaRules.h"
#include "stand-in/balance/Campaign.h"
#include "stand-in/economy/Economy.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/Wallet.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

constexpr std::string_view Credits = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_Credits);

/// With the smallest tonics that bring each of the team a level further.
std::vector<CharacterTrainRequest> PlanTraining(Call& call) {
    const IDatabaseService& design = call.Design();
    const auto& steps = design.GetConfig<CharacterConfig>()->CostCurves[CostCurveType::TrainXp]->Curve;
    // A copy, from which planned tonics and credits are taken, so that two heroes don't count on
    // the same ones. The account changes only when the requests are sent.
    auto purse = call.Own<ResourceState>().Resources;
    std::vector<CharacterTrainRequest> plan;
    for (const DataReference& hero : design.GetConfig<DefaultStateConfig>()->TeamCharacters) {
        const CharacterState& state = *call.Own<RosterState>().CharacterStates[hero.Uid];
        // The first step leads from level 1 to 2, so with 50 steps a hero at 50 still has one and
        // at 51 has none. A hero who has reached the player's level waits for him.
        if (state.Level >= PlayerLevel(call) || state.Level > std::ssize(steps)) continue;
        std::int64_t needed = steps[state.Level - 1] - state.XpForNextLevel;
        CharacterTrainRequest training;
        training.CharacterUid = hero.Uid;
        for (const auto& tonic : design.GetAll<XpResource>()) {
            std::int64_t& held = purse.GetOrAdd(*tonic->Uid);
            std::int64_t& credits = purse.GetOrAdd(Credits);
            // The least of what is held, what the credits pay for and what is needed, rounded up:
            // for 250 points with tonics of 100 that is (250 + 99) / 100 = 3. This leaves needed
            // at -50, which the inner max turns into 0, so no later tonic is taken. The other max
            // prevents a division by zero for a tonic without a cost.
            const std::int64_t taken =
                std::min({held, credits / std::max(tonic->SoftCashCost, 1),
                          (std::max<std::int64_t>(needed, 0) + tonic->Points - 1) / tonic->Points});
            if (taken == 0) continue;
            held -= taken;
            credits -= taken * tonic->SoftCashCost;
            needed -= taken * tonic->Points;
            training.XpAmounts.Set(*tonic->Uid, taken);
        }
        // Tonics that fall short of the level are given too, and the next plan subtracts the
        // points gained.
        if (!training.XpAmounts.empty()) plan.push_back(std::move(training));
    }
    return plan;
}

}  // namespace

void Chores::BeginEvening() {
    Run([&](Call& call) {
        for (const auto& bringUpToDate : _world.Commands.BeforePlayerState)
            bringUpToDate(call);
    });
    RefillEnergyRequest refill;
    for (const std::string_view energy : PseudoEnums::Described<PseudoEnums::Energy>::Uids)
        refill.EnergiesToRefill.emplace_back(energy);
    Send(refill);
    Send(ClaimAllDailyLoginCalendarRewardsRequest());

    // Sent before the tabs are read, so that the restocking goes by the shop as this request
    // leaves it.
    Send(ShopStateRequest());
    const auto tabs = Run([](Call& call) { return ShopTabs(call); });
    for (const auto& tab : tabs) {
        ShopRefreshTabRequest restock;
        restock.TabId = tab->Id;
        restock.EventTrackingId = tab->LastEventTrackingId;
        if (tab->IsRefreshable()) Send(restock);
    }
}

void Chores::TakeAll() {
    TakeQuests();
    Send(MilestoneClaimAllRequest());
    TakePass();
    TakeGoalsOfChapters();
    Send(OpenGachaChestRequest());

    PlayerLevelUpRequest levelUp;
    // The level is read again for each request: from 4 he asks for 5, then for 6, until one is
    // refused.
    do {
        levelUp.NextLevel =
            Run([](Call& call) { return call.Own<PublicPlayerState>().LastClaimedLevelIndex + 1; });
    } while (Send(levelUp));
}

// Takes the request through its wire form and Answer, where the general template hands the object
// to CarryOut. Only a Refusal becomes false; any other exception passes on to the caller. The
// command has to be a registered one.
bool Chores::Send(std::string_view command, std::string_view json) {
    try {
        Run([&](Call& call) {
            _world.Commands.Find(command)->Answer(call,
                                                  {{"data", ToValue(CutIntoWireTexts(json), Dialect::Wire)}});
        });
        return true;
    } catch (const Refusal&) {
        return false;
    }
}

void Chores::TakeQuests() {
    // Lists first and claims afterwards, as a claim may change the very states that are walked
    // here.
    const auto findDone = [](Call& call) {
        std::vector<std::string> done;
        for (const auto& [id, quest] : call.Own<QuestsState>().QuestStates) {
            if (std::ranges::count(quest->ThresholdStates, ObjectiveStateType::Claimable) > 0)
                done.push_back(id);
        }
        return done;
    };
    // Some quests count others.
    bool hasTaken = true;
    // One accepted claim is enough for another round. A round without any ends the loop, so a
    // claim that is refused each time can't keep it going.
    while (std::exchange(hasTaken, false)) {
        for (const std::string& id : Run(findDone)) {
            QuestClaimRequest claim;
            claim.QuestUid = id;
            hasTaken |= Send(claim);
        }
    }
}

void Chores::TakePass() {
    // Without an active season or a state for it the list is empty, and TakePass sends nothing.
    const auto tiers = Run([](Call& call) {
        std::vector<int> claimable;
        const EventsState& events = call.Own<EventsState>();
        const auto season =
            BattlePassUtil::GetActiveBattlePassEvent(LiveEvents<BattlePassEvent>(call), events);
        if (!season || !events.BattlePassEventState) return claimable;
        const BattlePassStanding pass{
            season, events.BattlePassEventState,
            call.Own<ResourceState>().Resources.TryGet(BattlePassUtil::PointsUid).value_or(0)};
        for (int tier = 0; tier < pass.TierCount(); ++tier) {
            if (pass.IsTierClaimable(tier)) claimable.push_back(tier);
        }
        return claimable;
    });
    for (const int tier : tiers) {
        BattlePassClaimRewardRequest claim;
        claim.FactionUid = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero);
        claim.TierIndex = tier;
        Send(claim);
    }
    if (!tiers.empty()) Send(BattlePassCompleteTrialRequest());
}

void Chores::TakeGoalsOfChapters() {
    std::string last;
    for (const CampaignMission& mission : CampaignMissions(_world.Content->Design())) {
        // exchange gives back the node before, so neighbouring missions of one node lead to a
        // single claim: the nodes A, A, B give one for A and one for B.
        if (std::exchange(last, mission.NodeUid) == mission.NodeUid) continue;
        LivingWorldClaimProgressionGoalRequest claim;
        claim.LocationUid = mission.LocationUid;
        claim.NodeUid = mission.NodeUid;
        Send(claim);
    }
}

void Chores::SpendAll() {
    // A success leads back to the team, since it may have brought what a training or a piece
    // lacked. Buy has its turn only when Summon gained nothing, and the end comes when neither
    // did.
    do {
        while (ImproveTeam()) {
        }
    } while (Summon() || Buy());
}

/// A level or a piece for each in turn, so that none is left behind.
bool Chores::ImproveTeam() {
    bool hasGained = false;
    // Unlike ||, |= doesn't stop at a success, so the remaining requests are still sent.
    for (const CharacterTrainRequest& training : Run(PlanTraining))
        hasGained |= Send(training);
    const auto defaults = _world.Content->Design().GetConfig<DefaultStateConfig>();
    for (const DataReference& hero : defaults->TeamCharacters) {
        CharacterGearEquipAllRequest equipAll;
        CharacterGearTierUpRequest tierUp;
        CharacterAbilityUpgradeRequest upgrade;
        equipAll.CharacterUid = tierUp.CharacterUid = upgrade.CharacterUid = hero.Uid;
        // The tier up is tried only right after an accepted equipAll, which counts as a gain
        // whatever the tier up gives. SpendAll therefore goes round until equipAll is refused for
        // the whole team.
        if (Send(equipAll)) hasGained |= Send(tierUp), hasGained = true;
        for (const AbilityType ability : {AbilityType::PowerMove, AbilityType::Passive}) {
            upgrade.AbilityType = ability;
            hasGained |= Send(upgrade);
        }
    }
    return hasGained;
}

bool Chores::Summon() {
    const auto affordable = Run([](Call& call) {
        std::vector<std::string> banners;
        const ResourceState& purse = call.Own<ResourceState>();
        for (const auto& banner : LiveEvents<GachaEvent>(call)) {
            const auto price =
                GachaUtil::GetGachaPrice(*banner, 1, call.Own<GachaState>(), purse, call.Design(), call.Now);
            // Each banner is measured against the full purse. Two that share a currency may both
            // be listed when it pays for only one, and the second is then refused.
            if (price.IsFreePull || purse.Resources.TryGet(*price.Currency->Uid).value_or(0) >= price.Amount)
                banners.push_back(banner->GachaID);
        }
        return banners;
    });
    bool hasSummoned = false;
    for (const std::string& banner : affordable) {
        GachaSummonRequest request;
        request.GachaId = banner;
        request.Amount = 1;
        hasSummoned |= Send(request);
    }
    return hasSummoned;
}

bool Chores::Buy() {
    const auto affordable = Run([](Call& call) {
        std::vector<ShopBuyOfferRequest> purchases;
        const ResourceState& purse = call.Own<ResourceState>();
        const auto isWanted = [&](const BaseSaleData& offer) {
            const auto state = GetShopOfferState(call.Own<ShopState>(), offer.DirectoryInfo, offer.Id);
            const bool isLimited = offer.Stock != BaseSaleData::UnlimitedStock;
            const ShopCostData* const cost = offer.Price.GetPrioritizedCost(purse);
            // A limited offer with a stock of 5 is out after 5 purchases; one without a state
            // counts as not bought yet.
            if (!cost || (isLimited && state && state->TimesPurchased >= offer.Stock)) return false;
            // A free offer is decided here, before affordability and currency are looked at.
            if (cost->IsFree) return cost->IsAvailable(state.get());
            const std::string& currency = *cost->CurrencyRessource->Uid;
            // What there is no end of for credits is gems, at a bad rate.
            return cost->IsAffordable(purse) && currency != Gems && (isLimited || currency != Credits);
        };
        const auto consider = [&](const BaseSaleData& offer) {
            if (!isWanted(offer)) return;
            ShopBuyOfferRequest& purchase = purchases.emplace_back();
            purchase.EventTrackingId = offer.DirectoryInfo.EventTrackingId;
            purchase.TabId = OrEmpty(offer.DirectoryInfo.TabId);
            purchase.SectionId = OrEmpty(offer.DirectoryInfo.SectionId);
            purchase.OfferId = offer.Id;
        };
        for (const auto& tab : ShopTabs(call)) {
            for (const auto& section : tab->Sections) {
                for (const auto& sale : section->SaleObjects)
                    consider(*sale);
                for (const auto& bundle : section->BundleObjects)
                    consider(*bundle);
            }
        }
        return purchases;
    });
    bool hasBought = false;
    // The list was made against the purse before the first purchase, so a later one may be
    // refused. The next round of SpendAll judges the offers anew.
    for (const ShopBuyOfferRequest& purchase : affordable)
        hasBought |= Send(purchase);
    return hasBought;
}

}  // namespace StandIn
