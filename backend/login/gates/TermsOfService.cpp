/*
 * Compares the address of the present terms with the one last agreed to, which outlives the
 * session in the preferences. `Update` has to come before `Agree`, which takes over the address
 * that `Update` has kept.
 */
#include "backend/login/gates/TermsOfService.h"

#include "backend/storage/Preferences.h"

namespace OvrinNet {
namespace {

constexpr std::string_view AgreedUrlKey = "TermsOfServiceUrl";

}  // namespace

TermsOfService::TermsOfService(Ref<Preferences> preferences)
    : _preferences(std::move(preferences)),
      _agreedUrl(_preferences->TryGet<std::string>(AgreedUrlKey).value_or("")) {}

void TermsOfService::Update(std::string tosUrl) {
    // Without an address the gate stays shut, and the address from an earlier call is kept.
    if (tosUrl.empty()) {
        _result = TermsOfServiceResult::StatusInvalidValue;
        return;
    }
    _currentUrl = std::move(tosUrl);
    _result = _currentUrl == _agreedUrl ? TermsOfServiceResult::NoNeedToShowTos
                                        : TermsOfServiceResult::NeedToShowToS;
}

void TermsOfService::Agree() {
    _agreedUrl = _currentUrl;
    _result = TermsOfServiceResult::NoNeedToShowTos;
    _agreed = true;
    _preferences->Set(AgreedUrlKey, _agreedUrl);
    _preferences->SaveToDisk();
}

}  // namespace OvrinNet
