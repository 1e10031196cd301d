#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/tasks/Task.h"
#include "data/localization/PlayerText.h"
#include "game/services/social/common/ReportWindow.h"

namespace Havrel {

class Context;

struct ReportForm {
    std::string_view TitleKey = "IDS_SOCIAL_REPORT_PLAYER_TITLE";
    /// What is reported.
    PlayerText Summary;
    std::function<Task<ReportOutcome>(std::string category, std::string additionalInfo)> Send;
    /// Whether one report too many is confirmed like any other. If not, the form just stays.
    bool ConfirmsDropped = false;
};

/// The form stays open until the server has answered. The player isn't told whether it has taken the report.
void ShowReportPopup(Context& context, ReportForm form);

}  // namespace Havrel
