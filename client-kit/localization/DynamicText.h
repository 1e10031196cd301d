#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

/// Resolves the keys of a text, then its variables, and hands it to the `ILocalizable` on its object.
class DynamicText final : public Component {
public:
    /// Does nothing without a `LocalizationManager`. Changing the text or a variable doesn't render.
    void UpdateText() const;

    void SetVariable(std::string_view key, std::string value) { _variableData.Set(key, std::move(value)); }
    void RemoveVariable(std::string_view key) { _variableData.Remove(key); }
    /// The name in square brackets for one that isn't set.
    std::string GetVariableValue(std::string_view key) const;

    std::string Text;

private:
    void OnStarted() override { UpdateText(); }

    OrderedDictionary<std::string, std::string> _variableData;
};

}  // namespace Brannoc
