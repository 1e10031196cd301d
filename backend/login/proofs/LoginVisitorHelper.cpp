#include "backend/login/proofs/LoginVisitorHelper.h"

#include <numeric>

#include "support/bytes/Base64.h"
#include "support/bytes/Guid.h"
#include "support/text/Text.h"

namespace OvrinNet {
namespace {

constexpr std::string_view StandardAlphabet =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/=";

}  // namespace

LoginVisitorHelper::LoginVisitorHelper(Ref<Configuration> configuration)
    : _alphabet(configuration->GetRequired("VisitorAlphabet")) {
    if (_alphabet.size() != StandardAlphabet.size())
        throw InvalidDataException("The setting \"VisitorAlphabet\" has to be 65 characters.");
}

std::string LoginVisitorHelper::GetRandomName() { return ToBase64(Guid::New().ToByteArray()); }

std::string LoginVisitorHelper::EncodeSecretKey(std::string_view key) const {
    const auto sum = static_cast<char>(std::accumulate(key.begin(), key.end(), 0u));
    std::string encoded = ToBase64(AsBytes(sum + std::string(key)));
    for (char& digit : encoded)
        digit = _alphabet[StandardAlphabet.find(digit)];
    return encoded;
}

}  // namespace OvrinNet
