#pragma once

#include <string_view>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// Turns links into commands, pages in the browser, or gifts.
class InGameRedirectionService final : public Trackable {
public:
    static constexpr std::string_view Scheme = "mirovantis://";
    static constexpr std::string_view RedeemableLinkScheme = "campaign?campaignId=";

    explicit InGameRedirectionService(Ref<Context> home);

    // In the tutorial the link goes on waiting.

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
    Task<> ExecuteOnceReachable();
    void QueueCommands(std::string_view destination, std::string tab, std::string parameter) const;

    const Ref<Context> _home;
};

}  // namespace Havrel
