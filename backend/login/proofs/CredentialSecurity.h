#pragma once

#include "backend/core/configuration/DisabledServices.h"
#include "core/life/Ref.h"

namespace OvrinNet {

/// Whether secrets are to keep off the game server's unencrypted connection where the web services can carry
/// them. The status service turns it on.
class CredentialSecurity final : public Trackable {
public:
    static constexpr const char* ForceUnsafeLoginDisabledKey = "FORCEFBUNSAFELOGIN";

    explicit CredentialSecurity(Ref<DisabledServices> disabledServices)
        : _disabledServices(std::move(disabledServices)) {}

    bool Enabled() const { return _disabledServices->IsDisabled(ForceUnsafeLoginDisabledKey); }

private:
    const Ref<DisabledServices> _disabledServices;
};

}  // namespace OvrinNet
