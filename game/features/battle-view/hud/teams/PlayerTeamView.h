#pragma once

#include <span>

#include "game/features/battle-view/effects/SynergyStrokeVfx.h"
#include "game/features/battle-view/hud/panels/PlayerCharacterUi.h"
#include "game/features/battle-view/pools/TemplatePools.h"

namespace Havrel {

class SynergyGroupModel;

/// The row of portraits. Those of a synergy stand side by side within a stroke; the rules say in which order.
class PlayerTeamView final : public Component {
public:
    using Characters = std::vector<IBattleCharacterModel*>;
    using Group = std::shared_ptr<const SynergyGroupModel>;
    static constexpr int SlotCount = 5;

    static void Build(Builder<PlayerTeamView>& ui);

    Event<IBattleCharacterModel*> OnTap;
    Event<IBattleCharacterModel*> OnDoubleTap;
    Event<IBattleCharacterModel*> OnCharacterInspected;
    /// Whenever somebody has joined a synergy.
    Event<> FtueSynergyDoneAction;

    /// Once. Those beyond the slots get no portrait.
    void SetModels(std::span<IBattleCharacterModel* const> heroes,
                   std::shared_ptr<const StatusEffectConfig> config);
    /// In the same slot and on the same portrait.
    void ReplaceModel(const IBattleCharacterModel& oldModel, IBattleCharacterModel& newModel);

    /// From left to right.
    const std::vector<Ref<PlayerCharacterUi>>& Portraits() const noexcept { return _slots; }
    PlayerCharacterUi* GetUiForModel(const IBattleCharacterModel* model) const;
    /// -1 without a portrait.
    int GetIndex(const IBattleCharacterModel* model) const;
    IBattleCharacterModel* GetModelFromPortraitIndex(int index) const;
    /// That of the slot, or else of the first hero who still stands. None when all have fallen.
    PlayerCharacterUi* GetCharacterInfoAtIndexOrDefault(int index) const;
    static Vector3 SlotPosition(int index) noexcept;

    /// False when nothing has changed.
    bool SwapPortraitTo(const IBattleCharacterModel* model, PortraitState state, bool playFeedback) const;
    void TogglePortraitsDarkOverlay(bool canPlayerActivatePowerMove) const;

    Routine MergeCharacterToSynergy(Group group, Characters joiners, Characters order);
    /// Shows a group that is there already as ready, and moves it together.
    Routine TweenSynergyGroup(Group group, Characters order);
    Routine RemoveCharacterFromSynergy(IBattleCharacterModel* character, Group group, bool unmerge,
                                       Characters order);
    void UnlinkCharacter(IBattleCharacterModel& character, const Group& group);
    void RelinkCharacter(IBattleCharacterModel& character) const;
    void PlaySynergyCastFeedback(const Group& group);

private:
    struct Stroke {
        Group Around;
        Ref<SynergyStrokeVfx> Vfx;
    };

    PlayerCharacterUi* RequirePortrait(const IBattleCharacterModel& character) const;
    Routine MergePortraits(Characters joiners, int into);
    /// From where it slides to its own place, as if it came out of the group.
    void PlaceOnNearest(const IBattleCharacterModel& character, const Characters& others) const;
    Routine TweenPortraits(Characters order);
    void SetStrokeAroundSynergy(const Group& group, bool playFeedback);
    Ref<SynergyStrokeVfx> TakeStroke(const Group& group);
    void UpdateActiveSynergyStrokes() const;
    void SwapPortraitOutOfSynergy(IBattleCharacterModel& character, const Group& group);

    std::vector<Linked<GameObject>> _placeholders;
    Wired<RectTransform> _characterUiContainer;
    std::shared_ptr<const StatusEffectConfig> _config;
    std::vector<Ref<PlayerCharacterUi>> _slots;
    std::vector<Stroke> _strokes;
    NotCloned<TemplatePools<SynergyStrokeVfx>> _strokePool;
};

}  // namespace Havrel
