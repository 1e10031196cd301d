/*
 * Locates and reads whole files, from the file system or through a web request depending on the
 * form of the path. The text variant decodes what the data variant has read.
 */
#include "data/files/FileUtil.h"

#include <filesystem>

#include "engine/application/Application.h"
#include "engine/files/ReadFile.h"
#include "engine/web/WebRequest.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "support/text/Text.h"

namespace Havrel {

// The path must be relative: joining an absolute one would discard the data path.
std::string FileUtil::FromStreamingAssets(const std::string& path) {
    return std::filesystem::path(Application::DataPath()) / path;
}

std::optional<std::string> FileUtil::GetFileText(const std::string& path) {
    const auto data = GetFileData(path);
    return data ? std::optional(DecodeFile(*data)) : std::nullopt;
}

std::optional<std::string> FileUtil::GetFileData(const std::string& path) {
    if (path.find("://") == path.npos) return ReadFile(path);

    const auto operation = WebRequest::Get(path).Send();
    // Runs the request to its end on this thread, so that its result can be read right after.
    ExecuteInline(*operation);
    // A request that failed may bring a page about the failure.
    return operation->Result() == WebResult::Success ? std::optional(operation->Data()) : std::nullopt;
}

}  // namespace Havrel
