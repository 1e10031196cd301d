/*
 * Offers navigation to callers that do not wait: each call starts the matching `Start` routine as
 * a coroutine, and the shorthands for single screens first pack their arguments into a
 * `ScreenRequest` for `GoTo`.
 */
#include "game/ui/navigation/home/IHomeNavigationController.h"

#include "game/ui/navigation/home/ScreenRequest.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void IHomeNavigationController::SwitchContext(ContextId id) {
    // The switch may still be under way when this returns. Who must act after it has to wait for
    // `StartSwitchContext` instead.
    RuntimeHook::StartCoroutine(StartSwitchContext(id));
}

void IHomeNavigationController::GoTo(ScreenRequest request) {
    RuntimeHook::StartCoroutine(StartGoTo(std::move(request)));
}

void IHomeNavigationController::GoTo(HomeScreen screen) { GoTo(ScreenRequest{screen}); }

// Fields that are not named here keep the defaults of `ScreenRequest`.
void IHomeNavigationController::GoToQuests(QuestType tab) {
    GoTo({.Screen = HomeScreen::Quests, .QuestTab = tab});
}

void IHomeNavigationController::GoToCharacterManagement(std::string characterUid) {
    GoTo({.Screen = HomeScreen::CharacterManagement, .Characters = {std::move(characterUid)}});
}

void IHomeNavigationController::GoToCharacterReveal(std::vector<std::string> characters, Handler<> onLeave) {
    GoTo({.Screen = HomeScreen::CharacterReveal,
          .Characters = std::move(characters),
          .OnLeave = std::move(onLeave)});
}

void IHomeNavigationController::OpenLocator(LocatorQuery query, Handler<> onLeave) {
    GoTo({.Screen = HomeScreen::Locator, .Locator = std::move(query), .OnLeave = std::move(onLeave)});
}

}  // namespace Havrel
