#pragma once

#include <memory>

#include "engine/drawing/VertexList.h"
#include "engine/objects/Component.h"
#include "engine/ui/input/IHitTarget.h"

namespace Ostrel {

class Material;
class Texture;

/// What shows on an element of an interface: as it is, a rectangle of one colour. Its triangles are asked for
/// whenever a frame is drawn, so no change has to be announced.
class Graphic : public Component, public IHitTarget {
public:
    /// Whether it catches the touches on its rectangle.
    bool IsHitTarget = true;

    Color GetColor() const noexcept { return _color; }
    void SetColor(Color color) noexcept { _color = color; }
    void SetAlpha(float alpha) noexcept { _color.A = alpha; }

    /// None draws plainly.
    const std::shared_ptr<Material>& GetMaterial() const noexcept { return _material; }
    void SetMaterial(std::shared_ptr<Material> material) noexcept { _material = std::move(material); }

    /// A second colour, which is multiplied with its own: controls show their state by it. It fades in real
    /// time, and at once while the graphic isn't shown.
    Color Tint() const;
    void CrossFadeColor(Color target, float seconds);
    void CrossFadeAlpha(float alpha, float seconds) { CrossFadeColor(_fade.To.WithAlpha(alpha), seconds); }

    /// Its triangles in its own space, as the mesh modifiers of its object leave them.
    void BuildMesh(VertexList& mesh);

    /// What its triangles are covered with, after `BuildMesh`; none for plain colour.
    virtual const Texture* MainTexture() const { return nullptr; }
    /// Before it is drawn, with how large that will be.
    virtual void OnDrawing(float /*pixelsPerUnit*/) {}

    bool IsHit(Vector2 point) const override;

protected:
    /// The list is empty.
    virtual void FillVertices(VertexList& mesh);

    /// Empty on an object that isn't part of an interface.
    Rect LocalRect() const noexcept;
    void MarkLayoutDirty();

private:
    struct Fade {
        Color From = Color::White();
        Color To = Color::White();
        double Start = 0;
        float Seconds = 0;
    };

    Color _color = Color::White();
    Fade _fade;
    std::shared_ptr<Material> _material;
};

}  // namespace Ostrel
