/*
 * Builds a tab as a pressable icon with a caption, and lays a badge, a multiplier sign, a timer
 * and a message over it. All of these but the badge are built hidden, and the methods here and in
 * the header switch the parts on their own.
 */
#include "game/ui/widgets/basic/BottomNavigationBarButtonComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BottomNavigationBarButtonComponent::Build(Builder<BottomNavigationBarButtonComponent>& ui) {
    const auto face = ui.AsOverlay().Pressable().Column("Face").Gap(0).Centered();
    const auto icon = face.Icon({}, 108);
    const auto caption = face.Number().Named("Caption").FontSize(30);
    // Runs once the face exists, because the base looks for its label among the children made so
    // far. It also sets `_button`, which the next line needs.
    ui.BuildBase<ButtonComponent>();
    ui->_button->TargetGraphic = icon;

    ui->_notificationBlip = icon.Add<InGameNotificationBlip>();
    const auto boost = icon.Icon("shape circle fill=#7EE36A,#25A244 icon=chevron-double-up", IconSize::Small);
    ui->_rewardMultiplierObject =
        boost.Named("Multiplier").Pin(Align::Start, Align::Start, {-24, 8}).Hidden();
    ui->_timer = ui.Add<TimerComponent>().Pin(Align::Center, Align::Start, {0, 84}).Hidden();
    ui->_textMessage = ui.Number()
                           .Named("Message")
                           .FontSize(30)
                           .Tint(Theme::Accent)
                           .Pin(Align::Center, Align::Start, {0, 30})
                           .Hidden();
    ui->_animator =
        ui.Animate(Switch("Normal", Look("Disabled").Tint(icon, {Theme::Dimmed}).Alpha(caption, {0.5f})));
    ui->_animator->KeepsStateWhileInactive = true;
}

// The badge and the multiplier sign stay as they are.
void BottomNavigationBarButtonComponent::ClearFX() const {
    _textMessage->Hide();
    _timer->Hide();
}

void BottomNavigationBarButtonComponent::ToggleNotification(const InGameNotification& notification) {
    _notificationBlip->SetUpNotification(notification);
    _hasNotification = notification.HasNotifications();
}

void BottomNavigationBarButtonComponent::Disable() const {
    // The button's own transition has the icon as its target, so it is switched off before the
    // animator dims that same icon.
    _button->Transition = Transition::None;
    _animator->SetTrigger("Disabled");
}

}  // namespace Havrel
