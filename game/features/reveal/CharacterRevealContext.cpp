/*
 * Runs the reveal for the characters that a screen request names, and lists the templates it is
 * built from. LoadContext hands the uids to the container with Leave and ShowNext as its handlers;
 * a pressed leave and a list with nobody left both end in Leave.
 */
#include "game/features/reveal/CharacterRevealContext.h"

#include "game/features/reveal/CharacterRevealScene.h"
#include "game/features/reveal/CharacterRevealView.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

CharacterRevealContext::CharacterRevealContext(Context& home, const ScreenRequest& request)
    : Context(home), _characters(request.Characters) {}

Routine CharacterRevealContext::LoadContext() {
    co_yield _container.GoToCharacterRevealView(this, _characters, Bind<&CharacterRevealContext::Leave>(this),
                                                Bind<&CharacterRevealContext::ShowNext>(this));
}

void CharacterRevealContext::ShowNext() {
    if (!_container.ShowNextCharacter()) Leave();
}

void CharacterRevealContext::Leave() {
    GetBinding<IHomeNavigationController>()->Leave(HomeScreen::CharacterReveal);
}

std::span<const TemplateRow> RevealTemplates() {
    static constexpr TemplateRow rows[] = {
        {"env/gacha", "CharacterRevealScene", Built<CharacterRevealScene>},
        {"views/gacha", "CharacterRevealView", Built<CharacterRevealView>}};
    // The rows have static storage, so the span stays valid after the return.
    return rows;
}

}  // namespace Havrel
