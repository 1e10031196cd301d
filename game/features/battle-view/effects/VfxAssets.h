#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/presentation/BattleVfxData.h"
#include "engine/objects/DataObject.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/timelines/TimelineAsset.h"
#include "game/ui/timelines/VfxPool.h"

namespace Havrel {

/// What a kind of effect needs loaded before it can play.
struct VfxAssetList {
    std::vector<BattleVfxData::Timeline> Timelines;
    std::vector<BattleVfxData::Effect> Templates;
};

/// Without what the data leaves empty. None for data of no known kind.
std::optional<VfxAssetList> ListAssetsOf(const DataObject& data);

/// The effects' data, timelines and pools that a battle has loaded so far.
class VfxAssets final : public Trackable {
public:
    /// Idle instances wait below that anchor.
    explicit VfxAssets(Ref<Transform> anchor);

    /// Loads the data and all that it needs. Whatever fails is logged and left out.
    Routine Prepare(std::shared_ptr<const ScriptableObjectDataRef> reference);

    // None for what hasn't been prepared.
    std::shared_ptr<const BattleVfxData> GetData(
        const std::shared_ptr<const ScriptableObjectDataRef>& reference) const;
    std::shared_ptr<const TimelineAsset> GetTimelineAsset(const BattleVfxData::Timeline& reference) const;
    std::shared_ptr<VfxPool> FindVfxPool(const BattleVfxData::Effect& reference) const;
    /// What is missing plays as empty objects.
    std::shared_ptr<VfxPool> GetVfxPool(const BattleVfxData::Effect& reference) const;

private:
    Routine LoadTimeline(BattleVfxData::Timeline reference);
    Routine LoadPool(BattleVfxData::Effect reference);
    std::shared_ptr<VfxPool> MakePool(Ref<GameObject> original) const;

    const Ref<Transform> _anchor;
    const std::shared_ptr<VfxPool> _dummyPool;
    // By guid
    std::map<std::string, std::shared_ptr<const BattleVfxData>> _data;
    std::map<std::string, std::shared_ptr<const TimelineAsset>> _timelines;
    std::map<std::string, std::shared_ptr<VfxPool>> _pools;
};

}  // namespace Havrel
