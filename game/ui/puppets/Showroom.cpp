/*
 * Builds a small scene with a camera of its own and keeps the view fitted to the screen. The
 * camera hangs below the Dolly, so a clip can move the Dolly while the fit moves the camera, and
 * neither overwrites the other. OnCreated records where the camera was built, and each fit starts
 * again from there.
 */
#include "game/ui/puppets/Showroom.h"

#include "engine/application/Screen.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/layout/RatioUtil.h"

namespace Havrel {

void Showroom::BuildRoom(const Builder<Showroom>& ui, std::string_view backdrop, float floor) {
    // Out of sight of the map and the hub, which may be there at the same time.
    const Prop root = Prop(ui).At({0, -500});
    const Prop camera = Prop(ui.Object("Dolly")).Child("Camera", {0, 0, -12.4f});
    ui->_camera = camera.Get<Ostrel::Camera>();
    ui->_camera->Lens.FieldOfView = 40;
    ui->_camera->Lens.FarClip = 100;
    ui->_camera->Background = Theme::Ink;
    root.Backdrop(backdrop, Color::Hex(0x8890B8));
    ui->_stage = ui.Object("Stage").With<PuppetStage>();
    ui->_stage->GetTransform()->SetLocalPosition({0, floor});
}

ControllerBuilder Showroom::BeautyShotZoom(const Node& room) {
    constexpr float Seconds = 0.3f;
    return ControllerBuilder()
        .State("Far")
        .State(Look("Close").Offset(room.Find("Dolly"), {{0, 0.9f, 3}}))
        .GoFromAny("Close", {When::Triggered("in")}, Seconds)
        .GoFromAny("Far", {When::Triggered("out")}, Seconds);
}

void Showroom::OnCreated() {
    // Must come before the first fit, which reads this place.
    _cameraPlace = _camera->GetTransform()->LocalPosition();
    FitToScreen();
}

void Showroom::OnUpdate() {
    // Compared in each update, so a resize or a turned screen is fitted once and not again until
    // the size changes.
    if (_fittedTo != Screen::Size()) FitToScreen();
}

void Showroom::FitToScreen() {
    _fittedTo = Screen::Size();
    // The offset is that of a scene at the origin, before a clip has moved the camera.
    Transform& camera = *_camera->GetTransform();
    // Going back to the recorded place keeps the offsets of several resizes from adding up.
    camera.SetLocalPosition(_cameraPlace);
    Transform* const moved[] = {GetTransform(), camera.Parent()};
    std::array<Vector3, 2> places;
    for (std::size_t i = 0; i < places.size(); ++i) {
        places[i] = moved[i]->LocalPosition();
        moved[i]->SetLocalPosition({});
    }
    camera.SetLocalPosition(_cameraPlace - RatioUtil::GetRatioFitOffset({-1, 0, 0}, *_camera));
    // Both get back what they had, so a running zoom isn't disturbed.
    for (std::size_t i = 0; i < places.size(); ++i)
        moved[i]->SetLocalPosition(places[i]);
}

}  // namespace Havrel
