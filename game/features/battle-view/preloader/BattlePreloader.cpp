/*
 * Collects the asset references that a battle config names and loads them over many frames through
 * three nested queues. The outer queue runs PreloadVfx and then the shaders, the middle one runs
 * LoadAllAssetFrom for each reference, and the inner one runs LoadAsset for what a loaded data
 * object lists. Each outer routine stays unfinished until the queue below it is idle, which keeps
 * the asset loads one after another. The queues must stay separate, as a routine that waits for
 * its own queue to be idle would wait for itself.
 */
#include "game/features/battle-view/preloader/BattlePreloader.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/BattleConfig.h"
#include "data/GameObjectDataRef.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/TimelineAssetDataRef.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/DataObject.h"
#include "engine/timelines/TimelineAsset.h"
#include "game/features/battle-view/effects/VfxAssets.h"
#include "support/collections/Empty.h"

namespace Havrel {

void BattlePreloader::PreloadAssetsAsync(const BattleConfig& config) {
    std::vector<BundledReference<>> references;
    const auto addList = [&](const auto& list) {
        references.insert(references.end(), list.begin(), list.end());
    };
    const auto addValues = [&](const auto& map) {
        for (const auto& [key, reference] : map)
            references.emplace_back(reference);
    };
    addList(OrEmpty(config.PreloadedScriptableObjects));
    addList(OrEmpty(config.PreloadedGameObjects));
    addValues(config.BasicAttackVfxData);
    addValues(config.CharacterVfxData);
    addValues(config.EnemyVfxData);
    _promiseQueue.Add("BattlePreloader", PreloadVfx(std::move(references)));
    // Queued behind the effects, so it starts when PreloadVfx has ended.
    if (_shaders) _promiseQueue.Add("BattleShaderPreloader", _shaders->LoadCollection("Battle"));
}

Routine BattlePreloader::PreloadVfx(std::vector<BundledReference<>> references) {
    for (const auto& reference : references)
        _bundleQueue.Add("Bundle_" + reference.AssetName() + "_" + reference.Guid(),
                         LoadAllAssetFrom(reference));
    // Keeps this element of the outer queue unfinished until the last bundle is through.
    while (!_bundleQueue.IsIdle())
        co_yield NextFrame;
    co_yield NextFrame;
}

Routine BattlePreloader::LoadAllAssetFrom(BundledReference<> reference) {
    if (reference.ReferenceIsNull()) {
        HvLogger::LogWarning("[BundleRef] Data found, but reference is empty?");
        co_return;
    }
    const auto load = reference.Load();
    co_yield load;
    const Asset asset = load->Payload();
    if (!asset) {
        HvLogger::LogWarning("[BundleRef] No Data found from Bundle Reference provided - " +
                             reference.AssetName() + " - " + reference.BundleName());
        co_return;
    }
    // Holds the asset beyond this routine, whose locals go when it ends.
    _kept.push_back(asset);

    const auto data = asset.As<DataObject>();
    if (!data || asset.As<TimelineAsset>()) co_return;
    const auto children = ListAssetsOf(*data);
    if (!children) {
        const DataObject& unknown = *data;
        HvLogger::LogError(fmt::format("[BundleRef] {} must be loaded too - {} - we have to handle it",
                                       unknown.Name(), ShortTypeName(typeid(unknown))));
        co_return;
    }
    const auto queue = [this](const BundledReference<>& child) {
        // The queue remembers ids after their loads are done, so a timeline that two data objects
        // share is queued once.
        if (!child.ReferenceIsLoaded() && !_assetQueue.CheckIfElementAdded(child.AssetName()))
            _assetQueue.Add(child.AssetName(), LoadAsset(child));
    };
    std::ranges::for_each(children->Timelines, queue);
    std::ranges::for_each(children->Templates, queue);
    // Without this wait the next bundle would start while these children are still loading.
    while (!_assetQueue.IsIdle())
        co_yield NextFrame;
}

Routine BattlePreloader::LoadAsset(BundledReference<> reference) {
    const auto load = reference.Load();
    co_yield load;
    _kept.push_back(load->Payload());
}

}  // namespace Havrel
