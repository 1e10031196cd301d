#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/features/reveal/CharacterRevealController.h"
#include "game/ui/puppets/LoadedShowroom.h"

namespace Havrel {

class NavigationManager;

/// One reveal at a time, from its scene to its end. What happens after the last character, and when the
/// player leaves, is up to its owner. With nobody to show, it asks to be left at once.
class CharacterRevealContainer final : public Trackable {
public:
    using Pulls = std::vector<std::shared_ptr<const GachaResultPayload>>;

    /// May be run ahead, to have the scene at hand.
    Routine GoToCharacterRevealScene();
    Routine GoToCharacterRevealView(Ref<Context> context, std::vector<std::string> characterUids,
                                    Handler<> onLeavePressed, Handler<> onNextPressed);
    Routine GoToCharacterRevealView(Ref<Context> context, Handler<> onLeavePressed, Handler<> onNextPressed,
                                    Handler<> onSummonPressed, Ref<const GachaModel> gachaModel,
                                    Pulls gachaPayloads);

    /// False, and nothing changes, when there is none.
    bool ShowNextCharacter();
    /// It can then be used again.
    void LeaveCharacterReveal();

private:
    Routine Open(Ref<Context> context, Ref<const GachaModel> gachaModel, Handler<> onLeave, Handler<> onNext,
                 Handler<> onSummon);

    LoadedShowroom _room;
    Ref<NavigationManager> _navigation;
    std::shared_ptr<CharacterRevealController> _controller;
    // One of the two is empty.
    std::vector<std::string> _characters;
    Pulls _gachaPayloads;
    std::size_t _nextIndex = 0;
};

using GachaCharacterRevealContainer = CharacterRevealContainer;

}  // namespace Havrel
