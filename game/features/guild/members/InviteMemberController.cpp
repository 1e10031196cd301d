/*
 * Runs the popup in which a gamer id is typed, then either sends a guild invite to it or opens the
 * profile behind it. A change in either field goes through OnChanged, which corrects the text and
 * enables the buttons once both parts are valid. Invite and Search switch the buttons off and ask
 * the server. A refusal ends in Warn, which keeps the popup open. Otherwise the popup closes, and
 * the rest is done through a copy of the navigation taken beforehand.
 */
#include "game/features/guild/members/InviteMemberController.h"

#include <algorithm>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "game/features/guild/members/MemberActions.h"
#include "game/features/guild/members/PlayerPublicProfileController.h"
#include "game/features/guild/members/PlayerSearchPopupView.h"
#include "game/features/guild/screen/GuildNavigation.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/gamer-id/GamerIdRules.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using GamerIdRules::GamerIdValidationResult;

constexpr std::string_view NoResults = "IDS_GUILD_SEARCH_NORESULTS_DESC";
constexpr std::string_view LimitReached = "IDS_GUILD_PROFILE_INVITE_ERROR_LIMIT_DESC";
constexpr std::string_view ErrorGeneric = "IDS_GLOBAL_ERROR_INVALID_DESC";

// A malformed id and one that nobody has read the same to the player. Codes not named here fall
// back to the generic text.
std::string_view WarningOf(AnswerCode<WebServices::SendGuildInviteByGamerIdResponse> code) {
    using enum WebServices::SendGuildInviteByGamerIdResponse::FailureReasonCode;
    if (code == OtherPlayerLimit) return LimitReached;
    if (code == AlreadyExist) return "IDS_GUILD_PROFILE_INVITE_ERROR_REPEAT_DESC";
    return code == GamerIdNotFound || code == BadGamerId ? NoResults : ErrorGeneric;
}

std::string_view WarningOf(WebServices::SendFriendRequestByGamerIdResponse::FailureReasonCode code) {
    using enum WebServices::SendFriendRequestByGamerIdResponse::FailureReasonCode;
    // Warn still runs with this empty key, so the popup stays open and the buttons are worked out
    // anew.
    if (code == CallerLimit || code == OtherPlayerDecline) return {};
    if (code == OtherPlayerLimit) return LimitReached;
    return code == BadGamerId ? NoResults : ErrorGeneric;
}

class InviteMemberController final : public PopupHandlerBase<PlayerSearchPopupView> {
public:
    explicit InviteMemberController(Ref<GuildNavigation> navigation)
        : _navigation(std::move(navigation)),
          _social(_navigation->GetContext()->GetBinding<SocialManager>()) {}

    bool CanBackOut() const override { return true; }

    void OnShow() override {
        PopupView()->Initialize({.Changed = Bind<&InviteMemberController::OnChanged>(this),
                                 .Invite = {this, [this] { Forget(Invite()); }},
                                 .Search = {this, [this] { Forget(Search()); }}});
        PopupHandler::OnShow();
    }

private:
    void OnChanged() {
        // Comes before the corrections, so that it concerns the old warning and not one that
        // Correct shows below.
        PopupView()->Warning().HideOnceRead();
        InputField& alias = PopupView()->AliasField();
        InputField& tag = PopupView()->TagField();
        Correct(alias, GamerIdRules::ValidateAlias(alias.Text()), GamerIdRules::CorrectAlias,
                "IDS_GLOBAL_NAME_MAX_DESC");
        // A tag that had to be corrected is likely another player's.
        const auto tagResult = GamerIdRules::ValidateTag(tag.Text());
        Correct(tag, tagResult, GamerIdRules::CorrectTag, "IDS_GLOBAL_SEARCH_ERROR_TAG_DESC");
        // The tag counts by its result from before the correction, the alias by a fresh check of
        // what is now in the field. A shortened alias can thus be searched at once, while a
        // corrected tag keeps both buttons off until the next change.
        PopupView()->EnableSearch(tagResult == GamerIdValidationResult::Valid &&
                                  GamerIdRules::ValidateAlias(alias.Text()) ==
                                      GamerIdValidationResult::Valid);
    }

    void Correct(InputField& field, GamerIdValidationResult result, std::string (*correct)(std::string),
                 std::string_view tooLongKey) const {
        // Too short is what anyone still typing has. It needs no warning, as the buttons stay off
        // anyway.
        if (result == GamerIdValidationResult::Valid || result == GamerIdValidationResult::TooShort) return;
        const std::string written = field.Text();
        // Set without notice, as this already runs inside the handler for changes and would
        // otherwise set it off again.
        field.SetTextWithoutNotice(correct(written));
        result == GamerIdValidationResult::TooLong
            ? PopupView()->Warning().ShowCorrection(tooLongKey)
            : PopupView()->Warning().ShowLeftOut(written, field.Text());
    }

    // Reads the fields at the moment of the call, so the result is good only for what is typed
    // right then.
    std::string GetGamerId() const {
        return PopupView()->AliasField().Text() + PublicGamerInfo::TagSeparator +
               PopupView()->TagField().Text();
    }
    bool IsMeant(const Ref<PlayerInfo>& player) const {
        return EqualsIgnoreCase(player->GamerId().AsWritten(), GetGamerId());
    }

    Task<> Invite() {
        using Code = WebServices::SendGuildInviteByGamerIdResponse::FailureReasonCode;
        // Null when the player has no guild. The checks on fullness and members are then skipped,
        // and the server's NotInGuild is dealt with further down.
        const auto guild = _social->GetModel<GuildModel>().Guild();
        if (guild && guild->IsFull())
            co_return PopupView()->Warning().Show("IDS_GUILD_PROFILE_ERROR_FULL_DESC");
        if (IsMeant(_social->LocalPlayer()) ||
            (guild &&
             std::ranges::any_of(guild->Members(), [this](const auto& member) { return IsMeant(member); })))
            co_return PopupView()->Warning().Show("IDS_GUILD_PROFILE_INVITE_ERROR_GUILDED_DESC");

        // Kept from before the wait, so that the id sent and the name shown agree even if the
        // fields change meanwhile.
        const std::string gamerId = GetGamerId();
        PopupView()->EnableSearch(false);
        const auto [code, accountId] = co_await _social->GetManager<GuildManager>().InviteMember(gamerId);
        PlayerText name(gamerId);
        if (code == Code::None || code == Code::AlreadyExist) {
            // He may spell it otherwise.
            const auto invited = co_await _social->GetManager<GamerIdManager>().GetGamerId(accountId);
            // Without a gamer record the id stays as it was typed.
            if (invited->Gamer()) name = invited->GamerId();
        }
        // NotInGuild is no fault of the id typed, so it passes this line: the popup closes and the
        // guild screen reports the error instead.
        if (code != Code::None && code != Code::NotInGuild) co_return Warn(WarningOf(code));

        const auto navigation = _navigation;  // this may go with the popup
        Close();
        // From here on only locals are read. The code and the name live in the coroutine, while
        // the members may be gone.
        if (navigation && code == Code::None)
            navigation->GetContext()->GetBinding<MemberActions>()->ShowInviteConfirmation(name);
        if (navigation && code == Code::NotInGuild) navigation->ShowError(GuildErrorType::OutOfSync);
    }

    Task<> Search() {
        // Looking for oneself is answered as if nobody was found, without asking the server.
        if (IsMeant(_social->LocalPlayer())) co_return PopupView()->Warning().Show(NoResults);
        PopupView()->EnableSearch(false);
        const auto [player, failure] =
            co_await _social->GetManager<GamerIdManager>().FindByGamerId(GetGamerId());
        if (!player) co_return Warn(WarningOf(failure));
        const auto navigation = _navigation;  // this may go with the popup
        Close();
        if (navigation)
            Forget(navigation->GetContext()->GetBinding<PlayerPublicProfileController>()->Open(player));
    }

    void Warn(std::string_view key) {
        // Must come before Show: it enables the buttons again if the fields are still valid, but
        // it also puts away the current warning, which would otherwise be the new one.
        OnChanged();
        PopupView()->Warning().Show(key);
    }

    // Must stay declared before _social, whose initialiser reads it: members are initialised in
    // the order of declaration.
    const Ref<GuildNavigation> _navigation;
    const Ref<SocialManager> _social;
};

}  // namespace

void ShowInviteMemberView(const Ref<GuildNavigation>& navigation) {
    const auto manager = navigation->GetContext()->GetBinding<NavigationManager>();
    navigation->Attach(manager->ShowPopup<InviteMemberController>(nullptr, navigation).Handler);
}

}  // namespace Havrel
