#pragma once

#include <string>

#include "client-kit/navigation/NavigationView.h"
#include "game/features/reveal/GachaConversionStatus.h"
#include "game/ui/widgets/progress/StarReveal.h"

namespace Havrel {

/// The words and buttons over a character who is revealed.
class CharacterRevealView final : public NavigationView {
public:
    static void Build(Builder<CharacterRevealView>& ui);

    Wired<Button> SummonButton;

    Event<> SummonPressed;
    Event<> SkipRarityRevealTapped;
    Event<> NextCharacterTapped;
    /// The back key, where no tap would go on.
    Event<> BackPressed;
    Event<> GainFocus;
    Event<> StarAnimationFinished;

    /// For a pull. Only a single one has the price of another.
    void SetUp(const IDatabaseService& database, const GachaResultPayload& pull,
               const CharacterData& character, bool isMultiSummon, const std::string& resummonCost);
    void SetUp(const IDatabaseService& database, const CharacterData& character, bool isLastCharacter,
               bool isFtueActive);
    /// Who it is, once the rarity has been shown.
    void ShowDetails() const;
    void SetActiveSkipRarityRevealButton(bool isActive) const {
        _skipRarityRevealObject->SetActive(isActive);
    }

    bool CacheView() const override { return false; }
    void OnCreated() override;
    Routine OnGainFocus() override;
    void OnBackOut() override;

private:
    void SetUpCharacter(const IDatabaseService& database, const CharacterData& character) const;
    void OnSkipRarityRevealPressed();
    void OnStarAnimationFinished() { StarAnimationFinished(); }

    Wired<GameObject> _details;
    Wired<TextComponent> _characterName;
    Wired<StarReveal> _stars;
    Wired<GachaConversionStatus> _conversionStatus;
    Wired<GameObject> _skipRarityRevealObject;
    Wired<GameObject> _tapToContinueObject;
    Wired<TextComponent> _resummonCostText;
    Wired<ImageComponent> _factionIcon;
    Wired<ImageComponent> _groupIcon;
    Wired<Image> _colorizedCharacterColor;
};

}  // namespace Havrel
