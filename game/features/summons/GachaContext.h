#pragma once

#include "game/features/reveal/CharacterRevealContainer.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/summons/SummonService.h"

namespace Havrel {

class GachaController;
class NavigationManager;

/// The summons while the player is there. It leads from the banners through capsule, reveal and summary, and
/// back or into the next summon.
class GachaContext final : public Context {
public:
    /// With the banner to show first, if any.
    GachaContext(Context& home, std::string focusGachaId)
        : Context(home), _focusGachaId(std::move(focusGachaId)) {}

    static void Preload(NavigationManager& navigation);
    Routine LoadContext() override;

private:
    void OnContextDispose() override;

    void OnSummoned(GachaResults results);
    Routine StartOpeningSequence();
    void ShowNextCharacter();
    Routine StartSummarySequence();
    void OnLeaveRevealPressed();
    void OnLeaveSummaryPressed();
    void SummonAgain();
    void ClearResults();
    void Leave();

    const std::string _focusGachaId;
    GachaCharacterRevealContainer _characterRevealContainer;
    Ref<GachaController> _gachaController;
    GachaResults _results;
};

}  // namespace Havrel
