/*
 * Copies what the information services know into the parameters of a login, before the login is
 * sent. It leaves the Apple ids, the third-party identifiers and the analytics session as the
 * caller set them.
 */
#include "backend/game-server/session/LoginRequestHelper.h"

#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/ILoginPreferences.h"

namespace OvrinNet {

void LoginRequestHelper::Fill(LoginParameters& request) const {
    // The preferences are the one source that may be null; without them the suggested account is
    // 0.
    request.SuggestedAccountId = _preferences ? _preferences->GetLastAccountId() : 0;
    request.DeviceUid = _device->DeviceUid();
    request.Device = _device->DeviceModel();
    request.Os = _device->OperatingSystem();
    request.Carrier = _device->NetworkProvider();
    request.GameVersion = _network->BuildCode;
    request.OvrinNetVersion = _build->FrameworkVersion;
    request.EngineVersion = _device->OstrelVersion();
    request.ProtocolVersion = ProtocolVersion;
    request.GameKey = _build->GameKey;
    request.SubGameKey = _build->SubGameKey;
    request.LanguageCode = _language->GetLoginCountryCode();
    // An empty id is not stored, so the optional stays without a value instead of holding an empty
    // text.
    if (std::string id = _device->AdvertisingId(); !id.empty()) request.AndroidAdvertisingId = std::move(id);
}

}  // namespace OvrinNet
