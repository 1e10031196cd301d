/*
 * Builds the parts of the social layer in a fixed order and answers questions about the player's
 * own names and guild from the models. The constructor makes the models, then the managers, which
 * reach them through the `SocialManager` they are given; `Create` adds the connectors later. Each
 * part has a pointer in a tuple that is null until `Make` fills it, so none may be asked for
 * before its turn.
 */
#include "game/services/social/SocialManager.h"

#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/chat/ChatManager.h"
#include "game/services/social/chat/ChatModel.h"
#include "game/services/social/chat/GuildChatConnector.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/gamer-id/GamerIdModel.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/services/social/notifications/GuildNotificationConnector.h"
#include "game/services/social/notifications/NotificationProvider.h"

namespace Havrel {
namespace {

// Finds the slot by its type, so a type may stand only once in its tuple. Making a part again
// destroys the former one.
template <class T, class Parts, class... Arguments>
void Make(Parts& parts, Arguments&&... arguments) {
    std::get<std::unique_ptr<T>>(parts) = std::make_unique<T>(std::forward<Arguments>(arguments)...);
}

}  // namespace

SocialManager::SocialManager(Ref<Context> root) : Services(std::move(root)) {
    Make<GamerIdModel>(_models, Services, Players);
    Make<GuildModel>(_models, Services, Players);
    Make<ChatModel>(_models, Players, CoppaGdprUtil::GetCoppaAndGdprDisabled);
    // `ChatManager` takes its `ChatModel` in its own constructor, so the models have to be there
    // by now.
    Make<GamerIdManager>(_managers, *this);
    Make<GuildManager>(_managers, *this);
    Make<NotificationProvider>(_managers);
    Make<ChatManager>(_managers, *this);
}

SocialManager::~SocialManager() { EndLife(); }

void SocialManager::Dispose() {
    // Ends the managers' life in the order of their tuple but doesn't delete them: `GetManager`
    // still finds them afterwards.
    std::apply([](const auto&... managers) { (EndLifeOf(*managers), ...); }, _managers);
}

void SocialManager::Create() {
    Make<GuildNotificationConnector>(_connectors, *this);
    Make<GuildChatConnector>(_connectors, *this);
    GetManager<GuildManager>().RefreshMembersLater();
}

std::string SocialManager::DisplayGamerId() const {
    return GetModel<GamerIdModel>().Own().DisplayGamerId().AsWritten();
}

std::optional<ISocialStanding::Guild> SocialManager::GetGuild() const {
    const auto& guild = GetModel<GuildModel>().Guild();
    if (!guild) return std::nullopt;
    // The values go in by position, so they have to keep the order that `Guild` expects.
    return Guild{guild->Alias().AsWritten(), guild->GuildScore, guild->Role.roleHierarchyOrder};
}

std::string SocialManager::GamerId() const { return GetModel<GamerIdModel>().Own().GamerId().AsWritten(); }

std::string SocialManager::GamerTag() const { return GetModel<GamerIdModel>().Own().Tag().AsWritten(); }

}  // namespace Havrel
