#pragma once

#include <string>

#include "core/life/Ref.h"

namespace OvrinNet {

class Preferences;

enum class TermsOfServiceResult { Undefined, NeedToShowToS, NoNeedToShowTos, StatusInvalidValue };

/// Which terms the player has agreed to. Terms are known by their address.
class TermsOfService final : public Trackable {
public:
    explicit TermsOfService(Ref<Preferences> preferences);

    /// With the address that the status service has named.
    void Update(std::string tosUrl);
    /// To the terms at `CurrentUrl`.
    void Agree();

    bool RequiresGate() const noexcept { return _result == TermsOfServiceResult::NeedToShowToS; }
    TermsOfServiceResult Result() const noexcept { return _result; }
    const std::string& AgreedUrl() const noexcept { return _agreedUrl; }
    const std::string& CurrentUrl() const noexcept { return _currentUrl; }
    /// Since the game was started. He isn't asked twice in one sitting.
    bool Agreed() const noexcept { return _agreed; }

private:
    const Ref<Preferences> _preferences;
    std::string _agreedUrl;
    std::string _currentUrl;
    TermsOfServiceResult _result = TermsOfServiceResult::Undefined;
    bool _agreed = false;
};

}  // namespace OvrinNet
