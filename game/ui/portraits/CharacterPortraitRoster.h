#pragma once

#include "game/ui/portraits/CharacterPortrait.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/characters/EquippablesComponent.h"

namespace Havrel {

class ResourceModel;
class RosterModel;

/// A cell of the roster: how far a character's gear has come, and whether anything can be done for it.
class CharacterPortraitRoster : public CharacterPortrait {
public:
    static void Build(Builder<CharacterPortraitRoster>& ui);

    Event<std::string> OnRecruit;

    /// Without a roster there is no badge.
    void Initialize(Character model, const ResourceModel& resources, const RosterModel* roster, bool dimmed);
    void ShowResourceMultiplierIndicator(bool isVisible) const {
        Activate(_resourceMultiplierEventIndicator, isVisible);
    }
    void OnRecruitClicked();

    void ResetView() override;

private:
    void ShowAsRecruited(const ResourceModel& resources) const;
    void ShowAsUnrecruited() const;
    InGameNotification CountNotifications(const ResourceModel& resources) const;
    void ResetState() override;

    Wired<GearsComponent> _gears;
    Wired<GameObject> _dimmedComponent;
    Wired<InGameNotificationBlip> _notificationIcon;
    Wired<GameObject> _resourceMultiplierEventIndicator;
};

}  // namespace Havrel
