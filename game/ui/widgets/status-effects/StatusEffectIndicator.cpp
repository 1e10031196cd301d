/*
 * Shows one status effect as a tinted badge with an icon and a turn number, and its texts on
 * request. `Init` keeps the effect and looks up its icon and texts in the config.
 * `UpdateTurnCounter` reads the kept effect again, so `Init` has to run first.
 */
#include "game/ui/widgets/status-effects/StatusEffectIndicator.h"

#include "data/SpriteDataRef.h"
#include "data/StatusEffectsInfo.h"
#include "data/constants/AbilityTags.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/abilities/StatusEffect.h"
#include "models/battle/abilities/StatusEffectLooks.h"

namespace Havrel {

void StatusEffectIndicator::Build(Builder<StatusEffectIndicator>& ui) {
    ui.AsRow().Gap(Space::Small);
    const auto badge = ui.Overlay("Badge").Size(IconSize::Tiny);
    ui->_frame = badge.Backdrop("shape circle fill=#FFFFFF,#B8B8B8 border=#202020");
    ui->_icon = badge.Icon({}, 32);
    ui->_turnCounter = badge.Number().FontSize(22).Size(24).Pin(Align::End, Align::End, {6, -6});
    badge.Plays(ClipBuilder("In", 0.3f).Scale(badge, {2, 1}, {.Ease = Ease::OutBack}));

    const auto texts = ui.Column("Texts").Grow().Gap(0).Hidden();
    ui->_texts = texts;
    ui->_title = texts.Text();
    ui->_description = texts.Paragraph();
}

void StatusEffectIndicator::Init(std::shared_ptr<StatusEffect> effect, const StatusEffectConfig& config,
                                 bool withTitle, bool withDescription) {
    _data = std::move(effect);
    // Whatever lacks the positive tag counts as bad; there is no neutral color.
    _frame->SetColor(_data->HasTag(AbilityTags::PositiveHash) ? Theme::Good : Theme::Bad);

    const StatusEffectInfoWithTag found = GetStatusEffectInfoWithTag(config, *_data);
    // Without a valid entry the icon goes off, so a reused indicator doesn't show the last
    // effect's picture.
    Activate(_icon, found.IsValid());
    if (found.IsValid()) _icon->ShowWithImage(SpriteBundledRef(found.Info->IconSprite));

    const StatusEffectTexts texts = GetTitleAndDescription(found, _data->Tags());
    // Follows the request alone, while each text below also needs a key.
    Activate(_texts, withTitle || withDescription);
    Activate(_title, withTitle && !texts.TitleKey.empty());
    Activate(_description, withDescription && !texts.DescriptionKey.empty());
    if (withTitle && !texts.TitleKey.empty()) _title->SetLocalizationKey(texts.TitleKey);
    if (withDescription && !texts.DescriptionKey.empty())
        _description->SetLocalizationKey(texts.DescriptionKey);
    UpdateTurnCounter();
}

void StatusEffectIndicator::UpdateTurnCounter() const {
    // The highest counter of the effect's owner wins: 2 and 5 show 5. Starting at 0 means that the
    // number is hidden when there are no counters or none is above 0.
    int turns = 0;
    for (const auto& [name, count] : _data->Owner()->Counters())
        turns = std::max(turns, count);
    _turnCounter->SetText(turns);
    Activate(_turnCounter, turns > 0);
}

}  // namespace Havrel
