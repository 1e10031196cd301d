#pragma once

#include <array>
#include <map>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/components/IInjectableComponent.h"
#include "client-kit/sound/HvSoundController.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/ColorType.h"
#include "data/TileType.h"
#include "data/constants/GameConstants.h"
#include "data/presentation/sounds/Sound.h"
#include "engine/cameras/Camera.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/ui/RectTransform.h"
#include "game/features/battle-view/board/BattleVfxInstance.h"
#include "game/features/battle-view/board/GridSettings.h"
#include "game/features/battle-view/board/TileView.h"
#include "game/features/battle-view/pools/TemplatePools.h"
#include "match3/board/TileGrid.h"
#include "match3/board/TileMove.h"
#include "match3/board/TileSwap.h"
#include "match3/board/Vector2Int.h"
#include "match3/tiles/BaseTile.h"
#include "match3/tiles/TilePtr.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

/// The board on the screen. Cell (x, y) rests at (x, -y, 0) of the tile origin. A routine is empty when its
/// tile has no view.
class GridView final : public Component, public IInjectableComponent {
public:
    static constexpr int Columns = GameConstants::GridColumns;
    static constexpr int Rows = GameConstants::GridRows;
    /// Of a phase, by colour and type.
    using TileVisualOverrides = std::map<std::pair<ColorType, TileType>, BundledReference<TileVisualsObject>>;

    GridView() = default;
    GridView(const GridView&) = delete;

    // Set when the scene is built
    Ref<Transform> TileOrigin;
    Ref<Transform> SpecialVfxRoot;
    GridSettings Settings;
    /// Beneath the tiles, row by row.
    std::vector<Ref<SpriteRenderer>> LineGlows;
    bool SkipAnims = false;

    void Inject(IServiceProvider& services) override { Fill(services, _sounds); }
    void Initialize(const TileGrid& grid);
    void OnLateUpdate() override;
    void SetCamera(Camera* camera);
    Camera* GetCamera() const noexcept { return _camera.Get(); }
    /// The board's left and right edge, as shares of the screen's width.
    Vector2 ViewportExtents() const noexcept { return _viewportExtents; }
    /// Anchors a rectangle that lies directly in one that fills the screen so that it covers the board.
    void Cover(RectTransform& rect) const;

    static constexpr bool CoordinateIsValid(Vector2Int cell) noexcept {
        return cell.X >= 0 && cell.X < Columns && cell.Y >= 0 && cell.Y < Rows;
    }
    static constexpr Vector3 RestingPlace(Vector2Int cell) noexcept {
        return {static_cast<float>(cell.X), static_cast<float>(-cell.Y), 0};
    }
    Vector3 GetPositionForCoordinates(Vector2Int cell) const {
        return TileOrigin->TransformPoint(RestingPlace(cell));
    }
    /// May lie outside the board.
    Vector2Int GetCoordinatesForPosition(Vector3 position) const;
    /// The view that landed there last, or none.
    TileView* operator[](Vector2Int cell) const;
    TileView* FindView(int uid) const;
    std::size_t TileViewCount() const noexcept { return _tileViews.size(); }

    Routine PlayBoardSpawn(std::vector<TileMove> addedTiles);
    Routine MoveAndCreateTiles(std::vector<TileMove> movedTiles, std::vector<TileMove> addedTiles, bool swap,
                               float cascadeSpeedModifier);
    Routine ResetSwapPositions(TileSwap swap);
    Routine ActivateTile(const BaseTile& tile, Handler<> softCompleted, float speed);
    Routine PlayActivateVfx(TilePtr tile, std::vector<Vector2Int> additionalCoordinates, float speed);
    Routine RemoveTile(const BaseTile& tile, float speed);
    Routine ConvertTile(TilePtr tile, Vector2Int newCoord, float speed);
    Routine ReplaceTiles(std::vector<TilePtr> oldTiles, std::vector<TilePtr> newTiles);
    /// Gives the tile with that uid a fresh view, without any clip.
    Routine ResetTileVisuals(TilePtr tile, int uid);
    Routine ResetGridVisual(const TileGrid& grid);
    Routine DoTileHint(const BaseTile& tile, Vector2Int fromCoord, Vector2Int toCoord);
    /// Whether they are added or removed.
    Routine PlayModifyGemOddWeightsAnimation();

    void SetTempTileVisuals(TileVisualOverrides visuals) { _tempTilesVisuals = std::move(visuals); }
    const TileVisualOverrides& GetTempTileVisuals() const noexcept { return _tempTilesVisuals; }

    /// Plays a pooled effect at a cell, turned by so many degrees. None for a template without a clip.
    BattleVfxInstance* PlayVfx(const Ref<BattleVfxInstance>& original, Vector2Int cell, float degrees,
                               Color tint, float speed);
    void PlaySound(Sound sound) const;

private:
    TileView* TakeView();
    Routine Dress(Ref<TileView> view, TilePtr tile);
    void PutInCell(TileView& view, Vector2Int cell);
    Ref<TileView> Unregister(int uid);
    void SendTileToPool(const Ref<TileView>& view);
    Routine MoveTile(TileView& view, Vector3 from, float speed, float delay, bool bounce);
    Routine DoRemoveTile(Ref<TileView> view, Routine clip);
    Routine DoConvertTile(Ref<TileView> old, TilePtr tile, Vector2Int cell, std::optional<float> clipSpeed);

    std::unordered_map<int, Ref<TileView>> _tileViews;
    std::array<std::array<Ref<TileView>, Rows>, Columns> _tileGridView;
    TemplatePools<TileView> _tilePool;
    TemplatePools<BattleVfxInstance> _battleVfxPools;
    TileVisualOverrides _tempTilesVisuals;
    bool _isLit = false;
    Ref<HvSoundController> _sounds;
    Ref<Camera> _camera;
    Vector2 _viewportExtents;
};

}  // namespace Havrel
