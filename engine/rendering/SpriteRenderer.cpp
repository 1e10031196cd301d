/*
 * Builds a sprite's triangles in view space. The sprite is first laid into a rectangle around its
 * pivot, sliced or stretched, and then one matrix takes the mesh from there to the camera's view.
 * The bounds come from the same rectangle and the same placement in the world.
 */
#include "engine/rendering/SpriteRenderer.h"

#include "engine/cameras/Projection.h"
#include "engine/drawing/SpriteMesh.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Shader.h"

namespace Ostrel {

namespace {

/// The axis as the camera sees it, but not foreshortened.
Vector3 Flattened(Vector3 axis, Vector2 otherwise) {
    // An axis that points almost straight at the camera has no direction in the picture, so
    // `otherwise` gives one. The length in space is kept either way.
    const Vector2 seen = axis.Normalized().XY();
    return ToVector3((seen.Length() > 0.01f ? seen.Normalized() : otherwise) * axis.Length());
}

}  // namespace

Bounds SpriteRenderer::WorldBounds() const {
    return SpriteToWorld().MultiplyBounds({ToVector3(Area().Center()), ToVector3(Area().Size())});
}

void SpriteRenderer::AddTriangles(VertexList& mesh, const Projection& camera) const {
    if (!_sprite || !(_color.A > 0) || Area().IsEmpty()) return;
    if (_sprite->HasBorder()) {
        AddSlicedSprite(mesh, *_sprite, Area(), 1 / _sprite->PixelsPerUnit(), _color);
    } else {
        AddStretchedSprite(mesh, *_sprite, Area(), _color);
        if (const float* const parallax = Overrides.Find<float>(ShaderProperty::Parallax))
            WalkIntoLandscape(mesh, Overrides.GetFloat(ShaderProperty::Horizon), *parallax);
    }
    Matrix toView = camera.WorldToView() * SpriteToWorld();
    if (FacesCamera) {
        toView.AxisX = Flattened(toView.AxisX, Vector2::Right());
        toView.AxisY = Flattened(toView.AxisY, Vector2::Up());
    }
    mesh.Move(toView);
}

Rect SpriteRenderer::Area() const {
    if (!_sprite) return {};
    const Vector2 size = Size.value_or(_sprite->Size() / _sprite->PixelsPerUnit());
    // The pivot lands on the origin: with a size of (1, 0.5) and a pivot of (0.5, 0) the corner is
    // at (-0.5, 0).
    return Rect::At(-Scale(size, _sprite->Pivot()), size);
}

Matrix SpriteRenderer::SpriteToWorld() const {
    return GetTransform()->LocalToWorld() * Matrix::Place({}, {}, {FlipX ? -1.f : 1, FlipY ? -1.f : 1, 1});
}

}  // namespace Ostrel
