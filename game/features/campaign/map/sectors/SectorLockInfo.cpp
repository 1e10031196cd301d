/*
 * Builds the lock badge shown over a closed sector and fills in its number and name.
 */
#include "game/features/campaign/map/sectors/SectorLockInfo.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void SectorLockInfo::Build(Builder<SectorLockInfo>& ui) {
    ui.AsColumn().Gap(Space::Tiny);
    ui.Icon("shape shield fill=#5A6399,#2A3160 border=#C5CDF0,#7078A8 icon=lock", 150).AlignX(Align::Center);
    const auto banner = ui.Pill().Gap(Space::Small).AlignX(Align::Center);
    ui->_sectorNumber = banner.Number().Tint(Theme::Accent);
    ui->_sectorName = banner.Text("IDS_HOME_COMINGSOON_TITLE");
}

// An empty key is ignored, so the label keeps the text from Build or the last name given.
void SectorLockInfo::SetSectorName(std::string_view key) const {
    if (!key.empty()) _sectorName->SetLocalizationKey(key);
}

// Numbers below 1 blank the label: 0 gives no text, 3 gives "3".
void SectorLockInfo::SetSectorNumber(int sectorNumber) const {
    _sectorNumber->SetText(sectorNumber < 1 ? std::string() : std::to_string(sectorNumber));
}

}  // namespace Havrel
