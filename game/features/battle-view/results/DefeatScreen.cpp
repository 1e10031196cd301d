/*
 * Fills the page shown after a lost battle: the reasons, the resources gained, the suggestions and
 * the characters to try next. Build creates a fixed number of suggestion rows and portraits, and
 * Init only fills them and switches them on or off, so it can run again on the same page. Each
 * section hides itself when it has nothing to show. A suggestion's target is stored in its row by
 * Init and read when the button is pressed.
 */
#include "game/features/battle-view/results/DefeatScreen.h"

#include <fmt/format.h>

#include "data/BattleEndResponse.h"
#include "data/BattleSessionState.h"
#include "data/BuyGachaDefeatSuggestionData.h"
#include "data/DefeatSpecificEnemyWinCondition.h"
#include "data/MatchTilesWinCondition.h"
#include "data/PlayerCharacterDefeatedDefeatCondition.h"
#include "data/SurviveWinCondition.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/results/RepeatLabel.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

void DefeatScreen::Build(Builder<DefeatScreen>& ui) {
    const auto page = HudLayout::ResultPage(ui, Theme::Bad);
    const auto crest = page.Column("Crest").Height(440).Centered().Gap(0);
    crest.Icon("shape shield fill=#FF6B72,#8A1530 icon=skull", 230).Plays(Pop(0.4f));
    crest.Display("IDS_BATTLE_LOSE_TITLE").FontSize(130).Tint(Theme::Bad);

    const auto reasons = page.Card("Reasons");
    // The card is wired apart from its paragraph, so that it can vanish as a whole when there is
    // no reason to give.
    ui->_winConditionSection = reasons;
    ui->_reasons = reasons.Paragraph().Centered();

    ui->_rewards = page.Add<RewardsContentComponent>("Rewards");

    const auto section = page.Panel("Suggestions");
    ui->_defeatSuggestionsSection = section;
    section.Heading("IDS_BATTLE_LOSE_SUGGESTIONS_TITLE").ContentX(Align::Center);
    for (std::size_t i = 0; i < MaxDefeatSuggestions; ++i) {
        const auto row = section.Row("Suggestion").On(Surface::Card);
        const auto icon = row.Icon({}, 120);
        const auto text = row.Paragraph().Grow().ContentX(Align::Start);
        // The button carries the row's index, which OnSuggestionPressed uses to look into
        // _suggestions. Rows must therefore be added to that list in the order of the loop.
        row.PositiveButton("Go", "IDS_BATTLE_LOSE_GO_BTN")
            .Compact()
            .OnClick(&DefeatScreen::OnSuggestionPressed, i);
        ui->_suggestions.push_back({row, icon, text});
    }
    const auto proposals = page.Panel("Proposals");
    ui->_proposalsSection = proposals;
    proposals.Heading("IDS_BATTLE_LOSE_PROPOSALS_TITLE").ContentX(Align::Center);
    const auto cards = proposals.Row().Centered();
    for (int i = 0; i < MaxProposals; ++i)
        ui->_proposals.push_back(cards.Add<PortraitSmall>("Proposal"));

    page.Spacer();
    const auto buttons = page.Row().ContentX(Align::Stretch);
    ui->_replayButton =
        buttons.SecondaryButton("Replay", ui->_replayButtonText).OnClick(&DefeatScreen::ReplayButtonPressed);
    buttons.PrimaryButton("Exit", "IDS_BATTLE_EXIT_BTN").OnClick(&DefeatScreen::ExitButtonPressed);
}

void DefeatScreen::Init(const BattleModel& battle, const BattleEndResponse& response,
                        const CharacterList& proposals, bool canTryAgain) {
    GetGameObject()->SetActive(true);
    // Hides the button entirely when another try isn't possible, rather than leaving it disabled.
    _replayButton->SetActive(canTryAgain);
    _replayButtonText->SetLocalizedText(GetRepeatLabel("IDS_BATTLE_LOSE_REPLAY_BTN", battle));
    ShowRewards(OrEmpty(response.DeltaResources), *battle.DatabaseService);
    SetRecommendedSection(response);
    SetWinCondition(battle);
    Propose(proposals);
}

void DefeatScreen::ShowRewards(const AmountsByUid& deltas, const IDatabaseService& database) const {
    std::vector<Reward> rewards;
    for (const auto& [uid, amount] : deltas) {
        // Only gains of known resources become rewards. From deltas of 50, 0 and -6 just the 50 is
        // looked up, and it is dropped if the database has no such resource.
        const auto resource = amount > 0 ? database.Get<ResourceData>(uid) : nullptr;
        if (resource) rewards.push_back({resource, amount});
    }
    Activate(_rewards, !rewards.empty());
    _rewards->PopulateRewards(std::move(rewards));
}

void DefeatScreen::Propose(const CharacterList& characters) const {
    _proposalsSection->SetActive(!characters.empty());
    // Runs over the portraits, not the characters. Seven characters fill the five portraits and
    // the last two are left out; two characters leave three portraits hidden.
    for (std::size_t i = 0; i < _proposals.size(); ++i) {
        Activate(_proposals[i], i < characters.size());
        if (i < characters.size()) _proposals[i]->Initialize(characters[i]);
    }
}

void DefeatScreen::SetRecommendedSection(const BattleEndResponse& response) {
    // A response without a battle session counts as having no suggestions.
    const std::size_t count = response.BattleSession ? response.BattleSession->DefeatSuggestions.size() : 0;
    _defeatSuggestionsSection->SetActive(count > 0);
    // The number of rows is the limit: of three suggestions the first two are shown, and with one
    // the second row is hidden.
    for (std::size_t i = 0; i < _suggestions.size(); ++i) {
        Suggestion& shown = _suggestions[i];
        shown.Element->SetActive(i < count);
        // Must come before the indexing below, which would otherwise run past the end of the
        // suggestions. The hidden row keeps its old content.
        if (i >= count) continue;
        const auto& suggestion = response.BattleSession->DefeatSuggestions[i];
        // Only this type of suggestion gets the capsule; all others share the potion.
        const bool isSummon = RecordCast<BuyGachaDefeatSuggestionData>(suggestion.get());
        shown.Icon->SetSprite(Theme::IconSprite(isSummon ? "item capsule" : "item potion"));
        shown.Text->SetLocalizationKey(OrEmpty(suggestion->LocalizationKey));
        // Goes from the uid to the feature and on to its name, because ContextualButtonPressed
        // carries a name.
        shown.NextContext = PseudoEnumConverter::GetName(
            PseudoEnumConverter::Convert<PseudoEnums::Feature>(suggestion->RedirectButtonFeatureUid.Uid));
    }
}

// Gathers text keys, as several reasons can apply at once.
void DefeatScreen::SetWinCondition(const BattleModel& battle) const {
    std::vector<std::string_view> reasons;
    const auto* const ward =
        RecordCast<PlayerCharacterDefeatedDefeatCondition>(battle.Data->DefeatCondition().get());
    // The condition alone isn't enough: the character it names must be among the defeated of the
    // player's team. The battle may have been lost in another way.
    if (ward &&
        std::ranges::count(battle.PlayerTeam.Defeated(), ward->CharacterUid, &IBattleCharacterModel::Uid) > 0)
        reasons.emplace_back("IDS_BATTLE_LOSE_TARGET_DESC");

    const auto win = battle.Data->WinCondition();
    // For the win conditions the type is enough, since no progress towards them is examined here.
    if (RecordCast<DefeatSpecificEnemyWinCondition>(win.get()))
        reasons.emplace_back("IDS_BATTLE_LOSE_ELIMINATE_DESC");
    if (RecordCast<MatchTilesWinCondition>(win.get())) reasons.emplace_back("IDS_BATTLE_LOSE_TARGET_DESC");
    if (RecordCast<SurviveWinCondition>(win.get())) reasons.emplace_back("IDS_BATTLE_LOSE_SURVIVE_DESC");

    _winConditionSection->SetActive(!reasons.empty());
    // The format supplies the first prefix and the separator those after it, so keys A and B
    // become "loc:A", a line break and "loc:B". An empty list would leave a bare "loc:", hence the
    // check.
    if (!reasons.empty()) _reasons->SetLocalizedText(fmt::format("loc:{}", fmt::join(reasons, "\nloc:")));
}

}  // namespace Havrel
