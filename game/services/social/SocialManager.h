#pragma once

#include <memory>
#include <optional>
#include <string>
#include <tuple>

#include "game/services/app-core/contexts/IDisposable.h"
#include "game/services/app-core/login/IGamerIdSource.h"
#include "game/services/social/SocialServiceMediator.h"
#include "game/services/social/players/PlayerTable.h"
#include "game/services/tracking/providers/ISocialStanding.h"

namespace Havrel {

class ChatManager;
class ChatModel;
class GamerIdManager;
class GamerIdModel;
class GuildChatConnector;
class GuildManager;
class GuildModel;
class GuildNotificationConnector;
class NotificationProvider;

/// Owns all that the client knows of other players, and those who keep it up to date.
///
///     co_await social->GetManager<GamerIdManager>().GetGamerIds(opponents);
///     label->SetText(social->Players.GetPlayer(opponents[0])->Alias().Markup());
class SocialManager final : public Trackable,
                            public IDisposable,
                            public IGamerIdSource,
                            public ISocialStanding {
public:
    explicit SocialManager(Ref<Context> root);
    ~SocialManager() override;

    /// Lets the chat and the push messages reach the guild. Before the login.
    void Create();

    template <class T>
    T& GetModel() const {
        return *std::get<std::unique_ptr<T>>(_models);
    }
    template <class T>
    T& GetManager() const {
        return *std::get<std::unique_ptr<T>>(_managers);
    }
    template <class T>
    T& GetConnector() const {
        return *std::get<std::unique_ptr<T>>(_connectors);
    }

    Ref<PlayerInfo> LocalPlayer() { return Players.GetPlayer(Services.GetAccountId()); }

    std::string DisplayGamerId() const override;
    std::optional<Guild> GetGuild() const override;
    std::string GamerId() const override;
    std::string GamerTag() const override;

    /// What still waits for a server is cancelled, rather than told that it can't be reached.
    void Dispose() override;

    SocialServiceMediator Services;
    PlayerTable Players;

private:
    template <class... Parts>
    using Owned = std::tuple<std::unique_ptr<Parts>...>;

    // Each uses those above it, and goes before them.
    Owned<GamerIdModel, GuildModel, ChatModel> _models;
    Owned<GamerIdManager, GuildManager, NotificationProvider, ChatManager> _managers;
    Owned<GuildNotificationConnector, GuildChatConnector> _connectors;
};

}  // namespace Havrel
