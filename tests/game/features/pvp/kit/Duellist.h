#pragma once

#include "engine/text/RichText.h"
#include "game/features/pvp/PvpContext.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/social/Residents.h"
#include "tests/game/features/pvp/kit/OwnArena.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {

/// A player who has a name and may go to the arena, whose figures are those of `ContentWithOwnArena`.
struct Duellist : Resident {
    static constexpr int Level = 4;

    Duellist() : Resident(ContentWithOwnArena()) {}

    void StartWithTrophies(int trophies, const std::function<void(StandIn::Call&)>& more = {}) {
        // Who came after him would be given the same.
        Game.Server.Run(0, StandIn::SettleResidents);
        StartAtLevel(Level, [this, trophies, more](StandIn::Call& call) {
            StandIn::SetAlias(call, call.AccountId, Alias);
            StandIn::StandingOf(call, call.AccountId).Trophies = trophies;
            if (more) more(call);
        });
    }

    void OpenPvp() {
        Ways()->SwitchContext(ContextId::PvpCasual);
        WaitForPvp();
    }

    void WaitForPvp() {
        Play().WaitFor("PvpCasualMainView");
        Settle();
    }

    void OpenList() {
        Play().Tap("FindOpponent");
        Play().WaitFor("Opponent0");
    }

    void Challenge(int index = 0) {
        const std::string row = fmt::format("Opponent{}/", index);
        if (!Play().Sees(row + "Challenge")) Play().Tap(row + "Header");
        Play().Tap(row + "Challenge");
    }

    Ref<PvpContext> Pvp() { return Ways()->CurrentContext().As<PvpContext>(); }

    /// The characters that the player sees, without the tags.
    std::string Shown(std::string_view path) {
        Play().WaitFor(path);
        return RichText::Parse(Play().TextOf(path), 40).Text;
    }

    void WaitForText(const std::string& path, const std::string& text) {
        Play().WaitUntil(path + " says " + text, [&] { return Play().Sees(path) && Shown(path) == text; });
    }

    /// The events that analytics has got since the last call, as JSON.
    std::vector<std::string> TakeTracked() {
        std::vector<std::string> events;
        for (const auto& event : Game.TakeTrackedEvents())
            events.push_back(ToJson(event.Fields));
        return events;
    }

    /// Of the next account.
    std::string Alias = "Tester";
};

}  // namespace Havrel
