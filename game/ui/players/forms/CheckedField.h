#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "engine/ui/controls/InputField.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A text field whose owner checks each change, may correct it, and may warn below it.
class CheckedField final : public Component {
public:
    static void Build(Builder<CheckedField>& ui);

    /// For one use of the form. Only what the player writes is told.
    void Initialize(std::string text, Handler<std::string> onChanged, Handler<> onSubmitted = {});

    InputField& Input() const { return *_input; }
    void SetText(std::string text) const { _input->SetTextWithoutNotice(std::move(text)); }
    /// An empty key hides it.
    void ShowWarning(std::string_view key) const;
    void HideWarning() const { ShowWarning({}); }

private:
    Wired<InputField> _input;
    Wired<TextComponent> _warning;
};

}  // namespace Havrel
