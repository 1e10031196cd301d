/*
 * Shows equipment as a card with picture, colour, name, tier and count, all taken from one info
 * record.
 */
#include "game/ui/portraits/EquipmentPortrait.h"

#include "core/errors/EnumName.h"
#include "data/GameObjectDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/pvp/PvpPortraits.h"

namespace Havrel {

void EquipmentPortrait::Build(Builder<EquipmentPortrait>& ui) {
    BuildCard({ui, ui.Self()}, {160, 200}, {.Name = true, .Level = true, .Frame = false});
    ui->_countLabel =
        ui.Find("Face").Number("x${Count}").Named("Count").FontSize(32).Pin(Align::End, Align::End);
}

void EquipmentPortrait::Initialize(const EquipmentPortraitInfo& info) const {
    // Equipment can't be recruited, so that state is ignored and the picture loads as if
    // recruited.
    LoadImage(GameObjectBundledRef(info.ImagePortrait), true, true);
    ChangeColor(EnumName(info.ColorType));
    ChangeLevelColor(EnumName(info.ColorType));
    Activate(_levelBG);
    _levelText->SetText(info.Tier);
    // The label's template is x${Count}, so 3 reads as x3 once the text is updated after the
    // variable.
    _countLabel->SetVariable("Count", info.NbEquipment);
    _countLabel->UpdateLocalizedText();
    _characterName->SetLocalizationKey(info.NameKey);
}

}  // namespace Havrel
