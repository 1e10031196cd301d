#pragma once

#include <memory>
#include <string>

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class BattleItemModel;

/// One of a team's slots for battle items, before the battle or in it.
class BattleItemButton : public Component {
public:
    static constexpr float Side = 112;

    static void Build(Builder<BattleItemButton>& ui);

    /// With the slot and its item, which may be null.
    Event<int, BattleItemModel*> ClickAction;

    void Reset();
    void SetBackgroundImagesFlipped(bool isFlipped) const;
    virtual void UpdateCount() = 0;

protected:
    virtual void OnClick();
    virtual void OnLongPress() = 0;
    virtual std::string GetAmountToShow() const = 0;

    /// Without an item the slot is empty.
    void Show(std::shared_ptr<BattleItemModel> model, int slotIndex);
    void ShowAmount() const;
    void ShowRestriction(std::string_view key) const;

    Wired<Animator> _animator;
    Wired<ImageComponent> _image;
    std::shared_ptr<BattleItemModel> _model;

private:
    std::vector<Wired<Image>> _backgroundImages;
    Wired<TextComponent> _restrictionText;
    Wired<Label> _quantityText;
    int _slotIndex = 0;
};

}  // namespace Havrel
