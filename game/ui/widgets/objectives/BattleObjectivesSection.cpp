/*
 * Shows the objective texts of a battle below a heading, as one paragraph with a line break
 * between them; if there are none, the label stays empty and `HasContent` returns false.
 */
#include "game/ui/widgets/objectives/BattleObjectivesSection.h"

#include <fmt/format.h>

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/objectives/BattleObjectiveTexts.h"

namespace Havrel {

void BattleObjectivesSection::Build(Builder<BattleObjectivesSection>& ui) {
    ui.AsColumn().Gap(Space::Tiny);
    ui.Heading("IDS_PRE_OBJ_TITLE").ContentX(Align::Center).Tint(Theme::Accent);
    ui->_lines = ui.Paragraph().Named("Lines");
}

void BattleObjectivesSection::Init(const IBattleDataWrapper& battle, const IDatabaseService& database) {
    _lines->SetText(fmt::to_string(fmt::join(BattleObjectiveTexts(battle, database), "\n")));
}

}  // namespace Havrel
