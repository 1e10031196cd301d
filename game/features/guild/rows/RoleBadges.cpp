/*
 * Shows a crown or a shield by comparing role ids with the two default roles, and hides itself for
 * the rest.
 */
#include "game/features/guild/rows/RoleBadges.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void RoleBadges::Build(Builder<RoleBadges>& ui) {
    ui.AsRow();
    ui->_leader = ui.Icon("crown", IconSize::Tiny).Named("Leader").Tint(Theme::Accent).Hidden();
    ui->_coleader = ui.Icon("shield", IconSize::Tiny).Named("Coleader").Tint(Theme::Info).Hidden();
}

void RoleBadges::Show(const GuildRole* role) const {
    _leader->SetActive(role && role->guildRoleId == RoleDefinition::DefaultGuildMaster().guildRoleId);
    _coleader->SetActive(role && role->guildRoleId == RoleDefinition::DefaultColeader().guildRoleId);
    // Asks for each badge's own flag, which doesn't depend on whether this row was hidden by an
    // earlier call.
    GetGameObject()->SetActive(_leader->IsActiveSelf() || _coleader->IsActiveSelf());
}

}  // namespace Havrel
