#pragma once

#include "engine/graphics/Graphic.h"
#include "game/ui/widgets/builder/Node.h"

namespace Havrel {

/// The lines that part a bar into equal pieces.
class BarSplits final : public Graphic {
public:
    static void Cover(const Node& bar, int pieces, float lineWidth);

private:
    void FillVertices(VertexList& mesh) override;

    int _pieces = 1;
    float _lineWidth = 1;
};

}  // namespace Havrel
