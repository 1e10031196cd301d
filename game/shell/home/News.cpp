#include "game/shell/home/News.h"

#include "data/InviteState.h"
#include "data/time/TimeUtil.h"
#include "engine/ui/input/Input.h"
#include "game/features/support-desk/ISupportDesk.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/invites/InviteManager.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/social/raid/GuildService.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

News::News(Ref<Context> root) : _root(std::move(root)) {
    RuntimeHook::OnUpdate += Bind<&News::Update>(this);
    RuntimeHook::OnApplicationPaused += {this, [this](bool) { _hasPlayed = true; }};
}

void News::Update() {
    _hasPlayed |= !Input::Touches().empty();
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampSeconds();
    const bool isFresh = _askedAt <= now && now < _askedAt + SecondsBetweenQuestions;
    if (isFresh || !_hasPlayed || !AHomeContext::Current() || !_asking.IsCompleted()) return;
    _askedAt = now;
    _hasPlayed = false;
    Forget(_asking = Ask());
}

Task<> News::Ask() {
    // Until then the client has noticed if the connection was lost while the device slept.
    co_await Delay(2);
    co_await _root->GetBinding<ServerDispatcher>()->WhenConnected();
    if (!AHomeContext::Current()) {
        // He has gone into a battle, and hears of it all when he is back.
        _askedAt = 0;
        _hasPlayed = true;
        co_return;
    }
    Forget(AskOfGuild());
    Forget(_root->GetBinding<GuildService>()->GetGuildStorage(false));
    _root->GetBinding<PvPService>()->RefreshBadges();
    // It changes only for a player who has made a link, or has come by one.
    const auto states = _root->GetBinding<PlayerStateService>();
    const auto invites = states->HasState<InviteState>() ? states->Get<InviteState>() : nullptr;
    if (invites && (!invites->Events.empty() || invites->ProgressionInfo))
        Forget(_root->GetBinding<InviteManager>()->Refresh());
    _root->GetBinding<InGameMessageService>()->FetchInGameMessages();
    if (const auto desk = _root->TryGetBinding<ISupportDesk>()) desk->RequestUnreadMessageCount();
}

/// Web requests don't wait for a connection, and fail when the player has to sign in again.
Task<> News::AskOfGuild() const {
    auto& guilds = _root->GetBinding<SocialManager>()->GetManager<GuildManager>();
    for (int attempt = 0; !co_await guilds.GetCurrentGuild({.IsForced = attempt > 0}); ++attempt) {
        if (attempt == RequestRetryCount) co_return;
        co_await Delay(2);
        co_await _root->GetBinding<ServerDispatcher>()->WhenConnected();
    }
}

}  // namespace Havrel
