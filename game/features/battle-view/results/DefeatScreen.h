#pragma once

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class BattleModel;
struct BattleEndResponse;

/// Why a battle was lost, and what the server suggests to do about it.
class DefeatScreen final : public Component {
public:
    static constexpr int MaxDefeatSuggestions = 2;

    static void Build(Builder<DefeatScreen>& ui);

    /// With the name of the feature to go to.
    NotCloned<Event<std::string>> ContextualButtonPressed;
    NotCloned<Event<>> ExitButtonPressed;

    void Init(const BattleModel& battle, const BattleEndResponse& response);

private:
    struct Suggestion {
        Wired<GameObject> Element;
        Wired<Image> Icon;
        Wired<TextComponent> Text;
        std::string NextContext{};
    };

    void SetRecommendedSection(const BattleEndResponse& response);
    void SetWinCondition(const BattleModel& battle) const;
    void OnSuggestionPressed(std::size_t index) { ContextualButtonPressed(_suggestions[index].NextContext); }
    void OnExitButtonPressed() { ExitButtonPressed(); }

    Wired<GameObject> _winConditionSection;
    Wired<TextComponent> _reasons;
    Wired<GameObject> _defeatSuggestionsSection;
    std::vector<Suggestion> _suggestions;
};

}  // namespace Havrel
