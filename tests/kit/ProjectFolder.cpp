/*
 * Returns the path that PROJECT_FOLDER names, which the build must define.
 */
#include "tests/kit/ProjectFolder.h"

std::filesystem::path ProjectFolder() { return PROJECT_FOLDER; }
