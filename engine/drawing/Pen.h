#pragma once

#include <vector>

#include "engine/cameras/Projection.h"
#include "engine/drawing/DrawList.h"

namespace Ostrel {

class Graphic;
class RectMask;
class Renderer;
class SpriteMask;

/// Puts single things into a list, as the camera of the moment sees them. One that throws is logged.
class Pen {
public:
    explicit Pen(DrawList& list) noexcept : _list(list), _camera(Projection::OfScreen({1, 1})) {}

    /// The scale is that of the list's picture against the screen.
    void LookThrough(const Projection& camera, float scale) noexcept;
    const Projection& Eye() const noexcept { return _camera; }

    void Cover(Color color);
    void Draw(Graphic& graphic, const Matrix& toWorld, float alpha);
    void Draw(const Renderer& renderer, float alpha);

    void PushMask(RectMask& mask, const Matrix& toWorld);
    void PushMask(const SpriteMask& mask);
    void PopMask() { _list.PopMask(); }

private:
    void PushOutline(const Matrix& toWorld);
    /// The mesh is in the camera's own space.
    void AddMesh(const Shading& shading);
    void CutToDepthRange();

    DrawList& _list;
    Projection _camera;
    float _scale = 1;
    VertexList _mesh;
    VertexList _uncut;
    std::vector<Vector2> _outline;
};

}  // namespace Ostrel
