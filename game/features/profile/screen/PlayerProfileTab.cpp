/*
 * Builds the profile tab and writes the player's level, experience, support key and versions into
 * it. The portrait and the two edit buttons only raise click events, so what they open is decided
 * by whoever listens. The setters write to widgets that Build() has wired and can be called again
 * whenever a value changes.
 */
#include "game/features/profile/screen/PlayerProfileTab.h"

#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

void SetLine(TextComponent& line, std::string_view key, std::string_view variable, const std::string& value) {
    line.SetText(LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize(key), variable, value));
}

}  // namespace

void PlayerProfileTab::Build(Builder<PlayerProfileTab>& ui) {
    using Self = PlayerProfileTab;
    ui.AsColumn().Gap(Space::Medium);
    const auto profile = ui.Add<ProfileView>();
    ui->_profile = profile;
    // The click and the notification blip both belong to the portrait inside the profile widget.
    ui->_notificationBlip =
        profile.Find("Portrait").OnClick(&Self::PortraitMenuClickedEvent).Add<InGameNotificationBlip>();
    const auto buttons = profile.Find("Identity").Column("Edit").Gap(Space::Small);
    buttons.IconButton("Rename", "pencil").OnClick(&Self::GamerIdClickedEvent);
    buttons.IconButton("ChooseTitle", "crown").OnClick(&Self::TitleMenuClickedEvent);

    const auto experience = ui.Card("Experience").Row();
    experience.Text("IDS_PROFILE_XP_TITLE");
    ui->_playerXpBar = experience.Bar().Named("Xp").Grow().With<NumericProgressBarComponent>();
    ui->_nextLevelText = experience.Pill().Number().Named("NextLevel");

    const auto about = ui.Column("About").Gap(Space::Tiny);
    ui->_supportKeyText = about.Note().Named("SupportKey");
    ui->_gameVersionText = about.Note().Named("GameVersion");
    ui->_serverVersionText = about.Note().Named("ServerVersion");
}

// Shows the experience in two places, around the portrait and in the bar. At level 12 with 300 of
// 400 the portrait gets 12 and 0.75, the pill 13 and the bar 300 of 400. At the highest level, say
// 50, both are full and the pill stays at 50.
void PlayerProfileTab::SetPlayerXpBar(int level, int current, int max, bool isAtMaxLevel) const {
    const float progress =
        isAtMaxLevel || max <= 0 ? 1 : static_cast<float>(current) / static_cast<float>(max);
    _profile->Portrait().DisplayPlayerLevel(level);
    _profile->Portrait().DisplayExperienceBar(progress);
    _nextLevelText->SetText(isAtMaxLevel ? level : level + 1);
    if (!isAtMaxLevel) return _playerXpBar->SetProgress(static_cast<float>(current), static_cast<float>(max));
    _playerXpBar->SetProgress(1, 1);
    // Set after SetProgress(), so that the label replaces any number that call writes, such as 1
    // of 1.
    _playerXpBar->ProgressText->SetText(LocalizationUtil::Localize("IDS_GUILD_SEARCH_ADV_MAX_TITLE"));
}

void PlayerProfileTab::SetSupportKey(const std::string& key) const {
    SetLine(*_supportKeyText, "IDS_PROFILE_SKEY_TITLE", "SupportKey", key);
}

void PlayerProfileTab::SetVersions(const std::string& game, const std::string& server) const {
    SetLine(*_gameVersionText, "IDS_PROFILE_VERSION_GAME_TITLE", "GameVersion", game);
    SetLine(*_serverVersionText, "IDS_PROFILE_VERSION_SERVER_TITLE", "ServerVersion", server);
}

}  // namespace Havrel
