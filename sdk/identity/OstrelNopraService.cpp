#include "sdk/identity/OstrelNopraService.h"

#include "engine/application/Application.h"
#include "engine/application/PlatformObject.h"
#include "engine/application/PlayerSettings.h"
#include "engine/application/SystemInfo.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/injection/CommonInjector.h"
#include "sdk/common/injection/ScopedService.h"
#include "sdk/identity/OstrelCoppaService.h"

namespace Talvera {
namespace {

constexpr Logger StoredNopraLog("Talvera.NopraSdk.Ostrel.OstrelNopraService");

std::unique_ptr<INopraNative> CreateNopraImpl(const std::string& dataPath) {
    switch (SystemInfo::Device().Runtime) {
        case RuntimePlatform::MacOsEditor:
        case RuntimePlatform::WindowsEditor:
        case RuntimePlatform::LinuxEditor:
        case RuntimePlatform::IPhonePlayer:
            return std::make_unique<NopraEditor>(dataPath);
        case RuntimePlatform::Android:
            if (const auto activity = Application::CurrentActivity(); activity && Application::Classes())
                return std::make_unique<NopraAndroid>(
                    Application::Classes()->New(NopraAndroid::JavaClass, {activity}));
            [[fallthrough]];
        default:
            return std::make_unique<NopraStandalone>(dataPath, Application::ProductName());
    }
}

std::unique_ptr<NopraService> CreateNopraService(const std::string& dataPath) {
    const CoppaService& coppa = OstrelCoppaService::Service();
    if (CommonSettings::InOstrel)
        return std::make_unique<OstrelNopraService>(CreateNopraImpl(dataPath), coppa);
    return std::make_unique<NopraService>(std::make_unique<NopraFile>(AddPath(dataPath, "nopra")), coppa);
}

struct NopraInjector final : IInjector {
    void Init() override {
        Common.CommonContext->SetProvider(CommonContextKey::Nopra,
                                          [this] { return Service->GetIdentifier(); });
    }

    CommonInjector& Common = CommonInjector::Create();
    const std::unique_ptr<NopraService> Service =
        CreateNopraService(Common.CommonSettings.ApplicationDataPath);
};

}  // namespace

NopraService& OstrelNopraService::Service() {
    return *ScopedService<NopraInjector>::InitService(std::make_unique<NopraInjector>).Service;
}

void OstrelNopraService::ResetNopra() {
    PlayerSettings::DeleteKey(NopraKey);
    PlayerSettings::DeleteKey(VersionKey);
    PlayerSettings::Save();
    NopraService::ResetNopra();
}

void OstrelNopraService::Load() {
    const std::string version = PlayerSettings::GetString(VersionKey);
    if (!version.empty() && version == Application::Version()) _nopra = PlayerSettings::GetString(NopraKey);
    if (!_nopra.empty()) return StoredNopraLog.Debug("Using NOPRA from the player settings");
    try {
        NopraService::Load();
    } catch (...) {
        // An id that the platform couldn't keep is still the one that this run reports.
        Remember();
        throw;
    }
    Remember();
}

void OstrelNopraService::Remember() const {
    PlayerSettings::SetString(NopraKey, _nopra);
    PlayerSettings::SetString(VersionKey, Application::Version());
    PlayerSettings::Save();
}

}  // namespace Talvera
