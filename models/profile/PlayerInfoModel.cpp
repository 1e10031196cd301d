/*
 * Keeps the last private, public and teams states that it was given, and answers from them
 * together with the design and the resources. What the player owns comes from the private state by
 * way of Initialize, and what is equipped comes from the public one. Applying a private state
 * later leaves the inventories alone until one of the seen updates reads it.
 */
#include "models/profile/PlayerInfoModel.h"

#include <algorithm>
#include <limits>

#include "core/errors/Errors.h"
#include "data/FactionTeamsState.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerProfileState.h"
#include "data/PublicPlayerState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/resources/ResourceModel.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

PlayerInfoModel::PlayerInfoModel(Ref<const IDatabaseService> database, Ref<const ResourceModel> resources)
    : _database(std::move(database)),
      _resources(std::move(resources)),
      _privateState(std::make_shared<PlayerProfileState>()) {}

void PlayerInfoModel::Initialize(std::shared_ptr<PlayerProfileState> privateState) {
    // Has to come first, since the lines below read the stored state. Fill doesn't sort: the order
    // for display comes with the next Equip that changes the uid, or the next AddNew that adds
    // something.
    ApplyStateData(std::move(privateState));
    TitleInventory.Fill(*_database, _privateState->Titles, "title");
    PortraitInventory.Fill(*_database, _privateState->Portraits, "portrait");
    FrameInventory.Fill(*_database, _privateState->Frames, "frame");
}

void PlayerInfoModel::ApplyStateData(std::shared_ptr<PlayerProfileState> privateState) {
    ThrowIfNull(privateState, "privateState");
    _privateState = std::move(privateState);
}

void PlayerInfoModel::ApplyStateData(std::shared_ptr<PublicPlayerState> publicState) {
    ThrowIfNull(publicState, "publicState");
    _publicState = std::move(publicState);
    TitleInventory.Equip(UidOf(_publicState->PlayerTitle));
    PortraitInventory.Equip(UidOf(_publicState->PlayerPortrait));
    FrameInventory.Equip(UidOf(_publicState->PlayerFrame));
    // Raised last, so that handlers already find the new state and the equipped uids in place.
    PublicInfoUpdated();
}

void PlayerInfoModel::ApplyStateData(std::shared_ptr<TeamsState> teamsState) {
    // Null is accepted here, unlike in the other two; the team getters then throw.
    _teamsState = std::move(teamsState);
}

int PlayerInfoModel::CachedPlayerLevelIndex() const noexcept {
    // Until a public state has come this is 0, which CachedPlayerLevel turns into level 1.
    return _publicState ? _publicState->LastClaimedLevelIndex : 0;
}

// The experience held is a running total, so what the level starts at is taken off first. With 350
// held, a level that starts at 300 and takes 200 gives (350 - 300) / 200 = 0.25.
float PlayerInfoModel::GetExpProgress() const {
    const auto config = _database->GetConfig<PlayerLevelConfig>();
    const auto held =
        _resources->GetResourceAmount(PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player));
    // The amount has 64 bits; limiting it first keeps the cast from changing its value.
    const int xp = static_cast<int>(std::clamp<std::int64_t>(held, 0, std::numeric_limits<int>::max()));
    const int level = GetPlayerLevel(*config, xp);
    if (level >= GameConstants::MaxPlayerLevel) return 1;

    const int required = GetRequiredXpForLevel(*config, level);
    // Avoids a division by zero; a level that takes nothing counts as full.
    if (required <= 0) return 1;
    return static_cast<float>(xp - GetCumulativeXpForLevel(*config, level)) / static_cast<float>(required);
}

std::shared_ptr<const PlayerProfileTitleData> PlayerInfoModel::GetTitle() const {
    return GetPlayerData<PlayerProfileTitleData>(CurrentTitleEquipped(), TemporaryTitleEquipped);
}

std::shared_ptr<const PlayerProfilePortraitData> PlayerInfoModel::GetPortrait() const {
    return GetPlayerData<PlayerProfilePortraitData>(CurrentPortraitEquipped(), TemporaryPortraitEquipped);
}

std::shared_ptr<const PlayerProfileFrameData> PlayerInfoModel::GetFrame() const {
    return GetPlayerData<PlayerProfileFrameData>(CurrentFrameEquipped(), TemporaryFrameEquipped);
}

// Only what the stored private state lists stops being new, so a fresh state has to be applied
// before this. A title that the state doesn't list yet stays new.
void PlayerInfoModel::UpdateTitleSeen() { TitleInventory.UpdateSeen(_privateState->Titles); }
void PlayerInfoModel::UpdatePortraitSeen() { PortraitInventory.UpdateSeen(_privateState->Portraits); }
void PlayerInfoModel::UpdateFrameSeen() { FrameInventory.UpdateSeen(_privateState->Frames); }

// The reference points into the stored teams state, so it shouldn't be kept beyond the next
// ApplyStateData for teams.
const FactionTeamsState& PlayerInfoModel::GetCurrentFactionTeamsState() const {
    if (!_teamsState) throw KeyNotFoundException();
    return *_teamsState->FactionsTeams[PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral)];
}

const TeamState& PlayerInfoModel::GetCurrentTeamState(int teamIndex) const {
    return *ElementAt(GetCurrentFactionTeamsState().Teams, teamIndex);
}

}  // namespace Havrel
