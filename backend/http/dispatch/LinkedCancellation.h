#pragma once

#include "core/tasks/CancellationToken.h"

namespace OvrinNet {

/// A source that is also cancelled by other tokens, for as long as it exists.
class LinkedCancellation : public CancellationTokenSource {
public:
    explicit LinkedCancellation(const CancellationToken& first, const CancellationToken& second = {})
        : _first(Follow(first)), _second(Follow(second)) {}

private:
    CancellationRegistration Follow(const CancellationToken& token) {
        return token.Register([source = CancellationTokenSource(*this)]() mutable { source.Cancel(); });
    }

    const CancellationRegistration _first;
    const CancellationRegistration _second;
};

}  // namespace OvrinNet
