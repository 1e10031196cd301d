/*
 * Shows facts about the client, its session and its clocks, and offers buttons that poke at single
 * services. The facts are written in OnStarted; only the two clocks are renewed in OnUpdate. Many
 * buttons fetch their service from RootServices at the press and keep nothing in the panel. Longer
 * work runs as a routine on RuntimeHook. Two stored switches, one for local notifications and one
 * for the logo, show their state in the captions of their buttons, which UpdateSwitchLabels writes
 * after each change.
 */
#include "game/shell/debug/cheats/CheatsSystemPanel.h"

#include <fmt/ranges.h>

#include "backend/core/information/BuildInformation.h"
#include "backend/core/session/SessionInformation.h"
#include "client-kit/assets/AssetManager.h"
#include "core/routines/Routine.h"
#include "data/GeneratePromoCodeRequest.h"
#include "data/GeneratePromoCodeResponse.h"
#include "data/HeartbeatRequest.h"
#include "data/HeartbeatResponse.h"
#include "data/MatchmakingRequest.h"
#include "data/MatchmakingResponse.h"
#include "data/time/TimeUtil.h"
#include "engine/application/Device.h"
#include "engine/application/SystemInfo.h"
#include "engine/bundles/Resources.h"
#include "engine/objects/FindObjects.h"
#include "game/features/rating/HvRateThisAppManager.h"
#include "game/features/support-desk/SupportDeskController.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/diagnostics/SystemUtil.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/services/app-core/texts/LocalizationHelper.h"
#include "game/services/notifications/device/IAudienceService.h"
#include "game/services/notifications/local/LocalNotificationController.h"
#include "game/services/notifications/local/ReminderScheduler.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdModel.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "game/shell/debug/PerformanceHUD.h"
#include "game/shell/debug/cheats/CheatsBattle.h"
#include "game/shell/debug/cheats/FormatLocalTime.h"
#include "game/shell/home/redirection/InGameRedirectionService.h"
#include "game/ui/navigation/boot/BootPopupViews.h"
#include "game/ui/navigation/boot/PermissionPopups.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/profile/AppModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/time/WallClock.h"

namespace Havrel {
namespace {

// Built on the scheduler's own key, so both speak of the same stored switch.
constexpr StoredSwitch LocalNotifCheat{ReminderScheduler::CheatKey};

// Returns the name and the slanted value, grey unless ignoreColor is set; that is for a value that
// brings its own colours. An empty value reads Not Available, so callers pass an empty text for
// what is missing.
std::string GetFormattedInfo(std::string_view name, std::string_view value, bool ignoreColor = false) {
    const std::string slanted = fmt::format("<i angle=20>{}</i>", value.empty() ? "Not Available" : value);
    return ignoreColor ? fmt::format("{}: {}", name, slanted)
                       : fmt::format("{}: <color=#9e9e9e>{}</color>", name, slanted);
}

std::string DescribeNotifications() {
    const auto audience = RootServices::Get<IAudienceService>();
    return fmt::format("User notifications enabled {}\nNamed user {}\nNotifications authorized {}",
                       ToText(audience->AreUserNotificationsEnabled()), audience->NamedUserId(),
                       ToText(RootServices::Get<LocalNotificationController>()->IsAuthorized()));
}

// The unloading is awaited first, and the asset manager clears its references in a later step.
Routine FlushAssets() {
    co_yield Resources::UnloadUnusedAssets();
    AssetManager::CleanupZombieReferences();
}

Routine ProvokeRateLimit(Ref<ServerDispatcher> dispatcher, bool withMatchmaking) {
    constexpr int MostRequests = 32;
    // Both conditions are tested anew before each request, since the popup may appear, or the
    // dispatcher go, during the wait.
    for (int sent = 0; sent < MostRequests && dispatcher && !FindComponent<RateLimitExceededPopupView>();
         ++sent) {
        if (withMatchmaking) {
            dispatcher->Post(MatchmakingRequest(), {.RetryCount = RequestRetryCount});
        } else {
            dispatcher->Post(HeartbeatRequest());
        }
        co_yield WaitForSeconds(0.3f);
    }
}

}  // namespace

void CheatsSystemPanel::Build(Builder<CheatsSystemPanel>& ui) {
    using Self = CheatsSystemPanel;
    const auto list = ui.AsColumn().ScrollList();
    const auto information = AddSection(list, "Client");
    ui->_facts = information.Paragraph().Named("Facts").ContentX(Align::Start);
    ui->_clocks = information.Paragraph().Named("Clocks").ContentX(Align::Start);
    ui->_notifications = information.Paragraph().Named("Notifications").ContentX(Align::Start);

    const auto tests = AddSection(list, "Tests");
    const auto buttons = tests.Grid(2);
    AddButton(buttons, "Reboot").OnClick(&Self::OnRebootstrap);
    AddButton(buttons, "Reboot without texts").OnClick(&Self::OnRebootstrapSkipLocalization);
    // One method serves both floods; the bound value picks matchmaking or heartbeats.
    AddButton(buttons, "Flood heartbeats").OnClick(&Self::TestRateLimit, false);
    AddButton(buttons, "Flood matchmaking").OnClick(&Self::TestRateLimit, true);
    AddButton(buttons, "Rate the app").OnClick(&Self::OnRateAppPressed);
    AddButton(buttons, "Promo code").OnClick(&Self::OnGeneratePromoCode);
    AddButton(buttons, "Write analytics").OnClick(&Self::OnWriteAllAnalyticEvents);
    AddButton(buttons, "Support").OnClick(&Self::OnOpenSupportConversation);
    AddButton(buttons, "Ask for notifications").OnClick(&Self::OnTriggerLocalNotificationPermissionPressed);
    AddButton(buttons, "Performance").OnClick(&Self::TogglePerformanceHUD);
    AddButton(buttons, "Flush assets").OnClick(&Self::FlushCachedAssetMemory);
    // This caption and the logo's are handed over as labels instead of texts, because they change
    // with the switch; UpdateSwitchLabels gives them their words.
    tests.SecondaryButton("LocalNotification", ui->_localNotificationLabel)
        .Compact()
        .OnClick(&Self::OnSendLocalNotificationPressed);
    tests.SecondaryButton("Logo", ui->_logoLabel).Compact().OnClick(&Self::ToggleBattleCheatsHvLogo);

    const auto redeem = AddSection(list, "Codes").Row();
    ui->_redeemCodeInput = redeem.TextField("Code", "Code").Grow();
    AddButton(redeem, "Redeem").OnClick(&Self::OnRedeemPressed);
}

void CheatsSystemPanel::OnStarted() {
    const auto session = RootServices::Get<OvrinNet::SessionInformation>();
    const Device& device = SystemInfo::Device();
    // Read in OnStarted alone, so a value that changes while the panel is open stays as it was.
    // Without an account the id is passed as an empty text, and the environment keeps its own
    // colours.
    const std::string rows[] = {
        GetFormattedInfo("Support Key", session->Current().CustomerId),
        GetFormattedInfo("User ID", session->AccountId() ? std::to_string(*session->AccountId()) : ""),
        GetFormattedInfo(
            "Gamer ID",
            RootServices::Get<SocialManager>()->GetModel<GamerIdModel>().Own().DisplayGamerId().Markup()),
        GetFormattedInfo("App Version", AppContext::AppVersion()),
        GetFormattedInfo("Server Version", RootServices::Get<AppModel>()->ServerExtensionVersion),
        GetFormattedInfo("OvrinNet Version",
                         RootServices::Get<OvrinNet::BuildInformation>()->FrameworkVersion),
        GetFormattedInfo("Server URL", SystemUtil::GetServerUrl()),
        GetFormattedInfo("Environment", SystemUtil::GetColoredEnvironmentString(), true),
        GetFormattedInfo("Device Model", device.Model),
        GetFormattedInfo("Operating System", device.OperatingSystem),
        GetFormattedInfo("Device Language", ToString(device.Language())),
        GetFormattedInfo("Game Language",
                         ToString(RootServices::Get<LocalizationHelper>()->CurrentLanguage())),
    };
    _facts->SetText(fmt::to_string(fmt::join(rows, "\n")));
    _notifications->SetText(DescribeNotifications());
    // Gives the two switch buttons their first captions.
    UpdateSwitchLabels();
}

void CheatsSystemPanel::OnUpdate() {
    // The first row is the device's clock, passed in explicitly; the second leaves the time to
    // TimeUtil. Side by side they show how far the two differ.
    _clocks->SetText(GetFormattedInfo("Device Current Time",
                                      FormatLocalTime(TimeUtil::GetUtcUnixTimestampMs(WallClock::Now()))) +
                     "\n" +
                     GetFormattedInfo("Server Current Time",
                                      TimeUtil::FormatTimestamp(TimeUtil::GetUtcUnixTimestampMs())));
}

void CheatsSystemPanel::OnRebootstrap() { RootServices::Get<IStartUp>()->ReBootstrap(); }

void CheatsSystemPanel::OnRebootstrapSkipLocalization() {
    const auto startUp = RootServices::Get<IStartUp>();
    // Set before the bootstrap is made to fail, so that the next start already sees it.
    startUp->BootstrapSkipLocalization = true;
    startUp->FaultBootstrap();
}

void CheatsSystemPanel::TestRateLimit(bool withMatchmaking) {
    // Runs on RuntimeHook, and the routine holds the dispatcher and a flag but nothing of this
    // panel, so it does not need the panel to go on.
    RuntimeHook::StartCoroutine(ProvokeRateLimit(RootServices::Get<ServerDispatcher>(), withMatchmaking));
}

void CheatsSystemPanel::OnRateAppPressed() {
    RootServices::Get<HvRateThisAppManager>()->ShowSystemPopup("test", "test", "test", "");
}

void CheatsSystemPanel::OnGeneratePromoCode() {
    // The answer is not handled here: no callback goes with the request.
    RootServices::Get<ServerDispatcher>()->Post(GeneratePromoCodeRequest());
}

void CheatsSystemPanel::OnWriteAllAnalyticEvents() {
    RootServices::Get<AnalyticsManager>()->WriteAllEventsToDisk();
}

void CheatsSystemPanel::OnOpenSupportConversation() {
    RootServices::Get<SupportDeskController>()->ShowConversation(false);
}

void CheatsSystemPanel::OnTriggerLocalNotificationPermissionPressed() {
    ShowLocalNotificationPopup(*AppContext::Binder(), {});
}

void CheatsSystemPanel::OnSendLocalNotificationPressed() {
    // Flips the stored value, then reads it back for the caption, so the button shows what is
    // stored.
    LocalNotifCheat.Set(!LocalNotifCheat.IsOn());
    UpdateSwitchLabels();
}

// Writes both captions whichever switch changed. The logo's caption names what a press will do,
// while the other names the present state.
void CheatsSystemPanel::UpdateSwitchLabels() const {
    _logoLabel->SetText(CheatsBattle::HvLogo.IsOn() ? "Hide Battle Cheats HV Logo"
                                                    : "Show Battle Cheats HV Logo");
    _localNotificationLabel->SetText("Debug Local Notification: " + ToText(LocalNotifCheat.IsOn()));
}

void CheatsSystemPanel::OnRedeemPressed() {
    // An empty field sends nothing; other text goes on as typed, without trimming.
    if (!_redeemCodeInput->Text().empty())
        InGameRedirectionService::GetRedeemedRewards(_redeemCodeInput->Text());
}

void CheatsSystemPanel::TogglePerformanceHUD() { PerformanceHUD::Toggle(); }

void CheatsSystemPanel::ToggleBattleCheatsHvLogo() {
    // The switch belongs to CheatsBattle; this button changes it and holds no copy.
    CheatsBattle::HvLogo.Set(!CheatsBattle::HvLogo.IsOn());
    UpdateSwitchLabels();
}

void CheatsSystemPanel::FlushCachedAssetMemory() { RuntimeHook::StartCoroutine(FlushAssets()); }

}  // namespace Havrel
