#pragma once

#include <memory>
#include <string>

#include "game/ui/portraits/AbstractPortrait.h"
#include "game/ui/widgets/characters/RolesComponent.h"

namespace Havrel {

class ICharacterDataWrapper;
class RosterCharacterModel;

/// A character's card, to be tapped and held.
class CharacterPortrait : public AbstractPortrait {
public:
    using Character = std::shared_ptr<RosterCharacterModel>;

    /// Only the picture, on its colour.
    static void Build(Builder<CharacterPortrait>& ui);

    bool UseTrimmedPortrait = false;
    /// With the uid, which is empty without a character.
    Event<std::string> ClickAction;
    Event<Character> LongPressAction;
    Event<std::string> GroupPressAction;

    /// None for an empty card.
    const Character& Model() const noexcept { return _model; }

    /// Fills all parts that the card has.
    void Initialize(Character model);

    using AbstractPortrait::LoadImage;
    void LoadImage(const ICharacterDataWrapper& data, bool ignoreRecruited, bool isRecruited) const;
    void ChangeColorToUnrecruited() const { ChangeColor("Unrecruited"); }
    void ChangeLevelBgToUnrecruited() const { ChangeLevelColor("Unrecruited"); }

    // Each as the only listener.
    void SetOnClickAction(Handler<std::string> action);
    void SetOnLongPressAction(Handler<Character> action);
    void SetOnGroupPressAction(Handler<std::string> action);

    void OnClick();
    virtual void OnLongPressPortrait();
    void OnGroupPress();

    void ResetView() override;

protected:
    static void BuildCard(const Builder<CharacterPortrait>& ui, Vector2 size, PortraitParts parts);

    /// Fills all parts, in colour or as for a character who isn't recruited.
    void Show(Character model, bool isRecruited);
    void ShowColors(ColorType color) const;
    void ResetState() override;

    Linked<RolesComponent> _roles;
    /// Whether a character who isn't recruited looks so.
    bool _tellsRecruited = false;

private:
    Character _model;
};

}  // namespace Havrel
