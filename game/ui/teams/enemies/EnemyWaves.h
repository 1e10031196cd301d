#pragma once

#include <functional>
#include <optional>

#include "game/ui/portraits/PlainPortraits.h"
#include "game/ui/widgets/carousels/CarouselDotController.h"

namespace Havrel {

class IBattleDataWrapper;
struct BattleEnemyData;

/// The enemies of a battle, one wave at a time and the strongest first, below their power. A portrait that is
/// held opens its tooltip.
class EnemyWaves final : public Component {
public:
    using Character = CharacterPortrait::Character;
    /// As strong as the mission or the battle says: one of the forms of `CreateRosterCharacter`.
    using MakeEnemy = std::function<Character(const BattleEnemyData&)>;

    static void Build(Builder<EnemyWaves>& ui);

    /// Begins with the first wave. The function is only called within this call.
    void Show(const IBattleDataWrapper& battle, std::string powerText, const MakeEnemy& makeEnemy);
    /// Nothing happens beyond the first or the last.
    void OnChangeWave(int direction);
    void Reset();

private:
    void ShowWave() const;
    void ShowCharacterTooltip(const Character& character) const;

    Wired<TextComponent> _waveIndexTextComponent;
    Wired<TextComponent> _enemyTeamPowerTextComponent;
    std::vector<Wired<CharacterPortraitPrebattleEnemy>> _portraits;
    Wired<GameObject> _waveNextButton;
    Wired<GameObject> _wavePreviousButton;
    Wired<RectTransform> _carouselDotsContainer;
    NotCloned<std::optional<CarouselDotController>> _carouselDotController;
    std::vector<std::vector<Character>> _waves;
    int _currentWaveIndex = 0;
};

}  // namespace Havrel
