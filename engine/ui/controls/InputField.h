#pragma once

#include <string>
#include <utility>

#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "engine/text/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/ControlEvent.h"
#include "engine/ui/controls/Selectable.h"

namespace Ostrel {

enum class KeyboardStatus { Visible, Done, Canceled, LostFocus };

/// A line of text that the player writes. Tags in it are shown as they are.
class InputField : public Selectable, public IDragHandler {
public:
    Wired<Label> TextLabel;
    /// A child of the label, anchored to its pivot. Active while the field has the focus.
    Linked<RectTransform> Caret;
    /// Likewise, and active while something is selected.
    Linked<RectTransform> Selection;
    /// Active while there is no text.
    Linked<GameObject> Placeholder;
    /// In UTF-16 units, like all lengths of texts; 0 for none. Code isn't held to it.
    int CharacterLimit = 0;

    /// Raised at once by each change, whoever makes it.
    ControlEvent<std::string> ValueChanged;
    /// By the enter key.
    ControlEvent<std::string> Submitted;
    /// Whenever it loses the focus.
    ControlEvent<std::string> EditEnded;
    ControlEvent<> Focused;

    const std::string& Text() const noexcept { return _text; }
    void SetText(std::string text);
    void SetTextWithoutNotice(std::string text);

    bool IsFocused() const noexcept { return _status == KeyboardStatus::Visible; }
    void Focus() { Select(); }
    void Unfocus() { EndEdit(KeyboardStatus::LostFocus); }
    /// How the last editing ended, unless it goes on.
    KeyboardStatus Keyboard() const noexcept { return _status; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnPointerDown(const PointerEvent& event) override;
    bool WantsDrag(const PointerEvent& event) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnTyped(std::string_view text) override;
    bool OnKey(Key key) override;

private:
    /// From the first selected byte to behind the last.
    std::pair<std::size_t, std::size_t> Selected() const noexcept { return std::minmax(_anchor, _caret); }
    std::string_view SelectedText() const noexcept;
    void Replace(std::pair<std::size_t, std::size_t> range, std::string_view text);
    void MoveCaret(std::size_t to, bool selects = false);
    std::size_t ByteAt(Vector2 screenPoint) const;
    std::size_t BeforeCaret() const noexcept;
    std::size_t AfterCaret() const noexcept;
    void EndEdit(KeyboardStatus status);
    void FocusNext() const;
    void ShowText();
    void ShowCaret() const;

    std::string _text;
    // In bytes. What lies between them is selected.
    std::size_t _caret = 0;
    std::size_t _anchor = 0;
    KeyboardStatus _status = KeyboardStatus::LostFocus;
};

}  // namespace Ostrel
