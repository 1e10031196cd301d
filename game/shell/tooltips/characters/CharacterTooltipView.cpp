/*
 * Fills the character card from a roster or a battle model and keeps tabs and scrolling in step.
 * Each `Show` runs `ShowIdentity` first, which empties the reused sections, then fills stats and
 * sections, and ends with `ShowSections`, which decides what is visible and reveals the card. From
 * then on a tapped tab scrolls the list through `ScrollTo`, and a scrolled list selects its tab
 * through `OnScrollValueChanged`. `_scrolling` stands between the two, so that they don't answer
 * each other.
 */
#include "game/shell/tooltips/characters/CharacterTooltipView.h"

#include "core/errors/EnumName.h"
#include "data/StatusEffectConfig.h"
#include "data/colors/ColorWheel.h"
#include "data/database/IDatabaseService.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "engine/loop/Coroutine.h"
#include "engine/loop/Time.h"
#include "engine/ui/layout/Layout.h"
#include "game/shell/tooltips/characters/StatTexts.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/enemies/IEnemyModel.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void CharacterTooltipView::Show(const RosterCharacterModel& model, const IDatabaseService& database) {
    const ICharacterDataWrapper& data = *model.Data();
    SetArrowsActiveState(false);
    ShowIdentity(data, data.Color(), model.Level(), model.GearTier(), model.GetPowerRating());
    // Only basic colors map to an attack stat of their own; the others show the blue attack.
    const auto attack =
        IsBasicColor(data.Color()) ? GetColorCharacterStatType(data.Color()) : CharacterStatType::BlueAttack;
    _health->SetText(std::to_string(model.GetComputedStat(CharacterStatType::Health)));
    _defense->SetText(std::to_string(model.GetComputedStat(CharacterStatType::Defense)));
    _attack->SetText(std::to_string(model.GetComputedStat(attack)));
    _abilities->Initialize(model, database);
    // A roster character brings neither status effects nor equipment, so just abilities and tags
    // can appear.
    ShowSections(false, false);
}

void CharacterTooltipView::Show(const IBattleCharacterModel& model, const IDatabaseService& database,
                                bool showArrows, int nbSynergyGroupMembers) {
    SetArrowsActiveState(showArrows);
    ShowIdentity(*model.Data(), model.Color(), model.CharacterLevel(), model.GearTier(),
                 model.GetPowerRating());
    // Passes on the unmodified and the modified stat as a pair, next to the number to print. For
    // health that number is the current health and not the stat.
    const auto adjusted = [&](CharacterStatType stat, int shown) {
        return GetAdjustedStatString({model.GetUnmodifiedStat(stat), model.GetStat(stat)}, shown);
    };
    const int armor = model.Armor().Current();
    // Armor is appended to the health only when there is some: 250 adds a blue "+250", 0 adds
    // nothing.
    _health->SetText(adjusted(CharacterStatType::Health, model.Health().Current()) +
                     (armor > 0 ? " <style=textBlue>+" + std::to_string(armor) : ""));
    _defense->SetText(adjusted(CharacterStatType::Defense, model.GetStat(CharacterStatType::Defense)));
    _attack->SetText(adjusted(model.MainAttackStat(), model.GetStat(model.MainAttackStat())));

    _statusEffects->Init(database.GetConfig<StatusEffectConfig>());
    for (const auto& effect : model.StatusEffectsModel().AllEffects())
        _statusEffects->AddStatusEffect(effect, true, true);
    const auto* const enemy = dynamic_cast<const IEnemyModel*>(&model);
    const EnemyEquipmentModel* const equipment = enemy ? enemy->Equipment : nullptr;
    // Without equipment the section keeps its earlier content, and `ShowSections` hides it.
    if (equipment) _equipment->Initialize(*equipment, database);
    _abilities->Initialize(model, database, nbSynergyGroupMembers);
    ShowSections(_statusEffects->GetStatusEffectCount() > 0, equipment != nullptr);
}

void CharacterTooltipView::ShowIdentity(const ICharacterDataWrapper& data, ColorType color, int level,
                                        int gearTier, int power) {
    // Has to precede the filling of both sections, which only add to what is there.
    _abilities->Reset();
    _statusEffects->Reset();
    _portrait->Show(data);
    _colorized->SetColor(ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(EnumName(color)));
    Activate(_role, data.Role() != nullptr);
    if (data.Role()) _role->SetRole(*data.Role(), color);
    _characterName->SetLocalizedText(data.LocalizedName());
    data.RealNameKey().empty() ? _realName->Hide() : _realName->SetLocalizationKey(data.RealNameKey());

    // A boss has no stars and no gear tier on its card, and brings its power rating as a finished
    // text.
    const auto* const boss = dynamic_cast<const RaidBossDataWrapper*>(&data);
    _starTiers->HideAndReset();
    if (!boss) _starTiers->ShowCharacterStars(data.Rarity());
    _gearTierObject->SetActive(!boss);
    _characterLevel->SetText(std::to_string(level));
    _tierLevel->SetText(std::to_string(gearTier));
    _power->SetText(boss ? boss->GetPowerRatingText() : std::to_string(power));

    std::string tags;
    // Each key gets its own "loc:" mark, so the keys A and B become "loc:A, loc:B".
    for (const std::string& key : data.GetTagsStringLoc())
        tags += (tags.empty() ? "loc:" : ", loc:") + key;
    tags.empty() ? _tagsText->SetText("") : _tagsText->SetLocalizedText(std::move(tags));
}

void CharacterTooltipView::ShowSections(bool hasEffects, bool hasEquipment) {
    // In the order of `TooltipSectionType`. Tags are always shown, even when their text is empty.
    const bool isShown[SectionCount] = {hasEffects, hasEquipment, _abilities->HasContent(), true};
    for (int i = 0; const auto& section : _sections) {
        Activate(section, isShown[i]);
        _tabsComponent->SetTabActiveState(i, isShown[i]);
        ++i;
    }
    // Abilities and tags alone make 2, which isn't above the threshold, so the tabs stay hidden.
    // Status effects as a third section bring them in.
    Activate(_tabsComponent, std::ranges::count(isShown, true) > HiddingTabThreshold);
    // The handler is taken off while the first tab is selected, so that this can't start a scroll.
    // Clearing also keeps handlers from piling up over several showings.
    _tabsComponent->TabButtonPressedAction.Clear();
    _tabsComponent->SetFirstActiveTab();
    _tabsComponent->TabButtonPressedAction += Bind<&CharacterTooltipView::OnTabButtonSelected>(this);

    // A scroll still running from the last showing would go on moving the content after the reset
    // below.
    StopCoroutine(_scrolling);
    _scrollView->SetVerticalPosition(1);
    _scrollView->Vertical = _scrollView->Content->Size().Y > _scrollView->View().Size().Y;
    ActivateCanvasGroup();
}

void CharacterTooltipView::OnTabButtonSelected(int index, bool) {
    if (!_scrollView->Vertical) return;
    // The farthest the content can move. With a content of 1400 and a view of 880 that is 520: a
    // section whose top lies at -300 scrolls to 300, one at -700 stops at 520 instead of 700.
    const float hidden = _scrollView->Content->Size().Y - _scrollView->View().Size().Y;
    StopCoroutine(_scrolling);
    _scrolling = StartCoroutine(
        ScrollTo(std::min(hidden, -_sections.at(static_cast<std::size_t>(index))->OffsetMax().Y)));
}

Routine CharacterTooltipView::ScrollTo(float target) {
    constexpr float TweenTime = 0.1f;
    // Ends the list's own movement before the start is read, so that it doesn't pull against the
    // tween.
    _scrollView->StopMovement();
    const float start = _scrollView->Content->AnchoredPosition().Y;
    for (float progress = 0; progress < 1;) {
        // Progress is the share of `TweenTime` that has passed: a frame of 0.02 s adds 0.2, so the
        // scroll takes about five frames.
        progress += Time::FrameTime() / TweenTime;
        _scrollView->Content->SetAnchoredPosition({0, Lerp(start, target, progress)});
        co_yield NextFrame;
    }
}

void CharacterTooltipView::OnScrollValueChanged() const {
    // During a scroll started by a tab the sections passed on the way must not take over the
    // selection.
    if (_scrolling && _scrolling->IsRunning()) return;
    for (int i = 0; i < SectionCount; ++i) {
        const RectTransform& section = *_sections[static_cast<std::size_t>(i)];
        // The first active section whose center is in view wins. If there is none, the selected
        // tab stays as it is.
        if (section.IsActive() &&
            _scrollView->View().LocalRect().Contains(_scrollView->BoundsInView(section).Center()))
            return _tabsComponent->UpdateActivatedTabs(i);
    }
}

}  // namespace Havrel
