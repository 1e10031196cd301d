/*
 * Turns links into navigation commands and carries them out. CommandsOf does the reading: web
 * links and redeem links are dealt with on the spot and give no commands, while in-game links give
 * one or two from the table of destinations. Commands are then either left in the commands model
 * for later or executed at once. A link that arrives from outside goes a longer way: it waits
 * until home is reachable, backs out of what is open, and only then executes.
 */
#include "game/shell/home/redirection/InGameRedirectionService.h"

#include <array>

#include "data/RedeemSecretCodeRequest.h"
#include "data/RedeemSecretCodeResponse.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/DeepLinkDi2Analytics.h"
#include "game/shell/home/HomeFeatures.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/DeepLinkManager.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

// One row for each name that a link may begin with. Command goes to the home context; TakesTab
// says whether that command gets the link's tab, or an empty one.
struct Destination {
    std::string_view Name;
    std::string_view Command;
    bool TakesTab = true;
    /// Who gets the link's tab as a second command.
    std::optional<CommandTarget> Then{};
};

// Where TakesTab is false and there is no second target, as for Quests and Guild, a tab in the
// link is dropped.
constexpr Destination Destinations[] = {
    {"Quests", "GoToQuests", false},
    {"PlayerProfile", "GoToPlayerProfile"},
    {"ItemShop", "GoToItemShop"},
    {"OfferShop", "GoToOfferShop"},
    {"Gacha", "GoToGacha"},
    {"Mailbox", "GoToMailbox"},
    {"BattlePass", "GoToBattlePass"},
    {"ThematicEvent", "GoToThematicEvents"},
    {"Roster", "GoToRoster"},
    {"Guild", "GoToGuild", false},
    {"EventHub", "GoToEventHub", false, CommandTarget::EventHubController},
    {"LivingWorld", "GoToLivingWorld", false, CommandTarget::LivingWorldController},
};

/// Destination, tab and parameter; empty where the path ends before.
std::array<std::string, 3> SplitPath(std::string_view path) {
    std::array<std::string, 3> parts;
    for (std::string& part : parts) {
        part = path.substr(0, path.find('/'));
        // Skips the part and its slash; the min is for the last part, which has no slash after it.
        // "ItemShop/Gems" gives "ItemShop", "Gems" and an empty text, and anything after a third
        // slash is left out.
        path.remove_prefix(std::min(part.size() + 1, path.size()));
    }
    return parts;
}

}  // namespace

void InGameRedirectionService::GetRedeemedRewards(std::string_view secretCode) {
    RedeemSecretCodeRequest request;
    request.SecretCode = secretCode;
    const auto spending = RootServices::Get<Spending>();
    // Captures the spending service alone and finds the rest when the reply comes, so it does not
    // depend on this service or on home being there still.
    const auto apply = [spending](const RedeemSecretCodeResponse& reply) {
        // First of all, so that what has been redeemed is applied before the player is shown it.
        const Receipt receipt = spending->ApplyReply(reply, ClientContext::LivingWorld);
        RootServices::Get<DeepLinkDi2Analytics>()->SendRedeemRewardLinkEvent(
            OrEmpty(reply.SecretCode), OrEmpty(reply.Type), reply.RedeemStatus);
        HomeFeatures::ShowRedeemed(*AppContext::Binder(), reply);
        return receipt;
    };
    static_cast<void>(spending->Send(request, apply));
}

InGameRedirectionService::InGameRedirectionService(Ref<Context> home) : _home(std::move(home)) {
    _home->GetBinding<DeepLinkManager>()->UrlReceived +=
        Bind<&InGameRedirectionService::FollowLastReceivedDeeplink>(this);
}

void InGameRedirectionService::ConsumeLastReceivedDeeplink() {
    // What a new level opens is closed until that has been claimed.
    if (_home->GetBinding<PlayerLevelUpController>()->IsLevelUpDue()) return FollowLastReceivedDeeplink();
    // While the tutorial holds the player the link is not even consumed, so it is still there for
    // a later call. Otherwise its commands are just queued, and somebody else has to execute them.
    if (!_home->GetBinding<TutorialModel>()->HoldsPlayer())
        AddCommandFromUrl(_home->GetBinding<DeepLinkManager>()->ConsumeUrl());
}

void InGameRedirectionService::FollowLastReceivedDeeplink() {
    if (!_home->GetBinding<TutorialModel>()->HoldsPlayer()) Forget(FollowOnceReachable());
}

// Until then the link waits where the next home finds it, too. What it asks for is queued only when the way
// is free: it would else be carried out whenever the player next goes anywhere.
Task<> InGameRedirectionService::FollowOnceReachable() {
    const auto ways = _home->GetBinding<IHomeNavigationController>();
    const auto levels = _home->GetBinding<PlayerLevelUpController>();
    // The press that ends the tutorial goes first.
    do {
        // At least one frame passes even if the way is already free, and all three conditions are
        // looked at afresh after each.
        co_await DelayOneFrame();
    } while (!ways->CurrentContext() || ways->IsLoading() || levels->IsLevelUpDue());
    // Read only now, so a newer link that came during the wait is the one followed.
    Commands commands = CommandsOf(_home->GetBinding<DeepLinkManager>()->ConsumeUrl());
    // Web and redeem links have been dealt with by now and give no commands, so nothing the player
    // has open is closed for them.
    if (commands.empty() || !co_await BackOut()) co_return;
    // Backing out can itself set off loading, so the earlier wait is not enough.
    while (ways->IsLoading())
        co_await DelayOneFrame();
    Execute(std::move(commands));
}

// True once the way back to the top bar is free, false if the player chose to stay. An aborted
// attempt is not the end: it waits for the popup in front to go and then tries again.
Task<bool> InGameRedirectionService::BackOut() {
    const auto navigation = _home->GetBinding<NavigationManager>();
    const auto tutorial = _home->TryGetBinding<ITutorial>();
    const auto isSpeaking = [&] { return tutorial && tutorial->IsTutorialViewShown(); };
    while (true) {
        // Asked in every round, because the tutorial may have begun to speak again during the
        // wait.
        if (isSpeaking()) tutorial->BreakOff();
        try {
            co_await navigation->BackOutUntilTopBar();
            co_return true;
        } catch (const InvalidOperationException& aborted) {
            HvLogger::LogWarning(aborted.what());
        }
        // He may want to see first what has come, such as a reward.
        do {
            // Gives up at least one frame before the next attempt, or a back-out that keeps
            // failing would hold up the game in an endless loop.
            co_await DelayOneFrame();
        } while (navigation->Model().CurrentPopup());
        // He has been asked whether to leave his changes, and stays.
        if (_home->GetBinding<IBottomBar>()->NeedsConfirmation()) co_return false;
    }
}

// Executes at once without backing out, so the caller has to have left its own screen before.
void InGameRedirectionService::Follow(std::string_view absoluteUrl) { Execute(CommandsOf(absoluteUrl)); }

void InGameRedirectionService::AddCommandFromUrl(std::string_view absoluteUrl) {
    // An empty list is not set, so that a link without commands does not replace those already
    // waiting.
    if (Commands commands = CommandsOf(absoluteUrl); !commands.empty())
        _home->GetBinding<ControllerCommandsModel>()->SetCommands(std::move(commands));
}

void InGameRedirectionService::Execute(Commands commands) const {
    if (commands.empty()) return;
    // The controller is given no commands itself, so they have to be in the model before it is
    // told to execute.
    _home->GetBinding<ControllerCommandsModel>()->SetCommands(std::move(commands));
    _home->GetBinding<INavigationCommandController>()->ExecuteControllerCommands();
}

// More than a reading: it can open a web page, redeem a code and send analytics, so it must be
// called once per link. An empty result means that there is nothing to navigate to, whether the
// link was dealt with here, unknown or refused.
InGameRedirectionService::Commands InGameRedirectionService::CommandsOf(std::string_view absoluteUrl) const {
    if (absoluteUrl.empty()) return {};
    if (absoluteUrl.starts_with("https://")) {
        OpenWebPage(std::string(absoluteUrl));
        return {};
    }
    if (!absoluteUrl.starts_with(Scheme)) {
        HvLogger::LogError(
            fmt::format("In-game redirection URLs need to start with {}.\nUrl is : {}", Scheme, absoluteUrl));
        return {};
    }
    const auto rest = absoluteUrl.substr(Scheme.size());
    if (rest.find(RedeemableLinkScheme) != rest.npos) {
        GetRedeemedRewards(rest.substr(RedeemableLinkScheme.size()));
        return {};
    }
    auto [destination, tab, parameter] = SplitPath(rest);
    // Sent before the lookup, so that names missing from the table are reported too.
    _home->GetBinding<DeepLinkDi2Analytics>()->SendInGameRedirectionLinkEvent(destination);
    const auto row = std::ranges::find(Destinations, destination, &Destination::Name);
    if (row == std::end(Destinations)) return {};

    // The tab is copied here and not moved, as the second command may need it below.
    // "Gacha/Summer" gives one command, GoToGacha with "Summer".
    Commands commands{{CommandTarget::HomeContext, std::string(row->Command), row->TakesTab ? tab : ""}};
    // Checked before the second command is added: that one is for a screen which the first has to
    // open.
    if (_home->GetBinding<INavigationCommandController>()->Refuses(commands.front())) return {};
    // The event hub gets the tab alone. "EventHub/Raid/5" ends in GoToEventHub with an empty tab,
    // then "Raid" without a parameter; "LivingWorld/North/5" ends in GoToLivingWorld, then "North"
    // with "5".
    if (row->Then == CommandTarget::EventHubController) parameter.clear();
    if (row->Then) commands.push_back({*row->Then, std::move(tab), std::move(parameter)});
    return commands;
}

}  // namespace Havrel
