/*
 * Assembles an offer's emblem, name, countdown and notification badge, and fills them through
 * separate calls. None of the setters calls Show, and Reset ends by hiding the badge, so its owner
 * has to show it again for the next offer.
 */
#include "game/ui/widgets/basic/OfferBadge.h"

#include "game/ui/widgets/builder/Builder.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

void OfferBadge::Build(Builder<OfferBadge>& ui) {
    ui.AsColumn().Gap(Space::None).Width(200).Pressable();
    const auto emblem = ui.Overlay("Emblem").Size(150).AlignX(Align::Center);
    ui->_backgroundImage = emblem.Icon("shape burst fill=#FF8A5E,#D62F3C border=#FFE9A8,#D9932B", 150);
    ui->_iconImage = emblem.Icon("item chest", 100);
    ui->_notificationBlip = emblem.Add<InGameNotificationBlip>();
    ui->_textComponent = ui.Number().FontSize(28).Centered();
    ui->_timerComponent = ui.Add<TimerComponent>().Hidden();
}

void OfferBadge::Setup(std::string_view localizationKey, const SpriteBundledRef& icon,
                       const SpriteBundledRef& background) const {
    _textComponent->SetLocalizationKey(localizationKey);
    if (!icon.ReferenceIsNull()) _iconImage->ShowWithImage(icon);
    if (!background.ReferenceIsNull()) _backgroundImage->ShowWithImage(background);
}

void OfferBadge::SetTimerComponent(std::int64_t msRemaining, std::int64_t msMax) const {
    const bool isRunning = msRemaining > 0 && msMax > 0;
    // Without time left, as with 0 of 60000, the countdown is hidden and never receives the times.
    Activate(_timerComponent, isRunning);
    if (isRunning) _timerComponent->SetTimer(msRemaining, msMax);
}

void OfferBadge::SetNotificationBlip(const InGameNotification* notification) const {
    // Null changes nothing: a badge that was set earlier stays until Reset hides it.
    if (notification) _notificationBlip->SetUpNotification(*notification);
}

void OfferBadge::Reset() const {
    _textComponent->ResetState();
    // Setup skips empty references, so the first pictures must be back before the next offer.
    _iconImage->ResetToDefault();
    _backgroundImage->ResetToDefault();
    _timerComponent->HideAndReset();
    _notificationBlip->HideNotification();
    Show(false);
}

}  // namespace Havrel
