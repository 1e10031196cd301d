/*
 * Reads, writes and removes the device's id, in a file or through a manager object on Android.
 * GenerateNopra only returns a new id; keeping it takes a call of PutNopra.
 */
#include "sdk/identity/NopraNative.h"

#include "engine/application/PlatformObject.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/files/Paths.h"
#include "support/bytes/Guid.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

std::string IdFileIn(const std::string& dataPath) {
    return ToCanonicalPath(AddPath(dataPath, "NopraSdk", "nopra"));
}

// For the product "Foo", "/data/Foo/NopraSdk/nopra" becomes "/data/NopraSdk/nopra", and a folder
// "com.x.Foo" becomes "com.x". An empty name must return early, or the second replacement would
// look for a bare "." and strip the dots from the path.
std::string WithoutProduct(const std::string& path, const std::string& productName) {
    if (productName.empty()) return path;
    return ReplaceAll(ReplaceAll(path, "/" + productName + "/", "/"), "." + productName, "");
}

}  // namespace

std::string INopraNative::GenerateNopra() { return Guid::New().ToString(); }

std::string NopraFile::GetNopra() { return ReadFile(_path).value_or(""); }

void NopraFile::PutNopra(const std::string& nopra) {
    // The folder may not exist before the first id is written.
    std::filesystem::create_directories(std::filesystem::path(_path).parent_path());
    WriteFile(_path, nopra, Flush::Now);
}

void NopraFile::ResetNopra() { std::filesystem::remove(_path); }

NopraEditor::NopraEditor(const std::string& dataPath) : NopraFile(IdFileIn(dataPath)) {}

std::string NopraEditor::GenerateNopra() {
    // The groups before it take 8 and 4 characters, each with a hyphen: 8 + 1 + 4 + 1 = 14.
    constexpr std::size_t ThirdGroup = 14;
    return INopraNative::GenerateNopra().replace(ThirdGroup, 4, "3000");
}

NopraStandalone::NopraStandalone(const std::string& dataPath, const std::string& productName)
    : NopraFile(WithoutProduct(IdFileIn(dataPath), productName)) {}

std::string NopraAndroid::GetNopra() { return _manager->CallFor<std::string>("getNopra"); }
void NopraAndroid::PutNopra(const std::string& nopra) { _manager->Call("putNopra", {nopra}); }
std::string NopraAndroid::GenerateNopra() { return ToUpper(INopraNative::GenerateNopra()); }
void NopraAndroid::ResetNopra() { _manager->Call("resetNopra", {}); }

}  // namespace Talvera
