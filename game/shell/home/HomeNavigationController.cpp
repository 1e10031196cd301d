/*
 * Keeps one feature context loaded at a time and a stack of screens above it. A switch waits for
 * the load before it, closes the screens, unloads the old context and loads the new one. A screen
 * is pushed with a snapshot of both bars, and closing it restores them, so the stack has to be
 * undone from the top. _isLoading holds back switches and new screens, which poll it once a frame.
 * When the last screen is left, the context below is told that it is entered again.
 */
#include "game/shell/home/HomeNavigationController.h"

#include "data/TutorialStepData.h"
#include "data/constants/StaticDataUids.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/shell/home/HomeFeatures.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/shell/home/redirection/NavigationCommandController.h"
#include "game/ui/navigation/AfterLoad.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

using namespace StaticDataUids::Tutorial;

/// Where the home opens while the tutorial is at a step.
constexpr struct {
    // Tutorial and Step together are the key of a row, and the first row that matches wins.
    std::string_view Tutorial;
    std::string_view Step;
    ContextId Context;
} TutorialPlaces[] = {
    {FtueMain, FtueMainRosterEnter, ContextId::MainHub},
    {FtueMain, FtueMainQuestEnter, ContextId::MainHub},
    {FtueMain, FtueMainGachaEnter2, ContextId::MainHub},
    {FtueMain, FtueMainMission3Tap, ContextId::LivingWorld},
    {FtuePvp, FtuePvpClaimTier, ContextId::PvpCasual},
};

/// Has it carry out those that wait for it. False for one that takes none.
bool RunCommandsOf(const Ref<Context>& context) {
    // A null context gives a null pointer here too, and so false.
    auto* const executor = dynamic_cast<ICommandExecutor*>(context.Get());
    if (executor) executor->ExecuteControllerCommands();
    // True says that the context takes commands, not that one was waiting.
    return executor;
}

}  // namespace

// ---- Feature contexts

void HomeNavigationController::GoToGacha(std::string focusGachaId) {
    // With a focus id the context is loaded anew even if it is already the current one, because
    // Switch takes its short way just for an empty id.
    RuntimeHook::StartCoroutine(Switch(ContextId::Gacha, std::move(focusGachaId)));
}

Routine HomeNavigationController::Switch(ContextId id, std::string focusId) {
    while (_isLoading)
        co_yield NextFrame;
    // The short way: a tap on the context that is already shown closes the screens over it and
    // reloads nothing. With a menu open inside the context its depth is 2, and it is loaded anew
    // instead.
    if (IsContextActive(id) && focusId.empty() && IsCurrentAtItsRoot()) {
        LeaveAllScreens();
        RunCommandsOf(_current);
    } else if (!HomeFeatures::Find(id)) {
        // Nothing has been closed or unloaded yet, so the current context simply stays.
        HvLogger::LogError(fmt::format("There is no context {} to switch into.", ToString(id)));
    } else {
        co_yield LoadInPlaceOfCurrent(id, std::move(focusId));
        _home->GetBinding<PlayerLevelUpController>()->CheckPlayerLevelUp(
            id == ContextId::LivingWorld ? ClientContext::LivingWorld : ClientContext::Player);
        if (id == ContextId::LivingWorld) OnLivingWorldContextLoaded();
    }
}

// It has one state on the bar, and so has each menu or view that it has opened over itself. To load it anew
// is the one way out of them all.
bool HomeNavigationController::IsCurrentAtItsRoot() const {
    // While screens are open, the live bar holds their states as well. What the lowest one saved
    // before it opened is the state of the context itself.
    const auto bar = _home->GetBinding<BottomNavigationBarController>();
    return (_screens.empty() ? bar->Save() : _screens.front().BottomBar).Depth <= 1;
}

Routine HomeNavigationController::LoadInPlaceOfCurrent(ContextId id, std::string focusId) {
    const auto navigation = _home->GetBinding<NavigationManager>();
    const bool isCovered = id == ContextId::LivingWorld && _current;
    // Nothing else in this routine ends the loading. Were the flag to stay set, Switch and
    // StartGoTo would wait for ever and the bottom bar would stay locked.
    const AfterLoad after{{this, [this, navigation, isCovered] {
                               SetLoading(false);
                               if (isCovered) navigation->GetTransitionView().StopTransition();
                           }}};
    SetLoading(true);
    if (isCovered) {
        navigation->GetTransitionView().SetOnLoadDoneAction(
            Bind<&Context::OnLoadingViewFinished>(_home.Get()));
        // The screen is covered before anything closes, so that the player doesn't see the old
        // context go.
        co_yield navigation->CoverScreen();
    }

    // The screens go first, since closing them restores old states of the bars. Were the bar's
    // stack cleared before that, they would be put back onto it.
    CloseScreensFrom(0);
    if (_current) _current->UnloadSelf();
    const auto bar = _home->GetBinding<IBottomBar>();
    bar->ClearBottomBarStack(false);
    bar->Animate(id);

    const auto performance = _home->GetBinding<PerformanceTrackingController>();
    performance->RecordLoading(ToString(id));
    // A context that is loaded anew becomes its own predecessor: Gacha, then Gacha with a focus
    // id, leaves both ids at Gacha.
    _previousId = std::exchange(_currentId, id);
    // Switch has made sure that there is a factory. _current is set before the load, so
    // IsContextActive is already true for the new id while it loads.
    _current = HomeFeatures::Find(id)(*_home, focusId);
    if (!_current) {
        throw ContextException(fmt::format(
            "Cannot switch into context {} one of this type already exist and no duplicate are allowed",
            ToString(id)));
    }
    co_yield _current->LoadContext();
    performance->MarkAsLoaded(ToString(id));
}

void HomeNavigationController::SetLoading(bool isLoading) {
    _isLoading = isLoading;
    _home->GetBinding<IBottomBar>()->SetBottomBarInteractable(!isLoading);
}

void HomeNavigationController::OnLivingWorldContextLoaded() const {
    // The commands come first, as whether any was carried out decides below if the entering is
    // announced.
    const bool executed = _home->GetBinding<INavigationCommandController>()->ExecuteControllerCommands();
    _home->GetBinding<ITopBar>()->UpdatePlayerLevel(false);
    HomeFeatures::OnLivingWorldLoaded(*_home);
    if (!IsActive(*_home, PseudoEnums::Feature::FTUE)) return;
    _home->GetTutorialState();
    _home->HomeContextLoaded = true;
    // If a command has opened a screen, ReturnToLivingWorld announces the entering once that
    // screen is left.
    if (!executed) _home->OnEnteringLivingWorld();
}

Routine HomeNavigationController::GoToProperContextUponLoading(std::optional<ContextId> wanted) {
    const auto tutorial = _home->GetBinding<TutorialModel>();
    // A matching row overrides the wish: at FtuePvpClaimTier a wanted Roster becomes PvpCasual.
    // Without a match, a step that plays in the main hub and holds the player does the same.
    const auto place = std::ranges::find_if(
        TutorialPlaces, [&](const auto& row) { return tutorial->IsAtStep(row.Tutorial, row.Step); });
    if (place != std::end(TutorialPlaces)) {
        wanted = place->Context;
    } else if (const auto step = tutorial->GetCurrentTutorialStep();
               tutorial->HoldsPlayer() && step && step->TutorialView == TutorialViewEnum::MainHubView) {
        wanted = ContextId::MainHub;
    }

    const auto commands = _home->GetBinding<NavigationCommandController>();
    if (wanted) {
        co_yield StartSwitchContext(*wanted);
    } else if (commands->NextCommandOpensContext()) {
        commands->ExecuteControllerCommands();
    }
    // A command may have started a switch in a coroutine of its own, so _current can be judged
    // only after the load.
    while (_isLoading)
        co_yield NextFrame;
    if (!_current) co_yield StartSwitchContext(ContextId::MainHub);
    // One that opens only a screen needs something below it, and one that came in a battle has waited.
    if (_home->GetBinding<ControllerCommandsModel>()->HasCommand()) commands->ExecuteControllerCommands();
}

// ---- Screens

Routine HomeNavigationController::StartGoTo(ScreenRequest request) {
    // The conditions are asked again every frame. Of two taps on Quests, the second ends here
    // while the first is still opening.
    while (MustWait()) {
        if (IsOnItsWay(request.Screen)) co_return;
        co_yield NextFrame;
    }
    // An entry can outlast its context. Without this, a dead one could pass for the screen on top.
    std::erase_if(_screens, [](const OpenScreen& open) { return !open.Context; });
    if (!MayOpen(request.Screen)) co_return;
    const bool isOnTop = !_screens.empty() && _screens.back().Screen == request.Screen;
    if (isOnTop && RunCommandsOf(_screens.back().Context)) co_return;
    // This comes before the bars are saved. If the older one was on top, closing it has restored
    // them, and the snapshot is free of its state.
    std::vector<Handler<>> onLeave = TakeOut(request.Screen);
    // What followed the older one runs first: [a] and a new b give [a, b]. The factory below gets
    // the request with an empty OnLeave.
    if (request.OnLeave) onLeave.push_back(std::exchange(request.OnLeave, {}));
    OpenScreen open{.Screen = request.Screen,
                    .OnLeave = std::move(onLeave),
                    .TopBar = _home->GetBinding<TopBarController>()->Save(),
                    .BottomBar = _home->GetBinding<BottomNavigationBarController>()->Save()};
    const Ref<Context> screen = open.Context = HomeFeatures::Find(request.Screen)(*_home, request);
    if (!screen) co_return;
    // Pushed before the load, so that FindScreen and IsOnItsWay can see it on its way.
    _screens.push_back(std::move(open));
    // One that fails to load would else count as open, and could never be tried again.
    bool hasLoaded = false;
    const AfterLoad unlessItHas{{this, [&] {
                                     if (screen && !hasLoaded) Leave(request.Screen);
                                 }}};
    const AfterLoad turn = _home->GetBinding<NavigationManager>()->TakeTurn(*screen);
    co_yield screen->LoadContext();
    hasLoaded = true;
}

// Whoever is revealed has to be seen before anything else.
bool HomeNavigationController::MustWait() const {
    return _isLoading || _home->GetBinding<NavigationManager>()->Opener ||
           FindScreen(HomeScreen::CharacterReveal);
}

/// So that a second tap doesn't open it anew.
bool HomeNavigationController::IsOnItsWay(HomeScreen screen) const {
    // A second reveal isn't dropped but waits its turn, as it can bring other characters.
    const Ref<Context> open = FindScreen(screen);
    return open && _home->GetBinding<NavigationManager>()->Opener == open &&
           screen != HomeScreen::CharacterReveal;
}

// Asked after the wait, so what counts is whether the pass is open at that moment.
bool HomeNavigationController::MayOpen(HomeScreen screen) const {
    return screen != HomeScreen::BattlePass || _home->GetBinding<BattlePassService>()->IsOpen();
}

/// Gives what was to follow it, if that falls to the one that comes in its place.
std::vector<Handler<>> HomeNavigationController::TakeOut(HomeScreen screen) {
    const auto older = std::ranges::find(_screens, screen, &OpenScreen::Screen);
    if (older == _screens.end()) return {};
    // With [Quests, Mailbox, Inventory], a request for Mailbox leaves [Quests, Inventory] and the
    // new one goes on top. The handlers have passed to Inventory, hence the empty result.
    // PreBattle instead closes with everything above it.
    if (screen != HomeScreen::PreBattle && std::next(older) != _screens.end()) {
        TakeOutFromBelow(older);
        return {};
    }
    std::vector<Handler<>> onLeave = std::move(older->OnLeave);
    CloseScreensFrom(static_cast<std::size_t>(older - _screens.begin()));
    return onLeave;
}

/// The one above it then leads to where it has led.
void HomeNavigationController::TakeOutFromBelow(std::vector<OpenScreen>::iterator gone) {
    const auto next = std::next(gone);
    const auto navigation = _home->GetBinding<NavigationManager>();
    const auto isViewOf = [](const OpenScreen& screen) {
        return [&screen](const Ref<NavigationView>& view) {
            const NavigationView* const shown = view.Get();
            return shown && screen.Context->GetService(typeid(*shown)) != nullptr;
        };
    };
    // With all that it has opened over its own
    const std::vector<Ref<NavigationView>> views = navigation->Model().ViewStack;
    // From its first view up to the first of the next screen: in [Hub, Quests, Detail, Mailbox]
    // Quests takes Detail along. If it has no view, both ends meet and nothing is discarded. The
    // loop runs over a copy, because discarding changes the stack.
    const auto first = std::ranges::find_if(views, isViewOf(*gone));
    const auto last = std::find_if(first, views.end(), isViewOf(*next));
    for (const Ref<NavigationView>& view : std::ranges::subrange(first, last)) {
        if (const auto type = navigation->Model().TypeOf(view)) navigation->DiscardView(*type);
    }

    // Otherwise closing the next screen would bring back the bars of one that is gone.
    next->TopBar = std::move(gone->TopBar);
    next->BottomBar = gone->BottomBar;
    next->OnLeave.insert(next->OnLeave.begin(), gone->OnLeave.begin(), gone->OnLeave.end());
    gone->Context->UnloadSelf();
    // Last, because it invalidates both iterators.
    _screens.erase(gone);
}

Ref<Context> HomeNavigationController::FindScreen(HomeScreen screen) const {
    const auto open = std::ranges::find(_screens, screen, &OpenScreen::Screen);
    return open == _screens.end() ? nullptr : open->Context;
}

bool HomeNavigationController::HasScreens() const {
    // Entries without a context don't count, so this can be false while _screens isn't empty.
    return std::ranges::any_of(_screens, [](const OpenScreen& open) { return open.Context != nullptr; });
}

void HomeNavigationController::Leave(HomeScreen screen) {
    const auto open = std::ranges::find(_screens, screen, &OpenScreen::Screen);
    if (open == _screens.end()) return;
    // Copied, because closing removes the entry.
    const std::vector<Handler<>> onLeave = open->OnLeave;
    CloseScreensFrom(static_cast<std::size_t>(open - _screens.begin()));
    // During a load the context below is being replaced, so it isn't told of a return.
    if (!HasScreens() && !_isLoading) ReturnToContext(screen);
    // They run when the stack is already closed, so one of them can open another screen.
    for (const Handler<>& handler : onLeave)
        handler();
}

void HomeNavigationController::LeaveAllScreens() {
    if (!_screens.empty()) Leave(_screens.front().Screen);
}

void HomeNavigationController::CloseScreensFrom(std::size_t first) {
    while (_screens.size() > first) {
        // Taken off the stack before it unloads, so that a call back into this class no longer
        // finds it. Going down from the top, the last restore is the state from before the screen
        // at `first`.
        const OpenScreen top = std::move(_screens.back());
        _screens.pop_back();
        if (top.Context) top.Context->UnloadSelf();
        _home->GetBinding<TopBarController>()->Restore(top.TopBar);
        _home->GetBinding<BottomNavigationBarController>()->Restore(top.BottomBar);
    }
}

// Contexts without a branch here aren't told of the return.
void HomeNavigationController::ReturnToContext(HomeScreen left) {
    using enum HomeScreen;
    if (IsContextActive(ContextId::MainHub)) {
        _home->OnEnteringMainHub();
    } else if (IsContextActive(ContextId::LivingWorld)) {
        RuntimeHook::StartCoroutine(ReturnToLivingWorld(left));
    } else if (IsContextActive(ContextId::ItemShop) &&
               (left == BattlePass || left == Mailbox || left == PlayerProfile)) {
        _home->GetBinding<ShopService>()->OpenItemShop("PlayerProfile");
    }
}

Routine HomeNavigationController::ReturnToLivingWorld(HomeScreen left) {
    const auto navigation = _home->GetBinding<NavigationManager>();
    while (!navigation->Model().NavigationQueue.empty())
        co_yield NextFrame;
    // Frames may have passed, so a new screen can be open or the living world no longer shown.
    if (HasScreens() || !navigation->IsShown(Landmark::LivingWorld)) co_return;
    if (const auto tutorial = _home->TryGetBinding<ITutorial>(); tutorial && left == HomeScreen::Quests)
        tutorial->OnEnterView(TutorialViewEnum::LivingWorldView);
    _home->OnEnteringLivingWorld();
}

Routine HomeNavigationController::TryGoToPostBattleCharacterReveal() {
    auto characters = _home->GetBinding<NavigationTrackingService>()->TakeNewCharacters();
    if (characters.empty()) co_return;
    const auto navigation = _home->GetBinding<NavigationManager>();
    const Ref<GameObject> cover = navigation->GetTransitionView().GetGameObject();
    const bool wasCovered = cover->IsActiveSelf();
    // The cover would hide the reveal. It comes back at the end if it was there before.
    cover->SetActive(false);
    co_yield StartGoTo({.Screen = HomeScreen::CharacterReveal, .Characters = std::move(characters)});
    // StartGoTo ends when the reveal has loaded, not when the player leaves it.
    while (FindScreen(HomeScreen::CharacterReveal))
        co_yield NextFrame;
    if (wasCovered) co_yield navigation->CoverScreen();
}

}  // namespace Havrel
