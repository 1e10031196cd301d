/*
 * Declares a header whose widgets are wired by Build and filled by Show, while the owner listens
 * for presses on the banner and can put the role tooltip away.
 */
#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/characters/RoleDescriptionComponent.h"
#include "game/ui/widgets/characters/RolesComponent.h"
#include "game/ui/widgets/progress/StarTierComponent.h"

namespace Havrel {

class ICharacterDataWrapper;

/// Who a character is: names and stars, faction and group, role and traits.
class CharacterHeader final : public Component {
public:
    static void Build(Builder<CharacterHeader>& ui);

    /// Only for a character who has a group.
    Event<> BannerPressed;

    void Show(const ICharacterDataWrapper& character) const;
    // For owners that bring up something else over the header. Unlike the toggle it may be called
    // when the tooltip is already hidden.
    void HideRoleTooltip() const { _roleTooltip->SetActive(false); }

private:
    void ShowTags(const ICharacterDataWrapper& character) const;
    // Serves both the role and the tooltip itself, so a second tap on either closes it.
    void ToggleRoleTooltip() const { _roleTooltip->SetActive(!_roleTooltip->IsActiveSelf()); }

    Wired<Image> _colorizedElement;
    Wired<TextComponent> _characterName;
    Wired<TextComponent> _realName;
    Wired<StarTierComponent> _starTiers;
    Wired<Button> _banner;
    Wired<ImageComponent> _factionImage;
    Wired<TextComponent> _factionText;
    Wired<ImageComponent> _groupImage;
    Wired<RolesComponent> _role;
    Wired<GameObject> _roleTooltip;
    Wired<RoleDescriptionComponent> _roleDescription;
    Wired<TextComponent> _tagsDescription;
    Wired<TextComponent> _tags;
};

}  // namespace Havrel
