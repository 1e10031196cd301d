/*
 * Places the sprites in a grid, row by row, collects their meshes in one draw list and rasterizes
 * that into a PNG. A blank sprite throws before anything is written, so a failed call leaves no
 * new sheet.
 */
#include "tests/engine/kit/SpriteSheet.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Rasterize.h"
#include "engine/drawing/SpriteMesh.h"
#include "engine/textures/Png.h"
#include "engine/textures/Texture.h"
#include "tests/kit/ProjectFolder.h"

namespace Ostrel {

void SaveSpriteSheet(std::string_view name, const std::vector<std::shared_ptr<const Sprite>>& sprites,
                     int columns, Vector2 cell) {
    // Rounds up, so that a last row that isn't full still counts: 7 sprites in 3 columns take (7 +
    // 2) / 3 = 3 rows.
    const int rows = (static_cast<int>(sprites.size()) + columns - 1) / columns;
    DrawList list;
    list.Reset(columns * static_cast<int>(cell.X), rows * static_cast<int>(cell.Y), Color::Hex(0x1A1E3C));
    for (int i = 0; const auto& sprite : sprites) {
        const auto pixels = sprite->GetTexture()->Shown()->Pixels();
        if (std::ranges::none_of(pixels, [](Bitmap::Pixel pixel) { return pixel >> 24 > 32; }))
            throw InvalidDataException(fmt::format("The sprite '{}' is blank.", sprite->Name()));

        // The first row gets the greatest Y: of those 3 rows, sprite 0 lies in row 2 and sprite 6
        // in row 0.
        const Rect place =
            Rect::At({i % columns * cell.X, (rows - 1 - i / columns) * cell.Y}, cell).Expanded(-4);
        // The smaller ratio makes the sprite fit both ways and keep its proportions.
        const float scale = std::min(place.Width / sprite->Size().X, place.Height / sprite->Size().Y);
        VertexList mesh;
        if (sprite->HasBorder()) {
            AddSlicedSprite(mesh, *sprite, place.Expanded(-8), 1, Color::White());
        } else {
            AddStretchedSprite(mesh, *sprite, Rect::Around(place.Center(), sprite->Size() * scale),
                               Color::White());
        }
        list.Add(mesh, {sprite->GetTexture().get()});
        ++i;
    }
    Bitmap sheet(1, 1);
    Rasterize(list, sheet);
    WritePng(ProjectFolder() / "build/pictures/art" / fmt::format("{}.png", name), sheet);
}

}  // namespace Ostrel
