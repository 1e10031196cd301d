/*
 * Keeps a view for each tile uid in `_tileViews` and plays spawns, moves, conversions and removals
 * as routines. A new tile takes a view from the pool, is dressed and registered, is put in its
 * cell and then moved or set there. A removed or converted one is unregistered first, so that its
 * last clip can play while its uid is no longer found, and goes to the pool afterwards.
 * `_tileGridView` remembers who landed in a cell last and isn't cleaned when a view leaves, so
 * lookups compare it with the view's own `Cell`.
 */
#include "game/features/battle-view/board/GridView.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <memory>

#include "core/errors/Errors.h"
#include "data/logging/HvLogger.h"
#include "game/features/battle-view/board/SpecialTileVfx.h"
#include "game/features/battle-view/board/TileSet.h"
#include "match3/tiles/TileExtensions.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"

namespace Havrel {

namespace {

// Tiles rest with their centres on whole numbers, so the edges lie half a cell further out.
constexpr Vector3 TopLeft{-0.5f, 0.5f, 0};
constexpr Vector3 BottomRight{GridView::Columns - 0.5f, 0.5f - GridView::Rows, 0};

// The last row rests at 1 - Rows, so an offset of 1 starts two cells beneath it.
Vector3 BelowTheBoard(int column, float offset) {
    return {static_cast<float>(column), -GridView::Rows - offset, 0};
}

// A type without a sound gets no effect either: `PlayActivateVfx` stops there.
std::optional<Sound> ActivationSound(TileType type) {
    switch (type) {
        case TileType::Horizontal:
            return Sound::HorizontalTileActivated;
        case TileType::Vertical:
            return Sound::VerticalTileActivated;
        case TileType::Cross:
            return Sound::CrossTileActivated;
        case TileType::Color:
            return Sound::ColorTileActivated;
        case TileType::Square:
            return Sound::TargetTileActivated;
        default:
            return std::nullopt;
    }
}

float InitialTileDelay(const GridSettings& settings, TileType type) {
    if (type == TileType::Horizontal) return settings.HorizontalGemInitialDelay;
    if (type == TileType::Vertical) return settings.VerticalGemInitialDelay;
    return type == TileType::Cross ? static_cast<float>(settings.CrossGemInitialDelay) : 0;
}

}  // namespace

void GridView::Initialize(const TileGrid& grid) {
    if (grid.Size() != Vector2Int{Columns, Rows})
        return HvLogger::LogException(
            ArgumentException(fmt::format("Expected a grid of size [{}x{}]", Columns, Rows)));
    // Only empties the board; `PlayBoardSpawn` makes the new views. After a grid of the wrong size
    // the old ones stay.
    for (const auto& [uid, view] : std::exchange(_tileViews, {}))
        SendTileToPool(view);
}

void GridView::OnLateUpdate() {
    const auto lights = CustomLight2D::Burning();
    // `_isLit` grants one more pass after the last light has gone out, so that the tiles are
    // handed the empty list too.
    if (lights.empty() && !_isLit) return;
    _isLit = !lights.empty();
    for (const auto& [uid, view] : _tileViews)
        view->CatchLight(lights);
}

// The extents are worked out here once, so a later move of the camera or the tile origin needs
// another call.
void GridView::SetCamera(Camera* camera) {
    _camera = camera;
    const auto edge = [&](Vector3 corner) {
        return camera->WorldToViewportPoint(TileOrigin->TransformPoint(corner)).X;
    };
    _viewportExtents = {edge(TopLeft), edge(BottomRight)};
}

void GridView::Cover(RectTransform& rect) const {
    const auto seen = [&](Vector3 corner) {
        return _camera->WorldToViewportPoint(TileOrigin->TransformPoint(corner)).XY();
    };
    // Viewport Y grows upwards, so the top left corner isn't the lower anchor, and the corners are
    // sorted per axis. Zero offsets then keep the rectangle exactly on its anchors. The camera has
    // to be set before.
    rect.SetAnchors(Min(seen(TopLeft), seen(BottomRight)), Max(seen(TopLeft), seen(BottomRight)));
    rect.SetOffsets({}, {});
}

Vector2Int GridView::GetCoordinatesForPosition(Vector3 position) const {
    const Vector3 local = TileOrigin->InverseTransformPoint(position);
    // The reverse of `RestingPlace`. Local (2.3, -1.6) gives floor(2.8) and floor(2.1), so cell
    // (2, 2). A plain cast would turn -0.1 into column 0, where floor gives -1, which is off the
    // board.
    return {static_cast<int>(std::floor(local.X + 0.5f)), static_cast<int>(std::floor(0.5f - local.Y))};
}

TileView* GridView::operator[](Vector2Int cell) const {
    TileView* const view = CoordinateIsValid(cell) ? _tileGridView[cell.X][cell.Y].Get() : nullptr;
    // A view that has moved on is still listed in its former cell, and its own `Cell` tells the
    // two apart.
    return view && view->Cell == cell ? view : nullptr;
}

TileView* GridView::FindView(int uid) const {
    const auto found = _tileViews.find(uid);
    return found == _tileViews.end() ? nullptr : found->second.Get();
}

Routine GridView::PlayBoardSpawn(std::vector<TileMove> addedTiles) {
    for (const auto& [uid, view] : std::exchange(_tileViews, {}))
        SendTileToPool(view);
    // Counts the tiles of each column, so that each starts one offset below the one before: with
    // an offset of 1, at 1, 2, 3 and so on. Their order in the list is thus their order in the
    // queue.
    std::array<float, Columns> stacked{};
    std::vector<Routine> moves;
    for (const auto& [tile, cell] : addedTiles) {
        const Ref<TileView> view = TakeView();
        // Dressed before it is put in its cell, since the line glow there takes the tile's colour.
        co_yield Dress(view, tile);
        PutInCell(*view, cell);
        // Columns past the end of the list start without delay.
        const float delay = cell.X < std::ssize(Settings.ColumnDelay) ? Settings.ColumnDelay[cell.X] : 0;
        moves.push_back(MoveTile(*view,
                                 BelowTheBoard(cell.X, Settings.BoardSpawnOffset * ++stacked.at(cell.X)),
                                 Settings.BoardSpawnSpeed, delay, true));
    }
    co_yield WaitForAll(moves);
}

Routine GridView::MoveAndCreateTiles(std::vector<TileMove> movedTiles, std::vector<TileMove> addedTiles,
                                     bool swap, float cascadeSpeedModifier) {
    std::vector<Routine> moves;
    for (const auto& [tile, cell] : movedTiles) {
        TileView* const view = FindView(tile->Uid());
        if (!view) continue;
        PutInCell(*view, cell);
        // The cascade modifier speeds up falls, not swaps, and a swap doesn't bounce either.
        const float speed = swap ? Settings.SwapSpeed : Settings.CollapseSpeed * cascadeSpeedModifier;
        moves.push_back(MoveTile(*view, view->GetTransform()->LocalPosition(), speed, 0, !swap));
    }
    std::array<float, Columns> stacked{};
    for (const auto& [tile, cell] : addedTiles) {
        const Ref<TileView> view = TakeView();
        co_yield Dress(view, tile);
        // Spreads the new tiles out, at most one per frame.
        co_yield NextFrame;
        PutInCell(*view, cell);
        moves.push_back(MoveTile(*view, BelowTheBoard(cell.X, Settings.SpawnOffset * ++stacked.at(cell.X)),
                                 Settings.SpawnSpeed * cascadeSpeedModifier, 0, true));
    }
    co_yield WaitForAll(moves);
}

// `GridInput` slides only the transforms and leaves `Cell` alone, so moving each view to the place
// of its own cell undoes the swap.
Routine GridView::ResetSwapPositions(TileSwap swap) {
    std::vector<Routine> moves;
    for (const Vector2Int cell : {swap.FromCoord, swap.ToCoord}) {
        if (TileView* const view = (*this)[cell])
            moves.push_back(
                MoveTile(*view, view->GetTransform()->LocalPosition(), Settings.InvalidSwapSpeed, 0, false));
    }
    co_yield WaitForAll(moves);
}

Routine GridView::ActivateTile(const BaseTile& tile, Handler<> softCompleted, float speed) {
    TileView* const view = FindView(tile.Uid());
    // When this is empty, `softCompleted` isn't handed on to anybody.
    return view && !SkipAnims ? view->PlayActivateAnimation(std::move(softCompleted), speed) : nullptr;
}

Routine GridView::PlayActivateVfx(TilePtr tile, std::vector<Vector2Int> additionalCoordinates, float speed) {
    const TileView* const view = FindView(tile->Uid());
    const TileType type = tile->SpecialTypeIndex();
    const auto sound = ActivationSound(type);
    if (!view || !sound) co_return;
    PlaySound(*sound);
    const auto effect = Settings.TileSet.SpecialVfx[static_cast<std::size_t>(type)];
    // The sound has been played by now, even if the type has no effect.
    if (!effect) co_return;
    const Color tint = Settings.TileSet.GetProjectileColor(tile->TypeIndex());
    co_yield effect->PlayAnimation({this, view->Cell, tint, speed, std::move(additionalCoordinates)});
    // Added after the effect's own routine has ended; 0 for types other than the three line gems.
    co_yield std::make_shared<WaitForSecondsEnumerator>(InitialTileDelay(Settings, type));
}

Routine GridView::RemoveTile(const BaseTile& tile, float speed) {
    // Happens at the call, not when the routine is stepped, and the reference keeps the view for
    // its clip.
    const Ref<TileView> view = Unregister(tile.Uid());
    return view ? DoRemoveTile(view, SkipAnims ? nullptr : view->PlayRemoveAnimation(speed)) : nullptr;
}

Routine GridView::DoRemoveTile(Ref<TileView> view, Routine clip) {
    if (clip) co_yield clip;
    SendTileToPool(view);
}

Routine GridView::ConvertTile(TilePtr tile, Vector2Int newCoord, float speed) {
    // The new tile may bear the same uid. Were the old view still registered, `Dress` would send
    // it to the pool before its convert clip could play.
    const Ref<TileView> old = Unregister(tile->Uid());
    if (!old) return nullptr;
    PlaySound(Sound::SpecialTileCreated);
    return DoConvertTile(old, std::move(tile), newCoord, SkipAnims ? std::nullopt : std::optional(speed));
}

Routine GridView::DoConvertTile(Ref<TileView> old, TilePtr tile, Vector2Int cell,
                                std::optional<float> clipSpeed) {
    const Ref<TileView> view = TakeView();
    co_yield Dress(view, tile);
    PutInCell(*view, cell);
    // It doesn't travel in, so it is set in place before its spawn clip.
    view->GetTransform()->SetLocalPosition(RestingPlace(cell));
    if (clipSpeed) {
        const Routine spawn = IsSpecialTile(*tile) ? view->PlaySpecialSpawnAnimation(*clipSpeed)
                                                   : view->PlayBoardSpawnAnimation();
        co_yield WaitForAll({old->PlayConvertAnimation(*clipSpeed), spawn});
    }
    // The old view is shown until both clips have ended.
    SendTileToPool(old);
}

Routine GridView::ReplaceTiles(std::vector<TilePtr> oldTiles, std::vector<TilePtr> newTiles) {
    std::vector<Routine> replacements;
    // Tiles beyond the shorter list are left alone.
    for (std::size_t i = 0; i < std::min(oldTiles.size(), newTiles.size()); ++i) {
        Ref<TileView> old = Unregister(oldTiles[i]->Uid());
        // If the old uid has no view, the one standing where the new tile belongs is replaced
        // instead.
        if (const TileView* const there = (*this)[newTiles[i]->Coordinates()]; !old && there && there->Tile())
            old = Unregister(there->Tile()->Uid());
        if (old) {
            // The new tile takes the old view's cell, whatever its own coordinates say.
            replacements.push_back(DoConvertTile(old, newTiles[i], old->Cell, 1));
        } else {
            HvLogger::LogWarning(fmt::format("Tile View with Id {} not found in the tileViews dictionary",
                                             oldTiles[i]->Uid()));
        }
    }
    co_yield WaitForAll(replacements);
}

Routine GridView::ResetTileVisuals(TilePtr tile, int uid) {
    // `uid` names the view to replace, which may differ from the new tile's uid. Without such a
    // view nothing is created.
    if (const Ref<TileView> old = Unregister(uid))
        co_yield DoConvertTile(old, tile, tile->Coordinates(), std::nullopt);
}

Routine GridView::ResetGridVisual(const TileGrid& grid) {
    std::vector<Routine> resets;
    for (const TilePtr& tile : grid.Tiles()) {
        if (tile) resets.push_back(ResetTileVisuals(tile, tile->Uid()));
    }
    return WaitForAll(resets);
}

Routine GridView::DoTileHint(const BaseTile& tile, Vector2Int fromCoord, Vector2Int toCoord) {
    TileView* const view = FindView(tile.Uid());
    if (!view) return nullptr;
    return fromCoord == toCoord ? view->PlayHintTapAnimation()
                                : view->PlayHintSwapAnimation(fromCoord, toCoord);
}

Routine GridView::PlayModifyGemOddWeightsAnimation() {
    TileView* const corner = (*this)[{0, 0}];
    // The corner tile stands for the whole board and plays the hint of a swap to the right.
    return corner && corner->Tile() ? corner->PlayHintSwapAnimation({0, 0}, {1, 0}) : nullptr;
}

BattleVfxInstance* GridView::PlayVfx(const Ref<BattleVfxInstance>& original, Vector2Int cell, float degrees,
                                     Color tint, float speed) {
    if (!original || !original->Clip) return nullptr;
    const Ref<BattleVfxInstance> vfx = _battleVfxPools.Get(*original, SpecialVfxRoot.Get());
    vfx->GetTransform()->SetPosition(GetPositionForCoordinates(cell));
    vfx->GetTransform()->SetLocalEulerAngles({0, 0, degrees});
    vfx->ApplySpriteColorOverride(tint);
    // Nobody has to step the routine for `onEnded` to run, so it can be dropped. The handler holds
    // the effect and pools it at the end, after which the returned pointer may belong to another
    // effect.
    std::ignore = vfx->PlayAnimation(false, speed, {this, [this, vfx] { _battleVfxPools.Pool(vfx); }});
    return vfx.Get();
}

void GridView::PlaySound(Sound sound) const {
    if (_sounds) _sounds->Play(sound);
}

TileView* GridView::TakeView() {
    TileView* const view = _tilePool.Get(*Settings.TileSet.Prefab, TileOrigin.Get());
    // Dressing may have to wait for a load, so the view is parked until it is moved or set in
    // place.
    view->GetTransform()->SetLocalPosition(GameConstants::PooledPosition);
    return view;
}

Routine GridView::Dress(Ref<TileView> view, TilePtr tile) {
    const ColorType color = tile->TypeIndex();
    std::shared_ptr<const TileVisualsObject> ofPhase;
    // Visuals of the phase go before those of the tile set, but the projectile colour comes from
    // the set in both cases.
    if (const auto found = _tempTilesVisuals.find({color, tile->SpecialTypeIndex()});
        found != _tempTilesVisuals.end()) {
        const auto load = found->second.Load();
        co_yield load;
        ofPhase = load->Payload();
    }
    const TileSet& set = Settings.TileSet;
    view->Dress(tile, ofPhase ? ofPhase->Visuals : set.GetVisuals(tile->SpecialTypeIndex(), color),
                set.GetProjectileColor(color));
    // Registers the view last, and pools one that was still there under this uid. A new uid yields
    // null, which the pool call ignores.
    SendTileToPool(std::exchange(_tileViews[tile->Uid()], view));
}

// A cell off the board throws at `at`, when `Cell` has already been changed.
void GridView::PutInCell(TileView& view, Vector2Int cell) {
    view.Cell = cell;
    _tileGridView.at(cell.X).at(cell.Y) = &view;
    // Row by row: cell (2, 1) has the index 2 + Columns. The glow takes the tile's colour but
    // keeps its own alpha.
    const auto index = static_cast<std::size_t>(cell.X + cell.Y * Columns);
    if (index < LineGlows.size() && view.Tile())
        LineGlows[index]->SetColor(Settings.TileSet.GetProjectileColor(view.Tile()->TypeIndex())
                                       .WithAlpha(LineGlows[index]->GetColor().A));
}

Ref<TileView> GridView::Unregister(int uid) {
    // Takes the entry out and hands its reference to the caller, who has to pool the view in the
    // end.
    const auto entry = _tileViews.extract(uid);
    return entry ? entry.mapped() : nullptr;
}

void GridView::SendTileToPool(const Ref<TileView>& view) {
    if (!view) return;
    view->Reset();
    _tilePool.Pool(view);
}

// The way ends at the view's `Cell`, so a tile that changes cells goes through `PutInCell` first.
Routine GridView::MoveTile(TileView& view, Vector3 from, float speed, float delay, bool bounce) {
    if (SkipAnims) return view.Move(from, RestingPlace(view.Cell), 0, 0, nullptr);
    return view.Move(from, RestingPlace(view.Cell), speed, delay, bounce ? &Settings.GemStopBounce : nullptr);
}

}  // namespace Havrel
