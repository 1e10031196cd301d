/*
 * Lays out and fills one entry of the odds list: the rarity's name, stars and percentage, with a
 * note on its featured characters below.
 */
#include "game/features/summons/odds/GachaOddsRarityListItem.h"

#include <fmt/format.h>

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/progress/StarTierComponent.h"
#include "models/summons/GachaOdds.h"

namespace Havrel {

void GachaOddsRarityListItem::Build(Builder<GachaOddsRarityListItem>& ui) {
    const auto line = ui.AsColumn().Gap(Space::None).Row();
    ui->_rarityText = line.Text().Width(220);
    const auto stars = line.Add<StarTierComponent>();
    stars->SetStarSize(IconSize::Tiny);
    ui->_starTierComponent = stars;
    line.Spacer();
    ui->_rarityOddsText = line.Number().Named("Percent").Tint(Theme::Accent);
    ui->_featuredDescription = ui.Note().Named("Featured").Tint(Theme::Good);
}

void GachaOddsRarityListItem::Initialize(const RarityOddsGroupInfo& group) const {
    _rarityText->SetLocalizationKey(group.Rarity);
    // The number is printed in fmt's default form without rounding here, so it must arrive ready
    // for display.
    _rarityOddsText->SetText(fmt::format("{}%", group.Percent));
    // The entry may come from a pool, so the stars of an earlier group are reset first.
    _starTierComponent->ResetState();
    _starTierComponent->ShowCharacterStars(group.Stars);
    // Not each group has a featured chance. Returning here also keeps the code below from reading
    // a missing value.
    if (!group.FeaturedPercent) return _featuredDescription->Hide();
    _featuredDescription->SetVariable("Stars", group.Stars);
    _featuredDescription->SetVariable("Percent", *group.FeaturedPercent);
    _featuredDescription->SetLocalizationKey("IDS_CAP_CHAR_DROP_DESC");
}

}  // namespace Havrel
