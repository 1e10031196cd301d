#include "game/features/battle-view/hud/numbers/DamageIndicators.h"

#include "data/localization/LocalizationUtil.h"
#include "engine/math/GlobalRandom.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

namespace {

/// By `NumberKind`.
constexpr DamageIndicatorLook NumberLooks[] = {{Theme::Text, 58, "Number"},  {Theme::FaintText, 46, "Number"},
                                               {Theme::Accent, 72, "Heavy"}, {Theme::Warning, 88, "Heavy"},
                                               {Theme::Info, 50, "Number"},  {Theme::Good, 62, "Number"}};

struct LabelRow {
    std::string_view Key;
    Ostrel::Color Color;
};

/// By `LabelKind`.
constexpr LabelRow Labels[] = {{"IDS_BATTLE_STRONG_FEED", Theme::Accent},
                               {"IDS_BATTLE_WEAK_FEED", Theme::FaintText},
                               {"IDS_BATTLE_CRIT_FEED", Theme::Warning},
                               {"IDS_BATTLE_IMMUNE_CRIT_FEED", Theme::Info},
                               {"IDS_BATTLE_MISS_FEED", Theme::SoftText},
                               {"IDS_BATTLE_DODGE_FEED", Theme::SoftText},
                               {"IDS_BATTLE_BLOCK_FEED", Theme::Info},
                               {"IDS_BATTLE_HEAL_FEED", Theme::Good},
                               {{}, Theme::Text},
                               {{}, Theme::Accent}};

const LabelRow& RowOf(LabelKind kind) { return Labels[static_cast<std::size_t>(kind)]; }
DamageIndicatorLook LookOf(LabelKind kind) { return {RowOf(kind).Color, 38, "Label"}; }

Vector2 GetDamageIndicatorAxisOffsets(std::optional<int> row) {
    constexpr Vector2 OverPortrait{40, 40};
    constexpr Vector2 ByRow[] = {{100, 90}, {75, 90}, {50, 90}};
    return row && *row >= 0 && *row < std::ssize(ByRow) ? ByRow[*row] : OverPortrait;
}

}  // namespace

void DamageIndicators::PlayNumberDamageAnimation(const DamageInfo& hit,
                                                 const DamageIndicatorAnchorPoints& anchors) {
    const auto kind = GetNumberDamageIndicator(hit);
    if (!kind) return;
    const Vector2 spread = GetDamageIndicatorAxisOffsets(anchors.Row);
    Play(anchors.NumberPosition, {GlobalRandom::Range(-spread.X, spread.X), GlobalRandom::Range(0, spread.Y)},
         GetNumberDamageText(hit), NumberLooks[static_cast<std::size_t>(*kind)]);
}

void DamageIndicators::PlayLabelDamageAnimation(const DamageInfo& hit,
                                                const DamageIndicatorAnchorPoints& anchors, bool isGain) {
    if (const auto kind = GetLabelDamageIndicator(hit, isGain))
        StartCoroutine(PlayLabelLater(*kind, anchors.LabelPosition));
}

Routine DamageIndicators::PlayLabelLater(LabelKind kind, Vector2 position) {
    co_yield WaitForSeconds(LabelAnimationDelay);
    PlayLabel(position, LocalizationUtil::Localize(RowOf(kind).Key), kind);
}

Routine DamageIndicators::PlayPassiveAbilityLabelAnimation(Vector2 position, std::string key,
                                                           SpriteBundledRef icon, bool isGroupBonus) {
    const auto label = PlayLabel(position, LocalizationUtil::Localize(key),
                                 isGroupBonus ? LabelKind::GroupBonus : LabelKind::Passive,
                                 isGroupBonus && !icon.AssetName().empty() ? &icon : nullptr);
    while (label && label->IsActive())
        co_yield NextFrame;
}

/// It stays on the screen, and goes up a line or two rather than cover another word.
Ref<DamageIndicatorHandler> DamageIndicators::PlayLabel(Vector2 position, std::string text, LabelKind kind,
                                                        const SpriteBundledRef* icon) {
    constexpr float LineHeight = 46;
    constexpr float Margin = 12;
    constexpr int MostLinesUp = 3;
    const auto indicator = Play(position, {0, 40}, text, LookOf(kind), icon);
    Line line{indicator, std::move(text), indicator->GetTransform()->LocalPosition().XY(),
              indicator->TextWidth()};
    const float reach = std::max((GetRectTransform()->Size().X - line.Width) / 2 - Margin, 0.f);
    line.Place.X = std::clamp(line.Place.X, -reach, reach);

    const auto covers = [&line](const Line& other) {
        return other.Text != line.Text && std::abs(other.Place.Y - line.Place.Y) < LineHeight - 1 &&
               std::abs(other.Place.X - line.Place.X) < (other.Width + line.Width) / 2 + Margin;
    };
    for (int up = 0; up < MostLinesUp && std::ranges::any_of(_lines, covers); ++up)
        line.Place.Y += LineHeight;
    indicator->GetTransform()->SetLocalPosition(ToVector3(line.Place, 0));
    _lines.push_back(std::move(line));
    return indicator;
}

Ref<DamageIndicatorHandler> DamageIndicators::Play(Vector2 position, Vector2 offset, std::string_view text,
                                                   const DamageIndicatorLook& look,
                                                   const SpriteBundledRef* icon) {
    if (_spare.empty())
        _spare.emplace_back(Instantiate(TemplateOf<DamageIndicatorHandler>(), GetTransform()));
    const Ref<DamageIndicatorHandler> indicator = _spare.back();
    _spare.pop_back();

    const Vector2 place = GetRectTransform()->ScreenToLocal(position).value_or(Vector2{}) + offset;
    indicator->GetTransform()->SetLocalPosition({place.X, place.Y, 0});
    indicator->GetTransform()->SetAsLastSibling();
    Activate(indicator);
    indicator->Play(text, look, icon,
                    {this, [this, indicator] {
                         Activate(indicator, false);
                         _spare.push_back(indicator);
                         std::erase_if(_lines, [&](const Line& line) { return line.Indicator == indicator; });
                     }});
    return indicator;
}

}  // namespace Havrel
