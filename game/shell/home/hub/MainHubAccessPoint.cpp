/*
 * Builds a tappable building of the hub out of a picture, a sign with caption and lock, a
 * notification badge and a banner. Build wires the parts that the setters use later, and the
 * locked look is driven by one animator flag instead of by changing the parts one by one.
 */
#include "game/shell/home/hub/MainHubAccessPoint.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void MainHubAccessPoint::Build(Builder<MainHubAccessPoint>& ui) {
    const auto picture = ui.AsOverlay().Picture().Named("Picture").Grow();
    const auto sign = ui.Pill("Sign").Pin(Align::Center, Align::End, {0, -36});
    // Players tap the names, too.
    sign.Get<Image>()->IsHitTarget = true;
    const auto lock = sign.Icon("lock", IconSize::Tiny).Named("Lock").Tint(Theme::Accent).Hidden();
    sign.Number().Named("Caption").FontSize(36);
    ui->_badge = sign.Add<InGameNotificationBlip>("Badge").Pin(Align::End, Align::Start, {32, 26});

    // Clear of the badge, whose corner reaches over the sign.
    const auto banner = ui.Tag("Banner").Pin(Align::Center, Align::End, {0, 50}).Hidden();
    banner.Get<Image>()->IsHitTarget = true;
    ui->_banner = banner;
    ui->_bannerText = banner.Number().FontSize(26);
    // While "Locked" is set, the picture is tinted faint and the lock icon appears; otherwise the
    // "Open" look applies.
    ui->_animator = ui.Animate(
        SwitchBy("Locked", "Open", Look("Closed").Tint(picture, {Theme::FaintText}).Active(lock, {true})));
    ui->_animator->KeepsStateWhileInactive = true;
}

void MainHubAccessPoint::SetLiveOpsBanner(const std::string& textLocKey) const {
    _banner->SetActive(!textLocKey.empty());
    // The text is left alone for an empty key, as the banner is hidden by then.
    if (!textLocKey.empty()) _bannerText->SetLocalizationKey(textLocKey);
}

}  // namespace Havrel
