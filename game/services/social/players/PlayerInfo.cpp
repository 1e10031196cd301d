/*
 * Gathers the parts of one player's record as they arrive and tells the listeners. The setters
 * store the new part before they raise OnChanged, so a listener can read it at once. The getters
 * cope with parts that haven't come: names fall back to the default one, and an empty profile
 * takes the place of a missing one.
 */
#include "game/services/social/players/PlayerInfo.h"

#include "data/PlayerPublicInfo.h"
#include "data/RosterState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/characters/TeamPower.h"

namespace Havrel {
namespace {

std::shared_ptr<const PlayerPublicInfo> EmptyProfile() {
    const auto profile = std::make_shared<PlayerPublicInfo>();
    profile->IsCoppa = true;  // until we know better
    return profile;
}

// Covers a name that has come but is empty, as well as one that hasn't come.
PlayerText OrDefault(PlayerText name) { return name.IsEmpty() ? PublicGamerInfo::DefaultGamerId() : name; }

}  // namespace

PlayerInfo::PlayerInfo(std::int64_t accountId) : AccountId(accountId), _publicInfo(EmptyProfile()) {}

PlayerText PlayerInfo::GamerId() const {
    return OrDefault(_gamerInfo ? _gamerInfo->GamerId() : PlayerText());
}

PlayerText PlayerInfo::Alias() const { return OrDefault(_gamerInfo ? _gamerInfo->Alias() : PlayerText()); }

int PlayerInfo::Power(const IDatabaseService& database) const {
    // Either part may be missing even from a profile that has come, and both are dereferenced
    // below.
    if (!_publicInfo->TeamsState || !_publicInfo->RosterState) return 0;
    return GetStrongestTeamPower(*_publicInfo->TeamsState,
                                 PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral),
                                 _publicInfo->RosterState->CharacterStates, database);
}

void PlayerInfo::SetGamerInfo(std::shared_ptr<const PublicGamerInfo> info) {
    _gamerInfo = std::move(info);
    OnChanged();
}

void PlayerInfo::SetGuildMemberInfo(std::optional<GuildMemberInfo> membership) {
    _membership = std::move(membership);
    OnChanged();
}

void PlayerInfo::SetGameInfo(std::shared_ptr<const PlayerPublicInfo> profile) {
    // Null resets the record to the empty profile instead of keeping the last one, as PublicInfo()
    // dereferences the pointer without a check.
    _publicInfo = profile ? std::move(profile) : EmptyProfile();
    OnChanged();
}

void PlayerInfo::UpdateVipState(bool isVip) {
    // The exchange stores the new value and gives back the old one, so repeating the same state
    // raises no event.
    if (std::exchange(_isVip, isVip) != isVip) OnChanged();
}

}  // namespace Havrel
