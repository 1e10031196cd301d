#pragma once

#include "backend/services/gamer-ids/ChangeGamerId.h"
#include "stand-in/world/Call.h"

namespace StandIn {

class Commands;

/// A player's public name: `call.Of<GamerName>(accountId)`.
struct GamerName {
    /// Empty until he has chosen an alias.
    std::string GamerId() const { return Alias.empty() ? "" : Alias + '#' + Tag; }

    FieldTable Fields() {
        return {{"alias", Alias}, {"tag", Tag}, {"icon", IconId}, {"changesLeft", ChangesLeft}};
    }

    std::string Alias;
    std::string Tag;
    int IconId = 0;
    std::int16_t ChangesLeft = WebServices::ChangeGamerIdBody::MaxGamerIdChanges;
};

/// Gives the player the alias, with a tag that nobody has had with it.
void SetAlias(Call& call, std::int64_t accountId, const std::string& alias);

/// The case of the gamer id doesn't count.
std::optional<std::int64_t> FindByGamerId(Call& call, std::string_view gamerId);

/// There is no moderation: every alias is validated at once.
void AddGamerIdCommands(Commands& commands);

}  // namespace StandIn
