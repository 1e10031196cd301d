/*
 * Lays out the header of a character and fills it with that character's data. Build creates the
 * widgets and stores them in the wired fields, which Show relies on, so it has to come first. Show
 * can then be called for one character after another. The traits appear twice: in short in the
 * pill and at length in the tooltip that a tap on the role opens.
 */
#include "game/features/characters/CharacterHeader.h"

#include <fmt/ranges.h>

#include "core/errors/EnumName.h"
#include "data/CharacterFactionData.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/localization/LocalizationUtil.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/InnerPopup.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {

void CharacterHeader::Build(Builder<CharacterHeader>& ui) {
    constexpr float SideWidth = 190;
    const auto row = ui.AsColumn().Gap(Space::Tiny).Row().Pad(Space::Small, Space::Small);
    // The fill given here is only a start: Show tints this panel with the portrait colour of the
    // character.
    ui->_colorizedElement = row.Backdrop("panel fill=#C8C8C8,#505050 radius=30 gloss=0.25 shadow=12");

    const auto banner =
        row.Column("Banner").Width(SideWidth).Gap(0).Centered().OnClick(&CharacterHeader::BannerPressed);
    ui->_banner = banner;
    // Without a transition the banner looks the same whether or not Show lets it be pressed.
    ui->_banner->Transition = Transition::None;
    const auto emblems = banner.Row().Gap(Space::Tiny).Centered();
    ui->_factionImage = emblems.Icon().Named("Faction");
    ui->_groupImage = emblems.Icon().Named("Group");
    ui->_factionText = banner.Number().FontSize(30);

    const auto names = row.Column().Grow().Gap(0).Centered();
    ui->_characterName = names.Title().Named("Name").Tint(Theme::Text);
    ui->_realName = names.Text().Named("RealName").FontSize(32);
    ui->_starTiers = names.Add<StarTierComponent>("Stars");
    ui->_starTiers->SetStarSize(52);

    ui->_role = row.Overlay("Role")
                    .Size(SideWidth, 140)
                    .OnClick(&CharacterHeader::ToggleRoleTooltip)
                    .Add<RolesComponent>()
                    .Size(104);
    ui->_tags = ui.Pill().Text().Named("Tags").FontSize(28).Tint(Theme::SoftText);

    const auto tooltip = ui.Panel("RoleTooltip").Width(640).Pin(Align::End, Align::Start, {0, -230}).Hidden();
    SortAlone(tooltip, SortingLayer::Ui, 1);
    // A tap on the open tooltip closes it, by the same toggle that the role uses.
    ui->_roleTooltip = tooltip.OnClick(&CharacterHeader::ToggleRoleTooltip);
    ui->_roleDescription = tooltip.Add<RoleDescriptionComponent>();
    ui->_tagsDescription = tooltip.Paragraph().Named("Traits");
}

void CharacterHeader::Show(const ICharacterDataWrapper& character) const {
    _colorizedElement->SetColor(
        ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(EnumName(character.Color())));
    _characterName->SetText(character.LocalizedName());
    // Not everybody has a real name. An empty key hides the line instead of being looked up.
    character.RealNameKey().empty() ? _realName->Hide()
                                    : _realName->SetLocalizationKey(character.RealNameKey());
    // The stars of the character shown before are cleared first, as the header is reused.
    _starTiers->ResetState();
    _starTiers->ShowCharacterStars(character.Rarity());

    if (const auto faction = character.Faction()) {
        _factionImage->ShowWithImage(SpriteBundledRef(faction->UiIconSprite));
        _factionText->SetLocalizationKey(OrEmpty(faction->LocalizationKey));
    }
    const auto group = character.GroupBonus();
    group ? _groupImage->ShowWithImage(SpriteBundledRef(group->IconSprite)) : _groupImage->HideAndReset();
    // This is what keeps BannerPressed to characters with a group: for the others the banner takes
    // no press.
    _banner->SetInteractable(group != nullptr);
    if (const auto role = character.Role()) {
        _role->SetRole(*role, character.Color());
        _roleDescription->Initialize(*role, character.Color());
    }
    ShowTags(character);
}

void CharacterHeader::ShowTags(const ICharacterDataWrapper& character) const {
    std::string lines;
    // Each pair becomes a line of its own, so "Origin" and "Forest" give "Origin  Forest" and a
    // line break. The last line ends with a break as well, and without pairs the text is empty.
    for (const auto& [title, value] : character.GetTagsAndCategoryStringLoc())
        lines +=
            fmt::format("{}  {}\r\n", LocalizationUtil::Localize(title), LocalizationUtil::Localize(value));
    _tagsDescription->SetText(lines);
    // A copy, so the prefix doesn't reach the character's own data. Two keys A and B end up as
    // "loc:A, loc:B", and it is left to the text component to localize them.
    std::vector<std::string> tags = character.GetTagsStringLoc();
    for (std::string& tag : tags)
        tag.insert(0, "loc:");
    _tags->SetLocalizedText(fmt::to_string(fmt::join(tags, ", ")));
}

}  // namespace Havrel
