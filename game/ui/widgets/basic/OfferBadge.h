#pragma once

#include <cstdint>
#include <string_view>

#include "client-kit/assets/BundledReference.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

struct InGameNotification;

/// An offer's emblem with its name and countdown. Its owner decides what a press does.
class OfferBadge final : public Component {
public:
    /// Pressable.
    static void Build(Builder<OfferBadge>& ui);

    void Show(bool active) const { GetGameObject()->SetActive(active); }
    /// An empty reference leaves its picture as it is.
    void Setup(std::string_view localizationKey, const SpriteBundledRef& icon,
               const SpriteBundledRef& background) const;
    /// The countdown only shows if both times are above 0.
    void SetTimerComponent(std::int64_t msRemaining, std::int64_t msMax) const;
    void SetNotificationBlip(const InGameNotification* notification) const;
    void Reset() const;

private:
    Wired<TextComponent> _textComponent;
    Wired<ImageComponent> _iconImage;
    Wired<ImageComponent> _backgroundImage;
    Wired<TimerComponent> _timerComponent;
    Wired<InGameNotificationBlip> _notificationBlip;
};

}  // namespace Havrel
