/*
 * Lays out and fills the screen for one inventory item. Build creates the widgets and OnCreated
 * connects the list of characters to CharacterPressed. Initialize can then run again and again,
 * once for each item shown: it fills the common parts, hides the optional ones and lets ShowGear
 * and ShowAbility bring in what applies. The view keeps no item; presses and focus go out through
 * its events, and the listener decides what happens.
 */
#include "game/features/inventory/ShowcaseView.h"

#include <fmt/format.h>

#include "data/AbilityData.h"
#include "data/AbilityLevelData.h"
#include "data/BattleItemResource.h"
#include "data/GearItemRarityData.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/portraits/lists/RecommendedSection.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

// An amount of 7 reads "x7" for currency, "7/20" for recruitment shards and plain "7" for the
// other types.
std::string QuantityOf(InventoryItemType type, std::int64_t amount) {
    if (type == InventoryItemType::Currency) return fmt::format("x{}", amount);
    return type == InventoryItemType::RecruitmentShards ? fmt::format("{}/20", amount)
                                                        : std::to_string(amount);
}

}  // namespace

void ShowcaseView::Build(Builder<ShowcaseView>& ui) {
    const auto screen = ui.ScreenBetweenBars().ContentY(Align::Center);
    ui->_title = screen.Title().Named("Title").Centered();
    ui->_gearRarityText = screen.Text().Named("Rarity").Tint(Theme::Accent).Centered();

    const auto stage = screen.Row("Stage").Height(460);
    // int{Left} turns the enumerator into the int that the event carries; the listener compares it
    // with the same enum.
    ui->_leftArrow =
        stage.IconButton("Left", "chevron-left").OnClick(&ShowcaseView::OnArrowPressedAction, int{Left});
    const auto middle = stage.Overlay("Item").Grow();
    middle.Icon("light glow", 560).Tint(Theme::Info.WithAlpha(0.6f));
    ui->_iconImage = middle.Icon({}, IconSize::Huge);
    ui->_rightArrow =
        stage.IconButton("Right", "chevron-right").OnClick(&ShowcaseView::OnArrowPressedAction, int{Right});
    ui->_quantityText = screen.Pill().AlignX(Align::Center).Number().Named("Quantity").FontSize(52);

    const auto panel = screen.Panel();
    ui->_description = panel.Paragraph().Named("Description").Centered();
    ui->_abilityDescription = panel.Paragraph().Named("Ability").Tint(Theme::Info).Centered();
    // Holds both the heading and the section of characters, so that switching _neededBy on or off
    // takes them together.
    const auto neededBy = panel.Column("NeededBy").Gap(Space::Tiny);
    ui->_neededBy = neededBy;
    neededBy.Note("IDS_INV_NEEDED_BY_TITLE");
    ui->_gearNeededSection = neededBy.Add<GearNeededSection>();
    ui->_findButton = screen.PrimaryButton("Find", "IDS_INV_FIND_BTN")
                          .Width(480)
                          .AlignX(Align::Center)
                          .OnClick(&ShowcaseView::FindButtonPressed);
}

void ShowcaseView::OnCreated() {
    // Passes the section's event on, so that listeners need to know this view only.
    _gearNeededSection->CharacterPressedAction +=
        {this, [this](const std::string& uid) { CharacterPressed(uid); }};
}

void ShowcaseView::Initialize(InventoryItemType type, const InventoryEntry& entry, Context& context) const {
    const ResourceData& item = *entry.Resource;
    _title->SetLocalizationKey(OrEmpty(item.LocalizationKey));
    _iconImage->ShowWithImage(SpriteBundledRef(item.IconSprite));
    _quantityText->SetText(QuantityOf(type, entry.Amount));
    // The key is dereferenced only once OrEmpty has shown that it has text. Without a key the text
    // is blanked, or the description of the item before would stay.
    OrEmpty(item.DescriptionKey).empty() ? _description->SetText("")
                                         : _description->SetLocalizationKey(*item.DescriptionKey);
    // The optional parts are reset before the checks below, because the same view is filled again
    // as the arrows move. Otherwise gear that nobody needs would still show the characters of the
    // gear before it.
    _gearRarityText->Hide();
    _abilityDescription->Hide();
    _neededBy->SetActive(false);
    // A first answer only: ShowGear may switch the button off again, so it has to run after this.
    _findButton->SetActive(type == InventoryItemType::Gear || type == InventoryItemType::Consumables);

    if (type == InventoryItemType::Gear) ShowGear(entry, context);
    // Decided by the class of the record and not by the type passed in; the cast gives null for
    // other records.
    if (const auto* const battleItem = RecordCast<BattleItemResource>(&item))
        ShowAbility(*battleItem, *context.GetBinding<IDatabaseService>());
}

void ShowcaseView::ShowGear(const InventoryEntry& gear, Context& context) const {
    if (gear.Rarity) _gearRarityText->SetLocalizationKey(OrEmpty(gear.Rarity->LocalizationKey));

    const auto model = context.GetBinding<ResourceModel>()->GetMainEquipableItemModel(
        EquipmentKind::Gear, OrEmpty(gear.Resource->Uid));
    // Without a model the find button stays as Initialize set it.
    if (!model) return;
    // What is crafted is found nowhere.
    if (!model->GetComponents().empty()) _findButton->SetActive(false);
    if (model->EquippersNeedingThisItem.empty()) return;
    std::vector<RosterModel::Character> characters;
    // A uid for which the roster returns no character is skipped, so the section can list fewer
    // than the model names.
    for (const std::string& uid : model->EquippersNeedingThisItem) {
        if (auto character = context.GetBinding<RosterModel>()->GetCharacter(uid))
            characters.push_back(std::move(character));
    }
    _neededBy->SetActive(true);
    _gearNeededSection->Initialize(characters);
    _gearNeededSection->Show();
}

void ShowcaseView::ShowAbility(const BattleItemResource& item, const IDatabaseService& database) const {
    const auto ability = database.Get<AbilityData>(item.Ability.Uid);
    if (!ability) return;
    // The description is taken from the first level. An ability without levels leaves the text
    // hidden and is logged, whereas a missing ability returns above without a log entry.
    if (!ability->LevelDatas.empty())
        return _abilityDescription->SetLocalizationKey(ability->LevelDatas.front()->DescriptionKey);
    HvLogger::LogWarning(fmt::format("Missing AbilityLevelData for {}'s ability {}.",
                                     OrEmpty(item.FriendlyName), OrEmpty(ability->NameKey)));
}

void ShowcaseView::SetArrowsInteractive(bool isFirst, bool isLast) const {
    _leftArrow->SetInteractable(!isFirst);
    _rightArrow->SetInteractable(!isLast);
}

Routine ShowcaseView::OnGainFocus() {
    // Listeners are told before the base class's routine is yielded.
    GainFocus();
    co_yield TrackedView::OnGainFocus();
}

}  // namespace Havrel
