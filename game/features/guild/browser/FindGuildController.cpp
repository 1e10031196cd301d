/*
 * Looks up a guild by its exact input and opens the profile, or leaves the dialog open with a
 * warning.
 */
#include "game/features/guild/browser/FindGuildController.h"

#include "backend/services/guilds/GuildValidators.h"
#include "game/features/guild/profile/GuildProfileController.h"
#include "support/text/Text.h"

namespace Havrel {

Task<> FindGuildController::Confirm(std::string alias, FindGuildBindings dialog) {
    // Counts UTF-16 units, so an emoji outside the basic plane counts as 2.
    if (Utf16Length(alias) < WebServices::GuildValidators::MinAliasLength)
        co_return dialog.ShowWarning("IDS_GUILD_EDITGUILD_GUILDNAME_MIN_DESC");
    dialog.EnableSpinner(true);
    const auto guild = co_await _guilds.FindGuild(std::move(alias));
    // Stopped before the result is checked, so both outcomes end it.
    dialog.EnableSpinner(false);
    if (!guild) co_return dialog.ShowWarning("IDS_GUILD_PROFILE_INVITE_ERROR_NULL_DESC");
    Get<GuildProfileController>()->Open(guild);
    dialog.Close();
}

}  // namespace Havrel
