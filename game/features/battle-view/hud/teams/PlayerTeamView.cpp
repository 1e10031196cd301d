/*
 * Lines up the heroes' portraits in slots and moves them as synergies form and break. The order of
 * _slots is the order on the screen: lookups by model search it, and TweenPortraits sorts it
 * before it slides the portraits to their new places. The strokes around groups are kept apart in
 * _strokes and laid out again from that order. Build makes the placeholders that SetModels then
 * hides, so it has to come first, and the synergy methods need the portraits that SetModels
 * creates.
 */
#include "game/features/battle-view/hud/teams/PlayerTeamView.h"

#include <numbers>
#include <ranges>

#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "engine/objects/Instantiate.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/battle/teams/SynergyGroupModel.h"

namespace Havrel {

namespace {

// Wider than a portrait, which is 196, so neighbors stand 14 apart.
constexpr float SlotWidth = 210;
constexpr float MergeTime = 0.3f;
constexpr float TweenTime = 0.25f;

// Eases in and out: the ends stay at 0 and 1 with no speed there, the middle stays at 0.5, and
// 0.25 becomes about 0.16.
float Smooth(float share) { return share * share * (3 - 2 * share); }

}  // namespace

void PlayerTeamView::Build(Builder<PlayerTeamView>& ui) {
    ui.AsOverlay().Size(SlotCount * SlotWidth, PlayerCharacterUi::Size.Y);
    for (int i = 0; i < SlotCount; ++i) {
        const auto empty = ui.Area("Empty").Size(PlayerCharacterUi::Size.X, PlayerCharacterUi::Size.Y);
        empty.Pin(Align::Center, Align::Center, {SlotPosition(i).X, 0}).Backdrop(Surface::Well);
        ui->_placeholders.push_back(empty);
    }
    ui->_characterUiContainer = ui.Object("Portraits");
}

// Counts from the middle slot, with a whole-number division. With five slots, index 0 lies at
// -420, index 2 at 0 and index 4 at 420.
Vector3 PlayerTeamView::SlotPosition(int index) noexcept {
    return {static_cast<float>(index - SlotCount / 2) * SlotWidth, 0, 0};
}

void PlayerTeamView::SetModels(std::span<IBattleCharacterModel* const> heroes,
                               std::shared_ptr<const StatusEffectConfig> config) {
    _config = std::move(config);
    // Heroes beyond the number of slots get no portrait. Portraits are appended, so _slots has to
    // be empty beforehand for that limit to hold.
    for (IBattleCharacterModel* const hero : heroes | std::views::take(SlotCount)) {
        PlayerCharacterUi* const portrait =
            Instantiate(TemplateOf<PlayerCharacterUi>(), _characterUiContainer.Get());
        // Until the portrait is added at the end of the loop, the size of _slots is its index. The
        // name and the button's ID keep this first number even when a later sort moves the
        // portrait.
        portrait->SetName("PlayerPortrait" + std::to_string(_slots.size()));
        portrait->GetGameObject()->AddComponent<TutorialButton>()->TutorialButtonID = portrait->Name();
        portrait->GetTransform()->SetLocalPosition(SlotPosition(static_cast<int>(_slots.size())));
        portrait->Init(*hero, _config);
        portrait->OnTap += {this, [this](IBattleCharacterModel* model) { OnTap(model); }};
        portrait->OnDoubleTap += {this, [this](IBattleCharacterModel* model) { OnDoubleTap(model); }};
        portrait->OnCharacterInspected +=
            {this, [this](IBattleCharacterModel* model) { OnCharacterInspected(model); }};
        _placeholders[_slots.size()]->SetActive(false);
        _slots.emplace_back(portrait);
    }
}

void PlayerTeamView::ReplaceModel(const IBattleCharacterModel& oldModel, IBattleCharacterModel& newModel) {
    PlayerCharacterUi* const portrait = RequirePortrait(oldModel);
    if (!portrait) return;
    portrait->Init(newModel, _config);
    // Init doesn't touch the readiness of the former hero, so it is set from the new one here. If
    // it is the same, SwapTo gives no feedback.
    portrait->SwapTo(newModel.CanUseAbility() ? PortraitState::PowerMoveReady : PortraitState::Normal, true);
}

int PlayerTeamView::GetIndex(const IBattleCharacterModel* model) const {
    // Searches by the model shown at the moment, so after ReplaceModel the old hero gives -1.
    const auto slot =
        std::ranges::find(_slots, model, [](const auto& portrait) { return portrait->Model(); });
    return slot == _slots.end() ? -1 : static_cast<int>(slot - _slots.begin());
}

PlayerCharacterUi* PlayerTeamView::GetUiForModel(const IBattleCharacterModel* model) const {
    const int index = GetIndex(model);
    return index < 0 ? nullptr : _slots[static_cast<std::size_t>(index)].Get();
}

IBattleCharacterModel* PlayerTeamView::GetModelFromPortraitIndex(int index) const {
    return index >= 0 && index < std::ssize(_slots) ? _slots[static_cast<std::size_t>(index)]->Model()
                                                    : nullptr;
}

PlayerCharacterUi* PlayerTeamView::GetCharacterInfoAtIndexOrDefault(int index) const {
    const auto stands = [](const auto& portrait) { return !portrait->Model()->Health().IsEmpty(); };
    // Has to come before the clamp, whose upper bound would be -1 without portraits.
    if (_slots.empty()) return nullptr;
    // An index out of range gives the nearest end: 7 with five portraits means 4. If that hero has
    // fallen, the first one from the left who stands takes its place, and null means that nobody
    // does.
    const auto& wanted =
        _slots[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(_slots.size()) - 1))];
    if (stands(wanted)) return wanted.Get();
    const auto other = std::ranges::find_if(_slots, stands);
    return other == _slots.end() ? nullptr : other->Get();
}

// For callers to whom a missing portrait is an error; GetUiForModel answers the same question
// without a log entry.
PlayerCharacterUi* PlayerTeamView::RequirePortrait(const IBattleCharacterModel& character) const {
    PlayerCharacterUi* const portrait = GetUiForModel(&character);
    if (!portrait)
        HvLogger::LogError("[VIEW] missing PlayerCharacterUi component for character [" +
                           character.FriendlyName() + "]");
    return portrait;
}

bool PlayerTeamView::SwapPortraitTo(const IBattleCharacterModel* model, PortraitState state,
                                    bool playFeedback) const {
    PlayerCharacterUi* const portrait = GetUiForModel(model);
    // False can mean two things: there is no portrait, or it is in that state already.
    return portrait && portrait->SwapTo(state, playFeedback);
}

void PlayerTeamView::TogglePortraitsDarkOverlay(bool canPlayerActivatePowerMove) const {
    for (const auto& portrait : _slots) {
        const IBattleCharacterModel& hero = *portrait->Model();
        // Darkens heroes who are charged but may not cast now, except one whose cast is under way.
        // The others are told to brighten, so calling this again also undoes it.
        portrait->ToggleDarkOverlay(hero.Special().IsFull() && !hero.IsTryingToCast &&
                                    !canPlayerActivatePowerMove);
    }
}

// The steps follow one another: joiners light up, they slide onto the anchor, then the group is
// marked and the row is sorted. The group and both lists are taken by value, because they have to
// outlive the caller's own across the waits.
Routine PlayerTeamView::MergeCharacterToSynergy(Group group, Characters joiners, Characters order) {
    for (const auto* const joiner : joiners)
        SwapPortraitTo(joiner, PortraitState::PowerMoveReady, true);
    // Waits for the intros of the whole row, not just those of the joiners, so that no portrait is
    // moved in mid-swell.
    while (std::ranges::any_of(_slots, [](const auto& portrait) { return portrait->IsPlayingIntro(); }))
        co_yield NextFrame;

    // Without a portrait for the anchor there is no place to merge into, and the group goes
    // straight on to the sorting.
    if (const int anchor = GetIndex(group->Anchor); anchor >= 0)
        co_yield MergePortraits(std::move(joiners), anchor);
    co_yield TweenSynergyGroup(std::move(group), std::move(order));
    FtueSynergyDoneAction();
}

Routine PlayerTeamView::TweenSynergyGroup(Group group, Characters order) {
    for (const auto* const member : group->Members()) {
        PlayerCharacterUi* const portrait = GetUiForModel(member);
        if (!portrait || portrait->SwapTo(PortraitState::SynergyReady, true)) continue;
        PlayHudSound(Sound::SynergyMoveReady);
        portrait->PlaySynergyIntro();
    }
    // Laid out by the old order for now; TweenPortraits fits it again once the slots are sorted.
    SetStrokeAroundSynergy(group, true);
    co_yield TweenPortraits(std::move(order));
}

Routine PlayerTeamView::RemoveCharacterFromSynergy(IBattleCharacterModel* character, Group group,
                                                   bool unmerge, Characters order) {
    // Also stops the group's stroke, so a group that goes on gets a new one below.
    SwapPortraitOutOfSynergy(*character, group);
    // Counts those who remain, so the character has to have left the group already. Were it still
    // a member, PlaceOnNearest would find it at distance 0 and leave it where it is.
    if (group->Members().size() >= 2) {
        SetStrokeAroundSynergy(group, false);
        for (const auto* const member : group->Members()) {
            if (const auto* const portrait = GetUiForModel(member)) portrait->PlaySynergyIntro();
        }
        // Starts the character on top of a former partner, so that the tween seems to pull it out
        // of the group.
        if (unmerge) PlaceOnNearest(*character, group->Members());
    }
    if (unmerge) co_yield TweenPortraits(std::move(order));
}

// Moves the picture but not the slot: from slot 4 with others in 1 and 3, it is put on 3. Of two
// equally near, the first in the list wins.
void PlayerTeamView::PlaceOnNearest(const IBattleCharacterModel& character, const Characters& others) const {
    const int own = GetIndex(&character);
    if (own < 0 || others.empty()) return;
    const int nearest = GetIndex(
        std::ranges::min(others, {}, [&](const auto* other) { return std::abs(GetIndex(other) - own); }));
    _slots[static_cast<std::size_t>(own)]->GetTransform()->SetLocalPosition(SlotPosition(nearest));
}

void PlayerTeamView::UnlinkCharacter(IBattleCharacterModel& character, const Group& group) {
    PlayerCharacterUi* const portrait = RequirePortrait(character);
    if (!portrait) return;
    portrait->ShowSynergyUnlinked(true);
    SwapPortraitOutOfSynergy(character, group);
}

void PlayerTeamView::RelinkCharacter(IBattleCharacterModel& character) const {
    if (const auto* const portrait = RequirePortrait(character)) portrait->ShowSynergyUnlinked(false);
}

void PlayerTeamView::PlaySynergyCastFeedback(const Group& group) {
    // Taking the stroke out of the list means that a second call for this group does nothing, and
    // that a new layout leaves the playing one alone.
    const auto stroke = TakeStroke(group);
    if (!stroke) return;
    // The callback holds its own copy of the group, since it may run after the caller's is gone.
    StartCoroutine(stroke->PlayCastFeedback({this, [this, group] {
                                                 for (const auto* const member : group->Members())
                                                     SwapPortraitTo(member, PortraitState::Normal, true);
                                             }}));
}

Routine PlayerTeamView::MergePortraits(Characters joiners, int into) {
    // Stops short of a full share, so the last frame is not quite at the goal. TweenPortraits goes
    // on from wherever the portraits are and sets their scale back to 1.
    for (float share = 0; share < 1; share += Time::FrameTime() / MergeTime) {
        // Half a sine wave: the size rises from 1 to 1.2 halfway and falls back towards 1.
        const float swell = 1 + 0.2f * std::sin(share * std::numbers::pi_v<float>);
        for (const auto* const joiner : joiners) {
            const auto* const portrait = GetUiForModel(joiner);
            if (!portrait) continue;
            Transform& place = *portrait->GetTransform();
            // Brings the joiner to the front, so that it passes over the portraits on its way.
            place.SetAsLastSibling();
            place.SetLocalPosition(Lerp(SlotPosition(GetIndex(joiner)), SlotPosition(into), Smooth(share)));
            place.SetLocalScale({swell, swell, 1});
        }
        co_yield NextFrame;
    }
}

Routine PlayerTeamView::TweenPortraits(Characters order) {
    // Sorts by the place in the given order: portraits A, B, C with the order C, A, B become C, A,
    // B. Heroes missing from it go to the end, and the stable sort keeps them in their present
    // order.
    std::ranges::stable_sort(
        _slots, {}, [&](const auto& portrait) { return std::ranges::find(order, portrait->Model()); });
    // Gathered after the sort, so that each start belongs to the portrait of the same index.
    std::vector<Vector3> starts;
    for (const auto& portrait : _slots) {
        starts.push_back(portrait->GetTransform()->LocalPosition());
        portrait->GetTransform()->SetLocalScale(Vector3::One());
    }
    // The strokes go to their final places at once, ahead of the portraits.
    UpdateActiveSynergyStrokes();

    for (float share = 0;;) {
        // Cut to exactly 1, which puts the portraits precisely on their slots and makes the
        // comparison below reliable.
        share = std::min(share + Time::FrameTime() / TweenTime, 1.f);
        for (std::size_t i = 0; i < _slots.size(); ++i)
            _slots[i]->GetTransform()->SetLocalPosition(
                Lerp(starts[i], SlotPosition(static_cast<int>(i)), Smooth(share)));
        if (share == 1) co_return;
        co_yield NextFrame;
    }
}

void PlayerTeamView::SetStrokeAroundSynergy(const Group& group, bool playFeedback) {
    // Keeps a group to one stroke. A group that has shrunk below two loses its old one and gets no
    // other.
    if (const auto old = TakeStroke(group)) old->Stop();
    if (group->Members().size() < 2) return;

    SynergyStrokeVfx* const stroke =
        _strokePool.Get(*TemplateOf<SynergyStrokeVfx>(), _characterUiContainer.Get());
    stroke->PoolAction = Handler<Ref<SynergyStrokeVfx>>(
        this, [this](const Ref<SynergyStrokeVfx>& used) { _strokePool.Pool(used); });
    _strokes.push_back({group, stroke});
    // The new stroke has to be in the list by now, or it would play its intro without a size and
    // place.
    UpdateActiveSynergyStrokes();
    stroke->PlayIntro(playFeedback);
}

Ref<SynergyStrokeVfx> PlayerTeamView::TakeStroke(const Group& group) {
    // Groups are compared by their ID, so another object for the same group finds its stroke as
    // well.
    const auto found =
        std::ranges::find(_strokes, group->Id(), [](const Stroke& stroke) { return stroke.Around->Id(); });
    if (found == _strokes.end()) return nullptr;
    // Copied before the erasure, which destroys the entry. The stroke isn't stopped here; that is
    // left to the caller.
    const Ref<SynergyStrokeVfx> vfx = found->Vfx;
    _strokes.erase(found);
    return vfx;
}

void PlayerTeamView::UpdateActiveSynergyStrokes() const {
    for (const auto& [group, vfx] : _strokes) {
        int leftmost = SlotCount - 1;
        for (const auto* const member : group->Members()) {
            if (const int index = GetIndex(member); index >= 0) leftmost = std::min(leftmost, index);
        }
        // Takes the members to stand side by side, as a sorted row has them: three of them give
        // 630.
        const float width = SlotWidth * static_cast<float>(group->Members().size());
        RectTransform& rect = *vfx->GetRectTransform();
        rect.SetPivot({0, 0.5f});
        rect.SetSizeDelta({width, PlayerCharacterUi::Size.Y + Space::Small});
        // The pivot is on the left edge, so the stroke begins half a slot before the leftmost
        // member's center. If that center is at -210, three members are framed from -315 to 315.
        rect.SetLocalPosition(SlotPosition(leftmost) - Vector3{SlotWidth / 2, 0, 0});
    }
}

void PlayerTeamView::SwapPortraitOutOfSynergy(IBattleCharacterModel& character, const Group& group) {
    // The group may be null, and then there is no stroke to stop. Otherwise the whole group loses
    // its stroke, not just this character.
    if (const auto stroke = group ? TakeStroke(group) : nullptr) stroke->Stop();
    // A fallen hero keeps the state it had, as there is no readiness to fall back to.
    if (character.Health().IsEmpty()) return;
    SwapPortraitTo(&character,
                   character.CanUseAbility() ? PortraitState::PowerMoveReady : PortraitState::Normal, false);
}

}  // namespace Havrel
