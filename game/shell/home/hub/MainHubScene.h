#pragma once

#include <array>

#include "client-kit/assets/LatestLoad.h"
#include "game/shell/home/hub/Buildings.h"
#include "game/shell/home/hub/MainHubAccessPoint.h"
#include "game/shell/home/hub/MainHubCameraController.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/portraits/PortraitImage.h"

namespace Havrel {

class ICharacterDataWrapper;
struct CharacterData;

enum class ShowcaseSide { Left, Right };

/// The town, two screens wide: the buildings, and beside them a square with the featured character, the
/// events' billboard and two of the player's own.
class MainHubScene final : public Component {
public:
    static void Build(Builder<MainHubScene>& ui);

    // No tap counts while the town is dragged.
    Event<AccessPoint> AccessPointPressed;
    Event<> FeatureCharacterButtonPressed;
    Event<ShowcaseSide> ShowcaseCharacterPressed;
    Event<> IntroAnimationEnd;

    Ostrel::Camera& Camera() const { return *_camera; }
    MainHubCameraController& CameraController() const { return *_cameraController; }
    /// The camera stays, as the screens above are drawn through it.
    void ShowTown(bool isShown) const { _town->SetActive(isShown); }
    void PlayIntroAnimation() const;
    void OnIntroAnimationEnd();

    MainHubAccessPoint& GetHubAccessPoint(AccessPoint point) const;
    /// In pixels.
    Vector2 GetHubObjectScreenSpacePosition(AccessPoint point) const;
    void FocusHubObject(AccessPoint point) const;

    void SetFeaturedCharacter(const CharacterData& character, const std::string& bannerLocKey,
                              bool activateArrow) const;
    /// A small picture gets a frame. The failure is logged with the path in place of "{}".
    void SetEventsImage(std::string path, bool isSmall, std::string failure);
    void SetShowcaseCharacter(ShowcaseSide side, const ICharacterDataWrapper& character);

private:
    static void BuildSquare(Builder<MainHubScene>& ui, const Builder<RectTransform>& town);
    void PlaceShowcase(std::size_t side, const GameObject& puppet) const;
    void OnAccessPointPressed(AccessPoint point);
    void OnFeaturedCharacterPressed();
    void OnShowcaseCharacterPressed(ShowcaseSide side);

    Wired<Ostrel::Camera> _camera;
    Wired<MainHubCameraController> _cameraController;
    Wired<ClipPlayer> _intro;
    Wired<GameObject> _town;
    /// In the order of `Buildings`.
    std::vector<Wired<MainHubAccessPoint>> _accessPoints;

    Wired<GameObject> _billboard;
    Wired<GameObject> _billboardFrame;
    Wired<CdnImage> _billboardImage;
    Wired<MainHubAccessPoint> _featured;
    Wired<PortraitImage> _featuredPortrait;
    Wired<TextComponent> _featuredName;
    Wired<GameObject> _featuredArrow;
    std::vector<Wired<Transform>> _showcases;
    std::array<LatestLoad, 2> _showcaseLoads;
};

}  // namespace Havrel
