/*
 * Lays out the character card from top to bottom: portrait and names, the ranks, the main stats,
 * the tabs and the scrolling list of sections. Each widget that `Show` fills later is wired to its
 * field here. The sections are created in a loop by name, and their contents are then added by
 * looking those names up.
 */
#include "game/shell/tooltips/characters/CharacterTooltipView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CharacterTooltipView::Build(Builder<CharacterTooltipView>& ui) {
    // `BuildCard` brings the closing, the arrows and the hidden canvas group, and returns the
    // column that takes everything below.
    const auto card = BuildCard(Builder(ui.Rectangle()));
    const auto head = card.Row().Gap(32);
    const auto frame = head.Overlay("Frame");
    ui->_colorized = frame.Backdrop("light glow").Cover(70);
    ui->_portrait = frame.Add<TooltipPortrait>();
    ui->_role = frame.Add<RolesComponent>().Pin(Align::Start, Align::Start, {-16, 16});

    const auto names = head.Column().Gap(Space::Tiny).Grow();
    ui->_characterName = names.Heading().Named("Name").FontSize(54);
    ui->_realName = names.Note().Named("RealName");
    ui->_starTiers = names.Add<StarTierComponent>().ContentX(Align::Start);
    // Makes a pill with an icon and returns only the number in it, which is what the fields hold.
    const auto value = [](const Node& parent, const char* name, const char* icon, Color color) {
        const auto pill = parent.Pill(name).AlignX(Align::Stretch);
        pill.Icon(icon, IconSize::Tiny).Tint(color);
        return pill.Number().FontSize(34);
    };
    const auto ranks = names.Row();
    ui->_characterLevel = value(ranks, "Level", "chevron-double-up", Theme::Good);
    const auto tier = value(ranks, "GearTier", "armor", Theme::Info);
    ui->_tierLevel = tier;
    // The parent is the pill around the number, so hiding it for a boss takes the icon along.
    ui->_gearTierObject = tier.Parent();
    ui->_power = value(ranks, "Power", "bolt", Theme::Accent);

    const auto stats = card.Row();
    const auto main = stats.Row().ContentX(Align::Stretch).Grow();
    ui->_attack = value(main, "Attack", "swords", Theme::Warning);
    ui->_defense = value(main, "Defense", "shield", Theme::Info);
    ui->_health = value(main, "Health", "heart", Theme::Bad);
    stats.IconButton("Stats", "chart-bar").OnClick(&CharacterTooltipView::StatsPressed);

    ui->_tabsComponent = card.Add<TabsComponent>();
    // With a fixed height a longer content has to scroll. Each change of position is reported, so
    // that the tabs can follow.
    const auto list = card.ScrollList().Height(880).OnChange(&CharacterTooltipView::OnScrollValueChanged);
    ui->_scrollView = list;
    // In the order of `TooltipSectionType`. The first text names the column, the second is the key
    // of the tab's title.
    const std::pair<const char*, const char*> sections[SectionCount] = {
        {"Effects", "IDS_CHAR_TOOL_EFFECTS_TITLE"},
        {"Equipment", "IDS_CHAR_EQUIPMENT_TITLE"},
        {"Abilities", "IDS_CHAR_TOOL_ABILITIES_TITLE"},
        {"Tags", "IDS_CHAR_TOOL_TAGS_TITLE"}};
    for (std::size_t i = 0; const auto& [name, key] : sections) {
        // Tab and section are added in the same pass, which gives them the same index.
        ui->_tabsComponent->AddTab(std::string(name) + "Tab", key, nullptr);
        ui->_sections[i++] = list.Column(name);
    }
    // The names looked up from here on have to match those in `sections`.
    ui->_statusEffects = list.Find("Effects").Card().Add<StatusEffectsContainer>().AsColumn();
    ui->_equipment = list.Find("Equipment").Add<EquipmentTooltipSection>();
    ui->_abilities = list.Find("Abilities").Add<AbilitiesTooltipSection>();
    ui->_tagsText = list.Find("Tags").Well().Pad(Space::Medium).Paragraph().FontSize(32);
}

}  // namespace Havrel
