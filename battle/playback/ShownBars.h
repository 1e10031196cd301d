#pragma once

#include <unordered_map>

#include "battle/playback/IFeedbackFacade.h"

namespace Havrel {

/// Stands before the facade and remembers what it was last told of bars, statuses, arrows and who is ready.
/// Actions that play side by side may overtake each other, and leave a bar at an older value, or a status
/// that is over.
class ShownBars final : public IFeedbackFacade {
public:
    explicit ShownBars(IFeedbackFacade& facade) noexcept : _facade(facade) {}

    void Register(std::shared_ptr<FeedbackBattleAction> action) override;

    /// Its bars are made now, with the values of its model.
    void Show(const IBattleCharacterModel& character);
    /// What brings them to the values of its model; mostly nothing.
    std::vector<Feedback> CorrectionsFor(IBattleCharacterModel& character) const;
    /// Whose columns have an arrow.
    const std::vector<IEnemyModel*>& EnemiesWithArrows() const noexcept { return _withArrows; }

private:
    struct Bars {
        int Health = 0;
        int Armor = 0;
        double Special = 0;
        /// For a power move.
        bool LooksReady = false;
        /// Those that have an icon.
        std::vector<std::shared_ptr<StatusEffect>> Statuses{};
    };

    Bars& BarsOf(const IBattleCharacterModel* body);

    void Note(const auto&) {}
    void Note(const ChangeHealthAndArmorAction& hit);
    void Note(const ChangeHealthAction& change);
    void Note(const UpdateHealthAction& update) { BarsOf(update.Target).Health = update.TargetValue; }
    void Note(const ChangeArmorAction& change) { BarsOf(change.Target).Armor = change.TargetValue; }
    void Note(const UpdateSpecialAction& update) { BarsOf(update.Target).Special = update.TargetValue; }
    void Note(const ChangeStatusEffectAction& change);
    void Note(const PostAbilityForCharacterAction& cast) { BarsOf(cast.Target).LooksReady = false; }
    void Note(const ShowAbilityReadyAction& ready);
    void Note(const SpawnEnemyAction& spawn);
    void Note(const ReplacePlayerCharacterWithAction& change) { Show(*change.CharacterTakingThePlace); }
    void Note(const UpdateGridArrowsAction& arrows) { _withArrows = arrows.Enemies; }

    IFeedbackFacade& _facade;
    std::unordered_map<const IBattleCharacterModel*, Bars> _shown;
    std::vector<IEnemyModel*> _withArrows;
};

}  // namespace Havrel
