#pragma once

#include "game/ui/teams/pages/PlayerTeamUi.h"
#include "game/ui/widgets/carousels/CarouselDot.h"
#include "game/ui/widgets/carousels/UiScrollable.h"

namespace Havrel {

/// The saved teams side by side, "Team0" and so on, with a dot for each. It begins with one page.
class PlayerTeamsUi final : public Component {
public:
    using Character = PlayerTeamUi::Character;

    static void Build(Builder<PlayerTeamsUi>& ui);

    /// Only when the player has turned the page.
    Event<int> OnTeamIndexChanged;
    // Of all pages
    Event<Character> CharacterInspected;
    Event<Character, int> CharacterGroupBonusPressed;

    /// Pages that are new have yet to be set up.
    void ShowPages(int count);
    int PageCount() const noexcept { return _pageCount; }
    PlayerTeamUi& Page(int teamIndex) const { return *_teams.at(teamIndex); }
    /// At once.
    void SetSelectedTeamIndex(int teamIndex);

    /// The dots go with it.
    void SetScrollEnabled(bool scrollEnabled);
    bool IsScrollEnabled() const { return _carouselDotsContainer->IsActiveSelf(); }

    void OnCreated() override;

private:
    void OnSelectedTeamIndexChanged(int teamIndex);
    void SetSelectedCarouselDot(int teamIndex) const;
    void Listen(PlayerTeamUi& page);

    std::vector<Wired<PlayerTeamUi>> _teams;
    std::vector<Wired<CarouselDot>> _dots;
    Wired<UiScrollable> _scrollable;
    Wired<GameObject> _carouselDotsContainer;
    int _pageCount = 1;
};

}  // namespace Havrel
