#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "data/rewards/PotentialRewards.h"
#include "serialization/loose/LooseValue.h"

namespace Havrel {

class IDatabaseService;
struct BaseRewardData;

/// By the numbers that the server's messages have as their "type".
enum class InGameMessageKind { NewsImage, NewsVideo, Resource, Reward, PvpLeaderboardReward, OmbrickPromo };

/// How the link of a button opens.
enum class URLType { External, Survey, InGame };

/// A message as the server keeps it.
struct ServerMessage {
    std::int64_t Id = 0;
    std::int64_t PostedDate = 0;
    std::int64_t ExpirationDate = 0;
    std::string Status;
    LooseMap Content;
};

/// The player, as far as it decides which messages are shown.
struct MessageReader {
    bool IsCoppa = false;
    std::string CountryCode;
};

/// A letter in the mailbox. Its kind tells which of the members count.
struct InGameMessage {
    /// An empty one. Null, and reported, for a type that this client doesn't know.
    static std::shared_ptr<InGameMessage> GetMessageForId(std::int64_t typeId);

    /// Content of the wrong type is reported and makes it invalid; a text that is missing stays empty.
    void Build(const ServerMessage& message, const MessageReader& reader, const IDatabaseService& database);

    bool IsClaimable() const noexcept { return GivesResources() || Kind == InGameMessageKind::Reward; }
    bool GivesResources() const noexcept {
        return Kind == InGameMessageKind::Resource || Kind == InGameMessageKind::PvpLeaderboardReward;
    }
    bool IsImageLinkValid() const;
    bool AreMediaLinksValid() const;
    bool IsFeatureFlagValid(const IDatabaseService& database) const;

    InGameMessageKind Kind{};
    std::int64_t Id = 0;
    std::int64_t PostedDate = 0;
    std::int64_t ExpirationDate = 0;
    bool Read = false;
    bool IsValid = true;  // whether this player may see it

    std::string Title;
    std::string SubTitleLoc;
    std::string Message;
    std::string TypeLoc;
    std::string TrackingName;

    // Who it is for
    bool CoppaAllowed = true;
    std::string CountryCode;
    std::optional<std::string> FeatureFlag;

    // News
    std::string ImageCdnPath;
    std::string PreviewCdnPath;
    std::string VideoUrl;
    std::string ButtonUrl;
    URLType UrlType = URLType::External;
    std::string PromoCode;

    // Gifts. The mailbox fills in what they give.
    PotentialRewards Resources;
    std::shared_ptr<const BaseRewardData> Reward;
    int Rank = 0;
};

}  // namespace Havrel
