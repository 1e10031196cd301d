/*
 * Decides how an equipment slot looks and draws it. `GetSlotLook` derives a look from the equipper
 * and the catalog, and `Show` turns a look into mark, opacity, tint and icon through one table.
 * The icon arrives later through a load, so `Show` first clears what the previous item left.
 */
#include "game/ui/upgrades/EquipmentSlot.h"

#include "data/GearItemRarityData.h"
#include "data/GearSlot.h"
#include "data/SpriteDataRef.h"
#include "data/TechItemResource.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/resources/EquipmentCatalog.h"
#include "models/resources/MainEquippableItemModel.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

namespace {

// `Show` needs a row for each `SlotLook`, as it uses the search result without a check. The order
// of the rows doesn't matter.
constexpr struct {
    SlotLook Look;
    float Alpha;
    std::string_view Mark;
} Looks[] = {
    {SlotLook::Equipped, 1, ""},
    {SlotLook::CanEquip, 0.45f, "shape circle fill=#6BE585,#25A244 border=#0C4F20 icon=plus"},
    {SlotLook::MissingLevel, 0.45f, "shape circle fill=#FFB85C,#E07A14 border=#5A3008 icon=plus"},
    {SlotLook::Find, 0.3f, "shape circle fill=#5FB8FF,#2456D6 border=#10245A icon=magnify"},
    {SlotLook::FindMissingLevel, 0.3f, "shape circle fill=#6F779F,#4B527A border=#1A1E3A icon=magnify"},
    {SlotLook::Locked, 0, "shape circle fill=#6F779F,#4B527A border=#1A1E3A icon=lock"},
    {SlotLook::Craftable, 0.6f, "shape circle fill=#6BE585,#25A244 border=#0C4F20 icon=wrench"},
    {SlotLook::QuantityMet, 1, "shape circle fill=#6BE585,#25A244 border=#0C4F20 icon=check"},
};

}  // namespace

// The order of the checks matters: an equipped slot is reported as such whatever its level, and an
// item the catalog lacks is `Find` without a look at the level. At level 10 with 12 required, an
// item that is owned or craftable gives `MissingLevel`, any other `FindMissingLevel`. `Craftable`
// and `QuantityMet` never come from here; a caller passes them to `Show` itself.
SlotLook GetSlotLook(const Equipper& equipper, std::size_t index, const EquipmentCatalog& items) {
    const GearSlot* const slot = index < equipper.Slots.size() ? equipper.Slots[index].get() : nullptr;
    if (!slot) return SlotLook::Locked;
    if (equipper.IsEquipped(index)) return SlotLook::Equipped;
    const auto item = slot->GearItem ? items.Find(slot->GearItem->Uid) : nullptr;
    if (!item) return SlotLook::Find;
    const bool isLevelReached = equipper.Level >= slot->RequiredLevel;
    if (item->GetOwnedAmount() > 0 || item->IsItemCraftable())
        return isLevelReached ? SlotLook::CanEquip : SlotLook::MissingLevel;
    return isLevelReached ? SlotLook::Find : SlotLook::FindMissingLevel;
}

int GetRarityValue(const EquipableItemResource& item, const IDatabaseService& database) {
    const auto rarity = GetData<GearItemRarityData>(item.Rarity, database);
    return rarity ? rarity->RarityValue : 0;
}

void EquipmentSlot::Build(Builder<EquipmentSlot>& ui) {
    ui.BuildBase<EquippableSlotInstance>();
    ui->_mark = ui.Icon({}, IconSize::Small).Named("Mark").Pin(Align::End, Align::End, {12, -12});
}

void EquipmentSlot::Flip() const { Builder(*_mark).Pin(Align::Start, Align::End, {-12, -12}); }

void EquipmentSlot::Show(const EquipableItemResource* item, SlotLook look, const IDatabaseService& database) {
    _look = look;
    const auto& row = *std::ranges::find(Looks, look, [](const auto& each) { return each.Look; });
    _mark->SetSprite(Theme::IconSprite(row.Mark));
    _gearItem->SetColor(Color::White().WithAlpha(row.Alpha));
    // Comes before the image is cleared, so that the previous item's icon has no claim on this
    // one.
    _iconLoad.Drop();
    SetImage(nullptr, item ? GetRarityValue(*item, database) : 0);
    // Looks with an opacity below 1 get a muted rarity frame; `Equipped` and `QuantityMet` keep
    // the full colour.
    _gearRarityImage->SetColor(row.Alpha < 1 ? Color::Hex(0x9098B8) : Color::White());
    if (!item || !item->IconSprite) return;

    const auto load = SpriteBundledRef(item->IconSprite).Load();
    const std::string what = RecordCast<TechItemResource>(item) ? "Infrastructure part" : "Gear item";
    // Captures the description by value, because a failure may be reported after `Show` has
    // returned.
    load->AddFailed([what](const std::string& reason) {
        HvLogger::LogError(what + " sprite failed to load: " + reason);
    });
    _iconLoad.Start(this, load, [this](const AssetPtr<Sprite>& icon) { _gearItem->SetSprite(icon); });
}

}  // namespace Havrel
