/*
 * Builds and fills the dialog that shows a choice node's title, description and two side panels.
 * Build lays the widgets out, OnCreated ties both panels' select buttons to one handler, and
 * Initialize fills in the texts and panels before it starts the display of the rewards. A pressed
 * button leaves the view as FactionSelected, so starting the mission is up to whoever listens.
 */
#include "game/features/campaign/scanner/ChoiceNodeView.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/ui/SortingLayer.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

// A missing or empty key is logged and its widget hidden, so the dialog never shows a stale or
// blank line for it. Activate runs in both cases, which brings the widget back when a key is
// there.
void SetText(const Ref<TextComponent>& text, const std::optional<std::string>& key, std::string_view what) {
    if (OrEmpty(key).empty()) {
        HvLogger::LogHvError(fmt::format("No Choice Node {} is defined in the data", what));
    } else {
        text->SetLocalizationKey(*key);
    }
    Activate(text, !OrEmpty(key).empty());
}

}  // namespace

void ChoiceNodeView::Build(Builder<ChoiceNodeView>& ui) {
    const auto dialog = ui.Dialog(SortingLayer::Ui).Width(1032).Pad(32).Gap(Space::Medium);
    dialog.Tag().AlignX(Align::Center).Text("IDS_CHOICE_MISSION_TITLE");
    const auto title = dialog.Overlay("Heading");
    ui->_titleRarityVfx = title.Effect("Glow", Theme::Info.WithAlpha(0.45f));
    ui->_missionTextName = title.Title().Named("Title");
    // The glow is switched on by OnTitleDisplayed, which follows the quarter-second fade of the
    // title.
    title.Plays(Fade(0.25f).Then(&ChoiceNodeView::OnTitleDisplayed));
    ui->_missionDescription = dialog.Paragraph().Centered();

    const auto sides = dialog.Row("Sides").ContentX(Align::Stretch).ContentY(Align::Start).Gap(Space::Medium);
    const auto side = [&](const char* name, PseudoEnums::Faction faction) {
        const auto panel = sides.Add<ChoicePanel>(name);
        ChoicePanel::SetSide(panel, faction);
        return panel;
    };
    ui->_heroChoicePanel = side("Hero", PseudoEnums::Faction::Hero);
    ui->_villainChoicePanel = side("Villain", PseudoEnums::Faction::Villain);
}

void ChoiceNodeView::Inject(IServiceProvider& services) { Fill(services, _bottomBar); }

void ChoiceNodeView::OnCreated() {
    _heroChoicePanel->SelectButtonPressed += Bind<&ChoiceNodeView::OnChoiceSelected>(this);
    _villainChoicePanel->SelectButtonPressed += Bind<&ChoiceNodeView::OnChoiceSelected>(this);
}

void ChoiceNodeView::Initialize(const ChoiceNodeModel& model, MissionDifficulty difficulty) {
    SetText(_missionTextName, model.Data()->LocalizationKey, "Title");
    SetText(_missionDescription, model.Data()->LocalizedDescription, "Description");
    // The panels get their reward tiles here, so this has to come before the coroutine that
    // showcases them.
    SetupForChoiceSelect(model, difficulty);
    StartCoroutine(DoShowRewards());
}

Routine ChoiceNodeView::DoShowRewards() const {
    constexpr float DelayBetweenRewards = 0.05f;
    co_yield _heroChoicePanel->ShowRewards(DelayBetweenRewards);
    co_yield _villainChoicePanel->ShowRewards(DelayBetweenRewards);
}

void ChoiceNodeView::SetupForChoiceSelect(const ChoiceNodeModel& model, MissionDifficulty difficulty) const {
    constexpr int MostSides = 3;
    const std::string& name = OrEmpty(model.Data()->FriendlyName);
    const int index = model.CurrentMissionIndex();
    for (int position = 0; const auto& [factionUid, missions] : model.Data()->MissionsByFaction) {
        // The position grows before empty factions are skipped, so these count towards the limit
        // too. Positions 0 to 2 pass; a fourth entry ends the loop with a warning, and the panels
        // filled by then stay as they are.
        if (position++ == MostSides)
            return HvLogger::LogHvWarning(name + " has more faction choices than there are choice panels.");
        if (factionUid.empty()) continue;
        // One index serves every faction. With two missions, 0 and 1 pass, while -1 or 2 is logged
        // and leaves out just that faction.
        if (index < 0 || index >= std::ssize(*missions)) {
            HvLogger::LogHvError(
                fmt::format("{} has no mission {} for faction {}.", name, index, factionUid));
            continue;
        }
        // Whatever is not Hero goes to the villain panel, which is told the actual faction and
        // reports that one when it is pressed.
        const auto faction = PseudoEnumConverter::Convert<PseudoEnums::Faction>(factionUid);
        (faction == PseudoEnums::Faction::Hero ? _heroChoicePanel : _villainChoicePanel)
            ->Initialize(faction, *(*missions)[index], difficulty);
    }
}

void ChoiceNodeView::OnBackOut() { _bottomBar->OnBackTapped(); }

}  // namespace Havrel
