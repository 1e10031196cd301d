#pragma once

#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

/// A tab of the bar at the bottom, with a badge, a timer and a word of news.
class BottomNavigationBarButtonComponent : public ButtonComponent {
public:
    /// The bar gives its parts "Icon" and "Caption" their content.
    static void Build(Builder<BottomNavigationBarButtonComponent>& ui);

    bool HasNotification() const noexcept { return _hasNotification; }
    TimerComponent& Timer() const { return *_timer; }
    TextComponent& TextMessage() const { return *_textMessage; }

    void ClearFX() const;
    void ToggleNotification(const InGameNotification& notification);
    void ToggleRewardMultiplierObject(bool isShown) const { _rewardMultiplierObject->SetActive(isShown); }
    /// Only in its look: it can still be pressed.
    void Disable() const;

private:
    Wired<TextComponent> _textMessage;
    Wired<TimerComponent> _timer;
    Wired<InGameNotificationBlip> _notificationBlip;
    Wired<Animator> _animator;
    Wired<GameObject> _rewardMultiplierObject;
    bool _hasNotification = false;
};

}  // namespace Havrel
