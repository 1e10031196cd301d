#pragma once

#include <optional>
#include <string>

#include "backend/core/connectivity/Backend.h"
#include "support/collections/OrderedDictionary.h"
#include "support/observing/NotifyPropertyChanged.h"

namespace OvrinNet {

/// Of the player's accounts on the backends, the earliest that is still there. It names the player's folders.
class MainAccountInformation final : public NotifyPropertyChanged {
public:
    std::optional<OvrinNet::Backend> Backend() const noexcept { return _backend; }
    const std::optional<std::string>& Identifier() const noexcept { return _identifier; }

    void Update(OvrinNet::Backend backend, std::optional<std::string> identifier);

private:
    OrderedDictionary<OvrinNet::Backend, std::string> _identifiers;
    std::optional<OvrinNet::Backend> _backend;
    std::optional<std::string> _identifier;
};

}  // namespace OvrinNet
