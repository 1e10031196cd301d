/*
 * Holds the current age state and decides which changes to it are allowed. A change goes to memory
 * first, then to storage, then to the handlers, so a handler that asks the service sees the new
 * state.
 */
#include "sdk/identity/CoppaService.h"

#include "core/errors/EnumName.h"
#include "sdk/common/logging/Logger.h"
#include "support/bytes/Guid.h"

namespace Talvera {
namespace {
constexpr Logger CoppaLog("Talvera.CoppaSdk.CoppaService");
}

CoppaService::CoppaService(CoppaPersist persist)
    : _persist(std::move(persist)), _state(_persist.RetrieveCoppaState().value_or(Talvera::CoppaState())) {}

void CoppaService::SetCoppaType(CoppaType type) {
    const CoppaType current = _state.Type;
    if (type == current) return;
    // Once the age is known, only UnderAge is accepted: OfAge may become UnderAge, but not the
    // reverse, and only Reset leads back to UnknownAge.
    if (current != CoppaType::UnknownAge && type != CoppaType::UnderAge)
        return CoppaLog.Warn("Cannot transition COPPA state from {0} to {1}", EnumName(current),
                             EnumName(type));
    CoppaLog.Info("COPPA state changed from {0} to {1}!", EnumName(current), EnumName(type));
    // This also empties CoppaId, so each move to UnderAge gets a new one.
    _state = {type};
    if (type == CoppaType::UnderAge) _state.CoppaId = Guid::New().ToString();
    _persist.StoreCoppaState(_state);
    _stateChange(Talvera::CoppaState(_state));
}

void CoppaService::Reset() {
    if (_state.Type == CoppaType::UnknownAge) return;
    CoppaLog.Warn("COPPA state was reset from {0}!", EnumName(_state.Type));
    _state = {};
    _persist.ClearCoppaState();
    _stateChange({});
}

void CoppaService::AddStateChangeHandler(const Handler<Talvera::CoppaState>& handler) {
    _stateChange += handler;
    handler(Talvera::CoppaState(_state));
}

}  // namespace Talvera
