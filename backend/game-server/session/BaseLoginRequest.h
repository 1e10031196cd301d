#pragma once

#include "backend/game-server/session/BaseLoginResponse.h"
#include "backend/sfc/messages/SfcRequest.h"

namespace OvrinNet {

/// The device's ids at other services.
struct LoginThirdPartyIdentifiers {
    struct Attribution {
        FieldTable Fields() { return {{"aid", Id}}; }

        std::string Id;
    };

    FieldTable Fields() { return {{"ad", Adjust, Field::Optional}}; }

    std::optional<Attribution> Adjust;
};

/// What every login says of build and device. The `LoginRequestHelper` fills in most of it.
struct LoginParameters {
    FieldTable LoginFields();

    std::int64_t SuggestedAccountId = 0;
    std::string DeviceUid;
    std::string Device;
    std::string Os;
    std::string Carrier;
    std::string GameVersion;
    std::string OvrinNetVersion;
    std::string EngineVersion;
    std::string ProtocolVersion;
    std::string GameKey;
    std::string SubGameKey;
    std::string LanguageCode;
    std::optional<std::string> AndroidAdvertisingId;
    std::optional<std::string> AppleAdvertisingId;
    std::optional<std::string> AppleVendorId;
    std::optional<LoginThirdPartyIdentifiers> ThirdPartyIdentifiers;
    /// The session of the analytics.
    std::optional<Guid> DI2SessionUUID;
};

/// A login by one method, which adds its credentials: `return LoginFields() + FieldTable{...};`
template <std::derived_from<BaseLoginResponse> T = BaseLoginResponse>
class BaseLoginRequest : public SfcRequest<T>, public LoginParameters {
public:
    /// One that was refused isn't sent again.
    bool IsValid() const override {
        return !this->Response() || this->Response()->Result == LoginResult::Success;
    }
    FieldTable Parameters() override { return LoginFields(); }

protected:
    explicit BaseLoginRequest(std::string id) : SfcRequest<T>({.Id = std::move(id), .IsLogin = true}) {}
};

}  // namespace OvrinNet
