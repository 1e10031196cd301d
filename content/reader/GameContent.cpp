/*
 * Loads the game from a folder in one go, in the constructor. `ReadFiles` and `ReadEntries` turn
 * files into entries with their patterns expanded, `AddRecord` and `AddEvent` write out the
 * shorthands and take the entries in, and the checks judge them last. The order matters: patterns
 * are needed for entries, names for shorthands, and all of it for the checks, which may look at
 * any other record, text, picture or event. `Try` wraps the single steps, so that a failure
 * becomes a line among the problems and the rest goes on.
 */
#include "content/reader/GameContent.h"

#include <algorithm>
#include <fmt/format.h>

#include "content/reader/CheckPlay.h"
#include "content/reader/CheckReferences.h"
#include "content/reader/EventEntry.h"
#include "content/reader/UnknownKeys.h"
#include "core/errors/Errors.h"
#include "data/DataTypes.h"
#include "engine/files/ReadFile.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "serialization/loose/LooseJson.h"

namespace Havrel {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view PatternsGroup = "Patterns";

template <class T>
const T& Expect(const LooseValue& value, std::string_view what) {
    if (const T* content = value.If<T>()) return *content;
    throw FormatException(fmt::format("There has to be {} here.", what));
}

std::vector<fs::path> FindJsonFiles(const fs::path& folder) {
    std::vector<fs::path> files;
    // With an error code, a folder that isn't there gives an empty list instead of an exception.
    std::error_code noFolder;
    for (const fs::path& file : fs::recursive_directory_iterator(folder, noFolder)) {
        if (file.extension() == ".json") files.push_back(file);
    }
    // Folders are listed in no fixed order; sorting keeps the order of records, events and
    // problems the same everywhere.
    std::ranges::sort(files);
    return files;
}

}  // namespace

template <class Work>
bool GameContent::Try(const std::string& place, Work work) {
    try {
        // Nothing is undone if this throws halfway.
        work();
        return true;
    } catch (const std::exception& error) {
        _problems.push_back(fmt::format("{}: {}", place, error.what()));
        return false;
    }
}

GameContent::GameContent(fs::path folder) : _folder(std::move(folder)) {
    // Only `design` is required; the other folders may be absent.
    if (!fs::is_directory(_folder / "design")) {
        throw IOException(fmt::format("'{}' holds no content.", _folder.string()));
    }
    RegisterDataTypes();

    for (const Entry& file : ReadFiles("texts")) {
        // `ReadFiles` lets only objects through, so the map is there. Each text is tried by
        // itself, and a bad one doesn't stop the others.
        for (const auto& [key, text] : *file.Value.If<LooseMap>()) {
            if (!key.starts_with("//"))
                Try(file.Place, [&] { AddText(key, Expect<std::string>(text, "a text")); });
        }
    }

    for (const Entry& file : ReadFiles("pictures")) {
        for (const auto& [name, layers] : *file.Value.If<LooseMap>()) {
            if (!name.starts_with("//")) Try(file.Place, [&] { AddPicture(name, layers); });
        }
    }

    const std::vector<Entry> designFiles = ReadFiles("design");
    const std::vector<Entry> eventFiles = ReadFiles("live-events");
    // Both sets of patterns come before any entry is expanded, so records and events may use each
    // other's.
    AddPatterns(designFiles);
    AddPatterns(eventFiles);

    const std::vector<Entry> records = ReadEntries(designFiles, true);
    // All names go in before the first record is expanded, since a record may name one that comes
    // after it.
    AddNames(records);
    std::vector<Entry> written;
    for (const Entry& record : records)
        Try(record.Place, [&] { written.push_back({record.Place, AddRecord(record)}); });
    for (const Entry& event : ReadEntries(eventFiles, false))
        Try(event.Place, [&] { written.push_back({event.Place, AddEvent(event)}); });
    for (const Entry& entry : written) {
        Try(entry.Place, [&] { CheckReferences(entry.Value, *this); });
        Try(entry.Place, [&] {
            if (!entry.Value["event"].IsNull()) return CheckPlayOfEvent(entry.Value, *this);
            CheckPlay(*_design.All()[*entry.Value["uid"].If<std::string>()]);
        });
    }
}

LooseList GameContent::LiveEvents(std::int64_t nowMs, int run) const {
    // The constructor has noted assets and texts already, so they are passed over here.
    const Shorthands shorthands{.UidOf = [this](std::string_view name) { return UidOf(name); },
                                .NoteAsset = [](auto, auto) {},
                                .NoteText = [](auto, auto) {},
                                .NowMs = nowMs,
                                .Run = run};
    LooseList events;
    for (const LooseValue& event : _events)
        events.push_back(shorthands.Expand(event));
    return events;
}

std::vector<GameContent::Entry> GameContent::ReadFiles(std::string_view subfolder) {
    std::vector<Entry> files;
    for (const fs::path& file : FindJsonFiles(_folder / subfolder)) {
        const std::string place = file.lexically_relative(_folder);
        Try(place, [&] {
            LooseValue value = ParseJson(ReadFile(file).value_or(""));
            Expect<LooseMap>(value, "an object");
            files.push_back({place, std::move(value)});
        });
    }
    return files;
}

void GameContent::AddPicture(const std::string& name, const LooseValue& layers) {
    // Gathered first, so that a bad layer leaves no half picture in the table.
    std::vector<std::string> recipes;
    for (const LooseValue& layer : Expect<LooseList>(layers, "a list"))
        recipes.push_back(Expect<std::string>(layer, "a text"));
    if (recipes.empty()) throw FormatException(fmt::format("The picture \"{}\" has no layers.", name));
    _pictures.Add(name, std::move(recipes));
}

void GameContent::AddPatterns(const std::vector<Entry>& files) {
    for (const Entry& file : files) {
        const auto* patterns = file.Value[PatternsGroup].If<LooseMap>();
        if (!patterns) continue;
        for (const auto& [name, pattern] : *patterns) {
            if (!name.starts_with("//")) Try(file.Place, [&] { _patterns.Add(name, pattern); });
        }
    }
}

std::vector<GameContent::Entry> GameContent::ReadEntries(const std::vector<Entry>& files,
                                                         bool groupsAreTypes) {
    std::vector<Entry> entries;
    const auto add = [&](const std::string& file, const std::string& group, const LooseValue& source) {
        LooseValue value = _patterns.Expand(source);
        Expect<LooseMap>(value, "an object");
        // The group's name is the record's type, and is set after the patterns are expanded.
        // Events name their kind themselves.
        if (groupsAreTypes) value.If<LooseMap>()->Set("$t", group);
        const auto* name = value[groupsAreTypes ? "uid" : "id"].If<std::string>();
        // Without a uid or id, the group has to serve: "design/heroes.json, knight", or else
        // "design/heroes.json, Hero".
        entries.push_back({fmt::format("{}, {}", file, name ? *name : group), std::move(value)});
    };
    for (const Entry& file : files) {
        for (const auto& [group, list] : *file.Value.If<LooseMap>()) {
            if (group == PatternsGroup || group.starts_with("//")) continue;
            const std::string place = fmt::format("{}, {}", file.Place, group);
            if (!Try(place, [&] { Expect<LooseList>(list, "a list"); })) continue;
            for (const LooseValue& source : *list.If<LooseList>())
                Try(place, [&] { add(file.Place, group, source); });
        }
    }
    return entries;
}

void GameContent::AddNames(const std::vector<Entry>& records) {
    for (const Entry& record : records) {
        Try(record.Place, [&] {
            const std::string& uid = Expect<std::string>(record.Value["uid"], "a uid");
            _uidsByName.Add(uid, uid);
            const auto* name = record.Value["friendlyName"].If<std::string>();
            if (!name || *name == uid) return;
            // A record "w_Archer" with the uid "archer1" can be named in three ways: "archer1",
            // "w_Archer" and "Archer". In "wx_Archer", the underscore is at 2, and nothing is cut
            // off.
            _uidsByName.Add(*name, uid);
            // Heroes' names begin with a letter for their kind, which nobody wants to write all the time.
            if (name->find('_') == 1 && name->substr(2) != uid) _uidsByName.Add(name->substr(2), uid);
        });
    }
}

void GameContent::AddText(std::string_view key, std::string_view text) {
    const std::string* present = _texts.Find(key);
    // The same text twice is fine, as when several records give it beside one key.
    if (present && *present != text) {
        throw FormatException(fmt::format("{} reads both \"{}\" and \"{}\".", key, *present, text));
    }
    _texts.Set(key, std::string(text));
}

LooseValue GameContent::AddRecord(const Entry& entry) {
    LooseValue written = NotingShorthands(entry.Place).Expand(entry.Value);
    auto record = TirroSerializerInterop::ReadJson<std::shared_ptr<const BaseData>>(ToJson(written));
    // A key that the reader passed over is missing from what is written back, which is how it is
    // found. The record goes in only after this.
    RefuseUnknownKeys(written, ParseJson(TirroSerializerInterop::WriteJson(record)), LeftOut::Defaults);
    _design.Set(std::move(record));
    return written;
}

LooseValue GameContent::AddEvent(const Entry& entry) {
    LooseValue written = NotingShorthands(entry.Place).Expand(entry.Value);
    CheckEvent(written);
    // Ids are compared as they stand before shorthands are written out.
    const auto isSame = [&](const LooseValue& event) { return event["id"] == entry.Value["id"]; };
    if (std::ranges::any_of(_events, isSame)) throw FormatException("Another event has this id.");
    // Kept with its shorthands, because `LiveEvents` writes them out anew for each moment and run.
    _events.push_back(entry.Value);
    return written;
}

std::string GameContent::UidOf(std::string_view name) const {
    if (const std::string* uid = _uidsByName.Find(name)) return *uid;
    throw FormatException(fmt::format("There is no record \"{}\".", name));
}

// The functions hold `this` and a copy of the place, so they may outlive the caller's string but
// not this object.
Shorthands GameContent::NotingShorthands(const std::string& place) {
    return {.UidOf = [this](std::string_view name) { return UidOf(name); },
            .NoteAsset =
                [this, place](std::string_view bundle, std::string_view asset) {
                    _assets.push_back({std::string(bundle), std::string(asset), place});
                },
            .NoteText =
                [this, place](std::string_view key, std::optional<std::string_view> text) {
                    // A text beside its key goes into the table, and throws if the key already has
                    // another; a key alone is noted as a mention, with no bundle.
                    if (text) return AddText(key, *text);
                    _keys.push_back({"", std::string(key), place});
                }};
}

}  // namespace Havrel
