#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/features/guild/screen/GuildErrorType.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/common/WebOutcome.h"
#include "game/ui/navigation/NavigationManager.h"
#include "runtime-kit/tasks/Delay.h"

namespace Havrel {

class IBottomBar;

/// What can lie over the guild's main panel. The last two are views of their own.
enum class GuildPanelType { Profile, Chat, Search, Editor, PlayerProfile };

/// The panels that are open, each with its state on the bottom bar, and the feature's plain popups.
class GuildNavigation final : public Trackable {
public:
    template <class Code>
    using Errors = std::initializer_list<std::pair<Code, GuildErrorType>>;

    explicit GuildNavigation(Ref<Context> context);

    /// The player has backed out of the last panel.
    Event<> BackOnMainPanel;

    const Ref<Context>& GetContext() const noexcept { return _context; }

    /// One that is open already is closed first. `onClosed` runs however it closes.
    void Open(GuildPanelType panel, Handler<> onClosed);
    /// Gives the view once it has entered; empty when it has been closed by then, or opened once more.
    template <AView TView>
    Task<Ref<TView>> OpenView(GuildPanelType panel);
    /// With all above it.
    void Close(GuildPanelType panel);
    void CloseAll();
    /// It closes with all panels.
    void Attach(const std::shared_ptr<IPopupHandler>& popup) { _popups.push_back(popup); }
    bool IsOpen(GuildPanelType panel) const;
    bool IsOnMainPanel() const noexcept { return _panels.empty(); }

    void ShowError(GuildErrorType error);
    /// Shows what the table has for the code, and tells whether that has been a success.
    template <class Code>
    bool Succeeded(std::optional<Code> code, Errors<Code> errors,
                   GuildErrorType noAnswer = GuildErrorType::Connectivity);
    bool Succeeded(WebOutcome outcome);
    /// The player may also back out.
    void Confirm(std::string_view titleKey, std::string text, Handler<> onAgree,
                 std::string_view buttonKey = "IDS_GLOBAL_OK_BTN");
    /// The same; cancelled when he backs out.
    Task<> Agreement(std::string_view titleKey, std::string_view textKey, std::string_view buttonKey);
    /// Tells which of the guild's renames this is.
    void ShowRenameConfirmation(int remainingTries, Handler<> onAgree);

private:
    struct OpenPanel {
        int Number;
        GuildPanelType Type;
        Handler<> OnClosed;
    };

    void CloseTop();
    void OnBackTapped();

    const Ref<Context> _context;
    const Ref<NavigationManager> _navigation;
    const Ref<IBottomBar> _bottomBar;
    std::vector<OpenPanel> _panels;
    std::vector<std::weak_ptr<IPopupHandler>> _popups;
    int _opened = 0;
};

template <AView TView>
Task<Ref<TView>> GuildNavigation::OpenView(GuildPanelType panel) {
    Open(panel, {this, [this] { _navigation->RemoveViewIfLoaded(ViewType::Of<TView>()); }});
    const int number = _panels.back().Number;
    const auto opening = _navigation->GoToView<TView>(_context);
    while (!opening->IsDone())
        co_await DelayOneFrame();
    if (std::ranges::count(_panels, number, &OpenPanel::Number) == 0) co_return nullptr;
    if (opening.View()) co_return opening.View();
    Close(panel);
    throw ContextException("Could not load " + ShortTypeName(typeid(TView)) + ".");
}

template <class Code>
bool GuildNavigation::Succeeded(std::optional<Code> code, Errors<Code> errors, GuildErrorType noAnswer) {
    if (code == Code::None) return true;
    GuildErrorType error = code ? GuildErrorType::Default : noAnswer;
    for (const auto& [reason, itsError] : errors) {
        if (reason == code) error = itsError;
    }
    ShowError(error);
    return false;
}

}  // namespace Havrel
