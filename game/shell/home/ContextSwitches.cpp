/*
 * Replaces the root's current context with another, by default under a cover that hides the
 * change. The methods that switch describe the next context as a Change and hand it to Start,
 * which numbers it and starts the Run coroutine. Run unloads the old context, clears navigation
 * and unused assets, then creates and loads the new one. A newer Start raises the shared number,
 * and an older run stops at its next check.
 */
#include "game/shell/home/ContextSwitches.h"

#include "client-kit/assets/AssetManager.h"
#include "data/constants/StaticDataUids.h"
#include "engine/bundles/Resources.h"
#include "game/features/rating/TryRateApp.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/shell/home/CinematicContext.h"
#include "game/shell/home/HomeContext.h"
#include "game/shell/home/HomeFeatures.h"
#include "game/ui/cinematics/CinematicHandler.h"
#include "game/ui/navigation/AfterLoad.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

auto HomeAt(std::optional<ContextId> place, std::shared_ptr<const BattleModel> wonBattle = nullptr) {
    // Captures by value, because Run calls this after the method that asked for it has returned.
    return [=](Context& root) -> Ref<Context> { return root.AddChildContext<HomeContext>(place, wonBattle); };
}

bool IsAtIntro(Context& root) {
    using namespace StaticDataUids::Tutorial;
    return root.GetBinding<TutorialModel>()->IsAtStep(FtueMain, FtueIntroNarrativeSequence);
}

bool StartsBattles(ContextId place) {
    using enum ContextId;
    return place == Roster || place == LivingWorld || place == Guild || place == PvpCasual || place == Gacha;
}

}  // namespace

void ContextSwitches::GoToBattleContext(BattleLaunch launch) {
    Start({[launch = std::move(launch)](Context& root) { return HomeFeatures::AddBattle(root, launch); },
           "battle"});
}

void ContextSwitches::ReloadBattleContext(BattleLaunch launch) {
    UnloadCurrent();
    GoToBattleContext(std::move(launch));
}

void ContextSwitches::ReturnFromBattleContext(ContextId contextId,
                                              std::shared_ptr<const BattleModel> wonBattle, bool hasJustWon) {
    if (!hasJustWon) return TransitionFromBattleContext(contextId, std::move(wonBattle));
    // The transition is handed over as the continuation of the rating step, so the battle stays
    // loaded until that is called.
    TryRateApp(*_root, {this, [=, this] { TransitionFromBattleContext(contextId, wonBattle); }});
}

void ContextSwitches::TransitionFromBattleContext(ContextId contextId,
                                                  std::shared_ptr<const BattleModel> wonBattle) {
    CrashKeys::SetMissionName("");
    // At the intro step the film comes before home, and neither the place nor the won battle is
    // carried on.
    if (IsAtIntro(*_root))
        return Start(
            {[](Context& root) -> Ref<Context> { return root.AddChildContext<CinematicContext>(); }});

    // Home reopens where the battle was started: Roster stays Roster, while a place outside the
    // list becomes nullopt.
    Start({HomeAt(StartsBattles(contextId) ? std::optional(contextId) : std::nullopt, std::move(wonBattle))});
}

void ContextSwitches::ReturnFromCinematicContext() {
    // The story goes on at once, and lifts the cover from its first line: the hub isn't to be seen before.
    Start({.Create = HomeAt(std::nullopt), .LiftsCover = !IsAtIntro(*_root)});
}

void ContextSwitches::SwitchToPvPContext() {
    Start({.Create = HomeAt(ContextId::PvpCasual), .IsCovered = false});
}

void ContextSwitches::ShowCinematicPopup(Context& context, std::shared_ptr<const CinematicData> cinematic,
                                         Handler<> videoComplete) {
    // The qualifier picks the free function; without it the name would find this member, which
    // would call itself.
    Havrel::ShowCinematicPopup(context, std::move(cinematic), std::move(videoComplete));
}

TransitionView* ContextSwitches::GetTransitionView() { return &_navigation->GetTransitionView(); }

void ContextSwitches::Start(Change change) {
    RuntimeHook::StartCoroutine(Run(std::move(change), ++_changes));
}

Routine ContextSwitches::Run(Change change, int number) {
    TransitionView& cover = _navigation->GetTransitionView();
    if (change.IsCovered) co_yield _navigation->CoverScreen();
    // Covering takes time, and a newer change may have begun meanwhile. Stopping here leaves the
    // old context for that one to unload.
    if (number != _changes) co_return;

    UnloadCurrent();
    co_yield _navigation->ClearContext();
    co_yield Resources::UnloadUnusedAssets();
    AssetManager::CleanupZombieReferences();
    // Checked again after the clearing, so that an overtaken change creates no context.
    if (number != _changes) co_return;

    const auto performance = _root->GetBinding<PerformanceTrackingController>();
    if (!change.LoadingTag.empty()) performance->RecordLoading(change.LoadingTag);
    _current = change.Create(*_root);
    ThrowIfNull(_current, "context");
    cover.SetOnLoadDoneAction(Bind<&Context::OnLoadingViewFinished>(_current.Get()));
    bool isLoaded = false;
    const AfterLoad after{{this, [&, this] {
                               // Acts only for the latest change. With LiftsCover false it still
                               // stops the transition if loading broke off before isLoaded was
                               // set, so a failure doesn't leave the screen covered.
                               if (number == _changes && (change.LiftsCover || !isLoaded))
                                   _navigation->GetTransitionView().StopTransition();
                           }}};
    co_yield _current->LoadContext();
    isLoaded = true;
    if (!change.LoadingTag.empty()) performance->MarkAsLoaded(change.LoadingTag);
}

void ContextSwitches::UnloadCurrent() {
    // Home is removed by type; _current is null until the first change has created its context.
    _root->RemoveChildContext<HomeContext>();
    if (_current) _current->UnloadSelf();
}

}  // namespace Havrel
