/*
 * Shows rewards as tiles taken from a pool, which the first `Add` creates. `AddPotential` builds
 * on `Add` and then may swap the shards' look for their character's. `Clear` hands the tiles back
 * for the next showing, and `Showcase` animates those that are in use at its start.
 */
#include "game/ui/missions/rewards/RewardTiles.h"

#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/GameObjectDataRef.h"
#include "data/GearItemResource.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/injection/RootServices.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

void RewardTiles::Build(Builder<RewardTiles>& ui) { ui.MinHeight(ui->TileSize); }

RewardComponent& RewardTiles::Add(const std::shared_ptr<const ResourceData>& resource, std::int64_t amount,
                                  RewardMarks marks) {
    if (!_pool) {
        // Reads `TileSize` when a tile is made, so a later change leaves the tiles already in the
        // pool at their old size.
        const auto create = [this] {
            return Ref(
                &Builder(*Instantiate(TemplateOf<RewardComponent>(), GetTransform())).Size(TileSize).Self());
        };
        _pool = std::make_unique<RetrievableGenericPool<Ref<RewardComponent>>>(
            create, [](const auto& tile) { tile->Show(); }, [](const auto& tile) { tile->Hide(); });
    }
    RewardComponent& tile = *_pool->Get();
    // A tile from the pool keeps its old place among its siblings. Moving it to the end makes the
    // order on screen that of the calls.
    tile.GetTransform()->SetAsLastSibling();
    tile.ResetState();
    RewardUtil::SetupRewardComponent(tile, resource, amount, *RootServices::Get<IDatabaseService>(), marks);
    tile.SetShowcaseFx(RecordCast<GearItemResource>(resource.get()));
    return tile;
}

RewardComponent& RewardTiles::AddPotential(const std::shared_ptr<const ResourceData>& resource,
                                           std::int64_t amount, RewardMarks marks) {
    RewardComponent& tile = Add(resource, amount, marks);
    const auto* const shards = RecordCast<CharacterShardResource>(resource.get());
    const auto owned =
        shards ? RootServices::Get<RosterModel>()->GetCharacter(shards->Character.Uid) : nullptr;
    // The plain tile stays for other resources, for a character without a roster entry and for one
    // already recruited.
    if (!owned || owned->IsRecruited()) return tile;

    marks.Claimed = false;
    if (const auto character =
            RootServices::Get<IDatabaseService>()->Get<CharacterData>(shards->Character.Uid))
        tile.SetCharacter(character->PortraitTightPrefab, amount, character->Rarity, marks);
    return tile;
}

void RewardTiles::Clear() {
    if (_pool) _pool->RetrieveAll(true);
}

Routine RewardTiles::Showcase(float delayBetweenRewards) {
    if (!_pool) co_return;
    // A list of its own, since the loop below runs over many frames, in which the pool's tiles may
    // change.
    const std::vector tiles = _pool->Unpooled();
    for (const auto& tile : tiles) {
        // The whole set is hidden before the first animation starts. A tile takes input again once
        // its own animation is over, and the delay follows the last tile too.
        tile->ShowRewardObject(false);
        tile->SetInteractable(false);
    }
    for (const auto& tile : tiles) {
        co_yield tile->PlayShowcaseAnimation(0);
        tile->SetInteractable(true);
        co_yield WaitForSeconds(delayBetweenRewards);
    }
}

}  // namespace Havrel
