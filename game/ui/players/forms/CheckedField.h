#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "engine/ui/controls/InputField.h"
#include "game/ui/players/forms/WarningLine.h"

namespace Havrel {

/// A text field whose owner checks each change, may correct it, and may warn below it.
class CheckedField final : public Component {
public:
    static void Build(Builder<CheckedField>& ui);

    /// For one use of the form. Only what the player writes is told.
    void Initialize(std::string text, Handler<std::string> onChanged, Handler<> onSubmitted = {});

    InputField& Input() const { return *_input; }
    void SetText(std::string text) const { _input->SetTextWithoutNotice(std::move(text)); }
    /// Puts that in place of what the player has written, and says why.
    void Correct(std::string text, std::string_view warningKey) const;
    /// The same for a text without the characters that can't be used.
    void LeaveOut(std::string text) const;
    void ShowWarning(std::string_view key) const { _warning->Show(key); }
    /// When what he has written is in order.
    void HideWarning() const { _warning->HideOnceRead(); }

private:
    Wired<InputField> _input;
    Wired<WarningLine> _warning;
};

}  // namespace Havrel
