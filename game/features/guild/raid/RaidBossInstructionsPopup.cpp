/*
 * Shows the raid's rules as three fixed lines, each with an icon, and a button to confirm. All
 * content is set in Build, so the handler passes no data on.
 */
#include "game/features/guild/raid/RaidBossInstructionsPopup.h"

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

// Fill has to be overridden but has nothing to do. The overrides can be private, as the base class
// calls them virtually.
class RaidBossInstructionsPopupHandler final : public QuestionPopupHandler<RaidBossInstructionsPopupView> {
    bool CanBackOut() const override { return true; }
    void Fill(RaidBossInstructionsPopupView&) override {}
};

}  // namespace

void RaidBossInstructionsPopupView::Build(Builder<RaidBossInstructionsPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_RAID_RULES_TITLE");
    // Only the first element names its type; the compiler deduces it from there and converts the
    // other two.
    for (const auto& [icon, key] : {std::pair("flash", "IDS_RAID_RULES_ENERGY_DESC"),
                                    {"sword", "IDS_RAID_RULES_DAMAGE_DESC"},
                                    {"trophy", "IDS_RAID_RULES_REWARDS_DESC"}}) {
        const auto rule = dialog.Row().Gap(Space::Medium);
        rule.Icon(icon).Tint(Theme::Accent);
        rule.Paragraph(key).Grow().ContentX(Align::Start);
    }
    dialog.PrimaryButton("Confirm", "IDS_GLOBAL_OK_BTN").OnClick(&QuestionPopupView::Answer, 0);
}

void ShowRaidBossInstructionsPopup(NavigationManager& navigation) {
    navigation.ShowPopup<RaidBossInstructionsPopupHandler>(nullptr);
}

}  // namespace Havrel
