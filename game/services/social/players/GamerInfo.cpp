/*
 * Moves the player's name through a change, from asked for to validated or refused. The change is
 * driven either by a full answer of the server or by a single reported state. The requested name
 * is kept apart from the validated one, and a payment that waits for it becomes due when it passes
 * and is dropped when it is cancelled.
 */
#include "game/services/social/players/GamerInfo.h"

#include "backend/services/gamer-ids/GamerIdValidators.h"
#include "backend/values/ValueConverter.h"

namespace Havrel {

bool GamerInfo::SetInfo(const OvrinNet::WebServices::GetGamerIdResponse& answer) {
    const GamerIdState state = ToGamerIdState(answer.latestAliasChangeStatus);
    // Has to be asked before _state is overwritten, as it compares the new state with the old one.
    const bool isNew = IsNewGamerId(state);
    _state = state;
    RemainingAttempts = answer.nbUpdateRemaining;
    UpdateInfo(answer.validatedGamerId, answer.accountGamerIdIconId);
    // Must come before CancelPending, which drops a payment that is still OnceValidated but leaves
    // one that is Due.
    if (isNew && RenamePayment) RenamePayment = Payment::Due;
    if (State() != GamerIdState::PendingValidation) CancelPending();
    return isNew;
}

bool GamerInfo::SetChangeState(GamerIdState state) {
    if (state == GamerIdState::Refused) {
        SetGamerIdRefused();
    } else if (state != GamerIdState::Validated) {
        // What is neither refused nor validated counts as pending here, even NotFound.
        _state = GamerIdState::PendingValidation;
    } else if (State() != GamerIdState::Validated) {
        _state = state;
        --RemainingAttempts;
        // Without a pending name the old one stays. The exchange also clears the pending name, so
        // GamerId() falls back to _gamerId.
        _gamerId = std::exchange(_pendingGamerId, {}).value_or(_gamerId);
        if (RenamePayment) RenamePayment = Payment::Due;
        return true;
    }
    return false;
}

void GamerInfo::SetFallback() {
    // GamerId() prefers the pending name, so a requested name is enough to leave everything as it
    // is.
    if (!GamerId().IsEmpty()) return;
    _state = GamerIdState::NotFound;
    RemainingAttempts = 0;
    IconId = 0;
}

void GamerInfo::SetPendingGamerId(std::string gamerId) {
    _pendingGamerId = std::move(gamerId);
    _state = GamerIdState::PendingValidation;
}

void GamerInfo::SetGamerIdRefused() {
    CancelPending();
    _state = GamerIdState::Refused;
}

void GamerInfo::CancelPending() {
    _pendingGamerId.reset();
    if (RenamePayment == Payment::OnceValidated) RenamePayment.reset();
}

OvrinNet::FieldTable GamerInfo::Fields() {
    return {{"_gamerId", _gamerId},
            {"IconId", IconId},
            {"_pendingGamerId", _pendingGamerId},
            {"State", _state},
            {"RemainingAttempts", RemainingAttempts},
            {"PurchaseHandler", RenamePayment}};
}

}  // namespace Havrel
