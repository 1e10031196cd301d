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
        return {{"alias", Alias},
                {"tag", Tag},
                {"icon", IconId},
                {"changesLeft", ChangesLeft},
                {"held", HeldAlias}};
    }

    std::string Alias;
    std::string Tag;
    /// The latest that he has asked for, if the moderation hasn't let it pass.
    std::string HeldAlias;
    int IconId = 0;
    std::int16_t ChangesLeft = WebServices::ChangeGamerIdBody::MaxGamerIdChanges;
};

/// Gives the player the alias, with a tag that nobody has had with it.
void SetAlias(Call& call, std::int64_t accountId, const std::string& alias);

/// The case of the gamer id doesn't count.
std::optional<std::int64_t> FindByGamerId(Call& call, std::string_view gamerId);

/// Lets the caller's alias pass that has been pending.
void ValidateHeldAlias(Call& call);

/// Every alias is validated at once, unless it has one of the words "burnt", "refused" and "pending" in it.
void AddGamerIdCommands(Commands& commands);

}  // namespace StandIn
