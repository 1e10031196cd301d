#pragma once

#include "backend/login/proofs/ProofSource.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class LoginVisitorHelper;
class Preferences;

/// Keeps the guest's name and key, which are the only way back into his account. A guest who is made up is
/// stored only once the server has confirmed him.
class LoginServiceVisitor final : public ProofSource {
public:
    LoginServiceVisitor(Ref<LoginVisitorHelper> helper, Ref<Preferences> preferences)
        : _helper(std::move(helper)), _preferences(std::move(preferences)) {}

    Task<Proof> GetProofAsync(CancellationToken cancellation) override;
    Task<Proof> GetNewProofAsync(CancellationToken cancellation) override;

    std::optional<VisitorProof> TryGetCredentials() const;
    bool HasCredentials() const { return TryGetCredentials().has_value(); }
    /// The first guest whose place another takes is kept aside: nothing else may lead to his account.
    void SetCredentials(std::string name, std::string secretKey);
    void ClearCredentials();
    /// Puts the guest from aside back into his place, if there is one.
    void RestoreFirstGuest();
    /// The one aside, if there is one besides the present guest.
    std::optional<VisitorProof> OtherGuest() const;

private:
    std::optional<VisitorProof> Read(std::string_view key) const;

    const Ref<LoginVisitorHelper> _helper;
    const Ref<Preferences> _preferences;
};

}  // namespace OvrinNet
