/*
 * Keeps the player's own gamer id record in step with a preferences file per account, with the
 * player table and with the listeners of `GamerIdUpdated`. `InitCache` has to run once the account
 * is known; until then changes live in memory alone. Most setters alter `_own` and end in
 * `Changed`, which saves first and then tells. `SetFallback` tells without saving, and
 * `TakeDuePayment` saves without telling.
 */
#include "game/services/social/gamer-id/GamerIdModel.h"

#include <fmt/format.h>

#include "backend/storage/Preferences.h"
#include "backend/storage/directories/DirectoryManager.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialServiceMediator.h"
#include "game/services/social/players/PlayerTable.h"

namespace Havrel {

GamerIdModel::GamerIdModel(SocialServiceMediator& services, PlayerTable& players)
    : _services(services), _players(players) {}

GamerIdModel::~GamerIdModel() = default;

void GamerIdModel::InitCache() {
    const std::int64_t accountId = _services.GetAccountId();
    // Account 0 has no file, so the record and the cache stay as they were.
    if (accountId == 0) return;
    _userIdCache =
        std::make_unique<OvrinNet::Preferences>(_services.Root().GetBinding<OvrinNet::DirectoryManager>(),
                                                fmt::format("Social/{}/GamerIdCache.json", accountId));
    const auto stored = _userIdCache->TryGet<GamerInfo>(GamerInfoCacheKey);
    // The key is there but gives no `GamerInfo`, so the file is reset and the record starts blank.
    if (!stored && _userIdCache->Exist(GamerInfoCacheKey)) _userIdCache->Reset();
    _own = std::make_shared<GamerInfo>(stored.value_or(GamerInfo()));
    // The record is a new object, not the old one refilled, so the table must be handed the
    // pointer again.
    _players.GetPlayer(accountId)->SetGamerInfo(_own);
}

void GamerIdModel::SetSubmitted(std::string alias, bool isPaid) {
    _own->SetSubmitted(std::move(alias));
    // An unpaid submission also clears what an earlier paid one has left here.
    _own->RenamePayment = isPaid ? std::optional(GamerInfo::Payment::OnceValidated) : std::nullopt;
    Changed();
}

void GamerIdModel::SetPendingGamerId(std::string gamerId) {
    _own->SetPendingGamerId(std::move(gamerId));
    Changed();
}

void GamerIdModel::SetGamerIdRefused() {
    _own->SetGamerIdRefused();
    Changed();
}

void GamerIdModel::CancelPending() {
    _own->CancelPending();
    Changed();
}

void GamerIdModel::SetIcon(std::int64_t iconId) {
    _own->IconId = iconId;
    Changed();
}

void GamerIdModel::SetFallback() {
    _own->SetFallback();
    GamerIdUpdated(false);
}

bool GamerIdModel::TakeDuePayment() {
    // A payment at `OnceValidated` isn't due yet: it gives false and stays.
    if (_own->RenamePayment != GamerInfo::Payment::Due) return false;
    _own->RenamePayment.reset();
    // Saved before the caller hears of it, so that a restart doesn't ask for the same payment
    // again.
    RefreshCache();
    return true;
}

void GamerIdModel::Changed(bool isNewlyValidated) {
    RefreshCache();
    _players.GetPlayer(_services.GetAccountId())->OnChanged();
    GamerIdUpdated(isNewlyValidated);
}

void GamerIdModel::RefreshCache() {
    if (!_userIdCache) return;
    _userIdCache->SetStructure(GamerInfoCacheKey, *_own);
    _userIdCache->SaveToDisk();
}

}  // namespace Havrel
