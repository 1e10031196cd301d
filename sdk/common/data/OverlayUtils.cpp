/*
 * Builds a nested map of changes between two trees, and applies one to a tree. `Construct` and
 * `Node::AddChange` call each other down the pairs of maps and lists, and each `Node` keeps a
 * running cost by which its parent chooses between the nested changes and the whole new value.
 * Applying mirrors this: `RecurseOverlay` hands each entry to the `ApplyEntry` for a map or a
 * list, which goes down again for nested changes. What one side escapes, the other has to
 * unescape.
 */
#include "sdk/common/data/OverlayUtils.h"

#include "sdk/common/data/Data.h"
#include "sdk/common/json/JsonConverter.h"
#include "support/text/Text.h"

namespace Talvera::OverlayUtils {
namespace {

constexpr char ReplaceKey[] = "=";
constexpr char AppendKey[] = "+";
constexpr char DeleteKey[] = "-";
constexpr char TruncateKey[] = "-";

// Only the first character matters: "=x" gets a backslash, "a=x" doesn't. "+" needs none, as it
// means something only in lists, whose keys are numbers.
std::string EscapeKey(const std::string& key) { return key.find_first_of("\\=-") == 0 ? "\\" + key : key; }
// Takes off one backslash only, so a key that itself starts with one comes back whole.
std::string_view UnescapeKey(std::string_view key) { return key.substr(key.starts_with('\\') ? 1 : 0); }

std::int64_t LengthOf(std::string_view text) { return static_cast<std::int64_t>(Utf16Length(text)); }

std::int64_t Cost(const LooseValue& value);
std::int64_t EntryCost(std::string_view key, const LooseValue& value) {
    return LengthOf(key) + 4 + Cost(value);
}

/// About the length of the value's JSON.
std::int64_t Cost(const LooseValue& value) {
    // {"ab":12} comes to 1 + (2 + 4 + 2) = 9, just its length as JSON.
    std::int64_t cost = 1;
    if (const LooseMap* map = value.If<LooseMap>()) {
        for (const auto& [key, entry] : *map)
            cost += EntryCost(key, entry);
    } else if (const LooseList* list = value.If<LooseList>()) {
        for (const LooseValue& item : *list)
            cost += 1 + Cost(item);
    } else {
        cost =
            LengthOf(Data::Convert<std::string>(value).value_or("null")) + (value.Is<std::string>() ? 2 : 0);
    }
    return cost;
}

struct Node {
    /// Empty when nothing has changed.
    LooseMap Overlay;
    /// How much longer it is than the new value would be.
    std::int64_t OverlayCost = 0;

    void Replace(const std::string& key, const LooseValue& value) {
        // By itself a map would read as an overlay.
        Overlay.Set(value.Is<LooseMap>() ? ReplaceKey + key : EscapeKey(key), value);
    }

    /// False if the two are equal.
    bool AddChange(const std::string& key, const LooseValue& from, const LooseValue& to);
};

Node Construct(const LooseMap& from, const LooseMap& to) {
    Node node;
    for (const auto& [key, value] : to) {
        if (!from.Contains(key)) node.Replace(key, value);
    }
    LooseList deletions;
    for (const auto& [key, former] : from) {
        const LooseValue* value = to.Find(key);
        if (!value) {
            node.OverlayCost += (deletions.empty() ? 6 : 0) + 1 + LengthOf(key);
            deletions.emplace_back(EscapeKey(key));
        } else if (!node.AddChange(key, former, *value)) {
            // The new value would spell out this entry and the overlay doesn't, so its cost is
            // taken off. Added entries stand in both and count for nothing.
            node.OverlayCost -= EntryCost(key, *value);
        } else if (value->Is<LooseMap>() && !former.Is<LooseMap>()) {
            ++node.OverlayCost;
        }
    }
    if (!deletions.empty()) node.Overlay.Set(DeleteKey, std::move(deletions));
    return node;
}

Node Construct(const LooseList& from, const LooseList& to) {
    Node node;
    // `AddChange` may itself add to `OverlayCost`; the right side of `+=` is evaluated first, so
    // that isn't lost. From [1, 2, 3] to [1, 2, 4] the cost is -2 - 2 + 3 = -1, which favours the
    // overlay {"2": 4}. From [1, 2] to [1, 3] it is 1, which favours the whole list.
    for (std::size_t index = 0; index < std::min(from.size(), to.size()); ++index)
        node.OverlayCost +=
            node.AddChange(std::to_string(index), from[index], to[index]) ? 3 : -1 - Cost(to[index]);
    if (to.size() > from.size())
        node.Overlay.Set(AppendKey, LooseList(to.begin() + std::ssize(from), to.end()));
    if (to.size() < from.size()) node.Overlay.Set(TruncateKey, std::ssize(to));
    if (to.size() != from.size()) node.OverlayCost += 6;
    return node;
}

bool Node::AddChange(const std::string& key, const LooseValue& from, const LooseValue& to) {
    std::optional<Node> child;
    if (from.Is<LooseMap>() && to.Is<LooseMap>()) child = Construct(*from.If<LooseMap>(), *to.If<LooseMap>());
    if (from.Is<LooseList>() && to.Is<LooseList>())
        child = Construct(*from.If<LooseList>(), *to.If<LooseList>());
    if (child ? child->Overlay.empty() : Data::ValuesEqual(from, to)) return false;
    // From {a: 1, b: 2} to {a: 1, b: 3} the equal entry brings the cost to -6, so only {b: 3} goes
    // in. At zero or above the new value goes in whole.
    if (child && child->OverlayCost < 0) {
        OverlayCost += child->OverlayCost;
        Overlay.Set(EscapeKey(key), std::move(child->Overlay));
    } else {
        Replace(key, to);
    }
    return true;
}

void RecurseOverlay(LooseValue& target, const LooseMap& overlay);

void ApplyEntry(LooseMap& map, std::string_view key, const LooseValue& value) {
    if (key == DeleteKey) {
        for (const std::string& deleted : FromJsonValue<std::vector<std::string>>(value))
            map.Remove(UnescapeKey(deleted));
    } else if (key.starts_with(ReplaceKey)) {
        // What follows the "=" is the key as it stands, with no backslash to take off, just as
        // `Replace` writes it.
        map.Set(key.substr(1), value);
    } else if (LooseValue* present = map.Find(UnescapeKey(key)); present && value.Is<LooseMap>()) {
        RecurseOverlay(*present, *value.If<LooseMap>());
    } else {
        // This also takes a map under a key that isn't there yet: it is stored as data, not read
        // as changes.
        map.Set(UnescapeKey(key), value);
    }
}

void ApplyEntry(LooseList& list, std::string_view key, const LooseValue& value) {
    if (key == AppendKey) {
        std::ranges::copy(ExpectJson<LooseList>(value, "list"), std::back_inserter(list));
    } else if (key == TruncateKey) {
        const int length = FromJsonValue<int>(value);
        // The length may equal the size but not exceed it, so this never adds elements.
        if (length < 0 || length > std::ssize(list)) throw IndexOutOfRangeException();
        list.resize(length);
    } else {
        const bool replaces = key.starts_with(ReplaceKey);
        const int index = Parse<int>(key.substr(replaces ? 1 : 0));
        if (index < 0 || index >= std::ssize(list)) throw IndexOutOfRangeException();
        if (!replaces && value.Is<LooseMap>()) return RecurseOverlay(list[index], *value.If<LooseMap>());
        list[index] = value;
    }
}

void RecurseOverlay(LooseValue& target, const LooseMap& overlay) {
    for (const auto& [key, value] : overlay) {
        if (LooseMap* map = target.If<LooseMap>()) ApplyEntry(*map, key, value);
        if (LooseList* list = target.If<LooseList>()) ApplyEntry(*list, key, value);
    }
}

}  // namespace

// The root is told as changes whatever its cost, and equal maps give an empty overlay.
LooseMap ConstructOverlay(const LooseMap& from, const LooseMap& to) { return Construct(from, to).Overlay; }

LooseMap Apply(LooseMap tree, const LooseMap& overlay) {
    for (const auto& [key, value] : overlay)
        ApplyEntry(tree, key, value);
    return tree;
}

}  // namespace Talvera::OverlayUtils
