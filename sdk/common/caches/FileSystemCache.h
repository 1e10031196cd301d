#pragma once

#include <filesystem>

#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/caches/CacheFolder.h"
#include "sdk/common/json/JsonConverter.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {

/// Keeps a value in one file: a text as it is, anything else as JSON.
template <class Value>
struct DefaultCachePersister {
    static std::int64_t Write(const std::string& file, const Value& value) {
        if constexpr (std::same_as<Value, std::string>) {
            WriteFile(file, value, Flush::Later);
            return std::ssize(value);
        } else {
            return DefaultCachePersister<std::string>::Write(file, ToJson(ToJsonValue(value)));
        }
    }

    static Value Read(const std::string& file) {
        if constexpr (std::same_as<Value, std::string>) {
            return ReadFile(file).value();
        } else {
            return FromJsonValue<Value>(ParseJson(ReadFile(file).value()));
        }
    }

    static void Delete(const std::string& file) { std::filesystem::remove(file); }
};

/// A cache that lasts from run to run. No two may share a folder, which is wiped when its format changes.
template <class Value, class Persister = DefaultCachePersister<Value>>
class FileSystemCache final : public ICache<std::string, Value> {
public:
    FileSystemCache(std::string root, FileCacheOptions options, IExecutor& executor)
        : _folder(std::move(root), options, executor, Persister::Delete) {}

    void Put(const std::string& key, Value value) override {
        _folder.Put(key, [&](const std::string& file) { return Persister::Write(file, value); });
    }

    std::optional<Value> Get(const std::string& key) override {
        std::optional<Value> value;
        _folder.Get(key, [&](const std::string& file) { value = Persister::Read(file); });
        return value;
    }

    int Count() override { return _folder.Count(); }
    void Invalidate(const std::string& key) override { _folder.Invalidate(key); }
    void InvalidateAll() override { _folder.InvalidateAll(); }

private:
    CacheFolder _folder;
};

}  // namespace Talvera
