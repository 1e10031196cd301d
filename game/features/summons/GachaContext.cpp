/*
 * Runs the summon screens from the banners through the opening and the reveal of each character to
 * the summary. GachaController reports the server's answer, OnSummoned stores it in _results, and
 * the later steps all read it from there. Leaving the reveal or the summary, or summoning again,
 * goes through ClearResults. The sequences are coroutines, each waiting for one screen to be ready
 * before it takes the last one away.
 */
#include "game/features/summons/GachaContext.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/TutorialViewEnum.h"
#include "data/constants/StaticDataUids.h"
#include "game/features/reveal/CharacterRevealView.h"
#include "game/features/summons/banners/GachaController.h"
#include "game/features/summons/banners/GachaView.h"
#include "game/features/summons/odds/GachaOddsInfoPopup.h"
#include "game/features/summons/opening/GachaOpeningSequenceController.h"
#include "game/features/summons/opening/GachaOpeningSequenceView.h"
#include "game/features/summons/summary/GachaSummaryController.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/summons/GachaModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void GachaContext::Preload(NavigationManager& navigation) {
    navigation.PreloadView<GachaView>();
    navigation.PreloadView<GachaOpeningSequenceView>();
    navigation.PreloadView<CharacterRevealView>();
    navigation.PreloadView<GachaOddsInfoPopupView>();
}

Routine GachaContext::LoadContext() {
    CreateAndBind<GachaModel>(*GetBinding<IDatabaseService>());
    // Waited for, because the controller below is built with the view that this registers.
    co_yield GoToAndRegisterView<GachaView>(this);
    GetBinding<CanvasManager>()->ResetToDefault();
    _gachaController = CreateAndBind<GachaController>(Ref<Context>(this), GetBinding<GachaView>());
    // Both handlers are in place before Initialize, so nothing it may raise is missed.
    _gachaController->LeaveGachaPressed += Bind<&GachaContext::Leave>(this);
    _gachaController->SummonServerResponseReceived += Bind<&GachaContext::OnSummoned>(this);
    _gachaController->Initialize(_focusGachaId);
    co_yield Context::LoadContext();
}

// Services are asked for with TryGetBinding, so that disposal also works where one of them is no
// longer bound.
void GachaContext::OnContextDispose() {
    _characterRevealContainer.LeaveCharacterReveal();
    // A switch may come in the middle of a summon.
    if (const auto canvases = TryGetBinding<CanvasManager>()) canvases->ResetToDefault();
    if (const auto bar = TryGetBinding<IBottomBar>()) bar->ShowBar();
}

void GachaContext::OnSummoned(GachaResults results) {
    // Stored before the coroutine starts, as it hands the results to the opening and then to the
    // reveal.
    _results = std::move(results);
    // The player may have opened them while the answer was on its way.
    const auto tooltips = GetBinding<ITooltipService>();
    tooltips->CloseCharacterTooltip();
    tooltips->CloseItemTooltips();
    RuntimeHook::StartCoroutine(StartOpeningSequence());
}

Routine GachaContext::StartOpeningSequence() {
    // So may he have opened a shop or the locator. To leave those later would take the capsule along.
    const auto ways = GetBinding<IHomeNavigationController>();
    if (!ways->IsLoading()) ways->LeaveAllScreens();
    const auto opening = AddChildContext<GachaOpeningSequenceController>(_results);
    co_yield opening->LoadContext();
    // The reveal scene is loaded while the opening is up. If the opening is done first, the loop
    // below ends at once; otherwise it waits frame by frame.
    co_yield _characterRevealContainer.GoToCharacterRevealScene();
    while (!opening->IsDone())
        co_yield NextFrame;
    co_yield _characterRevealContainer.GoToCharacterRevealView(
        this, Bind<&GachaContext::OnLeaveRevealPressed>(this), Bind<&GachaContext::ShowNextCharacter>(this),
        Bind<&GachaContext::SummonAgain>(this), GetBinding<GachaModel>(), _results);
    // The black cover would flash between the two.
    GetBinding<NavigationManager>()->DiscardView<GachaOpeningSequenceView>();
    // Unloaded last, when the reveal view has already taken over the screen.
    opening->UnloadSelf();
}

void GachaContext::ShowNextCharacter() {
    // False means that no character is left to show, and the summary follows.
    if (!_characterRevealContainer.ShowNextCharacter()) RuntimeHook::StartCoroutine(StartSummarySequence());
}

Routine GachaContext::StartSummarySequence() {
    _characterRevealContainer.LeaveCharacterReveal();
    GetBinding<CanvasManager>()->ResetToDefault();
    const auto summary = AddChildContext<GachaSummaryController>(_results);
    // The handlers are added before the summary loads, so a press can't come too early for them.
    summary->LeaveSummaryPressed += Bind<&GachaContext::OnLeaveSummaryPressed>(this);
    summary->SummonPressed += Bind<&GachaContext::SummonAgain>(this);
    co_yield summary->LoadContext();
}

void GachaContext::OnLeaveRevealPressed() {
    ClearResults();
    _gachaController->ReturnToBanners();
    // At this step of the tutorial the banners are not the goal, so the player is taken on to the
    // main hub.
    if (GetBinding<TutorialModel>()->IsAtStep(StaticDataUids::Tutorial::FtueMain,
                                              StaticDataUids::Tutorial::FtueMainLivingWorldEnter))
        Leave();
}

void GachaContext::OnLeaveSummaryPressed() {
    ClearResults();
    _gachaController->ReturnToBanners();
}

void GachaContext::SummonAgain() {
    // Where the player can't pay, the results stay on screen.
    _gachaController->SummonLastGacha([this] {
        GetBinding<ITopBar>()->HideBar();
        ClearResults();
    });
}

// Works from either screen. From the reveal there is no summary to remove, so hadSummary is false
// and the tutorial isn't told of the banners; from the summary it is.
void GachaContext::ClearResults() {
    _characterRevealContainer.LeaveCharacterReveal();
    const bool hadSummary = RemoveChildContext<GachaSummaryController>();
    GetBinding<CanvasManager>()->ResetToDefault();
    _results.clear();
    if (const auto tutorial = TryGetBinding<ITutorial>(); tutorial && hadSummary)
        tutorial->OnEnterView(TutorialViewEnum::GachaView);
}

void GachaContext::Leave() {
    // The tutorial hears of the next view before the switch, which disposes of this context.
    if (const auto tutorial = TryGetBinding<ITutorial>())
        tutorial->OnEnterView(TutorialViewEnum::LivingWorldView);
    GetBinding<IHomeNavigationController>()->SwitchContext(ContextId::MainHub);
}

}  // namespace Havrel
