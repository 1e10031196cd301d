/*
 * Declares the row of one mail, which the mailbox makes from a template and then drives from
 * outside. Setup has to come first, as it stores the mailbox and the id that the press handlers
 * pass on. After that the mailbox refreshes the times, marks the row as read and pauses its video
 * when another starts.
 */
#pragma once

#include "engine/graphics/RawImage.h"
#include "engine/video/VideoPlayer.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class MailBoxView;
struct InGameMessage;

/// One mail. Its text shows one line until it is unfolded.
class MailItemView final : public Component {
public:
    static void Build(Builder<MailItemView>& ui);

    /// Once for a row.
    void Setup(MailBoxView& mailbox, const InGameMessage& message);
    // Takes the message anew each time, since the row keeps no more of it than the id and whether
    // it has gifts.
    void UpdateTimes(const InGameMessage& message) const;
    /// One with gifts goes on looking unread.
    void SetRead() const;
    // Does nothing unless the video plays. The pause button, the mailbox and the disabling of the
    // row all come here.
    void ForcePauseVideo();

private:
    static void BuildMedia(Builder<MailItemView>& ui);
    void SetupTexts(const InGameMessage& message) const;
    void SetupMedia(const InGameMessage& message);
    void SetupResources(const InGameMessage& message) const;

    void OnToggleMessage();
    void OnClaimPressed();
    void OnActionPressed();
    void OnShopNowPressed();
    void OnPlayPressed();
    // A row that is hidden or torn down must not go on playing; the picture and the play button
    // are then right when it shows again.
    void OnDisabled() override { ForcePauseVideo(); }

    Wired<TextComponent> _titleText;
    Wired<TextComponent> _subTitleText;
    Wired<TextComponent> _typeText;
    Wired<TextComponent> _postedDateText;
    Wired<TextComponent> _expirationText;
    Wired<GameObject> _mailIconUnread;
    Wired<GameObject> _mailIconRead;
    Wired<GameObject> _collapseButton;
    Wired<TextComponent> _messageTextCollapsed;
    Wired<TextComponent> _messageTextExpanded;
    Wired<GameObject> _arrowCollapsed;
    Wired<GameObject> _arrowExpanded;

    // Holds the picture, the video and their buttons, and stays hidden until the picture has
    // loaded.
    Wired<GameObject> _media;
    Wired<CdnImage> _image;
    Wired<RawImage> _videoImage;
    Wired<VideoPlayer> _videoPlayer;
    Wired<GameObject> _playButton;
    Wired<GameObject> _pauseButton;

    Wired<RectTransform> _rewardAnchor;
    Wired<GameObject> _claimButton;
    Wired<GameObject> _goToUrlButton;
    Wired<GameObject> _goToShopButton;

    Ref<MailBoxView> _mailbox;
    // Tells the mailbox which message a press is for; 0 until Setup.
    std::int64_t _id = 0;
    // Set in Setup and read by SetRead, which may run long after the message itself was last at
    // hand.
    bool _hasGifts = false;
};

}  // namespace Havrel
