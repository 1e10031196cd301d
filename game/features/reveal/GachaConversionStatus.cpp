/*
 * Builds two badges, one for a new recruit and one for what a known character was turned into, and
 * shows at most one of them for a pull. SetConversionStatus sets both afresh, so the component can
 * be used for one pull after another.
 */
#include "game/features/reveal/GachaConversionStatus.h"

#include "data/CharacterData.h"
#include "data/CurrencyRessource.h"
#include "data/GachaResultPayload.h"
#include "data/SpriteDataRef.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GachaConversionStatus::Build(Builder<GachaConversionStatus>& ui) {
    const auto converted = ui.AsOverlay().Pill("Converted");
    ui->_convertedConversionStatusObject = converted;
    ui->_convertedImage = converted.Icon();
    ui->_convertedAmount = converted.Number().FontSize(52);
    const auto recruit = ui.Tag("New").Pad(Space::Large, Space::Tiny);
    recruit.Number("IDS_PORTRAIT_NEW_TITLE").FontSize(52);
    ui->_newConversionStatus = recruit;
}

void GachaConversionStatus::SetConversionStatus(const IDatabaseService& database,
                                                const CharacterData& character,
                                                const GachaResultPayload& pull) const {
    _newConversionStatus->SetActive(pull.NewRecruit);
    // Hidden first, since a new recruit, or a pull with no amount of at least 1, never reaches
    // show.
    _convertedConversionStatusObject->SetActive(false);
    if (pull.NewRecruit) return;

    const auto show = [this](const std::shared_ptr<const SpriteDataRef>& icon, int amount) {
        _convertedConversionStatusObject->SetActive(true);
        _convertedImage->ShowWithImage(SpriteBundledRef(icon));
        _convertedAmount->SetText("+" + std::to_string(amount));
    };
    const auto iconOf = [&](PseudoEnums::CurrencyType type) {
        const auto currency = PseudoEnumConverter::GetData(type, database);
        // The icon is null when the database has no such currency; the amount is still set.
        return currency ? currency->IconSprite : nullptr;
    };
    // The first amount of at least 1 wins. With 0 shards, 20 basic and 5 elite tokens the badge
    // reads "+20" with the basic token's icon, and the elite tokens aren't shown.
    if (pull.CharacterShards >= 1) {
        show(character.CharacterShardSprite, pull.CharacterShards);
    } else if (pull.BasicTokens >= 1) {
        show(iconOf(PseudoEnums::CurrencyType::SC_BasicToken), pull.BasicTokens);
    } else if (pull.EliteTokens >= 1) {
        show(iconOf(PseudoEnums::CurrencyType::SC_EliteToken), pull.EliteTokens);
    }
}

}  // namespace Havrel
