/*
 * Ties the scene, the view and the bars together for one character at a time. An Initialize call
 * looks the character up, starts the build-up in the scene and fills the view, then FinishSetUp
 * sets the bars. From there events drive it: the end of the build-up shows the details, the
 * finished stars start the voice and the tutorial's step, and taps are passed on to the owner
 * through the public events. _offersWayOut and _resummonCurrency have to be settled before
 * FinishSetUp, since SetupVisual reads them.
 */
#include "game/features/reveal/CharacterRevealController.h"

#include <fmt/core.h>

#include "client-kit/sound/HvSoundController.h"
#include "data/CharacterData.h"
#include "data/CurrencyRessource.h"
#include "data/GachaResultPayload.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "game/features/reveal/CharacterRevealScene.h"
#include "game/features/reveal/CharacterRevealView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/ui/navigation/bars/GetGachaTopBarResource.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/puppets/LoadedShowroom.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/summons/GachaModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

/// Also when the reveal is left meanwhile.
Routine TellTutorialLater(Ref<ITutorial> tutorial) {
    // The routine holds only the tutorial and runs apart from the controller, so the reference is
    // checked after the wait, when the tutorial may be gone.
    co_yield WaitForSeconds(0.8f);
    if (tutorial) tutorial->TriggerUniqueStep("CharacterRevealed");
}

}  // namespace

CharacterRevealController::CharacterRevealController(Ref<Context> context, Ref<const GachaModel> gachaModel,
                                                     Ref<CharacterRevealView> view, Ref<LoadedShowroom> room)
    : _context(std::move(context)),
      _gachaModel(std::move(gachaModel)),
      _characterRevealView(std::move(view)),
      _room(std::move(room)),
      _characterRevealScene(_room->As<CharacterRevealScene>()) {
    CharacterRevealView& shown = *_characterRevealView;
    _characterRevealScene->RarityRevealDone += Bind<&CharacterRevealView::ShowDetails>(&shown);
    shown.SkipRarityRevealTapped +=
        Bind<&CharacterRevealScene::SkipRarityReveal>(_characterRevealScene.Get());
    // The lambdas raise the public events at the time of the tap, so handlers that the owner adds
    // after construction are reached too.
    shown.SummonPressed += {this, [this] { SummonPressed(); }};
    shown.NextCharacterTapped += {this, [this] { ShowNextCharacter(); }};
    shown.BackPressed += {this, [this] {
                              // The back key goes to the bottom bar only while this controller has
                              // its close button set there.
                              if (_hasBarState) _context->GetBinding<IBottomBar>()->OnBackTapped();
                          }};
    shown.GainFocus += Bind<&CharacterRevealController::SetupVisual>(this);
    shown.StarAnimationFinished += Bind<&CharacterRevealController::OnStarAnimationFinished>(this);
}

void CharacterRevealController::Dispose() {
    LeaveCharacterRevealPressed.Clear();
    SummonPressed.Clear();
    ShowNextCharacter.Clear();
    // A later gain of focus would run SetupVisual again and could set a new bar state after this
    // one is popped.
    if (_characterRevealView) _characterRevealView->GainFocus.Clear();
    const auto bar = _context ? _context->TryGetBinding<IBottomBar>() : nullptr;
    // The exchange lowers the flag at once, so a second Dispose pops nothing.
    if (std::exchange(_hasBarState, false) && bar) bar->PopBottomBarState(true);
}

bool CharacterRevealController::SetUpScene(std::string_view characterUid) {
    const auto character = _context->GetBinding<IDatabaseService>()->Get<CharacterData>(characterUid);
    // The lookup comes before any change, so an unknown uid leaves the character shown so far as
    // they are.
    if (!character) return false;
    _characterData = character;
    _room->Enter();
    _characterRevealScene->SetUp(*character);
    return true;
}

bool CharacterRevealController::Initialize(std::string_view characterUid, bool lastCharacter) {
    if (!SetUpScene(characterUid)) return false;
    _offersWayOut = lastCharacter;
    _characterRevealView->SetUp(*_context->GetBinding<IDatabaseService>(), *_characterData, lastCharacter,
                                _context->GetBinding<TutorialModel>()->IsInTutorial());
    FinishSetUp();
    return true;
}

bool CharacterRevealController::Initialize(const GachaResultPayload& pull) {
    if (!SetUpScene(pull.CharacterUid)) return false;
    // An amount of 10 makes it a multi summon, with no way out and no price. With an amount of 1,
    // or without a model, the way out is offered.
    const bool isMultiSummon = _gachaModel && _gachaModel->CurrentGachaAmount > 1;
    _offersWayOut = !isMultiSummon;
    std::string price;
    if (!isMultiSummon && _gachaModel && _gachaModel->CurrentGacha) {
        const auto cost = GachaUtil::GetGachaCost(*_context, *_gachaModel->CurrentGacha);
        _resummonCurrency = cost.Summon1Currency;
        price = fmt::format("{} {}", FontUtil::GetStyleStringForResource(_resummonCurrency.get()),
                            cost.Summon1Cost);
    }
    _characterRevealView->SetUp(*_context->GetBinding<IDatabaseService>(), pull, *_characterData,
                                isMultiSummon, price);
    _characterRevealView->SummonButton->SetInteractable(!_context->GetBinding<TutorialModel>()->IsAtStep(
        StaticDataUids::Tutorial::FtueMain, StaticDataUids::Tutorial::FtueMainGachaSummary));
    FinishSetUp();
    return true;
}

void CharacterRevealController::FinishSetUp() {
    if (const auto tutorial = _context->TryGetBinding<ITutorial>()) tutorial->OnAnimationDone();
    SetupVisual();
}

// Runs after each set-up and again whenever the view gains focus, so it states both bars in full
// and doesn't rely on how they were left.
void CharacterRevealController::SetupVisual() {
    using enum TopBarResourceEnum;
    const auto top = _context->GetBinding<ITopBar>();
    top->TogglePortrait(false);
    top->SetTopBarResources(
        None, None, _resummonCurrency ? GachaUtil::GetGachaTopBarResource(*_resummonCurrency->Uid) : None);
    // Without a counter it would be an empty strip.
    _resummonCurrency ? top->ShowBar() : top->HideBar();

    const auto bottom = _context->GetBinding<IBottomBar>();
    if (_offersWayOut) {
        // The first call passes false for IgnoreStack and raises the flag; later calls, such as on
        // regained focus, pass true while the flag stands.
        bottom->SetBottomBarState(
            {.Layout = ButtonLayout::CloseButton,
             .BackAction = Bind<&CharacterRevealController::OnLeaveCharacterRevealPressed>(this),
             .IgnoreStack = std::exchange(_hasBarState, true)});
    }
    _offersWayOut ? bottom->ShowBar() : bottom->HideBar();
    _room->Enter();
}

void CharacterRevealController::OnLeaveCharacterRevealPressed() {
    // Lowered before the event, so that a Dispose set off by its handlers doesn't pop a bar state.
    _hasBarState = false;
    LeaveCharacterRevealPressed();
}

void CharacterRevealController::OnStarAnimationFinished() {
    if (!_context) return;
    if (_characterData->GachaVoiceOver) {
        _context->GetBinding<HvSoundController>()->Play(
            HvSoundController::Reference(_characterData->GachaVoiceOver), false, SoundType::VoiceOver);
    }
    RuntimeHook::StartCoroutine(TellTutorialLater(_context->TryGetBinding<ITutorial>()));
}

}  // namespace Havrel
