#pragma once

#include <array>

#include "engine/math/AnimationCurve.h"
#include "game/features/battle-view/hud/panels/EnemyUi.h"
#include "models/battle/enemies/EnemyPosition.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// The panels of the enemies, each above the columns of the board that its enemy covers. It has to be as wide
/// as the board, and as high as the screen.
class EnemyTeamView final : public Component {
public:
    static constexpr float ColumnNumber = 7;
    /// The heights of the enemies' feet from the front row on, as shares of the screen.
    using RowHeights = std::array<float, 3>;

    Event<IEnemyModel*> EnemyFocusPressed;
    Event<IBattleCharacterModel*> CharacterInspected;
    Event<IBattleCharacterModel*> EnemySelected;

    void Setup(RowHeights rows, std::shared_ptr<const StatusEffectConfig> config);

    /// Equipment shares the panel of its owner, and an enemy that of whom it was before.
    EnemyUi* GetUiForModel(const IBattleCharacterModel* model) const;
    std::vector<Ref<EnemyUi>> GetAllUis() const;

    /// The panel is hidden at first.
    void CreateUi(IEnemyModel& model, const EnemyPosition& spawnPosition);
    void ReplaceUi(IEnemyModel& model, const IEnemyModel* toReplace, const EnemyPosition& spawnPosition);
    /// Follows the curve to its last key in that time.
    Routine UpdateUiPosition(IEnemyModel* model, EnemyPosition destination, AnimationCurve curve,
                             float seconds);
    void ToggleAllUI(bool visible) const;

    /// The panel is nobody's at once, and gone when it has faded.
    void DestroyUI(const IBattleCharacterModel& model);
    /// Ends when those of all parts have faded.
    Routine DestroyAllRaidBossUis();
    void UnlinkEquipementFromUI(const IBattleCharacterModel& equipment) { _uiMap.Remove(&equipment); }

private:
    struct Anchors {
        Vector2 Min;
        Vector2 Max;
    };

    Anchors AnchorsOf(const EnemyPosition& position, float yOffset) const;
    void SetUpEnemyUi(EnemyUi& ui, IEnemyModel& model, const EnemyPosition& position);
    Routine Remove(Ref<EnemyUi> ui);
    void OnEnemyFocusPressed(IEnemyModel* enemy) { EnemyFocusPressed(enemy); }
    void OnCharacterInspected(IBattleCharacterModel* enemy) { CharacterInspected(enemy); }
    void OnEnemySelected(IBattleCharacterModel* enemy) { EnemySelected(enemy); }

    RowHeights _rows{};
    std::shared_ptr<const StatusEffectConfig> _config;
    OrderedDictionary<const IBattleCharacterModel*, Ref<EnemyUi>> _uiMap;
};

}  // namespace Havrel
