/*
 * Shows a series of characters, one at a time, in a scene of their own. Both ways in fill one
 * list, either character ids or summon results, and empty the other; Open then loads the scene,
 * opens the view and creates the controller. ShowNextCharacter moves through whichever list is
 * filled, and LeaveCharacterReveal takes it all down again. As loading spreads over many frames,
 * Open checks after each wait whether it should still go on.
 */
#include "game/features/reveal/CharacterRevealContainer.h"

#include "data/GachaResultPayload.h"
#include "data/logging/HvLogger.h"
#include "game/features/reveal/CharacterRevealView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/summons/GachaModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

Routine CharacterRevealContainer::GoToCharacterRevealScene() {
    return _room.Load("CharacterRevealScene", "env/gacha");
}

Routine CharacterRevealContainer::GoToCharacterRevealView(Ref<Context> context,
                                                          std::vector<std::string> characterUids,
                                                          Handler<> onLeavePressed, Handler<> onNextPressed) {
    _characters = std::move(characterUids);
    // One of the two lists must be empty: ShowNextCharacter adds up their sizes but reads from
    // just one of them.
    _gachaPayloads.clear();
    co_yield Open(std::move(context), nullptr, std::move(onLeavePressed), std::move(onNextPressed), {});
}

Routine CharacterRevealContainer::GoToCharacterRevealView(Ref<Context> context, Handler<> onLeavePressed,
                                                          Handler<> onNextPressed, Handler<> onSummonPressed,
                                                          Ref<const GachaModel> gachaModel,
                                                          Pulls gachaPayloads) {
    _characters.clear();
    _gachaPayloads = std::move(gachaPayloads);
    co_yield Open(std::move(context), std::move(gachaModel), std::move(onLeavePressed),
                  std::move(onNextPressed), std::move(onSummonPressed));
}

Routine CharacterRevealContainer::Open(Ref<Context> context, Ref<const GachaModel> gachaModel,
                                       Handler<> onLeave, Handler<> onNext, Handler<> onSummon) {
    _nextIndex = 0;
    if (_characters.empty() && _gachaPayloads.empty()) {
        HvLogger::LogWarning("There is no character to reveal.");
        // Leaves before anything is loaded, so no scene or view has been opened for an empty
        // series.
        co_return onLeave();
    }
    co_yield GoToCharacterRevealScene();
    // The context can go away while the scene loads, and the reference is then null.
    if (!context) co_return;
    _navigation = context->GetBinding<NavigationManager>();
    const auto opening = _navigation->GoToView<CharacterRevealView>(context);
    while (!opening->IsDone())
        co_yield opening->Progress();
    // LeaveCharacterReveal clears the navigation, so leaving while the view is still opening ends
    // the routine here and no controller is made.
    if (!context || !_navigation) co_return;
    if (!opening.View()) throw ContextException("Null Character Reveal View");

    _controller = std::make_shared<CharacterRevealController>(context, gachaModel, opening.View(), &_room);
    // Copied, while the other two are moved, because it is needed again below if not one character
    // can be shown.
    _controller->LeaveCharacterRevealPressed += onLeave;
    _controller->ShowNextCharacter += std::move(onNext);
    _controller->SummonPressed += std::move(onSummon);
    if (!ShowNextCharacter()) onLeave();
}

bool CharacterRevealContainer::ShowNextCharacter() {
    while (_controller && _nextIndex < _characters.size() + _gachaPayloads.size()) {
        // Moves on before the character is tried, so one that can't be shown is skipped and not
        // tried again.
        const std::size_t index = _nextIndex++;
        const bool isShown = _characters.empty() ? _controller->Initialize(*_gachaPayloads[index])
                                                 : _controller->Initialize(_characters[index],
                                                                           _nextIndex == _characters.size());
        if (isShown) return true;
    }
    return false;
}

void CharacterRevealContainer::LeaveCharacterReveal() {
    // The exchange makes a second call harmless, as the view is removed only by the first.
    if (const auto navigation = std::exchange(_navigation, nullptr))
        navigation->RemoveViewIfLoaded(ViewType::Of<CharacterRevealView>());
    _room.Unload();
    // Without a controller the opening was never finished, but the view and the room above still
    // had to go.
    if (!_controller) return;
    _controller->Dispose();
    // The empty function holds the last reference kept here until the next frame, so a handler of
    // the controller that has led to this call can still return into a living object.
    RuntimeHook::ExecuteNextFrame([controller = std::exchange(_controller, nullptr)] {});
}

}  // namespace Havrel
