/*
 * Builds the settings as a column of switches, account buttons and links, and later changes just
 * their state. The widgets share three events, with the enum value bound when they are built, so a
 * listener learns which one was used. The sign-in buttons come from one table, and a button's
 * index equals its row's, which Build sets up and SetButtonState depends on.
 */
#include "game/features/profile/settings/PlayerSettingsTab.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

struct Provider {
    LoginType Type;
    const char* Name;
    // The caption names what a press will do, not the present state: ConnectLoc is shown while the
    // provider is not linked, DisconnectLoc while it is.
    const char* ConnectLoc;
    const char* DisconnectLoc;
};

// A new row is enough to get a button. It stays hidden until SetButtonState reports the provider
// as valid.
constexpr Provider Providers[] = {
    {LoginType::Facebook, "Facebook", "IDS_PROFILE_SETTINGS_FB_TITLE",
     "IDS_PROFILE_SETTINGS_FB_DISONNECT_BTN"},
    {LoginType::GooglePlay, "Google", "IDS_PROFILE_SETTINGS_GOOGLE_TITLE",
     "IDS_PROFILE_SETTINGS_GOOGLE_DISCONNECT_BTN"},
    {LoginType::SignInWithApple, "Apple", "IDS_PROFILE_SETTINGS_APPLE_TITLE",
     "IDS_PROFILE_SETTINGS_APPLE_DISCONNECT_BTN"},
};

}  // namespace

void PlayerSettingsTab::Build(Builder<PlayerSettingsTab>& ui) {
    using Self = PlayerSettingsTab;
    ui.AsColumn().Gap(Space::Medium);
    const auto switches = ui.Card("Switches");
    // Binds the switch as the first argument of Toggled, so the toggle has to supply just its new
    // on or off value.
    const auto addSwitch = [&](Switch which, const char* name, const char* captionKey) {
        const auto row = switches.Row();
        row.Text(captionKey).Grow().ContentX(Align::Start);
        return row.Add<AnimatedToggle>(name).OnChange(&Self::Toggled, which);
    };
    ui->_musicToggle = addSwitch(Switch::Music, "Music", "IDS_PROFILE_SETTINGS_MUSIC_TITLE");
    ui->_sfxToggle = addSwitch(Switch::Sfx, "Sfx", "IDS_PROFILE_SETTINGS_SFX_TITLE");
    ui->_powerSaverToggle = addSwitch(Switch::PowerSaver, "PowerSaver", "IDS_PROFILE_SETTINGS_POWER_TITLE");

    const auto account = ui.Card("Account").ContentX(Align::Stretch);
    // Sized before the loop, because the loop takes references into the vector and wires widgets
    // through them. Growing it on the way could move the elements.
    ui->_providerButtons.resize(std::size(Providers));
    for (std::size_t index = 0; const Provider& provider : Providers) {
        ProviderButton& button = ui->_providerButtons[index++];
        button.Button = account.SecondaryButton(provider.Name, button.Caption)
                            .OnClick(&Self::ConnectPressed, provider.Type)
                            .Hidden();
    }
    // The chain ends in Add, so what is kept is the blip on the button, not the button itself.
    ui->_helpNotificationBlip = account.PrimaryButton("Help", "IDS_PROFILE_SETTINGS_HELP_BTN")
                                    .OnClick(&Self::Pressed, Entry::HelpAndSupport)
                                    .Add<InGameNotificationBlip>();

    const auto links = ui.Card("Links");
    const auto addLink = [&](Entry entry, const char* name, const char* captionKey) {
        return links.TextButton(name, captionKey).OnClick(&Self::Pressed, entry);
    };
    addLink(Entry::Credits, "Credits", "IDS_PROFILE_SETTINGS_CREDITS_BTN");
    addLink(Entry::Legal, "Legal", "IDS_PROFILE_SETTINGS_LEGAL_BTN");
    addLink(Entry::TermsOfService, "Terms", "IDS_PROFILE_SETTINGS_TOS_BTN");
    addLink(Entry::PrivacyPolicy, "Privacy", "IDS_PROFILE_SETTINGS_PRIVACY_BTN");
    // The one link kept in a field, since SetIdfaLinkState has to switch it on and off later.
    ui->_idfaLink = addLink(Entry::Idfa, "Tracking", "IDS_PROFILE_SETTINGS_IDFA_BTN");
    ui.DangerButton("DeleteAccount", "IDS_PROFILE_SETTINGS_DELETE_BTN")
        .Compact()
        .AlignX(Align::Center)
        .OnClick(&Self::Pressed, Entry::DeleteAccount);
}

void PlayerSettingsTab::Initialize(const GameSettings::Values& settings) const {
    _musicToggle->SetInitialState(settings.MusicEnabled);
    _sfxToggle->SetInitialState(settings.SfxEnabled);
    _powerSaverToggle->SetInitialState(settings.PowerSaverEnabled);
}

void PlayerSettingsTab::SetButtonState(LoginType provider, bool isValid, bool isConnected) const {
    const Provider* const found = std::ranges::find(Providers, provider, &Provider::Type);
    // The distance from the table's start is the button's index: GooglePlay is in the second row,
    // so it gives 1. A provider not in the table gives 3, one past the last button, and at()
    // throws before found is read.
    const ProviderButton& button = _providerButtons.at(static_cast<std::size_t>(found - Providers));
    button.Button->SetActive(isValid);
    button.Caption->SetLocalizationKey(isConnected ? found->DisconnectLoc : found->ConnectLoc);
}

}  // namespace Havrel
