#pragma once

#include "data/AbilityType.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

struct AbilityData;

/// An ability's icon above a title in capitals.
class AbilityIconComponent : public UIComponent {
public:
    /// A template makes it a button with `OnClick`.
    static void Build(Builder<AbilityIconComponent>& ui);

    /// The title is that of the type. One that isn't enabled is only hidden.
    void Initialize(AbilityType type, const InGameNotification& notification, const AbilityData* ability,
                    bool isEnabled);
    void Initialize(std::string_view title, const InGameNotification& notification,
                    const AbilityData* ability, bool localize);

    void SetLocalizedTitle(std::string_view key) const;
    void SetTitle(std::string_view text) const;
    void SetIcon(const AbilityData* ability);
    void OverrideIcon(const SpriteBundledRef& icon);
    void SetNotification(const InGameNotification& notification) const {
        _notification->SetUpNotification(notification);
    }
    /// Selects its button, if it has one.
    void UpdateButton() const;

    void ResetState() override {}

private:
    Wired<TextComponent> _title;
    Wired<Image> _abilityIcon;
    Wired<InGameNotificationBlip> _notification;
    LatestLoad _iconLoad;
};

}  // namespace Havrel
