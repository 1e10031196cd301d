#include "sdk/common/platform/LibraryBuildInfo.h"

#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/logging/Logger.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {
namespace {

constexpr Logger BuildInfoLog("Talvera.CommonSdk.Utils.LibraryBuildInfo");

constexpr struct {
    const char* Name;
    const char* Version;
    std::int64_t BuildTime;
} TalveraBuildInfo[] = {
    {"Talvera.AnalyticsSdk", "4.8.0", 1674509186829},
    {"Talvera.CommonSdk", "1.41.0", 1674764190966},
    {"Talvera.CoppaSdk", "2.6.0", 1670534893505},
    {"Talvera.NopraSdk", "2.11.0", 1673463991123},
};

}  // namespace

LibraryBuildInfo::LibraryBuildInfo(std::string appVersion, const std::optional<std::string>& storePath)
    : _appVersion(std::move(appVersion)) {
    for (const auto& [name, version, buildTime] : TalveraBuildInfo)
        _libraries.Add(name, {name, version, buildTime});
    if (!storePath) return;
    const std::string file = AddPath(*storePath, ".library-versions.json");
    if (!Load(file)) Save(file);
}

bool LibraryBuildInfo::Load(const std::string& file) {
    try {
        const std::optional<std::string> text = ReadFile(file);
        const LooseValue json = text ? ParseJson(*text) : LooseValue();
        if (json["AppVersion"] != _appVersion) return false;
        // Over the built-in table, so that no library can be missing.
        Table stored = _libraries;
        for (const auto& [name, library] : ExpectJson<LooseMap>(json["Libraries"], "object")) {
            stored.Set(name, {FromJsonValue<std::string>(library["Name"]),
                              FromJsonValue<std::string>(library["Version"]),
                              FromJsonValue<std::optional<std::int64_t>>(library["BuildTime"])});
        }
        _libraries = std::move(stored);
        return true;
    } catch (const std::exception&) {
        BuildInfoLog.Warn(std::current_exception(), "An error occurred parsing file {0}", file);
        return false;
    }
}

void LibraryBuildInfo::Save(const std::string& file) const {
    LooseMap libraries;
    for (const auto& [name, library] : _libraries) {
        libraries.Add(name, LooseMap{{"Name", library.Name},
                                     {"Version", library.Version},
                                     {"BuildTime", ToJsonValue(library.BuildTime)},
                                     {"Organization", nullptr},
                                     {"Dependencies", nullptr},
                                     {"OptionalDependencies", nullptr}});
    }
    try {
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        WriteFile(file, ToIndentedJson(LooseMap{{"AppVersion", _appVersion}, {"Libraries", libraries}}),
                  Flush::Later);
    } catch (const std::exception&) {
        BuildInfoLog.Error(std::current_exception(), "An error occurred saving file {0}", file);
    }
}

}  // namespace Talvera
