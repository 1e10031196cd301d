#include "game/ui/players/forms/CheckedField.h"

#include "game/ui/players/forms/WarningLine.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CheckedField::Build(Builder<CheckedField>& ui) {
    ui.AsColumn().Gap(Space::Tiny);
    ui->_input = ui.TextField("Input");
    ui->_warning =
        ui.Paragraph().Named("Warning").FontSize(32).Tint(Theme::Warning).ContentX(Align::Start).Hidden();
}

void CheckedField::Initialize(std::string text, Handler<std::string> onChanged, Handler<> onSubmitted) {
    SetText(std::move(text));
    HideWarning();
    _input->ValueChanged.RemoveAllListeners();
    // By value: the owner may correct the text that the field has raised.
    _input->ValueChanged += [onChanged](std::string written) { onChanged(written); };
    _input->Submitted.RemoveAllListeners();
    _input->Submitted += [onSubmitted](const std::string&) { onSubmitted(); };
}

void CheckedField::ShowWarning(std::string_view key) const { SetWarning(*_warning, key); }

}  // namespace Havrel
