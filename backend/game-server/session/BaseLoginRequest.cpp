/*
 * Ties the wire keys of a login to the members of `LoginParameters`; a login by one method appends
 * its credentials to this table.
 */
#include "backend/game-server/session/BaseLoginRequest.h"

namespace OvrinNet {

FieldTable LoginParameters::LoginFields() {
    // The entries marked `Field::Optional` are exactly those whose member is a `std::optional`;
    // keep both in step.
    return {
        {"ai", SuggestedAccountId},
        {"du", DeviceUid},
        {"de", Device},
        {"os", Os},
        {"ca", Carrier},
        {"v", GameVersion},
        {"lv", OvrinNetVersion},
        {"ev", EngineVersion},
        {"pv", ProtocolVersion},
        {"gk", GameKey},
        {"sg", SubGameKey},
        {"l", LanguageCode},
        {"gpsadid", AndroidAdvertisingId, Field::Optional},
        {"idfa", AppleAdvertisingId, Field::Optional},
        {"idfv", AppleVendorId, Field::Optional},
        {"tpi", ThirdPartyIdentifiers, Field::Optional},
        {"si", DI2SessionUUID, Field::Optional},
    };
}

}  // namespace OvrinNet
