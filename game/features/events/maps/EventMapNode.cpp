/*
 * Draws one mission on an event's map, along with the steps that lead to it from the mission
 * below. Build creates the parts once, with the state-dependent ones hidden; Initialize then fills
 * them for a mission, works out its state and plays the look of that name. Place comes after that,
 * because it reads the stored index and state. It derives the position of the mission below from
 * the indices alone, so a node needs no access to its neighbour.
 */
#include "game/features/events/maps/EventMapNode.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/math/Vector2.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/events/EventMissionModel.h"

namespace Havrel {
namespace {

// Also the vertical distance Place assumes to the mission below, so the steps line up only if the
// rows are stacked without gaps.
constexpr float RowHeight = 215;
constexpr int StepCount = 3;

/// From the middle of the map.
float OffsetOf(EventNodeType type) {
    // Indexed by the enum's value, so the order has to match EventNodeType.
    static constexpr float Offsets[] = {-330, -20, -330, 290, -20, -20, 0};
    return Offsets[static_cast<int>(type)];
}

}  // namespace

// With seven missions (last index 6) the offsets run -330, -20, 290, -20, -330, -20, 0. With an
// even count the last index is odd, and the last mission keeps its place in the winding. The End
// test comes first, so a lone mission is End, in the middle, and not Start.
EventNodeType GetNodeTypeByIndex(int index, int lastIndex) noexcept {
    using enum EventNodeType;
    if (index == lastIndex && lastIndex % 2 == 0) return End;
    if (index < 2) return index == 0 ? Start : Center;
    constexpr EventNodeType Winding[] = {Left, CLeft, Right, CRight};
    return Winding[index % 4];
}

void EventMapNode::Build(Builder<EventMapNode>& ui) {
    ui.AsOverlay().Height(RowHeight);
    for (int step = 0; step < StepCount; ++step)
        ui->_steps.push_back(ui.Icon("shape circle", 22).Named("Step").Pin(Align::Center, Align::Center));

    const auto node =
        ui.Overlay("Node").Size(150).Pin(Align::Center, Align::Center).OnClick(&EventMapNode::OnNodePressed);
    ui->_node = node;
    const auto glow =
        node.Icon("light glow", 300).Tint(Theme::Accent).Pin(Align::Center, Align::Center).Hidden();
    const auto disc = [&](const char* name, const char* recipe) {
        return node.Icon(recipe, 150).Named(name).Hidden();
    };
    const auto locked = disc("Locked", "shape circle fill=#4A5280,#2A3060");
    const auto completed = disc("Completed", "shape circle fill=#7EE36A,#25A244");
    const auto active = disc("Active", "shape circle fill=#FFD35C,#E08A1E");
    ui->_missionIndexText = node.Number().FontSize(64).Centered();
    const auto lock = node.Icon("lock", IconSize::Small).Pin(Align::End, Align::Start).Hidden();

    const auto stars =
        node.Add<CampaignStars>("Stars").Size(160, 52).Pin(Align::Center, Align::End, {0, -22});
    CampaignStars::Resize(stars, 50);
    ui->_stars = stars;
    ui->_nameText = node.Number().Named("Name").FontSize(28).Centered().Size(300, 40).Pin(
        Align::Center, Align::Start, {0, 42});

    // The names have to equal the enumerators of EventMapNodeState, since Initialize plays
    // EnumName(_state). The glow's scale ends where it began, so the loop doesn't jump.
    ui->_animator = ui.Animate(Switch(Look("Locked").Active(locked, {true}).Active(lock, {true}),
                                      Look("Completed").Active(completed, {true}),
                                      ClipBuilder("Active", 1.2f)
                                          .Loop()
                                          .Active(active, {true})
                                          .Active(glow, {true})
                                          .Scale(glow, {0.85f, 1.1f, 0.85f})));
    // Only Initialize plays a state, so nothing here would bring it back after the node has been
    // inactive.
    ui->_animator->KeepsStateWhileInactive = true;
}

void EventMapNode::Initialize(MissionHubEvent& event, int missionIndex, Handler<int> nodePressed) {
    _missionIndex = missionIndex;
    _nodePressed = std::move(nodePressed);
    const EventMissionModel& mission = event.MissionAt(missionIndex);
    SetName(fmt::format("Mission{}", missionIndex + 1));
    _missionIndexText->SetText(missionIndex + 1);
    _nameText->SetText(mission.NameLoc());

    // A story's mission can't be played again once it is won.
    const bool isLocked = !mission.IsCompleted() && !mission.CanBePlayed(false);
    _state = isLocked                ? EventMapNodeState::Locked
             : mission.IsCompleted() ? EventMapNodeState::Completed
                                     : EventMapNodeState::Active;
    _animator->Play(EnumName(_state));
    Place(event.MissionCount() - 1);

    // A challenge shows stars on each mission that isn't locked; a story goes by its auto-win
    // setting, even for locked missions.
    const bool hasStars = event.IsChallenge() ? !isLocked : event.Data().AllowAutowin;
    _stars->ResetView();
    Activate(_stars, hasStars);
    if (!hasStars) return;
    const MissionHubEvent::Stars stars = event.SeeStars(missionIndex);
    _stars->Show(stars.Earned, stars.Seen);
}

void EventMapNode::Place(int lastIndex) const {
    const Vector2 here{OffsetOf(GetNodeTypeByIndex(_missionIndex, lastIndex)), 0};
    const Vector2 below{OffsetOf(GetNodeTypeByIndex(std::max(_missionIndex - 1, 0), lastIndex)), -RowHeight};
    _node->SetAnchoredPosition(here);
    for (int index = 0; const auto& step : _steps) {
        // The shares are 0.38, 0.5 and 0.62 of the way down. From x 290 to a mission below at x
        // -20, the middle step lands at x 135, y -107.5.
        const float share = 0.5f + 0.12f * static_cast<float>(index++ - StepCount / 2);
        step->GetRectTransform()->SetAnchoredPosition(here + (below - here) * share);
        step->SetColor(_state == EventMapNodeState::Locked ? Theme::Dimmed : Theme::Accent);
        // For the first mission "below" is clamped to its own index, so there is no path to draw.
        Activate(step, _missionIndex > 0);
    }
}

}  // namespace Havrel
