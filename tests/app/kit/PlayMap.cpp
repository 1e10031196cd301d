/*
 * Plays the campaign's map on the screen and prepares its progress on the server. On the screen,
 * OpenMap and OpenChapter tap and then wait for what should open, and TapOnMap finds a node's
 * place through the map's camera. On the server, both ways to win missions share one walk through
 * the campaign and differ only in where it ends.
 */
#include "tests/app/kit/PlayMap.h"

#include <fmt/format.h>

#include "data/CampaignNodeData.h"
#include "data/DataReference.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/MissionDifficulty.h"
#include "engine/application/Screen.h"
#include "engine/math/Vector2.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/GameObject.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/campaign/LivingWorldModel.h"
#include "stand-in/campaign/Progress.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// None while it isn't in view.
std::optional<Vector2> PlaceOnScreen(std::string_view name) {
    // Gives a place only while the camera rests, since a touch at a point taken during a blend or
    // a pan would land beside the object.
    const auto* const camera = FindComponent<CameraService>();
    const GameObject* const object = FindObject(name);
    if (!camera || !object || camera->IsBlending() || camera->IsPanning()) return std::nullopt;
    const Vector2 point = camera->GetMapObjectScreenSpacePosition(*object->GetTransform());
    const bool isInView = Rect{0, 0, Screen::Size().X, Screen::Size().Y}.Contains(point);
    return isInView ? std::optional(point) : std::nullopt;
}

template <class IsEnd>
void WinMissionsUntil(StandIn::Call& call, IsEnd isEnd) {
    // Goes through locations, chapters and missions in the order of the data. The end is asked for
    // before a mission is won, so the mission that ends the walk stays open. If none does, the
    // whole campaign is won.
    const auto config = call.Design().GetConfig<LivingWorldConfig>();
    for (const DataReference& reference : config->OrderedCampaignLocations) {
        const auto location = call.Design().Get<LivingWorldLocationData>(reference.Uid);
        for (const auto& chapter : OrEmpty(location->CampaignNodes)) {
            for (const auto& mission : chapter->Missions) {
                if (isEnd(*mission)) return;
                // Set along with each win, so it stays at the sector of the last mission won. If
                // the walk ends at the first mission of a chapter, that is still the sector of the
                // chapter before.
                StandIn::LocationStateOf(call, reference.Uid)->CurrentSectorIndex = *chapter->SectorIndex;
                StandIn::RecordWin(call,
                                   StandIn::FindMapMission(call, reference.Uid, *chapter->Uid,
                                                           mission->Data.Uid, MissionDifficulty::Normal),
                                   3);
            }
        }
    }
}

}  // namespace

void OpenMap(TestGame& game) {
    game.Play().Tap("BottomNavigationBarView/LivingWorld");
    WaitForMap(game);
}

void WaitForMap(TestGame& game) {
    game.Play().WaitUntil("the map is open", [&] {
        const auto ways = AHomeContext::TryGet<IHomeNavigationController>();
        // The context can be active while it is still loading, so both are asked. There may be no
        // controller yet, hence the check for null.
        return ways && ways->IsContextActive(ContextId::LivingWorld) && !ways->IsLoading();
    });
    game.Play().WaitUntilGone("TransitionView");
    game.Play().Step(2);
}

void TapOnMap(TestGame& game, std::string_view name) {
    // Lets a camera movement begin that an earlier touch has caused. Otherwise the camera would
    // still seem to rest.
    game.Play().Step(2);
    game.Play().WaitUntil(fmt::format("'{}' is in view", name),
                          [&] { return PlaceOnScreen(name).has_value(); });
    game.Play().TapAt(*PlaceOnScreen(name));
}

void OpenChapter(TestGame& game, std::string_view nodeUid) {
    // A node can be in view before it is playable, so this is awaited before the tap.
    game.Play().WaitUntil("the chapter is open",
                          [&] { return game.Get<LivingWorldModel>()->GetNode(nodeUid)->IsPlayable(); });
    TapOnMap(game, nodeUid);
    game.Play().WaitFor("CampaignView");
}

void WinMissionsBefore(StandIn::Call& call, std::string_view missionUid) {
    // A uid that no mission has never ends the walk, and then all missions are won.
    WinMissionsUntil(call, [&](const LivingWorldMission& mission) { return mission.Data.Uid == missionUid; });
}

void WinFirstMissions(StandIn::Call& call, int count) {
    // With a count of 2, the missions see 2, 1 and 0, so the third ends the walk and two are won.
    // A count of 0 wins none.
    WinMissionsUntil(call, [&](const LivingWorldMission&) { return count-- == 0; });
}

}  // namespace Havrel
