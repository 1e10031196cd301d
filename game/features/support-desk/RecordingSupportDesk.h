#pragma once

#include <vector>

#include "game/features/support-desk/ISupportDesk.h"

namespace Havrel {

/// Keeps what it is asked to show. Nothing leaves the device, and nobody answers.
class RecordingSupportDesk final : public ISupportDesk {
public:
    struct Showing {
        bool IsConversation;
        LooseValue Configuration;
        LooseValue LocalConfiguration;
    };

    void Install(std::string, std::string, LooseMap, std::function<LooseMap()> localConfiguration) override {
        _localConfiguration = std::move(localConfiguration);
    }
    void Login(LooseMap user) override { User = std::move(user); }
    void Logout() override { User = {}; }
    void RequestUnreadMessageCount() override { ++CountRequests; }
    void ShowFaqs(LooseMap configuration) override { Show(false, std::move(configuration)); }
    void ShowConversation(LooseMap configuration) override { Show(true, std::move(configuration)); }

    LooseValue User;
    int CountRequests = 0;
    std::vector<Showing> Shown;

private:
    void Show(bool isConversation, LooseMap configuration) {
        Shown.push_back({isConversation, std::move(configuration), _localConfiguration()});
        EventRaised(SessionStarted, {});
    }

    std::function<LooseMap()> _localConfiguration;
};

}  // namespace Havrel
