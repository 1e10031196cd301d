/*
 * Makes labels and decides how their text is filled in. The short methods at the end go through
 * NewText, which creates the element and has it styled and filled; SetSourceText sorts plain text
 * from text that needs a TextComponent.
 */
#include "game/ui/widgets/builder/Node.h"

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void Node::MakeText(TextRole role, std::string_view text) const {
    auto& label = Ensure<Label>();
    Theme::Style(label, role);
    label.IsHitTarget = false;
    SetSourceText(text);
}

void Node::SetSourceText(std::string_view text) const {
    const Builder label(*Box(*_rect).Get<Label>());
    // A key counts only at the very start: IDS_OK becomes loc:IDS_OK. Text with loc: or ${
    // anywhere in it goes to the TextComponent unchanged, and the rest straight to the label.
    const bool isKey = text.starts_with("IDS_");
    if (isKey || text.find("loc:") != std::string_view::npos || text.find("${") != std::string_view::npos) {
        label.Get<TextComponent>()->SetSourceText((isKey ? "loc:" : "") + std::string(text));
    } else {
        label->SetText(text);
    }
}

Builder<Label> Node::NewText(std::string name, TextRole role, std::string_view text) const {
    // IsCentred asks about this node, the parent, not about the new label.
    const bool isCentred = role == TextRole::Display || role == TextRole::Title || IsCentred();
    const Box node =
        NewElement(std::move(name)).AsText(role, text).ContentX(isCentred ? Align::Center : Align::Start);
    return {node, *node.Get<Label>()};
}

Builder<Label> Node::Display(std::string_view text) const {
    // The object gets the same name as one made by Title, so a search by name can't tell them
    // apart.
    return NewText("Title", TextRole::Display, text);
}
Builder<Label> Node::Title(std::string_view text) const { return NewText("Title", TextRole::Title, text); }
Builder<Label> Node::Heading(std::string_view text) const {
    return NewText("Heading", TextRole::Heading, text);
}
Builder<Label> Node::Paragraph(std::string_view text) const {
    return NewText("Paragraph", TextRole::Paragraph, text);
}
Builder<Label> Node::Text(std::string_view text) const { return NewText("Text", TextRole::Line, text); }
Builder<Label> Node::Note(std::string_view text) const { return NewText("Note", TextRole::Caption, text); }
Builder<Label> Node::Number(std::string_view text) const { return NewText("Number", TextRole::Number, text); }

}  // namespace Havrel
