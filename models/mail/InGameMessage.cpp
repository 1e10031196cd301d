/*
 * Builds a letter from the server's type number and its loosely typed content. `GetMessageForId`
 * has to come first, since it sets the `Kind` by which `Build` chooses the fields to read.
 * `ContentReader` shares the letter's `IsValid`, so one value of the wrong type makes it invalid
 * while the other fields are still read. At the end `Build` also checks the player's country, the
 * COPPA setting and the feature flag.
 */
#include "models/mail/InGameMessage.h"

#include <fmt/format.h>
#include <string_view>

#include "core/errors/Errors.h"
#include "data/FeatureData.h"
#include "data/database/IDatabaseService.h"
#include "data/features/Features.h"
#include "data/live-events/payloads/PayloadValues.h"
#include "data/logging/HvLogger.h"
#include "serialization/loose/LooseValue.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// Holds references to the content and to the validity flag, so it mustn't outlive either.
class ContentReader {
public:
    ContentReader(const ServerMessage& message, bool& isValid)
        : _content(message.Content), _isValid(isValid) {}

    // These tell whether there was a value.
    bool Read(std::string_view key, std::string& field) { return Read(key, field, "String"); }
    bool Read(std::string_view key, int& field) { return Read(key, field, "Int32"); }
    bool Read(std::string_view key, bool& field) { return Read(key, field, "Boolean"); }

    void Fail(std::string_view key, std::string_view type) {
        HvLogger::LogError(fmt::format(
            "Failed to set field from [{}] on InGameMessage: Value was not of expected type [{}].", key,
            type));
        _isValid = false;
    }

private:
    template <class T>
    bool Read(std::string_view key, T& field, std::string_view type) {
        const LooseValue* value = _content.Find(key);
        // A null counts as missing: the field keeps its default and nothing is reported.
        if (!value || value->IsNull()) return false;
        try {
            // Converting into a local first leaves the field untouched when the conversion throws.
            T converted{};
            PayloadValues::Read(*value, converted);
            field = std::move(converted);
        } catch (const Exception&) {
            Fail(key, type);
        }
        // Also true after a failed conversion, because there was a value. A "coppa" of the wrong
        // type is thus reported once, not again as missing.
        return true;
    }

    const LooseMap& _content;
    bool& _isValid;
};

// Any other text, even an empty one, means an external link.
URLType ToUrlType(std::string_view text) {
    if (EqualsIgnoreCase(text, "ingame")) return URLType::InGame;
    return EqualsIgnoreCase(text, "survey") ? URLType::Survey : URLType::External;
}

bool HasEnding(std::string_view link, std::string_view ending) {
    // One line break at the end is ignored, so "a.PVR" followed by one passes for ".pvr". Only the
    // link is lowercased, so `ending` must be lower case.
    if (link.ends_with('\n')) link.remove_suffix(1);
    return ToLower(link).ends_with(ending);
}

void ReadNews(ContentReader& content, InGameMessage& message) {
    std::string urlType;
    const bool hasUrlType = content.Read("urlType", urlType);
    if (message.Kind == InGameMessageKind::NewsVideo) {
        content.Read("previewImg", message.PreviewCdnPath);
        content.Read("vid", message.VideoUrl);
    } else {
        content.Read("img", message.ImageCdnPath);
        // The second spelling is tried only when the first had no value, and not for videos.
        if (!hasUrlType) content.Read("urltype", urlType);
    }
    message.UrlType = ToUrlType(urlType);
    content.Read("url", message.ButtonUrl);
    if (message.Kind == InGameMessageKind::OmbrickPromo) content.Read("promocode", message.PromoCode);
}

}  // namespace

std::shared_ptr<InGameMessage> InGameMessage::GetMessageForId(std::int64_t typeId) {
    // The check has to precede the cast and relies on `OmbrickPromo` being the last kind: 0 to 5
    // pass, 6 is refused.
    if (typeId < 0 || typeId > static_cast<int>(InGameMessageKind::OmbrickPromo)) {
        HvLogger::LogError(fmt::format("Unsupported mail type id: {}", typeId));
        return nullptr;
    }
    auto message = std::make_shared<InGameMessage>();
    message->Kind = static_cast<InGameMessageKind>(typeId);
    return message;
}

void InGameMessage::Build(const ServerMessage& message, const MessageReader& reader,
                          const IDatabaseService& database) {
    Id = message.Id;
    PostedDate = message.PostedDate;
    ExpirationDate = message.ExpirationDate;
    Read = message.Status == "r";

    // `Build` can clear `IsValid` but never sets it back to true, so it needs a fresh letter.
    ContentReader content(message, IsValid);
    content.Read("title", Title);
    content.Read("message", Message);
    content.Read("messageType", TypeLoc);
    content.Read("tracking", TrackingName);
    content.Read("subTitle", SubTitleLoc);
    content.Read("countryCode", CountryCode);
    // Stays unset when there is no flag, which `IsFeatureFlagValid` takes as no condition.
    if (std::string flag; content.Read("featureflag", flag)) FeatureFlag = flag;

    // News have to say whether children may see them.
    if (!content.Read("coppa", CoppaAllowed) && !IsClaimable()) content.Fail("coppa", "Boolean");
    if (!IsClaimable()) ReadNews(content, *this);
    if (Kind == InGameMessageKind::PvpLeaderboardReward) content.Read("rank", Rank);

    // A letter without a country is for everyone. Gifts may leave out "coppa", and the default
    // then allows them.
    const bool isForReader = (CountryCode.empty() || EqualsIgnoreCase(CountryCode, reader.CountryCode)) &&
                             (CoppaAllowed || !reader.IsCoppa);
    // The database is asked only when everything before has passed.
    IsValid = IsValid && isForReader && IsFeatureFlagValid(database);
}

// `Build` doesn't include the link checks in `IsValid`.
bool InGameMessage::IsImageLinkValid() const { return HasEnding(ImageCdnPath, ".pvr"); }

bool InGameMessage::AreMediaLinksValid() const {
    return HasEnding(VideoUrl, ".mp4") && HasEnding(PreviewCdnPath, ".pvr");
}

bool InGameMessage::IsFeatureFlagValid(const IDatabaseService& database) const {
    if (!FeatureFlag) return true;
    const auto feature = database.Get<FeatureData>(*FeatureFlag);
    // A flag that the database doesn't know hides the letter, just as an inactive one does.
    return feature && IsActive(*feature);
}

}  // namespace Havrel
