#pragma once

#include "backend/http/protocols/IHttpProtocol.h"
#include "backend/login/privacy/IDataPrivacy.h"
#include "core/life/Ref.h"
#include "serialization/loose/LooseValue.h"

namespace OvrinNet {

class BuildInformation;
class Configuration;
class IDeviceInformation;
class LegislationInformation;
class LifeCycleManager;
class Preferences;

/// The opt-out service is at the setting "DataPrivacyUrl". Without it, only what is stored counts.
class OstrelDataPrivacy final : public Trackable, public IDataPrivacy {
public:
    OstrelDataPrivacy(Ref<IHttpProtocol> protocol, Ref<Preferences> preferences,
                      Ref<LifeCycleManager> lifeCycle, Ref<IDeviceInformation> device,
                      Ref<LegislationInformation> legislation, Ref<BuildInformation> build,
                      Ref<Configuration> configuration);

    void FetchOptOutStatus(std::function<void(bool)> optOutAction = {}) override;
    void FetchPrivacyUrl(TextCallback success, TextCallback failure = {}) override;
    void SetOptOutStatus(bool optOut) override;
    void SetUnderageOptOutStatus(bool isUnderage) override;
    void OpenOstrelAnalyticsPrivacyUrl() override;

private:
    /// Who is asking.
    struct UserPostData;

    UserPostData GetUserData() const;
    Task<LooseValue> Ask(RawHttpRequest request);
    Task<> FetchOptOut(std::function<void(bool)> action);
    Task<> FetchUrl(TextCallback success, TextCallback failure);
    void DisableOstrelAnalytics(bool hasOptOut) const;
    void OnAppResume();

    const Ref<IHttpProtocol> _protocol;
    const Ref<Preferences> _preferences;
    const Ref<IDeviceInformation> _device;
    const bool _isDevelopment;
    const std::string _baseUrl;
    const std::int64_t _sessionId;
    bool _openedDataPrivacyUrl = false;
};

}  // namespace OvrinNet
