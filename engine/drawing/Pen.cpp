/*
 * Turns graphics, renderers and masks into pixels of the list's picture. Meshes are brought into
 * the camera's space, cut to its depth range, projected, scaled and added to the list; mask
 * outlines take the same projection but aren't cut by depth. All of them share the camera and
 * scale set by `LookThrough`, and the mesh and outline buffers are reused from call to call.
 */
#include "engine/drawing/Pen.h"

#include "engine/graphics/Graphic.h"
#include "engine/graphics/RectMask.h"
#include "engine/loop/Guarded.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Renderer.h"
#include "engine/rendering/SpriteMask.h"

namespace Ostrel {

void Pen::LookThrough(const Projection& camera, float scale) noexcept {
    _camera = camera;
    _scale = scale;
}

void Pen::Cover(Color color) {
    _mesh.Clear();
    // Already in pixels, so it skips the projection in `AddMesh`.
    _mesh.AddQuad(Rect::At({}, _list.Size()), color);
    _list.Add(_mesh, {});
}

void Pen::Draw(Graphic& graphic, const Matrix& toWorld, float alpha) {
    Color tint = graphic.Tint();
    tint.A *= alpha;
    if (!(tint.A * graphic.GetColor().A > 0)) return;
    Guarded([&] {
        const Matrix toView = _camera.WorldToView() * toWorld;
        // Pixels per unit of the graphic's own height: an axis 2 long, 50 pixels per unit and a
        // scale of 1.5 give 150.
        graphic.OnDrawing(toView.AxisY.Length() * _camera.PixelsPerUnit(toView.Origin.Z) * _scale);
        graphic.BuildMesh(_mesh);
        _mesh.Move(toView);
        Shading shading = Shading::Of(graphic.MainTexture(), graphic.GetMaterial().get());
        shading.Tint = shading.Tint * tint;
        AddMesh(shading);
    });
}

void Pen::Draw(const Renderer& renderer, float alpha) {
    Guarded([&] {
        _mesh.Clear();
        renderer.AddTriangles(_mesh, _camera);
        Shading shading =
            Shading::Of(renderer.MainTexture(), renderer.SharedMaterial().get(), &renderer.Overrides);
        shading.Tint.A *= alpha;
        AddMesh(shading);
    });
}

void Pen::PushMask(RectMask& mask, const Matrix& toWorld) {
    _outline.clear();
    Guarded([&] { mask.AddOutline(_outline); });
    // Even after a failure, because the caller pops a mask in any case. With fewer than three
    // points, the list lets nothing through.
    PushOutline(toWorld);
}

void Pen::PushMask(const SpriteMask& mask) {
    const auto corners = mask.Area.Corners();
    _outline.assign(corners.begin(), corners.end());
    PushOutline(mask.GetTransform()->LocalToWorld());
}

void Pen::PushOutline(const Matrix& toWorld) {
    for (Vector2& point : _outline)
        point = _camera.WorldToScreen(toWorld.MultiplyPoint(ToVector3(point))).XY() * _scale;
    _list.PushMask(_outline);
}

void Pen::AddMesh(const Shading& shading) {
    const auto isSeen = [&](const Vertex& vertex) { return _camera.Sees(vertex.Position.Z); };
    // Before projecting, which gives no usable place for corners behind the eye.
    if (!std::ranges::all_of(_mesh.Vertices, isSeen)) CutToDepthRange();
    for (Vertex& vertex : _mesh.Vertices)
        vertex.Position = _camera.ViewToScreen(vertex.Position) * _scale;
    _list.Add(_mesh, shading);
}

void Pen::CutToDepthRange() {
    std::swap(_mesh, _uncut);
    _mesh.Clear();
    // The second half space has its signs turned: `-z >= -far` means `z <= far`.
    if (_uncut.IsSound())
        _mesh.AddWithin(_uncut,
                        {{Vector3::Forward(), _camera.NearClip()}, {Vector3::Back(), -_camera.FarClip()}});
}

}  // namespace Ostrel
