/*
 * Keeps the token with its time and judges by the server's clock whether it is still fresh.
 */
#include "backend/core/session/SfcToken.h"

namespace OvrinNet {

bool SfcToken::IsValid() const {
    if (_token.empty()) return false;
    const auto now = _time->GetTime();
    // The limit itself is out: a token set at 12:00 fails from 12:10 on.
    return !now || *now - FromUnixTimestamp(_expiration) < TokenLife;
}

void SfcToken::Set(std::string token, std::int64_t expiration) {
    const bool isNewToken = token != _token;
    const bool isNewTime = expiration != _expiration;
    _token = std::move(token);
    _expiration = expiration;
    if (isNewToken || isNewTime) RaisePropertyChanged(!isNewTime ? "Token" : !isNewToken ? "Expiration" : "");
}

}  // namespace OvrinNet
