#pragma once

#include <string>
#include <string_view>

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Says below a field what is wrong with what the player writes there. It takes no room while all is well.
class WarningLine final : public Component {
public:
    static void Build(Builder<WarningLine>& ui);

    /// An empty key hides it.
    void Show(std::string_view key);
    /// Says why something has gone from the text.
    void ShowCorrection(std::string_view key);
    /// The same for characters that can't be used, which it names.
    void ShowLeftOut(std::string_view written, std::string_view kept);
    /// When the player writes on. He has some seconds to read why his text was corrected.
    void HideOnceRead();

private:
    Wired<TextComponent> _text;
    double _isReadAt = 0;
    /// What the line names while it shows.
    std::string _leftOut;
};

}  // namespace Havrel
