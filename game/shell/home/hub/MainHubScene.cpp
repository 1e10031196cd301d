/*
 * Shows the town's characters, event picture and buildings, and passes taps on as events. The
 * controller pushes data in through the setters and listens to the events; the scene decides
 * nothing about features or navigation. Pictures and puppets arrive later than the calls that ask
 * for them. Each press handler first asks the camera controller whether a drag is under way.
 */
#include "game/shell/home/hub/MainHubScene.h"

#include "data/CharacterData.h"
#include "data/GameObjectDataRef.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/CharacterBodyTypeViewScaler.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/theme/BodyTypes.h"
#include "models/characters/ICharacterDataWrapper.h"

namespace Havrel {

void MainHubScene::PlayIntroAnimation() const { _intro->Play("Intro"); }

// Called by the end of the intro clip, or directly when the intro is skipped. The camera is
// initialized before the event goes out, because listeners may work out screen positions from it.
void MainHubScene::OnIntroAnimationEnd() {
    _cameraController->InitializeCamera();
    IntroAnimationEnd();
}

MainHubAccessPoint& MainHubScene::GetHubAccessPoint(AccessPoint point) const {
    // The index is checked, so a value beyond the rows of Buildings throws.
    return *_accessPoints.at(static_cast<std::size_t>(point));
}

Vector2 MainHubScene::GetHubObjectScreenSpacePosition(AccessPoint point) const {
    return _camera->WorldToScreenPoint(GetHubAccessPoint(point).GetTransform()->Position()).XY();
}

void MainHubScene::FocusHubObject(AccessPoint point) const {
    _cameraController->FocusCameraHorizontallyOnPosition(
        GetHubAccessPoint(point).GetTransform()->Position().X);
}

void MainHubScene::SetFeaturedCharacter(const CharacterData& character, const std::string& bannerLocKey,
                                        bool activateArrow) const {
    Activate(_featured);
    _featuredPortrait->Load(GameObjectBundledRef(character.RosterPortraitPrefab));
    _featuredName->SetLocalizationKey(character.NameKey);
    _featured->SetLiveOpsBanner(bannerLocKey);
    _featuredArrow->SetActive(activateArrow);
}

void MainHubScene::SetEventsImage(std::string path, bool isSmall, std::string failure) {
    _billboardFrame->SetActive(isSmall);
    // The billboard was built hidden and is switched on only by this callback, so no empty board
    // shows in the meantime.
    _billboardImage->Load(std::move(path), std::move(failure),
                          {this, [this] { _billboard->SetActive(true); }});
}

void MainHubScene::SetShowcaseCharacter(ShowcaseSide side, const ICharacterDataWrapper& character) {
    const auto index = static_cast<std::size_t>(side);
    // Each side has a load of its own, so filling one does not disturb the other. A null puppet
    // leaves the spot empty.
    _showcaseLoads[index].Start(this, GameObjectBundledRef(character.BattlePuppet()),
                                [this, index](const auto& puppet) {
                                    if (puppet) PlaceShowcase(index, *puppet);
                                });
}

void MainHubScene::PlaceShowcase(std::size_t side, const GameObject& puppet) const {
    const GameObject* const placed = Instantiate(&puppet, _showcases[side].Get());
    const auto* const scaler = placed->GetComponent<CharacterBodyTypeViewScaler>();
    // Without the component the puppet stays in place at the scale it came with.
    if (!scaler) return HvLogger::LogWarning("Missing component CharacterBodyTypeView on " + placed->Name());
    const CharacterBodyTypeSettings settings = Theme::BodyTypes();
    // The offset is added to the body type's scale before the master scale multiplies both: 1.0
    // with an offset of 0.1 and a master of 0.9 gives 0.99.
    const float body = settings.GetBodyTypeConfig(scaler->CharacterBodyType).Scale + scaler->ScaleOffset;
    placed->GetTransform()->SetLocalScale(Vector3::One() * (settings.MasterMainHubCharacterScale * body));
}

void MainHubScene::OnAccessPointPressed(AccessPoint point) {
    if (!_cameraController->IsDragging()) AccessPointPressed(point);
}

void MainHubScene::OnFeaturedCharacterPressed() {
    if (!_cameraController->IsDragging()) FeatureCharacterButtonPressed();
}

void MainHubScene::OnShowcaseCharacterPressed(ShowcaseSide side) {
    if (!_cameraController->IsDragging()) ShowcaseCharacterPressed(side);
}

}  // namespace Havrel
