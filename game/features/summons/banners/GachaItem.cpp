/*
 * Builds a banner's card once and fills it from a banner later. Initialize keeps the banner, loads
 * its picture and fits the featured characters into a fixed number of slots;
 * SetGuaranteedSummonText needs that banner, together with the player's state, for the ribbon.
 * Clicks on the card and on its odds icon go to the same handler, which raises
 * OddsInfoButtonPressed with the banner's id.
 */
#include "game/features/summons/banners/GachaItem.h"

#include "data/CharacterData.h"
#include "data/GachaState.h"
#include "game/features/summons/banners/GachaColorizedElement.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

constexpr int CharacterSlots = 3;

}  // namespace

void GachaItem::Build(Builder<GachaItem>& ui) {
    ui.AsColumn()
        .On(Surface::Card)
        .Width(880)
        .Pad(Space::Medium, Space::Large)
        .OnClick(&GachaItem::OnClickBackground);
    const auto picture = ui.Backdrop().Named("Picture").Cover(-8);
    picture->SetCrops(true);
    ui->_gachaImage = picture;
    ui.Backdrop("panel fill=#00000000 radius=27 border=#FFFFFF borderWidth=4")
        .Named("Rim")
        .With<GachaColorizedElement>();
    ui->_loadingSpinner = ui.Spinner().Pin(Align::Center, Align::Start, {0, -80});

    const auto characters = ui.Row("Featured").Grow().Gap(Space::Small).Centered();
    for (int slot = 0; slot < CharacterSlots; ++slot)
        ui->_characterList.emplace_back() = characters.Add<GachaItemCharacter>().AlignY(Align::End);
    const auto guarantee = ui.Ribbon("Guarantee").Centered();
    ui->_guarantee = guarantee;
    ui->_guaranteedSummonText = guarantee.Text().FontSize(34);
    ui->_oddsInfoButton = ui.IconButton("Odds", "information-variant")
                              .Pin(Align::End, Align::Start, {-24, -24})
                              .OnClick(&GachaItem::OnClickBackground);
}

void GachaItem::Initialize(GachaUtil::Banner banner, const IDatabaseService& database) {
    _banner = std::move(banner);
    GetGameObject()->SetName(_banner->GachaID);
    // Switched on before the load begins, so that a callback that comes at once can still switch
    // it off. Without a link it stays off.
    _loadingSpinner->SetActive(!_banner->CdnLink.empty());
    _gachaImage->Load(_banner->CdnLink, "Failed to load image with path: {}",
                      {this, [this] { _loadingSpinner->SetActive(false); }});
    // The characters then take colours of their own.
    GachaColorizedElement::SetColors(*GetGameObject(), _banner->GachaColor);

    const auto& featured = _banner->FeaturedCharacters;
    for (std::size_t slot = 0; slot < _characterList.size(); ++slot) {
        // A slot past the end of the list, or one whose character has no data, is hidden. With two
        // featured characters the third slot goes; with four, the fourth is not shown.
        const auto character = slot < featured.size() ? featured[slot].GetData(database) : nullptr;
        Activate(_characterList[slot], character != nullptr);
        if (character) _characterList[slot]->Initialize(*character);
    }
}

// The first-time guarantee goes before the counted one and lasts until the banner's id is in
// FirstTime10PullList. With neither, the ribbon is hidden and its text left as it was.
void GachaItem::SetGuaranteedSummonText(const GachaState& state) const {
    const auto& counted = _banner->GuaranteedSummonObject;
    const bool owesRarity = _banner->FirstTimeMultiSummonGuaranteed &&
                            std::ranges::count(state.FirstTime10PullList, _banner->GachaID) == 0;
    // Requires an id too, which makes the dereference further down valid.
    const bool counts = counted && !OrEmpty(counted->GuaranteedSummonId).empty();
    _guarantee->SetActive(owesRarity || counts);
    if (owesRarity) {
        _guaranteedSummonText->SetVariable("Star", _banner->FirstTimeMultiSummonGuaranteedRarity);
        _guaranteedSummonText->SetLocalizationKey("IDS_CAP_CHAR_DROP_ODDS_DESC");
    } else if (counts) {
        // The pulls still to go: with a SummonAmount of 30 and 12 counted for the id it shows 18,
        // and with no entry in the state the full 30.
        _guaranteedSummonText->SetVariable(
            "Summons", counted->SummonAmount -
                           GetValueOr(state.GuaranteedSummonAmounts, *counted->GuaranteedSummonId, 0));
        _guaranteedSummonText->SetLocalizationKey("IDS_CAP_CHAR_DROP_GUARANTEED_DESC");
    }
}

void GachaItem::SetOddsButtonEnabled(bool isEnabled) const { _oddsInfoButton->SetInteractable(isEnabled); }

void GachaItem::OnClickBackground() { OddsInfoButtonPressed(std::string(_banner->GachaID)); }

}  // namespace Havrel
