#pragma once

#include "game/ui/portraits/CharacterPortrait.h"

namespace Havrel {

struct CharacterData;

/// The card of a character as the design has it. Holding it tells what the character can become.
class GachaPortrait : public CharacterPortrait {
public:
    void OnLongPressPortraitGacha();
    void OnLongPressPortrait() override { OnLongPressPortraitGacha(); }

protected:
    void ShowRecord(const CharacterData& character);

private:
    std::string _characterUid;
};

/// One that a banner may yield.
class CharacterPortraitGachaOdds : public GachaPortrait {
public:
    static void Build(Builder<CharacterPortraitGachaOdds>& ui);

    void Initialize(const CharacterData& character, bool isFeatured);
    void SetFeatured(bool isFeatured) const { Activate(_arrow, isFeatured); }

private:
    Wired<GameObject> _arrow;
};

/// One that a summon has yielded. The rare ones shine.
class CharacterPortraitGachaSummary : public GachaPortrait {
public:
    static void Build(Builder<CharacterPortraitGachaSummary>& ui);

    void Initialize(const CharacterData& character, bool isNew);
    void SetNewTag(bool isNew) const { Activate(_newTag, isNew); }
    void SetFrame(int rarity) const override;

private:
    Wired<GameObject> _newTag;
    Wired<GameObject> _fourStarsGlow;
    Wired<GameObject> _fiveStarsGlow;
};

}  // namespace Havrel
