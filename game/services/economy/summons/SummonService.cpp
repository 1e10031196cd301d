/*
 * Runs summons and chest openings through Spending and spreads their replies over the player's
 * state, the upgrade offers, the screens and analytics. A summon passes the price check, is sent,
 * and is then applied in ApplySummon, which books the amounts, sets the new gacha state, works out
 * the recruits, reports them and starts offers. The pulled characters travel beside the receipt
 * and are joined to it once Spending has finished. A chest takes a similar path without a price
 * check, and its reward popup is shown while the reply is applied.
 */
#include "game/services/economy/summons/SummonService.h"

#include <fmt/format.h>

#include "data/CurrencyRessource.h"
#include "data/GachaResultPayload.h"
#include "data/GachaState.h"
#include "data/GachaSummonRequest.h"
#include "data/GachaSummonResponse.h"
#include "data/OpenGachaChestRequest.h"
#include "data/OpenGachaChestResponse.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/economy/IEconomyScreens.h"
#include "game/services/economy/shop/CharacterUpgradeOffers.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/characters/CharacterDi2Analytics.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/summons/GachaModel.h"

namespace Havrel {
namespace {

constexpr std::string_view BasicToken = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_BasicToken);
constexpr std::string_view EliteToken = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_EliteToken);

/// Tokens are reported by themselves.
AmountsByUid GetSpentDeltaResources(const AmountsByUid& deltas) {
    AmountsByUid spent;
    for (const auto& [uid, delta] : deltas) {
        // Gains and losses both pass; what falls out is a delta of zero and the two tokens, which
        // Report sends as events of their own.
        if (delta != 0 && uid != BasicToken && uid != EliteToken) spent.Add(uid, delta);
    }
    return spent;
}

}  // namespace

SummonService::SummonService(Ref<Context> root, Ref<Spending> spending, Ref<UpsellService> upsells)
    : _root(std::move(root)), _spending(std::move(spending)), _upsells(std::move(upsells)) {}

bool SummonService::CheckHasEnough(const GachaEvent& banner, int amount) {
    const GachaUtil::GachaPrice price = GachaUtil::GetGachaPrice(*_root, banner, amount);
    // A price without a currency asks for nothing, so it passes without going to UpsellService.
    // Otherwise a shortage is shown to the player there.
    return !price.Currency ||
           _upsells->CheckHasEnough(OrEmpty(price.Currency->Uid), price.Amount, ClientContext::Gacha);
}

Task<SummonReceipt> SummonService::Summon(const GachaEvent& banner, int amount, bool isSubsequent) {
    // Checked here again even if a screen has already asked, so no caller can send a summon past
    // the gate.
    if (!CheckHasEnough(banner, amount)) return FromResult(SummonReceipt{{Receipt::Outcome::Refused}});
    GachaSummonRequest request;
    request.GachaId = banner.GachaID;
    request.Amount = amount;
    request.IsSubsequent = isSubsequent;
    return Send(std::move(request));
}

Task<SummonReceipt> SummonService::Send(GachaSummonRequest request) {
    // The handler given to Spending can return only a Receipt, so the results come back through
    // this shared list. It stays empty if the handler doesn't run, and the caller then gets a
    // receipt without characters.
    const auto pulls = std::make_shared<GachaResults>();
    Receipt receipt = co_await _spending->Send(
        request, [self = Ref(this), request, pulls](const GachaSummonResponse& reply) {
            *pulls = reply.PulledCharacters;
            return self->ApplySummon(request, reply);
        });
    co_return SummonReceipt{std::move(receipt), std::move(*pulls)};
}

Receipt SummonService::ApplySummon(const GachaSummonRequest& request, const GachaSummonResponse& reply) {
    // The roster state goes along with the reply, so the booking comes before the offers and the
    // report, which looks recruits up in the roster.
    Receipt receipt = _spending->ApplyReply(reply, ClientContext::Gacha, reply.RosterState);
    _root->GetBinding<PlayerStateService>()->Set(reply.GachaState);

    // Whatever the booking put into Recruits is replaced by the pulls flagged as new, in pull
    // order. Of 10 pulls with 2 flagged, 2 uids remain.
    receipt.Recruits.clear();
    for (const auto& pull : reply.PulledCharacters) {
        if (pull->NewRecruit) receipt.Recruits.push_back(pull->CharacterUid);
    }
    const auto offers = _root->GetBinding<CharacterUpgradeOffers>();
    const std::vector<std::string> candidates = offers->GetCandidates(receipt.Recruits);
    Report(request, reply.PulledCharacters, receipt, candidates);
    // The event is raised only when StartOffers returns true, so listeners aren't called for a
    // summon that brought no offer.
    if (offers->StartOffers(candidates)) UpgradeOffersCreated();
    return receipt;
}

void SummonService::Report(const GachaSummonRequest& request, const GachaResults& pulls,
                           const Receipt& receipt, std::span<const std::string> offered) const {
    std::vector<std::string> pulled;
    std::int64_t basicTokens = 0;
    std::int64_t eliteTokens = 0;
    for (const auto& pull : pulls) {
        pulled.push_back(pull->CharacterUid);
        basicTokens += pull->BasicTokens;
        eliteTokens += pull->EliteTokens;
    }

    const auto analytics = _root->GetBinding<CharacterDi2Analytics>();
    const std::string_view subContext =
        request.IsSubsequent ? "recruitment_gacha_screen_subsequent" : "recruitment_gacha_screen";
    // The item is named by the banner's id and the number of results, so 10 pulls on "abc" give
    // "abc_10". The returned id ties the recruitment events below to this action.
    const EventId action = analytics->SendBuyGachaItemActionEvent(
        pulled, subContext, fmt::format("{}_{}", request.GachaId, pulls.size()),
        GetSpentDeltaResources(receipt.Deltas));
    // Sent for the offer candidates, not for every recruit; one that the roster doesn't hold is
    // skipped.
    for (const std::string& uid : offered) {
        if (const auto recruit = _root->GetBinding<RosterModel>()->GetCharacter(uid))
            analytics->SendCharacterRecruitmentEvent(
                analytics->CreateUniquePlayerItemFromRosterCharacterModel(*recruit), action);
    }
    // One event for each kind of token, and none for a kind that the pulls didn't give: sums of 15
    // and 0 send a single event.
    for (const auto& [token, amount] :
         {std::pair(BasicToken, basicTokens), std::pair(EliteToken, eliteTokens)}) {
        if (amount > 0) analytics->SendGainTokensItemActionEvent(subContext, {{std::string(token), amount}});
    }
}

Task<Receipt> SummonService::OpenGachaChest() {
    return _spending->Send(OpenGachaChestRequest(), [self = Ref(this)](const OpenGachaChestResponse& reply) {
        return self->ApplyChest(reply);
    });
}

Receipt SummonService::ApplyChest(const OpenGachaChestResponse& reply) {
    const auto states = _root->GetBinding<PlayerStateService>();
    // A model of the state before the reply, needed for the stretch goal that is reported below.
    // It must be filled before the new gacha state is set, or the report would name the goal that
    // follows the opened chest.
    GachaModel before(*_root->GetBinding<IDatabaseService>());
    before.ApplyStateData(*states->Get<GachaState>());

    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Gacha);
    states->Set(reply.GachaState);
    // The popup is optional: where no screens are bound, the chest is still booked and reported.
    if (const auto screens = _root->TryGetBinding<IEconomyScreens>())
        screens->ShowRewardPopup("IDS_CAP_POP_REWARDS_TITLE", "IDS_FTUE_CONTINUE_TAP_DESC",
                                 _spending->ToRewards(receipt.Deltas));
    _root->GetBinding<CharacterDi2Analytics>()->SendOpenGachaChestActionEvent(
        GetSpentDeltaResources(receipt.Deltas), before.NextStretchGoalAmount());
    return receipt;
}

}  // namespace Havrel
