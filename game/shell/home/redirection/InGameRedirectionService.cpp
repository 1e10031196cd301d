#include "game/shell/home/redirection/InGameRedirectionService.h"

#include <array>

#include "data/RedeemSecretCodeRequest.h"
#include "data/RedeemSecretCodeResponse.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/DeepLinkDi2Analytics.h"
#include "game/shell/home/HomeFeatures.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/DeepLinkManager.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

struct Destination {
    std::string_view Name;
    std::string_view Command;
    bool TakesTab = true;
    /// Who gets the link's tab as a second command.
    std::optional<CommandTarget> Then{};
    /// Without which the link does nothing.
    std::optional<PseudoEnums::Feature> Feature{};
};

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
    {"Guild", "GoToGuild", false, {}, PseudoEnums::Feature::Guild},
    {"EventHub", "GoToEventHub", false, CommandTarget::EventHubController},
    {"LivingWorld", "GoToLivingWorld", false, CommandTarget::LivingWorldController},
};

/// Destination, tab and parameter; empty where the path ends before.
std::array<std::string, 3> SplitPath(std::string_view path) {
    std::array<std::string, 3> parts;
    for (std::string& part : parts) {
        part = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(part.size() + 1, path.size()));
    }
    return parts;
}

}  // namespace

void InGameRedirectionService::GetRedeemedRewards(std::string_view secretCode) {
    RedeemSecretCodeRequest request;
    request.SecretCode = secretCode;
    const auto spending = RootServices::Get<Spending>();
    const auto apply = [spending](const RedeemSecretCodeResponse& reply) {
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
    if (!_home->GetBinding<TutorialModel>()->IsInTutorial())
        AddCommandFromUrl(_home->GetBinding<DeepLinkManager>()->ConsumeUrl());
}

void InGameRedirectionService::FollowLastReceivedDeeplink() {
    if (_home->GetBinding<TutorialModel>()->IsInTutorial() ||
        _home->GetBinding<DeepLinkManager>()->LastUrl().empty())
        return;
    ConsumeLastReceivedDeeplink();
    Forget(ExecuteOnceReachable());
}

Task<> InGameRedirectionService::ExecuteOnceReachable() {
    const auto ways = _home->GetBinding<IHomeNavigationController>();
    const auto navigation = _home->GetBinding<NavigationManager>();
    while (!ways->CurrentContext() || ways->IsLoading())
        co_await DelayOneFrame();
    if (!_home->GetBinding<ControllerCommandsModel>()->HasCommand()) co_return;
    try {
        co_await navigation->BackOutUntilTopBar();
    } catch (const InvalidOperationException& aborted) {
        // A view that won't go is no obstacle, but a popup that wants its answer is.
        if (navigation->Model().CurrentPopup()) co_return HvLogger::LogWarning(aborted.what());
    }
    while (ways->IsLoading())
        co_await DelayOneFrame();
    _home->GetBinding<INavigationCommandController>()->ExecuteControllerCommands();
}

void InGameRedirectionService::Follow(std::string_view absoluteUrl) {
    AddCommandFromUrl(absoluteUrl);
    _home->GetBinding<INavigationCommandController>()->ExecuteControllerCommands();
}

void InGameRedirectionService::AddCommandFromUrl(std::string_view absoluteUrl) {
    if (absoluteUrl.empty()) return;
    if (absoluteUrl.starts_with("https://")) {
        OpenWebPage(std::string(absoluteUrl));
    } else if (!absoluteUrl.starts_with(Scheme)) {
        HvLogger::LogError(
            fmt::format("In-game redirection URLs need to start with {}.\nUrl is : {}", Scheme, absoluteUrl));
    } else if (const auto rest = absoluteUrl.substr(Scheme.size());
               rest.find(RedeemableLinkScheme) != rest.npos) {
        GetRedeemedRewards(rest.substr(RedeemableLinkScheme.size()));
    } else {
        const auto [destination, tab, parameter] = SplitPath(rest);
        QueueCommands(destination, tab, parameter);
        _home->GetBinding<DeepLinkDi2Analytics>()->SendInGameRedirectionLinkEvent(destination);
    }
}

void InGameRedirectionService::QueueCommands(std::string_view destination, std::string tab,
                                             std::string parameter) const {
    const auto row = std::ranges::find(Destinations, destination, &Destination::Name);
    if (row == std::end(Destinations) || (row->Feature && !CheckFeature(*_home, *row->Feature))) return;
    std::vector<ControllerCommand> commands{
        {CommandTarget::HomeContext, std::string(row->Command), row->TakesTab ? tab : ""}};
    if (row->Then == CommandTarget::EventHubController) parameter.clear();
    if (row->Then) commands.push_back({*row->Then, std::move(tab), std::move(parameter)});
    _home->GetBinding<ControllerCommandsModel>()->SetCommands(std::move(commands));
}

}  // namespace Havrel
