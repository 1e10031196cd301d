/*
 * Builds the badge of an offer and runs its countdown. Initialising stores the actions and the id,
 * works out when the badge and the offer end, and starts the ticker. Each tick updates the timer
 * or, once the earlier end is reached, reports the expiry and destroys the object.
 */
#include "game/features/campaign/overlay/LivingWorldNotification.h"

#include <algorithm>

#include "data/time/TimeUtil.h"
#include "engine/animation/ShortForms.h"
#include "engine/objects/Object.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldNotificationData.h"
#include "support/text/Numbers.h"

namespace Havrel {

void LivingWorldNotification::Build(Builder<LivingWorldNotification>& ui) {
    ui.AsColumn().Gap(Space::None).Width(210).OnClick(&LivingWorldNotification::AccessNotification);
    const auto emblem = ui.Overlay("Emblem").Size(160).AlignX(Align::Center);
    emblem.Icon("shape burst fill=#FF8A5E,#D62F3C border=#FFE9A8,#D9932B", 160).Plays(Pulse(1.4f));
    ui->_cdnIcon = emblem.Icon("item chest", 104);
    ui->_timer = ui.Add<TimerComponent>();
    ui->_ticker = ui;
}

void LivingWorldNotification::InitializeLivingWorldNotification(
    Handler<std::string> buttonPressed, Handler<std::string> notificationExpired,
    const LivingWorldNotificationData& notification, std::string notificationId, std::int64_t since,
    std::optional<std::int64_t> offerEnd, std::shared_ptr<const Sprite> cdnImage) {
    if (cdnImage) _cdnIcon->SetSprite(std::move(cdnImage));
    _buttonPressed = std::move(buttonPressed);
    _notificationExpired = std::move(notificationExpired);
    _notificationId = std::move(notificationId);
    _startTimestamp = since;
    // `Timeleft` is in minutes: 90 of them from a `since` of 1,000,000 end at 1,000,000 + 90 *
    // 60,000 = 6,400,000. The sum is made in double and saturates on its way back, so a huge value
    // cannot overflow.
    _endTimestamp =
        SaturatingCast<std::int64_t>(static_cast<double>(_startTimestamp) +
                                     static_cast<double>(notification.Timeleft) * TimeUtil::MinutesToMsLong);
    // Without an offer end, the badge's own end serves for both.
    _offerEnd = offerEnd.value_or(_endTimestamp);
    _ticker->Run(Bind<&LivingWorldNotification::Tick>(this));
}

void LivingWorldNotification::Tick() {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    if (now >= std::min(_endTimestamp, _offerEnd)) return DestroyNotification();
    // Counts to the offer's end even if the badge goes sooner: with 10 minutes of offer and 4 of
    // badge, it goes with about 6 still showing.
    _timer->SetTimer(_offerEnd - now, _offerEnd - _startTimestamp);
}

void LivingWorldNotification::DestroyNotification() {
    // Reported before the destruction, as the action and the id are members of this component.
    _notificationExpired(_notificationId);
    Destroy(GetGameObject());
}

}  // namespace Havrel
