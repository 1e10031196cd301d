/*
 * Lays out the start-up screen and keeps it current. Build creates the widgets and stores those
 * that change later in the view's wired fields. After that each update copies the start-up
 * progress to the bar, while the public setters write texts and switch the fault icon when
 * somebody calls them. The layout sets no localized text, so the screen can stand before the
 * translations are there.
 */
#include "game/ui/navigation/boot/SplashScreenView.h"

#include "data/localization/LocalizationUtil.h"
#include "engine/ui/controls/Slider.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/BootstrapUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void SplashScreenView::Build(Builder<SplashScreenView>& ui) {
    const auto screen = ui.Screen().Gap(Space::Medium);
    const auto backdrop = ui.Find("Backdrop").Shows("backdrop city");
    backdrop.Get<Image>()->SetCrops(true, {0.5f, 0.7f});  // at the horizon
    screen.Spacer();
    const auto emblem = screen.Overlay("Emblem").Height(520);
    emblem.Rays();
    const auto gems = emblem.Row().Centered().Gap(Space::Tiny);
    gems.Icon("gem blue", IconSize::Large);
    gems.Icon("gem red", IconSize::Huge);
    gems.Icon("gem green", IconSize::Large);
    screen.Display("Havrel");
    screen.Spacer();
    screen.Spacer();

    const auto status = screen.Panel("Status");
    ui->_tipText = status.Paragraph().MinHeight(110);
    const auto bar = status.Bar(Tone::Primary);
    ui->_slider = bar;
    // The bar's own number label serves as the loading text, and LocalizationLoaded gives it its
    // words.
    ui->_loadingText = bar.Number();
    ui->_faulted =
        status.Icon("close").Named("Faulted").Tint(Theme::Warning).Pin(Align::End, Align::End).Hidden();
    const auto facts = status.Row();
    ui->_versionText = facts.Note().Grow();
    ui->_serverVersionText = facts.Note();
    ui->_supportKeyText = status.Note().Named("SupportKey");
}

void SplashScreenView::OnStarted() { CrashKeys::SetCurrentView("SplashScreen"); }

void SplashScreenView::OnUpdate() {
    // While no start-up service is registered, the bar simply keeps its last value.
    if (const auto startUp = RootServices::TryGet<IStartUp>())
        _slider->SetValue(startUp->ComputeBootstrapProgress());
}

void SplashScreenView::LocalizationLoaded() const {
    // Title and version are joined without a separator, so a space between them has to come from
    // the translation.
    _versionText->SetText(LocalizationUtil::Localize("IDS_BOOT_APPVERSION_TITLE") + AppContext::AppVersion());
    _loadingText->SetLocalizationKey("IDS_BOOT_LOADING_TITLE");
    _tipText->SetLocalizationKey(BootstrapUtil::GenerateTip());
}

void SplashScreenView::SetSupportKey(std::string_view supportKey) const {
    // Localized at the moment of the call. LocalizationLoaded doesn't set this text again, so call
    // this once the translations are there.
    _supportKeyText->SetText(LocalizationUtil::Localize("IDS_BOOT_SUPPKEY_TITLE").append(supportKey));
}

void SplashScreenView::SetServerVersion(std::string_view serverVersion) const {
    // The version fills a variable inside the text instead of following it, so a translation may
    // place it anywhere.
    _serverVersionText->SetText(LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize("IDS_PROFILE_VERSION_SERVER_TITLE"), "ServerVersion", serverVersion));
}

void SplashScreenView::SetFaulted() const { _faulted->SetActive(true); }

void SplashScreenView::ResetFaulted() const { _faulted->SetActive(false); }

}  // namespace Havrel
