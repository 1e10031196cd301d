#include "game/ui/players/forms/WarningLine.h"

#include "engine/loop/Time.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void WarningLine::Build(Builder<WarningLine>& ui) {
    ui->_text = ui.AsText(TextRole::Paragraph).FontSize(32).Tint(Theme::Warning).Hidden();
}

void WarningLine::Show(std::string_view key) {
    _isReadAt = 0;
    if (!key.empty()) _text->SetLocalizationKey(key);
    GetGameObject()->SetActive(!key.empty());
}

void WarningLine::ShowCorrection(std::string_view key) {
    constexpr double secondsToRead = 4;
    Show(key);
    _isReadAt = Time::RealNow() + secondsToRead;
}

void WarningLine::HideOnceRead() {
    if (Time::HasCome(_isReadAt, Time::RealNow())) Show({});
}

}  // namespace Havrel
