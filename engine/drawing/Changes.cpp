#include "engine/drawing/Changes.h"

#include <algorithm>
#include <string_view>

#include "engine/drawing/DrawList.h"

namespace Ostrel {

namespace {

std::uint64_t Mix(std::uint64_t number, std::uint64_t next) noexcept {
    const std::uint64_t mixed = (number ^ next) * 0x9E3779B97F4A7C15;
    return mixed ^ mixed >> 32;
}

std::uint64_t NumberOf(std::span<const DrawList::Corner, 3> triangle) {
    const auto bytes = std::as_bytes(triangle);
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

}  // namespace

void Changes::Find(const DrawList& list) {
    _columns = (list.Width() + Side - 1) / Side;
    _rows = (list.Height() + Side - 1) / Side;
    _squares.swap(_former);
    Describe(list);
    Compare(list.Width());
}

void Changes::Describe(const DrawList& list) {
    const Color32 background = Color32::From(list.Background());
    // With the size, so that pictures of two sizes have no square in common.
    _squares.assign(static_cast<std::size_t>(_columns * _rows),
                    Mix(Bitmap::Pack(background), Mix(list.Width(), list.Height())));
    const auto batches = list.Batches();
    _pictures.clear();
    const auto squareAt = [](float place, int count) {
        return std::clamp(static_cast<int>(place) / Side, 0, count - 1);
    };
    for (const DrawList::Batch& batch : batches) {
        _pictures.push_back(batch.Picture);
        const auto picture = reinterpret_cast<std::uintptr_t>(batch.Picture.get());
        for (int i = 0; i < batch.Count; i += 3) {
            const auto triangle = list.Corners().subspan(batch.First + i).first<3>();
            const std::uint64_t number = Mix(NumberOf(triangle), picture);
            const auto [a, b, c] =
                std::array{triangle[0].Position, triangle[1].Position, triangle[2].Position};
            const Vector2 low = Min(Min(a, b), c);
            const Vector2 high = Max(Max(a, b), c);
            for (int row = squareAt(low.Y, _rows); row <= squareAt(high.Y, _rows); ++row) {
                for (int column = squareAt(low.X, _columns); column <= squareAt(high.X, _columns); ++column) {
                    std::uint64_t& square = _squares[static_cast<std::size_t>(row * _columns + column)];
                    square = Mix(square, number);
                }
            }
        }
    }
}

void Changes::Compare(int width) {
    const bool isFirst = _former.size() != _squares.size();
    _runs.clear();
    _starts.clear();
    std::size_t square = 0;
    for (int row = 0; row < _rows; ++row) {
        _starts.push_back(_runs.size());
        bool goesOn = false;
        for (int column = 0; column < _columns; ++column, ++square) {
            const bool differs = isFirst || _squares[square] != _former[square];
            if (differs && !goesOn) _runs.push_back({column * Side, 0});
            if (differs) _runs.back().End = std::min((column + 1) * Side, width);
            goesOn = differs;
        }
    }
    _starts.push_back(_runs.size());
}

}  // namespace Ostrel
