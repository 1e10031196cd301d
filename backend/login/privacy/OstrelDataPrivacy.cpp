#include "backend/login/privacy/OstrelDataPrivacy.h"

#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/errors/RequestErrorReason.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/information/LegislationInformation.h"
#include "backend/core/runtime/LifeCycleManager.h"
#include "backend/storage/Preferences.h"
#include "engine/application/Application.h"
#include "engine/application/SystemInfo.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/Text.h"
#include "support/text/Url.h"
#include "support/text/UrlUtility.h"
#include "support/time/WallClock.h"

namespace OvrinNet {
namespace {

constexpr const char* VersionString = "DataPrivacyPlugin/1.1.0";
constexpr std::string_view OptOut = "data.optOut";
constexpr std::string_view UnderageOptOut = "data.underageOptOut";

std::string BaseUrlOf(const Configuration& configuration) {
    const std::string base = configuration.GetString("DataPrivacyUrl");
    const auto url = Url::TryParse(base);
    if (base.empty() || (url && (url->Scheme == "https" || (url->Scheme == "http" && url->IsLoopback()))))
        return base;
    throw InvalidDataException(
        "DataPrivacyUrl has to be an https address, or an http address of this machine.");
}

}  // namespace

struct OstrelDataPrivacy::UserPostData {
    std::string UserAgent() const {
        return fmt::format("OstrelPlayer/{} ({}/{}{} {})", sdk_ver, platform, platformid,
                           debug_device ? "-dev" : "", plugin_ver);
    }

    std::string appid;
    std::string userid;
    std::int64_t sessionid;
    std::string platform;
    int platformid;
    std::string sdk_ver;
    bool debug_device;
    std::string deviceid;
    std::string plugin_ver = VersionString;

    FieldTable Fields() {
        return {{"appid", appid},
                {"userid", userid},
                {"sessionid", sessionid},
                {"platform", platform},
                {"platformid", platformid},
                {"sdk_ver", sdk_ver},
                {"debug_device", debug_device},
                {"deviceid", deviceid},
                {"plugin_ver", plugin_ver}};
    }
};

OstrelDataPrivacy::OstrelDataPrivacy(Ref<IHttpProtocol> protocol, Ref<Preferences> preferences,
                                     Ref<LifeCycleManager> lifeCycle, Ref<IDeviceInformation> device,
                                     Ref<LegislationInformation> legislation, Ref<BuildInformation> build,
                                     Ref<Configuration> configuration)
    : _protocol(std::move(protocol)),
      _preferences(std::move(preferences)),
      _device(std::move(device)),
      _isDevelopment(build->IsDevelopment),
      _baseUrl(BaseUrlOf(*configuration)),
      _sessionId(WallClock::NowMs()) {
    lifeCycle->Resume += Bind<&OstrelDataPrivacy::OnAppResume>(this);
    SetUnderageOptOutStatus(legislation->DoesTargetUnderageAudience);
}

void OstrelDataPrivacy::FetchOptOutStatus(std::function<void(bool)> optOutAction) {
    Forget(FetchOptOut(std::move(optOutAction)));
}

void OstrelDataPrivacy::FetchPrivacyUrl(TextCallback success, TextCallback failure) {
    ThrowIfNull(success, "success");
    Forget(FetchUrl(std::move(success), std::move(failure)));
}

void OstrelDataPrivacy::SetOptOutStatus(bool optOut) {
    DisableOstrelAnalytics(optOut);
    _preferences->Set(OptOut, optOut);
    _preferences->SaveToDisk();
}

void OstrelDataPrivacy::SetUnderageOptOutStatus(bool isUnderage) {
    if (!isUnderage) return FetchOptOutStatus();
    _preferences->Set(UnderageOptOut, true);
    SetOptOutStatus(true);
}

void OstrelDataPrivacy::OpenOstrelAnalyticsPrivacyUrl() {
    FetchPrivacyUrl([this](const std::string& page) {
        // Whatever else the service names might start any program.
        const auto url = Url::TryParse(page);
        _openedDataPrivacyUrl = url && url->Scheme == "https" && Application::OpenWebLink(page);
    });
}

auto OstrelDataPrivacy::GetUserData() const -> UserPostData {
    const RuntimePlatform platform = SystemInfo::Device().Runtime;
    return {.appid = Application::Identifier(),
            .userid = SystemInfo::Device().UniqueId,
            .sessionid = _sessionId,
            .platform = EnumName(platform),
            .platformid = static_cast<int>(platform),
            .sdk_ver = _device->OstrelVersion(),
            .debug_device = _isDevelopment,
            .deviceid = _device->DeviceUid()};
}

Task<LooseValue> OstrelDataPrivacy::Ask(RawHttpRequest request) {
    if (_baseUrl.empty()) throw NotSupportedException("Not implemented.");
    request.Url.insert(0, _baseUrl);
    request.Headers.Set("User-Agent", GetUserData().UserAgent());
    const RawHttpResponse answer = co_await _protocol->SendAsync(std::move(request), {}, std::nullopt);
    if (answer.ResponseCode >= 300) throw NetworkException(fmt::format("HTTP/1.1 {}", answer.ResponseCode));
    if (answer.Response.empty()) throw NetworkException("Empty response");
    co_return ParseJson(DecodeFile(answer.Response));
}

Task<> OstrelDataPrivacy::FetchOptOut(std::function<void(bool)> action) {
    using UrlUtility::EncodeForm;
    bool optOut = _preferences->TryGet<bool>(OptOut).value_or(false);
    DisableOstrelAnalytics(optOut);
    const UserPostData user = GetUserData();
    try {
        const LooseValue answer = co_await Ask(
            {.Url = fmt::format("/player/opt_out?appid={}&userid={}&deviceid={}", EncodeForm(user.appid),
                                EncodeForm(user.userid), EncodeForm(user.deviceid))});
        if (const bool* said = answer["status"]["optOut"].If<bool>()) SetOptOutStatus(optOut = *said);
    } catch (const Exception&) {
        // What is stored holds.
    }
    if (action) action(optOut);
}

Task<> OstrelDataPrivacy::FetchUrl(TextCallback success, TextCallback failure) {
    std::string page;
    try {
        const LooseValue answer = co_await Ask({HttpMethod::Post,
                                                "/token",
                                                {{"Content-Type", "application/json"}},
                                                ToJson(ToJsonValue(GetUserData()))});
        page = FromJsonValue<std::string>(answer["url"]);
        if (page.empty()) throw NetworkException("Empty response");
    } catch (const Exception& error) {
        if (failure) failure(error.what());
        co_return;
    }
    success(page);
}

void OstrelDataPrivacy::DisableOstrelAnalytics(bool hasOptOut) const {
    const bool isOff = hasOptOut || _preferences->Exist(UnderageOptOut);
    ApplicationOptions& engine = Application::Options();
    engine.IsAnalyticsEnabled = !isOff;
    engine.AreDeviceStatisticsEnabled = !isOff;
    engine.LimitsUserTracking = isOff;
    engine.IsPerformanceReportingEnabled = !isOff;
}

void OstrelDataPrivacy::OnAppResume() {
    if (std::exchange(_openedDataPrivacyUrl, false)) FetchOptOutStatus();
}

}  // namespace OvrinNet
