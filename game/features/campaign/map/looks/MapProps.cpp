/*
 * Makes the small parts that the map's objects share: signs that stand in the world, spheres for
 * taps, dashed trails, and the tilt towards the camera. Signs and tap spheres are both raised
 * along an axis tipped by the camera's pitch, so a sign and a sphere with the same anchor and
 * height share a centre.
 */
#include "game/features/campaign/map/looks/MapProps.h"

#include <cmath>

#include "client-kit/atlas/Sprite.h"
#include "engine/math/Gradient.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/GameObject.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Shader.h"
#include "engine/ui/Canvas.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

Node::Box AddSign(Prop anchor, Vector2 size, float height) {
    // A sign 240 points wide spans 240 * 0.0145 = 3.48 units, before any scale of its parents.
    constexpr float UnitsPerPoint = 0.0145f;
    const Node::Box sign(*GameObject::CreateRect("Sign", anchor.Get<Transform>())->GetRectTransform());
    const auto canvas = sign.With<Canvas>();
    canvas->SetMode(RenderMode::World);
    canvas->SortingOrder = MapScene::Signs;
    canvas->TakesInput = false;

    const Quaternion tilt = Quaternion::Euler(MapScene::CameraPitch, 0, 0);
    sign->SetSizeDelta(size);
    sign->SetLocalPosition(tilt * Vector3{0, height, 0});
    sign->SetLocalRotation(tilt);
    sign->SetLocalScale(Vector3::One() * UnitsPerPoint);
    return sign.Overlay("Content");
}

Builder<Image> AddRays(const Node& ui) {
    return ui.Backdrop("light rays").Named("Rays").Tint(Theme::Accent.WithAlpha(0.6f));
}

Collider* AddTapTarget(Prop prop, float radius, float height) {
    static_cast<GameObject*>(prop)->SetTag(MapScene::NodeTag);
    auto* const sphere = prop.Get<SphereCollider>();
    sphere->Radius = radius;
    sphere->Center = Quaternion::Euler(MapScene::CameraPitch, 0, 0) * Vector3{0, height, 0};
    return sphere;
}

LineRenderer* AddTrail(Prop parent, std::string name, float width, Color color, int order) {
    auto* const line = parent.Child(std::move(name)).Get<LineRenderer>();
    line->Width = width;
    line->Colors = Gradient::Between(color, color);
    line->SortingOrder = order;
    // A new material for each trail, since the fill is kept in it: with one for all, every trail
    // would be drawn equally far.
    const auto dashes = std::make_shared<Material>();
    dashes->SetMainTexture(SharedSprite("scenery trail")->GetTexture());
    dashes->SetFloat(ShaderProperty::Fill, 1);
    line->SetSharedMaterial(dashes);
    return line;
}

void TiltTowards(Transform& transform, Vector3 cameraPosition) {
    const Vector3 sight = transform.Position() - cameraPosition;
    // The sideways part of the sight is left out, so nothing turns aside. From 30 above and 20
    // away the pitch is atan2(30, 20), about 56 degrees.
    const float pitch = std::atan2(std::abs(sight.Y), std::abs(sight.Z));
    // Signs are built tilted by the camera's own pitch.
    transform.SetRotation(Quaternion::AroundAxis(Vector3::Right(), pitch) *
                          Quaternion::Euler(-MapScene::CameraPitch, 0, 0));
}

}  // namespace Havrel
