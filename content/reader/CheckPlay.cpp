/*
 * Finds mistakes in battles, tutorials and shop tabs that can be read but not played: enemies that
 * overlap or leave the field, steps that point at unknown buttons, overrides of sections that no
 * tab has, and offers that share an id. The two public functions pick the checks by the class of
 * what they get, and let other classes pass. The first mistake throws, so one call reports one at
 * most. Overrides are held against the content's other events, which therefore have to be loaded
 * first.
 */
#include "content/reader/CheckPlay.h"

#include <algorithm>
#include <fmt/format.h>

#include "content/reader/EventEntry.h"
#include "content/reader/GameContent.h"
#include "core/errors/Errors.h"
#include "data/BattleData.h"
#include "data/BattleEnemyData.h"
#include "data/PhaseData.h"
#include "data/TutorialData.h"
#include "data/VisualTutorialStepData.h"
#include "data/constants/GameConstants.h"
#include "data/constants/TutorialButtons.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// Who waits behind the visible rows is as wide as in the last of them.
int Width(const BattleEnemyData& enemy) { return std::max(GameConstants::MaxEnemySpan - enemy.Row, 1); }

// With a span of 3, rows 0, 1 and 2 are seen and are 3, 2 and 1 columns wide, and row 3 waits with
// a width of 1.
bool IsWaiting(const BattleEnemyData& enemy) { return enemy.Row >= GameConstants::MaxEnemySpan; }

/// Of those who are seen at once, nobody may stand behind another.
bool AreInEachOther(const BattleEnemyData& left, const BattleEnemyData& right) {
    // The columns are half-open ranges, so neighbours may touch: an enemy on columns 0 and 1 and
    // one that starts at 2 give 2 < 2, which is no overlap.
    const bool shareAColumn = std::max(left.Column, right.Column) <
                              std::min(left.Column + Width(left), right.Column + Width(right));
    // Whoever waits clashes only within its own row.
    return shareAColumn && (left.Row == right.Row || (!IsWaiting(left) && !IsWaiting(right)));
}

void CheckBattle(const BattleData& battle) {
    for (std::size_t wave = 0; wave < battle.PhasesData.size(); ++wave) {
        const auto& enemies = battle.PhasesData[wave]->Enemies;
        for (auto each = enemies.begin(); each != enemies.end(); ++each) {
            // Ending at the edge is allowed: on 6 columns, a width of 2 fits at column 4 but not
            // at 5.
            if ((*each)->Column + Width(**each) > GameConstants::NumEnemyColumns)
                throw FormatException(
                    fmt::format("In wave {}, the enemy at column {} of row {} stands beside "
                                "the field.",
                                wave + 1, (*each)->Column, (*each)->Row));
            // Only those before this one are searched, so each pair is compared once and nobody
            // with itself. `each` as the result means that none was found.
            const auto other = std::find_if(
                enemies.begin(), each, [&](const auto& before) { return AreInEachOther(*before, **each); });
            if (other != each)
                throw FormatException(fmt::format(
                    "In wave {}, the enemies at column {} of row {} and column {} of row {} stand in each "
                    "other.",
                    wave + 1, (*other)->Column, (*other)->Row, (*each)->Column, (*each)->Row));
        }
    }
}

void CheckTutorial(const TutorialData& tutorial) {
    for (const auto& step : tutorial.Steps) {
        const auto* const visual = RecordCast<VisualTutorialStepData>(step.get());
        if (visual && !OrEmpty(visual->ButtonId).empty() && !IsTutorialButton(*visual->ButtonId))
            throw FormatException(
                fmt::format("The step \"{}\" points at \"{}\", and there is no such button.",
                            OrEmpty(step->FriendlyName), *visual->ButtonId));
    }
}

/// It changes sections that its tab has, and adds none.
void CheckOverride(const ShopOverrideTabEvent& changed, const GameContent& content) {
    std::vector<std::string> sections;
    // Any moment would do, because only tokens are compared and no times.
    for (const LooseValue& entry : content.LiveEvents(0)) {
        const auto event = ReadEvent(entry);
        const auto* const tab = dynamic_cast<const BaseShopTabEvent*>(event.get());
        // The override itself is among these events, so without this test it would vouch for its
        // own sections.
        if (!tab || dynamic_cast<const ShopOverrideTabEvent*>(tab) || IdOf(tab->Token) != IdOf(changed.Token))
            continue;
        for (const ShopSectionObject& section : OrEmpty(tab->Sections))
            sections.push_back(IdOf(section.Token));
    }
    for (const ShopSectionObject& section : OrEmpty(changed.Sections)) {
        if (std::ranges::count(sections, IdOf(section.Token)) == 0)
            throw FormatException(fmt::format("There is no tab \"{}\" with a section \"{}\" to override.",
                                              IdOf(changed.Token), IdOf(section.Token)));
    }
}

}  // namespace

void CheckPlay(const BaseData& record) {
    if (const auto* const battle = RecordCast<BattleData>(&record)) CheckBattle(*battle);
    if (const auto* const tutorial = RecordCast<TutorialData>(&record)) CheckTutorial(*tutorial);
}

void CheckPlayOfEvent(const LooseValue& entry, const GameContent& content) {
    const auto event = ReadEvent(entry);
    const auto* const tab = dynamic_cast<const BaseShopTabEvent*>(event.get());
    if (!tab) return;
    // An override is a shop tab too, so its own offers are still checked below.
    if (const auto* const changed = dynamic_cast<const ShopOverrideTabEvent*>(tab))
        CheckOverride(*changed, content);
    for (const ShopSectionObject& section : OrEmpty(tab->Sections)) {
        const auto offers = section.GetAllSaleObjects();
        for (auto each = offers.begin(); each != offers.end(); ++each) {
            const std::string& id = IdOf((*each)->Token);
            // Only earlier offers of the same section are searched, so another section may use the
            // id again.
            if (std::any_of(offers.begin(), each,
                            [&](const auto* other) { return IdOf(other->Token) == id; }))
                throw FormatException(fmt::format("Two offers of the section \"{}\" have the id \"{}\".",
                                                  IdOf(section.Token), id));
        }
    }
}

}  // namespace Havrel
