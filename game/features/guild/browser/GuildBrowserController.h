#pragma once

#include <memory>
#include <string>

#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

class GuildBrowserController final : public GuildScreenController {
public:
    explicit GuildBrowserController(Ref<GuildNavigation> navigation);

    void Open();

private:
    void Suggest(bool forceRefresh);
    void Search(std::string text);
    // They show what they find, and tell whether there has been an answer.
    Task<bool> FetchRandomGuilds(bool forceRefresh);
    Task<bool> SearchGuild(std::string text);
    Task<> Create();
    void ShowGuilds(const GuildList& guilds) const;
    void ShowOffers() const;
    Handler<> ProfileOpener(std::shared_ptr<PublicGuildInfo> guild) const;

    /// Only the answer to the latest question is shown.
    int _questions = 0;
};

}  // namespace Havrel
