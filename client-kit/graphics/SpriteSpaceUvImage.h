#pragma once

#include "engine/graphics/Image.h"

namespace Brannoc {

/// Lets the second texture coordinate run from 0 to 1 across what the vertices show of their texture.
void WriteSpriteSpace(VertexList& mesh);

/// An image whose second texture coordinate is relative to its sprite, wherever that lies in its texture.
class SpriteSpaceUvImage final : public Image {
protected:
    void FillVertices(VertexList& mesh) override;
};

}  // namespace Brannoc
