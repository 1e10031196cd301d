/*
 * Gives guild tests a player whose account is made at level five, and drives the guild hall for
 * them through taps, typing and waits. A test calls StartAs or StartInGuild first, since the other
 * helpers need a running game, then OpenHall and perhaps OpenChat, and acts with Send, Write or
 * Choose. Changes of screen go through GoTo, which waits for the views on both sides of the
 * switch. What the hall shows is read from live elements by AllShown, on which ExpectShown and
 * Choose build.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <fmt/format.h>
#include <ranges>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/PlayerLevelConfig.h"
#include "data/PlayerPublicInfo.h"
#include "data/PublicPlayerState.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/ui/controls/InputField.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "tests/engine/kit/ElementPath.h"
#include "tests/game/services/social/kit/SocialGame.h"

namespace Havrel {

/// A player whose level opens the guild hall, and who goes about in it by hand.
class GuildScreen : public SocialGame {
protected:
    // The hook is registered at construction, before a test can call Start, so an account made
    // later gets its level from it.
    GuildScreen() {
        Server.Run(0, [](StandIn::Call& world) {
            world.World.Commands.OnNewAccount.emplace_back([](StandIn::Call& call) {
                constexpr int level = 5;
                // Experience and claimed level are set together so that they agree: the total
                // experience for level 5 goes with the claimed index 4, which counts from zero.
                call.Own<ResourceState>().Resources.Set(
                    PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player),
                    GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), level));
                call.Own<PublicPlayerState>().LastClaimedLevelIndex = level - 1;
            });
        });
    }

    void StartAs(const std::string& alias) {
        Start();
        Finish(GamerIds().ChangeGamerId(alias, false));
    }

    /// As Robin, in a guild that he leads or that Ann leads.
    void StartInGuild(bool isMaster) {
        StartAs("Robin");
        Ann = NewPlayer("Ann");
        // The leader is named when the guild is made and the other player is put in afterwards, so
        // both belong to it whichever way isMaster goes.
        Larks = NewGuild(isMaster ? AccountId() : Ann,
                         {.Alias = "Early Larks", .Description = "Up before the sun.", .IconId = 2});
        PutIntoGuild(isMaster ? Ann : AccountId(), Larks);
        EnterGuild();
    }

    Ref<IHomeNavigationController> Ways() { return AHomeContext::TryGet<IHomeNavigationController>(); }

    template <class Controller>
    Ref<Controller> InHall() {
        return Ways()->CurrentContext()->GetBinding<Controller>();
    }

    // Steps twice before it looks, so that a change of screen asked for just now can begin;
    // otherwise the wait could end on the state from before it. Settled means that nothing loads
    // and that the navigation queue is empty.
    void Settle() {
        Play().Step(2);
        Play().WaitUntil("the views have settled", [&] {
            return !Ways()->IsLoading() && Get<NavigationManager>()->Model().NavigationQueue.empty();
        });
    }

    void GoTo(ContextId place) {
        Settle();
        Ways()->SwitchContext(place);
        Settle();
    }

    void OpenHall() {
        GoTo(ContextId::Guild);
        Play().WaitFor("GuildView/Main");
    }

    void OpenChat() {
        Play().Tap("Main/OpenChat");
        Play().WaitFor("GuildView/Chat");
        // The request for consent may or may not be there, so it is answered only when it is seen.
        if (Play().Sees("Chat/Agree")) Play().Tap("Chat/Agree");
    }

    void Send(const std::string& text) {
        Play().Type("Chat/Input", text);
        Play().Tap("Chat/Send");
    }

    // Sets the text on the input field directly, where Send types it.
    void Write(std::string_view field, std::string text) {
        Play().WaitFor(field).GetComponent<InputField>()->SetText(std::move(text));
    }

    /// What the elements show, from the top of the screen down.
    std::vector<std::string> AllShown(const std::string& path) {
        // Y grows upwards, so its negative sorts the highest element first: heights 300 and 100
        // become -300 and -100. Elements at the same height are ordered by their text.
        std::vector<std::pair<float, std::string>> found;
        for (const GameObject* const element : FindShown(path))
            found.emplace_back(-element->GetComponent<RectTransform>()->Position().Y,
                               RichText::Parse(element->GetComponent<Label>()->Text(), 40).Text);
        std::ranges::sort(found);
        const auto texts = found | std::views::values;
        return {texts.begin(), texts.end()};
    }

    // Waits instead of comparing once, as the list may still be filling. The texts must match
    // exactly, in order and in number.
    void ExpectShown(const std::string& path, const std::vector<std::string>& texts) {
        Play().WaitUntil(fmt::format("{} shows {}", path, testing::PrintToString(texts)),
                         [&] { return AllShown(path) == texts; });
    }

    /// From the menu of a member's row. What that offers depends on his profile.
    void Choose(const std::string& alias, const std::string& option) {
        Play().WaitUntil("the profile of " + alias + " has come", [&] {
            return std::ranges::any_of(Model().Guild()->Members(), [&](const auto& member) {
                return member->Alias().AsWritten() == alias && member->PublicInfo().PlayerState;
            });
        });
        // The rows are addressed by number, so the alias is looked up among those shown from the
        // top down: the third alias gives PlayerEntry[2]. An alias that isn't shown gives an index
        // one past the last row.
        const auto aliases = AllShown("Profile/Members/Alias");
        Play().Tap(fmt::format("Profile/Members/PlayerEntry[{}]",
                               std::ranges::find(aliases, alias) - aliases.begin()));
        Play().Tap("GuildView/Menu/" + option);
    }

    /// What analytics has been told since the last call.
    std::vector<std::string> TakeGuildInteractions() {
        // Keeps the order of the events. Those of other features, or without a text as their
        // subFeatureId, are left out of the result.
        std::vector<std::string> actions;
        for (const auto& event : TakeTrackedEvents()) {
            const auto* const action = event["subFeatureId"].If<std::string>();
            if (action && event["featureId"] == "guild") actions.push_back(*action);
        }
        return actions;
    }

    void Picture(const std::string& name) {
        Play().Wait(0.6);
        Play().SavePicture("guild/" + name);
    }

    // Both ids stay 0 until StartInGuild fills them in.
    std::int64_t Ann = 0;
    std::int64_t Larks = 0;
};

}  // namespace Havrel
