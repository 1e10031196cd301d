#pragma once

#include <cstdint>
#include <vector>

#include "data/localization/PlayerText.h"
#include "game/ui/players/profile/PlayerPortraitView.h"
#include "game/ui/teams/pages/PlayerTeamsUi.h"

namespace Havrel {

struct PlayerProfileTitleData;

/// What the player's own profile and that of another have in common: who he is, and his saved teams.
class ProfileView final : public Component {
public:
    /// Null for an empty slot.
    using Team = std::vector<PlayerTeamsUi::Character>;

    /// A column of two cards. The row "Identity" takes further buttons.
    static void Build(Builder<ProfileView>& ui);

    PlayerPortraitView& Portrait() const { return *_portraitView; }
    void SetGamerId(const PlayerText& alias, const PlayerText& tag) const;
    /// Null for none.
    void SetTitleDisplay(const PlayerProfileTitleData* title) const;
    void SetReputation(std::int64_t amount) const { _heroReputationText->SetText(amount); }

    /// Name, power and synergies follow the page that is turned to, and a long press explains a member.
    void SetPlayerTeams(std::vector<Team> teams, int selectedIndex);
    int SelectedTeamIndex() const noexcept { return _currentTeamIndex; }

    void OnCreated() override;

private:
    void OnTeamIndexChanged(int index);
    void OnCharacterInspected(const PlayerTeamsUi::Character& character);

    Wired<PlayerPortraitView> _portraitView;
    Wired<TextComponent> _gamerId;
    Wired<TextComponent> _titleText;
    Wired<TextComponent> _heroReputationText;
    Wired<GameObject> _teamsCard;
    Wired<PlayerTeamsUi> _playerTeams;
    Wired<TextComponent> _playerTeamName;
    Wired<TextComponent> _playerTeamPower;
    NotCloned<std::vector<Team>> _teams;
    int _currentTeamIndex = 0;
};

}  // namespace Havrel
