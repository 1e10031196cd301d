/*
 * Works out the difference between two maps as a list of entries, and plays such a list back onto
 * a map. `DeltaBuilder` walks both trees side by side; its methods call each other on the way down
 * and add to the one list `Entries`. `ApplyDelta` checks the shape of the whole list first and
 * then applies the entries in their order, each seeing what the earlier ones did.
 */
#include "sdk/common/data/Delta.h"

#include <cmath>

#include "sdk/common/data/Data.h"
#include "sdk/common/data/JSON.h"
#include "sdk/common/logging/Logger.h"
#include "support/text/Text.h"

namespace Talvera::Data {
namespace {

constexpr Logger DeltaLog("zv.data.Data");
constexpr std::string_view AppendMark = "<<";

bool IsInvalidNumber(const LooseValue* value) {
    return value && value->Is<double>() && !std::isfinite(*value->If<double>());
}

class DeltaBuilder {
public:
    void BuildDelta(const LooseMap& from, const LooseMap& to, const std::string& path) {
        const std::size_t start = Entries.size();
        // A key "b.c" below "a" becomes "a.b\.c", which `DataPath` reads back as two keys, not
        // three.
        const auto pathOf = [&](const std::string& key) {
            return (path.empty() ? "" : path + ".") + ReplaceAll(key, ".", "\\.");
        };
        // Going down counts even if the nested maps or lists turn out equal, so a map with such a
        // pair is never replaced whole below.
        bool hasDescended = false;
        for (const auto& [key, value] : from) {
            if (IsInvalidNumber(&value)) DeltaLog.Error("Detected invalid number in delta: {0}", key);
            hasDescended |= Compare(&value, to.Find(key), pathOf(key), key);
        }
        for (const auto& [key, value] : to) {
            if (!from.Contains(key)) Compare(nullptr, &value, pathOf(key), key);
        }
        // Where everything has changed, the map as a whole is shorter.
        if (hasDescended || path.empty() || from.size() < 2 || Entries.size() - start < from.size()) return;
        // Added keys count too: at "a", going from {x: 1, y: 2} to {x: 1, y: 3, z: 4} makes two
        // entries, which give way to the one entry for "a" with the new map.
        Entries.resize(start);
        Entries.push_back(LooseList{path, to});
    }

    LooseList Entries;

private:
    void BuildArrayDelta(const LooseList& from, const LooseList& to, const std::string& path,
                         const std::string& key) {
        for (std::size_t index = 0; index < to.size(); ++index) {
            const LooseValue* former = index < from.size() ? &from[index] : nullptr;
            if (IsInvalidNumber(former)) DeltaLog.Error("Detected invalid number in delta array: {0}", key);
            Compare(former, &to[index], fmt::format("{}[{}]", path, index), key);
        }
        // One entry removes the whole tail, as `Del` cuts a list off: going from [1, 2, 3] to [1,
        // 5] gives an entry with 5 for index 1 and a bare path for index 2.
        if (to.size() < from.size()) Entries.push_back(LooseList{fmt::format("{}[{}]", path, to.size())});
    }

    /// True if it went down into two maps or two lists.
    bool Compare(const LooseValue* from, const LooseValue* to, const std::string& path,
                 const std::string& key) {
        if (!to) {
            Entries.push_back(LooseList{path});
        } else if (from && from->Is<LooseMap>() && to->Is<LooseMap>()) {
            BuildDelta(*from->If<LooseMap>(), *to->If<LooseMap>(), path);
            return true;
        } else if (from && from->Is<LooseList>() && to->Is<LooseList>()) {
            BuildArrayDelta(*from->If<LooseList>(), *to->If<LooseList>(), path, key);
            return true;
        } else if (!IsInvalidNumber(to) && !(from && ValuesEqual(*from, *to))) {
            Entries.push_back(LooseList{path, *to});
        }
        return false;
    }
};

void Apply(LooseValue& root, const LooseList& entry) {
    const std::string& path = *entry.front().If<std::string>();
    if (entry.size() == 1) return Del(root, path);
    if (!path.ends_with(AppendMark)) return Set(root, path, entry.back());
    const DataPath place(path.substr(0, path.size() - AppendMark.size()));
    const LooseValue* present = Find(root, place);
    // The list is copied, extended and stored anew. Where there is none, or something else stands,
    // it starts out empty.
    LooseList list = present && present->Is<LooseList>() ? *present->If<LooseList>() : LooseList();
    list.push_back(entry.back());
    Set(root, place, std::move(list));
}

}  // namespace

LooseList GetDelta(const LooseMap& from, const LooseMap& to) {
    DeltaBuilder builder;
    builder.BuildDelta(from, to, "");
    return std::move(builder.Entries);
}

LooseMap ApplyDelta(LooseMap tree, const LooseList& delta) {
    if (!IsDelta(delta)) throw DataError("Invalid delta");
    LooseValue root = std::move(tree);
    for (const LooseValue& entry : delta) {
        if (!entry.If<LooseList>()->empty()) Apply(root, *entry.If<LooseList>());
    }
    // The root is still a map, since a path starts with a key and neither `Set` nor `Del` replaces
    // the root.
    return std::move(*root.If<LooseMap>());
}

bool IsDelta(const LooseList& list) {
    return std::ranges::all_of(list, [](const LooseValue& item) {
        const LooseList* entry = item.If<LooseList>();
        return entry && (entry->empty() || (entry->size() <= 2 && entry->front().Is<std::string>()));
    });
}

std::vector<std::string> GetKeys(const LooseValue& value) {
    std::vector<std::string> keys;
    if (const LooseMap* map = value.If<LooseMap>()) {
        std::ranges::copy(*map | std::views::keys, std::back_inserter(keys));
        return keys;
    }
    const LooseList* list = value.If<LooseList>();
    if (!list) {
        throw DataError(
            fmt::format("Can not get keys from a data structure which is not a list of deltas or dictionary. "
                        "Data={0} Type={1}",
                        JSON::Stringify(value), TypeNameOf(value)));
    }
    // A list that is no delta yields no keys, whereas a value that is neither list nor map throws.
    if (!IsDelta(*list)) return keys;
    for (const LooseValue& entry : *list) {
        if (!entry.If<LooseList>()->empty())
            keys.push_back(*entry.If<LooseList>()->front().If<std::string>());
    }
    return keys;
}

}  // namespace Talvera::Data
