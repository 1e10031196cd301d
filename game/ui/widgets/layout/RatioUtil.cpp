/*
 * Finds how far a side anchor must move, within the plane of constant X through it, to appear
 * further in on a tall screen.
 */
#include "game/ui/widgets/layout/RatioUtil.h"

#include "engine/application/Screen.h"
#include "engine/math/Plane.h"

namespace Havrel {

Vector3 RatioUtil::GetRatioFitOffset(Vector3 anchor, const Camera& camera) {
    constexpr float UsualRatio = 16.f / 9;
    const float ratio = Screen::Size().Y / Screen::Size().X;
    if (ratio < UsualRatio) return {};
    const Plane side(anchor.X < 0 ? Vector3::Right() : Vector3::Left(), anchor);
    // On a 20:9 screen the factor is 0.8, so an X of 5 becomes 4. The ray through that point then
    // meets the plane at X 5, at another depth or height.
    const Vector3 inView{anchor.X * UsualRatio / ratio, anchor.Y, anchor.Z};
    const Ray ray = camera.ViewportPointToRay(camera.WorldToViewportPoint(inView).XY());
    const auto distance = side.Raycast(ray);
    return distance ? ray.PointAt(*distance) - anchor : Vector3{};
}

}  // namespace Havrel
