/*
 * Builds the loose maps that SupportDeskController hands to the desk: one at the install, one that
 * the desk fetches again through a callback, and one for each showing. GetCustomConfig takes the
 * current session and passes it to GetMetaData and GetCustomIssueFields, which add what the
 * services and models bound in the root context know. Metadata are bare values, while issue fields
 * are pairs of a type and a value. No state is kept here, so a map shows the player as of the call
 * and has to be built anew for the next showing.
 */
#include "game/features/support-desk/SupportDeskConfiguration.h"

#include <fmt/format.h>

#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/login/connectors/AppleTirro1Authenticator.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/methods/LoginService.h"
#include "backend/storage/directories/DirectoryManager.h"
#include "core/errors/EnumName.h"
#include "data/AccountState.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/application/Application.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/LastLoginInfo.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/login/SignInMethods.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"

namespace Havrel::SupportDeskConfiguration {
namespace {

using Session = OvrinNet::UpdateSessionInformation;

// These flags go out as text and not as booleans.
const char* YesOrNo(bool isYes) { return isYes ? "yes" : "no"; }

std::string CoppaStatus() { return EnumName(CoppaGdprUtil::GetCoppaState()); }

// Gives the time since the last login with this method, set into the "Time" variable of a
// localized sentence. If none is noted for the method, a fixed English text takes its place, so
// the entry is never blank for that reason.
std::string LoginTime(Context& root, LoginType method) {
    const auto time = LastLoginInfo(root.GetBinding<OvrinNet::DirectoryManager>()).Of(method);
    if (!time) return "Login time not retrieved";
    return LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize("IDS_BOOT_ACCOUNTS_LOGIN_LAST_TITLE"), "Time",
        ReadableTimeUtil::ToElapsedReadable(*time));
}

// TotalSpent counts hundredths, so 1999 becomes 19.99. A session without a total counts as 0.
float Dollars(const Session& session) { return static_cast<float>(session.TotalSpent.value_or(0)) / 100; }

// Everything is read through the root context, so its bindings must exist by the time of a
// showing.
LooseMap GetMetaData(Context& root, const Session& session) {
    const auto login = root.GetBinding<Havrel::LoginService>();
    const auto social = root.GetBinding<SocialManager>();
    const auto& guild = social->GetModel<GuildModel>().Guild();
    const auto location = root.GetBinding<LivingWorldModel>()->CurrentLocation;
    // Resources are kept by uid, so the currency has to be converted before its amount can be
    // looked up.
    const auto held = [&](PseudoEnums::CurrencyType currency) {
        return root.GetBinding<ResourceModel>()->GetResourceAmount(PseudoEnumConverter::GetUid(currency));
    };
    // What the player lacks still gets its key: no guild or session count gives an empty text, and
    // no session id or location gives an empty LooseValue. The COPPA status is in lower case here,
    // whereas the issue field of that name keeps the enumerator's own spelling.
    return {
        {"Support_Key", session.CustomerId},
        {"Account_ID", std::to_string(login->AccountId())},
        {"Device_ID", session.LastDeviceUid},
        {"Auth_Type", EnumName(login->LoginMethod())},
        {"Number_of_Sessions", session.SessionCount ? std::to_string(*session.SessionCount) : ""},
        {"Session_ID", session.SessionId ? LooseValue(*session.SessionId) : LooseValue()},
        {"COPPA_Status", ToLower(CoppaStatus())},
        {"Login_Time", LoginTime(root, login->LoginMethod())},
        {"Spending_Tier",
         fmt::format("Tier {}", GetSpendingTier(static_cast<float>(session.TotalSpent.value_or(0))))},
        {"Total_US_Spent", ToText(Dollars(session)) + "$"},
        {"Player_Level", std::to_string(root.GetBinding<PlayerInfoModel>()->CachedPlayerLevel())},
        {"HC_Gems", held(PseudoEnums::CurrencyType::HC_Gems)},
        {"SC_Credits", held(PseudoEnums::CurrencyType::SC_Credits)},
        {"SC_Guild", held(PseudoEnums::CurrencyType::SC_Guild)},
        {"GuildID", guild ? std::to_string(guild->Id) : ""},
        {"Location", location ? LooseValue(OrEmpty(location->Data()->FriendlyName)) : LooseValue()},
        {"GamerID", social->GamerId()},
    };
}

// Wraps a value in the shape of an issue field. Line("Linux"), for example, gives a map with
// "type" set to "singleline" and "value" set to "Linux".
LooseMap Field(const char* type, LooseValue value) { return {{"type", type}, {"value", std::move(value)}}; }
LooseMap Line(std::string text) { return Field("singleline", std::move(text)); }

// Adds the field only while the sign-in service of this type is connected, so otherwise the key is
// absent altogether. A connected service without a user id adds an empty text. The authenticator
// and the login type have to name the same provider, since nothing here checks that they match.
template <class Authenticator>
void AddUserId(Context& root, LoginType type, const char* key, LooseMap& fields) {
    if (SignInServiceOf(root, type)->CredentialState() == OvrinNet::CredentialState::Connected)
        fields.Set(key, Line(root.GetBinding<Authenticator>()->UserId().value_or("")));
}

// Numbers such as the level and the account id are turned into text because they go into single
// lines. The spent total stays a number, to fit its "number" type.
LooseMap GetCustomIssueFields(Context& root, const Session& session) {
    const auto device = root.GetBinding<OvrinNet::IDeviceInformation>();
    LooseMap fields{
        {"game", Field("dropdown", Application::ProductName())},
        {"underage_player", Field("dropdown", CoppaGdprUtil::GetIsCoppa())},
        {"client_id", Line(session.CustomerId)},
        {"platform", Line("Linux")},
        {"game_install_date",
         Field("date", root.GetBinding<PlayerStateService>()->Get<AccountState>()->CreationTimestamp)},
        {"game_level", Line(std::to_string(root.GetBinding<PlayerInfoModel>()->CachedPlayerLevel()))},
        {"game_version", Line(root.GetBinding<OvrinNet::BuildInformation>()->GameVersion)},
        {"device_model", Line(device->DeviceModel())},
        {"os", Line(device->OperatingSystem())},
        {"device_id", Line(session.LastDeviceUid)},
        {"total_spend_amount", Field("number", Dollars(session))},
        {"account_id", Line(std::to_string(root.GetBinding<Havrel::LoginService>()->AccountId()))},
        {"coppa_status", Field("dropdown", CoppaStatus())},
    };
    // These two depend on the player's connections, so they are added after the fields that are
    // there for everyone.
    AddUserId<OvrinNet::AppleTirro1Authenticator>(root, LoginType::SignInWithApple, "siwa_id", fields);
    AddUserId<OvrinNet::FacebookTirro1Authenticator>(root, LoginType::Facebook, "facebook_id", fields);
    fields.Set("extra_data", Field("multiline", ""));
    return fields;
}

}  // namespace

// Logging is on in the "dev" environment alone, however its letters are cased: "Dev" turns it on,
// "development" doesn't.
LooseMap GetInstallConfig(std::string_view environment) {
    return {{"enableInAppNotification", "yes"},
            {"enableLogging", YesOrNo(EqualsIgnoreCase(environment, "dev"))},
            {"screenOrientation", 1},
            {"supportedFileFormats", LooseList()}};
}

// Privacy is the one setting here that varies. The desk gets this map through the callback from
// Initialize, so a choice made after the install shows up the next time it asks.
LooseMap GetLocalApiConfig(bool isFullPrivacy) {
    return {{"enableContactUs", "yes"},
            {"gotoConversationAfterContactUs", "no"},
            {"requireEmail", "no"},
            {"hideNameAndEmail", "no"},
            {"fullPrivacy", YesOrNo(isFullPrivacy)},
            {"showSearchOnNewConversation", "no"},
            {"showConversationResolutionQuestion", "yes"},
            {"enableTypingIndicator", "yes"},
            {"showConversationInfoScreen", "yes"}};
}

// Both halves are built from the same session, so the customer and device ids in them agree.
LooseMap GetCustomConfig(Context& root) {
    const Session& session = root.GetBinding<OvrinNet::SessionInformation>()->Current();
    return {{"customMetadata", GetMetaData(root, session)},
            {"customIssueFields", GetCustomIssueFields(root, session)}};
}

// The tier is the number of thresholds that are not above the amount, as upper_bound finds the
// first one greater than it. An amount equal to a threshold therefore already has the higher tier:
// 0.5 gives 0, 1 gives 1, 49 gives 1, 50 gives 2, and 2500 or more gives 6. The thresholds must
// stay in ascending order for the search to work.
int GetSpendingTier(float totalSpent) {
    constexpr float thresholds[] = {1, 50, 150, 500, 1000, 2500};
    return static_cast<int>(std::ranges::upper_bound(thresholds, totalSpent) - thresholds);
}

}  // namespace Havrel::SupportDeskConfiguration
