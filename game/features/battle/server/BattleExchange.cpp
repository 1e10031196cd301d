/*
 * Carries one battle's messages to the game server and puts the answers to use. SendBattleEnd
 * builds the end request once and raises _awaitsEnd; while that flag is up, each Connected event
 * posts the same request again, and an answer or a final error takes it down. A used item changes
 * the battle, the owned amount and the resources only when the server's answer comes in. A replay
 * is paid through Spending, with the new session going to PlayerStateService.
 */
#include "game/features/battle/server/BattleExchange.h"

#include "data/BattleDetailsBase.h"
#include "data/BattleEndResponse.h"
#include "data/BattleSessionRestartResponse.h"
#include "data/BattleSessionState.h"
#include "data/BattleUseBattleItemRequest.h"
#include "data/BattleUseBattleItemResponse.h"
#include "data/ResourceState.h"
#include "data/database/DataExtensionMethods.h"
#include "game/features/battle/server/BattleRequests.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "models/battle/BattleModel.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/BattleItemModel.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {

namespace {

void ApplyCost(Context& context, const BaseResponse& response) {
    context.GetBinding<ResourceModel>()->ApplyResourceChanges(
        response.NewResourceAmounts, ClientContext::Battle, context.GetBinding<ArmoryModel>().Get(), nullptr,
        response.DeltaResources, false);
}

}  // namespace

BattleExchange::BattleExchange(Context& context, std::shared_ptr<BattleModel> battle)
    : _context(&context), _dispatcher(context.GetBinding<ServerDispatcher>()), _battle(std::move(battle)) {
    _dispatcher->OnResponse<BattleEndResponse>() += Bind<&BattleExchange::OnBattleEnd>(this);
    _dispatcher->OnResponse<BattleUseBattleItemResponse>() += Bind<&BattleExchange::OnBattleItemUsed>(this);
    // Without a bound LoginService nothing listens for reconnections, so an end request that was
    // cut off goes out again only on a further SendBattleEnd.
    if (const auto login = context.TryGetBinding<LoginService>())
        login->Connected += Bind<&BattleExchange::SendAwaitedBattleEnd>(this);
}

void BattleExchange::SendBattleEnd() {
    // The request is kept, so later calls and reconnections post the same contents. A kind of
    // battle without a request leaves the field null, and each call then ends in EndFailed.
    if (!_battleEndRequest) _battleEndRequest = CreateBattleEndRequest(*_battle, *_context);
    if (!_battleEndRequest) return EndFailed();
    // Must be raised before the call below, which posts nothing while it is down.
    _awaitsEnd = true;
    SendAwaitedBattleEnd();
}

void BattleExchange::SendAwaitedBattleEnd() {
    if (_awaitsEnd)
        _dispatcher->Post(*_battleEndRequest,
                          {.OnError = Bind<&BattleExchange::BattleEndError>(this), .IsAwaited = true});
}

void BattleExchange::BattleEndError(const HvNetworkError& error) {
    const bool wasCutOff = error.Reason == HvNetworkErrorReason::Request && !_dispatcher->IsConnected();
    // The order of the two tests matters: after a cut-off the exchange isn't evaluated, so the
    // flag stays up for the next Connected event. Any other error takes it down, and a second
    // error for the same end finds it down and is dropped.
    if (wasCutOff || !std::exchange(_awaitsEnd, false)) return;
    error.HvError == "FailedToFindState" ? EndMissed() : EndFailed();
}

void BattleExchange::OnBattleEnd(const BattleEndResponse& response) {
    // One that waited for the connection and was also sent again is answered twice.
    if (std::exchange(_awaitsEnd, false)) EndAnswered(&response);
}

void BattleExchange::SendUseBattleItemRequest(const BattleItemModel* item) {
    BattleUseBattleItemRequest request;
    request.BattleItemUid = item->Uid();
    request.Amount = 1;
    _dispatcher->Post(request,
                      {.OnError = Bind<&Spending::TellOfFailure>(_context->GetBinding<Spending>().Get())});
}

void BattleExchange::OnBattleItemUsed(const BattleUseBattleItemResponse& response) {
    const auto item = _context->GetBinding<ArmoryModel>()->GetBattleItem(response.BattleItemUid);
    // An item that the armory doesn't hold ends it here, before the battle, the amount or the
    // resources are touched.
    if (!item) return;
    _battle->UseBattleItem(*item->Data());
    item->UpdateOwnedAmount(response.NewAmount);
    ApplyCost(*_context, response);
}

Task<Receipt> BattleExchange::PayForReplay() {
    const BattleDetailsBase& details = *_battle->BattleDetails;
    const auto request = CreateBattleRestartRequest(details);
    // A battle without a cost resource is free, and the short circuit keeps the null reference
    // from being followed.
    const bool canPay = IsReferenceNull(details.BattleCostResourceUid) ||
                        _context->GetBinding<UpsellService>()->CheckHasEnough(
                            details.BattleCostResourceUid->Uid, details.BattleCost, ClientContext::Battle);
    if (!request || !canPay) return FromResult(Receipt{Receipt::Outcome::Refused});

    const auto spending = _context->GetBinding<Spending>();
    // The callback holds the two services and not this exchange. It stores the new session before
    // it returns the receipt, so the session is in place once the receipt is known.
    return spending->Send(*request, [spending, states = _context->GetBinding<PlayerStateService>()](
                                        const BattleSessionRestartResponse& reply) {
        states->Set(reply.BattleSession);
        return spending->ApplyReply(reply, ClientContext::Battle);
    });
}

}  // namespace Havrel
