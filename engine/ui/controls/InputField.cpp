#include "engine/ui/controls/InputField.h"

#include "engine/ui/input/Input.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

bool ContinuesCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

std::size_t EndOfCharacter(std::string_view text, std::size_t start) {
    std::size_t end = std::min(start + 1, text.size());
    while (end < text.size() && ContinuesCharacter(text[end]))
        ++end;
    return end;
}

}  // namespace

void InputField::SetText(std::string text) {
    if (text == _text) return;
    SetTextWithoutNotice(std::move(text));
    ValueChanged(std::string(_text));
}

void InputField::SetTextWithoutNotice(std::string text) {
    _text = std::move(text);
    _caret = _text.size();
    ShowText();
}

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    ShowText();
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    _status = IsFocused() ? KeyboardStatus::LostFocus : _status;
}

void InputField::OnSelect() {
    Selectable::OnSelect();
    if (!CanBeUsed()) return Input::Select(nullptr);
    _status = KeyboardStatus::Visible;
    _caret = _text.size();
    ShowText();
    Focused();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    Unfocus();
}

void InputField::EndEdit(KeyboardStatus status) {
    if (!IsFocused()) return;
    _status = status;
    if (Input::Selected() == GetGameObject()) Input::Select(nullptr);
    ShowText();
    if (status == KeyboardStatus::Done) Submitted(std::string(_text));
    EditEnded(std::string(_text));
}

void InputField::OnTyped(std::string_view text) {
    if (!IsFocused() || !CanBeUsed()) return;
    std::string taken;
    auto length = static_cast<int>(Utf16Length(_text));
    for (std::size_t start = 0, end = 0; start < text.size(); start = end) {
        end = EndOfCharacter(text, start);
        const std::string_view character = text.substr(start, end - start);
        if (static_cast<unsigned char>(character.front()) < ' ') continue;
        length += static_cast<int>(Utf16Length(character));
        if (CharacterLimit > 0 && length > CharacterLimit) break;
        taken += character;
    }
    Replace(_caret, _caret, taken);
}

bool InputField::OnKey(Key key) {
    if (!IsFocused() || !CanBeUsed()) return false;
    switch (key) {
        case Key::Back:
            EndEdit(KeyboardStatus::Canceled);
            break;
        case Key::Enter:
            EndEdit(KeyboardStatus::Done);
            break;
        case Key::Backspace:
            Replace(BeforeCaret(), _caret, {});
            break;
        case Key::Delete:
            Replace(_caret, AfterCaret(), {});
            break;
        case Key::Left:
            _caret = BeforeCaret();
            break;
        case Key::Right:
            _caret = AfterCaret();
            break;
        case Key::Home:
            _caret = 0;
            break;
        case Key::End:
            _caret = _text.size();
            break;
    }
    ShowText();
    return true;
}

void InputField::Replace(std::size_t from, std::size_t to, std::string_view text) {
    if (from == to && text.empty()) return;
    _text.replace(from, to - from, text);
    _caret = from + text.size();
    ShowText();
    ValueChanged(std::string(_text));
}

std::size_t InputField::BeforeCaret() const noexcept {
    std::size_t start = _caret > 0 ? _caret - 1 : 0;
    while (start > 0 && ContinuesCharacter(_text[start]))
        --start;
    return start;
}

std::size_t InputField::AfterCaret() const noexcept { return EndOfCharacter(_text, _caret); }

void InputField::ShowText() {
    if (Placeholder) Placeholder->SetActive(_text.empty() && !IsFocused());
    if (!TextLabel) return;
    TextLabel->SetRichText(false);
    TextLabel->SetText(_text);
    ShowCaret();
}

void InputField::ShowCaret() const {
    if (!Caret) return;
    Caret->GetGameObject()->SetActive(IsFocused());
    RectTransform& line = *TextLabel->GetRectTransform();
    const Vector2 place = IsFocused() ? TextLabel->CaretAt(_caret).Center() : line.LocalRect().Center();
    Caret->SetAnchoredPosition({place.X, 0});
    // A text that is too long slides out to the left.
    line.SetAnchoredPosition({std::min(line.LocalRect().XMax() - Caret->Size().X - place.X, 0.f), 0});
}

}  // namespace Ostrel
