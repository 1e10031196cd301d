#pragma once

#include <cstdint>

#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/texts/HvDynamicText.h"

namespace Havrel {

/// A label that is given keys and variables. Whatever writes a text also shows it.
class TextComponent : public HvDynamicText {
public:
    /// Takes the label of its node, else makes it one.
    static void Build(Builder<TextComponent>& ui);

    using HvDynamicText::SetText;
    void SetText(std::int64_t number) { SetText(std::to_string(number)); }
    void SetColor(Color color) const { _label->SetColor(color); }

    Label& GetLabel() const { return *_label; }

private:
    void Write(std::string_view text) override;

    Wired<Label> _label;
};

}  // namespace Havrel
