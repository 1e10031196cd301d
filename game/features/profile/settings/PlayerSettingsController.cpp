/*
 * Turns input on the settings tab into effects: switches change sound or graphics and are saved,
 * entries open pages or popups, and provider buttons link or unlink a sign-in method. The
 * constructor subscribes to the tab's three events, and OnEnterTab loads the stored values and
 * button states. Linking runs as a task that ends either in refreshed buttons or in a popup that
 * can start the same task again.
 */
#include "game/features/profile/settings/PlayerSettingsController.h"

#include "backend/login/methods/LoginService.h"
#include "client-kit/sound/MixerGroupController.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/objects/FindObjects.h"
#include "engine/ui/input/Input.h"
#include "game/features/support-desk/SupportDeskController.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/login/SignInMethods.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/boot/PermissionPopups.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

std::string Localized(std::string_view key) { return LocalizationUtil::Localize(key); }

}  // namespace

PlayerSettingsController::PlayerSettingsController(Ref<Context> context, Ref<PlayerSettingsTab> view)
    : _context(std::move(context)), _view(std::move(view)) {
    using Self = PlayerSettingsController;
    _view->Toggled += Bind<&Self::OnToggled>(this);
    _view->ConnectPressed += Bind<&Self::OnConnectPressed>(this);
    _view->Pressed += Bind<&Self::OnPressed>(this);
    // The tracking link starts out inactive, and nothing in this class activates it later.
    _view->SetIdfaLinkState(false);
}

void PlayerSettingsController::OnEnterTab() const {
    _view->Initialize(_context->GetBinding<GameSettings>()->Settings);
    RefreshAccountButtons();
}

void PlayerSettingsController::OnToggled(PlayerSettingsTab::Switch which, bool isOn) const {
    using enum PlayerSettingsTab::Switch;
    const auto stored = _context->GetBinding<GameSettings>();
    // The mixer may be absent. The sound switches then skip it, but the choice is still stored,
    // saved and reported.
    const Ref<MixerGroupController> mixer = FindComponent<MixerGroupController>();
    // The name analytics receives, which differs from the enum's for two switches: Sfx is sent as
    // "sound" and PowerSaver as "battery".
    std::string subFeature;
    switch (which) {
        case Music:
            if (mixer) mixer->TurnOnOffMusic(isOn);
            stored->Settings.MusicEnabled = isOn;
            subFeature = "music";
            break;
        case Sfx:
            if (mixer) mixer->TurnOnOffSfx(isOn);
            stored->Settings.SfxEnabled = isOn;
            subFeature = "sound";
            break;
        case PowerSaver:
            _context->GetBinding<GraphicsTierController>()->ChangeGraphicsTierPref(isOn);
            stored->Settings.PowerSaverEnabled = isOn;
            subFeature = "battery";
            break;
    }
    // Saving and reporting are shared by the cases, so a new switch has to set its stored value
    // and its name before it breaks.
    stored->Save();
    _context->GetBinding<GameInteractionDi2Analytics>()->SendSettingsChangedEvent(isOn, subFeature);
}

void PlayerSettingsController::OnPressed(PlayerSettingsTab::Entry entry) const {
    using enum PlayerSettingsTab::Entry;
    // Each case returns the void call, so none can fall through into the next. Without a default,
    // a compiler can warn about an entry left out.
    switch (entry) {
        case HelpAndSupport:
            return _context->GetBinding<SupportDeskController>()->ShowHelp(false);
        case Credits:
            // This text is appended to the CDN base, so it holds just the rest of the address. The
            // three page links below are opened as they stand and must be complete.
            return OpenWebPage(_context->GetBinding<CdnLoader>()->CdnUrl() +
                               Localized("IDS_PROFILE_SETTINGS_CREDITS_LINK"));
        case Legal:
            return OpenWebPage(Localized("IDS_PROFILE_SETTINGS_LEGAL_LINK"));
        case TermsOfService:
            return OpenWebPage(Localized("IDS_BOOT_TOS_LINK"));
        case PrivacyPolicy:
            return OpenWebPage(Localized("IDS_BOOT_PRIVACY_LINK"));
        case Idfa:
            return ShowIdfaPermissionPopup(*_context);
        case DeleteAccount:
            return _context->GetBinding<SupportDeskController>()->ShowFirstAccountDeletionConfirmation();
    }
}

void PlayerSettingsController::OnConnectPressed(LoginType provider) {
    // The button may have come to mean the opposite.
    if (Input::IsDoubleClick()) return;
    // The direction is taken from the credential at the moment of the press, not from the caption:
    // a linked provider is unlinked, any other is linked.
    KeepPressed(ChangeLink(provider, !IsLinked(provider)));
}

Task<> PlayerSettingsController::ChangeLink(LoginType provider, bool links) {
    const auto login = _context->GetBinding<LoginService>();
    // Adding is awaited and removing is a plain call, but an Exception from either one leads to
    // the retry popup. The buttons are not refreshed then and keep their former captions.
    try {
        if (links) {
            co_await login->AddCredential(provider);
        } else {
            login->RemoveCredential(provider);
        }
    } catch (const Exception&) {
        co_return OfferRetry(provider, links);
    }
    RefreshAccountButtons();
}

// The callback copies the provider and direction, so a retry repeats the step that failed instead
// of choosing again from the present state.
void PlayerSettingsController::OfferRetry(LoginType provider, bool links) {
    ShowConfirmModal(*_context->GetBinding<NavigationManager>(),
                     {.Title = Localized("IDS_BOOT_ERROR_TITLE"),
                      .Description = Localized(links ? "IDS_PROFILE_SETTINGS_LOGIN_POP_FAIL_DESC"
                                                     : "IDS_PROFILE_SETTINGS_LOGOUT_POP_FAIL_DESC"),
                      .ButtonText = Localized("IDS_GLOBAL_RETRY_BTN"),
                      .ConfirmCallback = {this, [=, this] { Forget(ChangeLink(provider, links)); }}});
}

bool PlayerSettingsController::IsLinked(LoginType provider) const {
    // Any state other than Connected counts as not linked, and the button then offers to connect.
    return SignInServiceOf(*_context, provider)->CredentialState() == OvrinNet::CredentialState::Connected;
}

void PlayerSettingsController::RefreshAccountButtons() const {
    // The tab also has a button for Apple, but it gets no state here and so stays hidden as built.
    for (const LoginType provider : {LoginType::Facebook, LoginType::GooglePlay})
        _view->SetButtonState(provider, SignInServiceOf(*_context, provider)->IsValid(), IsLinked(provider));
}

}  // namespace Havrel
