#pragma once

#include <unordered_map>

#include "battle/playback/IFeedbackFacade.h"

namespace Havrel {

/// Stands before the facade and remembers what bars and statuses were last told. Actions that play side by
/// side may overtake each other, and leave a bar at an older value, or a status that is over.
class ShownBars final : public IFeedbackFacade {
public:
    explicit ShownBars(IFeedbackFacade& facade) noexcept : _facade(facade) {}

    void Register(std::shared_ptr<FeedbackBattleAction> action) override;

    /// Its bars are made now, with the values of its model.
    void Show(const IBattleCharacterModel& character);
    /// What brings them to the values of its model; mostly nothing.
    std::vector<Feedback> CorrectionsFor(IBattleCharacterModel& character) const;

private:
    struct Bars {
        int Health = 0;
        int Armor = 0;
        double Special = 0;
        /// Those that have an icon.
        std::vector<std::shared_ptr<StatusEffect>> Statuses{};
    };

    IFeedbackFacade& _facade;
    std::unordered_map<const IBattleCharacterModel*, Bars> _shown;
};

}  // namespace Havrel
