#pragma once

#include "backend/core/configuration/DisabledServices.h"
#include "backend/services/status/StatusStruct.h"
#include "core/life/Ref.h"

namespace OvrinNet::WebServices {

/// The latest answer of the status service. There is none before the first, nor after a check without one.
class StatusInfo final : public Trackable {
public:
    explicit StatusInfo(Ref<DisabledServices> disabledServices)
        : _disabledServices(std::move(disabledServices)) {}

    const std::optional<StatusStruct>& Info() const noexcept { return _info; }

    void Set(std::optional<StatusStruct> info) {
        _info = std::move(info);
        _disabledServices->Set(_info ? _info->DisableServices : std::vector<std::string>());
    }
    void Reset() { Set(std::nullopt); }

private:
    const Ref<DisabledServices> _disabledServices;
    std::optional<StatusStruct> _info;
};

}  // namespace OvrinNet::WebServices
