#include <algorithm>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <iterator>

#include "tools/schema/Check.h"
#include "tools/schema/Generate.h"
#include "tools/schema/Parser.h"
#include "tools/schema/avro/Generate.h"

namespace {

namespace fs = std::filesystem;

std::string ReadFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::vector<fs::path> FilesIn(const fs::path& folder, std::string_view extension = {}) {
    std::vector<fs::path> paths;
    if (!fs::exists(folder)) return paths;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const fs::path& path = entry.path();
        if (entry.is_regular_file() && (extension.empty() || path.extension() == extension))
            paths.push_back(path);
    }
    std::ranges::sort(paths);
    return paths;
}

/// A file that keeps its text keeps its time as well, and nothing is built again for it.
void WriteWhatChanged(const fs::path& folder, const std::map<std::string, std::string>& files) {
    for (const fs::path& path : FilesIn(folder)) {
        if (!files.contains(path.lexically_relative(folder))) fs::remove(path);
    }
    for (const auto& [name, text] : files) {
        const fs::path path = folder / name;
        if (fs::exists(path) && ReadFile(path) == text) continue;
        fs::create_directories(path.parent_path());
        std::ofstream file(path, std::ios::binary);
        file << text;
        if (!file.flush()) throw std::runtime_error(fmt::format("cannot write {}", path.string()));
    }
}

}  // namespace

int main(int count, char** words) {
    std::vector<std::string_view> arguments(words + 1, words + count);
    const bool isAvro = std::erase(arguments, "--avro") > 0;
    const auto dialect = isAvro ? Schema::Dialect::Avro : Schema::Dialect::Data;
    if (arguments.empty() || arguments.size() > 2) {
        fmt::print(stderr,
                   "usage: schema-compiler <folder with .schema files> [<folder for C++>] [--avro]\n"
                   "Without a second folder it only checks them.\n");
        return 2;
    }
    try {
        Schema::Errors errors;
        std::vector<Schema::File> files;
        for (const fs::path& path : FilesIn(arguments[0], ".schema")) {
            files.push_back(Schema::Parse(path, ReadFile(path), errors, dialect));
            files.back().Subject = path.lexically_relative(arguments[0]).replace_extension();
        }
        const Schema::Model model(files, errors, dialect);
        if (errors.All().empty()) Schema::Check(model, errors);
        for (const std::string& error : errors.All())
            fmt::print(stderr, "{}\n", error);
        if (!errors.All().empty()) return 1;
        if (arguments.size() > 1)
            WriteWhatChanged(arguments[1], isAvro ? Schema::Avro::Generate(model) : Schema::Generate(model));
    } catch (const std::exception& exception) {
        fmt::print(stderr, "schema-compiler: {}\n", exception.what());
        return 1;
    }
}
