#pragma once

#include <span>

#include "game/features/reveal/CharacterRevealContainer.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

struct ScreenRequest;
struct TemplateRow;

/// The reveal as a screen of the home, for characters that come from anywhere but a summon.
class CharacterRevealContext final : public Context {
public:
    CharacterRevealContext(Context& home, const ScreenRequest& request);

    Routine LoadContext() override;

private:
    void OnContextDispose() override { _container.LeaveCharacterReveal(); }
    void ShowNext();
    void Leave();

    std::vector<std::string> _characters;
    CharacterRevealContainer _container;
};

std::span<const TemplateRow> RevealTemplates();

}  // namespace Havrel
