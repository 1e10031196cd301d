/*
 * Lists the guild's views and popups as rows of a group, a template name and the function that
 * builds it, so that a view can be found by name.
 */
#include "game/features/guild/GuildTemplates.h"

#include "game/features/guild/editor/ChangeGuildIconPopup.h"
#include "game/features/guild/editor/GuildEditView.h"
#include "game/features/guild/members/GuildPlayerProfileView.h"
#include "game/features/guild/members/PlayerSearchPopupView.h"
#include "game/features/guild/raid/RaidBossClaimRewardPopup.h"
#include "game/features/guild/raid/RaidBossInfoPopup.h"
#include "game/features/guild/raid/RaidBossInstructionsPopup.h"
#include "game/features/guild/screen/GuildLockedView.h"
#include "game/features/guild/screen/GuildView.h"
#include "game/features/guild/screen/GuildWelcomePopup.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> GuildTemplates() {
    // The names are keys of their own and don't always match the class: "PlayerPublicProfileView"
    // is built by GuildPlayerProfileView, and "GuildJoinedPopupView" by GuildWelcomePopupView.
    // Renaming a class therefore doesn't call for a new key.
    static constexpr TemplateRow rows[] = {
        {"views/guild", "ChangeGuildIconPopupView", Built<ChangeGuildIconPopupView>},
        {"views/guild", "GuildEditView", Built<GuildEditView>},
        {"views/guild", "GuildLockedView", Built<GuildLockedView>},
        {"views/guild", "PlayerPublicProfileView", Built<GuildPlayerProfileView>},
        {"views/guild", "GuildView", Built<GuildView>},
        {"views/guild", "GuildJoinedPopupView", Built<GuildWelcomePopupView>},
        {"views/guild", "PlayerSearchPopupView", Built<PlayerSearchPopupView>},
        {"views/guild", "RaidBossClaimRewardPopupView", Built<RaidBossClaimRewardPopupView>},
        {"views/guild", "RaidBossInfoPopupView", Built<RaidBossInfoPopupView>},
        {"views/guild", "RaidBossInstructionsPopupView", Built<RaidBossInstructionsPopupView>},
    };
    // The span only points at the rows. They are static, so it stays valid after the return.
    return rows;
}

}  // namespace Havrel
