/*
 * Puts the sector's global number into the localised title. No offset is added here, so a global
 * number of 12 appears as "12".
 */
#include "game/features/campaign/overlay/ChapterTitle.h"

#include "data/localization/LocalizationUtil.h"
#include "models/campaign/SectorModel.h"

namespace Havrel {

std::string ChapterTitle(const SectorModel& sector) {
    return LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize("IDS_LW_CHAPTER_TITLE"),
                                                     "chapterNumber",
                                                     std::to_string(sector.GlobalSectorNumber()));
}

}  // namespace Havrel
