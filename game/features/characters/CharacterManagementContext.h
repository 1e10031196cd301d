#pragma once

#include <span>
#include <string>

#include "game/services/app-core/contexts/Context.h"
#include "game/ui/puppets/LoadedShowroom.h"

namespace Havrel {

class NavigationManager;
struct ScreenRequest;
struct TemplateRow;

/// The character screen, for as long as it is open.
class CharacterManagementContext final : public Context {
public:
    CharacterManagementContext(Context& home, const ScreenRequest& request);

    static void Preload(NavigationManager& navigation);

    /// Fails for anybody whom the player can't own.
    Routine LoadContext() override;

private:
    void OnContextDispose() override;

    const std::string _characterUid;
    LoadedShowroom _scene;
};

std::span<const TemplateRow> CharacterTemplates();

}  // namespace Havrel
