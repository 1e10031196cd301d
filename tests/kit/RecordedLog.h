#pragma once

#include <algorithm>
#include <atomic>
#include <string>
#include <string_view>
#include <vector>

#include "engine/log/Debug.h"

/// Takes over the engine's log for as long as it lives. For tests of modules that use the engine.
class RecordedLog final : public Ostrel::LogSink {
public:
    RecordedLog() : _previous(Ostrel::Debug::SetSink(this)) {}
    ~RecordedLog() override { Ostrel::Debug::SetSink(_previous); }

    void Write(Ostrel::LogType type, std::string_view message) override {
        Messages.emplace_back(message);
        Types.push_back(type);
        if (IsError(type)) HasErrors = true;
    }

    /// Forgets all so far, and gives what was worse than a warning.
    std::vector<std::string> TakeErrors() {
        std::vector<std::string> errors;
        for (std::size_t i = 0; i < Messages.size(); ++i) {
            if (IsError(Types[i])) errors.push_back(Messages[i]);
        }
        Messages.clear();
        Types.clear();
        HasErrors = false;
        return errors;
    }

    std::vector<std::string> Messages;
    std::vector<Ostrel::LogType> Types;
    /// Since they were taken the last time. Any thread may log.
    std::atomic<bool> HasErrors = false;

private:
    static bool IsError(Ostrel::LogType type) {
        return type != Ostrel::LogType::Log && type != Ostrel::LogType::Warning;
    }

    Ostrel::LogSink* const _previous;
};
