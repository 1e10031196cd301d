/*
 * Runs attempts to start the game until one succeeds, and starts anew when the session has to be
 * replaced. An attempt loads the boot scene, builds the root, shows the splash and runs the boot
 * steps, whose handlers lead to success or to a fault. A fault ends in another restart, on its own
 * after a delay or through a popup. A restart clears views, root and lasting objects before it
 * loads the boot scene again. The flags _isRestarting and _isBehind let each kind of request
 * through once, and are lowered again by the next attempt.
 */
#include "app/start-up/ApplicationBootstrapper.h"

#include <fmt/format.h>

#include "app/root/Root.h"
#include "app/start-up/BootScene.h"
#include "app/start-up/BootSteps.h"
#include "app/start-up/TearDown.h"
#include "backend/core/errors/DisconnectionException.h"
#include "data/constants/GameConstants.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "engine/application/Application.h"
#include "engine/bundles/Resources.h"
#include "engine/objects/Instantiate.h"
#include "engine/scenes/SceneManager.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/login/StatusCheck.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "game/services/app-core/texts/LocalizationHelper.h"
#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/ui/navigation/boot/SplashScreenView.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/widgets/builder/Templates.h"
#include "runtime-kit/boot/BootStep.h"
#include "runtime-kit/boot/Bootstrapper.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

// The pointer is emptied before Cleanup, so whatever Cleanup sets off already finds no runner, and
// a second call does nothing. The local copy keeps the runner alive meanwhile.
void End(std::shared_ptr<Bootstrapper>& runner) {
    if (const auto ended = std::exchange(runner, nullptr)) ended->Cleanup();
}

}  // namespace

ApplicationBootstrapper::ApplicationBootstrapper(ClientOptions options) : _options(std::move(options)) {}

ApplicationBootstrapper::~ApplicationBootstrapper() {
    // The runners are ended while the root still stands, and the hook goes last.
    EndLife();
    CleanUp();
    _root.reset();
    RuntimeHook::Deinitialize();
}

void ApplicationBootstrapper::Start() {
    RuntimeHook::Initialize();
    RuntimeHook::StartCoroutine(LoadBootSceneAndBegin());
}

Routine ApplicationBootstrapper::LoadBootSceneAndBegin() {
    co_yield SceneManager::LoadScene(BootScene);
    co_yield NextFrame;
    // With the hook go all handlers and routines of the attempt before.
    if (std::exchange(_isRestarting, false)) RuntimeHook::Deinitialize();
    InitializeBootstrap();
}

void ApplicationBootstrapper::InitializeBootstrap() {
    ApplicationOptions& options = Application::Options();
    _savedPriority = std::exchange(options.BackgroundLoadingPriority, LoadingPriority::High);
    ++_attempt;
    // After a restart the hook has just been taken down, and Root adds handlers to it.
    RuntimeHook::Initialize();
    _isDone = _isBehind = false;
    options.KeepsScreenAwake = true;
    options.IsMultiTouchEnabled = false;
    try {
        _root = std::make_unique<Root>(this, _options);
        ShowSplash();
        ExecuteBootstrap();
    } catch (...) {
        // What the root, the splash or the first call of the run throws takes the same way as a
        // failed step, only without a step to report.
        OnFaulted(nullptr, std::current_exception());
    }
}

// After the root, through whose camera it is shown.
void ApplicationBootstrapper::ShowSplash() {
    _splash = Instantiate(TemplateOf<SplashScreenView>());
    RootServices::Get<LoginService>()->Connected += Bind<&SplashScreenView::ResetFaulted>(_splash.Get());
}

void ApplicationBootstrapper::ExecuteBootstrap() {
    // A copy: the run may end, and be cleaned up, within its first call.
    const auto runner = _runner = BootSteps::BuildStartUp();
    // All handlers are in place before Run, which may already finish within the call.
    runner->OnCompleted += Bind<&ApplicationBootstrapper::OnSucceeded>(this);
    runner->OnFaulted +=
        {this, [this](BootStep& step, const std::exception_ptr& failure) { OnFaulted(&step, failure); }};
    runner->OnStepCompleted += {this, [this](BootStep& step) { ReportStep(step, true); }};
    RootServices::Get<PerformanceTrackingController>()->RecordLoading(
        PerformanceTrackingController::BootstrapTag);
    runner->Run();
}

// The runner is dropped on success, so _isDone has to answer for it with 1. Between a fault and
// the next attempt there is no runner, and the progress is 0.
float ApplicationBootstrapper::ComputeBootstrapProgress() const {
    if (_isDone) return 1;
    return _runner ? _runner->Progress() : 0;
}

// Each capital becomes an underscore and its small letter, even at the start, and a hyphen becomes
// an underscore: "LoadData" gives "_load_data", and "load-data" gives "load_data".
std::string ApplicationBootstrapper::ToEventName(std::string_view stepName) {
    std::string name;
    for (const char character : stepName) {
        const bool isUpper = character >= 'A' && character <= 'Z';
        if (isUpper || character == '-') name += '_';
        if (character != '-') name += isUpper ? static_cast<char>(character - 'A' + 'a') : character;
    }
    return name;
}

void ApplicationBootstrapper::ReportStep(const BootStep& step, bool success) const {
    // There may be no root to ask, or no analytics in it; the step then goes unreported.
    if (const auto analytics = RootServices::TryGet<ICoreAnalytics>()) {
        analytics->SendOrQueueBootstrapEvent(ToEventName(step.Name()), static_cast<int>(step.ElapsedMs()),
                                             success);
    }
}

void ApplicationBootstrapper::OnSucceeded() {
    // Has to come before the runner is ended below, as the path is read from it.
    HvLogger::LogHvInfo(_runner->PrintCriticalPath());
    if (_splash) Destroy(_splash->GetGameObject());
    Application::Options().KeepsScreenAwake = false;
    RootServices::Get<PerformanceTrackingController>()->MarkAsLoaded(
        PerformanceTrackingController::BootstrapTag);
    AppContext::Binder()->CreateAndBind<StatusCheck>(AppContext::Binder());
    _isDone = true;
    // A relogin that has begun meanwhile goes on: its popup has no other way out.
    End(_runner);
    Application::Options().BackgroundLoadingPriority = _savedPriority;
}

void ApplicationBootstrapper::FaultBootstrap() {
    HvLogger::LogWarning("[Bootstrap] Manually Faulting bootstrap");
    OnFaulted(nullptr, nullptr);
}

void ApplicationBootstrapper::OnFaulted(const BootStep* step, const std::exception_ptr& failure) {
    // The player has switched accounts in the middle of the login.
    if (_isRestarting) return;
    if (_splash) _splash->SetFaulted();
    // The step is read before CleanUp lets go of the runner it came from.
    if (step) ReportStep(*step, false);
    HvLogger::LogError(fmt::format("Bootstrap faulted at step {} with exception: {}",
                                   step ? step->Name() : "", failure ? Describe(failure) : ""));
    CleanUp();
    // Were the constant 3, attempts 1 and 2 would restart on their own and attempt 3 would ask the
    // player. Without texts or popups, as when the root itself failed, it restarts on its own each
    // time.
    if (_attempt % BootstrapConsecutiveAttempts != 0 || !CanShowErrorPopup()) return Forget(RestartLater());
    RootServices::Get<ISystemPopups>()->ShowConfirmModal(
        {.Title = LocalizationUtil::Localize("IDS_BOOT_ERROR_TITLE"),
         .Description = LocalizationUtil::Localize("IDS_BOOT_ERROR_DESC"),
         .ButtonText = LocalizationUtil::Localize("IDS_BOOT_ERROR_BTN"),
         .ConfirmCallback = Bind<&ApplicationBootstrapper::ReBootstrap>(this),
         .CanBackOut = false,
         .LayerOverride = GameConstants::OverLoadingPopupLayer},
        false);
}

// Both services belong to the root, which may be missing, so each is checked before it is asked.
bool ApplicationBootstrapper::CanShowErrorPopup() const {
    const auto texts = RootServices::TryGet<LocalizationHelper>();
    const auto popups = RootServices::TryGet<ISystemPopups>();
    return texts && texts->IsSystemLocalizationLoaded() && popups && popups->IsReady();
}

void ApplicationBootstrapper::CleanUp() {
    End(_runner);
    End(_relogin);
}

Task<> ApplicationBootstrapper::RunReloginBootstrap() {
    const auto relogin = _relogin = BootSteps::BuildRelogin();
    try {
        co_await relogin->RunAsync();
    } catch (const OperationCanceledException&) {
        // End empties _relogin before it cancels the run. If the pointer still matches, nobody
        // here ended it, and the cancellation counts as a lost connection.
        if (_relogin != relogin) throw;  // the game ends or starts anew
        throw OvrinNet::DisconnectionException(std::current_exception());
    }
}

Task<> ApplicationBootstrapper::RestartLater() {
    co_await Delay(RestartDelay);
    ReBootstrap();
}

void ApplicationBootstrapper::ReBootstrap() {
    // Only the first request starts the routine. The flag stays up until the boot scene is loaded
    // again.
    if (!std::exchange(_isRestarting, true)) RuntimeHook::StartCoroutine(Restart());
}

void ApplicationBootstrapper::CatchUp() {
    if (!std::exchange(_isBehind, true)) RuntimeHook::StartCoroutine(RestartWhenConnected());
}

// Whatever is open at home may show prices that no longer hold. A start that is under way has fetched some of
// the state already; should it fail, there is another anyway.
bool ApplicationBootstrapper::IsCatchingUp() const {
    return _isRestarting || (_isBehind && _isDone && AHomeContext::Current() &&
                             !RootServices::Get<LoginService>()->IsLinking());
}

Routine ApplicationBootstrapper::RestartWhenConnected() {
    const auto isConnected = [dispatcher = RootServices::Get<ServerDispatcher>()] {
        return dispatcher->IsConnected() && dispatcher->AwaitPendingReconnection().IsCompleted();
    };
    // Looks once a frame. It stops as soon as another restart has begun, before it asks the
    // dispatcher, which goes with the root; the call below then does nothing.
    while (!_isRestarting && !(IsCatchingUp() && isConnected()))
        co_yield NextFrame;
    ReBootstrap();
}

Routine ApplicationBootstrapper::Restart() {
    HvLogger::LogWarning("Rebootstrapping");
    _isDone = false;
    // Whoever asked, such as the popup's button, has returned before the runners are ended.
    co_yield NextFrame;
    CleanUp();
    HvLogger::LogHvInfo("Rebootstrapping - Hid Current Scenes");
    HvLogger::LogHvInfo("[AppContext] - Rebootstrapping - Unloaded Current Scenes");
    SceneManager::LoadScene(EmptyScene);
    // The views go while the root and its services still stand.
    co_yield ClearViews();
    HvLogger::LogHvInfo("Rebootstrapping - Cleared NavigationManager");
    _root.reset();
    HvLogger::LogHvInfo("Rebootstrapping - Disposed AppContext");
    co_yield NextFrame;
    DestroyLastingObjects();
    HvLogger::LogHvInfo("Rebootstrapping - Destroyed DontDestroyOnLoad");
    co_yield NextFrame;
    // Comes after the scene, the root and the lasting objects are gone, since what they still used
    // would not count as unused.
    co_yield Resources::UnloadUnusedAssets();
    HvLogger::LogHvInfo("Rebootstrapping - Loading scn_Boot");
    co_yield LoadBootSceneAndBegin();
}

}  // namespace Havrel
