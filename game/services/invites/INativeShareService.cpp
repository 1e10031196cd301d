/*
 * Opens one sheet at a time: another share fails until the pending one has completed, whatever its
 * result.
 */
#include "game/services/invites/INativeShareService.h"

#include "core/errors/Errors.h"

namespace Havrel {

Task<bool> INativeShareService::Share(SharedContent content) {
    if (_pending && !_pending.IsCompleted()) throw InvalidOperationException("Can only share once.");
    _pending = OpenSheet(std::move(content));
    co_return co_await _pending;
}

}  // namespace Havrel
