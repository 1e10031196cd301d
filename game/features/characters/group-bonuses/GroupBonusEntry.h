/*
 * Describes a button that shows a partner or a group, chosen by the Initialize overload, and
 * raises an event when tapped. The event carries no uid, so the subscriber has to know which entry
 * it belongs to.
 */
#pragma once

#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class RosterCharacterModel;
struct GroupBonusData;

/// The button of a partner, or of a group.
class GroupBonusEntry final : public Component {
public:
    static void Build(Builder<GroupBonusEntry>& ui);

    Event<> OnTapAction;

    void Initialize(const RosterCharacterModel& ally, int level, bool isLocked) const;
    void Initialize(const GroupBonusData& groupBonus) const;
    void SetSelected(bool isSelected) const;
    void SetNotification(const InGameNotification& notification) const {
        _notification->SetUpNotification(notification);
    }
    // Also drops the subscribers of OnTapAction, so subscribe after this call, not before.
    void Reset();

private:
    Wired<Image> _coloredAsset;
    Wired<PortraitImage> _characterImage;
    Wired<ImageComponent> _groupIcon;
    Wired<TextComponent> _levelText;
    Wired<GameObject> _lockIcon;
    Wired<GameObject> _unrecruitedContainer;
    Wired<GameObject> _selectedGlow;
    Wired<InGameNotificationBlip> _notification;
};

}  // namespace Havrel
