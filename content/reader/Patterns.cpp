#include "content/reader/Patterns.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

constexpr int MostLevels = 16;

bool IsArgument(std::string_view key) { return key.starts_with('$') && key != "$t" && key != "$like"; }

void CollectArguments(const LooseMap& from, LooseMap& arguments) {
    for (const auto& [key, value] : from) {
        if (IsArgument(key)) arguments.Set("{" + key.substr(1) + "}", value);
    }
}

std::string FillText(std::string text, const LooseMap& arguments) {
    for (const auto& [mark, value] : arguments) {
        if (text.find(mark) == text.npos) continue;
        text = ReplaceAll(text, mark, value.Is<std::string>() ? *value.If<std::string>() : ToJson(value));
    }
    return text;
}

LooseValue Fill(const LooseValue& value, const LooseMap& arguments) {
    if (const auto* text = value.If<std::string>()) {
        const LooseValue* whole = arguments.Find(*text);
        return whole ? *whole : FillText(*text, arguments);
    }
    LooseValue filled = value.Is<LooseList>() ? LooseList() : value.Is<LooseMap>() ? LooseMap() : value;
    if (const auto* list = value.If<LooseList>()) {
        for (const LooseValue& item : *list)
            filled.If<LooseList>()->push_back(Fill(item, arguments));
    } else if (const auto* map = value.If<LooseMap>()) {
        for (const auto& [key, item] : *map)
            filled.If<LooseMap>()->Set(FillText(key, arguments), Fill(item, arguments));
    }
    return filled;
}

/// Objects merge, null takes an entry away, and all else replaces.
void LayOver(LooseMap& below, const LooseMap& above) {
    for (const auto& [key, value] : above) {
        LooseValue* const present = below.Find(key);
        if (value.IsNull()) {
            below.Remove(key);
        } else if (present && present->Is<LooseMap>() && value.Is<LooseMap>() && !value.Find("$t")) {
            LayOver(*present->If<LooseMap>(), *value.If<LooseMap>());
        } else {
            below.Set(key, value);
        }
    }
}

}  // namespace

LooseValue Patterns::Expand(const LooseValue& value, int depth) const {
    if (const auto* list = value.If<LooseList>()) {
        LooseList expanded;
        for (const LooseValue& item : *list)
            expanded.push_back(Expand(item, depth));
        return expanded;
    }
    const auto* map = value.If<LooseMap>();
    if (!map) return value;

    LooseMap own;
    for (const auto& [key, item] : *map) {
        if (key != "$like" && !IsArgument(key) && !key.starts_with("//")) own.Add(key, Expand(item, depth));
    }
    const auto* name = value["$like"].If<std::string>();
    if (!name) return own;
    LooseValue applied = Apply(*name, *map, depth);
    if (auto* below = applied.If<LooseMap>()) LayOver(*below, own);
    return applied;
}

LooseValue Patterns::Apply(const std::string& name, const LooseMap& use, int depth) const {
    const LooseValue* pattern = _patterns.Find(name);
    if (!pattern) throw FormatException(fmt::format("There is no pattern \"{}\".", name));
    if (depth == MostLevels) throw FormatException(fmt::format("The pattern \"{}\" is like itself.", name));

    LooseMap arguments;
    if (const auto* defaults = pattern->If<LooseMap>()) CollectArguments(*defaults, arguments);
    CollectArguments(use, arguments);
    LooseValue filled = Fill(*pattern, arguments);
    // A pattern that is like another hands on the arguments that it was given.
    if (auto* map = filled.If<LooseMap>()) {
        for (const auto& [key, value] : use) {
            if (IsArgument(key)) map->Set(key, value);
        }
    }
    return Expand(filled, depth + 1);
}

}  // namespace Havrel
