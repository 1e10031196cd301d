#pragma once

#include <string_view>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/commands/ControllerCommand.h"

namespace Havrel {

/// Turns links into commands, pages in the browser, or gifts.
class InGameRedirectionService final : public Trackable {
public:
    static constexpr std::string_view Scheme = "mirovantis://";
    static constexpr std::string_view RedeemableLinkScheme = "campaign?campaignId=";

    explicit InGameRedirectionService(Ref<Context> home);

    // The link goes on waiting while the first tutorial leads the player, or he has a new level to claim.

    /// The commands are only queued.
    void ConsumeLastReceivedDeeplink();
    /// Backs out of what is open, and carries them out.
    void FollowLastReceivedDeeplink();
    /// The commands are only queued.
    void AddCommandFromUrl(std::string_view absoluteUrl);
    /// And carried out.
    void Follow(std::string_view absoluteUrl);
    /// Asks the server for the gift, and shows it.
    static void GetRedeemedRewards(std::string_view secretCode);

private:
    using Commands = std::vector<ControllerCommand>;

    Task<> FollowOnceReachable();
    /// Whether the way is free.
    Task<bool> BackOut();
    /// None where it leads outside, holds a gift, or is still locked, which is all dealt with at once.
    Commands CommandsOf(std::string_view absoluteUrl) const;
    void Execute(Commands commands) const;

    const Ref<Context> _home;
};

}  // namespace Havrel
