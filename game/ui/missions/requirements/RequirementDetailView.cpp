/*
 * Shows a list of requirements, and below it the characters recommended for them, split into
 * recruited and not recruited. ShowWithRequirements clears what the last call left, stores the new
 * payload and adds the rows at once, while a coroutine adds the portraits over the following
 * frames. Rows and portraits come from pools, so they are reset between uses. Tapping a character
 * who isn't recruited hides the popup and opens the locator.
 */
#include "game/ui/missions/requirements/RequirementDetailView.h"

#include <algorithm>
#include <string>

#include "data/CharacterRequirement.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterSubRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/database/IDatabaseService.h"
#include "engine/ui/Canvas.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/InnerPopup.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/resources/ResourceModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

// Moves the met ones to the front and keeps the order within both groups. If the second and fourth
// of four are met, the result is 2, 4, 1, 3.
void SortMetFirst(auto& models) {
    std::ranges::stable_partition(models, [](const auto& model) { return model.IsMet; });
}

}  // namespace

void RequirementDetailView::Build(Builder<RequirementDetailView>& ui) {
    const auto dialog = InnerPopup(ui.Cover().Hidden()).Gap(Space::Small);
    ui.Get<Canvas>()->SortingOrder = 10;
    ui.Find("Scrim").OnClick(&RequirementDetailView::Hide);
    dialog.Title("IDS_REQ_TITLE");
    ui->_rows.Parent = dialog.Well("Requirements").Gap(Space::Small);

    // Builds one titled side, points the given pool at its scrolling content and returns the note
    // for when it stays empty.
    const auto addSide = [&](ChildPool<CharacterPortraitRoster>& portraits, const char* name,
                             const char* heading) {
        dialog.Heading(heading);
        const auto side = dialog.Overlay(name).Height(380);
        portraits.Parent = side.ScrollRow(380).Grow().Content();
        return side.Note("IDS_REQ_NOBODY_DESC").Named("None");
    };
    ui->_noneAvailableText = addSide(ui->_available, "Available", "IDS_REQ_AVAILABLE_TITLE");
    ui->_noneUnAvailableText = addSide(ui->_unAvailable, "UnAvailable", "IDS_REQ_UNAVAILABLE_TITLE");
    dialog.CloseCross().OnClick(&RequirementDetailView::Hide);
}

void RequirementDetailView::ShowWithRequirements(Payload payload) {
    // The coroutine reads the payload and takes from the pools, so it must stop before either is
    // changed.
    StopCoroutine(_recommending);
    // Rows let go of their models here, before the payload that they were filled from is replaced.
    for (const auto& row : _rows.InUse())
        row->ResetState();
    _rows.Clear();
    _available.Clear();
    _unAvailable.Clear();
    // Both notes stay hidden while portraits are still being added, as it isn't known yet whether
    // a side is empty.
    _noneAvailableText->SetActive(false);
    _noneUnAvailableText->SetActive(false);

    _payload = std::move(payload);
    SortMetFirst(_payload.Requirements);
    GetGameObject()->SetActive(true);
    for (RequirementModel& requirement : _payload.Requirements)
        AddRows(requirement, *RootServices::Get<IDatabaseService>());
    _recommending = StartCoroutine(ShowRecommendations());
}

void RequirementDetailView::AddRows(RequirementModel& requirement, const IDatabaseService& database) {
    // When the payload doesn't ask for the met status, the rows are shown as neutral.
    const bool isNeutral = !_payload.DisplayRequirementMetStatus;
    if (RecordCast<SpecificCharacterRequirement>(requirement.Requirement))
        return _rows.Get().ShowWithRequirement(requirement, database, true, isNeutral);
    const auto team = RecordCast<CharacterRequirement>(requirement.Requirement);
    // Other types of requirement, and teams without any lines, add no row.
    if (!team || requirement.SubRequirements.empty()) return;

    const auto& first = requirement.SubRequirements.front().SubRequirement;
    // The first line decides for the whole requirement. If it names no character, each line
    // becomes a row of its own with the team's count.
    if (!first || !first->Character) {
        for (const SubRequirementModel& line : requirement.SubRequirements)
            _rows.Get().ShowWithRequirement(line, team->Count, database, true, isNeutral);
        return;
    }

    // Otherwise a header gives the count and one row follows for each named character. A count of
    // 3 with five characters makes six rows, the met ones first below the header.
    CharacterRequirementStackComponent& header = _rows.Get();
    header.SetVariable("NumThreshold", std::to_string(team->Count));
    header.SetLocalizationKey("IDS_REQ_CHARACTERS_EVENT_DESC");
    SortMetFirst(requirement.SubRequirements);
    for (const SubRequirementModel& line : requirement.SubRequirements)
        _rows.Get().ShowWithSpecificCharacterSubRequirement(line, database, isNeutral);
}

// One with each frame: a portrait is painted when it is first drawn.
Routine RequirementDetailView::ShowRecommendations() {
    // Only the first MaxRecommendations are used, and they are added from the last of them to the
    // first. With three the order is 2, 1, 0, and with none the loop doesn't run.
    for (auto index = std::min<std::ptrdiff_t>(std::ssize(_payload.Recommendations), MaxRecommendations);
         index-- > 0;) {
        const CharacterRecommendation& recommendation = _payload.Recommendations[index];
        // The shared pointer is copied, so the tap handler keeps the character even after the
        // payload is replaced.
        const auto character = recommendation.Character;
        CharacterPortraitRoster& portrait = (character->IsRecruited() ? _available : _unAvailable).Get();
        // A portrait from the pool may still carry its previous character and handlers.
        portrait.ResetView();
        portrait.Initialize(character, *RootServices::Get<ResourceModel>(), nullptr, !recommendation.Meets);
        portrait.SetOnClickAction(
            {this, [this, character](const std::string&) { OnFindCharacter(character); }});
        portrait.SetOnLongPressAction(
            {this, [this](const auto& held) {
                 StartCoroutine(RootServices::Get<ITooltipService>()->ShowCharacterTooltip(held));
             }});
        co_yield NextFrame;
    }
    // Only now are both sides complete, so a side without portraits gets its note.
    _noneAvailableText->SetActive(_available.InUse().empty());
    _noneUnAvailableText->SetActive(_unAvailable.InUse().empty());
}

void RequirementDetailView::OnFindCharacter(const std::shared_ptr<RosterCharacterModel>& character) {
    const auto ways = AHomeContext::TryGet<IHomeNavigationController>();
    // A recruited character needs no locating, and without a home controller there is nowhere to
    // go.
    if (character->IsRecruited() || !ways) return;
    // Hiding also runs CloseAction, so the popup has closed before the locator opens.
    Hide();
    ways->OpenLocator({.Resource = character->CharacterShardResource,
                       .Character = character,
                       .Source = LocatorSource::Requirements});
}

void RequirementDetailView::Hide() {
    GetGameObject()->SetActive(false);
    CloseAction();
}

}  // namespace Havrel
