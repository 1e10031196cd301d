/*
 * Shows one featured character with figure, name, stars and a glow in its own colour. Initialize
 * fills the widgets that Build has wired and keeps the id, which a long press later uses to ask
 * the tooltip service for the character at maximum stats.
 */
#include "game/features/summons/banners/GachaItemCharacter.h"

#include "data/CharacterData.h"
#include "data/SpriteDataRef.h"
#include "game/features/summons/banners/GachaColorizedElement.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "game/ui/widgets/progress/StarTierComponent.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {

void GachaItemCharacter::Build(Builder<GachaItemCharacter>& ui) {
    const auto stage = ui.AsColumn().Width(260).Gap(Space::None).Overlay("Stage").Height(380);
    // Tagged so that SetColors finds it: first the card tints it for the banner, then Initialize
    // for the character.
    stage.Icon("light glow", 380).With<GachaColorizedElement>();
    ui->_figure = stage.Icon({}, 400);
    const auto plate = ui.Column("Plate").On(Surface::Pill).Gap(Space::None);
    ui->_characterName = plate.Number().FontSize(34).Centered();
    const auto stars = plate.Add<StarTierComponent>().AlignX(Align::Center);
    stars->SetStarSize(36);
    ui->_stars = stars;
    const auto touch = ui.With<InteractiveButton>();
    touch.Bind(touch->LongPressEvent, &GachaItemCharacter::OnLongPressed);
}

void GachaItemCharacter::Initialize(const CharacterData& character) {
    // Kept as a string of its own, since the press comes later and the reference may be gone by
    // then.
    _characterUid = OrEmpty(character.Uid);
    _figure->ShowWithImage(SpriteBundledRef(character.CharacterSprite));
    _characterName->SetLocalizationKey(character.NameKey);
    _stars->ShowCharacterStars(character.Rarity);
    GachaColorizedElement::SetColors(*GetGameObject(), GetEquivalentColor(character.Color));
}

void GachaItemCharacter::OnLongPressed() {
    // Without a tooltip service the press does nothing.
    if (const auto tooltips = RootServices::TryGet<ITooltipService>())
        StartCoroutine(tooltips->ShowCharacterTooltipMaxStats(_characterUid));
}

}  // namespace Havrel
