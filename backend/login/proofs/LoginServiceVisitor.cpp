#include "backend/login/proofs/LoginServiceVisitor.h"

#include "backend/login/proofs/LoginVisitorHelper.h"
#include "backend/storage/Preferences.h"
#include "support/text/Text.h"

namespace OvrinNet {
namespace {

constexpr std::string_view VisitorKey = "Visitor";
constexpr std::string_view FirstGuestKey = "FirstGuest";

struct VisitorJson {
    std::string Name;
    std::string SecretKey;

    FieldTable Fields() { return {{"Name", Name}, {"SecretKey", SecretKey, Field::Secret}}; }
};

}  // namespace

Task<Proof> LoginServiceVisitor::GetProofAsync(CancellationToken) {
    const std::optional<VisitorProof> stored = TryGetCredentials();
    if (stored && Utf16Length(stored->Name) > VisitorProof::LongestName)
        throw InvalidDataException("Name is too long");
    co_return stored ? *stored : _helper->NewVisitor();
}

Task<Proof> LoginServiceVisitor::GetNewProofAsync(CancellationToken) { co_return _helper->NewVisitor(); }

std::optional<VisitorProof> LoginServiceVisitor::TryGetCredentials() const { return Read(VisitorKey); }

std::optional<VisitorProof> LoginServiceVisitor::OtherGuest() const {
    const std::optional<VisitorProof> present = TryGetCredentials();
    const std::optional<VisitorProof> first = Read(FirstGuestKey);
    return first && present && first->Name == present->Name ? std::nullopt : first;
}

std::optional<VisitorProof> LoginServiceVisitor::Read(std::string_view key) const {
    const auto stored = _preferences->TryGet<VisitorJson>(key);
    if (!stored || stored->Name.empty() || stored->SecretKey.empty()) return std::nullopt;
    return VisitorProof{{}, stored->Name, stored->SecretKey};
}

void LoginServiceVisitor::SetCredentials(std::string name, std::string secretKey) {
    if (name.empty() || secretKey.empty())
        throw ArgumentException("The value cannot be null or empty.", name.empty() ? "name" : "secretKey");
    const std::optional<VisitorProof> former = TryGetCredentials();
    if (former && former->Name != name && !_preferences->Exist(FirstGuestKey))
        _preferences->SetStructure(FirstGuestKey, VisitorJson{former->Name, former->SecretKey});
    _preferences->SetStructure(VisitorKey, VisitorJson{std::move(name), std::move(secretKey)});
    _preferences->SaveToDisk();
}

void LoginServiceVisitor::ClearCredentials() {
    _preferences->Remove(VisitorKey);
    _preferences->SaveToDisk();
}

void LoginServiceVisitor::RestoreFirstGuest() {
    const auto first = _preferences->TryGet<VisitorJson>(FirstGuestKey);
    if (!first) return;
    _preferences->SetStructure(VisitorKey, *first);
    _preferences->Remove(FirstGuestKey);
    _preferences->SaveToDisk();
}

}  // namespace OvrinNet
