/*
 * Builds the town's object tree and wires its parts to the scene's fields. Build makes the camera
 * and the intro, then the canvas with its backdrop, and leaves the right-hand screen to
 * BuildSquare before it adds the buildings on the left. Places are given relative to the centre of
 * one screen and moved to the proper half by OnLeft and OnRight. Parts that depend on data start
 * hidden and are shown later by the scene or its controller. The order in which access points and
 * showcases are appended is the order in which they are looked up.
 */
#include "game/shell/home/hub/MainHubScene.h"

#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {
namespace {

// The town is laid out in the units of a screen, and a hundred of them are one in the world.
constexpr float Scale = 0.01f;
// At the scale above, one screen is 10.8 by 19.2 units in the world.
constexpr Vector2 Screen{1080, 1920};

/// Of the town's two screens.
constexpr Vector2 OnLeft(Vector2 place) { return {place.X - Screen.X / 2, place.Y}; }
// The town's origin lies on the seam between the screens, so each centre is 540 away from it:
// {340, 470} becomes {880, 470} here and would become {-200, 470} on the left.
constexpr Vector2 OnRight(Vector2 place) { return {place.X + Screen.X / 2, place.Y}; }

// A building that leads to a context is named after it, and one that leads to a HomeScreen after
// itself. The scanner keeps its own name in either case. Tutorial buttons are identified by these
// strings, so renaming a row can change its id.
std::string TutorialIdOf(const Building& building, AccessPoint point) {
    const auto* const context = std::get_if<ContextId>(&building.Destination);
    return "Hub" + std::string(context && point != AccessPoint::Scanner ? ToString(*context) : building.Name);
}

}  // namespace

void MainHubScene::Build(Builder<MainHubScene>& ui) {
    // The intro moves this anchor from x = 10.8 to 0 and carries the camera along, so the camera's
    // own local position is left alone.
    const auto anchor = ui.Object("CameraAnchor");
    const auto camera = anchor.Object("Camera").With<Ostrel::Camera>();
    camera->GetTransform()->SetLocalPosition({0, 0, -20});
    // The orthographic size is half the visible height: 1920 * 0.01 / 2 = 9.6, which makes the
    // town exactly fill the view from top to bottom.
    camera->Lens = {.IsOrthographic = true, .OrthographicSize = Screen.Y * Scale / 2};
    camera->Background = Theme::Ink;
    ui->_camera = camera;
    ui->_cameraController = camera.With<MainHubCameraController>();
    // The limits are the town's own edges: it is 2160 wide, or 21.6 in the world, and centred on
    // zero, hence -10.8 to 10.8.
    ui->_cameraController->MinX = -Screen.X * Scale;
    ui->_cameraController->MaxX = Screen.X * Scale;
    // It shows a new player that there is more to the right.
    ui->_intro = ui.Clip(ClipBuilder("Intro", 1.8f)
                             .Position(anchor, {{Screen.X * Scale, 0, 0}, {}}, {.From = 0.4f})
                             .Then(&MainHubScene::OnIntroAnimationEnd));

    const auto town = ui.Object("Town");
    town.Rectangle().SetSizeDelta({Screen.X * 2, Screen.Y});
    town.Rectangle().SetLocalScale({Scale, Scale, Scale});
    const auto canvas = town.With<Canvas>();
    // In world mode the canvas stays put and the camera travels over it, which is what makes the
    // town scroll.
    canvas->SetMode(RenderMode::World);
    canvas->SetCamera(&camera.Self());
    canvas->Sorting = SortingLayer::Background;
    ui->_town = town;
    constexpr std::string_view Picture = "backdrop town horizon=0.7 size=792x704";
    town.Backdrop(Picture);
    // A window that is wider than the town sees it mirrored on both sides.
    for (const float side : {-1.f, 1.f}) {
        RectTransform& wing = town.Backdrop(Picture).Named("Wing").Rectangle();
        // Anchors are fractions of the town, so -1 to 0 is a full town's width to its left and 1
        // to 2 the same to its right. The negative x scale makes the picture meet its own mirror
        // image at each seam.
        wing.SetAnchors({side, 0}, {side + 1, 1});
        wing.SetOffsets({}, {});
        wing.SetLocalScale({-1, 1, 1});
    }

    BuildSquare(ui, town);
    for (std::size_t index = 0; index < Buildings.size(); ++index) {
        const Building& row = Buildings[index];
        const auto point = static_cast<AccessPoint>(index);
        const auto building = town.Add<MainHubAccessPoint>(row.Name)
                                  .Size(row.Size)
                                  .Pin(Align::Center, Align::Center, OnLeft(row.Place))
                                  .OnClick(&MainHubScene::OnAccessPointPressed, point);
        // The parts are found by name, so these names must match those that MainHubAccessPoint
        // builds.
        building.Find("Picture").Shows(row.Picture);
        building.Find("Caption").Says(row.CaptionKey);
        const auto mark = building.With<TutorialButton>();
        mark->TutorialButtonID = TutorialIdOf(row, point);
        mark->Sign = building.Find("Sign");
        // Hidden but still appended below; leaving it out would shift the index of the buildings
        // after it.
        if (point == AccessPoint::Scanner) building.Hidden();
        ui->_accessPoints.emplace_back() = building;
    }
}

void MainHubScene::BuildSquare(Builder<MainHubScene>& ui, const Builder<RectTransform>& town) {
    town.Picture("building tower color=#5A6290")
        .Named("TowerOfVesh")
        .Size(420)
        .Pin(Align::Center, Align::Center, OnRight({340, 470}));

    // Taps go out as AccessPoint::Events and so pass the same checks as a tap on that building.
    const auto billboard = town.Overlay("Billboard")
                               .Size(600, 300)
                               .Pin(Align::Center, Align::Center, OnRight({-160, 400}))
                               .OnClick(&MainHubScene::OnAccessPointPressed, AccessPoint::Events)
                               .Hidden();
    ui->_billboard = billboard;
    ui->_billboardFrame = billboard.Backdrop(Surface::Highlight).Cover(Space::Small);
    ui->_billboardImage = billboard.Picture().Grow();

    // This one is kept out of _accessPoints, so the loops over Buildings do not touch its lock,
    // banner or blip.
    const auto featured = town.Add<MainHubAccessPoint>("Featured")
                              .Size(340)
                              .Pin(Align::Center, Align::Center, OnRight({0, -30}))
                              .OnClick(&MainHubScene::OnFeaturedCharacterPressed)
                              .Hidden();
    const auto portrait = featured.Overlay("Portrait").On(Surface::Highlight).Pad(Space::Small).Grow();
    // Moves the portrait behind the parts that the access point already has, such as the caption.
    portrait.Rectangle().SetAsFirstSibling();
    ui->_featured = featured;
    ui->_featuredPortrait = portrait.Add<PortraitImage>().Grow();
    ui->_featuredName = featured.Find("Caption");
    ui->_featuredArrow = featured.Icon("shape circle fill=#7EE36A,#25A244 icon=arrow-up")
                             .Pin(Align::End, Align::Start, {30, 30});

    // Left has to come first, as the scene indexes _showcases by the value of ShowcaseSide.
    for (const ShowcaseSide side : {ShowcaseSide::Left, ShowcaseSide::Right}) {
        const bool isLeft = side == ShowcaseSide::Left;
        const auto spot = town.Overlay(isLeft ? "ShowcaseLeft" : "ShowcaseRight")
                              .Size(320, 460)
                              .Pin(Align::Center, Align::Center, OnRight({isLeft ? -300.0f : 320.0f, -440}))
                              .OnClick(&MainHubScene::OnShowcaseCharacterPressed, side);
        const auto feet = spot.Object("Feet");
        // Cancels the town's scale: 2.2 / 0.01 = 220, and 220 * 0.01 leaves a puppet 2.2 times its
        // size in the world.
        constexpr float Size = 2.2f / Scale;
        feet.Rectangle().SetLocalPosition({0, -220});
        // The right spot is mirrored so that the two face opposite ways. The puppet's own scale is
        // set on the child, which keeps the mirroring.
        feet.Rectangle().SetLocalScale({isLeft ? Size : -Size, Size, Size});
        ui->_showcases.emplace_back() = feet;
    }
}

}  // namespace Havrel
