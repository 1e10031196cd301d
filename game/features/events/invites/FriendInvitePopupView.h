#pragma once

#include "client-kit/navigation/PopupViewBase.h"
#include "core/events/Handler.h"
#include "engine/graphics/Image.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardTrack.h"

namespace Havrel {

class FriendInviteEventModel;

/// How many friends have come, what they bring, and two ways to invite more.
class FriendInvitePopupView final : public PopupViewBase {
public:
    static void Build(Builder<FriendInvitePopupView>& ui);

    /// The second handler gets the index of a milestone.
    void Show(const FriendInviteHubEvent& event, Handler<> sharePressed, const Handler<int>& rewardPressed);
    void UpdateRewards(const FriendInviteEventModel& model) const;
    RectTransform* GetRootTranformToolTip(int index) const { return _track->RectOf(index); }

private:
    void ToggleInfoPanel() { Activate(_infoText, !_infoText->GetGameObject()->IsActiveSelf()); }

    Wired<TextComponent> _title;
    Wired<Image> _background;
    Wired<TextComponent> _description;
    Wired<TextComponent> _infoText;
    Wired<RewardTrack> _track;
    NotCloned<Handler<>> _sharePressed;
};

}  // namespace Havrel
