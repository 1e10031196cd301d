#pragma once

#include "sdk/identity/CoppaService.h"
#include "sdk/identity/NopraNative.h"

namespace Talvera {

/// Gives the device one lasting random id.
class NopraService {
public:
    NopraService(std::unique_ptr<INopraNative> native, const CoppaService& coppa)
        : _native(std::move(native)), _coppa(coppa) {}
    virtual ~NopraService() = default;

    /// What may be reported: the restricted id of an under-age player, else the device's.
    std::string GetIdentifier() {
        return _coppa.CoppaState().CoppaId ? *_coppa.CoppaState().CoppaId : GetNopra();
    }
    /// The device's id whatever the player's age.
    const std::string& GetNopra();
    virtual void ResetNopra();

protected:
    virtual void Load();

    std::string _nopra;

private:
    const std::unique_ptr<INopraNative> _native;
    const CoppaService& _coppa;
};

}  // namespace Talvera
