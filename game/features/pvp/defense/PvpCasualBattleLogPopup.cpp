/*
 * Fetches the defence log from the server and lists it in a popup. On show the handler gives the
 * fetch to the view's waiting widget, with AwaitLogs as the callback, so that calling it starts a
 * new fetch. A fetch that succeeds loads the gamer ids, fills the rows and marks the logs as seen,
 * while one that fails returns false and leaves the rows alone.
 */
#include "game/features/pvp/defense/PvpCasualBattleLogPopup.h"

#include "data/GetDefenseLogsRequest.h"
#include "data/GetDefenseLogsResponse.h"
#include "data/PvpDefenseLogsState.h"
#include "data/database/IDatabaseService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/pvp/matchmaking/PvpGamerIdUtil.h"
#include "game/services/social/SocialManager.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PvpCasualBattleLogPopupView::Build(Builder<PvpCasualBattleLogPopupView>& ui) {
    const auto dialog = ui.Dialog().Pad(Space::Medium, 48).Height(1500);
    dialog.Title("IDS_PVP_LOG_TITLE");
    ui->_waiting = dialog.Add<AwaitedContent>().Grow();
    const auto logs = dialog.Column("Logs").Grow();
    ui->_waiting->Content = logs;
    ui->_emptyContainer = logs.Paragraph("IDS_PVP_LOG_EMPTY_DESC").Named("Empty").ContentX(Align::Center);
    const auto list = logs.ScrollList();
    ui->_scroll = list;
    ui->_logs.Parent = list.Content();
    dialog.CloseCross().OnClick(&PvpCasualBattleLogPopupView::OnBackOut);
}

void PvpCasualBattleLogPopupView::Inject(IServiceProvider& services) { Fill(services, _database, _social); }

void PvpCasualBattleLogPopupView::FillLogs(const PvpDefenseLogModel& logs) {
    // Without this a second fill would add its rows to those of the first.
    _logs.Clear();
    // Walked from the back, so the model's last entry becomes the first row: A, B, C are listed as
    // C, B, A.
    for (auto log = logs.DefenseLogs.rbegin(); log != logs.DefenseLogs.rend(); ++log)
        _logs.Get().SetupBattleLogItem(*log, PvpGamerIdUtil::GetOpponentName(*_social, *log->AttackerProfile),
                                       *_database);
    _emptyContainer->SetActive(logs.DefenseLogs.empty());
    _scroll->SetVerticalPosition(1);
}

void PvpCasualBattleLogPopupHandler::OnShow() {
    AwaitLogs();
    PopupHandler::OnShow();
}

void PvpCasualBattleLogPopupHandler::AwaitLogs() {
    PopupView()->Waiting().Await(FetchLogs(), Bind<&PvpCasualBattleLogPopupHandler::AwaitLogs>(this));
}

Task<bool> PvpCasualBattleLogPopupHandler::FetchLogs() const {
    // Stays null if the request throws, the reply has no data or the data has no logs, so all
    // three end in the same false below.
    std::shared_ptr<const PvpDefenseLogsState> logs;
    try {
        const auto reply = co_await _pvp->GetBinding<ServerDispatcher>()->Send(GetDefenseLogsRequest());
        if (reply.Data) logs = reply.Data->DefenseLogs;
    } catch (const Exception&) {
        // The dispatcher has reported it.
    }
    if (!logs) co_return false;
    // Awaited before the rows are filled, because FillLogs looks up the opponents' names without
    // waiting.
    co_await PvpGamerIdUtil::GetGamerIds(*_pvp->GetBinding<SocialManager>(), *logs);
    PopupView()->FillLogs(
        PvpDefenseLogModel(*logs, *_pvp->GetBinding<RosterModel>(), _pvp->GetBinding<IDatabaseService>()));
    // Reached only once the rows are filled, so a failed fetch doesn't mark the logs as seen.
    _pvp->GetBinding<PvPService>()->SetDefenseLogsSeen();
    co_return true;
}

}  // namespace Havrel
