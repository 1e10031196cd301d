#pragma once

#include <vector>

#include "engine/drawing/Pen.h"
#include "engine/ui/SortingLayer.h"

namespace Ostrel {

class Camera;
class Canvas;
class Component;
class GameObject;

/// Turns all that the scenes show into one list of triangles: camera by camera, each with its renderers and
/// canvases, and the overlays last. Nothing is drawn unless one of these is asked, between two frames.
class FramePainter {
public:
    FramePainter() = default;
    FramePainter(const FramePainter&) = delete;

    /// The picture is that many times as large as the screen. The list is good until the next call.
    const DrawList& Paint(float scale = 1);

    /// How many batches the last picture took that any painter of this frame loop has made.
    static int LastDrawCalls();

private:
    /// What takes a turn of its own: a renderer, a sorting group or a canvas.
    struct Turn {
        SortingLayer Layer;
        int Order;
        float Distance;
        std::size_t Found;
        const Renderer* Single = nullptr;
        const GameObject* Group = nullptr;
        const Canvas* Interface = nullptr;
        const SpriteMask* Mask = nullptr;
    };

    /// What the objects above have to say about one that is looked at.
    struct Above {
        const SpriteMask* Mask = nullptr;
        bool IsCanvas = false;
    };

    void PaintCamera(const Camera& camera, float scale);
    void Collect(const GameObject& object, Above above);
    void CollectWithin(const GameObject& object, Above above);
    void Add(Turn turn, const Component& placed);
    /// Sorts and draws the turns from there on, and takes them off the list.
    void TakeTurns(std::size_t first);

    void PaintCanvas(const Canvas& canvas);
    /// The renderers of a sorting group are left to its turn.
    void PaintElement(const GameObject& object, const Matrix& toWorld, float alpha, bool isGrouped);

    DrawList _list;
    Pen _pen{_list};
    const Camera* _camera = nullptr;
    std::vector<const Camera*> _cameras;
    std::vector<Canvas*> _canvases;
    std::vector<Turn> _turns;
};

}  // namespace Ostrel
