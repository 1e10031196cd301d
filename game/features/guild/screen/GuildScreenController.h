#pragma once

#include <string>
#include <utility>

#include "game/features/guild/screen/GuildNavigation.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildManager.h"

namespace Havrel {

class GuildView;

/// What all controllers of the feature work with. They last as long as its context, and their panels come and
/// go: after a wait, each looks whether its own is still open.
class GuildScreenController : public Trackable {
public:
    explicit GuildScreenController(Ref<GuildNavigation> navigation)
        : _navigation(std::move(navigation)),
          _social(*Get<SocialManager>()),
          _guilds(_social.GetManager<GuildManager>()),
          _model(_social.GetModel<GuildModel>()) {}

protected:
    template <class Service>
    Ref<Service> Get() const {
        return _navigation->GetContext()->GetBinding<Service>();
    }

    /// A command that the player waits for: when it takes long, that covers the screen.
    template <class Outcome>
    Task<Outcome> Awaited(std::string name, Task<Outcome> command) const {
        Get<ServerDispatcher>()->Delays().Watch(command, std::move(name), true);
        return command;
    }

    const Ref<GuildNavigation> _navigation;
    SocialManager& _social;
    GuildManager& _guilds;
    GuildModel& _model;
};

}  // namespace Havrel
