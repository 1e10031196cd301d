#include "game/features/pvp/defense/PvpCasualBattleLogPopup.h"

#include "data/database/IDatabaseService.h"
#include "game/services/pvp/matchmaking/PvpGamerIdUtil.h"
#include "game/services/social/SocialManager.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PvpCasualBattleLogPopupView::Build(Builder<PvpCasualBattleLogPopupView>& ui) {
    const auto dialog = ui.Dialog().Pad(Space::Medium, 48).Height(1500);
    dialog.Title("IDS_PVP_LOG_TITLE");
    ui->_emptyContainer = dialog.Paragraph("IDS_PVP_LOG_EMPTY_DESC").Named("Empty");
    const auto list = dialog.ScrollList();
    ui->_scroll = list;
    ui->_logs.Parent = list.Content();
    dialog.CloseCross().OnClick(&PvpCasualBattleLogPopupView::OnBackOut);
}

void PvpCasualBattleLogPopupView::Inject(IServiceProvider& services) { Fill(services, _database, _social); }

void PvpCasualBattleLogPopupView::FillLogs(const PvpDefenseLogModel& logs) {
    _logs.Clear();
    for (auto log = logs.DefenseLogs.rbegin(); log != logs.DefenseLogs.rend(); ++log)
        _logs.Get().SetupBattleLogItem(*log, PvpGamerIdUtil::GetOpponentName(*_social, *log->AttackerProfile),
                                       *_database);
    _emptyContainer->SetActive(logs.DefenseLogs.empty());
    _scroll->SetVerticalPosition(1);
}

void PvpCasualBattleLogPopupHandler::OnShow() {
    PopupView()->FillLogs(*_logs);
    PopupHandler::OnShow();
}

}  // namespace Havrel
