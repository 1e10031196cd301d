#pragma once

#include <string>
#include <string_view>

#include "client-kit/navigation/PopupViewBase.h"
#include "data/localization/PlayerText.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "game/ui/widgets/basic/ButtonComponent.h"

namespace Havrel {

/// The one form for reports of a guild, a name or a message.
class ReportPopupView final : public PopupViewBase {
public:
    static constexpr int ReportReasonCount = 7;
    static constexpr int MaxInputSize = 400;

    static void Build(Builder<ReportPopupView>& ui);

    void Initialize(std::string_view titleKey, const PlayerText& summary, Handler<> onConfirm) const;

    /// As the moderation knows it.
    std::string Category() const;
    const std::string& AdditionalInfo() const { return _additionalInfoInput->Text(); }

private:
    Wired<TextComponent> _title;
    Wired<TextComponent> _summary;
    Wired<Dropdown> _reasonDropdown;
    Wired<InputField> _additionalInfoInput;
    Wired<ButtonComponent> _confirmButton;
};

}  // namespace Havrel
