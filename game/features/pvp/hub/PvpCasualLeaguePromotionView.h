#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

struct PvpLeagueData;

/// Celebrates a league that has been reached, over the hub.
class PvpCasualLeaguePromotionView final : public Component {
public:
    /// Hidden.
    static void Build(Builder<PvpCasualLeaguePromotionView>& ui);

    void Show(const PvpLeagueData& league, int tier) const;
    /// False when it wasn't shown.
    bool Close() const;

private:
    void OnContinueButtonPressed() const { Close(); }

    Wired<ImageComponent> _newLeagueIcon;
    Wired<TextComponent> _newLeagueName;
    Wired<TextComponent> _newLeagueTierLabel;
};

}  // namespace Havrel
