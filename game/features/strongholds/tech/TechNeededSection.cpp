/*
 * Lists strongholds in a scrolling row and reports the uid of the one that is pressed.
 */
#include "game/features/strongholds/tech/TechNeededSection.h"

namespace Havrel {

void TechNeededSection::Build(Builder<TechNeededSection>& ui) {
    ui.AsColumn().Gap(Space::Tiny).Note("IDS_PVP_SH_NEEDED_TITLE");
    ui->Scroll = ui.ScrollRow(300);
}

void TechNeededSection::Show(std::span<const Ref<const StrongholdModel>> strongholds) {
    InitVirtualCanvas();
    SetEntriesFromDatas(strongholds);
}

void TechNeededSection::InitializeEntry(const Ref<const StrongholdModel>& stronghold,
                                        StrongholdPortraitTech& entry, int) {
    // Reset first, so that what an earlier stronghold left on the entry is gone before Initialize
    // fills it, and the new content isn't reset.
    entry.ResetView();
    entry.Initialize(*stronghold);
    entry.ClickAction += {this, [this](const std::string& uid) { StrongholdPressedAction(uid); }};
}

}  // namespace Havrel
