/*
 * Opens the character screen for one character and cleans up after it. LoadContext looks the
 * character up, loads the scene and then the view, and hands both to a controller that runs the
 * screen from there on.
 */
#include "game/features/characters/CharacterManagementContext.h"

#include "game/features/characters/CharacterManagementController.h"
#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

// Only the first character of a request counts. With none the uid stays empty, and it is left to
// LoadContext to look it up.
CharacterManagementContext::CharacterManagementContext(Context& home, const ScreenRequest& request)
    : Context(home), _characterUid(request.Characters.empty() ? "" : request.Characters.front()) {}

void CharacterManagementContext::Preload(NavigationManager& navigation) {
    navigation.PreloadView<CharacterManagementView>();
}

Routine CharacterManagementContext::LoadContext() {
    constexpr std::string_view Loading = "character_management";
    const auto roster = GetBinding<RosterModel>();
    const auto character = roster->GetCharacter(_characterUid);
    // Thrown before anything is loaded or recorded, so a failed request leaves no scene behind.
    if (!character) throw ContextException("There is no character '" + _characterUid + "' to manage.");
    GetBinding<PerformanceTrackingController>()->RecordLoading(Loading);
    // Scene and view both have to be there before the controller is created: its constructor takes
    // the CharacterScene out of the one and binds to the events of the other.
    co_yield _scene.Load("CharacterManagementScene", "views/charamanagement");
    co_yield GoToAndRegisterView<CharacterManagementView>(this);

    // The arrows go through the roster's list, which is only there once it has been opened.
    if (roster->FilteredCharacters().empty()) {
        roster->SortCharacters();
        roster->FilterCharacters();
    }
    const auto controller =
        CreateAndBind<CharacterManagementController>(this, GetBinding<CharacterManagementView>(), &_scene);
    controller->SetCharacter(character);
    // Marked only after SetCharacter, so that the first filling of the view counts as loading
    // time.
    GetBinding<PerformanceTrackingController>()->MarkAsLoaded(Loading);
    controller->TutorialAnimationDone();
}

void CharacterManagementContext::OnContextDispose() {
    // The roster may already be gone when the context is disposed. If it isn't, it must not go on
    // naming a character that nobody manages any more.
    if (const auto roster = TryGetBinding<RosterModel>()) roster->CurrentlyManagedCharacter = nullptr;
    _scene.Unload();
}

std::span<const TemplateRow> CharacterTemplates() {
    // Static, because the returned span only points at the rows. The names must match those that
    // LoadContext loads.
    static constexpr TemplateRow rows[] = {
        {"views/charamanagement", "CharacterManagementScene", Built<CharacterScene>},
        {"views/charamanagement", "CharacterManagementView", Built<CharacterManagementView>}};
    return rows;
}

}  // namespace Havrel
