#pragma once

#include <vector>

#include "engine/objects/Wired.h"
#include "engine/ui/controls/Toggle.h"
#include "game/ui/widgets/builder/Node.h"

namespace Havrel {

/// A check box for each flag of an enumeration, between one for none and one for all.
class CheatsEnumFlagSelector final : public Component {
public:
    /// The names of the flags 1, 2, 4 and so on.
    static Builder<CheatsEnumFlagSelector> AddTo(const Node& parent,
                                                 std::initializer_list<const char*> flags);

    /// Only by the developer's hand.
    Event<int> OnValueChanged;

    int CurrentIntValue() const noexcept { return _value; }
    void SetValue(int value);

private:
    struct Option {
        Wired<Toggle> Box;
        int Value;
    };

    void ToggleValue(int value, bool set);

    std::vector<Option> _toggles;
    int _value = 0;
};

}  // namespace Havrel
