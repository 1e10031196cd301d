/*
 * Puts three sections behind tabs and passes on what is chosen in the logger's filters. Build
 * makes the sections, OnCreated ties the selectors to the cheat events, and Initialize fills in
 * the data and the filters' present values. A tab is linked to its section only by position.
 */
#include "game/shell/debug/cheats/CheatsBattlePanel.h"

#include "data/database/IDatabaseService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/shell/debug/cheats/StoredSwitchToggle.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CheatsBattlePanel::Build(Builder<CheatsBattlePanel>& ui) {
    const auto tabs = ui.AsColumn().Grid(3);
    // These names have to keep the order of _panels below: "PvP" passes 1, which opens the second
    // entry.
    for (std::size_t index = 0; const char* const name : {"General", "PvP", "Logger"})
        AddButton(tabs, name).OnClick(&CheatsBattlePanel::ShowPanel, index++);

    const auto general = AddSection(ui, "Invincibility");
    StoredSwitchToggle::AddInvincibility(general);
    const auto pvp = ui.Add<CheatsBattlePvpPanel>();
    ui->PvpPanel = pvp;
    const auto logger = ui.ScrollList("Filters");
    ui->_contextSelector = CheatsEnumFlagSelector::AddTo(
        AddSection(logger, "When"), {"BeforeBattleStarts", "PlayersTurn", "PlayersTurnEnd", "EnemiesTurn",
                                     "EnemiesTurnEnd", "PhaseStart"});
    ui->_logTypeSelector = CheatsEnumFlagSelector::AddTo(
        AddSection(logger, "What"),
        {"Text", "Cascade", "Spawning", "Ability", "PhaseStart", "EnemyBasicAttack"});
    // All start hidden, so nothing shows until a tab is pressed. OnDisabled brings back the same
    // state.
    ui->_panels = {general.Hidden(), pvp.Hidden(), logger.Hidden()};
}

void CheatsBattlePanel::OnCreated() {
    // A selector knows only plain integers, so the flags get their enum type here, on the way out.
    _contextSelector->OnValueChanged += {
        this,
        [this](int flags) { Events().OnLoggerContextValueChanged(static_cast<BattleLoggerContext>(flags)); }};
    _logTypeSelector->OnValueChanged += {
        this,
        [this](int flags) { Events().OnLoggerLogTypeValueChanged(static_cast<BattleLoggerLogType>(flags)); }};
}

void CheatsBattlePanel::Initialize(Context& binder, int battleLoggerContextValue,
                                   int battleLoggerLogTypeValue) const {
    // The database service has to be bound in the context by now, as the result is dereferenced
    // unchecked.
    PvpPanel->Initialize(*binder.GetBinding<IDatabaseService>());
    _contextSelector->SetValue(battleLoggerContextValue);
    _logTypeSelector->SetValue(battleLoggerLogTypeValue);
}

void CheatsBattlePanel::ShowPanel(std::size_t index) {
    // One pass shows the chosen section and hides the others. With three sections, index 3 matches
    // none and hides them all.
    for (std::size_t panel = 0; panel < _panels.size(); ++panel)
        Activate(_panels[panel], panel == index);
}

}  // namespace Havrel
