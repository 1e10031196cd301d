#pragma once

#include <optional>
#include <string>

#include "game/features/guild/rows/RoleBadges.h"
#include "game/services/social/players/PlayerInfo.h"
#include "game/ui/players/profile/PlayerPortraitView.h"
#include "game/ui/widgets/basic/ButtonComponent.h"

namespace Havrel {

/// A player in any list. It follows his record, whose parts may come later.
class PlayerEntry final : public Component {
public:
    struct Data {
        Ref<PlayerInfo> Player;
        /// Empty in a list without ranks.
        std::string Rank{};
        /// With the row.
        Handler<Ref<RectTransform>> OnTapped{};
        // For a request to join.
        Handler<> OnAccept{};
        Handler<> OnDecline{};
        // For a raid: they take the place of his power, and of all his points.
        std::optional<int> Damage{};
        std::optional<int> GuildPoints{};
    };

    static void Build(Builder<PlayerEntry>& ui);

    void Initialize(Data data);

private:
    void Refresh();
    void OnTapped() { _data.OnTapped(GetRectTransform()); }

    Wired<TextComponent> _rank;
    Wired<PlayerPortraitView> _portrait;
    Wired<TextComponent> _alias;
    Wired<RoleBadges> _role;
    Wired<TextComponent> _title;
    Wired<TextComponent> _power;
    Wired<GameObject> _scoreRow;
    Wired<TextComponent> _score;
    Wired<ButtonComponent> _acceptButton;
    Wired<ButtonComponent> _declineButton;
    NotCloned<Data> _data;
};

}  // namespace Havrel
