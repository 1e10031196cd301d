#pragma once

#include "core/events/Event.h"
#include "engine/ui/controls/Button.h"
#include "game/features/summons/banners/GachaItemCharacter.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/ui/navigation/CdnImage.h"

namespace Havrel {

/// The card of a banner: its picture, its featured characters and what it guarantees.
class GachaItem final : public Component {
public:
    static void Build(Builder<GachaItem>& ui);

    /// With the banner's id.
    Event<std::string> OddsInfoButtonPressed;

    const GachaEvent& Banner() const noexcept { return *_banner; }

    void Initialize(GachaUtil::Banner banner, const IDatabaseService& database);
    void SetGuaranteedSummonText(const GachaState& state) const;
    void SetOddsButtonEnabled(bool isEnabled) const;

private:
    void OnClickBackground();

    Wired<CdnImage> _gachaImage;
    Wired<GameObject> _loadingSpinner;
    Wired<GameObject> _guarantee;
    Wired<TextComponent> _guaranteedSummonText;
    std::vector<Wired<GachaItemCharacter>> _characterList;
    Wired<Button> _oddsInfoButton;
    GachaUtil::Banner _banner;
};

}  // namespace Havrel
