/*
 * Reads the answer to a login and turns whatever isn't a complete success into an exception.
 * `IsValid()` asks `Refusal()`, which first judges the result and then, for a success, has
 * `FirstMissing()` look for absent fields. The exception is stored in `Error` and not thrown here.
 */
#include "backend/game-server/session/BaseLoginResponse.h"

namespace OvrinNet {

FieldTable BaseLoginResponse::Parameters() {
    // The result is the one field without the optional mark, because a refusal may lack the rest.
    // What a success must bring is checked later, in `FirstMissing()`.
    return {
        {"r", Result},
        {"na", NewAccount, Field::Optional},
        {"t", Time, Field::Optional},
        {"ll", LastLoginDate, Field::Optional},
        {"a", AccountId, Field::Optional},
        {"sa", Salt, Field::Optional | Field::Secret},
        {"c", CustomerId, Field::Optional},
        {"oo", OnlineOptionsVersion, Field::Optional},
        {"as", AgeStatus, Field::Optional},
        {"pl", ProgressionLevel, Field::Optional},
        {"ts", TotalSpent, Field::Optional},
        {"ld", LastDeviceUid, Field::Optional},
        {"ns", SessionCount, Field::Optional},
        {"si", SessionId, Field::Optional},
        {"bs", BanStartTime, Field::Optional},
        {"be", BanEndTime, Field::Optional},
        {"br", BanReason, Field::Optional},
    };
}

bool BaseLoginResponse::IsValid() {
    // Set before the base check, which runs only when there is no refusal. `Error` is overwritten
    // on every call, with null when nothing is wrong.
    Error = Refusal();
    return !Error && SfcResponse::IsValid();
}

LoginBannedException BaseLoginResponse::Ban() const {
    // A ban without an end time is passed on as an empty optional, not as a date. Reason and
    // customer id may be absent too and then become empty texts.
    return {FromUnixTimestamp(BanStartTime),
            BanEndTime ? std::optional(FromUnixTimestamp(*BanEndTime)) : std::nullopt, BanReason.value_or(""),
            CustomerId.value_or("")};
}

std::exception_ptr BaseLoginResponse::Refusal() const {
    using std::make_exception_ptr;
    switch (Result) {
        case LoginResult::InvalidVersion:
            return make_exception_ptr(LoginOutOfDateException("Game version is invalid"));
        case LoginResult::ProtocolError:
            return make_exception_ptr(LoginOutOfDateException("Network protocol is invalid"));
        case LoginResult::CredentialError:
            return make_exception_ptr(LoginInternalException("Invalid credentials"));
        case LoginResult::GameKeyError:
            return make_exception_ptr(LoginUnavailableException("The game key is invalid"));
        case LoginResult::Banned:
            return make_exception_ptr(Ban());
        case LoginResult::Merged:
            return make_exception_ptr(LoginInternalException("Account merged"));
        case LoginResult::Success:
            break;
    }
    // Reached after a success, as the refusals have all returned above. A refusal is therefore
    // never reported as missing data.
    const char* missing = FirstMissing();
    return missing ? make_exception_ptr(LoginResponseMissingDataException(missing)) : nullptr;
}

// Names the first gap in the order of the checks: a success without time and salt yields "Response
// missing Time". `SessionOpener` dereferences salt, customer id and last device without a check of
// its own, so those three tests must stay.
const char* BaseLoginResponse::FirstMissing() const {
    if (!NewAccount) return "Response missing New Account";
    if (!Time) return "Response missing Time";
    if (!LastLoginDate) return "Response missing Last Login Date";
    if (!Salt) return "Response missing Salt";
    if (!OnlineOptionsVersion) return "Response missing Online Options Version";
    if (!ProgressionLevel) return "Response missing Progression Level";
    if (!TotalSpent) return "Response missing Total Spent";
    if (!LastDeviceUid) return "Response missing Last Device Uid";
    if (!SessionCount) return "Response missing Session Count";
    if (!SessionId) return "Response missing Session Id";
    // The account id is a plain number, so 0 stands for an absent one.
    if (AccountId == 0) return "Response missing Account Id";
    if (!CustomerId) return "Response missing Customer Id";
    return nullptr;
}

}  // namespace OvrinNet
