/*
 * Keeps the open panels as a stack, beside a matching stack of states in the bottom bar. Open
 * pushes onto both. Close pops both, while a tap on back pops only the panels, because the bar has
 * already popped its own. Each panel's handler runs after it has left the stack. The rest shows
 * errors and questions as popups.
 */
#include "game/features/guild/screen/GuildNavigation.h"

#include <algorithm>

#include "data/localization/LocalizationUtil.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/Text.h"

namespace Havrel {

GuildNavigation::GuildNavigation(Ref<Context> context)
    : _context(std::move(context)),
      _navigation(_context->GetBinding<NavigationManager>()),
      _bottomBar(_context->GetBinding<IBottomBar>()) {}

void GuildNavigation::Open(GuildPanelType panel, Handler<> onClosed) {
    // Keeps each type in the stack at most once. With Editor below PlayerProfile, opening Editor
    // again closes both and then pushes a new Editor.
    Close(panel);
    // The count only grows, so two openings of the same type can be told apart.
    _panels.push_back({++_opened, panel, std::move(onClosed)});
    const bool isView = panel == GuildPanelType::Editor || panel == GuildPanelType::PlayerProfile;
    _bottomBar->SetBottomBarState(
        {.Layout = isView ? ButtonLayout::SimpleCloseLayout : ButtonLayout::CloseButton,
         .BackAction = Bind<&GuildNavigation::OnBackTapped>(this)});
}

void GuildNavigation::Close(GuildPanelType panel) {
    // Panels above the wanted one go first, from the top down. A type that isn't open changes
    // nothing.
    while (IsOpen(panel)) {
        _bottomBar->PopBottomBarState(true);
        CloseTop();
    }
}

void GuildNavigation::CloseAll() {
    // The first panel lies at the bottom, so closing its type takes everything above it along.
    if (!_panels.empty()) Close(_panels.front().Type);
    // The list is emptied before the popups close, so closing one can't disturb the loop. Popups
    // that are already gone are skipped.
    for (const auto& attached : std::exchange(_popups, {})) {
        if (const auto popup = attached.lock()) popup->Close();
    }
}

bool GuildNavigation::IsOpen(GuildPanelType panel) const {
    return std::ranges::count(_panels, panel, &OpenPanel::Type) > 0;
}

void GuildNavigation::CloseTop() {
    // Needs an open panel. The handler is taken out and the panel removed before it runs, so it
    // sees the stack without its own panel and may open another.
    const Handler<> onClosed = std::move(_panels.back().OnClosed);
    _panels.pop_back();
    onClosed();
}

void GuildNavigation::OnBackTapped() {
    if (_panels.empty()) return;
    CloseTop();  // the bar has dropped its state by itself
    // Looked at again, because the handler may have opened something. Only this way back raises
    // the event; Close and CloseAll leave the next step to their caller.
    if (_panels.empty()) BackOnMainPanel();
}

void GuildNavigation::ShowError(GuildErrorType error) {
    const auto social = _context->GetBinding<SocialManager>();
    if (error == GuildErrorType::OutOfSync)
        return Forget(social->GetManager<GuildManager>().ShowRefreshPopup());
    social->Services.Navigation().ShowConfirmationPopup({.TitleLocalizationKey = "IDS_BOOT_ERROR_TITLE",
                                                         .MessageLocalizationKey = MessageKeyOf(error),
                                                         .ShowClose = true});
}

bool GuildNavigation::Succeeded(WebOutcome outcome) {
    // A refusal is taken as a sign that the client's picture is stale and leads to a refresh;
    // other failures get the general message. The player has been told by the time this returns
    // false, so callers can just stop.
    if (outcome != WebOutcome::Done)
        ShowError(outcome == WebOutcome::Refused ? GuildErrorType::OutOfSync : GuildErrorType::Default);
    return outcome == WebOutcome::Done;
}

void GuildNavigation::Confirm(std::string_view titleKey, std::string text, Handler<> onAgree,
                              std::string_view buttonKey) {
    _context->GetBinding<ISocialNavigation>()->ShowConfirmationPopup({.TitleLocalizationKey = titleKey,
                                                                      .MessageText = std::move(text),
                                                                      .ButtonLocalizationKey = buttonKey,
                                                                      .ConfirmCallback = std::move(onAgree),
                                                                      .ShowClose = true});
}

Task<> GuildNavigation::Agreement(std::string_view titleKey, std::string_view textKey,
                                  std::string_view buttonKey) {
    // Completed by the confirm button alone, so code that awaits it goes on only after a yes. The
    // handler keeps its own copy, as it runs after this function has returned.
    const TaskCompletionSource<> agreed;
    Confirm(
        titleKey, LocalizationUtil::Localize(textKey), [agreed] { agreed.SetResult(); }, buttonKey);
    return agreed.Task();
}

void GuildNavigation::ShowRenameConfirmation(int remainingTries, Handler<> onAgree) {
    constexpr int allowedRenames = 3;
    // Counts the rename about to happen: 3 tries left makes it number 1, and 1 left makes it
    // number 3. More tries than allowed, such as 5, would give -1 and are raised to 1.
    const int number = std::max(allowedRenames - remainingTries + 1, 1);
    const std::string text = LocalizationUtil::Localize("IDS_GUILD_EDITGUILD_POP_RENAME_CONFIRM_DESC");
    Confirm("IDS_GUILD_EDITGUILD_POP_RENAME_CONFIRM_TITLE", ReplaceAll(text, "{0}", std::to_string(number)),
            std::move(onAgree));
}

}  // namespace Havrel
