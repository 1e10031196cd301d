/*
 * Builds the triangles of sprites, as one stretched quad or as nine slices, and turns a
 * landscape's quad into a net seen in perspective. The two sprite functions append to the mesh,
 * whereas the landscape one replaces what is there and needs vertices 0 and 2 to be opposite
 * corners. Positions and texture coordinates of the slices go through the same cutting helper with
 * different units, which keeps them in step.
 */
#include "engine/drawing/SpriteMesh.h"

#include "engine/textures/Sprite.h"
#include "engine/textures/Texture.h"

namespace Ostrel {

namespace {

Rect WithOverhang(const Rect& area, const Sprite& sprite, Vector2 unit) {
    return Rect::Between(area.Min() - Scale(sprite.Overhang().Low(), unit),
                         area.Max() + Scale(sprite.Overhang().High(), unit));
}

/// Where the nine slices begin and end.
std::array<Vector2, 4> Cuts(const Rect& whole, const SpriteEdges& border, Vector2 unit) {
    return {whole.Min(), whole.Min() + Scale(border.Low(), unit), whole.Max() - Scale(border.High(), unit),
            whole.Max()};
}

}  // namespace

void AddStretchedSprite(VertexList& mesh, const Sprite& sprite, const Rect& area, Color tint) {
    const Vector2 unit{area.Width / sprite.Size().X, area.Height / sprite.Size().Y};
    mesh.AddQuad(WithOverhang(area, sprite, unit), tint, sprite.UvArea());
}

void AddSlicedSprite(VertexList& mesh, const Sprite& sprite, const Rect& area, float unit, Color tint) {
    // The tighter axis decides for both: borders of 60 pixels in an area 30 wide allow at most 0.5
    // units a pixel, also vertically.
    for (const int axis : {0, 1}) {
        if (const float needed = sprite.BorderSize()[axis]; needed > 0)
            unit = std::min(unit, area.Size()[axis] / needed);
    }
    const Vector2 pixels = sprite.GetTexture()->Size();
    const auto places = Cuts(WithOverhang(area, sprite, {unit, unit}), sprite.Border(), {unit, unit});
    // In texture coordinates a pixel is 1 / size, so a border of 16 pixels in a texture of 64
    // takes 0.25.
    const auto uvs = Cuts(sprite.UvArea(), sprite.Border(), {1 / pixels.X, 1 / pixels.Y});

    const int first = static_cast<int>(mesh.Vertices.size());
    for (int y = 0; y < 4; ++y) {
        for (int x = 0; x < 4; ++x) {
            mesh.Vertices.push_back({{places[x].X, places[y].Y}, tint, {uvs[x].X, uvs[y].Y}});
            // Vertices lie row by row, four in each: corner - 1 is the neighbour in this row,
            // corner - 4 the one in the row before, and corner - 5 lies diagonally. The first row
            // and column have no such neighbours and so close no cell.
            const int corner = first + 4 * y + x;
            if (x > 0 && y > 0)
                mesh.Indices.insert(mesh.Indices.end(),
                                    {corner - 5, corner - 1, corner, corner - 5, corner, corner - 4});
        }
    }
}

void WalkIntoLandscape(VertexList& mesh, float horizon, float steps) {
    if (!(horizon > 0) || !(steps > 0)) return;
    // Textures are stretched evenly over each triangle, so only small ones keep straight lines straight.
    constexpr int Columns = 8;
    constexpr int Rows = 12;
    // Copies, as the mesh is cleared before these corners are read for the last time.
    const Vertex low = mesh.Vertices[0];
    const Vertex high = mesh.Vertices[2];
    const Vector2 size = (high.Position - low.Position).XY();
    const Vector2 vanishing{0.5f, horizon};
    // At the bottom edge the distance from the vanishing point grows by 1 / (1 - way), which is 1
    // + steps: one step gives a way of 0.5 and doubles it. At the horizon and above, the nearness
    // is 0 and nothing moves.
    const float way = steps / (1 + steps);
    const auto at = [&](int column, int row) {
        // Rows 0 to 12 run from the bottom to the horizon. The one after them is the top edge, so
        // the sky is a single strip.
        const Vector2 share{static_cast<float>(column) / Columns,
                            row > Rows ? 1 : horizon * static_cast<float>(row) / Rows};
        const float nearness = std::max(1 - share.Y / horizon, 0.f);
        const Vector2 seen = vanishing + (share - vanishing) / (1 - way * nearness);
        return Vertex{low.Position + ToVector3(Scale(seen, size)), low.Tint,
                      low.Uv0 + Scale(share, high.Uv0 - low.Uv0)};
    };
    mesh.Clear();
    for (int row = 0; row <= Rows; ++row) {
        for (int column = 0; column < Columns; ++column) {
            const Vertex corners[] = {at(column, row), at(column, row + 1), at(column + 1, row + 1),
                                      at(column + 1, row)};
            mesh.AddPolygon(corners);
        }
    }
}

}  // namespace Ostrel
