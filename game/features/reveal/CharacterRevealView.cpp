/*
 * Lays out the texts and buttons over the revealed character and turns input into events for its
 * owner. Either SetUp fills in the character through SetUpCharacter and then picks what is
 * offered: a tap to go on, another summon, the conversion status. The details stay hidden until
 * ShowDetails is called at the end of the build-up. Until then an epic or legendary character has
 * the skip button. The back key takes the place of whichever tap is possible at the moment.
 */
#include "game/features/reveal/CharacterRevealView.h"

#include "core/errors/EnumName.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/CalmOffer.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void CharacterRevealView::Build(Builder<CharacterRevealView>& ui) {
    const auto hud = ui.Hud();
    const auto next = hud.TouchArea("Continue").OnClick(&CharacterRevealView::NextCharacterTapped);
    next.With<TutorialButton>()->TutorialButtonID = "RevealContinue";
    next.Text("IDS_REVEAL_CONTINUE_DESC")
        .Pin(Align::Center, Align::End, {0, Theme::BottomBarHeight})
        .Plays(Pulse(1.4f));
    ui->_tapToContinueObject = next;

    const auto details =
        hud.Column("Details").Grow().Pad(Space::Large, Theme::BottomBarHeight + Space::Medium);
    ui->_details = details;
    const auto banner = details.Row("Banner")
                            .Pad(Space::Large, Space::Small)
                            .Gap(Space::Medium)
                            .Centered()
                            .AlignX(Align::Center);
    // The fill runs from white to grey, so the colour that SetUpCharacter sets can tint the panel
    // and still leave its shading.
    ui->_colorizedCharacterColor =
        banner.Backdrop("panel fill=#FFFFFF,#707070 radius=30 gloss=0.3 shadow=12");
    ui->_factionIcon = banner.Icon().Named("Faction");
    ui->_characterName = banner.Title().Named("Name").FontSize(84).Tint(Theme::Text);
    ui->_groupIcon = banner.Icon().Named("Group");
    ui->_stars = details.Add<StarReveal>("Rarity").AlignX(Align::Center);
    details.Spacer();
    ui->_conversionStatus = details.Add<GachaConversionStatus>("Conversion").AlignX(Align::Center);
    const auto offer = details.Overlay().Height(Theme::ButtonHeight + Space::Large).Overlay("Below");
    const auto summon =
        offer.PrimaryButton("Summon", "IDS_REVEAL_AGAIN_BTN").OnClick(&CharacterRevealView::SummonPressed);
    summon.With<CalmOffer>();
    ui->SummonButton = summon;
    ui->_resummonCostText = summon.Number().Named("Cost");
    details.Plays(Fade(0.25f));

    const auto skip = hud.TouchArea("Skip").OnClick(&CharacterRevealView::OnSkipRarityRevealPressed).Hidden();
    skip.Pill()
        .Pin(Align::End, Align::Start, {-Space::Large, -Theme::TopBarHeight - Space::Medium})
        .Text("IDS_REVEAL_SKIP_BTN");
    ui->_skipRarityRevealObject = skip;
}

void CharacterRevealView::OnCreated() {
    _stars->AnimationFinished += Bind<&CharacterRevealView::OnStarAnimationFinished>(this);
}

void CharacterRevealView::SetUpCharacter(const IDatabaseService& database,
                                         const CharacterData& character) const {
    // The view may still show the character before, so the details are hidden first and filled
    // unseen.
    _details->SetActive(false);
    _characterName->SetLocalizationKey(character.NameKey);
    _stars->ShowCharacterStars(character.Rarity);
    // Other rarities have a short build-up and get no skip button; the call also clears one left
    // from the last character.
    SetActiveSkipRarityRevealButton(character.Rarity == GameConstants::EpicStarRating ||
                                    character.Rarity == GameConstants::LegendaryStarRating);
    _colorizedCharacterColor->SetColor(
        ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(EnumName(character.Color)));
    const auto faction = GetData<CharacterFactionData>(character.Faction, database);
    // A character without a known faction or group gets no icon, rather than the one of the
    // character before.
    faction ? _factionIcon->ShowWithImage(SpriteBundledRef(faction->UiIconSprite)) : _factionIcon->Hide();
    const auto group = GetData<GroupBonusData>(character.GroupBonus, database);
    group ? _groupIcon->ShowWithImage(SpriteBundledRef(group->IconSprite)) : _groupIcon->HideAndReset();
}

void CharacterRevealView::SetUp(const IDatabaseService& database, const GachaResultPayload& pull,
                                const CharacterData& character, bool isMultiSummon,
                                const std::string& resummonCost) {
    SetUpCharacter(database, character);
    Activate(_conversionStatus);
    _conversionStatus->SetConversionStatus(database, character, pull);
    // The two exclude each other: a multi summon goes on by a tap, a single pull offers the next
    // summon at its price.
    _tapToContinueObject->SetActive(isMultiSummon);
    Activate(SummonButton, !isMultiSummon);
    _resummonCostText->SetText(resummonCost);
}

void CharacterRevealView::SetUp(const IDatabaseService& database, const CharacterData& character,
                                bool isLastCharacter, bool isFtueActive) {
    SetUpCharacter(database, character);
    // Only the last character outside the tutorial has no tap area. The last of three in the
    // tutorial keeps it, and the tap then reports NextCharacterTapped as for the first two.
    _tapToContinueObject->SetActive(!isLastCharacter || isFtueActive);
    Activate(SummonButton, false);
    Activate(_conversionStatus, false);
}

void CharacterRevealView::ShowDetails() const {
    SetActiveSkipRarityRevealButton(false);
    _details->SetActive(true);
}

void CharacterRevealView::OnSkipRarityRevealPressed() {
    // Hidden before the event is raised, so that one build-up is skipped once and the back key
    // moves on to the next character.
    SetActiveSkipRarityRevealButton(false);
    SkipRarityRevealTapped();
}

Routine CharacterRevealView::OnGainFocus() {
    // The event is raised as soon as this is called, before the base class's routine is handed to
    // the caller to run.
    GainFocus();
    return NavigationView::OnGainFocus();
}

void CharacterRevealView::OnBackOut() {
    // Without a tap area, as for a single pull, the key is reported as BackPressed even during the
    // build-up. With one, it first skips a build-up that can be skipped, and the next press asks
    // for the next character.
    if (!_tapToContinueObject->IsActive()) return BackPressed();
    _skipRarityRevealObject->IsActiveSelf() ? OnSkipRarityRevealPressed() : NextCharacterTapped();
}

}  // namespace Havrel
