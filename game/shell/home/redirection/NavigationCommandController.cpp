/*
 * Runs the queued commands for the home context, one at each call. ExecuteControllerCommands pops
 * a command, lets Refuses check the building it leads to, and calls the function that the Commands
 * table holds for its name. True comes back when that function took the command up, while a
 * refusal, an unknown name or an unreadable shop tab gives false. When nothing was popped, the
 * turn passes to the current context, if that can execute commands itself. NextCommandOpensContext
 * reads the same table without popping, so it has to be asked before the command is executed.
 */
#include "game/shell/home/redirection/NavigationCommandController.h"

#include "data/logging/HvLogger.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/shell/home/hub/Buildings.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using Parameter = const std::string&;

Ref<IHomeNavigationController> Ways(Context& home) { return home.GetBinding<IHomeNavigationController>(); }

template <ContextId Id>
bool Switch(Context& home, Parameter) {
    Ways(home)->SwitchContext(Id);
    return true;
}

template <HomeScreen Screen>
bool Open(Context& home, Parameter) {
    Ways(home)->GoTo(Screen);
    return true;
}

// The reference is taken by value and tested again after each wait, since the navigation may be
// gone by the time a switch has ended. The request is moved only at the last step.
Routine OpenOverMap(Ref<IHomeNavigationController> ways, ScreenRequest request) {
    co_yield ways->StartSwitchContext(ContextId::LivingWorld);
    // Without a living world to show, the hub is opened instead, so that the screen has a context
    // beneath it.
    if (ways && !ways->CurrentContext()) co_yield ways->StartSwitchContext(ContextId::MainHub);
    if (ways) co_yield ways->StartGoTo(std::move(request));
}

template <HomeScreen Screen>
bool OpenOverMap(Context& home, Parameter tab) {
    // True is returned as soon as the routine is started, which may be well before the screen is
    // open.
    RuntimeHook::StartCoroutine(
        OpenOverMap(Ways(home), {.Screen = Screen, .ForceOpenSettingsTab = tab == "Settings"}));
    return true;
}

bool GoToRoster(Context& home, Parameter tab) {
    // Set ahead of the switch, which is when the tab is to be focused. "Strongholds" gives 1, and
    // another or an empty tab gives 0, so a choice left from an earlier visit is overwritten.
    home.GetBinding<RosterModel>()->TabToFocusOnContextSwitch = tab == "Strongholds" ? 1 : 0;
    return Switch<ContextId::Roster>(home, tab);
}

bool GoToGacha(Context& home, Parameter gachaId) {
    Ways(home)->GoToGacha(gachaId);
    return true;
}

template <auto OpenShop>
bool GoToShop(Context& home, Parameter tabName) {
    using enum PseudoEnums::ShopTab;
    // Names are kept in lower case but compared without regard to it, so "ItemDaily" finds
    // "itemdaily". A name that isn't listed, the empty one included, opens no shop.
    static constexpr std::pair<std::string_view, PseudoEnums::ShopTab> tabs[] = {
        {"event", Event},           {"featured", Featured}, {"gems", Gems}, {"guild", Guild},
        {"itemdaily", ItemDaily},   {"offers", Offers},     {"pvp", PvP},   {"upgrades", Upgrades},
        {"offerdaily", OfferDaily}, {"weekly", Weekly}};
    const auto tab =
        std::ranges::find_if(tabs, [&](const auto& row) { return EqualsIgnoreCase(row.first, tabName); });
    if (tab == std::end(tabs)) {
        HvLogger::LogWarning("Could not parse shop tab type: " + tabName);
        return false;
    }
    (*home.GetBinding<ShopService>().*OpenShop)("InGameRedirectionService", tab->second, {}, {});
    return true;
}

struct CommandRow {
    std::string_view Name;
    bool (*Execute)(Context& home, Parameter parameter);
    bool OpensContext = false;
    /// In which the place is.
    std::optional<AccessPoint> Building{};
};

// A row without a building is never refused by Refuses. The third column is what
// NextCommandOpensContext answers, and has to agree with what the function does.
constexpr CommandRow Commands[] = {
    {"GoToLivingWorld", Switch<ContextId::LivingWorld>, true, AccessPoint::LivingWorld},
    {"GoToGuild", Switch<ContextId::Guild>, true, AccessPoint::Guilds},
    {"GoToPvp", Switch<ContextId::PvpCasual>, true, AccessPoint::Pvp},
    {"GoToRoster", GoToRoster, true},
    {"GoToGacha", GoToGacha, true},
    {"GoToItemShop", GoToShop<&ShopService::OpenItemShop>, true},
    {"GoToMailbox", OpenOverMap<HomeScreen::Mailbox>, true, AccessPoint::Mail},
    {"GoToPlayerProfile", OpenOverMap<HomeScreen::PlayerProfile>, true},
    {"GoToOfferShop", GoToShop<&ShopService::OpenOfferShop>},
    {"GoToQuests", Open<HomeScreen::Quests>, false, AccessPoint::Quest},
    {"GoToChallenges", Open<HomeScreen::Challenge>, false, AccessPoint::Challenges},
    {"GoToThematicEvents", Open<HomeScreen::ThematicEvent>, false, AccessPoint::Events},
    {"GoToEventHub", Open<HomeScreen::EventHub>, false, AccessPoint::Events},
    {"GoToBattlePass", Open<HomeScreen::BattlePass>, false, AccessPoint::BattlePass},
};

// The name alone isn't enough: a command of the same name for another controller has no row here.
const CommandRow* RowOf(const ControllerCommand& command) {
    const auto row = std::ranges::find(Commands, command.Command, &CommandRow::Name);
    return row != std::end(Commands) && command.Controller == CommandTarget::HomeContext ? row : nullptr;
}

}  // namespace

// The bottom bar's stack is left to what opens: a command that is refused mustn't take a screen's way back.
bool NavigationCommandController::ExecuteControllerCommands() {
    const auto command =
        _home->GetBinding<ControllerCommandsModel>()->PopControllerCommandIfControllerMatches(
            CommandTarget::HomeContext);
    if (Refuses(command)) {
        // The refused command is popped already. Those behind it are dropped as well, so that they
        // don't run without the step they followed.
        _home->GetBinding<ControllerCommandsModel>()->Clear();
        return false;
    }
    if (const CommandRow* const row = RowOf(command)) return row->Execute(*_home, command.Parameter);

    // A home command with an unknown name isn't empty, so it ends here and isn't handed on. What
    // the context's executor answers is not passed back.
    auto* const executor = dynamic_cast<ICommandExecutor*>(Ways(*_home)->CurrentContext().Get());
    if (executor && command.IsEmpty()) executor->ExecuteControllerCommands();
    return false;
}

bool NavigationCommandController::Refuses(const ControllerCommand& command) {
    const CommandRow* const row = RowOf(command);
    if (!row || !row->Building) return false;
    // The access point's number is the index into Buildings, so the order of the two must agree. A
    // refusal is shown to the player at once, and asking twice would show it twice.
    auto refusal = RefusalOf(Buildings.at(static_cast<std::size_t>(*row->Building)), *_home);
    if (!refusal) return false;
    _home->GetBinding<FloatingNotificationController>()->OnAddNotification({.Text = std::move(*refusal)});
    return true;
}

bool NavigationCommandController::NextCommandOpensContext() const {
    const auto& commands = _home->GetBinding<ControllerCommandsModel>()->Commands();
    const CommandRow* const row = commands.empty() ? nullptr : RowOf(commands.front());
    return row && row->OpensContext;
}

}  // namespace Havrel
