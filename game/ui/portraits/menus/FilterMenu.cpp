/*
 * Turns the traits of the given characters into filters that can be ticked, at most one of each
 * kind. UpdateWithPlayerState gathers the tags and marks those that are applied, and Refresh then
 * works out Disabled from Active and redraws the rows. A tap flips Active, refreshes, and tells
 * the owner through the add or the remove event. Entries holds the state and the visible rows only
 * mirror it, so a change to a row's Data needs a Refresh after it.
 */
#include "game/ui/portraits/menus/FilterMenu.h"

#include <algorithm>

#include "core/events/SetListener.h"
#include "data/SpriteDataRef.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/utilities/DisplayOrder.h"
#include "game/ui/portraits/menus/ListMenu.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterTags.h"

namespace Havrel {

namespace {

using Characters = std::span<const std::shared_ptr<RosterCharacterModel>>;

/// One for each value of the trait, in the order that `comesBefore` gives to the characters that have them.
template <class TTag, class Trait>
void AddTags(std::vector<TagData>& tags, Characters characters, std::span<const FilterMenu::Tag> applied,
             Trait trait, bool (*comesBefore)(const ICharacterDataWrapper&, const ICharacterDataWrapper&)) {
    // Each tag is kept with the first character that has it, whose data serves to sort the tag and
    // to match it against the applied filters.
    std::vector<std::pair<const RosterCharacterModel*, FilterMenu::Tag>> found;
    for (const auto& character : characters) {
        const auto record = std::invoke(trait, *character->Data());
        const auto isKnown = [&](const auto& entry) { return entry.second->Matches(*character); };
        // Red, blue and red again give two tags: the third character already matches the first
        // tag. One without the trait adds nothing.
        if (record && std::ranges::none_of(found, isKnown))
            found.emplace_back(character.get(), std::make_shared<TTag>(record));
    }
    std::ranges::stable_sort(found, [&](const auto& left, const auto& right) {
        return comesBefore(*left.first->Data(), *right.first->Data());
    });
    for (const auto& [bearer, tag] : found) {
        // The cast keeps the kinds apart, since a colour and a faction filter can both match the
        // same bearer.
        const auto same = std::ranges::find_if(applied, [&](const FilterMenu::Tag& other) {
            return dynamic_cast<const TTag*>(other.get()) && other->Matches(*bearer);
        });
        tags.push_back(same != applied.end() ? TagData{*same, true} : TagData{tag});
    }
}

// Gets only characters that have a faction, since AddTags leaves out the others before it sorts.
PseudoEnums::Faction FactionOf(const ICharacterDataWrapper& character) {
    return PseudoEnumConverter::ToPseudoEnum<PseudoEnums::Faction>(character.Faction().get());
}

bool AreOfAKind(const ITag& left, const ITag& right) { return typeid(left) == typeid(right); }

}  // namespace

void FilterMenuEntry::Build(Builder<FilterMenuEntry>& ui) {
    ui->_look = ui.AsRow().On(Surface::Card).Height(88).Pad(Space::Large, 0).OnClick(&FilterMenuEntry::OnTap);
    ui->_image = ui.Icon({}, IconSize::Small);
    ui->_title = ui.Text().Named("Title").Grow();
    ui->_checkmark = ui.Icon("check", IconSize::Small).Named("Tick").Tint(Theme::Good);
}

void FilterMenuEntry::Show(const TagData& data) const {
    GetGameObject()->SetName(data.Tag->GetLocalizationKey());
    _title->SetLocalizationKey(data.Tag->GetLocalizationKey());
    const auto* const color = dynamic_cast<const ColorTag*>(data.Tag.get());
    // Only colours have an icon. For other kinds it is reset, as the row may have shown a colour
    // before.
    color ? _image->ShowWithImage(SpriteBundledRef(color->Data()->IconSprite)) : _image->HideAndReset();
    Activate(_checkmark, data.Active);
    _look->Alpha = data.Disabled ? 0.5f : 1;
}

void FilterMenu::Build(Builder<FilterMenu>& ui) {
    const auto panel = BuildListMenu({ui, ui.Self()}, "IDS_FILTER_SELECTION_TITLE");
    panel.SecondaryButton("Clear", "IDS_FILTER_CLEAR_BTN").Compact().OnClick(&FilterMenu::ClearFilters);
    panel.CloseCross().OnClick(&FilterMenu::Hide);
}

void FilterMenu::Initialize(Handler<Tag> onAddFilter, Handler<Tag> onRemoveFilter, Handler<> onClear) {
    Hide();
    SetEntriesFromDatas(std::span<const TagData>());
    // Has to come before the new handlers are set, or the new owner would be told instead of the
    // former one. On the first call nobody listens yet.
    _onClear();
    SetListener(_onAddFilter, std::move(onAddFilter));
    SetListener(_onRemoveFilter, std::move(onRemoveFilter));
    SetListener(_onClear, std::move(onClear));
}

void FilterMenu::UpdateWithPlayerState(Characters characters, std::span<const Tag> applied) {
    using Data = ICharacterDataWrapper;
    std::vector<TagData> tags;
    AddTags<ColorTag>(tags, characters, applied, &Data::ColorInfo, [](const Data& left, const Data& right) {
        return ColorTypeComparer(left.Color(), right.Color());
    });
    AddTags<FactionTag>(tags, characters, applied, &Data::Faction, [](const Data& left, const Data& right) {
        return FactionComparer(FactionOf(left), FactionOf(right));
    });
    AddTags<GroupBonusTag>(tags, characters, applied, &Data::GroupBonus,
                           [](const Data& left, const Data& right) {
                               return GroupBonusesComparer(left.GroupBonus().get(), right.GroupBonus().get());
                           });
    // The tags gathered above all have Disabled false, whichever are active, so the Refresh that
    // follows is needed.
    SetEntriesFromDatas(tags);
    Refresh();
}

void FilterMenu::Show() {
    GetGameObject()->SetActive(true);
    InitVirtualCanvas();
}

void FilterMenu::ResetFilterMenu() {
    for (Row& row : Entries)
        row.Data.Active = false;
    Refresh();
}

void FilterMenu::ClearFilters() {
    ResetFilterMenu();
    _onClear();
}

void FilterMenu::InitializeEntry(const TagData& data, FilterMenuEntry& entry, int index) {
    entry.Show(data);
    // The handler holds the index and not the data, so that a tap changes the row stored in
    // Entries.
    SetListener(entry.OnTap, {this, [this, index] { OnPanelTapped(index); }});
}

void FilterMenu::OnPanelTapped(int index) {
    TagData& tapped = Entries.at(static_cast<std::size_t>(index)).Data;
    // With red ticked, red and blue are both Disabled. A tap on blue ends here, whereas red is
    // Active too and can be unticked, which frees blue again.
    if (tapped.Disabled && !tapped.Active) return;
    tapped.Active = !tapped.Active;
    Refresh();
    // A copy, as the owner may fill the menu anew.
    (tapped.Active ? _onAddFilter : _onRemoveFilter)(Tag(tapped.Tag));
}

void FilterMenu::Refresh() {
    for (Row& row : Entries) {
        // Depends on Active alone, which this loop doesn't change, so the order of the rows makes
        // no difference.
        row.Data.Disabled = std::ranges::any_of(Entries, [&](const Row& other) {
            return other.Data.Active && AreOfAKind(*other.Data.Tag, *row.Data.Tag);
        });
        // A row without an entry keeps its new state in Data, and InitializeEntry shows it once
        // there is one.
        if (row.Entry) row.Entry->Show(row.Data);
    }
}

}  // namespace Havrel
