/*
 * Checks what was typed and raises a cheat event for an opponent or for trophies. Bad input ends
 * in a message under the field, and no event is raised. Good input gets a message about the
 * request first, and whoever handles the event can replace it with the outcome through the public
 * setters.
 */
#include "game/shell/debug/cheats/CheatsBattlePvpPanel.h"

#include "data/PvpLeagueData.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pvp/PvpLeagues.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/text/Numbers.h"

namespace Havrel {

void CheatsBattlePvpPanel::Build(Builder<CheatsBattlePvpPanel>& ui) {
    using Self = CheatsBattlePvpPanel;
    const auto opponent = AddSection(ui.AsColumn(), "Opponent");
    const auto account = opponent.Row();
    // Typing clears the message, which was about the former text.
    ui->_accountIdField =
        account.TextField("AccountId", "Account id").Grow().OnChange(&Self::OnAccountIdTextValueChanged);
    AddButton(account, "Find").OnClick(&Self::OnFindOpponentWithAccountId);
    ui->_accountIdMessageField = opponent.Note().Named("OpponentMessage").Hidden();

    const auto trophies = AddSection(ui, "Trophies");
    const auto amount = trophies.Row();
    ui->_trophiesField =
        amount.TextField("Amount", "Trophies").Grow().OnChange(&Self::OnSetPvpTrophiesTextValueChanged);
    AddButton(amount, "Set").OnClick(&Self::OnSetTrophies);
    ui->_trophiesMessageField = trophies.Note().Named("TrophiesMessage").Hidden();
    ui->_leagueSelection = trophies.Choice("League").OnChange(&Self::OnLeagueSelected);
    ui->_leagueMessageField = trophies.Note().Named("LeagueMessage").Hidden();
}

void CheatsBattlePvpPanel::Initialize(const IDatabaseService& database) {
    // Only a call that finds no leagues yet fills the list, so repeated calls don't double the
    // options.
    if (!_leagueTrophies.empty()) return;
    auto leagues = database.GetAll<PvpLeagueData>();
    // Lowest requirement first; leagues with equal ones keep the database's order.
    std::ranges::stable_sort(leagues, {},
                             [](const auto& league) { return GetLeagueMinTrophyRequirement(*league); });
    std::vector<std::string> names;
    for (const auto& league : leagues) {
        names.push_back(LocalizationUtil::Localize(league->NameKey));
        // Name and trophies are added in step, so an option's number finds its trophies.
        // Requirements of 400, 0 and 100 become 0, 100 and 400, and option 2 asks for 400.
        _leagueTrophies.push_back(GetLeagueMinTrophyRequirement(*league));
    }
    SetOptions(*_leagueSelection, names);
}

void CheatsBattlePvpPanel::OnFindOpponentWithAccountId() {
    // The length comes before the parsing: "123" is told about the length, and thirteen letters
    // that it must be a number.
    if (_accountIdField->Text().size() != AccountIdLength)
        return SetPvpOpponentMessage(
            fmt::format("The account Id must be {} characters long.", AccountIdLength));
    const auto accountId = TryParse<std::int64_t>(_accountIdField->Text());
    if (!accountId) return SetPvpOpponentMessage("The account Id must be a number.");
    // Set before the event is raised; the other way round, it would overwrite an answer that a
    // handler gives at once.
    SetPvpOpponentMessage(fmt::format("Looking for the account Id: {} on server.", *accountId));
    Events().TryFindPvpOpponent(*accountId);
}

void CheatsBattlePvpPanel::OnSetTrophies() {
    if (_trophiesField->Text().empty())
        return SetPvpTrophiesMessage("You must enter at least one number to set the trophies");
    const auto trophies = TryParse<int>(_trophiesField->Text());
    if (!trophies) return SetPvpTrophiesMessage("The trophies must be a number.");
    SetPvpTrophiesMessage(fmt::format("Setting {} on server.", *trophies));
    Events().SetPvpTrophies(*trophies);
}

// Choosing a league sends its lowest trophies straight away, with no button to confirm. An option
// outside the list throws from at().
void CheatsBattlePvpPanel::OnLeagueSelected(int option) {
    Events().SetLeagueTrophies(_leagueTrophies.at(static_cast<std::size_t>(option)));
}

// The labels start hidden, so text alone wouldn't show: a message also switches its label on, and
// an empty one switches it off. An answer that arrives after the panel was hidden changes nothing.
void CheatsBattlePvpPanel::Tell(Label& label, std::string_view message) const {
    if (!IsActiveAndEnabled()) return;
    label.SetText(std::string(message));
    label.GetGameObject()->SetActive(!message.empty());
}

}  // namespace Havrel
