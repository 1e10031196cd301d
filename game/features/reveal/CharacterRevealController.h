#pragma once

#include <memory>
#include <string_view>

#include "core/Namespaces.h"
#include "core/events/Event.h"
#include "core/life/Ref.h"

namespace Havrel {

class CharacterRevealScene;
class CharacterRevealView;
class Context;
class GachaModel;
class LoadedShowroom;
struct CharacterData;
struct GachaResultPayload;
struct ResourceData;

/// Shows one character at a time, with the bars that suit it.
class CharacterRevealController final : public Trackable {
public:
    /// There is a model of the summons only in their flow.
    CharacterRevealController(Ref<Context> context, Ref<const GachaModel> gachaModel,
                              Ref<CharacterRevealView> view, Ref<LoadedShowroom> room);

    Event<> LeaveCharacterRevealPressed;
    Event<> SummonPressed;
    Event<> ShowNextCharacter;

    // False, and nothing changes, for a character whom the design doesn't have.
    bool Initialize(std::string_view characterUid, bool lastCharacter);
    bool Initialize(const GachaResultPayload& pull);
    /// Reports nothing from now on.
    void Dispose();

private:
    bool SetUpScene(std::string_view characterUid);
    void FinishSetUp();
    void SetupVisual();
    void OnLeaveCharacterRevealPressed();
    void OnStarAnimationFinished();

    const Ref<Context> _context;
    const Ref<const GachaModel> _gachaModel;
    const Ref<CharacterRevealView> _characterRevealView;
    const Ref<LoadedShowroom> _room;
    const Ref<CharacterRevealScene> _characterRevealScene;
    std::shared_ptr<const CharacterData> _characterData;
    std::shared_ptr<const ResourceData> _resummonCurrency;
    bool _offersWayOut = false;
    bool _hasBarState = false;
};

}  // namespace Havrel
