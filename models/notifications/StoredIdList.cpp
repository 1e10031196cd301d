/*
 * Turns a comma-separated setting into a list of ids and back. Each change reads the stored list,
 * alters the copy and passes it to Write, which removes duplicates and touches the disk just when
 * the text differs. An id must hold no comma, or it comes back as two.
 */
#include "models/notifications/StoredIdList.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/application/PlayerSettings.h"
#include "support/collections/OrderedSet.h"

namespace Havrel {

std::vector<std::string> StoredIdList::Read() const {
    const std::string text = PlayerSettings::GetString(_key);
    std::vector<std::string> ids;
    for (std::size_t begin = 0; begin < text.size();) {
        // Past the last comma find gives npos, so the clamp to the size lets the last id end with
        // the text.
        const auto end = std::min(text.find(',', begin), text.size());
        // Skips empty pieces: "a,,b" gives a and b, and an empty setting gives no ids.
        if (end > begin) ids.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return ids;
}

void StoredIdList::Write(std::span<const std::string> ids) {
    OrderedSet<std::string> distinct;
    distinct.AddRange(ids);
    std::string text = fmt::format("{}", fmt::join(distinct, ","));
    if (text == PlayerSettings::GetString(_key)) return;

    PlayerSettings::SetString(_key, std::move(text));
    PlayerSettings::Save();
}

void StoredIdList::Add(std::span<const std::string> ids) {
    auto all = Read();
    all.insert(all.end(), ids.begin(), ids.end());
    Write(all);
}

void StoredIdList::KeepOnly(std::span<const std::string> ids) {
    auto kept = Read();
    // Ids that were not stored before are not added; the current list serves as a filter.
    std::erase_if(kept, [&](const std::string& id) { return std::ranges::find(ids, id) == ids.end(); });
    Write(kept);
}

bool StoredIdList::Contains(std::string_view id) const { return std::ranges::count(Read(), id) > 0; }

bool StoredIdList::ContainsAll(std::span<const std::string> ids) const {
    const auto stored = Read();
    return std::ranges::all_of(ids,
                               [&](const std::string& id) { return std::ranges::count(stored, id) > 0; });
}

}  // namespace Havrel
