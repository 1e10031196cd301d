/*
 * Keeps an int of flags and a set of check boxes in step: ticking a box changes the value, and
 * SetValue redraws every box from it.
 */
#include "game/shell/debug/cheats/CheatsEnumFlagSelector.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

Builder<CheatsEnumFlagSelector> CheatsEnumFlagSelector::AddTo(const Node& parent,
                                                              std::initializer_list<const char*> flags) {
    const auto ui = parent.Add<CheatsEnumFlagSelector>().AsGrid(2);
    const auto add = [&](const char* name, int value) {
        ui->_toggles.push_back(
            {ui.CheckBox(name, name).OnChange(&CheatsEnumFlagSelector::ToggleValue, value), value});
    };
    add("None", 0);
    int flag = 1;
    for (const char* const name : flags)
        add(name, std::exchange(flag, flag * 2));
    // Three names take 1, 2 and 4 and leave flag at 8, so this box stands for 7.
    add("All", flag - 1);
    return ui;
}

void CheatsEnumFlagSelector::SetValue(int value) {
    _value = value;
    for (const Option& option : _toggles)
        option.Box->SetOnWithoutNotice(option.Value == 0 ? value == 0
                                                         : (value & option.Value) == option.Value);
}

void CheatsEnumFlagSelector::ToggleValue(int value, bool set) {
    // Ticking none gives 0. Unticking it clears no bits, so with the value 0 its box is ticked
    // again.
    SetValue(!set ? _value & ~value : value == 0 ? 0 : _value | value);
    OnValueChanged(_value);
}

}  // namespace Havrel
