#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "client-kit/components/UIComponent.h"
#include "support/collections/OrderedDictionary.h"
#include "support/text/Numbers.h"

namespace Havrel {

/// Keeps a source text with "loc:KEY" marks and "${Name}" variables, and shows what that comes to. Keys that
/// arrive with a localised text or with a variable's value are expanded in turn.
class HvDynamicText : public UIComponent {
public:
    // These render. An empty text leaves what is shown.
    void SetLocalizationKey(std::string_view key) { SetLocalizedText("loc:" + std::string(key)); }
    void SetLocalizedText(std::string text);
    void UpdateLocalizedText();
    void ResetState() override { UpdateLocalizedText(); }

    // These don't.
    void SetSourceText(std::string text) { _text = std::move(text); }
    void SetVariable(std::string name, std::string value) {
        _variableData.Set(std::move(name), std::move(value));
    }
    void SetVariable(std::string name, std::integral auto value) {
        SetVariable(std::move(name), std::to_string(value));
    }
    void SetVariable(std::string name, std::floating_point auto value) {
        SetVariable(std::move(name), ToText(value));
    }
    template <class Pairs>
    void SetVariables(const Pairs& pairs) {
        for (const auto& [name, value] : pairs)
            SetVariable(std::string(name), value);
    }
    void RemoveVariable(std::string_view name) { _variableData.Remove(name); }

    /// The placeholder itself for one that isn't set.
    std::string GetVariableValue(std::string_view name) const;

    /// Shows a text as it is, until the next rendering.
    void SetText(std::string_view text);

    void OnCreated() override;
    void OnStarted() override;

private:
    virtual void Write(std::string_view text) = 0;

    OrderedDictionary<std::string, std::string> _variableData;
    std::string _text;
    bool _showsPlainText = false;
};

}  // namespace Havrel
