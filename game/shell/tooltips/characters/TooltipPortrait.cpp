/*
 * Shows a character's portrait from a cache of instantiated objects, or loads it and adds it to
 * the cache when the load ends. The sprite stands in when the load yields nothing.
 */
#include "game/shell/tooltips/characters/TooltipPortrait.h"

#include "data/GameObjectDataRef.h"
#include "data/SpriteDataRef.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/ICharacterDataWrapper.h"

namespace Havrel {

void TooltipPortrait::Build(Builder<TooltipPortrait>& ui) {
    const auto inside = ui.Size(260, 300).On(Surface::Tile).Area("Portrait").Cover(-6).Clipped();
    ui->_container = inside;
    ui->_sprite = inside.Picture();
}

void TooltipPortrait::Show(const ICharacterDataWrapper& character) {
    // Dropped first, or a portrait still loading for the previous character could turn up beside
    // this one.
    _load.Drop();
    _sprite->HideAndReset();
    for (const auto& [uid, portrait] : _characterPortraitCache)
        Activate(portrait, uid == character.Uid());
    if (_characterPortraitCache.contains(character.Uid())) return;

    // The callback can run after Show has returned, so it holds copies of the uid and sprite, not
    // the character.
    const auto show = [this, uid = character.Uid(),
                       sprite = character.CharacterSprite()](const Ref<GameObject>& loaded) {
        // Nothing is cached here, so the next Show for this character tries the load again.
        if (!loaded) return _sprite->ShowWithImage(SpriteBundledRef(sprite));
        GameObject* const portrait = Instantiate(loaded.Get(), _container.Get());
        if (RectTransform* const rect = portrait->GetRectTransform()) rect->FillParent();
        _characterPortraitCache[uid] = portrait;
    };
    _load.Start(this, GameObjectBundledRef(character.RosterPortrait()), show);
}

}  // namespace Havrel
