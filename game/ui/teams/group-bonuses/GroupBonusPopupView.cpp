/*
 * Shows what a group gives, who belongs to it and how many of them are recruited. Show switches
 * off the portraits it already has, then asks Portrait for one per character, which creates those
 * that are still lacking. Taps leave the view as events, so it needs a subscriber to act on them,
 * and Reset removes the subscribers again.
 */
#include "game/ui/teams/group-bonuses/GroupBonusPopupView.h"

#include <fmt/core.h>

#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

namespace {

constexpr AbilityLocalizationUtils::GroupBonusStyles Styles{"textBlue", "textGreen", "textPrimary",
                                                            "textHighlight"};

}  // namespace

void GroupBonusPopupView::Build(Builder<GroupBonusPopupView>& ui) {
    const auto dialog = ui.Dialog();
    const auto banner = dialog.Row("Banner").Centered();
    ui->_backgroundImage = banner.Icon({}, 130);
    ui->_title = banner.Title();
    ui->_bonusDescription = dialog.Well().Paragraph().Named("Description").ContentX(Align::Start);
    ui->_portraitsTopRow = dialog.Row("TopRow").Centered().Gap(Space::Small);
    ui->_portraitsBottomRow = dialog.Flow("BottomRow").Gap(Space::Small);
    dialog.CloseCross().OnClick(&GroupBonusPopupView::OnClosePressed);
}

void GroupBonusPopupView::Show(const GroupBonusData& groupBonus,
                               std::span<const std::shared_ptr<const AbilityData>> abilities,
                               EntryPoint entryPoint, const CharacterList& characters,
                               const CharacterList& charactersInTeam) {
    if (groupBonus.BannerImage) _backgroundImage->ShowWithImage(SpriteBundledRef(groupBonus.BannerImage));
    // The team counts only before a battle. From character management the count is 0, whatever the
    // team holds.
    const auto members = entryPoint == EntryPoint::PreBattle ? charactersInTeam.size() : 0;
    AbilityLocalizationUtils::ShowHighlightedGroupBonusList(*_bonusDescription, abilities, Styles,
                                                            static_cast<int>(members),
                                                            static_cast<int>(characters.size()));

    // A shorter list must not leave old portraits standing: after six characters, a list of four
    // uses the first four and leaves the last two off.
    for (const auto& portrait : _portraits)
        Activate(portrait, false);
    for (std::size_t index = 0; const auto& character : characters) {
        CharacterPortraitGroupBonus& portrait = Portrait(index++);
        portrait.SetVisible(true);
        portrait.ResetView();
        // Tells the portrait whether its character is in the team. They are matched by uid, so the
        // two lists needn't share the same objects.
        portrait.Initialize(character, std::ranges::count(charactersInTeam, character->Uid(),
                                                          &RosterCharacterModel::Uid) > 0);
        portrait.SetOnClickAction(Bind<&GroupBonusPopupView::OnCharacterSelected>(this));
    }
    // Four characters fit into the top row and leave this one off; the fifth switches it on.
    Activate(_portraitsBottomRow, characters.size() > MaxPortraitsInTopRow);

    // The list also holds characters who aren't recruited, so six members of whom three are
    // recruited give 3/6.
    _title->SetText(fmt::format(
        "{}  <size=85%>{}/{}</size>", LocalizationUtil::Localize(OrEmpty(groupBonus.LocalizationKey)),
        std::ranges::count_if(characters, &RosterCharacterModel::IsRecruited), characters.size()));
}

// Returns the portrait at an index and creates it if it is the next one. The index may be at most
// the current count, since a new portrait is only added at the end; Show keeps to this by counting
// up from 0. Indices 0 to 3 go to the top row and later ones to the bottom row, and as an index
// keeps its portrait, none ever has to change rows.
CharacterPortraitGroupBonus& GroupBonusPopupView::Portrait(std::size_t index) {
    const auto& row = index < MaxPortraitsInTopRow ? _portraitsTopRow : _portraitsBottomRow;
    if (index == _portraits.size())
        _portraits.emplace_back(Instantiate(TemplateOf<CharacterPortraitGroupBonus>(), row.Get()));
    return *_portraits[index];
}

void GroupBonusPopupView::Reset() {
    // The portraits themselves are kept, so the next Show can use them again.
    for (const auto& portrait : _portraits)
        portrait->ResetView();
    // Show doesn't touch the subscribers, so without this a view that is shown again would still
    // call those of the last popup.
    CharacterSelected.Clear();
    ClosePressed.Clear();
}

}  // namespace Havrel
