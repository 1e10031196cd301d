/*
 * Brings up the common and analytics SDKs, opens the tracking channel and sends the first events.
 * Initialize runs these in a fixed order: common SDK, age category, analytics SDK, A/B test state
 * read from the game server, then the opening events. The SDKs later call back for identifiers,
 * balances, player state and the way the app was opened, and those values are read from the root
 * context at that moment. If tracking is not enabled, the channel is disabled and no SDK is
 * started.
 */
#include "app/tracking/Di2AnalyticsService.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/game-server/IGameServer.h"
#include "backend/game-server/commands/OnlineStorageCommands.h"
#include "data/logging/HvLogger.h"
#include "engine/application/Application.h"
#include "engine/application/SystemInfo.h"
#include "game/services/app-core/diagnostics/SystemUtil.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/notifications/device/INotificationCenter.h"
#include "game/services/tracking/balances/AnalyticsGameBalanceProvider.h"
#include "game/services/tracking/characters/UpiInventoryDi2Analytics.h"
#include "game/services/tracking/facades/AbTestDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/ui/navigation/commands/DeepLinkManager.h"
#include "sdk/analytics/OstrelAnalyticsService.h"
#include "sdk/common/OstrelCommonService.h"
#include "sdk/events/ItemAction.h"
#include "sdk/identity/OstrelCoppaService.h"
#include "sdk/identity/OstrelNopraService.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using Tracked::IdType;

Talvera::CommonSettings BuildCommonSettings(const OvrinNet::Configuration& configuration) {
    auto settings = Talvera::CommonSettings::Create(configuration.GetString("ZvGameId"));
    settings.AnalyticsGameName = configuration.TryGetString("Di2GameName");
    settings.SetAnalyticsMarket(Talvera::AnalyticsMarket::Google);
    settings.RuntimeEnvironment = Talvera::RuntimeEnvironment::Production;
    // The SDK's preset address is passed as the fallback, so it stays in force when the
    // configuration has no entry.
    settings.SettingsEndpointUri = configuration.GetString("SdkSettingsUrl", settings.SettingsEndpointUri);
    return settings;
}

Talvera::AnalyticsSettings BuildAnalyticsSettings(const OvrinNet::Configuration& configuration) {
    Talvera::AnalyticsSettings settings;
    // Listed in order of preference. The first type is the account id that GetIdentifiers
    // supplies.
    settings.UserIdPrecedence = {IdType::ThirdPartyUserIdentifier, IdType::TalveraId, IdType::FacebookId,
                                 IdType::GooglePlayServices, IdType::GoogleAdvertisingId};
    settings.CollectorEndpointUri =
        configuration.GetString("AnalyticsCollectorUrl", settings.CollectorEndpointUri);
    return settings;
}

Talvera::CoppaType GetCoppaType() {
    switch (CoppaGdprUtil::GetCoppaState()) {
        case OvrinNet::LegislationState::Overage:
            return Talvera::CoppaType::OfAge;
        case OvrinNet::LegislationState::Underage:
            return Talvera::CoppaType::UnderAge;
        // Any state other than the two above is reported as unknown, not guessed to be of age.
        default:
            return Talvera::CoppaType::UnknownAge;
    }
}

Tracked::ConnectionType GetConnectionType() {
    switch (SystemInfo::InternetReachability()) {
        case InternetReachability::CarrierDataNetwork:
            return Tracked::ConnectionType::Mobile;
        case InternetReachability::LocalAreaNetwork:
            return Tracked::ConnectionType::Local;
        default:
            return Tracked::ConnectionType::Offline;
    }
}

Tracked::AppOpenMethod GetOpenMethod(Context& root) {
    using enum Tracked::AppOpenMethod;
    // A notification takes precedence over a deep link. A group such as "local_energy" counts as
    // local, and a group without "local_", even an empty one, as push. The last URL matters only
    // when no notification was opened.
    if (const auto opened = root.GetBinding<INotificationCenter>()->LastOpened())
        return opened->Group.find("local_") != std::string::npos ? LocalNotification : PushNotification;
    return root.GetBinding<DeepLinkManager>()->LastUrl().empty() ? Standard : URL;
}

std::optional<std::string> GetOpenInfo(Context& root) {
    const auto opened = root.GetBinding<INotificationCenter>()->LastOpened();
    // Only a notification's group is reported; an app opened by URL or in the ordinary way yields
    // no info.
    return opened && !opened->Group.empty() ? std::optional(opened->Group) : std::nullopt;
}

/// The SDK only drops the event that it was filling, so a provider's failure is reported from here.
template <class Provider>
auto Trap(Provider provider) {
    // The provider is copied into the returned lambda because the SDK calls it long after Trap has
    // returned. The exception is rethrown after logging, so the SDK still sees the failure and
    // does not get a made-up value.
    return [provider] {
        try {
            return provider();
        } catch (...) {
            HvLogger::LogException(std::current_exception());
            throw;
        }
    };
}

std::string TextOf(const LooseValue* token) {
    // A missing or null value becomes empty text. Strings are returned as they are, since ToJson
    // would put quotes around them; other values, such as a numeric version, go through ToJson.
    if (!token || token->IsNull()) return {};
    const auto* const text = token->If<std::string>();
    return text ? *text : ToJson(*token);
}

AbTestDi2Analytics::Treatments TreatmentsOf(const LooseMap& experiments) {
    AbTestDi2Analytics::Treatments treatments;
    // An experiment "Shop" with s "B" and v "2" is stored as "shop" with the treatment "b_v2". If
    // both are missing, the treatment is just "_v".
    for (const auto& [name, group] : experiments)
        treatments.Set(ToLower(name), ToLower(TextOf(group.Find("s")) + "_v" + TextOf(group.Find("v"))));
    return treatments;
}

}  // namespace

std::string Di2AnalyticsService::GetEventPath() const {
    return Application::PersistentDataPath() + "/Di2Events";
}

Task<> Di2AnalyticsService::Initialize() {
    if (!Enabled) {
        // Initialized is not set on this path, and the server is not asked for experiments.
        _root->GetBinding<TrackingChannel>()->Disable();
        co_return;
    }
    StartCommonSdk();
    // The age category needs the common SDK to be running and is set before the analytics SDK
    // starts, so that no analytics begin without it.
    Talvera::OstrelCoppaService::Service().SetCoppaType(GetCoppaType());
    StartAnalyticsSdk();

    // The service may be gone by the time the server answers. This reference is tested after the
    // wait, before any member is used again.
    const Ref<Di2AnalyticsService> self = this;
    const auto request = std::make_shared<OvrinNet::OnlineStorageReadRequest>();
    request->Key = "fmb_ab";
    const auto [experiments, error] =
        co_await _root->GetBinding<OvrinNet::IGameServer>()->SendWithIErrorAsync(request);
    if (!self) co_return;
    // A failed or empty read only skips the A/B test event. The error is not looked at, and the
    // opening events are still sent.
    if (experiments && !experiments->Content.empty())
        _root->GetBinding<AbTestDi2Analytics>()->SendEvent(TreatmentsOf(experiments->Content),
                                                           "ab_test_state");
    SendOpeningEvents();
    Initialized = true;
}

void Di2AnalyticsService::StartCommonSdk() {
    Talvera::OstrelCommonService::Init(BuildCommonSettings(*_root->GetBinding<OvrinNet::Configuration>()));
    const auto& context = Talvera::OstrelCommonService::Service().CommonContext;
    // The common SDK can outlive this service, so its providers hold a reference and return no
    // value once the service has gone.
    const Ref<Di2AnalyticsService> self = this;
    context->AddCurrentLevelProvider(Trap(
        [self] { return self ? std::optional(self->_playerState.GetCurrentPlayerLevel()) : std::nullopt; }));
    context->AddSocialIdProvider(
        Trap([self] { return self ? std::optional(self->AccountIdText()) : std::nullopt; }));
}

void Di2AnalyticsService::StartAnalyticsSdk() {
    // The balances are prepared first because the callbacks handed to Init read them from this
    // provider.
    _root->GetBinding<AnalyticsGameBalanceProvider>()->InitializeAllBalances();
    Talvera::OstrelAnalyticsService::Init(
        BuildAnalyticsSettings(*_root->GetBinding<OvrinNet::Configuration>()), BuildCallbacks());
    // Kept in the model because AdjustService::Initialize takes the identifier from there for its
    // session parameters.
    _model.NopraIdentifier = Talvera::OstrelNopraService::Service().GetIdentifier();

    Talvera::AnalyticsService& analytics = Talvera::OstrelAnalyticsService::Service();
    _root->GetBinding<TrackingChannel>()->Open(analytics, ToLower(SystemUtil::GetEnvironmentString()));
    // Remembers the UUID of the latest item action that was sent, in the facade for item actions.
    // The observer is registered before AppInitialized, so it is in place for whatever that call
    // sends.
    analytics.AddEventObserver({this, [this](const Talvera::SentEvent& sent) {
                                    if (const auto* action = sent.As<Tracked::ItemAction>())
                                        _root->GetBinding<ItemActionDi2Analytics>()->LastItemActionUuid =
                                            action->EventUUID;
                                }});
    analytics.AppInitialized();
}

Talvera::AnalyticsCallbacks Di2AnalyticsService::BuildCallbacks() {
    Talvera::AnalyticsCallbacks callbacks;
    // The lambdas below capture a plain this, unlike those in StartCommonSdk. Owner tells the SDK
    // which object they depend on, so it must be set along with them.
    callbacks.Owner = Ref<const Trackable>(this);
    callbacks.ConnectionType = GetConnectionType;
    callbacks.Identifiers = Trap([this] { return GetIdentifiers(); });
    callbacks.GameBalances =
        Trap([this] { return _root->GetBinding<AnalyticsGameBalanceProvider>()->GetBalances(); });
    callbacks.PlayerState = Trap([this] { return _playerState.GetPlayerState(); });
    callbacks.OpenMethod = Trap([this] { return GetOpenMethod(*_root); });
    callbacks.OpenInfo = Trap([this] { return GetOpenInfo(*_root); });
    return callbacks;
}

Talvera::IdentifierValues Di2AnalyticsService::GetIdentifiers() const {
    // The first id is the same account text that the social id provider gives the common SDK, so
    // both SDKs name the player alike.
    return {{IdType::ThirdPartyUserIdentifier, AccountIdText()},
            {IdType::BackendId, _root->GetBinding<OvrinNet::SessionInformation>()->Current().CustomerId}};
}

void Di2AnalyticsService::SetGameBalanceIncludeGear(bool includesGear) const {
    _root->GetBinding<AnalyticsGameBalanceProvider>()->IncludeGearsInAllBalance = includesGear;
}

void Di2AnalyticsService::SendOpeningEvents() {
    // Events held back until now go out before the gear flag changes. The flag is then set ahead
    // of the initial item event, so that balances sent from there on include gears.
    _root->GetBinding<TrackingChannel>()->SendAllDelayedEvents();
    SetGameBalanceIncludeGear(true);
    _root->GetBinding<ItemActionDi2Analytics>()->SendInitialEvent();
    _root->GetBinding<UpiInventoryDi2Analytics>()->SendEvent();
}

std::string Di2AnalyticsService::AccountIdText() const {
    return ToText(_root->GetBinding<LoginService>()->AccountId());
}

}  // namespace Havrel
