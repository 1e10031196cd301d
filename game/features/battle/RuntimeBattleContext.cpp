/*
 * Loads a battle, starts it and takes it down again. LoadContext opens the view, builds the scene,
 * preloads the phases and then creates the rules, the play, the input and the server exchange,
 * which build on one another. The battle waits for OnLoadingViewFinished, which starts the play
 * or, when loading left none, leaves the battle. OnContextDispose drops the workers before the
 * view and the scene they use.
 */
#include "game/features/battle/RuntimeBattleContext.h"

#include "battle/rules/BattleController.h"
#include "battle/rules/BattleDesign.h"
#include "client-kit/components/MonoInjector.h"
#include "client-kit/sound/HvSoundController.h"
#include "data/PhaseData.h"
#include "data/SpriteDataRef.h"
#include "data/TutorialStepData.h"
#include "data/constants/StaticDataUids.h"
#include "data/logging/HvLogger.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/looks/BattleLooks.h"
#include "game/features/battle/entry/BattleSetups.h"
#include "game/features/battle/play/BattleInput.h"
#include "game/features/battle/play/BattlePlay.h"
#include "game/features/battle/play/BattleTutorial.h"
#include "game/features/battle/server/BattleExchange.h"
#include "game/features/battle/server/PvpBattleLoop.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/graphics/shaders/ShaderCollectionManager.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "game/services/tracking/battles/BattleEndTracking.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/battle-definitions/PvpBattleDataWrapper.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

namespace {

using StaticDataUids::Tutorial::FtueMain;

// The data's own background wins, and without one the first phase lends its own. Null comes back
// when there is no background and no phase, or when the first phase has none either.
std::shared_ptr<const SpriteDataRef> FirstBackgroundOf(const IBattleDataWrapper& data) {
    if (data.Background() || data.PhasesData().empty()) return data.Background();
    return data.PhasesData().front()->Background;
}

/// Design data that makes no battle must not keep the player behind the transition.
bool Attempt(const auto& step) {
    // Only Exception and what derives from it is caught; anything else the step throws passes
    // through.
    try {
        step();
        return true;
    } catch (const Exception&) {
        HvLogger::LogException(std::current_exception());
        return false;
    }
}

}  // namespace

void RuntimeBattleContext::Preload(NavigationManager& navigation) { navigation.PreloadView<BattleView>(); }

RuntimeBattleContext::RuntimeBattleContext(Context& root, BattleLaunch launch)
    : Context(root), _launch(std::move(launch)) {}

RuntimeBattleContext::~RuntimeBattleContext() = default;

Routine RuntimeBattleContext::LoadContext() {
    CrashKeys::SetMissionName(GetMissionNameForCrashReports(*_launch.Details, *this));
    const auto opening = GetBinding<NavigationManager>()->GoToView<BattleView>(this);
    while (!opening->IsDone())
        co_yield opening->Progress();
    _view = opening.View();
    if (!_view) {
        HvLogger::LogException(std::make_exception_ptr(Exception("Null battle view")));
        co_return;
    }

    co_yield LoadScene();
    co_yield PreloadPhases(*_launch.Data, *GetBinding<IDatabaseService>());
    // On failure the loading ends here, and the preloading below, which needs _play, is skipped.
    if (!Attempt([this] { CreateBattle(); })) co_return;
    co_yield _play->PreloadAllVfxNeeded(_launch.BattleItems);
    co_yield Context::LoadContext();
}

Routine RuntimeBattleContext::LoadScene() {
    std::shared_ptr<const Sprite> background;
    // Without a reference the background stays null, and the scene is initialized with that.
    if (const auto reference = FirstBackgroundOf(*_launch.Data)) {
        const auto loading = SpriteBundledRef(reference).Load();
        co_yield loading;
        background = loading->Payload();
    }
    co_yield GetBinding<ShaderCollectionManager>()->LoadCollection("Battle");

    // Comes after the wait for the shader collection, so the scene isn't created before its
    // loading has ended.
    _scene = &CreateBattleScene();
    MonoInjector::InjectOnComponents(*this, _scene->GetGridView());
    GetBinding<CanvasManager>()->SetMainCamera(&_scene->SceneCamera());
    if (const auto tutorial = TryGetBinding<ITutorial>())
        _scene->FocusAnimEnd = Bind<&ITutorial::OnAnimationDone>(tutorial.Get());
    _scene->Initialize(std::move(background), _view);
}

void RuntimeBattleContext::CreateBattle() {
    const auto tutorialModel = GetBinding<TutorialModel>();
    BattleSetup setup = MakeBattleSetup(_launch, *this);
    if (const auto tutorial = TryGetBinding<ITutorial>()) {
        // The setup carries only a bare pointer, so this context keeps the tutorial alive.
        // _tutorial is declared before _battle and is therefore destroyed after it.
        _tutorial = std::make_unique<BattleTutorial>(tutorial, tutorialModel);
        setup.Tutorial = _tutorial.get();
    }
    _battle = std::make_unique<BattleController>(
        std::make_shared<BattleDesign>(*GetBinding<IDatabaseService>()), std::move(setup));
    _battle->Model()->HasPreviouslyWonBattle = HasPreviouslyWonBattle(*_launch.Details, *this);

    // Null outside the main tutorial, which leaves the long press enabled; within it the current
    // step can switch it off.
    const auto step =
        tutorialModel->IsInTutorial(FtueMain) ? tutorialModel->GetCurrentTutorialStep() : nullptr;
    InteractiveButton::ToggleLongPressEnabled(!step || !step->IsDisablingLongPress);

    _play = std::make_unique<BattlePlay>(*this, *_battle, *_view, *_scene, _launch.BattleItems);
    _input = std::make_unique<BattleInput>(*this, *_play);
    _exchange = std::make_unique<BattleExchange>(*this, _battle->Model());
    _input->BattleItemUsed += Bind<&BattleExchange::SendUseBattleItemRequest>(_exchange.get());
    // Has to be last, for it subscribes to _play and _exchange.
    WatchResults();
}

void RuntimeBattleContext::OnLoadingViewFinished() {
    if (!_play) return LeaveBattle();
    // Once the battle runs, a repeated call does nothing, so the play, the music and the duel's
    // loop aren't started twice.
    if (_battle->Model()->BattleHasStarted()) return;
    GetBinding<BattleEndTracking>()->FillBattleTrackingDetailsAtStartup(*_battle->Model());
    if (!Attempt([this] { _play->Start(); })) return LeaveBattle();
    PlayBattleMusic();
    GetBinding<GraphicsTierController>()->StartFramerateAnalyze(false);
    // The cast gives null for the data of other battles, and _pvpLoop then stays empty.
    if (const auto* const duel = dynamic_cast<const PvpBattleDataWrapper*>(_launch.Data.get()))
        _pvpLoop = std::make_unique<PvpBattleLoop>(*this, _battle->Model(), duel->BattleLoopUuid);
    BattleCreated();
}

void RuntimeBattleContext::PlayBattleMusic() {
    const auto sounds = GetBinding<HvSoundController>();
    if (_battle->Model()->EnemyTeam.HasBossInTeam()) {
        sounds->PlayMusic(Music::BossBattleBackgroundLoop, Music::BossBattleBackgroundIntro);
    } else {
        sounds->PlayMusic(Music::NormalBattleBackgroundLoop, Music::NormalBattleBackgroundIntro);
    }
}

void RuntimeBattleContext::OnContextDispose() {
    GetBinding<GraphicsTierController>()->StopFramerateAnalyze();
    // The switch is static and would outlast this battle, so what a tutorial step set in
    // CreateBattle is replaced here by the rule for outside a battle: enabled unless the main
    // tutorial is still going on.
    InteractiveButton::ToggleLongPressEnabled(!GetBinding<TutorialModel>()->IsInTutorial(FtueMain));
    GetBinding<ITooltipService>()->CloseCharacterTooltip();
    GetBinding<HvSoundController>()->StopLayerPlayingSounds(SoundController::SfxLayerName);

    // At once, for all of these work on the view and the scene. The rules stay until those have gone.
    _pvpLoop.reset();
    _exchange.reset();
    _input.reset();
    _play.reset();
    // The view and the scene are checked apart, since loading can stop before either of them
    // exists.
    if (_view) {
        _view->GetGameObject()->SetActive(false);
        GetBinding<NavigationManager>()->RemoveView<BattleView>();
    }
    if (_scene) {
        // LoadScene gave the canvases the scene's camera, and they have to let go of it before the
        // scene is destroyed.
        GetBinding<CanvasManager>()->ResetToDefault();
        Destroy(_scene->GetGameObject());
    }
}

}  // namespace Havrel
