/*
 * Builds a card with a picture above a name, fills it from a character's data and empties it
 * again.
 */
#include "game/ui/teams/enemies/EnemyCardUi.h"

#include "data/GameObjectDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/ICharacterDataWrapper.h"

namespace Havrel {

void EnemyCardUi::Build(Builder<EnemyCardUi>& ui) {
    ui.AsColumn().On(Surface::Card).Centered();
    ui->_portrait = ui.Add<PortraitImage>().Size(IconSize::Large);
    ui->_name = ui.Text();
}

void EnemyCardUi::Initialize(const ICharacterDataWrapper& data) const {
    // The former picture goes first, so it can't stand beside the new name.
    _portrait->Clear();
    _portrait->Load(GameObjectBundledRef(data.RosterPortrait()));
    _name->SetText(data.FriendlyName());
}

void EnemyCardUi::Disable() const {
    _portrait->Clear();
    _name->SetText({});
}

}  // namespace Havrel
