/*
 * Fills a tile with an ability's icon, title and notification. Both forms of `Initialize` share
 * one path, the one by type first working out the title's key; the sprite is set only when its
 * load calls back.
 */
#include "game/ui/widgets/characters/AbilityIconComponent.h"

#include "core/errors/EnumName.h"
#include "data/AbilityData.h"
#include "data/SpriteDataRef.h"
#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/text/LetterCase.h"

namespace Havrel {

void AbilityIconComponent::Build(Builder<AbilityIconComponent>& ui) {
    const auto tile = ui.AsColumn().Gap(Space::Tiny).Centered().Overlay("Tile").On(Surface::Tile).Size(136);
    ui->_abilityIcon = tile.Picture().Named("Icon");
    ui->_notification = tile.Add<InGameNotificationBlip>();
    ui->_title = ui.Text().Named("Title").FontSize(26).Tint(Theme::SoftText);
}

void AbilityIconComponent::Initialize(AbilityType type, const InGameNotification& notification,
                                      const AbilityData* ability, bool isEnabled) {
    GetGameObject()->SetActive(isEnabled);
    // Title, icon and notification stay as they were, so showing it again takes another call with
    // `isEnabled` set.
    if (!isEnabled) return;
    // The power move has a key of its own; others are made from the enum name, so that one named
    // `Dash` would give `IDS_CHAR_DASH_TITLE`.
    const std::string key = type == AbilityType::PowerMove ? "IDS_CHAR_TOOL_PMOVE_TITLE"
                                                           : "IDS_CHAR_" + ToUpper(EnumName(type)) + "_TITLE";
    Initialize(key, notification, ability, true);
}

void AbilityIconComponent::Initialize(std::string_view title, const InGameNotification& notification,
                                      const AbilityData* ability, bool localize) {
    localize ? SetLocalizedTitle(title) : SetTitle(title);
    SetIcon(ability);
    SetNotification(notification);
}

void AbilityIconComponent::SetLocalizedTitle(std::string_view key) const {
    SetTitle(LocalizationUtil::Localize(key));
}

// Localized titles pass through here too, so it is the translated text that is capitalized, not
// the key.
void AbilityIconComponent::SetTitle(std::string_view text) const { _title->SetText(ToUpper(text)); }

void AbilityIconComponent::SetIcon(const AbilityData* ability) {
    // Without an ability or an icon the former sprite stays, which matters when a tile is used
    // again.
    if (ability && ability->Icon) OverrideIcon(ability->Icon);
}

void AbilityIconComponent::OverrideIcon(const SpriteBundledRef& icon) {
    _iconLoad.Start(this, icon, [this](const AssetPtr<Sprite>& sprite) {
        if (sprite) _abilityIcon->SetSprite(sprite);
    });
}

void AbilityIconComponent::UpdateButton() const {
    if (auto* const button = GetGameObject()->GetComponent<Button>()) button->Select();
}

}  // namespace Havrel
