/*
 * Turns attack values into a ring of overlapping slices, with a gem in the middle and the numbers
 * beside it. Build makes a fixed set of slices and hides them; both setups then sort the values,
 * show as many slices as there are entries and fill each to its running share. The three image
 * lists share one index, where 0 is the largest share and the frontmost slice.
 */
#include "game/ui/widgets/color-wheel/ColorWheel.h"

#include <algorithm>

#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/SpriteDataRef.h"
#include "data/colors/ColorInfos.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

constexpr int SliceCount = 5;
constexpr float Diameter = 140;

}  // namespace

void ColorWheel::Build(Builder<ColorWheel>& ui) {
    const auto wheel = ui.AsRow().Overlay("Wheel").Size(Diameter);
    wheel.Icon("shape ring", Diameter).Tint(Theme::Dimmed);
    // Slices are made from the back to the front, so inserting each at the start of its list
    // leaves the frontmost at index 0.
    const auto prepend = [](std::vector<Wired<Image>>& list, const Builder<Image>& image) {
        list.insert(list.begin(), image.Hidden());
    };
    for (int slice = SliceCount; slice > 0; --slice) {
        const auto portion = wheel.FillRing(Diameter * 0.8f).Named("Portion").Shows("shape circle");
        prepend(ui->_colorWheelPortions, portion.Tint(Color::White().WithAlpha(0.06f)));
        prepend(ui->_colorWheelRadar, wheel.FillRing(Diameter).Named("Slice" + std::to_string(slice)));
    }
    // A loop of its own, after all the slices, so that no slice covers an end marker.
    for (int slice = SliceCount; slice > 0; --slice) {
        // The hand is as large as the wheel and the marker sits at its top, so turning the hand
        // carries the marker around the rim.
        const auto hand = wheel.Area("Hand").Size(Diameter);
        prepend(ui->_colorWheelEndIndicators, hand.Icon("shape circle", 22).Pin(Align::Center, Align::Start));
    }
    ui->_colorWheelGemGlow = wheel.Icon("light glow", Diameter).Hidden();
    ui->_colorWheelGem = wheel.Icon({}, Diameter / 2).Named("Gem");
    ui->_values = ui.Add<ColorStats>().Grow();
}

void ColorWheel::Setup(const ColorConfig& colorConfig, ColorType characterColor,
                       const AttackByColor& attacks) const {
    SetupColorWheelPortions(colorConfig, characterColor, attacks);
    _values->Setup(attacks);
}

void ColorWheel::SetupWithStats(const ColorConfig& colorConfig, ColorType characterColor,
                                const ModifiedAttackByColor& attacks) const {
    AttackByColor baseValues;
    // Only the base values shape the ring; the modified ones go to the numbers alone.
    for (const auto& [stat, values] : attacks)
        baseValues.Set(stat, values.first);
    SetupColorWheelPortions(colorConfig, characterColor, baseValues);
    _values->SetupAttackWithStatModifications(attacks);
}

void ColorWheel::SetEmpty() const {
    _values->Setup({});
    ShowSlices(0);
    // An image asked for by an earlier setup may still be on its way, and could otherwise bring
    // the gem back after it is hidden.
    _colorWheelGem->CancelPendingImage();
    _colorWheelGem->Hide();
    Activate(_colorWheelGemGlow, false);
}

void ColorWheel::SetupColorWheelPortions(const ColorConfig& colorConfig, ColorType characterColor,
                                         const AttackByColor& attacks) const {
    const auto colorOf = [&](ColorType color) {
        const ColorInfo* const info = colorConfig.ColorInfos.FindObject(color);
        return info ? GetOstrelColor(info->Color) : Color::White();
    };
    if (const ColorInfo* const leading = colorConfig.ColorInfos.FindObject(characterColor))
        _colorWheelGem->ShowWithImage(SpriteBundledRef(leading->IconSprite));
    Activate(_colorWheelGemGlow);
    _colorWheelGemGlow->SetColor(colorOf(characterColor));

    std::vector<std::pair<CharacterStatType, int>> entries;
    float total = 0;
    for (const auto& [stat, value] : attacks) {
        entries.emplace_back(stat, value);
        total += static_cast<float>(value);
    }
    // Largest first, and equal values keep the order they have in the dictionary, so ties don't
    // swap places between calls.
    std::ranges::stable_sort(entries, std::greater(), [](const auto& entry) { return entry.second; });
    // There are only as many images as Build made, so entries beyond them are dropped, the
    // smallest ones first.
    entries.resize(std::min(entries.size(), _colorWheelRadar.size()));

    ShowSlices(entries.size());
    float end = 0;
    for (std::size_t i = 0; const auto& [stat, value] : entries) {
        // Each slice ends where the shares so far add up to: 50, 30 and 20 end at 0.5, 0.8 and 1.
        // The slices in front hide the rest, leaving each its own share in view. A total of 0
        // would divide by zero, so all ends stay at 0.
        if (total > 0) end += static_cast<float>(value) / total;
        const Color color = colorOf(GetColorType(colorConfig, stat));
        _colorWheelPortions[i]->SetFillAmount(end);
        _colorWheelRadar[i]->SetFillAmount(end);
        _colorWheelRadar[i]->SetColor(color);
        _colorWheelEndIndicators[i]->SetColor(color);
        // The parent is the hand. The angle is negative to turn clockwise from the top: an end of
        // 0.25 gives -90 degrees, at three o'clock.
        _colorWheelEndIndicators[i++]->GetTransform()->Parent()->SetLocalEulerAngles({0, 0, -360 * end});
    }
}

void ColorWheel::ShowSlices(std::size_t count) const {
    for (std::size_t i = 0; i < _colorWheelRadar.size(); ++i) {
        Activate(_colorWheelPortions[i], i < count);
        Activate(_colorWheelRadar[i], i < count);
        Activate(_colorWheelEndIndicators[i], i < count);
    }
}

}  // namespace Havrel
