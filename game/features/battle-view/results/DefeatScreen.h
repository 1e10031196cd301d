#pragma once

#include "game/ui/portraits/PlainPortraits.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"
#include "models/requirements/CharacterMatching.h"

namespace Havrel {

class BattleModel;
struct BattleEndResponse;

/// Why a battle was lost, and what the server suggests to do about it.
class DefeatScreen final : public Component {
public:
    static constexpr int MaxDefeatSuggestions = 2;
    static constexpr int MaxProposals = 5;

    static void Build(Builder<DefeatScreen>& ui);

    /// With the name of the feature to go to.
    Event<std::string> ContextualButtonPressed;
    Event<> ExitButtonPressed;
    Event<> ReplayButtonPressed;

    /// It proposes the first of the characters, if there are any, for the next try.
    void Init(const BattleModel& battle, const BattleEndResponse& response, const CharacterList& proposals,
              bool canTryAgain);

private:
    struct Suggestion {
        Wired<GameObject> Element;
        Wired<Image> Icon;
        Wired<TextComponent> Text;
        std::string NextContext{};
    };

    void ShowRewards(const AmountsByUid& deltas, const IDatabaseService& database) const;
    void SetRecommendedSection(const BattleEndResponse& response);
    void SetWinCondition(const BattleModel& battle) const;
    void Propose(const CharacterList& characters) const;
    void OnSuggestionPressed(std::size_t index) { ContextualButtonPressed(_suggestions[index].NextContext); }

    Wired<GameObject> _winConditionSection;
    Wired<TextComponent> _reasons;
    Wired<GameObject> _defeatSuggestionsSection;
    std::vector<Suggestion> _suggestions;
    Wired<GameObject> _proposalsSection;
    std::vector<Linked<PortraitSmall>> _proposals;
    Wired<RewardsContentComponent> _rewards;
    Wired<GameObject> _replayButton;
    Wired<TextComponent> _replayButtonText;
};

}  // namespace Havrel
