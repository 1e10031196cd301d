/*
 * Keeps the age state as one JSON object under a single key, and reads it with the same parser as
 * the former file. Migrate has to run before a CoppaService is built on this storage, for the
 * service reads the state once, in its constructor. A state that can't be parsed is logged and
 * counts as absent, while StoreCoppaState catches nothing.
 */
#include "sdk/identity/CoppaPersist.h"

#include "engine/files/ReadFile.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/logging/Logger.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {
namespace {

constexpr char Name[] = "Talvera.CoppaSdk.CoppaPersist";
constexpr Logger CoppaPersistLog(Name);
constexpr std::string_view StateKey = "state";

CoppaState ParseState(std::string_view text) {
    const LooseValue json = ParseJson(text);
    return {FromJsonValue<CoppaType>(json["Type"]),
            FromJsonValue<std::optional<std::string>>(json["CoppaId"])};
}

}  // namespace

CoppaPersist::CoppaPersist(const StorageDictionaryFactory& factory)
    : _storage(factory.Create(Name, Flush::Now)) {}

void CoppaPersist::Migrate(const std::string& persistentDataPath) {
    const std::string file = AddPath(persistentDataPath, "coppa", "coppa.json");
    try {
        const std::optional<std::string> text = ReadFile(file);
        if (!text) return;
        // Stored before the file is removed: an exception from parsing or storing skips the
        // removal.
        StoreCoppaState(ParseState(*text));
        std::filesystem::remove(file);
    } catch (const std::exception& failure) {
        CoppaPersistLog.Debug("The former COPPA state can't be taken over: {}", failure.what());
    }
}

void CoppaPersist::StoreCoppaState(const CoppaState& state) {
    // The type is written as its number, UnderAge as 1, so reordering the enumerators would change
    // the meaning of states already stored.
    _storage.AddObject(
        StateKey, LooseMap{{"Type", static_cast<int>(state.Type)}, {"CoppaId", ToJsonValue(state.CoppaId)}});
}

std::optional<CoppaState> CoppaPersist::RetrieveCoppaState() {
    try {
        if (const std::string* text = _storage.Find(StateKey)) return ParseState(*text);
    } catch (const std::exception& failure) {
        CoppaPersistLog.Warn("Ignoring the stored COPPA state: {}", failure.what());
    }
    return std::nullopt;
}

void CoppaPersist::ClearCoppaState() { _storage.Remove(StateKey); }

}  // namespace Talvera
