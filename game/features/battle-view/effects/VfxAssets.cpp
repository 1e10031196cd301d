/*
 * Loads what battle effects need and keeps it by guid. Prepare is the way in: it loads an effect's
 * data, asks ListAssetsOf which timelines and templates that data names, and waits for those that
 * the maps don't hold yet. The getters look into the maps and never load, so Prepare has to finish
 * before they are used. A loaded template becomes a pool, whose idle instances are parked below
 * the anchor.
 */
#include "game/features/battle-view/effects/VfxAssets.h"

#include "client-kit/assets/BundledReference.h"
#include "data/GameObjectDataRef.h"
#include "data/TimelineAssetDataRef.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "runtime-kit/extensions/TransformExtensions.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"

namespace Havrel {

std::optional<VfxAssetList> ListAssetsOf(const DataObject& data) {
    VfxAssetList list;
    if (const auto* const of = dynamic_cast<const BattleAbilityVfxData*>(&data)) {
        list = {{of->TimelineSequence, of->TimelineSequenceEnemyOverride, of->SecondaryTimelineSequence,
                 of->SecondaryTimelineSequenceEnemyOverride},
                {of->CastVfxPlayer, of->CastVfxEnemy, of->ImpactVfxPlayer, of->ImpactVfxEnemy,
                 of->SourceVfxPlayer, of->SourceVfxEnemy, of->SecondaryCastVfxPlayer,
                 of->SecondaryCastVfxEnemy, of->SecondaryImpactVfxPlayer, of->SecondaryImpactVfxEnemy,
                 of->SecondarySourceVfxPlayer, of->SecondarySourceVfxEnemy, of->GlobalMoodVfxAsset,
                 of->TimelineMoodVfxAsset, of->AoeVfxPlayerAsset, of->AoeVfxEnemyAsset}};
    } else if (const auto* const event = dynamic_cast<const BattleCharacterVfxData*>(&data)) {
        list = {{event->SceneTimelineSequence, event->UiTimelineSequence},
                {event->MaterialVfxSceneAsset, event->MaterialVfxUiAsset, event->ParticlesVfxSceneAsset,
                 event->ParticlesVfxUiAsset}};
    } else if (const auto* const status = dynamic_cast<const BattleStatusEffectVfxData*>(&data)) {
        list = {{status->SceneTimelineSequence, status->UiTimelineSequence},
                {status->ParticlesVfxSceneAsset, status->ParticlesVfxUiAsset, status->IconVfxAsset}};
    } else if (const auto* const lingering = dynamic_cast<const BattleLingeringStatusEffectVfxData*>(&data)) {
        list = {{}, {lingering->VfxSceneAsset, lingering->VfxUiAsset}};
    } else if (const auto* const action = dynamic_cast<const EnemyActionVfxData*>(&data)) {
        list = {{action->TimelineSequence}, {}};
    } else {
        // A new kind of data needs a branch of its own above. Without one, Prepare keeps the data
        // but loads none of its assets.
        return std::nullopt;
    }
    // Drops null references as well as those without a guid, so that the loaders can use each
    // entry's guid without a check.
    const auto isEmpty = [](const auto& reference) { return !reference || reference->Guid.empty(); };
    std::erase_if(list.Timelines, isEmpty);
    std::erase_if(list.Templates, isEmpty);
    return list;
}

namespace {

template <class Map, class Reference>
Map::mapped_type Lookup(const Map& map, const Reference& reference) {
    // A null reference ends up at end() just like an unknown guid, so both give null.
    const auto found = reference ? map.find(reference->Guid) : map.end();
    return found == map.end() ? nullptr : found->second;
}

}  // namespace

// MakePool copies _anchor, so _anchor has to stay declared before _dummyPool in the class.
VfxAssets::VfxAssets(Ref<Transform> anchor) : _anchor(std::move(anchor)), _dummyPool(MakePool(nullptr)) {}

Routine VfxAssets::Prepare(std::shared_ptr<const ScriptableObjectDataRef> reference) {
    if (!reference || reference->Guid.empty()) co_return;
    if (!_data.contains(reference->Guid)) {
        const auto load = BundledReference<BattleVfxData>(reference).Load();
        co_yield load;
        if (load->Payload()) {
            // Only data that arrived is stored, so a later Prepare tries a failed reference again.
            // If another Prepare stored the same guid during the wait, its entry stays.
            _data.try_emplace(reference->Guid, load->Payload());
        } else {
            HvLogger::LogWarning("[VFX] No VfxData found behind the reference " + reference->AssetName);
        }
    }
    const auto data = GetData(reference);
    const auto assets = data ? ListAssetsOf(*data) : std::nullopt;
    if (!assets) co_return;
    std::vector<Routine> loads;
    for (const auto& timeline : assets->Timelines) {
        // A guid listed twice is loaded twice here, as neither load has reached the map yet. The
        // try_emplace in the loaders then keeps the first result.
        if (!_timelines.contains(timeline->Guid)) loads.push_back(LoadTimeline(timeline));
    }
    for (const auto& original : assets->Templates) {
        if (!_pools.contains(original->Guid)) loads.push_back(LoadPool(original));
    }
    co_yield WaitForAll(loads);
}

Routine VfxAssets::LoadTimeline(BattleVfxData::Timeline reference) {
    const auto load = TimelineAssetBundledRef(reference).Load();
    co_yield load;
    // A failed load is stored as null. GetTimelineAsset gives null for it, and later calls of
    // Prepare don't try it again.
    _timelines.try_emplace(reference->Guid, load->Payload());
}

Routine VfxAssets::LoadPool(BattleVfxData::Effect reference) {
    const auto load = GameObjectBundledRef(reference).Load();
    co_yield load;
    // A failed template gets a null pool, which keeps Prepare from loading it again. The warning
    // depends on isNew, so two loads of one guid under way together log it once.
    const bool isNew =
        _pools.try_emplace(reference->Guid, load->Payload() ? MakePool(load->Payload()) : nullptr).second;
    if (isNew && !load->Payload())
        HvLogger::LogWarning("[VFX] Load Promise failed, missing VFX Asset?? Bundled Reference AssetName: [" +
                             reference->AssetName + "]");
}

std::shared_ptr<VfxPool> VfxAssets::MakePool(Ref<GameObject> original) const {
    // The lambdas hold copies of the references and not this, since a shared pool can outlive the
    // VfxAssets that made it.
    const auto create = [original, anchor = _anchor] {
        return Ref(original ? Instantiate(original.Get(), anchor.Get())
                            : GameObject::Create("Missing effect", anchor.Get()));
    };
    const auto park = [anchor = _anchor](const Ref<GameObject>& vfx) {
        vfx->SetActive(false);
        // The anchor may be gone by the time an instance comes back. The instance is then just
        // switched off and stays under its present parent.
        if (anchor) SetParentReset(*vfx->GetTransform(), anchor.Get());
    };
    return std::make_shared<VfxPool>(
        create, [](const Ref<GameObject>& vfx) { vfx->SetActive(true); }, park);
}

std::shared_ptr<const BattleVfxData> VfxAssets::GetData(
    const std::shared_ptr<const ScriptableObjectDataRef>& reference) const {
    return Lookup(_data, reference);
}

std::shared_ptr<const TimelineAsset> VfxAssets::GetTimelineAsset(
    const BattleVfxData::Timeline& reference) const {
    return Lookup(_timelines, reference);
}

std::shared_ptr<VfxPool> VfxAssets::FindVfxPool(const BattleVfxData::Effect& reference) const {
    return Lookup(_pools, reference);
}

// Unlike FindVfxPool, this gives a usable pool both for a guid that was never prepared and for one
// whose load failed.
std::shared_ptr<VfxPool> VfxAssets::GetVfxPool(const BattleVfxData::Effect& reference) const {
    const auto pool = FindVfxPool(reference);
    return pool ? pool : _dummyPool;
}

}  // namespace Havrel
