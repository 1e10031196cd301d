/*
 * Runs the form in which a guild is founded or edited; a null _guild means founding. Open copies
 * the guild's values into _original and _info, the controls write to _info, and OnFormChanged
 * compares the two and refreshes the confirm button with its price. Confirm checks the texts and
 * what the player can pay, then sends a creation or an edit. When that succeeds, the player is led
 * on to another view and told if moderation has refused a text.
 */
#include "game/features/guild/editor/EditGuildController.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/features/guild/editor/ChangeGuildIconPopup.h"
#include "game/features/guild/editor/GuildEditView.h"
#include "game/features/guild/screen/GuildController.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/guild/Countries.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/CompareNames.h"

namespace Havrel {
namespace {

using Fault = CheckedText::Fault;

// Code has no value for those who name no country, just as Location has none in EditGuildInfo, so
// the two can be compared directly.
struct Country {
    std::string Name;
    std::optional<std::string> Code;
};

/// By their names, after the place of those who name none.
std::vector<Country> SortedCountries() {
    // Translators shrink long names so.
    constexpr std::string_view SmallSizeLocation = "<size=0.75em>";
    // Used for comparing alone: a name that begins with the tag is sorted by the letters after it,
    // while Name keeps the tag for the display.
    const auto plain = [&](std::string_view name) {
        return name.substr(name.starts_with(SmallSizeLocation) ? SmallSizeLocation.size() : 0);
    };
    std::vector<Country> countries{{Countries::NameOf({}), std::nullopt}};
    for (const std::string_view code : Countries::AvailableCountryCodes())
        countries.push_back({Countries::NameOf(code), std::string(code)});
    // Starts at the second entry, so that the one without a country stays on top. Equal names keep
    // the order of the country codes.
    std::stable_sort(countries.begin() + 1, countries.end(), [&](const Country& left, const Country& right) {
        return CompareNames(plain(left.Name), plain(right.Name)) < 0;
    });
    return countries;
}

// A text in any other state counts as lost, and InfoOf then leaves its field empty.
bool Stands(const GuildTextInfo::Text& text) {
    return text.State == AliasPendingStatus::Validated || text.State == AliasPendingStatus::Pending;
}

}  // namespace

Task<> EditGuildController::Open() {
    _guild = _model.Guild();
    // InfoOf reads the texts without a check, so an existing guild must have them before the form
    // can open.
    if (_guild && !_guild->Texts()) co_return;
    _info = _original = _guild ? InfoOf(*_guild) : EditGuildInfo();
    const Ref<GuildEditView> view = co_await _navigation->OpenView<GuildEditView>(GuildPanelType::Editor);
    // Without a view the form isn't filled and _view stays as it was.
    if (!view) co_return;
    _view = view;
    InitializeForm();
}

// Needs a guild whose Texts() isn't null. An empty location code becomes no value, the form in
// which InitializeLocations looks for it.
EditGuildController::EditGuildInfo EditGuildController::InfoOf(const GuildInfo& guild) {
    return {.IconId = guild.IconId,
            .Alias = Stands(guild.Texts()->Alias) ? guild.Alias().AsWritten() : "",
            .Description = Stands(guild.Texts()->Description) ? guild.Description().AsWritten() : "",
            .Location = guild.LocationCode.empty() ? std::nullopt : std::optional(guild.LocationCode),
            .Type = guild.Type};
}

void EditGuildController::InitializeForm() {
    _view->Title->SetLocalizationKey(_guild ? "IDS_GUILD_PROFILE_EDIT_TITLE"
                                            : "IDS_GUILD_UNGUILDED_CREATEGUILD_BTN");
    _view->Alias->Initialize(_info.Alias, Bind<&EditGuildController::NameChanged>(this));
    _view->Description->Initialize(_info.Description, Bind<&EditGuildController::DescriptionChanged>(this));
    LockTextsIfNeeded();
    InitializeLocations();
    InitializeIcon();
    InitializePrivacy();

    // Delete reads _guild without a check, so the button must not be offered while a guild is
    // being founded.
    Activate(_view->DeleteButton, _guild && _guild->HasPermission(GuildPermission::DeleteGuild));
    SetAction(*_view->DeleteButton, Bind<&EditGuildController::Delete>(this));
    SetAction(*_view->ConfirmButton, Bind<&EditGuildController::Confirm>(this));
    // Comes last, when the controls show _info: it sets the confirm button's state, label and
    // price for the first time.
    OnFormChanged();
}

void EditGuildController::InitializeLocations() {
    const std::vector<Country> countries = SortedCountries();
    std::vector<DropdownOption> options;
    for (const Country& country : countries)
        options.push_back({country.Name});
    _view->Location->SetOptions(std::move(options));
    // Finds the entry by its code and not by its name. A code that the list lacks leaves the
    // dropdown as it is, and _info keeps that code until the player picks a country.
    const auto chosen = std::ranges::find(countries, _info.Location, &Country::Code);
    if (chosen != countries.end())
        _view->Location->SetValueWithoutNotice(static_cast<int>(chosen - countries.begin()));
    // The lambda holds its own copy of the list, because it outlives this function. An index fits
    // both lists, as the options were made in the same order.
    _view->Location->ValueChanged += {this, [this, countries](int index) {
                                          _info.Location = countries[index].Code;
                                          OnFormChanged();
                                      }};
}

void EditGuildController::InitializeIcon() {
    // Stores the answer and shows it in one step, so that the form already holds the new crest
    // when OnFormChanged compares it.
    const Handler<int> iconSelected(_view.Get(), [this](int iconId) {
        _view->Icon->Show(_info.IconId = iconId);
        OnFormChanged();
    });
    _view->Icon->Show(_info.IconId);
    // Reads _info.IconId at the press, so the popup begins with the crest picked last and not with
    // the one the guild had.
    SetAction(*_view->EditIconButton, {this, [this, iconSelected] {
                                           _navigation->Attach(ShowChangeGuildIconPopup(
                                               *Get<NavigationManager>(), _info.IconId, iconSelected));
                                       }});
}

void EditGuildController::InitializePrivacy() {
    _view->ClosedToggle->SetInitialState(_info.Type == GuildType::Closed);
    // The founder may choose freely; in an existing guild the toggle needs the right to edit
    // settings.
    _view->ClosedToggle->SetInteractable(!_guild ||
                                         _guild->HasPermission(GuildPermission::EditGuildSettings));
    _view->ClosedToggle->ValueChanged += {this, [this](bool isOn) {
                                              _info.Type = isOn ? GuildType::Closed : GuildType::Open;
                                              OnFormChanged();
                                          }};
    SetAction(*_view->PrivacyInfoButton,
              {this, [this] {
                   _navigation->Confirm(
                       {}, LocalizationUtil::Localize("IDS_GUILD_EDITGUILD_POP_PRIVACY_DESC"), {});
               }});
}

// Works in two stages: both texts are locked if CoppaGdprUtil doesn't allow them, and otherwise
// the name alone may be locked, for want of attempts or while it is pending. The description then
// stays open.
void EditGuildController::LockTextsIfNeeded() const {
    const bool maySee = CoppaGdprUtil::GetCoppaAndGdprDisabled();
    for (const auto& field : {_view->Alias, _view->Description})
        field->Input().SetInteractable(maySee);
    if (!maySee || !_guild || !_guild->Texts()) return;
    const bool isUsedUp = _guild->Texts()->AliasRemainingAttempts < 1;
    const bool isPending =
        _guild->Texts()->Alias.State == AliasPendingStatus::Pending && !_guild->AliasWasModerated();
    // Either reason is enough. If both hold, the warning speaks of the attempts, because isUsedUp
    // is asked first below.
    if (!isUsedUp && !isPending) return;
    _view->Alias->Input().SetInteractable(false);
    _view->Alias->ShowWarning(isUsedUp ? "IDS_GUILD_EDITGUILD_ERROR_MAXEDIT_DESC"
                                       : "IDS_GUILD_EDITGUILD_ERROR_PENDING_DESC");
}

void EditGuildController::NameChanged(const std::string& input) {
    const CheckedText checked = CheckGuildAlias(input, TextStage::Typing);
    // The form keeps the checked text and not the raw input, so characters that aren't allowed
    // never get from typing into _info.
    _info.Alias = checked.Text;
    ShowChecked(*_view->Alias, checked, "IDS_GUILD_EDITGUILD_GUILDNAME_MAX_DESC");
}

void EditGuildController::DescriptionChanged(const std::string& input) {
    const CheckedText checked = CheckGuildDescription(input, TextStage::Typing);
    _info.Description = checked.Text;
    ShowChecked(*_view->Description, checked, "IDS_GLOBAL_DESCRIPTION_MAX_DESC");
}

void EditGuildController::ShowChecked(const CheckedField& field, const CheckedText& checked,
                                      std::string_view tooLongKey) const {
    switch (checked.Found) {
        case Fault::TooLong:
            field.Correct(checked.Text, tooLongKey);
            break;
        case Fault::InvalidCharacters:
            field.LeaveOut(checked.Text);
            break;
        // Can arise for the name alone, since the description has a minimum of 0; hence the fixed
        // key.
        case Fault::TooShort:
            field.ShowWarning("IDS_GUILD_EDITGUILD_GUILDNAME_MIN_DESC");
            break;
        // The text is mended on the spot and needs no warning, so this falls through to take away
        // an older one.
        case Fault::TooManySpaces:
            field.SetText(checked.Text);
            [[fallthrough]];
        case Fault::None:
            field.HideWarning();
    }
    // Runs after every outcome, because the caller has already written the checked text to _info.
    OnFormChanged();
}

void EditGuildController::OnFormChanged() const {
    // Compares with the values at opening, so a change that is taken back no longer counts as one.
    Get<IBottomBar>()->ShowConfirmation(_info != _original);
    // Of all faults just this one disables the button: it is the one that can't be mended for the
    // player.
    EnableConfirm(CheckGuildAlias(_info.Alias, TextStage::Typing).Found != Fault::TooShort);
    const std::string_view key =
        _guild ? "IDS_GUILD_EDITGUILD_SAVECHANGES_BTN" : "IDS_GUILD_UNGUILDED_CREATEGUILD_BTN";
    const auto [resourceUid, cost] = Price();
    // Without a cost the label stands alone, with no resource looked up.
    if (cost < 1) return _view->ConfirmButton->SetLocalizationKey(key);
    const auto resource = Get<IDatabaseService>()->Get<ResourceData>(resourceUid);
    // The key, two spaces, the resource's style string and the cost follow one another; a cost of
    // 200 puts 200 right behind the style string.
    _view->ConfirmButton->SetLocalizedText(
        fmt::format("loc:{}  {}{}", key, FontUtil::GetStyleStringForResource(resource.get()), cost));
}

// Compares with the name the form opened with, so typing the old one again makes the edit free.
// Where the old name didn't stand, _original.Alias is empty and any other name counts as new.
bool EditGuildController::IsPaidRename() const {
    // Who has lost his name to the moderation gets the next for nothing.
    return _guild && _info.Alias != _original.Alias && !_guild->AliasWasModerated();
}

// Founding has its own price, and an edit costs something only through a new name; a new crest,
// description or location gets the default price.
GuildPurchaseHandler::Price EditGuildController::Price() const {
    if (!_guild) return _guilds.Purchase.CreationPrice();
    return IsPaidRename() ? _guilds.Purchase.RenamePrice() : GuildPurchaseHandler::Price();
}

void EditGuildController::Confirm() {
    HvLogger::LogHvTrace("Confirm");
    // A child can't write them, and the one that he is shown need not obey the rules.
    if (CoppaGdprUtil::GetCoppaAndGdprDisabled() && !HaveTextsPassed()) return;
    // Must follow HaveTextsPassed, which may mend the name and so change whether this is a paid
    // rename.
    const GuildPurchaseHandler::Price price = Price();
    if (price.Cost > 0 && !_guilds.Purchase.CheckHasEnough(price)) return;
    KeepPressed(_guild ? ConfirmEdit(IsPaidRename()) : ConfirmCreation());
}

// Checks again by the stricter final rules. A space after the name passes while typing, but is cut
// here and the result is false; the player sees the mended name and has to confirm once more.
bool EditGuildController::HaveTextsPassed() {
    const CheckedText alias = CheckGuildAlias(_info.Alias, TextStage::Final);
    const CheckedText description = CheckGuildDescription(_info.Description, TextStage::Final);
    if (alias.Found == Fault::TooShort) {
        HvLogger::LogHvError("Button shouldn't have been enabled when alias is too short.");
        _navigation->ShowError(GuildErrorType::AliasTooSmall);
        return false;
    }
    _view->Alias->SetText(_info.Alias = alias.Text);
    _view->Description->SetText(_info.Description = description.Text);
    OnFormChanged();
    // He sees what has become of his texts before they are sent.
    return alias.Found == Fault::None && description.Found != Fault::TooManySpaces;
}

Task<> EditGuildController::ConfirmCreation() {
    using Code = WebServices::CreateGuildResponse::FailureReasonCode;
    using enum GuildErrorType;
    HvLogger::LogHvTrace("ConfirmCreation");
    const auto code = co_await Awaited(
        "createGuild",
        _guilds.CreateGuild({_info.Alias, _info.Description, _info.IconId, _info.Location, _info.Type}));
    // Another guild has taken him in meanwhile, and he is told so.
    if (code == Code::PlayerAlreadyInAGuild && co_await _guilds.GetCurrentGuild({.IsForced = true}))
        co_return Get<GuildController>()->ShowGuildView();
    // Sending the same taken name again would be pointless, so the button stays disabled until a
    // change in the form reaches OnFormChanged.
    EnableConfirm(code != Code::GuildAliasAlreadyExist);
    const bool isFounded =
        _navigation->Succeeded(code, {{Code::GuildAliasAlreadyExist, AliasTaken},
                                      {Code::AliasContainsUnallowedCharacter, OutOfSync},
                                      {Code::DescriptionContainsUnallowedCharacter, OutOfSync},
                                      {Code::PlayerAlreadyInAGuild, OutOfSync}});
    // The model must hold the new guild, since the next line dereferences it.
    if (!isFounded || !_model.IsGuilded()) co_return;
    Get<GuildController>()->ShowWelcome("IDS_GUILD_CREATED_TITLE", *_model.Guild());
    // Not awaited: the welcome is already shown, and the verdict may come later.
    Forget(TellVerdict());
}

Task<> EditGuildController::ConfirmEdit(bool isPaidRename) {
    using Texts = WebServices::EditGuildResponse::FailureReasonCode;
    using Setting = WebServices::EditGuildSettingResponse::FailureReasonCode;
    using enum GuildErrorType;
    // One call brings two answers, the first for the texts and crest, the second for the open or
    // closed setting.
    const auto [texts, setting] = co_await Awaited(
        "editGuild", _guilds.EditGuild({0, _info.Alias, _info.Description, _info.IconId, _info.Location},
                                       _info.Type, isPaidRename));
    EnableConfirm(texts != Texts::AliasAlreadyExists);
    // The setting is examined first, and if it has failed the answer on the texts is no longer
    // looked at, so the player isn't told of both.
    if (!_navigation->Succeeded(setting, {{Setting::IsNotAuthorized, OutOfSync},
                                          {Setting::IsNotInGuild, OutOfSync},
                                          {Setting::UserNotInGuild, OutOfSync}}) ||
        !_navigation->Succeeded(texts, {{Texts::NoUpdateRemaining, OutOfSync},
                                        {Texts::IsNotAuthorized, OutOfSync},
                                        {Texts::LastAliasPending, OutOfSync},
                                        {Texts::AliasAlreadyExists, AliasTaken}}))
        co_return;

    _navigation->Close(GuildPanelType::Editor);
    Get<GuildController>()->ShowMainPanel();
    Forget(TellVerdict());
}

Task<> EditGuildController::TellVerdict() const {
    const auto verdict = co_await _guilds.RefreshGuildTextState();
    // Asked after the wait, in which the player may have lost his guild; the warning below reads
    // it.
    if (_model.IsGuilded() &&
        (verdict.Alias == GuildTextState::Refused || verdict.Description == GuildTextState::Refused))
        Get<GuildController>()->ShowModerationWarning(_model.Guild()->AliasWasModerated());
}

void EditGuildController::Delete() {
    // The last member can delete the guild, so a count of 1 goes on to the question, while 2 ends
    // here with an error.
    if (_guild->MemberCount() > 1) return _navigation->ShowError(GuildErrorType::GuildNotEmpty);
    _navigation->Confirm("IDS_GUILD_EDITGUILD_POP_DELETE_TITLE",
                         LocalizationUtil::Localize("IDS_GUILD_EDITGUILD_POP_DELETE_DESC"),
                         {this, [this] { Forget(ConfirmDelete()); }});
}

Task<> EditGuildController::ConfirmDelete() {
    const WebOutcome outcome = co_await Awaited("deleteGuild", _guilds.DeleteGuild());
    if (outcome == WebOutcome::Failed) HvLogger::LogHvError("Guild delete exception, case not covered");
    // A failure that was logged above goes through Succeeded as well; the guild view opens on
    // success alone.
    if (_navigation->Succeeded(outcome)) Get<GuildController>()->ShowGuildView();
}

void EditGuildController::EnableConfirm(bool isEnabled) const {
    // Checks the view first, because ConfirmCreation and ConfirmEdit come here after waiting for
    // the server.
    if (_view) _view->ConfirmButton->SetInteractable(isEnabled);
}

}  // namespace Havrel
