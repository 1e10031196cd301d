#pragma once

#include <optional>
#include <span>

#include "engine/objects/Wired.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "game/shell/debug/cheats/CheatEvents.h"
#include "game/ui/widgets/builder/Node.h"

namespace Havrel {

/// Base of what stands on the cheats screen, and raises its events.
class CheatsPanel : public Component {
protected:
    /// A button that does nothing but raise an event.
    struct EventButton {
        const char* Caption;
        Event<> CheatEvents::*Raised;
    };

    /// A card with a heading.
    static Node::Box AddSection(const Node& parent, const char* title);
    static Builder<Button> AddButton(const Node& parent, const char* caption);
    /// In a grid, to which more may be added.
    static Node::Box AddButtons(const Node& parent, std::initializer_list<EventButton> buttons);

    static void SetOptions(Dropdown& dropdown, std::span<const std::string> texts);
    /// None when it has no options.
    static std::optional<std::string> Chosen(const Dropdown& dropdown);

    CheatEvents& Events() const;

private:
    void Raise(Event<> CheatEvents::*event) { (Events().*event)(); }
};

}  // namespace Havrel
