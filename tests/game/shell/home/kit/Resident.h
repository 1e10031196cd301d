#pragma once

#include "data/PlayerLevelConfig.h"
#include "data/PublicPlayerState.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/game/features/shop/kit/Customer.h"

namespace Havrel {

/// A player who lives in the hub.
struct Resident : Customer {
    using Customer::Customer;

    static constexpr std::string_view Xp = PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player);

    /// With all levels up to it claimed.
    void StartAtLevel(int level, const std::function<void(StandIn::Call&)>& more = {}) {
        StartWith({}, [level, more](StandIn::Call& call) {
            call.Own<ResourceState>().Resources.Set(
                Xp, GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), level));
            // The index counts from zero: level 5 is stored as 4.
            call.Own<PublicPlayerState>().LastClaimedLevelIndex = level - 1;
            // Runs last, so it can override the experience and the claimed level set above.
            if (more) more(call);
        });
    }

    void OnServer(const std::function<void(StandIn::Call&)>& action) {
        Game.Server.Run(Game.AccountId(), action);
    }
    /// Before the start.
    void Unschedule(std::vector<std::string> ids) {
        Game.Server.Run(0, [&](StandIn::Call& call) {
            for (const std::string& id : ids)
                StandIn::ScheduleOf(call).Remove(id);
        });
    }

    template <class Service>
    Ref<Service> AtHome() {
        return AHomeContext::TryGet<Service>();
    }
    std::vector<std::string> Views() {
        std::vector<std::string> names;
        const NavigationModel& model = Game.Get<NavigationManager>()->Model();
        for (const auto& view : model.ViewStack)
            names.push_back(model.TypeOf(view)->Name());
        return names;
    }
    void WaitForHub() {
        Play().WaitUntil("the hub is on top", [&] {
            // The controller may be null and the stack empty, so both are tested before they are
            // used.
            return Ways() && !Ways()->IsLoading() && !Views().empty() && Views().back() == "MainHubView";
        });
        Settle();
    }
};

}  // namespace Havrel
