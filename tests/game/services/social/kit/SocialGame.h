#pragma once

#include <algorithm>
#include <cstdint>
#include <gtest/gtest.h>
#include <string>
#include <string_view>
#include <vector>

#include "backend/values/ValueConverter.h"
#include "data/AccountState.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "engine/text/RichText.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/chat/ChatManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/gamer-id/GamerIdModel.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/social/notifications/NotificationProvider.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/chat/Chat.h"
#include "stand-in/social/Guild.h"
#include "stand-in/social/Raids.h"
#include "tests/app/kit/TestGame.h"
#include "tests/content/reader/kit/SmallRaids.h"

namespace Havrel {

/// The real client among other players, who act through the stand-in's own handlers.
class SocialGame : public testing::Test, public TestGame {
protected:
    SocialGame() : TestGame(ContentWithSmallRaids()) {}

    // Looked up anew on each call, as are the managers and models below, so no helper holds on to
    // an object from before a restart.
    SocialManager& Social() { return *Get<SocialManager>(); }
    GamerIdManager& GamerIds() { return Social().GetManager<GamerIdManager>(); }
    GuildManager& Guilds() { return Social().GetManager<GuildManager>(); }
    GuildModel& Model() { return Social().GetModel<GuildModel>(); }
    ChatModel& Chat() { return Social().GetModel<ChatModel>(); }

    template <class T>
    T Result(Task<T> task) {
        // Ended comes first, so Result is asked only of the task that it hands back.
        return Ended(task).Result();
    }

    void Finish(Task<> task) { Ended(std::move(task)).Wait(); }

    /// Somebody without a client.
    std::int64_t NewPlayer(const std::string& alias) {
        // The call runs for account 0, because the new account doesn't exist until CreateAccount
        // has made it.
        return Server.Run(0, [&](StandIn::Call& call) {
            const std::int64_t accountId = StandIn::CreateAccount(call).Id;
            StandIn::SetAlias(call, accountId, alias);
            // An account whose state isn't found is left as it is.
            if (auto* const account = call.Find<AccountState>(accountId)) account->IsCoppa = false;
            return accountId;
        });
    }

    std::int64_t NewGuild(std::int64_t master, StandIn::Guild guild) {
        return Server.Run(master,
                          [&](StandIn::Call& call) { return StandIn::FoundGuild(call, master, guild).Id; });
    }

    // The guild must exist already, since what FindGuild returns is used without a check. NewGuild
    // gives a fitting id.
    void PutIntoGuild(std::int64_t accountId, std::int64_t guildId) {
        Server.Run(accountId, [&](StandIn::Call& call) {
            StandIn::JoinGuild(call, *StandIn::FindGuild(call, guildId), accountId);
        });
    }

    // Asks a web command as another player, by the handler with the command's name. The body and
    // the answer both pass through JSON, so their conversions are exercised as well. Command must
    // have a handler among the web commands, because the result of the search is used as it is.
    template <class Command>
    typename Command::ResponseType AskAs(std::int64_t accountId, typename Command::BodyType body) {
        return Server.Run(accountId, [&](StandIn::Call& call) {
            const auto& handlers = call.World.Commands.Web.Handlers();
            const auto handler =
                std::ranges::find(handlers, Command::Name, &StandIn::WebCommands::Handler::Name);
            return OvrinNet::FromJsonValue<typename Command::ResponseType>(
                handler->Answer(call, OvrinNet::ToJsonValue(body)));
        });
    }

    // The guild is found through the master, so he has to be in one when this is called.
    void Kick(std::int64_t master, std::int64_t member) {
        Server.Run(master, [&](StandIn::Call& call) {
            StandIn::KickFromGuild(call, *StandIn::GuildOf(call, master), member);
        });
    }

    // The message goes to the channel of whatever guild the speaker is in at that moment, so he
    // needs to have joined one.
    void Say(std::int64_t accountId, const std::string& text) {
        Server.Run(accountId, [&](StandIn::Call& call) {
            StandIn::PostUserMessage(call, StandIn::GuildOf(call, accountId)->Channel(), text);
        });
    }

    // DealRaidDamage is given no attacker: the hit counts for the account that Run acts for.
    void HitBoss(std::int64_t accountId, int damage) {
        Server.Run(accountId, [&](StandIn::Call& call) { StandIn::DealRaidDamage(call, damage); });
    }

    // Hands a notification straight to the client, so a test can also send one that the server
    // never queued.
    void Push(const StandIn::Notification& data) {
        Social().GetManager<NotificationProvider>().OnMessageReceived(data);
    }

    /// Those that the push service hasn't brought yet.
    void DeliverPushes() {
        const std::int64_t own = AccountId();
        // The notifications are taken in one server call, which has ended before the first is
        // pushed. The client therefore reacts outside of that call. Those for other accounts stay
        // where they are.
        for (const auto& data :
             Server.Run(own, [&](StandIn::Call& call) { return StandIn::TakeNotifications(call, own); }))
            Push(data);
    }

    /// Fetches the guild, and waits for its channel with the latest history.
    void EnterGuild() {
        // The fetch alone isn't enough: the channel and its history may come later, hence the
        // second wait.
        Finish(Guilds().GetCurrentGuild({.IsForced = true}));
        WaitForChannel();
    }

    void WaitForChannel() {
        // The channel is tested before its page, as there may be none yet while this is polled.
        Play().WaitUntil("the guild's channel is joined",
                         [&] { return Chat().GuildChannel() && Chat().GuildChannel()->LastRetrievedPage(); });
    }

    /// What players have written in the guild's channel.
    std::vector<std::string> Heard() {
        std::vector<std::string> texts;
        // Needs a joined channel. Messages with any other content than a user's are skipped, and
        // the rest keep the channel's order.
        for (const ChatMessage& message : Chat().GuildChannel()->Messages()) {
            if (const auto* written = message.As<OvrinNet::UserContent>()) texts.push_back(written->Text);
        }
        return texts;
    }

    /// The characters that the player sees, without the tags.
    std::string Shown(std::string_view path) {
        Play().WaitFor(path);
        Play().Step(2);  // a popup from the pool is filled a frame after it has appeared
        return RichText::Parse(Play().TextOf(path), 40).Text;
    }

    /// The text of the modal, which it closes.
    std::string Dismiss() {
        // The text has to be read before the tap, which takes the popup away. Waiting until it has
        // gone keeps a following Shown from reading the old popup under the same path.
        const std::string text = Shown("ModalConfirmPopupView/Description");
        Play().Tap("ModalConfirmPopupView/Confirm");
        Play().WaitUntilGone("ModalConfirmPopupView");
        return text;
    }

    // Counts what the client believes the player has, not what the server holds. A resource
    // without an entry counts as 0.
    std::int64_t Amount(std::string_view uid) {
        return GetValueOr(Get<PlayerStateService>()->Get<ResourceState>()->Resources, uid, 0);
    }
};

}  // namespace Havrel
