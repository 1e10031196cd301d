#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "engine/text/Label.h"
#include "engine/ui/controls/Button.h"

namespace Ostrel {

struct DropdownOption {
    std::string Text;
    std::shared_ptr<const Sprite> Picture;
};

/// Shows one option: the chosen one, or a row of the list.
class DropdownItem : public Component {
public:
    Linked<Label> Text;
    Linked<Image> Picture;

    void Show(const DropdownOption& option) const;
};

/// One of several options, chosen from a list that a click opens.
class Dropdown : public Selectable {
public:
    Wired<DropdownItem> Caption;
    /// Active while the player chooses.
    Wired<GameObject> List;
    /// An inactive row within the list, on an object with a button. It is cloned for each option.
    Wired<DropdownItem> RowTemplate;
    ControlEvent<int> ValueChanged;

    const std::vector<DropdownOption>& Options() const noexcept { return _options; }
    /// Chooses the first without notice.
    void SetOptions(std::vector<DropdownOption> options);

    /// The index of the chosen option. One out of range becomes the nearest.
    int Value() const noexcept { return _value; }
    void SetValue(int index);
    void SetValueWithoutNotice(int index);

    void Open();
    void Close();

    void OnPointerClick(const PointerEvent& event) override;
    /// The back key closes the list.
    bool OnKey(Key key) override;
    void OnDisabled() override;

private:
    std::vector<DropdownOption> _options;
    NotCloned<std::vector<Ref<GameObject>>> _rows;
    int _value = 0;
};

}  // namespace Ostrel
