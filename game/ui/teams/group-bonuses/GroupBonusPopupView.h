#pragma once

#include "client-kit/navigation/PopupViewBase.h"
#include "game/ui/portraits/PlainPortraits.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "models/requirements/CharacterMatching.h"

namespace Havrel {

struct AbilityData;
struct GroupBonusData;

/// What a group gives to a team with so many of its members, and who they are.
class GroupBonusPopupView final : public PopupViewBase {
public:
    enum class EntryPoint { CharacterManagement, PreBattle };
    static constexpr std::size_t MaxPortraitsInTopRow = 4;

    static void Build(Builder<GroupBonusPopupView>& ui);

    Event<std::string> CharacterSelected;
    Event<> ClosePressed;

    /// Before a battle the tier that the team has reached stands out.
    void Show(const GroupBonusData& groupBonus, std::span<const std::shared_ptr<const AbilityData>> abilities,
              EntryPoint entryPoint, const CharacterList& characters, const CharacterList& charactersInTeam);
    void Reset();

private:
    void OnClosePressed() { ClosePressed(); }
    void OnCharacterSelected(const std::string& uid) { CharacterSelected(uid); }
    CharacterPortraitGroupBonus& Portrait(std::size_t index);

    Wired<TextComponent> _title;
    Wired<ImageComponent> _backgroundImage;
    Wired<TextComponent> _bonusDescription;
    Wired<RectTransform> _portraitsTopRow;
    Wired<RectTransform> _portraitsBottomRow;
    NotCloned<std::vector<Ref<CharacterPortraitGroupBonus>>> _portraits;
};

}  // namespace Havrel
