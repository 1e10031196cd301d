#include "game/ui/players/forms/CheckedField.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CheckedField::Build(Builder<CheckedField>& ui) {
    ui.AsColumn().Gap(Space::Tiny);
    ui->_input = ui.TextField("Input");
    ui->_warning = ui.Add<WarningLine>("Warning").ContentX(Align::Start);
}

void CheckedField::Initialize(std::string text, Handler<std::string> onChanged, Handler<> onSubmitted) {
    SetText(std::move(text));
    ShowWarning({});
    _input->ValueChanged.RemoveAllListeners();
    // By value: the owner may correct the text that the field has raised.
    _input->ValueChanged += [onChanged](std::string written) { onChanged(written); };
    _input->Submitted.RemoveAllListeners();
    _input->Submitted += [onSubmitted](const std::string&) { onSubmitted(); };
}

void CheckedField::Correct(std::string text, std::string_view warningKey) const {
    // Only when it differs: the caret would jump.
    if (text != _input->Text()) SetText(std::move(text));
    _warning->ShowCorrection(warningKey);
}

void CheckedField::LeaveOut(std::string text) const {
    _warning->ShowLeftOut(_input->Text(), text);
    SetText(std::move(text));
}

}  // namespace Havrel
