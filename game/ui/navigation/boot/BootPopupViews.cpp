/*
 * Lays out the dialogs for login, legal texts, updates and waiting, and fills in the words that
 * are known only later. Each `Build` creates the widgets and keeps those that change in members of
 * the view, so the setters rely on it having run. The buttons pass a number to
 * `QuestionPopupView::Answer`, and its meaning depends on the popup: a plain 0 or 1, a `LoginType`
 * or an `AccountChoice`.
 */
#include "game/ui/navigation/boot/BootPopupViews.h"

#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "support/time/WallClock.h"

namespace Havrel {
namespace {

constexpr SortingLayer OverLoading = SortingLayer::OverLoadingPopups;

// Looks up the text first and then fills in its variable, so each language can put the value where
// its sentence needs it.
std::string Localized(std::string_view key, std::string_view variable, std::string_view value) {
    return LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize(key), variable, value);
}

}  // namespace

void ActionPopupView::Build(Builder<ActionPopupView>& ui) {
    const auto dialog = ui.Dialog(OverLoading);
    dialog.Spinner().AlignX(Align::Center);
    ui->_message = dialog.Paragraph().Named("Message");
}

void AgeGatePopupView::Build(Builder<AgeGatePopupView>& ui) {
    const auto dialog = ui.Dialog(OverLoading);
    dialog.Title("IDS_BOOT_AGE_TITLE");
    dialog.Paragraph("IDS_BOOT_AGE_DESC");
    // Alike, so that neither is the answer that the game seems to want.
    const auto buttons = dialog.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    // The number is the answer: 0 below the limit and 1 above it, so it reads as false and true.
    buttons.SecondaryButton("Underage", ui->_underageText).OnClick(&QuestionPopupView::Answer, 0);
    buttons.SecondaryButton("Overage", ui->_overageText).OnClick(&QuestionPopupView::Answer, 1);
}

// Both buttons name the same limit. `Build` gives them no key, so their words come from here.
void AgeGatePopupView::SetAgeLimit(int ageLimit) const {
    _overageText->SetText(Localized("IDS_BOOT_OVERAGE_BTN", "ageLimit", std::to_string(ageLimit)));
    _underageText->SetText(Localized("IDS_BOOT_UNDERAGE_BTN", "ageLimit", std::to_string(ageLimit)));
}

void AppUpdatePopupView::Build(Builder<AppUpdatePopupView>& ui) {
    const auto dialog = ui.Dialog(OverLoading);
    dialog.Title("IDS_BOOT_UPDATE_TITLE");
    dialog.Paragraph("IDS_BOOT_UPDATE_DESC");
    dialog.PrimaryButton("Accept", "IDS_BOOT_UPDATE_BTN").OnClick(&QuestionPopupView::Answer, 0);
}

void LegalPopupView::Build(Builder<LegalPopupView>& ui) {
    const auto dialog = ui.Dialog(OverLoading);
    dialog.Title("IDS_BOOT_LEGAL_TITLE");
    ui->_legalText = dialog.Paragraph("IDS_BOOT_LEGAL_DESC").Named("LegalText");
    dialog.PrimaryButton("Accept", ui->_acceptText).OnClick(&QuestionPopupView::Answer, 0);
}

// Only `Overage` gets the wording of acceptance, and any other state gets "continue". The button
// answers 0 either way.
void LegalPopupView::SetState(OvrinNet::LegislationState state) const {
    _acceptText->SetLocalizationKey(state == OvrinNet::LegislationState::Overage ? "IDS_BOOT_ACCEPT_BTN"
                                                                                 : "IDS_CONTINUE_BTN");
}

// Turns the click into a point within the label, and that into the id of the link there. If either
// step finds nothing, `link` is empty, which equals neither id, so nothing opens. The ids have to
// match those in the localized paragraph. The addresses are localized too, so a language can have
// pages of its own.
void LegalPopupView::OnPointerClick(const PointerEvent& click) {
    Label& text = _legalText->GetLabel();
    const std::optional<Vector2> point = text.GetRectTransform()->ScreenToLocal(click.Position);
    const std::optional<std::string> link = point ? text.LinkAt(*point) : std::nullopt;
    if (link == "TOS") OpenWebPage(LocalizationUtil::Localize("IDS_BOOT_TOS_LINK"));
    if (link == "PP") OpenWebPage(LocalizationUtil::Localize("IDS_BOOT_PRIVACY_LINK"));
}

void MultiLoginPopupView::Build(Builder<MultiLoginPopupView>& ui) {
    // In the order of `Methods`, as both are read with the same index. A method added there
    // without a row here still compiles, but leaves null pointers for its name and key.
    constexpr std::array<std::pair<const char*, const char*>, Methods.size()> buttons{
        {{"GooglePlay", "IDS_BOOT_ACCOUNTS_GOOGLE_BTN"},
         {"Facebook", "IDS_BOOT_ACCOUNTS_FACEBOOK_BTN"},
         {"Visitor", "IDS_BOOT_ACCOUNTS_VISITOR_BTN"}}};
    const auto dialog = ui.Dialog(OverLoading);
    dialog.Title("IDS_BOOT_ACCOUNTS_LOGIN_TITLE");
    for (std::size_t index = 0; index < Methods.size(); ++index) {
        const auto& [name, key] = buttons[index];
        const auto method = dialog.Column().Gap(Space::Tiny);
        const auto button = Methods[index] == LoginType::Visitor ? method.PrimaryButton(name, key)
                                                                 : method.SecondaryButton(name, key);
        // The answer is the value of the `LoginType` and not the index, so a new order of
        // `Methods` changes the layout but not what a button means.
        button.AlignX(Align::Stretch).OnClick(&QuestionPopupView::Answer, static_cast<int>(Methods[index]));
        ui->_lastLoginTexts[index] = method.Note().ContentX(Align::Center);
    }
}

void MultiLoginPopupView::SetLastLogins(const ISystemPopups::LastLogins& lastLogins) const {
    for (std::size_t index = 0; index < Methods.size(); ++index) {
        const std::optional<DateTime> last = lastLogins(Methods[index]);
        // A lambda, as `last` may be empty: it is called only in the branch where there is a
        // login. If that was 5000 ms before now, 5000 goes to the formatter.
        const auto elapsed = [&] {
            return ReadableTimeUtil::MilisecondsPastToReadable(WallClock::NowMs() - ToUnixTimestamp(*last));
        };
        _lastLoginTexts[index]->SetText(
            last ? Localized("IDS_BOOT_ACCOUNTS_LOGIN_LAST_TITLE", "Time", elapsed())
                 : LocalizationUtil::Localize("IDS_BOOT_ACCOUNTS_LOGIN_UNUSED_TITLE"));
    }
}

void AccountConflictPopupView::Build(Builder<AccountConflictPopupView>& ui) {
    const auto dialog = ui.Dialog(OverLoading);
    dialog.Title("IDS_BOOT_ACCOUNTS_CONFLICT_TITLE");
    dialog.Paragraph("IDS_BOOT_ACCOUNTS_CONFLICT_DESC");
    // Builds the card of one account and returns the labels that `SetAccounts` fills later. Both
    // cards come from here, so they differ only in name, heading and answer.
    const auto add = [&](const char* name, const char* headingKey, AccountChoice choice) {
        const auto card = dialog.Card(name).Gap(Space::Tiny);
        card.Heading(headingKey);
        const auto field = [&](const char* key) {
            const auto row = card.Row();
            row.Note(key).Grow();
            return row.Text().Literal();
        };
        // Initializers in braces run from left to right, so the rows appear as name, level and
        // support key. Each label lands in the member at the same position, so a new order in
        // `Summary` needs the same change here.
        Summary summary{field("IDS_BOOT_ACCOUNTS_NAME_TITLE"), field("IDS_BOOT_ACCOUNTS_LEVEL_TITLE"),
                        field("IDS_BOOT_SUPPKEY_TITLE")};
        card.PositiveButton("Choose", "IDS_BOOT_ACCOUNTS_CHOOSE_BTN")
            .Compact()
            .OnClick(&QuestionPopupView::Answer, static_cast<int>(choice));
        return summary;
    };
    ui->_localAccount = add("Local", "IDS_BOOT_ACCOUNTS_LOCAL_TITLE", AccountChoice::Local);
    ui->_remoteAccount = add("Remote", "IDS_BOOT_ACCOUNTS_REMOTE_TITLE", AccountChoice::Remote);
    dialog.SecondaryButton("Cancel", "IDS_CANCEL_BTN")
        .OnClick(&QuestionPopupView::Answer, static_cast<int>(AccountChoice::Cancel));
}

void AccountConflictPopupView::SetAccounts(const AccountInfo& local, const AccountInfo& remote) const {
    _localAccount.Show(local);
    _remoteAccount.Show(remote);
}

void AccountConflictPopupView::Summary::Show(const AccountInfo& account) const {
    GamerId->SetText(account.GamerId);
    Level->SetText(account.Level);
    SupportKey->SetText(account.SupportKey);
}

}  // namespace Havrel
