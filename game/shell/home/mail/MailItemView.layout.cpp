/*
 * Builds the template of a mail row: a head with icons, titles and times, then the media, the
 * foldable text, the rewards and the buttons. What depends on the message starts hidden, and the
 * row's setup unhides what applies. So a part that is hidden here and never activated there would
 * not appear at all.
 */
#include "game/shell/home/mail/MailItemView.h"

#include "engine/graphics/RawImage.h"
#include "engine/video/VideoPlayer.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void MailItemView::Build(Builder<MailItemView>& ui) {
    ui.AsColumn().On(Surface::Card).Gap(Space::Small);
    const auto head = ui.Row("Head").Gap(Space::Medium);
    // A row starts out looking unread, with the read icon hidden below. SetRead swaps the two, so
    // just one of them should be visible here.
    ui->_mailIconUnread = head.Icon("email").Named("Unread").Tint(Theme::Accent);
    ui->_mailIconRead = head.Icon("email-open").Named("Read").Tint(Theme::FaintText).Hidden();
    const auto titles = head.Column("Titles").Grow().Gap(0).ContentX(Align::Start);
    ui->_typeText = titles.Note().Named("Type").Tint(Theme::Info);
    ui->_titleText = titles.Heading().Named("Title");
    ui->_subTitleText = titles.Text().Named("SubTitle").Tint(Theme::SoftText);
    const auto times = head.Column("Times").Gap(0).ContentX(Align::End);
    ui->_postedDateText = times.Note().Named("Posted");
    const auto expiry = times.Row("Expiry").Gap(Space::Tiny);
    expiry.Icon("timer-sand", 32).Tint(Theme::FaintText);
    ui->_expirationText = expiry.Note();

    BuildMedia(ui);
    // The whole row takes the press, so a tap on the text folds it as well as one on the arrow.
    const auto text = ui.Row("Message").OnClick(&MailItemView::OnToggleMessage);
    ui->_collapseButton = text;
    ui->_messageTextCollapsed = text.Paragraph().Named("Collapsed").Grow().ContentX(Align::Start);
    // The expanded text and its arrow both start hidden, which has to agree with the collapsed
    // arrow being visible: the toggle reads its state from that arrow.
    ui->_messageTextExpanded = text.Paragraph().Named("Expanded").Grow().ContentX(Align::Start).Hidden();
    ui->_arrowCollapsed = text.Icon("chevron-down", IconSize::Small);
    ui->_arrowExpanded = text.Icon("chevron-up", IconSize::Small).Hidden();

    // Hidden until there are tiles to hold, so that mails without rewards keep no gap here.
    ui->_rewardAnchor = ui.Flow("Rewards").Hidden();
    ui->_claimButton = ui.PositiveButton("Claim", "IDS_MAIL_CLAIM_BTN")
                           .Compact()
                           .Hidden()
                           .OnClick(&MailItemView::OnClaimPressed);
    // This and the shop button can stand side by side in the template because Setup shows one of
    // them at most.
    ui->_goToUrlButton = ui.SecondaryButton("Go", "IDS_EVENT_STATUS_GO_BTN")
                             .Compact()
                             .Hidden()
                             .OnClick(&MailItemView::OnActionPressed);
    ui->_goToShopButton = ui.SecondaryButton("ShopNow", "IDS_MAIL_SHOP_BTN")
                              .Compact()
                              .Hidden()
                              .OnClick(&MailItemView::OnShopNowPressed);
}

// The parts lie over one another: the preview picture, the video above it and the buttons on top,
// in the order in which they are added.
void MailItemView::BuildMedia(Builder<MailItemView>& ui) {
    const auto media = ui.Overlay("Media").Height(440).Hidden();
    ui->_media = media;
    ui->_image = media.Picture().Named("Image").Grow();
    // Twice as wide as high, like the 512 by 256 texture that the video is drawn into, so the
    // picture is not distorted. Hidden until the first play, which leaves the preview in view.
    const auto video = media.Area("Video").Size(880, 440).Hidden();
    ui->_videoImage = video.With<RawImage>();
    // Sits on the media area and not on the video area, which is still inactive when the row sets
    // the player's URL.
    ui->_videoPlayer = media.With<VideoPlayer>();
    ui->_playButton = media.IconButton("Play", "play").Hidden().OnClick(&MailItemView::OnPlayPressed);
    // In the corner, where it covers little of the running video. It uses the same handler as a
    // forced pause, so both leave the same buttons showing.
    ui->_pauseButton = media.IconButton("Pause", "pause")
                           .Pin(Align::End, Align::End)
                           .Hidden()
                           .OnClick(&MailItemView::ForcePauseVideo);
}

}  // namespace Havrel
