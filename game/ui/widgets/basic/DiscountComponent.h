#pragma once

#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

struct DiscountData;

/// The tag of a discount: its percentage, or its words.
class DiscountComponent : public UIComponent {
public:
    static void Build(Builder<DiscountComponent>& ui);

    using UIComponent::Show;
    /// Only writes the label.
    void Show(const DiscountData& discount) const;
    void ResetState() override { _text->ResetState(); }

private:
    Wired<TextComponent> _text;
};

}  // namespace Havrel
