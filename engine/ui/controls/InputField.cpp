/*
 * Turns typed text, keys and pointer positions into edits of one UTF-8 string, with a caret and an
 * anchor as byte offsets into it. Typing, erasing and cutting go through Replace, which sets both
 * offsets, refreshes the label and then raises ValueChanged; MoveCaret leaves the text alone.
 * Editing lasts from OnSelect, which makes the status Visible, to EndEdit, which gives it another;
 * OnTyped and OnKey do nothing outside that span.
 */
#include "engine/ui/controls/InputField.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/input/Input.h"
#include "engine/ui/input/InputDevice.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

// UTF-8 marks each byte after a character's first with the top bits 10: in é, stored as C3 A9, C3
// starts the character and A9 continues it.
bool ContinuesCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }

// Goes at least one byte on, so that loops advance, but at the end of the text it returns the
// size.
std::size_t EndOfCharacter(std::string_view text, std::size_t start) {
    std::size_t end = std::min(start + 1, text.size());
    while (end < text.size() && ContinuesCharacter(text[end]))
        ++end;
    return end;
}

// Without the cast, bytes from 0x80 up would be negative where char is signed, and accented
// letters would count as control characters.
bool IsControl(std::string_view character) { return static_cast<unsigned char>(character.front()) < ' '; }

/// Whether something that is pasted would have gone on in another line or column.
bool IsGap(std::string_view character) { return character == "\n" || character == "\r" || character == "\t"; }

}  // namespace

void InputField::SetText(std::string text) {
    if (text == _text) return;
    SetTextWithoutNotice(std::move(text));
    ValueChanged(std::string(_text));
}

void InputField::SetTextWithoutNotice(std::string text) {
    // Between the same characters as before, where the text is only corrected.
    const auto before = std::string_view(_text).substr(0, _caret),
               after = std::string_view(_text).substr(_caret);
    // The end is tried first: with the caret behind the 2 in 1234, the correction 1,234 still ends
    // with 34, so the caret lands at 5 - 2 = 3. A caret at the end stays at the end.
    const bool keepsEnd = text.ends_with(after);
    const std::size_t caret = keepsEnd                   ? text.size() - after.size()
                              : text.starts_with(before) ? before.size()
                                                         : text.size();
    // Both views point into the old text, so the caret has to be worked out before this
    // assignment.
    _text = std::move(text);
    _caret = _anchor = caret;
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

void InputField::OnLateUpdate() {
    // The label gets its room only now when the field has just been shown, or the screen has changed.
    if (IsFocused()) ShowCaret();
}

void InputField::OnSelect() {
    Selectable::OnSelect();
    if (!CanBeUsed()) return Input::Select(nullptr);
    _status = KeyboardStatus::Visible;
    _caret = _anchor = _text.size();
    ShowText();
    Focused();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    Unfocus();
}

void InputField::EndEdit(KeyboardStatus status) {
    if (!IsFocused()) return;
    // Set before the selection is dropped: should that lead back here through OnDeselect, the
    // guard above returns, and Done or Canceled isn't overwritten by LostFocus.
    _status = status;
    if (Input::Selected() == GetGameObject()) Input::Select(nullptr);
    ShowText();
    if (status == KeyboardStatus::Done) Submitted(std::string(_text));
    EditEnded(std::string(_text));
}

/// On the same screen, and after the last the first.
void InputField::FocusNext() const {
    auto fields = Canvas::Of(*GetTransform())->GetGameObject()->GetComponentsInChildren<InputField>();
    std::erase_if(fields, [](const InputField* field) { return !field->CanBeUsed(); });
    // This field must be usable itself, as OnKey has checked, or it would be missing from the list
    // and have no next.
    const auto next = std::next(std::ranges::find(fields, this));
    (next == fields.end() ? fields.front() : *next)->Focus();
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (IsFocused()) MoveCaret(ByteAt(event.Position));
}

bool InputField::WantsDrag(const PointerEvent& event) const {
    const Vector2 way = event.Position - event.PressPosition;
    return IsFocused() && !_text.empty() && std::abs(way.X) > std::abs(way.Y);
}

void InputField::OnBeginDrag(const PointerEvent& event) {
    // The selection starts where the pointer went down, not where the drag was recognised; OnDrag
    // then moves the caret alone.
    if (IsFocused()) MoveCaret(ByteAt(event.PressPosition));
}

void InputField::OnDrag(const PointerEvent& event) {
    if (IsFocused()) MoveCaret(ByteAt(event.Position), true);
}

void InputField::OnTyped(std::string_view text) {
    if (!IsFocused() || !CanBeUsed()) return;
    std::string taken;
    // The selection is about to be replaced, so it doesn't count towards the limit.
    auto length = static_cast<int>(Utf16Length(_text) - Utf16Length(SelectedText()));
    bool followsGap = false;
    for (std::size_t start = 0, end = 0; start < text.size(); start = end) {
        end = EndOfCharacter(text, start);
        std::string_view character = text.substr(start, end - start);
        if (IsControl(character)) {
            followsGap |= IsGap(character) && !taken.empty();
            continue;
        }
        // A run of gaps becomes one space, once something follows it. For a, newline, tab, b, the
        // gaps just set the flag; b then yields a space, and the unchanged start brings b round
        // again. Gaps at either end vanish.
        if (std::exchange(followsGap, false)) {
            character = " ";
            end = start;  // it comes next
        }
        length += static_cast<int>(Utf16Length(character));
        // Stops before the first character that doesn't fit whole: with 4 units present and a
        // limit of 5, an emoji of 2 units is left out.
        if (CharacterLimit > 0 && length > CharacterLimit) break;
        taken += character;
    }
    if (!taken.empty()) Replace(Selected(), taken);
}

bool InputField::OnKey(Key key) {
    if (!IsFocused() || !CanBeUsed()) return false;
    const bool hasSelection = _caret != _anchor;
    const auto [first, last] = Selected();
    switch (key) {
        case Key::Back:
            EndEdit(KeyboardStatus::Canceled);
            break;
        case Key::Enter:
            EndEdit(KeyboardStatus::Done);
            break;
        case Key::Tab:
            FocusNext();
            break;
        case Key::Backspace:
            // Without a selection, first and last both equal the caret, so this erases the
            // character before it. At the start of the text the range is empty, and Replace
            // returns without notice.
            Replace({hasSelection ? first : BeforeCaret(), last}, {});
            break;
        case Key::Delete:
            Replace({first, hasSelection ? last : AfterCaret()}, {});
            break;
        case Key::Left:
            MoveCaret(hasSelection ? first : BeforeCaret());
            break;
        case Key::Right:
            MoveCaret(hasSelection ? last : AfterCaret());
            break;
        case Key::Home:
        case Key::SelectHome:
            MoveCaret(0, key == Key::SelectHome);
            break;
        case Key::End:
        case Key::SelectEnd:
            MoveCaret(_text.size(), key == Key::SelectEnd);
            break;
        case Key::SelectLeft:
            MoveCaret(BeforeCaret(), true);
            break;
        case Key::SelectRight:
            MoveCaret(AfterCaret(), true);
            break;
        case Key::SelectAll:
            MoveCaret(0);
            MoveCaret(_text.size(), true);
            break;
        case Key::Copy:
        case Key::Cut:
            if (hasSelection) InputDevice::Copied()(std::string(SelectedText()));
            if (key == Key::Cut) Replace({first, last}, {});
            break;
    }
    return true;
}

std::string_view InputField::SelectedText() const noexcept {
    const auto [first, last] = Selected();
    return std::string_view(_text).substr(first, last - first);
}

void InputField::Replace(std::pair<std::size_t, std::size_t> range, std::string_view text) {
    const auto [from, to] = range;
    if (from == to && text.empty()) return;
    _text.replace(from, to - from, text);
    _caret = _anchor = from + text.size();
    ShowText();
    // Comes last, when text, offsets and label agree, so that a handler may correct the text at
    // once.
    ValueChanged(std::string(_text));
}

void InputField::MoveCaret(std::size_t to, bool selects) {
    _caret = to;
    if (!selects) _anchor = to;
    ShowCaret();
}

std::size_t InputField::ByteAt(Vector2 screenPoint) const {
    const auto point = TextLabel ? TextLabel->GetRectTransform()->ScreenToLocal(screenPoint) : std::nullopt;
    return point ? std::min(TextLabel->CaretIndexAt(*point), _text.size()) : _caret;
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
    if (!TextLabel) return;
    RectTransform& line = *TextLabel->GetRectTransform();
    const float middle = line.LocalRect().Center().X;
    const auto placeOf = [&](std::size_t byte) { return TextLabel->CaretAt(byte).Center().X; };
    // Without the focus, the middle of the label stands in for the caret, which lets the last step
    // bring a text that has slid out back to 0.
    const float caret = IsFocused() ? placeOf(_caret) : middle;
    if (Selection) {
        const bool isShown = IsFocused() && _caret != _anchor;
        const float anchor = isShown ? placeOf(_anchor) : caret;
        Selection->GetGameObject()->SetActive(isShown);
        Selection->SetAnchoredPosition({(anchor + caret) / 2, 0});
        Selection->SetSizeAlong(Axis::Horizontal, std::abs(anchor - caret));
    }
    // The slide below needs the caret's width. With the right edge at 100 and a caret 2 wide, a
    // caret at 150 moves the label to -52; one at 50 gives 48, which is cut to 0.
    if (!Caret) return;
    Caret->GetGameObject()->SetActive(IsFocused());
    Caret->SetAnchoredPosition({caret, 0});
    // A text that is too long slides out to the left.
    line.SetAnchoredPosition({std::min(line.LocalRect().XMax() - Caret->Size().X - caret, 0.f), 0});
}

}  // namespace Ostrel
