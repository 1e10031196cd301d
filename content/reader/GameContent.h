#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "content/reader/DesignRecords.h"
#include "content/reader/Patterns.h"
#include "content/reader/Shorthands.h"

namespace Havrel {

/// The sample game as it stands in the folder `content/`, for the stand-in to serve and for tests to play. A
/// record that can't be read costs only itself, and is listed among the problems.
class GameContent {
public:
    /// An asset or a text key that the content names, and where.
    struct Mention {
        std::string Bundle;  // empty for a text
        std::string Name;
        std::string Place;
    };
    using TextTable = OrderedDictionary<std::string, std::string>;

    explicit GameContent(std::filesystem::path folder);

    const std::filesystem::path& Folder() const noexcept { return _folder; }

    const DesignRecords& Design() const noexcept { return _design; }
    /// For a test that plays with a record of its own.
    DesignRecords& Design() noexcept { return _design; }

    /// The English texts of `texts/`, and those that stand beside their keys in records and events.
    const TextTable& Texts() const noexcept { return _texts; }

    /// The entries of `live-events/`, their times counted from that moment. In each run they have other ids.
    LooseList LiveEvents(std::int64_t nowMs, int run = 0) const;

    /// Those of `pictures/`, which live events link to: each is a list of recipes, from the back.
    const OrderedDictionary<std::string, std::vector<std::string>>& Pictures() const noexcept {
        return _pictures;
    }

    /// Each with its file and uid.
    const std::vector<std::string>& Problems() const noexcept { return _problems; }
    const std::vector<Mention>& MentionedAssets() const noexcept { return _assets; }
    const std::vector<Mention>& MentionedTexts() const noexcept { return _keys; }

private:
    /// A record or an event whose patterns are expanded.
    struct Entry {
        std::string Place;
        LooseValue Value;
    };

    std::vector<Entry> ReadFiles(std::string_view subfolder);
    std::vector<Entry> ReadEntries(const std::vector<Entry>& files, bool groupsAreTypes);
    void AddPatterns(const std::vector<Entry>& files);
    void AddNames(const std::vector<Entry>& records);
    void AddText(std::string_view key, std::string_view text);
    void AddPicture(const std::string& name, const LooseValue& layers);
    // Both give it back with its shorthands written out.
    LooseValue AddRecord(const Entry& entry);
    LooseValue AddEvent(const Entry& entry);

    std::string UidOf(std::string_view name) const;
    Shorthands NotingShorthands(const std::string& place);

    /// False, with a problem noted, if the work throws.
    template <class Work>
    bool Try(const std::string& place, Work work);

    const std::filesystem::path _folder;
    Patterns _patterns;
    OrderedDictionary<std::string, std::string> _uidsByName;
    DesignRecords _design;
    TextTable _texts;
    OrderedDictionary<std::string, std::vector<std::string>> _pictures;
    std::vector<LooseValue> _events;
    std::vector<std::string> _problems;
    std::vector<Mention> _assets;
    std::vector<Mention> _keys;
};

}  // namespace Havrel
