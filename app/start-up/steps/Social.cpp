/*
 * Forwards four boot steps to the social managers and the guild service, each looked up in the
 * root services when the step runs.
 */
#include "app/start-up/steps/Social.h"

#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/social/raid/GuildService.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::BootSteps {
namespace {

template <class T>
T& Manager() {
    return RootServices::Get<SocialManager>()->GetManager<T>();
}

}  // namespace

Task<> ExecuteGetGamerId() { return Manager<GamerIdManager>().ExecuteGetGamerId(); }

Task<> ExecuteGetCurrentGuild() { return Manager<GuildManager>().GetCurrentGuild({}); }

Task<> ExecuteRefreshGuildTextState() { return Manager<GuildManager>().RefreshGuildTextState(); }

Task<> InitGuildStorage() {
    // Nothing here waits for StartPaying: the task handed back is that of the guild storage alone.
    Manager<GamerIdManager>().StartPaying();
    return RootServices::Get<GuildService>()->GetGuildStorage(true);
}

}  // namespace Havrel::BootSteps
