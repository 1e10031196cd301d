#include "sdk/identity/NopraService.h"

#include "sdk/common/logging/Logger.h"

namespace Talvera {
namespace {
constexpr Logger NopraLog("Talvera.NopraSdk.Ostrel.OstrelNopraService");
}

const std::string& NopraService::GetNopra() {
    _nopra.empty() ? Load() : NopraLog.Debug("Using in-memory NOPRA");
    return _nopra;
}

void NopraService::ResetNopra() {
    _nopra.clear();
    _native->ResetNopra();
}

void NopraService::Load() {
    try {
        _nopra = _native->GetNopra();
    } catch (const IOException&) {
        NopraLog.Warn(std::current_exception(), "The NOPRA can't be read");
    }
    if (!_nopra.empty()) return NopraLog.Debug("Using natively retrieved NOPRA");
    NopraLog.Debug("No NOPRA found, generating new NOPRA");
    _nopra = _native->GenerateNopra();
    _native->PutNopra(_nopra);
}

}  // namespace Talvera
