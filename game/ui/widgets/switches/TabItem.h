#pragma once

#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// One tab of a strip.
class TabItem : public Component {
public:
    /// Its row "Face" holds the caption, and takes an icon as well.
    static void Build(Builder<TabItem>& ui);

    Animator* GetAnimator() const noexcept { return _animator.Get(); }
    Button& GetButton() const { return *_button; }

    void AddOnClickListener(Handler<> action) const { _button->Clicked += std::move(action); }
    void RemoveOnClickListener() const { _button->Clicked.RemoveAllListeners(); }
    /// For presses while the tab is disabled.
    void AddDisabledOnClickListener(Handler<> action) const;
    void RemoveDisabledOnClickListener() const;

    void SetButtonEnabled(bool enable) const;
    void SetTabActive(bool isActive) const { GetGameObject()->SetActive(isActive); }
    void SetText(std::string_view localizationKey) const;
    void ShowBlip(const InGameNotification& notification) const;
    void HideBlip() const { Activate(_notificationBlip, false); }

protected:
    Linked<Animator> _animator;
    Wired<Button> _button;
    Linked<Button> _invisibleButton;
    Linked<InGameNotificationBlip> _notificationBlip;
    Linked<TextComponent> _text;
};

}  // namespace Havrel
