/*
 * Walks through the loose values of one record or event and judges each string by the key it
 * stands under. `Walk` goes down through lists and maps, picks formulas and counters out of the
 * maps, and hands strings to `CheckText`, which looks them up as text keys, picture addresses and
 * uids. What a formula or a text may use is looked up in the whole record, not just in the part at
 * hand. The content's tables have to be full by then, or references to later entries would go
 * unchecked or be refused. The first mistake throws and ends the walk.
 */
#include "content/reader/CheckReferences.h"

#include <algorithm>
#include <fmt/format.h>

#include "content/reader/EventEntry.h"
#include "content/reader/GameContent.h"
#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "data/AbilityData.h"
#include "data/BattleData.h"
#include "data/BattleRestriction.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterRoleData.h"
#include "data/CurrencyRessource.h"
#include "data/FormulaData.h"
#include "data/GearItemRarityData.h"
#include "data/GroupBonusData.h"
#include "data/MissionData.h"
#include "data/MissionRewardData.h"
#include "data/ResourceData.h"
#include "data/TargetingAsset.h"
#include "data/formulas/AbilityParameters.h"
#include "data/formulas/Formula.h"
#include "data/formulas/FormulasParameters.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "models/characters/AgnosticStatusEffectParameters.h"
#include "models/objectives/ObjectiveParameter.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

struct Reference {
    std::string_view KeyEnd;  // in lower case
    const std::type_info* Class;
    bool (*IsOfClass)(const BaseData& record);
};

template <class T>
constexpr Reference To(std::string_view keyEnd) {
    return {keyEnd, &typeid(T), &Is<T, BaseData>};
}

// A key is held against each row, not just the first that fits, so a new ending mustn't catch keys
// that want another class. Endings are compared as they are, which is why plurals have rows of
// their own. A key that fits no row may hold any record.
constexpr Reference References[] = {
    To<AbilityData>("ability"),
    To<AbilityData>("abilities"),
    To<BattleData>("battleid"),
    To<BattleRestriction>("restriction"),
    To<BattleRestriction>("restrictions"),
    To<CharacterData>("character"),
    To<CharacterData>("characterref"),
    To<CharacterData>("characters"),
    To<CharacterData>("characteruid"),
    To<CharacterFactionData>("faction"),
    To<CharacterRoleData>("role"),
    To<CurrencyRessource>("currency"),
    To<FormulaData>("formula"),
    To<GearItemRarityData>("rarity"),
    To<GroupBonusData>("groupbonus"),
    To<MissionData>("mission"),
    To<MissionRewardData>("rewardid"),
    To<ResourceData>("resource"),
    To<ResourceData>("resourcedata"),
    To<TargetingAsset>("graph"),
};

/// What the game fills in that isn't the record's own.
constexpr std::pair<std::string_view, std::string_view> Filled[] = {
    {"locid", "percent"}, {"descriptionkeyforleveldataoverrides", "AbilityPower"}};

/// The names of `FormulasParameters` exist because this file includes them, though it uses none.
bool IsGivenValue(FormulaName name) {
    if (GivenName::Exists(name) || name == AgnosticStatusEffectParameters::Level) return true;
    std::string_view value = name.Text();
    // Each prefix is taken off once at most, so a character's value counts with or without it.
    for (const std::string_view prefix : {AbilityParameters::CasterPrefix, AbilityParameters::TargetPrefix}) {
        if (value.starts_with(prefix)) value.remove_prefix(prefix.size());
    }
    return std::ranges::count(AbilityParameters::CharacterValues, value) > 0;
}

/// Of quests and of the event hub's tasks, whose texts tell of it.
std::vector<ObjectiveParameter> TaskOf(const LooseValue& record) {
    // Has to come first: `ReadEvent` throws for a design record, which has no kind of event.
    if (record["data"]["task"].IsNull()) return {};
    const auto event = ReadEvent(record);
    const auto* const quest = dynamic_cast<const BaseQuestEvent*>(event.get());
    const auto* const milestone = dynamic_cast<const MilestoneEvent*>(event.get());
    const auto task = quest ? quest->Task : milestone ? milestone->Task : std::nullopt;
    return task ? ObjectiveParameter::AllOf(*task) : std::vector<ObjectiveParameter>();
}

// Looks through the whole tree, and the order doesn't matter: a counter that one branch sets
// counts as set for the others.
bool SetsCounter(const LooseValue& value, const std::string& counter) {
    const auto sets = [&](const LooseValue& each) { return SetsCounter(each, counter); };
    if (const auto* const list = value.If<LooseList>()) return std::ranges::any_of(*list, sets);
    const auto* const map = value.If<LooseMap>();
    return map && ((value["$t"] == "havrel.SetCounterEffect" && value["counter"] == counter) ||
                   std::ranges::any_of(*map, [&](const auto& item) { return sets(item.second); }));
}

/// The walk through one record or event.
class Check {
public:
    // Keeps references, so the record and the content have to outlive it.
    Check(const LooseValue& record, const GameContent& content)
        : _record(record), _content(content), _task(TaskOf(record)) {}

    void Walk(std::string_view key, const LooseValue& value) const {
        if (const auto* text = value.If<std::string>()) return CheckText(key, *text);
        if (const auto* list = value.If<LooseList>()) {
            // Items keep the list's key, so both strings of `"abilities": ["a", "b"]` are checked
            // as abilities.
            for (const LooseValue& item : *list)
                Walk(key, item);
        } else if (const auto* map = value.If<LooseMap>()) {
            // Any type but "DOUBLE", and a missing one too, makes the formula a boolean one.
            if (const auto* formula = value["equationString"].If<std::string>())
                CheckFormula(*formula,
                             value["type"] == "DOUBLE" ? FormulaType::Double : FormulaType::Boolean);
            if (const auto* counter = value["counter"].If<std::string>()) CheckCounter(*counter);
            // A map with nothing but a uid stands for the record itself: in `"character": {"uid":
            // "x"}`, "x" is checked under "character". As "uid" it would fit no row of
            // `References`.
            const bool isReference = map->size() == 1 && map->Contains("uid");
            for (const auto& [itemKey, item] : *map)
                Walk(isReference ? key : itemKey, item);
        }
    }

private:
    void CheckText(std::string_view key, const std::string& text) const {
        // "targetGraphForYellowCharacters" wants a graph.
        const std::string lowerKey = ToLower(key.substr(0, key.find("For")));
        // Here the key stays whole, because one in `Filled` has a "for" within it and would no
        // longer match if it were cut.
        if (const std::string* const words = _content.Texts().Find(text))
            CheckVariables(ToLower(key), *words);
        CheckPicture(text);
        const BaseData* const record = _content.Design().All().FindObject(text);
        if (!record) {
            if (lowerKey.ends_with("formula")) CheckFormula(text, FormulaType::Boolean);
            return;
        }
        for (const Reference& reference : References) {
            if (lowerKey.ends_with(reference.KeyEnd) && !reference.IsOfClass(*record))
                throw FormatException(fmt::format("\"{}\" wants a {}, and \"{}\" is none.", key,
                                                  ShortTypeName(*reference.Class),
                                                  record->FriendlyName.value_or(text)));
        }
    }

    void CheckVariables(std::string_view key, const std::string& words) const {
        // In "Deals ${x} now", `open` is 6 and `end` is 9, so `whole` is "${x}", `name` is "x",
        // and the search goes on at 10. Without a closing brace, the minimum keeps the view within
        // the text.
        for (std::size_t open = 0; (open = words.find("${", open)) != words.npos;) {
            const std::size_t end = std::min(words.find('}', open), words.size() - 1);
            const std::string_view whole(&words[open], end + 1 - open);
            std::string_view name = whole.substr(2, end - open - 2);
            open += whole.size();
            if (name.starts_with('^')) name.remove_prefix(1);  // as it was before
            if (!IsFilled(key, whole, name))
                throw FormatException(fmt::format("Nobody fills \"{}\" in the text \"{}\".", whole, words));
        }
    }

    bool IsFilled(std::string_view key, std::string_view whole, std::string_view name) const {
        // `key` comes in lower case, as `Filled` has it, while names keep their case. A task is
        // compared with the variable as it stands, braces and all; the others see the bare name.
        return IsParameter(name) || std::ranges::count(Filled, std::pair(key, name)) > 0 ||
               (name == "NumThreshold" && !_record["data"]["tresholds"].IsNull()) ||
               std::ranges::count(_task, whole, &ObjectiveParameter::GetLocalizationId) > 0;
    }

    void CheckPicture(std::string_view address) const {
        constexpr std::string_view start = "Pictures/";
        constexpr std::string_view end = ".pvr";
        if (!address.starts_with(start) || !address.ends_with(end)) return;
        // The start and the end can't overlap, as they share no character, so the length never
        // falls below 0. "Pictures/shop/gems.pvr" gives 22 - 9 - 4 = 9, which is "shop/gems".
        const std::string_view name =
            address.substr(start.size(), address.size() - start.size() - end.size());
        if (!_content.Pictures().Contains(name))
            throw FormatException(fmt::format("There is no picture \"{}\".", name));
    }

    void CheckFormula(const std::string& text, FormulaType type) const {
        FormulaData data;
        data.EquationString = text;
        data.Type = type;
        constexpr std::string_view counters = AbilityParameters::CounterPrefix;
        for (const FormulaName name : Formula(data).Names()) {
            // A counter is looked up without its prefix, since the effects that set it name it
            // bare.
            if (name.Text().starts_with(counters)) {
                CheckCounter(name.Text().substr(counters.size()));
            } else if (!IsGivenValue(name) && !IsParameter(name.Text())) {
                throw FormatException(
                    fmt::format("The formula \"{}\" reads \"{}\", which isn't there.", text, name.Text()));
            }
        }
    }

    /// To raise or lower one that isn't there does nothing.
    void CheckCounter(const std::string& counter) const {
        // Only this record is searched, so a counter that another record sets isn't found.
        if (!SetsCounter(_record, counter))
            throw FormatException(fmt::format("The counter \"{}\" is used, but never set.", counter));
    }

    /// Abilities give their formulas values of their own.
    bool IsParameter(std::string_view name) const {
        if (_record["parameters"].Find(name)) return true;
        const auto* const levels = _record["levelDatas"].If<LooseList>();
        // One level that gives the value is enough, and it counts for the whole record.
        return levels && std::ranges::any_of(*levels, [&](const LooseValue& level) {
                   return level["parameters"].Find(name) != nullptr;
               });
    }

    const LooseValue& _record;
    const GameContent& _content;
    const std::vector<ObjectiveParameter> _task;
};

}  // namespace

void CheckReferences(const LooseValue& value, const GameContent& content) {
    Check(value, content).Walk("", value);
}

}  // namespace Havrel
