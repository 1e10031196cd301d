/*
 * Shows options as rows cloned from a template and keeps the index of the chosen one. Open()
 * clears any old rows and builds new ones; a click on a row closes the list, which destroys the
 * rows, and then hands the row's index to SetValue(). That raises ValueChanged only if the value
 * differs.
 */
#include "engine/ui/controls/Dropdown.h"

#include <algorithm>

#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

void DropdownItem::Show(const DropdownOption& option) const {
    if (Text) Text->SetText(option.Text);
    if (!Picture) return;
    Picture->SetSprite(option.Picture);
    Picture->GetGameObject()->SetActive(option.Picture != nullptr);
}

void Dropdown::SetOptions(std::vector<DropdownOption> options) {
    Close();
    _options = std::move(options);
    SetValueWithoutNotice(0);
}

void Dropdown::SetValue(int index) {
    const int former = _value;
    SetValueWithoutNotice(index);
    // Compared after clamping: with three options and 2 chosen, setting 7 raises nothing.
    if (_value != former) ValueChanged(_value);
}

void Dropdown::SetValueWithoutNotice(int index) {
    // Without options the upper bound is -1, which the outer max lifts to 0.
    _value = std::max(std::min(index, static_cast<int>(_options.size()) - 1), 0);
    Caption->Show(_options.empty() ? DropdownOption{} : _options[static_cast<std::size_t>(_value)]);
}

void Dropdown::Open() {
    Close();
    for (int index = 0; const DropdownOption& option : _options) {
        DropdownItem* const row = Instantiate(RowTemplate.Get(), RowTemplate->GetTransform()->Parent());
        row->SetName(option.Text);
        row->Show(option);
        // `chosen` is a copy of the index made for this row, so later rows don't change it.
        row->GetGameObject()->GetComponent<Button>()->Clicked += {this, [this, chosen = index++] {
                                                                      Close();
                                                                      SetValue(chosen);
                                                                  }};
        row->GetGameObject()->SetActive(true);
        _rows.emplace_back(row->GetGameObject());
    }
    List->SetActive(true);
}

void Dropdown::Close() {
    if (List) List->SetActive(false);
    for (const auto& row : _rows)
        DestroyImmediate(row);
    _rows.clear();
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (CanBeUsed()) List->IsActiveSelf() ? Close() : Open();
}

bool Dropdown::OnKey(Key key) {
    if (key != Key::Back || !List->IsActiveSelf()) return false;
    Close();
    return true;
}

void Dropdown::OnDisabled() {
    Selectable::OnDisabled();
    // Only hides the list; the rows stay until Close() next runs, which Open() does first.
    if (List) List->SetActive(false);
}

}  // namespace Ostrel
