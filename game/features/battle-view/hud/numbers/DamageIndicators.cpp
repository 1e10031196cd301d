/*
 * Turns hits into numbers and labels that float over the battle and tries to keep them from
 * covering each other. Each call chooses a text and a look and ends up in Play, which takes an
 * idle indicator from _spare or makes one, starts it, measures it and lets FindRoom place it.
 * _lines holds what is showing, and FindRoom reads it to find gaps. When a clip ends, its callback
 * hides the indicator, returns it to _spare and drops its line, which frees the place.
 */
#include "game/features/battle-view/hud/numbers/DamageIndicators.h"

#include "data/localization/LocalizationUtil.h"
#include "engine/application/Screen.h"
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

// Passive and GroupBonus have no key in the table; their text comes from the caller.
const LabelRow& RowOf(LabelKind kind) { return Labels[static_cast<std::size_t>(kind)]; }
DamageIndicatorLook LookOf(LabelKind kind) { return {RowOf(kind).Color, 38, "Label"}; }

Vector2 GetDamageIndicatorAxisOffsets(std::optional<int> row) {
    constexpr Vector2 OverPortrait{40, 40};
    constexpr Vector2 ByRow[] = {{100, 90}, {75, 90}, {50, 90}};
    // Row 1 gives {75, 90}; no row, or one outside 0 to 2, gives {40, 40}.
    return row && *row >= 0 && *row < std::ssize(ByRow) ? ByRow[*row] : OverPortrait;
}

}  // namespace

void DamageIndicators::PlayNumberDamageAnimation(const DamageInfo& hit,
                                                 const DamageIndicatorAnchorPoints& anchors) {
    const auto kind = GetNumberDamageIndicator(hit);
    if (!kind) return;
    const Vector2 spread = GetDamageIndicatorAxisOffsets(anchors.Row);
    // A box to both sides of the anchor and upwards: for row 1, x from -75 to 75 and y from 0 to
    // 90.
    Play(anchors.NumberPosition, {-spread.X, 0, 2 * spread.X, spread.Y}, GetNumberDamageText(hit),
         NumberLooks[static_cast<std::size_t>(*kind)]);
}

void DamageIndicators::PlayLabelDamageAnimation(const DamageInfo& hit,
                                                const DamageIndicatorAnchorPoints& anchors, bool isGain) {
    if (const auto kind = GetLabelDamageIndicator(hit, isGain))
        StartCoroutine(PlayLabelLater(*kind, anchors.LabelPosition));
}

// The position comes by value, since the coroutine runs on after its caller has returned.
Routine DamageIndicators::PlayLabelLater(LabelKind kind, Vector2 position) {
    co_yield WaitForSeconds(LabelAnimationDelay);
    PlayLabel(position, LocalizationUtil::Localize(RowOf(kind).Key), kind);
}

Routine DamageIndicators::PlayPassiveAbilityLabelAnimation(DamageIndicatorAnchorPoints anchors,
                                                           std::string key, SpriteBundledRef icon,
                                                           bool isGroupBonus) {
    const std::string text = LocalizationUtil::Localize(key);
    // A row means an enemy. The line keeps this, so the same bonus can show once for each side.
    const bool isOnEnemy = anchors.Row.has_value();
    Vector2 position = anchors.LabelPosition;
    if (isGroupBonus) {
        // Every member gets the bonus, and one line in the middle says so for the team.
        const auto saysSo = [&](const Line& line) {
            return line.Text == text && line.IsOnEnemy == isOnEnemy;
        };
        if (std::ranges::any_of(_lines, saysSo)) co_return;
        position.X = Screen::Size().X / 2;
    }
    const auto label = PlayLabel(position, text, isGroupBonus ? LabelKind::GroupBonus : LabelKind::Passive,
                                 isGroupBonus && !icon.AssetName().empty() ? &icon : nullptr);
    // Play has just added the line at the back. Nothing may suspend in between, or this could mark
    // another one.
    _lines.back().IsOnEnemy = isOnEnemy;
    while (label && label->IsActive())
        co_yield NextFrame;
}

Ref<DamageIndicatorHandler> DamageIndicators::PlayLabel(Vector2 position, std::string text, LabelKind kind,
                                                        const SpriteBundledRef* icon) {
    // A box without size, 40 above the anchor, so all random tries land on one spot and a taken
    // one leads straight to stacking.
    return Play(position, {0, 40, 0, 0}, std::move(text), LookOf(kind), icon);
}

Ref<DamageIndicatorHandler> DamageIndicators::Play(Vector2 position, const Rect& around, std::string text,
                                                   const DamageIndicatorLook& look,
                                                   const SpriteBundledRef* icon) {
    if (_spare.empty())
        _spare.emplace_back(Instantiate(TemplateOf<DamageIndicatorHandler>(), GetTransform()));
    const Ref<DamageIndicatorHandler> indicator = _spare.back();
    _spare.pop_back();

    indicator->GetTransform()->SetAsLastSibling();
    Activate(indicator);
    indicator->Play(text, look, icon,
                    {this, [this, indicator] {
                         Activate(indicator, false);
                         _spare.push_back(indicator);
                         std::erase_if(_lines, [&](const Line& line) { return line.Indicator == indicator; });
                     }});

    // Measured only now, as the size depends on the text, font and icon that Play has set.
    Line line{indicator, std::move(text), {}, indicator->ContentSize()};
    const Vector2 anchor = GetRectTransform()->ScreenToLocal(position).value_or(Vector2{});
    // Placed before it joins _lines, or it would find itself in the way.
    FindRoom(line, {anchor.X + around.X, anchor.Y + around.Y, around.Width, around.Height});
    indicator->GetTransform()->SetLocalPosition(ToVector3(line.Place));
    _lines.push_back(std::move(line));
    return indicator;
}

/// It takes a place at random and stays on the screen. Where it has no room it goes up, rather than cover
/// another. Only the same word may appear again where it still shows.
void DamageIndicators::FindRoom(Line& line, const Rect& around) const {
    constexpr float Margin = 12;
    constexpr int MostPlaces = 8;
    constexpr int MostLinesUp = 4;
    // Holds line by reference, so it tests the place of the current try. Lines of 100 by 40 and 60
    // by 40 collide when less than 92 apart in x and less than 39 in y. The 1 taken off lets lines
    // stacked edge to edge count as free.
    const auto covers = [&line](const Line& other) {
        const Vector2 apart = other.Place - line.Place;
        const Vector2 room = (other.Size + line.Size) / 2;
        const bool isAgain = other.Text == line.Text && apart.Length() < 1;
        return !isAgain && std::abs(apart.X) < room.X + Margin && std::abs(apart.Y) < room.Y - 1;
    };

    // The farthest the line may go from the middle: a width of 1000 and a line of 200 give 388.
    // The floor of zero keeps the clamp bounds in order for a line that is too wide.
    const float reach = std::max((GetRectTransform()->Size().X - line.Size.X) / 2 - Margin, 0.f);
    for (int i = 0; i < MostPlaces; ++i) {
        const float x = GlobalRandom::Range(around.XMin(), around.XMax());
        line.Place = {std::clamp(x, -reach, reach), GlobalRandom::Range(around.YMin(), around.YMax())};
        if (std::ranges::none_of(_lines, covers)) return;
    }
    for (int up = 0; up < MostLinesUp; ++up) {
        const auto other = std::ranges::find_if(_lines, covers);
        if (other == _lines.end()) return;
        // This leads upwards each time, since the two overlapped: over a line at 100, with heights
        // 40 and 60, it goes to 150. The new place may hit another line, hence the loop; after
        // four steps it stays there even if it covers one.
        line.Place.Y = other->Place.Y + (other->Size.Y + line.Size.Y) / 2;
    }
}

}  // namespace Havrel
