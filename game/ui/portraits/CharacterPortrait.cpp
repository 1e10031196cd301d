/*
 * Fills a card from a roster character and passes its taps and holds on to listeners. Initialize
 * decides whether the character looks recruited, and Show writes the model into the parts that
 * BuildCard made, so the optional ones are tested first. The model stays in _model, where the
 * press handlers find it later. ResetView drops the listeners and the model together, while
 * ResetState deals with how the card looks.
 */
#include "game/ui/portraits/CharacterPortrait.h"

#include "core/errors/EnumName.h"
#include "core/events/SetListener.h"
#include "data/GameObjectDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void CharacterPortrait::Build(Builder<CharacterPortrait>& ui) { BuildCard(ui, {180, 200}, {}); }

void CharacterPortrait::BuildCard(const Builder<CharacterPortrait>& ui, Vector2 size, PortraitParts parts) {
    AbstractPortrait::BuildCard({ui, ui.Self()}, size, parts);
    // A card without a lock takes every character for recruited, unless a derived Build sets the
    // flag after this call.
    ui->_tellsRecruited = parts.Lock;
    if (parts.Role) {
        // The role scales with the card's width: 180 gives 46.8. It stays hidden until Show finds
        // a role for the character.
        ui->_roles = ui.Find("Face")
                         .Add<RolesComponent>("Role")
                         .Size(size.X * 0.26f)
                         .Pin(Align::End, Align::Start)
                         .Hidden();
    }
    const auto button = ui.With<InteractiveButton>();
    ui.Bind(button->ClickEvent, &CharacterPortrait::OnClick);
    ui.Bind(button->LongPressEvent, &CharacterPortrait::OnLongPressPortrait);
}

void CharacterPortrait::Initialize(Character model) {
    // Show reads the model in any case, so it must not be null even on a card without a lock.
    const bool isRecruited = !_tellsRecruited || model->IsRecruited();
    Show(std::move(model), isRecruited);
}

void CharacterPortrait::Show(Character model, bool isRecruited) {
    // The parameter is empty after this move, so everything below has to read _model.
    _model = std::move(model);
    const ICharacterDataWrapper& data = *_model->Data();
    LoadImage(data, false, isRecruited);
    SetFrame(data.Rarity());
    SetLevelText(_model->Level());
    Activate(_lockedImage, !isRecruited);
    ShowColors(data.Color());
    if (_characterName) _characterName->SetText(data.LocalizedName());
    if (_powerText) _powerText->SetText(_model->GetPowerRating());
    if (_stars) {
        // The same card may show one character after another, so the stars are reset before the
        // new rarity goes in.
        _stars->ResetState();
        _stars->ShowCharacterStars(data.Rarity());
    }
    if (const auto role = _roles ? data.Role() : nullptr) {
        _roles->Show();
        _roles->SetRole(*role, data.Color());
    }
}

void CharacterPortrait::ShowColors(ColorType color) const {
    const std::string name = EnumName(color);
    ChangeColor(name);
    ChangeLevelColor(name);
}

void CharacterPortrait::LoadImage(const ICharacterDataWrapper& data, bool ignoreRecruited,
                                  bool isRecruited) const {
    // A null reference, whether from the flag or from the data, falls back to the full portrait.
    const GameObjectBundledRef trimmed(UseTrimmedPortrait ? data.RosterTrimmedPortrait() : nullptr);
    LoadImage(trimmed.ReferenceIsNull() ? GameObjectBundledRef(data.RosterPortrait()) : trimmed,
              ignoreRecruited, isRecruited);
}

void CharacterPortrait::SetOnClickAction(Handler<std::string> action) {
    SetListener(ClickAction, std::move(action));
}

void CharacterPortrait::SetOnLongPressAction(Handler<Character> action) {
    SetListener(LongPressAction, std::move(action));
}

void CharacterPortrait::SetOnGroupPressAction(Handler<std::string> action) {
    SetListener(GroupPressAction, std::move(action));
}

void CharacterPortrait::OnClick() { ClickAction(_model ? _model->Uid() : std::string()); }

void CharacterPortrait::OnLongPressPortrait() {
    // A copy, as a listener may reset the card.
    if (const Character model = _model) LongPressAction(model);
}

// Unlike OnClick, which sends an empty uid, this sends nothing for an empty card.
void CharacterPortrait::OnGroupPress() {
    if (_model) GroupPressAction(std::string(_model->Uid()));
}

void CharacterPortrait::ResetView() {
    AbstractPortrait::ResetView();
    ClickAction.Clear();
    LongPressAction.Clear();
    GroupPressAction.Clear();
    _model = nullptr;
}

void CharacterPortrait::ResetState() {
    AbstractPortrait::ResetState();
    Activate(_roles, false);
}

}  // namespace Havrel
