/*
 * Decides what the feature shows when no panel is open, and leads from there to the other
 * controllers. Both ShowGuildView and the navigation's return from the last panel end in
 * ShowMainPanel, which fills the panel from the model, then the raid, then the badges. Badge
 * changes redraw only the badges. The moderation warning lies over this as a popup, guarded by a
 * flag so that it isn't stacked.
 */
#include "game/features/guild/screen/GuildController.h"

#include "data/localization/LocalizationUtil.h"
#include "game/features/guild/browser/GuildBrowserController.h"
#include "game/features/guild/chat/GuildChatController.h"
#include "game/features/guild/editor/EditGuildController.h"
#include "game/features/guild/profile/GuildProfileController.h"
#include "game/features/guild/raid/GuildRaidController.h"
#include "game/features/guild/screen/GuildView.h"
#include "game/features/guild/screen/GuildWelcomePopup.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/ISocialNavigation.h"
#include "models/notifications/IBadges.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

GuildController::GuildController(Ref<GuildNavigation> navigation)
    : GuildScreenController(std::move(navigation)),
      _badges(_navigation->GetContext()->TryGetBinding<IBadges>()) {
    _navigation->BackOnMainPanel += Bind<&GuildController::ShowMainPanel>(this);
    if (_badges) _badges->Follow(Bind<&GuildController::ShowBadges>(this));
}

void GuildController::ShowGuildView() {
    _navigation->CloseAll();
    const auto& guild = _model.Guild();
    // Only for someone who may edit the guild, as the popup leads to the editor. If both name and
    // description were taken, the name is the one reported.
    if (guild && guild->CanEdit() && (guild->AliasWasModerated() || guild->DescriptionWasModerated()))
        ShowModerationWarning(guild->AliasWasModerated());
    ShowMainPanel();
}

void GuildController::ShowWelcome(std::string_view titleKey, const PublicGuildInfo& guild) {
    _navigation->CloseAll();
    // The guild view comes only once the popup calls back; until then just the panels are closed.
    ShowGuildWelcomePopup(*Get<NavigationManager>(), {titleKey, guild.Alias(), guild.IconId,
                                                      Bind<&GuildController::ShowGuildView>(this)});
}

void GuildController::ShowModerationWarning(bool aliasModerated) {
    // Sets the flag and reads its former value in one step, so a second call while the popup is
    // open does nothing. Both callbacks must clear it, or no later warning would appear.
    if (std::exchange(_isWarning, true)) return;
    const auto edit = [this] {
        _isWarning = false;
        Forget(Get<EditGuildController>()->Open());
    };
    _social.Services.Navigation().ShowConfirmationPopup(
        {.TitleLocalizationKey =
             aliasModerated ? "IDS_SOCIAL_MOD_POP_NAME_GUILD_TITLE" : "IDS_SOCIAL_MOD_POP_DESC_GUILD_TITLE",
         .MessageLocalizationKey =
             aliasModerated ? "IDS_SOCIAL_MOD_POP_NAME_GUILD_DESC" : "IDS_SOCIAL_MOD_POP_DESC_GUILD_DESC",
         .ConfirmCallback = {this, edit},
         .DismissCallback = {this, [this] { _isWarning = false; }},
         .ShowClose = true});
}

void GuildController::ShowMainPanel() {
    GuildMainPanel& panel = Get<GuildView>()->Main();
    // The result goes in as the permission to chat: true leaves the chat button enabled. The four
    // controllers are fetched here, before any button is tapped.
    panel.Initialize(_model.Guild().get(), CoppaGdprUtil::GetCoppaAndGdprDisabled(),
                     {.Search = Bind<&GuildBrowserController::Open>(Get<GuildBrowserController>().Get()),
                      .Info = Bind<&GuildProfileController::OpenOwn>(Get<GuildProfileController>().Get()),
                      .Chat = Bind<&GuildChatController::Open>(Get<GuildChatController>().Get()),
                      .Shop = Bind<&GuildRaidController::OpenGuildShop>(Get<GuildRaidController>().Get())});
    // The raid panel sits in the guilded half, which is hidden for a player without a guild.
    if (_model.IsGuilded()) Get<GuildRaidController>()->Show(panel.Raid());
    ShowBadges();
}

void GuildController::ShowBadges() const {
    if (!_badges) return;
    // Profile and chat counts come from the badges, while invitations are counted from the model.
    Get<GuildView>()->Main().ShowBadges(_badges->Count(Badge::GuildProfile), _badges->Count(Badge::Chat),
                                        {.CountNotifications = std::ssize(_model.Invitations())});
}

}  // namespace Havrel
