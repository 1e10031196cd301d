#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Ostrel {

/// Small values that the game keeps from run to run, by key. They are written by `Save` and when the game
/// sleeps or quits. A value that is absent or of another type reads as the default.
class PlayerSettings {
public:
    static int GetInt(const std::string& key, int defaultValue = 0);
    static float GetFloat(const std::string& key, float defaultValue = 0);
    static std::string GetString(const std::string& key, const std::string& defaultValue = {});

    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void SetString(const std::string& key, std::string value);

    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key);
    static void DeleteAll();

    /// Only logs a failure, as no setting is worth ending what is under way. The file then is as before.
    static void Save();
};

}  // namespace Ostrel
