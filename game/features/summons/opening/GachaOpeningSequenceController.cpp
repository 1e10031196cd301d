/*
 * Runs the capsule scene of a summon from loading to disposal. LoadContext hides the bars, loads
 * the scene, dresses it from the results, makes its camera the main one and then connects the
 * view's taps to it. The scene's OpenCapsuleDone sets the flag behind IsDone.
 */
#include "game/features/summons/opening/GachaOpeningSequenceController.h"

#include "client-kit/assets/AssetManager.h"
#include "data/CharacterData.h"
#include "data/GachaResultPayload.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/Instantiate.h"
#include "game/features/summons/opening/GachaOpeningSequenceScene.h"
#include "game/features/summons/opening/GachaOpeningSequenceView.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/summons/GachaModel.h"

namespace Havrel {

Routine GachaOpeningSequenceController::LoadContext() {
    GetBinding<ITopBar>()->HideBar();
    GetBinding<IBottomBar>()->HideBar();
    const auto load = AssetManager::GetAsset<GameObject>("GachaOpeningSequenceScene", "views/gacha");
    while (!load->IsDone())
        co_yield NextFrame;
    // The results matter more than their wrapping.
    _isDone = !load->Payload();
    // Without the asset the sequence counts as done at once, and neither scene nor view is made.
    if (_isDone) co_return;

    _scene = Instantiate(load->Payload().Get())->GetComponent<GachaOpeningSequenceScene>();
    _scene->OpenCapsuleDone += {this, [this] { _isDone = true; }};
    DressScene();
    GetBinding<CanvasManager>()->SetMainCamera(&_scene->Camera());

    co_yield GoToAndRegisterView<GachaOpeningSequenceView>(this);
    // The view can be fetched only now that the line above has registered it.
    const auto view = GetBinding<GachaOpeningSequenceView>();
    view->TapToOpenButtonPressed += Bind<&GachaOpeningSequenceScene::OpenCapsule>(_scene.Get());
    view->TapToSkipButtonPressed += Bind<&GachaOpeningSequenceScene::SkipOpening>(_scene.Get());
}

void GachaOpeningSequenceController::DressScene() {
    _scene->SetRarities(HasRarity(4), HasRarity(5));
    if (const auto& currency = GetBinding<GachaModel>()->CurrentGacha->GachaCurrency.Reference())
        _scene->SetCurrency(PseudoEnumConverter::ToPseudoEnum<PseudoEnums::CurrencyType>(currency));
}

// A uid that the database doesn't know is passed over and counts for no rarity.
bool GachaOpeningSequenceController::HasRarity(int stars) {
    const auto database = GetBinding<IDatabaseService>();
    return std::ranges::any_of(_results, [&](const auto& result) {
        const auto character = database->Get<CharacterData>(result->CharacterUid);
        return character && character->Rarity == stars;
    });
}

void GachaOpeningSequenceController::OnContextDispose() {
    // Empty when the asset couldn't be loaded, or when loading never got that far; then there is
    // nothing to undo.
    if (!_scene) return;
    // Left before its end, the opening may still be sounding. After a full opening the last sounds
    // may ring out.
    if (!_isDone) _scene->StopSounds();
    const auto canvases = TryGetBinding<CanvasManager>();
    // Reset only while this scene's camera is still the current one, so that a camera set since
    // then stays. It has to happen before the scene is destroyed.
    if (canvases && canvases->CurrentCamera() == &_scene->Camera()) canvases->ResetToDefault();
    Destroy(_scene->GetGameObject());
}

}  // namespace Havrel
