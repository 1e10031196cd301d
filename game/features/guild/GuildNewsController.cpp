/*
 * Turns guild news held by the model into popups on the home screen. Both the constructor and the
 * model's OnNews lead to Tell, which takes all the waiting news and shows a popup for each item.
 */
#include "game/features/guild/GuildNewsController.h"

#include "data/localization/LocalizationUtil.h"
#include "game/features/guild/screen/GuildWelcomePopup.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildModel.h"

namespace Havrel {

GuildNewsController::GuildNewsController(Ref<Context> home)
    : _home(std::move(home)), _social(_home->GetBinding<SocialManager>()) {
    // Subscribing alone would miss news that came before this object existed, so the constructor
    // also calls Tell once.
    _social->GetModel<GuildModel>().OnNews += {this, [this] { Tell(); }};
    Tell();
}

void GuildNewsController::Tell() const {
    for (const GuildNews& news : _social->GetModel<GuildModel>().TakeNews())
        Tell(news);
}

void GuildNewsController::Tell(const GuildNews& news) const {
    if (news.What == GuildNews::Kind::Accepted)
        return ShowGuildWelcomePopup(*_home->GetBinding<NavigationManager>(),
                                     {"IDS_GUILD_JOINED_TITLE", news.Guild->Alias(), news.Guild->IconId});
    // Accepted has already returned above, so whatever isn't Removed is shown as a declined
    // request. A new kind of news would need its own branch before this.
    const bool isRemoved = news.What == GuildNews::Kind::Removed;
    const std::string text =
        LocalizationUtil::Localize(isRemoved ? "IDS_GUILD_CONTEXTUALMENU_POP_KICKED_DESC"
                                             : "IDS_GUILD_PROFILE_REQUESTJOIN_DECLINED_DESC");
    _social->Services.Navigation().ShowConfirmationPopup(
        {.TitleLocalizationKey =
             isRemoved ? "IDS_GUILD_CONTEXTUALMENU_POP_KICKED_TITLE" : "IDS_GUILD_PROFILE_REQUESTJOIN_TITLE",
         .MessageText =
             LocalizationUtil::SetLocalizationVariable(text, "GuildName", news.Guild->Alias().Markup()),
         .ShowClose = true});
}

}  // namespace Havrel
