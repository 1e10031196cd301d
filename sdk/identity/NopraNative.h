#pragma once

#include <memory>
#include <string>

#include "core/Namespaces.h"

namespace Ostrel {
class PlatformObject;
}

namespace Talvera {

/// Where a platform keeps the device's id, the "Nopra".
class INopraNative {
public:
    virtual ~INopraNative() = default;

    /// Empty when there is none.
    virtual std::string GetNopra() = 0;
    virtual void PutNopra(const std::string& nopra) = 0;
    virtual std::string GenerateNopra();
    virtual void ResetNopra() = 0;
};

/// In a file.
class NopraFile : public INopraNative {
public:
    explicit NopraFile(std::string path) : _path(std::move(path)) {}

    std::string GetNopra() final;
    void PutNopra(const std::string& nopra) final;
    void ResetNopra() override;

private:
    const std::string _path;
};

/// Its ids are told from those of players by their third group, "3000".
class NopraEditor final : public NopraFile {
public:
    explicit NopraEditor(const std::string& dataPath);

    std::string GenerateNopra() override;
};

/// Outside the game's own folder, so that all games of a desktop share it; none of them may reset it.
class NopraStandalone final : public NopraFile {
public:
    NopraStandalone(const std::string& dataPath, const std::string& productName);

    void ResetNopra() override {}
};

/// With the manager that all the company's games on a phone share.
class NopraAndroid final : public INopraNative {
public:
    static constexpr std::string_view JavaClass = "com.vob.providermanager.NopraManager";

    explicit NopraAndroid(std::shared_ptr<PlatformObject> manager) : _manager(std::move(manager)) {}

    std::string GetNopra() override;
    void PutNopra(const std::string& nopra) override;
    std::string GenerateNopra() override;
    void ResetNopra() override;

private:
    const std::shared_ptr<PlatformObject> _manager;
};

}  // namespace Talvera
