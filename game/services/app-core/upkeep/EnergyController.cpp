/*
 * Watches the player's energies and has the server refill those that are due. `Update` runs every
 * frame but calls `RefillEnergy` only about once a second while connected; that gathers the due
 * energies into one request. The amounts change only when `HandleServerResponse` writes the
 * server's figures into `ResourceState`, which the next round reads again.
 * `_lastEnergyRequestTimestamps` bridges the time between request and answer.
 */
#include "game/services/app-core/upkeep/EnergyController.h"

#include "data/EnergyResource.h"
#include "data/PlayerLevelConfig.h"
#include "data/PvpConfig.h"
#include "data/RefillEnergyRequest.h"
#include "data/RefillEnergyResponse.h"
#include "data/ResourceState.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/time/TimeUtil.h"
#include "engine/loop/Time.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "models/campaign/ScannerModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

using PseudoEnums::Energy;

bool Is(std::string_view uid, Energy energy) { return uid == PseudoEnumConverter::GetUid(energy); }

/// Context and reason, by the first energy that has changed.
std::pair<std::string_view, std::string_view> DescribeRefill(const ICoreAnalytics::Amounts& deltas) {
    // With both energies among the deltas, the one that comes first in the dictionary decides for
    // the whole event.
    for (const auto& [uid, delta] : deltas) {
        if (Is(uid, Energy::Energy_Campaign)) return {"campaign", "campaign_energy_refresh"};
        if (Is(uid, Energy::Energy_PvP)) return {"casual_pvp", "campaign_pvp_refresh"};
    }
    // A refill of scanner energy alone ends here, and its event goes out with both texts empty.
    return {};
}

}  // namespace

EnergyController::EnergyController(Ref<Context> root)
    : _root(std::move(root)),
      _dbService(_root->GetBinding<IDatabaseService>()),
      _dispatcher(_root->GetBinding<ServerDispatcher>()),
      _state(_root->GetBinding<PlayerStateService>()),
      _resourceModel(_root->GetBinding<ResourceModel>()) {
    // Zero lies so far back that the cooldown doesn't hold up the first request. `RefillEnergy`
    // walks this dictionary, so an energy that isn't entered here is never asked for.
    for (const auto& energy : _dbService->GetAll<EnergyResource>())
        _lastEnergyRequestTimestamps.Set(OrEmpty(energy->Uid), 0);
    _dispatcher->OnResponse<RefillEnergyResponse>() += Bind<&EnergyController::HandleServerResponse>(this);
    RuntimeHook::OnUpdate += Bind<&EnergyController::Update>(this);
}

void EnergyController::Update() {
    // Time without a connection isn't counted, but what has added up before is kept.
    if (!_dispatcher->IsConnected()) return;
    _elapsedSinceLastEnergiesRefresh += Time::RealFrameTime();
    if (!Time::HasCome(1, _elapsedSinceLastEnergiesRefresh)) return;
    _elapsedSinceLastEnergiesRefresh = 0;
    RefillEnergy();
}

void EnergyController::RefillEnergy() {
    const auto resources = _state->Get<ResourceState>();
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    RefillEnergyRequest request;
    for (auto& [uid, lastRequest] : _lastEnergyRequestTimestamps) {
        // A full energy is left out, however old its timestamp is.
        if (_resourceModel->GetResourceAmount(uid) >= MaximumOf(uid)) continue;
        const std::int64_t refillTime =
            _dbService->Get<EnergyResource>(uid)->RefillTimeInSeconds * TimeUtil::SecondsToMsLong;
        // With a refill time of 300 seconds and a last refill at 1,000,000 ms, the energy is due
        // from 1,300,001 ms on. Without a timestamp, 0 is taken.
        const bool isDue = now - refillTime > GetValueOr(resources->EnergyRefillTimestamps, uid, 0);
        // An energy stays due until the answer moves its timestamp, so without the cooldown it
        // would be requested again every second.
        if (!isDue || now - lastRequest <= EnergyRequestsCooldown) continue;
        request.EnergiesToRefill.push_back(uid);
        // Writes into the member, as `lastRequest` is a reference. It counts from the request, not
        // the answer, so a lost answer only delays the next try.
        lastRequest = now;
    }
    if (!request.EnergiesToRefill.empty()) _dispatcher->Post(request);
}

// Reads the level and the scanner's capacity at each call, so the maximum follows them. An energy
// other than these three gets 0 and thereby counts as full in `RefillEnergy`.
std::int64_t EnergyController::MaximumOf(std::string_view uid) const {
    if (Is(uid, Energy::Energy_Campaign)) {
        return GetMaxCampaignEnergyForLevel(*_dbService->GetConfig<PlayerLevelConfig>(),
                                            _root->GetBinding<PlayerInfoModel>()->CachedPlayerLevel());
    }
    if (Is(uid, Energy::Energy_PvP)) return _dbService->GetConfig<PvpConfig>()->MaxPvpEnergy;
    return Is(uid, Energy::Energy_Scanner) ? _root->GetBinding<ScannerModel>()->MaxCapacity() : 0;
}

void EnergyController::HandleServerResponse(const RefillEnergyResponse& response) {
    const auto resources = _state->Get<ResourceState>();
    SetRange(resources->Resources, OrEmpty(response.NewResourceAmounts));
    SetRange(resources->EnergyRefillTimestamps, response.EnergyRefillTimestamps);
    _state->Set(resources, true);

    // The deltas serve the report alone; what is stored above comes from `NewResourceAmounts`. The
    // state is therefore up to date even if nobody listens.
    const auto& deltas = OrEmpty(response.DeltaResources);
    const auto analytics = _root->TryGetBinding<ICoreAnalytics>();
    if (deltas.empty() || !analytics) return;
    const auto [context, reason] = DescribeRefill(deltas);
    analytics->SendEnergyRefillEvent(context, reason, deltas);
}

}  // namespace Havrel
