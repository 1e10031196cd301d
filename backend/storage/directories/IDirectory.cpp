/*
 * Supplies the name rules and errors that directories share, and builds CreateNew and Append from
 * the virtual calls. Each of the two makes separate calls, so the caller must keep others from
 * writing the same name meanwhile.
 */
#include "backend/storage/directories/IDirectory.h"

namespace OvrinNet {

void IDirectory::CreateNew(std::string_view name, std::string_view contents) {
    if (Exists(FileType::File, name)) throw IOException("File already exists.");
    Write(name, contents);
}

void IDirectory::Append(std::string_view name, std::string_view contents) {
    Write(name, Read(name).value_or("").append(contents));
}

bool IDirectory::IsValidName(std::string_view name) noexcept {
    using namespace std::string_view_literals;
    // The sv suffix keeps the zero byte in the set; a plain C string would end after the slash.
    return !name.empty() && name != "." && name != ".." && name.find_first_of("/\0"sv) == name.npos;
}

void IDirectory::CheckName(std::string_view name, const char* parameter) {
    if (name.empty()) throw ArgumentNullException(parameter);
    if (!IsValidName(name))
        throw ArgumentException("The file or directory name is invalid or contains invalid characters.",
                                parameter);
}

void IDirectory::ThrowNotFound(FileType type) {
    if (type == FileType::Directory)
        throw DirectoryNotFoundException("The specified directory does not exist.");
    throw FileNotFoundException("The specified file does not exist.");
}

}  // namespace OvrinNet
