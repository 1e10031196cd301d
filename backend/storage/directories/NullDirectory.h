/*
 * Answers queries as an empty folder would and throws when something is to be stored or created.
 * Its users need no null checks, but those that write must be ready for the exception. Names
 * aren't checked.
 */
#pragma once

#include "backend/storage/directories/IDirectory.h"

namespace OvrinNet {

/// Stands for a folder that there isn't: it holds nothing and takes nothing.
class NullDirectory : public IDirectory {
public:
    static const std::shared_ptr<IDirectory>& Instance() {
        // Made on first use, which the language guards against several threads. Without any state,
        // one object serves everybody.
        static const std::shared_ptr<IDirectory> instance = std::make_shared<NullDirectory>();
        return instance;
    }

    bool Exists(FileType, std::string_view) const override { return false; }
    std::vector<std::string> Scan(FileType) const override { return {}; }
    // ThrowNotFound never returns, so no value is needed here.
    DateTime GetTime(FileType type, FileTime, std::string_view) const override { ThrowNotFound(type); }
    std::optional<std::string> Read(std::string_view) const override { return std::nullopt; }
    void Write(std::string_view, std::string_view, Keep = Keep::Safe) override {
        throw NotSupportedException();
    }

    std::shared_ptr<IDirectory> Open(std::string_view, bool create) override {
        if (create) throw NotSupportedException();
        ThrowNotFound(FileType::Directory);
    }

    void Rename(FileType type, std::string_view, std::string_view) override { ThrowNotFound(type); }
    void Remove(FileType, std::string_view, bool = false) override {}
};

}  // namespace OvrinNet
