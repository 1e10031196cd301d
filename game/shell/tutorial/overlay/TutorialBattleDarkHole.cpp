/*
 * Covers the board with one piece for each cell: dark ones, and empty ones where the forced move
 * has its tiles. Build prepares hidden templates and a grid of anchors, and Show copies the
 * fitting template into each anchor. Show only adds to the pieces, so ResetDarkHole has to come
 * between two calls. Cells are counted from the top left, row by row, in the anchors, the holes
 * and the outer rims alike.
 */
#include "game/shell/tutorial/overlay/TutorialBattleDarkHole.h"

#include "data/ForcedBattleActionTileInfo.h"
#include "data/ForcedBattleActionTileType.h"
#include "data/ForcedBattleActionTutorialStep.h"
#include "data/V2Int.h"
#include "engine/objects/Instantiate.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

using GameConstants::GridColumns, GameConstants::GridRows;

constexpr std::string_view Plain = "panel fill=#FFFFFF radius=0";
constexpr float RimWidth = 6;

/// Where a dark piece has its bright rim, in shares of the cell.
struct Rim {
    Vector2 From;
    Vector2 To;
};

// Y grows upwards, so 1 is the top edge.
constexpr Rim Left{{0, 0}, {0, 1}}, Right{{1, 0}, {1, 1}}, Top{{0, 1}, {1, 1}}, Bottom{{0, 0}, {1, 0}};

std::vector<Rim> RimsOf(TutorialTileType type) {
    using enum TutorialTileType;
    switch (type) {
        case FlatLeft:
            return {Left};
        case FlatRight:
            return {Right};
        case FlatTop:
            return {Top};
        case FlatBottom:
            return {Bottom};
        case CornerTopLeft:
            return {Top, Left};
        case CornerTopRight:
            return {Top, Right};
        case CornerBottomLeft:
            return {Bottom, Left};
        case CornerBottomRight:
            return {Bottom, Right};
        // Both ends are the same point: the rim shrinks to a dot in that corner, which closes the
        // gap between the rims of the neighbours.
        case OutCornerTopLeft:
            return {{{0, 1}, {0, 1}}};
        case OutCornerTopRight:
            return {{{1, 1}, {1, 1}}};
        case OutCornerBottomLeft:
            return {{{0, 0}, {0, 0}}};
        case OutCornerBottomRight:
            return {{{1, 0}, {1, 0}}};
        default:
            return {};
    }
}

void AddRim(const Node::Box& piece, const Rim& rim) {
    RectTransform& line = piece.Backdrop(Plain).Named("Rim").Tint(Theme::Accent).Rectangle();
    line.SetAnchors(rim.From, rim.To);
    // The size is added to the span of the anchors. Left becomes 6 wide and the cell's height plus
    // 6 long, so that rims overlap where they meet; a corner dot becomes 6 by 6.
    line.SetSizeDelta({RimWidth, RimWidth});
}

Node::Box BuildPiece(const Node::Box& shelf, TutorialTileType type) {
    const auto piece = shelf.Area("Piece").Cover();
    if (type == TutorialTileType::HoleArrow) piece.Named("Hand").With<TutorialDarkHoleHand>();
    // A hole stays without a backdrop, so the board shows through. The one with the hand differs
    // only by that component.
    if (type == TutorialTileType::HoleArrow || type == TutorialTileType::Hole) return piece;

    piece.Backdrop(Plain).Tint(Theme::Ink.WithAlpha(0.7f));
    for (const Rim& rim : RimsOf(type))
        AddRim(piece, rim);
    return piece;
}

}  // namespace

void TutorialDarkHoleHand::Build(Builder<TutorialDarkHoleHand>& ui) {
    const auto arrow = ui.Object("Arrow");
    arrow.Icon("icon arrow-down-bold color=#FFFFFF border=#101430", IconSize::Medium)
        .Pin(Align::Center, Align::Center, {0, -50})
        .Plays(ClipBuilder("Slide", 0.8f).Offset(Itself, {{}, {0, -50}}).Loop());
    ui->_tileArrow = arrow;
    ui.Object("Finger")
        .Icon("icon cursor-pointer color=#FFD35C border=#3A1200", IconSize::Medium)
        .Pin(Align::Center, Align::Center, {34, -24})
        .Plays(Pulse(0.8f, 1.15f));
}

// Takes quarter turns: 0 leaves the arrow as built, 1 turns it by -90 degrees, 2 by -180. A
// negative direction hides it, and only the finger remains.
void TutorialDarkHoleHand::RotateForMatch(int direction) const {
    if (!_tileArrow) return;
    Activate(_tileArrow, direction >= 0);
    _tileArrow->SetLocalEulerAngles({0, 0, -90.f * static_cast<float>(direction)});
}

void TutorialBattleDarkHole::Build(Builder<TutorialBattleDarkHole>& ui) {
    const auto shelf = ui.Object("Pieces").Hidden();
    // The templates lie at the index of their type, and Show relies on it. OutCornerBottomRight
    // must stay the last type, or those behind it would have no template.
    for (int type = 0; type <= static_cast<int>(TutorialTileType::OutCornerBottomRight); ++type)
        ui->_tileTypePrefabs.push_back(BuildPiece(shelf, static_cast<TutorialTileType>(type)));
    // The order is that of `isOuter` in AddOuterRims; change both together.
    for (const Rim& rim : {Left, Right, Top, Bottom}) {
        const auto piece = shelf.Area("OuterRim").Cover();
        AddRim(piece, rim);
        ui->_outerRims.push_back(piece);
    }

    constexpr Vector2 Cell{1.f / GridColumns, 1.f / GridRows};
    // From the highest row down, since anchors count upwards but cells from the top. This puts
    // cell 0 at the top left, and cell `GridColumns` right under it.
    for (int row = GridRows - 1; row >= 0; --row) {
        for (int column = 0; column < GridColumns; ++column) {
            const auto anchor = ui.Object("Cell");
            const Vector2 corner = Scale(Cell, {static_cast<float>(column), static_cast<float>(row)});
            anchor->SetAnchors(corner, corner + Cell);
            anchor->SetOffsets({}, {});
            ui->_anchors.push_back(anchor);
        }
    }
}

void TutorialBattleDarkHole::Show(const ForcedBattleActionTutorialStep& step, const GridView& board) {
    _board = &board;
    GetGameObject()->SetActive(true);
    BoardCells hole, toMove;
    for (const auto& tile : step.AvailableTiles) {
        // X is the row here and Y the column.
        const auto cell = static_cast<std::size_t>(tile->Coordinates.X * GridColumns + tile->Coordinates.Y);
        // An index beyond the board is skipped; a negative one turns into a huge number by the
        // cast and goes the same way. Of two tiles on one cell the first decides whether it is to
        // be moved.
        if (cell >= hole.size() || hole[cell]) continue;
        hole[cell] = true;
        toMove[cell] = tile->TileType == ForcedBattleActionTileType::ToMove;
    }

    // A second pass, because the shape of a dark piece and the hand's direction depend on all the
    // holes.
    for (std::size_t cell = 0; cell < hole.size(); ++cell) {
        const TutorialTileType type = toMove[cell] ? TutorialTileType::HoleArrow
                                      : hole[cell] ? TutorialTileType::Hole
                                                   : GetDarkTile(static_cast<int>(cell), hole);
        GameObject* const piece =
            Instantiate(_tileTypePrefabs[static_cast<std::size_t>(type)].Get(), _anchors[cell].Get());
        _pieces.emplace_back(piece);
        if (hole[cell]) AddOuterRims(static_cast<int>(cell));
        if (const auto* hand = piece->GetComponent<TutorialDarkHoleHand>()) {
            // A single tile can't be moved onto another, so it gets the sign for a tap.
            hand->RotateForMatch(hole.count() < 2 ? -1 : static_cast<int>(step.Direction));
            // Later siblings are drawn on top: otherwise the dark pieces of the next cells would
            // cover the hand where it reaches over them.
            _anchors[cell]->SetAsLastSibling();
        }
    }
}

void TutorialBattleDarkHole::OnLateUpdate() {
    if (_board) _board->Cover(*GetRectTransform());
}

void TutorialBattleDarkHole::AddOuterRims(int cell) {
    const int column = cell % GridColumns;
    const int row = cell / GridColumns;
    // For cell 0, column and row are both 0, so the left and the top rim are added.
    const bool isOuter[] = {column == 0, column == GridColumns - 1, row == 0, row == GridRows - 1};
    for (std::size_t side = 0; side < _outerRims.size(); ++side) {
        if (isOuter[side])
            _pieces.emplace_back(
                Instantiate(_outerRims[side].Get(), _anchors[static_cast<std::size_t>(cell)].Get()));
    }
}

void TutorialBattleDarkHole::ResetDarkHole() {
    // The outer rims are in this list too. It is emptied first, so a second call finds nothing to
    // destroy.
    for (const auto& piece : std::exchange(_pieces, {}))
        Destroy(piece);
}

}  // namespace Havrel
