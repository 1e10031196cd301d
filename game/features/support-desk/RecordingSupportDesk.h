/*
 * Takes the place of the outside service: it stores each request in public fields and answers a
 * showing with a local modal. Install has to come before the first showing, because Show calls the
 * callback stored there. Of the named events it raises SessionStarted alone, so a listener gets no
 * count, message or end from it.
 */
#pragma once

#include <vector>

#include "data/localization/LocalizationUtil.h"
#include "game/features/support-desk/ISupportDesk.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

/// Keeps what it is asked to show, and tells the player that nobody is there to answer. Nothing leaves the
/// device.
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
        // The local configuration is fetched at this moment, so each entry keeps the settings as
        // they were at its showing. The entry is stored before the event, so a listener already
        // finds it.
        Shown.push_back({isConversation, std::move(configuration), _localConfiguration()});
        EventRaised(SessionStarted, {});
        RootServices::Get<ISystemPopups>()->ShowConfirmModal(
            {.Title = LocalizationUtil::Localize("IDS_PROFILE_SETTINGS_HELP_BTN"),
             .Description = LocalizationUtil::Localize("IDS_DEVICE_SUPPORT_DESC"),
             .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN")},
            false);
    }

    std::function<LooseMap()> _localConfiguration;
};

}  // namespace Havrel
