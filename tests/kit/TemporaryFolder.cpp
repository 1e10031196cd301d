/*
 * Makes a uniquely named folder in the system's temporary directory and deletes it recursively at
 * the end, ignoring errors of the deletion.
 */
#include "tests/kit/TemporaryFolder.h"

#include <cerrno>
#include <cstdlib>
#include <string>
#include <system_error>

TemporaryFolder::TemporaryFolder() {
    std::string name = std::filesystem::temp_directory_path() / "client-test-XXXXXX";
    // mkdtemp writes the final name over the X's in this buffer.
    if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
    _path = name;
}

TemporaryFolder::~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(_path, ignored);
}
