/*
 * Supplies the layout pieces that the cheats panels share and the way their buttons reach the
 * events. A press looks up the screen's CheatEvents at that moment, through the parents, and
 * raises the given member on it.
 */
#include "game/shell/debug/cheats/CheatsPanel.h"

#include "game/shell/debug/cheats/CheatsView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

Node::Box CheatsPanel::AddSection(const Node& parent, const char* title) {
    const auto section = parent.Card(title).Gap(Space::Small);
    section.Heading(title).ContentX(Align::Start);
    return section;
}

Builder<Button> CheatsPanel::AddButton(const Node& parent, const char* caption) {
    return parent.SecondaryButton(caption, caption).Compact();
}

Node::Box CheatsPanel::AddButtons(const Node& parent, std::initializer_list<EventButton> buttons) {
    const auto grid = parent.Grid(2);
    for (const EventButton& button : buttons)
        AddButton(grid, button.Caption).OnClick(&CheatsPanel::Raise, button.Raised);
    return grid;
}

void CheatsPanel::SetOptions(Dropdown& dropdown, std::span<const std::string> texts) {
    std::vector<DropdownOption> options;
    // The options start with no picture; a caller that has one sets it later.
    for (const std::string& text : texts)
        options.push_back({text, nullptr});
    dropdown.SetOptions(std::move(options));
}

std::optional<std::string> CheatsPanel::Chosen(const Dropdown& dropdown) {
    // Value is an index, which points at nothing in an empty list.
    if (dropdown.Options().empty()) return std::nullopt;
    return dropdown.Options()[static_cast<std::size_t>(dropdown.Value())].Text;
}

// The nearest CheatsView wins, starting with the panel's own object. A panel outside any such view
// throws when it first needs the events.
CheatEvents& CheatsPanel::Events() const {
    // Also while the panel is hidden, as it is when it is filled.
    for (const Transform* above = GetTransform(); above; above = above->Parent()) {
        if (auto* const view = above->GetGameObject()->GetComponent<CheatsView>()) return view->Events;
    }
    throw InvalidOperationException("A cheats panel stands outside the cheats screen.");
}

}  // namespace Havrel
