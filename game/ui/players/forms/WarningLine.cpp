/*
 * Shows one warning at a time, and keeps a correction up for some seconds although the player
 * writes on. Each way of showing goes through Show, which forgets the reading time and the
 * characters named so far; the callers set theirs again afterwards.
 */
#include "game/ui/players/forms/WarningLine.h"

#include <algorithm>

#include "data/localization/PlayerText.h"
#include "engine/loop/Time.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/text/Text.h"

namespace Havrel {

void WarningLine::Build(Builder<WarningLine>& ui) {
    ui->_text = ui.AsText(TextRole::Paragraph).FontSize(32).Tint(Theme::Warning).Hidden();
}

void WarningLine::Show(std::string_view key) {
    _isReadAt = 0;
    _leftOut.clear();
    if (!key.empty()) _text->SetLocalizationKey(key);
    GetGameObject()->SetActive(!key.empty());
}

void WarningLine::ShowCorrection(std::string_view key) {
    // He may look up only when he has finished his sentence.
    constexpr double secondsToRead = 10;
    // Has to come first, as it resets the time that is set next. A correction shown at 100 seconds
    // stays until 110.
    Show(key);
    _isReadAt = Time::RealNow() + secondsToRead;
}

void WarningLine::ShowLeftOut(std::string_view written, std::string_view kept) {
    // Starts from what the line names already, so earlier characters stay listed. From "a#b#",
    // with "ab" kept, it adds "#" once.
    std::string leftOut = _leftOut;
    for (std::size_t size = 0; !written.empty(); written.remove_prefix(size)) {
        // At least one byte, or the loop would never end on a size of 0.
        size = std::max<std::size_t>(FirstCharacterSize(written), 1);
        const std::string_view character = written.substr(0, size);
        if (!IsBlank(character) && kept.find(character) == kept.npos &&
            leftOut.find(character) == leftOut.npos)
            leftOut.append(" ").append(character);
    }
    ShowCorrection("IDS_GLOBAL_NAME_FORBIDDEN_DESC");
    if (leftOut.empty()) return;
    _leftOut = leftOut;
    _text->SetLocalizedText("loc:IDS_GLOBAL_NAME_FORBIDDEN_DESC loc:IDS_GLOBAL_NAME_LEFT_OUT_DESC" +
                            PlayerText(leftOut).Markup());
}

void WarningLine::HideOnceRead() {
    if (Time::HasCome(_isReadAt, Time::RealNow())) Show({});
}

}  // namespace Havrel
