/*
 * Sets a chapter's missions on their spawn points, joins them with lines and unrolls the path over
 * time. UpdateMissionNodes adds a stop for each mission that has a spawn point and none yet, then
 * refreshes the look of them all. PlayPathAnimation starts a coroutine that redraws the path each
 * frame until the last node is in full view. Nodes and lines are borrowed from the container's
 * pools until Dispose returns them, so the container has to live that long.
 */
#include "game/features/campaign/map/missions/MissionPathLayout.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "data/MissionDifficulty.h"
#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/missions/MissionLine.h"
#include "game/features/campaign/map/missions/MissionNode.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

constexpr float SpawnNodeDuration = 0.35f;
// As long as LineFillDuration, so that a line is full just when the node at its end begins to
// appear. The line to depth 2 fills from 0.14 to 0.28 seconds, and its node starts at 0.28.
constexpr float SecondsBetweenNodes = 0.14f;
constexpr float LineFillDuration = 0.14f;
/// The camera is well on its way by then.
constexpr float FirstNodeDelay = 0.3f;
// In seconds, far past the end of a path: even a node at depth 100 is complete after 100 * 0.14 +
// 0.35 = 14.35.
constexpr float LongAfter = 1000;

}  // namespace

void MissionPathLayout::UpdateMissionNodes(const LivingWorldNodeModel& chapter, bool isLoading,
                                           LivingWorldMapContainer& pools) {
    _pools = &pools;
    if (chapter.Missions().empty())
        return HvLogger::LogHvError("No missions in this campaign - please check the data");

    const LivingWorldMissionModel* previous = nullptr;
    for (const auto& mission : chapter.Missions()) {
        const MissionSpawnPoint* const spawnPoint = SpawnPointOf(*mission);
        // A mission that is skipped does not become the previous one, so the next line runs past
        // it from the stop before.
        if (!spawnPoint) continue;
        if (!FindStop(mission.get()))
            AddStop(*mission, *spawnPoint,
                    mission->IsSideMission() ? StopBeforeSideMission(chapter, *mission) : FindStop(previous));
        previous = mission.get();
    }
    if (!FindStop(chapter.Missions().front().get()))
        HvLogger::LogHvError("No spawn point defined for the missions - please check the data");

    for (const Stop& stop : _stops) {
        stop.Node->UpdateVisuals(isLoading);
    }
    // Shows the whole path at once, for when no animation follows.
    ShowAfter(LongAfter);
}

const MissionSpawnPoint* MissionPathLayout::SpawnPointOf(const LivingWorldMissionModel& mission) const {
    const std::string& uid = OrEmpty(mission.Mission()->SpawnPointUid);
    const auto found =
        std::ranges::find(MissionSpawnPoints, uid, [](const auto& point) { return point->Uid; });
    // An empty uid is turned down before the match counts, or it would find a spawn point whose
    // own uid is empty.
    if (!uid.empty() && found != MissionSpawnPoints.end()) return found->Get();
    HvLogger::LogHvError(
        fmt::format("No Node Id in the layout has been set for the mission {} - please check the data",
                    OrEmpty(mission.Mission()->FriendlyName)));
    return nullptr;
}

// The result points into _stops and holds only until a stop is added or the list is emptied.
const MissionPathLayout::Stop* MissionPathLayout::FindStop(const LivingWorldMissionModel* mission) const {
    const auto found =
        std::ranges::find(_stops, mission, [](const Stop& stop) { return stop.Node->MissionModel.Get(); });
    return found == _stops.end() ? nullptr : &*found;
}

const MissionPathLayout::Stop* MissionPathLayout::StopBeforeSideMission(
    const LivingWorldNodeModel& chapter, const LivingWorldMissionModel& mission) const {
    // Without an index, -1 fails the check below. The index must name a mission earlier in the
    // list, as a later one has no stop yet; the side mission then stands without a predecessor.
    const int index = mission.GetPreviousNodeIndex().value_or(-1);
    const Stop* const stop = index >= 0 && index < std::ssize(chapter.Missions())
                                 ? FindStop(chapter.Missions()[index].get())
                                 : nullptr;
    if (!stop) {
        HvLogger::LogHvError(
            fmt::format("No previous node valid for the side mission at spawnPoint : {} - Check the side "
                        "mission requirements",
                        OrEmpty(mission.Mission()->SpawnPointUid)));
    }
    return stop;
}

void MissionPathLayout::AddStop(LivingWorldMissionModel& mission, const MissionSpawnPoint& spawnPoint,
                                const Stop* previous) {
    if (GameObject& place = *spawnPoint.GetGameObject(); !place.IsActiveSelf()) {
        place.SetActive(true);
        HvLogger::LogHvWarning(fmt::format(
            "The spawn point {} was inactive in the layout's template, which may be an error of the template",
            spawnPoint.Uid));
    }
    Stop stop{&_pools->GetMissionNode(mission.Mission()->MissionType)};
    // Puts the node in its place, so it has to come before Connect, which reads the position.
    stop.Node->Initialize(&mission, spawnPoint);
    if (previous) {
        stop.Depth = previous->Depth + 1;
        stop.Previous = previous->Node;
    }
    // A side mission has a depth and a predecessor, and so appears in its turn, but no line leads
    // to it.
    if (previous && !mission.IsSideMission()) {
        stop.LineToIt = &_pools->GetMissionLine();
        stop.LineToIt->GetTransform()->SetParent(GetTransform(), false);
        stop.LineToIt->Connect(stop.Previous->GetPosition(), stop.Node->GetPosition());
    }
    // Adding may move the stops in memory, so previous must not be used after this.
    _stops.push_back(std::move(stop));
}

void MissionPathLayout::PlayPathAnimation() {
    // Two runs at once would set the same nodes to different times.
    StopCoroutine(_pathAnimationCoroutine);
    if (_stops.empty())
        return HvLogger::LogHvError(
            "No nodes defined in this mission path - check the data - something is missing");
    _pathAnimationCoroutine = StartCoroutine(Unroll());
}

Routine MissionPathLayout::Unroll() {
    // ShowAfter draws as part of the condition, so the frame that completes the path is still
    // drawn before the loop ends. The time starts below zero, which keeps the first node hidden
    // for 0.3 seconds.
    for (float seconds = -FirstNodeDelay; ShowAfter(seconds); seconds += Time::FrameTime())
        co_yield NextFrame;
}

bool MissionPathLayout::ShowAfter(float seconds) const {
    bool isUnderWay = false;
    for (const Stop& stop : _stops) {
        const auto depth = static_cast<float>(stop.Depth);
        // At depth 3 a node starts after 0.42 seconds and is complete after 0.77. Stops of equal
        // depth appear together.
        const float appearance = (seconds - depth * SecondsBetweenNodes) / SpawnNodeDuration;
        stop.Node->ShowAppearance(appearance);
        // The nodes alone decide when the path is done, since a line is full before the node at
        // its end is.
        isUnderWay |= appearance < 1;
        if (stop.LineToIt)
            stop.LineToIt->Show(seconds / LineFillDuration - (depth - 1),
                                stop.Previous->MissionModel->IsCompleted(MissionDifficulty::Normal));
    }
    return isUnderWay;
}

void MissionPathLayout::UpdateMissionScaleAndRotation(const CameraTransform& camera) const {
    for (const Stop& stop : _stops)
        stop.Node->UpdateContentScaleAndRotation(camera);
}

MissionNode* MissionPathLayout::FindNode(const LivingWorldMissionModel& mission) const {
    const Stop* const stop = FindStop(&mission);
    return stop ? stop->Node.Get() : nullptr;
}

void MissionPathLayout::Dispose() {
    // The coroutine has to end first, or it would go on drawing nodes that are back in the pool.
    StopCoroutine(_pathAnimationCoroutine);
    // The list is emptied as it is taken, so a second call returns nothing twice. Before the first
    // update it is empty, and _pools is not touched.
    for (const Stop& stop : std::exchange(_stops, {})) {
        if (stop.LineToIt) _pools->PoolMissionLine(*stop.LineToIt);
        _pools->PoolMissionNode(*stop.Node);
    }
}

}  // namespace Havrel
