/*
 * Builds the card that portraits have in common and sets its colours, level and frame. `BuildCard`
 * makes optional parts when `PortraitParts` asks for them, so later methods have to allow for a
 * part that was never made. `ResetView` readies a card for somebody else by hiding those parts,
 * taking the picture away and showing the root, after which the setters fill it again.
 */
#include "game/ui/portraits/AbstractPortrait.h"

#include <fmt/core.h>

#include "data/constants/GameConstants.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

// The fill is all greys, as the hue comes from `Tint`.
constexpr std::string_view CardSprite = "panel fill=#FFFFFF,#B4B4B4,#3C3C3C radius=18 shadow=8";
constexpr std::string_view FourStarFrame = "panel fill=#00000000 border=#E2B8FF borderWidth=6 radius=20";
constexpr std::string_view FiveStarFrame = "panel fill=#00000000 border=#FFD35C borderWidth=7 radius=20";

// Sets the type and hands the builder back, so that the call can stand inside an expression.
Builder<Image> Sliced(const Builder<Image>& image) { return image->SetType(ImageType::Sliced), image; }

}  // namespace

void AbstractPortrait::BuildCard(const Builder<AbstractPortrait>& ui, Vector2 size, PortraitParts parts) {
    // Text grows with the card, within bounds: a width of 200 gives 30, 100 gives 24 instead of
    // 15, and 300 gives 38 instead of 45.
    const float textSize = std::clamp(size.X * 0.15f, 24.f, 38.f);
    ui.AsColumn().Size(size.X, size.Y).Pad(7).Gap(0);
    ui->_coloredAssets.push_back(Sliced(ui.Backdrop(CardSprite).Named("Color")));

    const auto face = ui.Area("Face").Grow();
    ui->_image = face.Add<PortraitImage>("Picture").Cover();
    if (parts.Lock) {
        ui->_lockedImage = face.Icon("icon lock border=#0A0D20", size.X * 0.24f)
                               .Named("Lock")
                               .Pin(Align::Start, Align::Start, {4, -4})
                               .Hidden();
    }
    if (parts.Stars) {
        ui->_stars = face.Add<StarTierComponent>("Stars").Pin(Align::Center, Align::End).Hidden();
        // Stars take a sixth of the width, up to the tiny icon size. A card 120 wide asks for 20.
        ui->_stars->SetStarSize(std::min(size.X / 6, IconSize::Tiny));
    }
    if (parts.Level) {
        const auto level = face.Pill("Level").Pad(10, 0).Pin(Align::Start, Align::Start).Hidden();
        level.Shows("panel fill=#FFFFFF radius=12");
        ui->_levelBG = level;
        ui->_levelText = level.Number().FontSize(textSize - 4);
    }
    // Makes one line of text below the face, a little taller than its type: size 30 gets a height
    // of 39.
    const auto line = [&](const char* name) {
        return ui.Number().Named(name).FontSize(textSize).Height(textSize * 1.3f).ContentX(Align::Center);
    };
    if (parts.Name) ui->_characterName = line("Name");
    if (parts.Power) ui->_powerText = line("Power").Tint(Theme::Accent);
    // Has no sprite until `SetFrame` picks one by rarity, so it starts hidden.
    if (parts.Frame) ui->_frame = Sliced(ui.Backdrop().Named("Frame").Cover(2).Hidden());
}

// Colours everything in `_coloredAssets`. `BuildCard` puts the backdrop there, and a subclass that
// adds an image has it tinted along.
void AbstractPortrait::Tint(Color color) const {
    for (const auto& image : _coloredAssets)
        image->SetColor(color);
}

void AbstractPortrait::ChangeColor(std::string_view color) const {
    Tint(ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(color));
}

void AbstractPortrait::ChangeLevelColor(std::string_view color) const {
    if (_levelBG) _levelBG->SetColor(ColorSwatches::CharacterPortrait::GetLevelBgColor(color));
}

// Shows the pill again, which starts hidden and is hidden by each `ResetState`.
void AbstractPortrait::SetLevelText(int level) const {
    Activate(_levelBG);
    if (_levelText) _levelText->SetLocalizedText(fmt::format("loc:IDS_MGMT_LEVEL_TITLE {}", level));
}

// Below `EpicStarRating` the frame is hidden, at that rating it is the four-star one, and above it
// the five-star one. A card built without a frame has nothing to draw on and stops early.
void AbstractPortrait::SetFrame(int rarity) const {
    Activate(_frame, rarity >= GameConstants::EpicStarRating);
    if (!_frame || rarity < GameConstants::EpicStarRating) return;
    _frame->SetSprite(
        Theme::IconSprite(rarity == GameConstants::EpicStarRating ? FourStarFrame : FiveStarFrame));
}

// The frame is hidden here rather than in `ResetState`, so it goes even if a subclass replaces
// that method.
void AbstractPortrait::ResetView() {
    ResetState();
    Dispose();
    SetVisible(true);
    Activate(_frame, false);
}

// Name and power are visible when built but hidden from here on, so whoever fills them after a
// reset must also activate them.
void AbstractPortrait::ResetState() {
    Activate(_characterName, false);
    Activate(_powerText, false);
    Activate(_levelBG, false);
    Activate(_lockedImage, false);
    if (_stars) _stars->HideAndReset();
}

}  // namespace Havrel
