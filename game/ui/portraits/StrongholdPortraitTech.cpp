/*
 * Shows one stronghold as a card. Build lays the card out and wires the tap, Initialize puts the
 * model's data on it, and a tap sends the uid that Initialize kept through ClickAction. ResetView
 * drops the listeners of ClickAction, so a card that is used again has to be reset before it gets
 * its new listener, not after.
 */
#include "game/ui/portraits/StrongholdPortraitTech.h"

#include "data/CharacterFactionData.h"
#include "data/GameObjectDataRef.h"
#include "data/SpriteDataRef.h"
#include "data/colors/ColorInfos.h"
#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

void StrongholdPortraitTech::Build(Builder<StrongholdPortraitTech>& ui) {
    BuildCard({ui, ui.Self()}, {220, 280},
              {.Name = true, .Level = true, .Power = true, .Stars = true, .Frame = false});
    ui->_levelBG->SetColor(Theme::Ink);
    ui->_faction = ui.Icon({}, IconSize::Small).Named("Faction").Pin(Align::End, Align::Start, {-6, -6});
    ui.OnClick(&StrongholdPortraitTech::OnClick);
}

void StrongholdPortraitTech::Initialize(const StrongholdModel& stronghold) {
    _strongholdUid = stronghold.Uid();
    LoadImage(GameObjectBundledRef(stronghold.RosterPortrait()), false, stronghold.Unlocked());
    _characterName->SetLocalizationKey(stronghold.NameKey());
    _powerText->SetText(stronghold.GetPowerRating());
    _stars->ShowWithActiveTiers(stronghold.StarRating(), GameConstants::MaxStrongholdStarRanks);
    Activate(_levelBG);
    _levelText->SetText(stronghold.Level());
    if (const auto& faction = stronghold.FactionData()) {
        _faction->ShowWithImage(SpriteBundledRef(faction->UiIconSprite));
        // The colour is optional within the faction, so a card can have the icon without a tint.
        if (faction->UiColor) Tint(GetOstrelColor(*faction->UiColor));
    }
}

void StrongholdPortraitTech::ResetView() {
    AbstractPortrait::ResetView();
    ClickAction.Clear();
}

}  // namespace Havrel
