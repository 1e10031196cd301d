#pragma once

#include <filesystem>

/// The root of the checkout that the tests were built from, where `content/` lies.
std::filesystem::path ProjectFolder();
