/*
 * Declares a card for one enemy, which can be initialized again for another without a call of
 * Disable in between.
 */
#pragma once

#include "game/ui/portraits/PortraitImage.h"

namespace Havrel {

class ICharacterDataWrapper;

/// An enemy's picture and name.
class EnemyCardUi final : public Component {
public:
    static void Build(Builder<EnemyCardUi>& ui);

    void Initialize(const ICharacterDataWrapper& data) const;
    void Disable() const;

private:
    Wired<Label> _name;
    Wired<PortraitImage> _portrait;
};

}  // namespace Havrel
