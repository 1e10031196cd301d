#pragma once

#include <vector>

#include "core/events/Handler.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "game/ui/missions/stars/CampaignStars.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

enum class EventMapNodeState { Locked, Completed, Active };

/// Where a mission stands on the path that winds up the map.
enum class EventNodeType { Start, Center, Left, Right, CLeft, CRight, End };

EventNodeType GetNodeTypeByIndex(int index, int lastIndex) noexcept;

/// A mission on the map of an event, with the steps that lead to it from the one below.
class EventMapNode final : public Component {
public:
    static void Build(Builder<EventMapNode>& ui);

    /// The handler gets the index.
    void Initialize(MissionHubEvent& event, int missionIndex, Handler<int> nodePressed);
    EventMapNodeState State() const noexcept { return _state; }

private:
    void Place(int lastIndex) const;
    void OnNodePressed() { _nodePressed(_missionIndex); }

    Wired<RectTransform> _node;
    std::vector<Wired<Image>> _steps;
    Wired<TextComponent> _missionIndexText;
    Wired<TextComponent> _nameText;
    Wired<CampaignStars> _stars;
    Wired<Animator> _animator;
    NotCloned<Handler<int>> _nodePressed;
    int _missionIndex = 0;
    EventMapNodeState _state{};
};

}  // namespace Havrel
