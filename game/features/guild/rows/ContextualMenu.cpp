/*
 * Builds one button per action once, then shows only those a row offers. Offer stores the options
 * and switches their buttons on, and a tap goes through Choose, which looks up the stored option
 * by type and runs it. Buttons, label keys and enum values share one order.
 */
#include "game/features/guild/rows/ContextualMenu.h"

#include <algorithm>

#include "core/errors/EnumName.h"
#include "engine/ui/layout/Layout.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

/// By `ContextualMenuButtonType`.
constexpr std::string_view LabelKeys[] = {
    "IDS_GUILD_CONTEXTUALMENU_SEEPROFILE_BTN", "IDS_GUILD_CONTEXTUALMENU_PROMOTE_BTN",
    "IDS_GUILD_CONTEXTUALMENU_DEMOTE_BTN",     "IDS_GUILD_CONTEXTUALMENU_TRANSFER_BTN",
    "IDS_GUILD_CONTEXTUALMENU_KICK_BTN",       "IDS_GUILD_CONTEXTUALMENU_REPORTPLAYER_BTN",
    "IDS_GUILD_CONTEXTUALMENU_MUTE_BTN",       "IDS_GUILD_CONTEXTUALMENU_UNMUTE_BTN"};

}  // namespace

void ContextualMenu::Build(Builder<ContextualMenu>& ui) {
    ui.AsOverlay();
    ui.TouchArea("Outside").OnClick(&ContextualMenu::Hide);
    const auto sheet =
        ui.Panel("Sheet").Width(560).Gap(Space::Small).Pin(Align::End, Align::Center, {-Space::Large, 0});
    ui->_sheet = sheet;
    for (std::size_t index = 0; index < std::size(LabelKeys); ++index) {
        const auto type = static_cast<ContextualMenuButtonType>(index);
        const std::string name(EnumName(type));
        const auto button = type == ContextualMenuButtonType::Kick
                                ? sheet.DangerButton(name, LabelKeys[index])
                                : sheet.SecondaryButton(name, LabelKeys[index]);
        // Pushed in enum order, because Offer uses the type as an index here: Kick is 4, so it
        // must be the fifth button.
        ui->_buttons.push_back(button.Compact().OnClick(&ContextualMenu::Choose, type));
    }
}

void ContextualMenu::Offer(const std::vector<ContextualMenuEntryData>& options, const RectTransform& row) {
    if (options.empty()) return;
    if (options.size() == 1) return options.front().Action();
    _options = options;
    for (const auto& button : _buttons)
        button->SetActive(false);
    for (const auto& option : options)
        _buttons[static_cast<std::size_t>(option.Type)]->SetActive(true);
    GetGameObject()->SetActive(true);
    SnapTo(row);
}

void ContextualMenu::Choose(ContextualMenuButtonType type) {
    // Only buttons of stored options are visible, so the search finds one; of two with the same
    // type, the first counts. The handler is copied because running it may lead to another Offer,
    // which replaces the options.
    const Handler<> action = std::ranges::find(_options, type, &ContextualMenuEntryData::Type)->Action;
    Hide();
    action();
}

void ContextualMenu::SnapTo(const RectTransform& row) const {
    Layout::RebuildNow(*_sheet);
    const RectTransform& area = *GetRectTransform();
    // The sheet hangs from the middle, so heights run both ways from 0. With an area of 2000, a
    // sheet of 600 and a bar of 200, reach is 500, and a row at 650 puts the sheet at 500. The
    // floor of 0 keeps the clamp's bounds in order when the sheet is too tall.
    const float reach = std::max(0.f, (area.Size().Y - _sheet->Size().Y) / 2 - Theme::BottomBarHeight);
    const float height = area.InverseTransformPoint(row.Position()).Y;
    _sheet->SetAnchoredPosition({_sheet->AnchoredPosition().X, std::clamp(height, -reach, reach)});
}

}  // namespace Havrel
