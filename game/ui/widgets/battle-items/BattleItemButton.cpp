/*
 * Builds and drives a slot for a battle item, whose look is kept mostly in an animator and changed
 * by triggers. Show stores the item and slot, then asks the derived class for the amount. A click
 * goes through OnClick to ClickAction, while a long press is left to the derived class.
 */
#include "game/ui/widgets/battle-items/BattleItemButton.h"

#include "data/BattleItemResource.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "models/resources/BattleItemModel.h"

namespace Havrel {

void BattleItemButton::Build(Builder<BattleItemButton>& ui) {
    const auto tile = ui.AsOverlay().Size(Side).Backdrop(Surface::Tile);
    ui->_backgroundImages.push_back(tile);
    const auto content = ui.Overlay("Item").Cover();
    ui->_image = content.Icon();
    ui->_quantityText = content.Number().Named("Amount").Size(48).Pin(Align::End, Align::End);
    const auto highlight = ui.Backdrop(Surface::Outline).Named("Highlight").Cover(Space::Tiny).Hidden();
    const auto restriction = ui.Tag("Restriction").Pin(Align::Center, Align::Start, {0, 16}).Hidden();
    ui->_restrictionText = restriction.Number().FontSize(24);

    // The layers change independently, so a slot can be highlighted and restricted at once.
    // PrebattleBattleItemButton finds the highlight by its layer's position and state name, so
    // both must stay in step with it.
    ui->_animator =
        ui.Animate(ControllerBuilder()
                       .State("Idle")
                       .On("Button_Pressed", ClipBuilder("Pressed", 0.15f).Scale(content, {0.85f, 1}), "Idle")
                       .On("Button_Empty", Look("Empty").Alpha(tile, {0.5f}))
                       .Layer("Icon")
                       .On("Icon_Add", Look("Filled"))
                       .On("Icon_Remove", Look("Vacant").Active(content, {false}))
                       .Layer("Highlight")
                       .On("EditHighlight_Remove", Look("editHighlight_remove"))
                       .On("EditHighlight_Add", Look("editHighlight_add").Active(highlight, {true}))
                       .Layer("Restriction")
                       .On("Restriction_Remove", Look("Free"))
                       .On("Restriction_Add", Look("Restricted").Active(restriction, {true})));
    // No field records the highlight or restriction, so their states have to outlast the slot
    // being switched off.
    ui->_animator->KeepsStateWhileInactive = true;

    const auto button = ui.With<InteractiveButton>();
    button.Bind(button->ClickEvent, &BattleItemButton::OnClick);
    button.Bind(button->LongPressEvent, &BattleItemButton::OnLongPress);
}

void BattleItemButton::Reset() {
    _slotIndex = 0;
    _model = nullptr;
    // Listeners go too, so the owner has to subscribe again after a reset.
    ClickAction.Clear();
    _image->ResetState();
}

void BattleItemButton::SetBackgroundImagesFlipped(bool isFlipped) const {
    // Half a turn about Y mirrors the image. The angle is absolute, so repeated calls don't add
    // up.
    for (const auto& image : _backgroundImages)
        image->GetTransform()->SetLocalEulerAngles({0, isFlipped ? 180.f : 0.f, 0});
}

void BattleItemButton::OnClick() {
    _animator->SetTrigger("Button_Pressed");
    // Whoever hears of it may fill the slot anew.
    const auto model = _model;
    ClickAction(_slotIndex, model.get());
}

void BattleItemButton::Show(std::shared_ptr<BattleItemModel> model, int slotIndex) {
    _slotIndex = slotIndex;
    _model = std::move(model);
    // Lifts any earlier restriction, so ShowRestriction has to come after Show.
    _animator->SetTrigger("Restriction_Remove");
    _animator->SetTrigger(_model ? "Icon_Add" : "Icon_Remove");
    // An empty slot keeps its old sprite, which the "Vacant" state hides along with the content.
    if (_model) _image->ShowWithImage(SpriteBundledRef(_model->Data()->IconSprite));
    ShowAmount();
}

void BattleItemButton::ShowAmount() const { _quantityText->SetText(_model ? GetAmountToShow() : ""); }

void BattleItemButton::ShowRestriction(std::string_view key) const {
    _animator->SetTrigger("Restriction_Add");
    _restrictionText->SetLocalizationKey(key);
}

}  // namespace Havrel
