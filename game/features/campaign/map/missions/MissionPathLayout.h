#pragma once

#include <memory>
#include <vector>

#include "core/routines/Routine.h"
#include "engine/loop/Coroutine.h"
#include "engine/objects/Component.h"
#include "game/features/campaign/map/nodes/SpawnPoints.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class LivingWorldMapContainer;
class LivingWorldMissionModel;
class LivingWorldNodeModel;
class MissionLine;
class MissionNode;
struct CameraTransform;

/// The path through a chapter: a node for each of its missions, on the spawn point that the mission names,
/// and lines between them. Both come from the container's pools for as long as the chapter is open.
class MissionPathLayout final : public Component {
public:
    std::vector<Wired<MissionSpawnPoint>> MissionSpawnPoints;

    /// Places what is missing. A mission without a place is reported and left out.
    void UpdateMissionNodes(const LivingWorldNodeModel& chapter, bool isLoading,
                            LivingWorldMapContainer& pools);
    /// The nodes appear one after the other, while the lines run from each to the next.
    void PlayPathAnimation();
    void UpdateMissionScaleAndRotation(const CameraTransform& camera) const;
    /// Null when it has none.
    MissionNode* FindNode(const LivingWorldMissionModel& mission) const;
    /// Gives all nodes and lines back.
    void Dispose();

private:
    struct Stop {
        Ref<MissionNode> Node;
        /// How many come before it on its way from the first.
        int Depth = 0;
        // None for the first, and no line for a side mission
        Ref<MissionNode> Previous;
        Ref<MissionLine> LineToIt;
    };

    const MissionSpawnPoint* SpawnPointOf(const LivingWorldMissionModel& mission) const;
    const Stop* FindStop(const LivingWorldMissionModel* mission) const;
    const Stop* StopBeforeSideMission(const LivingWorldNodeModel& chapter,
                                      const LivingWorldMissionModel& mission) const;
    void AddStop(LivingWorldMissionModel& mission, const MissionSpawnPoint& spawnPoint, const Stop* previous);
    Routine Unroll();
    /// Tells whether anything is still on its way by then.
    bool ShowAfter(float seconds) const;

    Ref<LivingWorldMapContainer> _pools;
    std::vector<Stop> _stops;
    NotCloned<std::shared_ptr<Coroutine>> _pathAnimationCoroutine;
};

}  // namespace Havrel
