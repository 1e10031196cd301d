/*
 * Turns one requirement into an icon with up to two marks: a plus or minus for a comparison, and a
 * tick or warning for whether it is met. ShowWithRequirement stores the address of the model's
 * IsMet, finds the kind of requirement by casts, looks up its record or sprite, and then sets a
 * trigger of the animator. UpdateRequirementMet reads that address again later, so the mark can
 * follow the model without a new showing.
 */
#include "game/ui/widgets/requirements/CharacterRequirementComponent.h"

#include <fmt/core.h>

#include "core/errors/EnumName.h"
#include "data/CharacterColorRequirement.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterFactionRequirement.h"
#include "data/CharacterGearTierRequirement.h"
#include "data/CharacterOriginData.h"
#include "data/CharacterOriginRequirement.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterRoleRequirement.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTagsRequirement.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/SpriteDataRef.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

// Also the highest gear tier that can be shown: ShowRank turns down a tier with no icon in the
// list.
constexpr int GearTiers = 12;

bool Fail(std::string_view what, const auto& value) {
    HvLogger::LogError(fmt::format("Failed to show requirement with {} {}.", what, value));
    return false;
}

// An or-equal comparison gets the same sign as the strict one, so "at least 3" and "more than 3"
// look alike.
void ShowComparison(Animator& animator, RequirementComparison comparison) {
    using enum RequirementComparison;
    if (comparison == Equal) animator.SetTrigger("Equals");
    if (comparison == Greater || comparison == GreaterEqual) animator.SetTrigger("MoreThan");
    if (comparison == Less || comparison == LessEqual) animator.SetTrigger("LessThan");
}

}  // namespace

void CharacterRequirementComponent::Build(Builder<CharacterRequirementComponent>& ui) {
    ui.Size(IconSize::Medium).Picture("tag");
    ui.BuildBase<ImageComponent>();
    // Rating 1 goes to place 0, an order that ShowRank counts on.
    for (int rating = 1; rating <= GameConstants::MaxStrongholdStarTiers; ++rating)
        ui->_starRatingIcons.push_back(
            Theme::IconSprite(fmt::format("shape star fill=#FFD84F,#F58F14 text={}", rating)));
    for (int tier = 1; tier <= GearTiers; ++tier)
        ui->_gearTierIcons.push_back(
            Theme::IconSprite(fmt::format("shape hexagon fill=#5FB0FF,#2F63E0 text={}", tier)));

    // Each mark is built hidden, and the look returned here is what turns it on. Tick and warning
    // share a corner, as the switch shows one at a time.
    const auto mark = [&](const char* name, std::string_view sprite, Align side) {
        const auto icon = ui.Icon(sprite, IconSize::Tiny).Named(name).Pin(Align::End, side, {8, 0}).Hidden();
        return Look(name).Active(icon, {true});
    };
    // The comparison has a layer of its own, so a plus can stand beside a tick. Its "Equals" state
    // has no mark.
    ui->_animator = ui.Animate(
        Switch("Available", mark("Checked", "shape circle fill=#7EE36A,#25A244 icon=check", Align::End),
               mark("Warning", "shape circle fill=#FF7B72,#D62B48 icon=close", Align::End))
            .Layer("Comparison")
            .On("Equals", "Equals")
            .On("MoreThan", mark("MoreThan", "icon plus border=#0A0D20", Align::Start))
            .On("LessThan", mark("LessThan", "icon minus border=#0A0D20", Align::Start)));
    ui->_animator->KeepsStateWhileInactive = true;
}

void CharacterRequirementComponent::ShowWithRequirement(const RequirementModel& model,
                                                        const IDatabaseService& database,
                                                        bool ignoreRequirementMet) {
    // Must come before ShowState, which may read it at once.
    _isMet = &model.IsMet;
    const Requirement* const requirement = model.Requirement.get();
    if (const auto* const specific = RecordCast<SpecificCharacterRequirement>(requirement)) {
        const auto character = GetData<CharacterData>(specific->CharacterData, database);
        // Leaves before ShowState, so an unknown character sets off no tick or warning here.
        if (!character) return void(Fail("character uid", specific->CharacterData.Uid));
        CheckToShowWithImage(character->FriendlyName.value_or(""), character->CharacterShardSprite);
    } else {
        HvLogger::LogError(fmt::format("Unsupported requirement type {}.",
                                       requirement ? ShortTypeName(typeid(*requirement)) : ""));
    }
    ShowState(ignoreRequirementMet);
}

void CharacterRequirementComponent::ShowWithRequirement(const SubRequirementModel& model,
                                                        const IDatabaseService& database,
                                                        bool ignoreRequirementMet) {
    _isMet = &model.IsMet;
    // A model without a condition skips ShowCondition and shows just its state.
    if (!model.SubRequirement || ShowCondition(*model.SubRequirement, database))
        ShowState(ignoreRequirementMet);
}

// False means that the failure is logged and the caller must not show a state. A sprite that isn't
// set is just a warning: the result is still true.
bool CharacterRequirementComponent::ShowCondition(const CharacterSubRequirement& condition,
                                                  const IDatabaseService& database) {
    if (const auto* const stars = RecordCast<CharacterStarRatingRequirement>(&condition)) {
        // The rank goes first, so that one out of range sets no sign.
        if (!ShowRank(_starRatingIcons, stars->Rating, "star rating")) return false;
        ShowComparison(*_animator, stars->Comparison);
    } else if (const auto* const gear = RecordCast<CharacterGearTierRequirement>(&condition)) {
        if (!ShowRank(_gearTierIcons, gear->Tier, "gear tier")) return false;
        ShowComparison(*_animator, gear->Comparison);
    } else if (const auto* const color = RecordCast<CharacterColorRequirement>(&condition)) {
        const auto config = database.GetConfig<ColorConfig>();
        const auto* const info = config->ColorInfos.Find(color->Color);
        // The color may have no entry, or an entry that is empty.
        if (!info || !*info) return Fail("color type", EnumName(color->Color));
        CheckToShowWithImage("colorRequirement", (*info)->IconSprite);
    } else if (const auto* const faction = RecordCast<CharacterFactionRequirement>(&condition)) {
        return ShowIconOf<CharacterFactionData>(faction->Faction.Uid, "faction uid", database);
    } else if (const auto* const group = RecordCast<GroupBonusRequirement>(&condition)) {
        return ShowIconOf<GroupBonusData>(group->GroupBonus.Uid, "group bonus uid", database);
    } else if (const auto* const role = RecordCast<CharacterRoleRequirement>(&condition)) {
        return ShowIconOf<CharacterRoleData>(role->Role.Uid, "role uid", database);
    } else if (const auto* const origin = RecordCast<CharacterOriginRequirement>(&condition)) {
        // The record is looked up just to see that it exists; the picture stays as it is.
        if (!GetData<CharacterOriginData>(origin->Origin, database))
            return Fail("Origin uid", origin->Origin.Uid);
        Show();
    } else if (const auto* const tags = RecordCast<CharacterTagsRequirement>(&condition)) {
        // The tags are all counted before it gives up, so that one message covers them: with 2 of
        // 3 missing it logs 2, and Show isn't called.
        const auto missing = std::ranges::count_if(
            tags->Tags, [&](const DataReference& tag) { return !GetData<CharacterTagData>(tag, database); });
        if (missing > 0) {
            HvLogger::LogError(fmt::format("Failed to show {} tag requirements.", missing));
            return false;
        }
        Show();
    }
    return true;
}

bool CharacterRequirementComponent::ShowRank(const Icons& icons, int rank, std::string_view what) {
    // With 12 icons, rank 1 takes place 0 and rank 12 takes place 11, while 0 and 13 fail.
    if (rank < 1 || rank > std::ssize(icons)) return Fail(what, rank);
    ShowWithImage(icons[static_cast<std::size_t>(rank - 1)]);
    return true;
}

// FriendlyName is just for the warning about a missing sprite, so a record without one is shown
// all the same.
template <class Data>
bool CharacterRequirementComponent::ShowIconOf(std::string_view uid, std::string_view what,
                                               const IDatabaseService& database) {
    const auto record = database.Get<Data>(uid);
    if (!record) return Fail(what, uid);
    CheckToShowWithImage(record->FriendlyName.value_or(""), record->IconSprite);
    return true;
}

// The source is just for the log. Without an icon this call neither shows the component nor
// replaces an earlier picture.
void CharacterRequirementComponent::CheckToShowWithImage(std::string_view source,
                                                         const std::shared_ptr<const SpriteDataRef>& icon) {
    if (icon) return ShowWithImage(SpriteBundledRef(icon));
    HvLogger::LogWarning(
        fmt::format("CharacterRequirement: The icon in the requirements for {} is not set.", source));
}

void CharacterRequirementComponent::ShowState(bool ignoreRequirementMet) const {
    // "Available" is the look with neither tick nor warning, for when being met doesn't matter.
    ignoreRequirementMet ? _animator->SetTrigger("Available") : UpdateRequirementMet();
}

void CharacterRequirementComponent::UpdateRequirementMet() const {
    // Null until the first showing, when there is nothing to mark yet.
    if (_isMet) _animator->SetTrigger(*_isMet ? "Checked" : "Warning");
}

}  // namespace Havrel
