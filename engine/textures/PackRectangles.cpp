/*
 * Packs greedily, the tallest first: each rectangle goes into a corner of a free room, and what
 * remains is split into two smaller rooms.
 */
#include "engine/textures/PackRectangles.h"

#include <algorithm>
#include <numeric>

namespace Ostrel {

std::vector<Rect> PackRectangles(std::span<const Vector2> sizes, int side, int gap) {
    std::vector<std::size_t> tallestFirst(sizes.size());
    std::iota(tallestFirst.begin(), tallestFirst.end(), 0);
    std::ranges::stable_sort(tallestFirst, std::greater(), [&](std::size_t i) { return sizes[i].Y; });

    std::vector<Rect> placed(sizes.size());
    // Each rectangle takes its gap along, so the last may let it stick out: with side 100 and gap
    // 2, two of 49 need 51 + 51 = 102.
    const auto reach = static_cast<float>(side + gap);
    std::vector<Rect> free{{0, 0, reach, reach}};
    for (const std::size_t i : tallestFirst) {
        const Vector2 need{std::ceil(sizes[i].X) + gap, std::ceil(sizes[i].Y) + gap};
        // The newest rooms are the smallest.
        const auto found = std::find_if(free.rbegin(), free.rend(), [need](const Rect& room) {
            return need.X <= room.Width && need.Y <= room.Height;
        });
        if (found == free.rend()) return std::vector<Rect>(sizes.size());

        // Copied, because the room is overwritten next and push_back may move the list. The old
        // entry keeps the space above at full width; the new one is the strip to the right.
        const Rect room = *found;
        placed[i] = Rect::At(room.Min(), sizes[i]);
        *found = {room.X, room.Y + need.Y, room.Width, room.Height - need.Y};
        free.push_back({room.X + need.X, room.Y, room.Width - need.X, need.Y});
    }
    return placed;
}

}  // namespace Ostrel
