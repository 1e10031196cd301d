#include "backend/login/connectors/AppleTirro1Authenticator.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IPlatformInformation.h"
#include "backend/storage/Preferences.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace OvrinNet {
namespace {

using SavedInfo = AppleTirro1Authenticator::SavedInfo;

constexpr std::array PreferenceKeys{std::pair("AppleSignInUserId", &SavedInfo::UserId),
                                    std::pair("AppleSignInRefreshToken", &SavedInfo::RefreshToken),
                                    std::pair("AppleSignInGameVersion", &SavedInfo::GameVersion)};

struct SignInWithAppleConfiguration {
    std::string RequiredGameVersion{};

    FieldTable Fields() { return {{"RequiredGameVersion", RequiredGameVersion}}; }
};

/// Two to four numbers with dots between them.
std::optional<std::vector<int>> ParseVersion(std::string_view text) {
    std::vector<int> version;
    for (const std::string_view part : Split(text, '.')) {
        const std::optional<int> number = TryParse<int>(part);
        if (!number || *number < 0) return std::nullopt;
        version.push_back(*number);
    }
    return version.size() >= 2 && version.size() <= 4 ? std::optional(version) : std::nullopt;
}

}  // namespace

AppleTirro1Authenticator::AppleTirro1Authenticator(Ref<BuildInformation> build,
                                                   Ref<Configuration> configuration,
                                                   Ref<IPlatformInformation> platform,
                                                   Ref<Preferences> preferences, Ref<AppleBridge> bridge)
    : _gameVersion(build->GameVersion),
      _requiredGameVersion(configuration->GetObjectOrDefault<SignInWithAppleConfiguration>("SignInWithApple")
                               .RequiredGameVersion),
      _platform(std::move(platform)),
      _preferences(std::move(preferences)),
      _bridge(bridge ? bridge : Ref(&_inertBridge)) {}

Task<> AppleTirro1Authenticator::InitializeAsync() {
    if (!std::exchange(_isInitialized, true)) _bridge->Initialize();
    return CompletedTask();
}

auto AppleTirro1Authenticator::AuthenticateAsync() -> Task<Outcome> {
    if (const SavedInfo saved = GetSavedAppleInfo(); saved.IsComplete()) {
        if (!ShouldInvalidateCredentials(OrEmpty(saved.GameVersion))) {
            co_await FetchAuthenticationStateAsync(*saved.UserId);
            if (IsConnected()) {
                _bridge->LoginState = LoginState::Authenticated;
                co_return std::nullopt;
            }
        }
        SaveAppleInfo({});
    }
    co_await _bridge->AuthenticateAsync();
    co_return OutcomeOf(*_bridge);
}

bool AppleTirro1Authenticator::IsAvailable() const {
    return _platform->OperatingSystem() == OperatingSystem::iOS && _bridge->IsIOSVersionSupported();
}

AppleAuthenticationInformation AppleTirro1Authenticator::GetAuthenticationInformation() const {
    if (const SavedInfo saved = GetSavedAppleInfo(); saved.IsComplete())
        return {.UserId = *saved.UserId, .RefreshToken = *saved.RefreshToken};
    const AppleLoginInfo& fresh = _bridge->LoginInfo;
    return {fresh.User, fresh.IdentityToken, fresh.AuthorizationCode};
}

Task<> AppleTirro1Authenticator::FetchAuthenticationStateAsync(std::string userId) {
    return userId.empty() ? CompletedTask()
                          : _bridge->GetAppleSignInAuthenticationStateAsync(std::move(userId));
}

SavedInfo AppleTirro1Authenticator::GetSavedAppleInfo() const {
    SavedInfo info;
    for (const auto& [key, member] : PreferenceKeys)
        info.*member = _preferences->TryGet<std::string>(key);
    return info;
}

void AppleTirro1Authenticator::SaveAppleInfo(const SavedInfo& info) {
    for (const auto& [key, member] : PreferenceKeys)
        _preferences->SetStructure(key, info.*member);
    _preferences->SaveToDisk();
}

void AppleTirro1Authenticator::SaveSignIn(std::string userId, std::optional<std::string> refreshToken) {
    SaveAppleInfo({std::move(userId), std::move(refreshToken), _gameVersion});
}

bool AppleTirro1Authenticator::ShouldInvalidateCredentials(std::string_view savedVersion) const {
    const auto required = ParseVersion(_requiredGameVersion);
    const auto current = ParseVersion(_gameVersion);
    if (!required || !current || *current < *required) return false;
    const auto saved = ParseVersion(savedVersion);
    return !saved || *saved < *required;
}

}  // namespace OvrinNet
