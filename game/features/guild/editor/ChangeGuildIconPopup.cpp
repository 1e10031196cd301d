/*
 * Lets the player leaf through the guild crests in a popup and hands the chosen id to a callback.
 * ShowChangeGuildIconPopup has the handler created, which gives the view the crest to begin with;
 * the view's answer then goes through the handler to the callback.
 */
#include "game/features/guild/editor/ChangeGuildIconPopup.h"

#include <algorithm>

#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

class ChangeGuildIconPopupHandler final : public QuestionPopupHandler<ChangeGuildIconPopupView> {
public:
    ChangeGuildIconPopupHandler(std::int64_t previousIconId, Handler<int> onConfirm)
        : _previousIconId(previousIconId), _onConfirm(std::move(onConfirm)) {}

    bool CanBackOut() const override { return true; }

private:
    void Fill(ChangeGuildIconPopupView& view) override { view.Initialize(_previousIconId); }
    void OnAnswered(int iconId) override { _onConfirm(iconId); }

    const std::int64_t _previousIconId;
    const Handler<int> _onConfirm;
};

}  // namespace

void ChangeGuildIconPopupView::Build(Builder<ChangeGuildIconPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_GUILD_EDITGUILD_ICON_TITLE");
    const auto crests = dialog.Row().Centered().Gap(Space::Large);
    crests.IconButton("Previous", "chevron-left").OnClick(&ChangeGuildIconPopupView::Turn, -1);
    ui->_icon = crests.Add<GuildIcon>().Size(IconSize::Huge);
    crests.IconButton("Next", "chevron-right").OnClick(&ChangeGuildIconPopupView::Turn, 1);
    dialog.PrimaryButton("Confirm", "IDS_GLOBAL_OK_BTN").OnClick(&ChangeGuildIconPopupView::OnConfirm);
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void ChangeGuildIconPopupView::Initialize(std::int64_t iconId) {
    // The range is checked before the id is narrowed to int, so a large one can't turn into some
    // other crest. An id outside the range starts at 0.
    _currentSelection = 0 <= iconId && iconId < GuildIcon::GetTotalCount() ? static_cast<int>(iconId) : 0;
    // Zero steps keep the selection and just show it.
    Turn(0);
}

void ChangeGuildIconPopupView::Turn(int steps) {
    // At least 1, or the remainder below would divide by zero.
    const int count = std::max(GuildIcon::GetTotalCount(), 1);
    // A remainder keeps the sign of its left side, so count is added first: with 10 crests, one
    // step back from 0 gives (0 - 1 + 10) % 10 = 9.
    _currentSelection = (_currentSelection + steps + count) % count;
    _icon->Show(_currentSelection);
}

std::shared_ptr<IPopupHandler> ShowChangeGuildIconPopup(NavigationManager& navigation,
                                                        std::int64_t previousIconId, Handler<int> onConfirm) {
    return navigation.ShowPopup<ChangeGuildIconPopupHandler>(nullptr, previousIconId, std::move(onConfirm))
        .Handler;
}

}  // namespace Havrel
