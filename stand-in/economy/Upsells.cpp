/*
 * Sells one upsell per request, for gems. The handler finds the caller's state for it, begins a
 * new one when the period has run out, and hands it to the model, which names the conversion that
 * now applies. Its cost and gain then go through the wallet, and the state with the new count
 * returns in the response.
 */
#include "data/UpsellConversion.h"
#include "data/UpsellData.h"
#include "data/UpsellResourceRequest.h"
#include "data/UpsellResourceResponse.h"
#include "data/UpsellState.h"
#include "data/UpsellsState.h"
#include "data/database/IDatabaseService.h"
#include "data/time/TimeUtil.h"
#include "models/shop/UpsellModel.h"
#include "stand-in/economy/Economy.h"
#include "stand-in/economy/Periods.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/world/Call.h"
#include "stand-in/world/Commands.h"
#include "stand-in/world/Refusal.h"

namespace StandIn {
namespace {

void BuyUpsell(Call& call, const UpsellResourceRequest& request, UpsellResourceResponse& response) {
    const auto data = call.Design().Get<UpsellData>(request.UpsellId);
    Require(data != nullptr, "FailedToFindData");
    auto& states = call.Own<UpsellsState>().UpsellsByUid;
    if (!states) states.emplace();
    // A reference into the caller's dictionary, so a new state replaces the old one there. The
    // reset moment itself still belongs to the old period: only a later time starts again.
    std::shared_ptr<UpsellState>& state = states->GetOrAdd(request.UpsellId);
    if (!state || state->NextResetTimestamp < call.Now) {
        state = std::make_shared<UpsellState>();
        state->NextResetTimestamp =
            EndOfPeriod(call.Now, TimeUtil::DaysToMsLong, data->UtcResetHour * TimeUtil::HoursToMsLong);
    }
    UpsellModel upsell(data, nullptr);
    upsell.ApplyStateData(state);
    const UpsellConversion& conversion = upsell.GetCurrentConversion();

    Wallet wallet(call, response);
    wallet.Spend(Gems, conversion.HardCurrencyCost);
    wallet.Grant(data->ResourceGain.Uid, conversion.ResourceAmountGiven);
    ++state->TimesPurchased;
    response.UpsellId = request.UpsellId;
    response.UpsellState = state;
}

}  // namespace

void AddUpsellCommands(Commands& commands) { commands.Add(BuyUpsell); }

}  // namespace StandIn
