/*
 * Keeps team pages and carousel dots in step, with the same index for both. They are added when
 * more are needed and then only switched on or off. A page turn reported by the scrollable is
 * passed on and moves the dot, while a selection from code scrolls and sets the dot itself.
 * Character events of all pages come out as events of this component.
 */
#include "game/ui/teams/pages/PlayerTeamsUi.h"

#include <fmt/core.h>

#include "engine/objects/Instantiate.h"
#include "engine/ui/layout/Layout.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

void PlayerTeamsUi::Build(Builder<PlayerTeamsUi>& ui) {
    const auto pages = ui.AsColumn().Gap(0).Add<UiScrollable>("Pages").Height(290);
    ui->_scrollable = pages;
    ui->_teams.push_back(pages.Add<PlayerTeamUi>("Team0"));
    const auto dots = ui.Row("Dots").Centered().Gap(Space::Small);
    ui->_carouselDotsContainer = dots;
    ui->_dots.push_back(dots.Add<CarouselDot>());
}

void PlayerTeamsUi::OnCreated() {
    _scrollable->OnSelectedIndexChange += Bind<&PlayerTeamsUi::OnSelectedTeamIndexChanged>(this);
    // The first page comes from `Build`, and `ShowPages` listens only to pages it makes. Together
    // they subscribe to each page once.
    Listen(Page(0));
}

void PlayerTeamsUi::Listen(PlayerTeamUi& page) {
    page.CharacterInspected += {this, [this](const Character& character) { CharacterInspected(character); }};
    page.CharacterGroupBonusPressed += {this, [this](const Character& character, int count) {
                                            CharacterGroupBonusPressed(character, count);
                                        }};
}

void PlayerTeamsUi::ShowPages(int count) {
    // One page stays even for a count of 0.
    _pageCount = std::max(count, 1);
    while (std::ssize(_teams) < _pageCount) {
        PlayerTeamUi* const page = Instantiate(TemplateOf<PlayerTeamUi>(), _scrollable->Content.Get());
        page->GetGameObject()->SetName(fmt::format("Team{}", _teams.size()));
        Listen(*page);
        _teams.emplace_back(page);
        _dots.emplace_back(Instantiate(TemplateOf<CarouselDot>(), _carouselDotsContainer->GetTransform()));
    }
    // Runs over all pages ever made. After 3 pages, a count of 2 hides the third; a later 3 shows
    // it again with its old content.
    for (int index = 0; index < std::ssize(_teams); ++index) {
        Activate(_teams[index], index < _pageCount);
        Activate(_dots[index], index < _pageCount);
    }
    _scrollable->UpdateElementCount();
    SetSelectedCarouselDot(_scrollable->SelectedIndex());
}

void PlayerTeamsUi::SetSelectedTeamIndex(int teamIndex) {
    // The pages must have their places before one can be scrolled to.
    Layout::UpdateCanvases();
    _scrollable->SnapToIndex(teamIndex, true);
    // Set directly, so the dot doesn't depend on the snap raising a change event.
    SetSelectedCarouselDot(teamIndex);
}

void PlayerTeamsUi::SetScrollEnabled(bool scrollEnabled) {
    _scrollable->SetCanScroll(scrollEnabled);
    // The container's active state is also what `IsScrollEnabled` reads, so hiding the dots
    // elsewhere would change that answer.
    _carouselDotsContainer->SetActive(scrollEnabled);
}

void PlayerTeamsUi::OnSelectedTeamIndexChanged(int teamIndex) {
    OnTeamIndexChanged(teamIndex);
    SetSelectedCarouselDot(teamIndex);
}

void PlayerTeamsUi::SetSelectedCarouselDot(int teamIndex) const {
    // The index is compared before it is raised. One beyond the last dot leaves them all unlit.
    for (int index = 0; const auto& dot : _dots)
        dot->SetActiveState(index++ == teamIndex);
}

}  // namespace Havrel
