#pragma once

#include "backend/core/configuration/Configuration.h"
#include "backend/login/messages/Proof.h"

namespace OvrinNet {

/// Makes up guests. Their keys are encoded with the setting "VisitorAlphabet": 64 digits and a pad.
class LoginVisitorHelper final : public Trackable {
public:
    explicit LoginVisitorHelper(Ref<Configuration> configuration);

    /// 128 bits of secure chance.
    static std::string GetRandomName();
    /// Base64 in the server's alphabet, of the sum of the bytes and the bytes.
    std::string EncodeSecretKey(std::string_view key) const;

    VisitorProof NewVisitor() const { return {{}, GetRandomName(), EncodeSecretKey(GetRandomName())}; }

private:
    const std::string _alphabet;
};

}  // namespace OvrinNet
