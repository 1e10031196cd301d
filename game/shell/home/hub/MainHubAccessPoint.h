#pragma once

#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// Something in the hub that can be tapped, with a sign, a badge, and a banner for news.
class MainHubAccessPoint final : public Component {
public:
    /// The scene gives its parts "Picture" and "Caption" their content.
    static void Build(Builder<MainHubAccessPoint>& ui);

    /// Only its look: it can still be tapped.
    void SetInteractable(bool isInteractable) const { _animator->SetBool("Locked", !isInteractable); }
    /// An empty key hides the banner.
    void SetLiveOpsBanner(const std::string& textLocKey) const;
    void SetUpNotification(const InGameNotification& notification) const {
        _badge->SetUpNotification(notification);
    }

private:
    Wired<Animator> _animator;
    Wired<InGameNotificationBlip> _badge;
    Wired<GameObject> _banner;
    Wired<TextComponent> _bannerText;
};

}  // namespace Havrel
