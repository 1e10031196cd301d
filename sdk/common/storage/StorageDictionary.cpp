#include "sdk/common/storage/StorageDictionary.h"

#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/logging/Logger.h"
#include "serialization/loose/LooseJson.h"
#include "support/bytes/Base64.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

namespace fs = std::filesystem;

constexpr Logger DictionaryLog("Talvera.CommonSdk.Collections.FileSystemStorageDictionary");
constexpr std::string_view VersionFile = ".b64url";

std::string FileNameOf(std::string_view key) { return ReplaceAll(ToBase64(AsBytes(key)), "/", "_"); }
std::string KeyOf(std::string_view name) {
    return std::string(AsText(FromBase64(ReplaceAll(name, "_", "/"))));
}

void LogFailure(std::invocable auto&& change) {
    try {
        change();
    } catch (const std::exception& failure) {
        DictionaryLog.Error(std::current_exception(), "{}", failure.what());
    }
}

}  // namespace

StorageDictionary::StorageDictionary(const std::string& rootPath, std::string nspace, Flush flush)
    : _nspace(std::move(nspace)), _folder(AddPath(rootPath, FileNameOf(_nspace))), _flush(flush) {
    LogFailure([&] { fs::create_directories(_folder); });
}

const StorageDictionary::Entries& StorageDictionary::All() {
    if (!_entries) LoadFromStorage();
    return *_entries;
}

void StorageDictionary::Set(std::string_view key, std::string value) {
    All();
    const std::string& stored = _entries->Set(key, std::move(value));
    LogFailure([&] { WriteFile(AddPath(_folder, FileNameOf(key)), stored, _flush); });
}

bool StorageDictionary::Remove(std::string_view key) {
    if (!All().Contains(key)) return false;
    LogFailure([&] { fs::remove(AddPath(_folder, FileNameOf(key))); });
    return _entries->Remove(key);
}

void StorageDictionary::Clear() {
    while (!All().empty())
        Remove(All().begin()->first);
}

LooseValue StorageDictionary::GetObject(std::string_view key) {
    const std::string* text = Find(key);
    return text ? ParseJson(*text) : LooseValue();
}

void StorageDictionary::AddObject(std::string_view key, const LooseValue& value) { Set(key, ToJson(value)); }

void StorageDictionary::LoadFromStorage() {
    _entries.emplace();
    ConvertB64();
    try {
        for (const std::string& path : ListFiles(_folder))
            Load(path);
    } catch (const IOException&) {
        DictionaryLog.Error("Unable to read directory {0}", _folder);
    }
}

void StorageDictionary::Load(const std::string& path) {
    const std::string name = fs::path(path).filename();
    if (name == VersionFile) return;
    try {
        const std::string key = KeyOf(name);
        if (auto value = ReadFile(path)) _entries->Set(key, std::move(*value));
    } catch (const FormatException&) {
        DictionaryLog.Error("Bad key in filesystem: {0}", path);
        LogFailure([&] { fs::remove(path); });
    } catch (const IOException& failure) {
        // It stays: the next run may be able to read it.
        DictionaryLog.Error("{}", failure.what());
    }
}

/// Folders were once named in plain Base64, whose slashes made nested folders.
void StorageDictionary::ConvertB64() const {
    const std::string marker = AddPath(_folder, VersionFile);
    std::error_code ignored;
    if (fs::exists(marker, ignored)) return;
    const std::string former = fs::path(_folder).parent_path().string() + "/" + ToBase64(AsBytes(_nspace));
    if (former != _folder) fs::rename(former, _folder, ignored);
    TouchFile(marker);
}

}  // namespace Talvera
