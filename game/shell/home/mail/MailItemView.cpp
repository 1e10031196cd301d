/*
 * Fills one mail row from its message and answers the presses in it. Setup does the lasting part:
 * texts, media, rewards and which buttons show. UpdateTimes is kept apart, since the ages and
 * remaining times change while the row stays. Presses that concern more than the row go to the
 * mailbox with the row's id, while folding the text and playing the video are handled here. The
 * row keeps no flags for being unfolded or playing: the active arrow and the active pause button
 * are that state.
 */
#include "game/shell/home/mail/MailItemView.h"

#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/time/TimeUtil.h"
#include "engine/graphics/RawImage.h"
#include "engine/objects/Instantiate.h"
#include "engine/textures/RenderTexture.h"
#include "engine/video/VideoPlayer.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/shell/home/mail/MailBoxView.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "models/mail/InGameMessage.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

/// Titles and texts are keys, or else written out.
std::string TextOf(const std::string& keyOrText) {
    return LocalizationUtil::Contains(keyOrText) ? LocalizationUtil::Localize(keyOrText) : keyOrText;
}

std::string BodyOf(const InGameMessage& message) {
    // A promo's text has to be a key, as the code is put into a variable of the localized text.
    if (message.Kind == InGameMessageKind::OmbrickPromo) {
        return LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize(message.Message),
                                                         "PromoCodeNumber", message.PromoCode);
    }
    const std::string text = TextOf(message.Message);
    if (message.Kind != InGameMessageKind::PvpLeaderboardReward) return text;
    // For rank 12, "{0}" in the text becomes "12".
    return ReplaceAll(text, "{0}", std::to_string(message.Rank));
}

/// As much as fits on about one line, up to the end of a word.
std::string BeginningOf(const std::string& text) {
    constexpr std::size_t Room = 40;
    // npos is the largest value of its type, so min takes whichever cut exists, and the earlier if
    // both do. A text of 60 characters with spaces at 35 and 42 and no line break is cut at 35;
    // one of 30 characters with a line break at 10 is cut at 10; without a line break it stays
    // whole, with no ellipsis.
    const std::size_t end = std::min(text.find('\n'), text.size() > Room ? text.rfind(' ', Room) : text.npos);
    return end == text.npos ? text : text.substr(0, end) + "…";
}

void ShowIfKnown(TextComponent& label, const std::string& key) {
    // Unlike a title, an unknown key is not shown as it stands: the label is emptied and hidden,
    // so that it takes no line in the row.
    const bool isKnown = !key.empty() && LocalizationUtil::Contains(key);
    label.SetText(isKnown ? LocalizationUtil::Localize(key) : "");
    label.GetGameObject()->SetActive(isKnown);
}

std::string OnContentServer(std::string link) {
    const std::string& server = RootServices::Get<CdnLoader>()->CdnUrl();
    // What is left is the path on the content server. A link that does not contain the server's
    // address goes through unchanged.
    if (const std::size_t place = link.find(server); place != link.npos) link.erase(place, server.size());
    return link;
}

}  // namespace

void MailItemView::Setup(MailBoxView& mailbox, const InGameMessage& message) {
    _mailbox = &mailbox;
    _id = message.Id;
    // Has to be known before SetRead, which picks the icon by it.
    _hasGifts = message.GivesResources();
    if (message.Read) SetRead();
    SetupTexts(message);
    SetupMedia(message);
    // Adds a tile for each resource without removing earlier ones, so a second Setup of the same
    // row would show the rewards twice.
    if (_hasGifts) SetupResources(message);
    const bool isPromo = message.Kind == InGameMessageKind::OmbrickPromo;
    // The two buttons exclude each other: a promo leads to the shop even if it has a URL of its
    // own.
    _goToShopButton->SetActive(isPromo);
    _goToUrlButton->SetActive(!isPromo && !message.ButtonUrl.empty());
}

void MailItemView::SetupTexts(const InGameMessage& message) const {
    _titleText->SetText(TextOf(message.Title));
    ShowIfKnown(*_subTitleText, message.SubTitleLoc);
    ShowIfKnown(*_typeText, message.TypeLoc);
    const std::string body = BodyOf(message);
    _messageTextCollapsed->SetText(BeginningOf(body));
    _messageTextExpanded->SetText(body);
    Activate(_messageTextExpanded, false);
    // This is the whole text row, not just the arrow, so a mail without a body has nothing to
    // unfold and loses the row.
    _collapseButton->SetActive(!body.empty());
}

void MailItemView::SetupMedia(const InGameMessage& message) {
    const bool isVideo = message.Kind == InGameMessageKind::NewsVideo;
    // The media area starts hidden, and leaving here keeps it so. A video needs its media links to
    // be valid, and any other kind its image link.
    if (isVideo ? !message.AreMediaLinksValid() : !message.IsImageLinkValid()) return;
    _videoPlayer->Url = message.VideoUrl;
    _image->Load(OnContentServer(isVideo ? message.PreviewCdnPath : message.ImageCdnPath),
                 isVideo ? "Failed to load NewsVideoMessage with image path: [{}"
                         : "Failed to load NewsImageMessage with image path: [{}",
                 {this, [this, isVideo] {
                      // The area is unhidden from this handler rather than at once, so that no
                      // empty frame stands in the row meanwhile. Over a plain picture there is no
                      // play button.
                      _media->SetActive(true);
                      _playButton->SetActive(isVideo);
                  }});
}

void MailItemView::SetupResources(const InGameMessage& message) const {
    const auto database = RootServices::Get<IDatabaseService>();
    const auto owned = RootServices::Get<PlayerStateService>()->Get<ResourceState>();
    Activate(_rewardAnchor, !message.Resources.empty());
    for (const auto& [resource, amount] : message.Resources) {
        RewardComponent* const tile = Instantiate(TemplateOf<RewardComponent>(), _rewardAnchor.Get());
        RewardUtil::SetupRewardComponent(*tile, resource, amount, *database, {}, owned.get());
    }
    _claimButton->SetActive(true);
}

void MailItemView::UpdateTimes(const InGameMessage& message) const {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    // Both are spans in milliseconds: the age counts up from the posting, the rest counts down to
    // the expiration. With now at 10000, posted at 4000 and expiring at 15000, they are 6000 and
    // 5000.
    _postedDateText->SetText(ReadableTimeUtil::MilisecondsPastToReadable(now - message.PostedDate));
    _expirationText->SetText(ReadableTimeUtil::MilisecondsToReadable(message.ExpirationDate - now));
}

void MailItemView::SetRead() const {
    _mailIconUnread->SetActive(_hasGifts);
    _mailIconRead->SetActive(!_hasGifts);
}

void MailItemView::OnToggleMessage() {
    // The collapsed arrow tells the state, so both arrows and both texts have to change together,
    // or the next press would go the wrong way.
    const bool expands = _arrowCollapsed->IsActiveSelf();
    Activate(_messageTextCollapsed, !expands);
    Activate(_messageTextExpanded, expands);
    _arrowCollapsed->SetActive(!expands);
    _arrowExpanded->SetActive(expands);
}

void MailItemView::OnClaimPressed() { _mailbox->OnClaimPressed(_id); }

void MailItemView::OnActionPressed() { _mailbox->OnActionPressed(_id); }

void MailItemView::OnShopNowPressed() { _mailbox->OnShopNowPressed(); }

void MailItemView::OnPlayPressed() {
    // Made at the first play and kept for later ones, so a row whose video is never started needs
    // no texture.
    if (!_videoPlayer->TargetTexture) {
        _videoPlayer->TargetTexture = std::make_shared<RenderTexture>(512, 256);
        _videoImage->SetTexture(_videoPlayer->TargetTexture);
    }
    Activate(_videoImage);
    _videoPlayer->Play();
    _playButton->SetActive(false);
    _pauseButton->SetActive(true);
    // The mailbox pauses the other rows and leaves out this id, or the video just started would
    // stop again.
    _mailbox->OnVideoPlayPressed(_id);
}

void MailItemView::ForcePauseVideo() {
    // An active pause button means that the video plays. The check makes this harmless for rows
    // without a video, for those already paused, and when OnDisabled comes while no button is
    // wired.
    if (!_pauseButton || !_pauseButton->IsActiveSelf()) return;
    _videoPlayer->Pause();
    _playButton->SetActive(true);
    _pauseButton->SetActive(false);
}

}  // namespace Havrel
