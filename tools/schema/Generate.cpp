/*
 * Walks the model's files once and collects each output's text in a map by path, then adds the
 * command header and the registration source, which need all files together; saving the texts is
 * left to the caller.
 */
#include "tools/schema/Generate.h"

#include <fmt/format.h>

#include "tools/schema/Headers.h"
#include "tools/schema/Tables.h"

namespace Schema {

std::map<std::string, std::string> Generate(const Model& model) {
    std::map<std::string, std::string> files;
    for (const File& file : model.Files()) {
        for (const Record& record : file.Records) {
            files[fmt::format("data/{}.h", record.Name)] = RecordHeader(model, record);
        }
        for (const Enumeration& enumeration : file.Enumerations) {
            files[fmt::format("data/{}.h", enumeration.Name)] = EnumerationHeader(enumeration);
        }
        files[fmt::format("tables/{}.cpp", file.Subject)] = Tables(model, file);
    }
    files["data/Commands.h"] = CommandsHeader(model);
    files["tables/DataTypes.cpp"] = Registration(model);
    return files;
}

}  // namespace Schema
