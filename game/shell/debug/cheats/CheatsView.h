/*
 * Gives the owner of the cheats screen one surface over its panels: data goes in through the
 * setters, and presses come out through Events. The setters pass straight to the wired panels, so
 * Build has to run before them. Initialize leaves the tabs with nothing shown, and Show then opens
 * the first.
 */
#pragma once

#include <array>

#include "client-kit/navigation/NavigationView.h"
#include "core/errors/TypeName.h"
#include "game/shell/debug/cheats/CheatsBattlePanel.h"
#include "game/shell/debug/cheats/CheatsCharactersPanel.h"
#include "game/shell/debug/cheats/CheatsLivingWorldPanel.h"
#include "game/shell/debug/cheats/CheatsResourcePanel.h"

namespace Havrel {

/// Six panels of cheats behind their tabs.
class CheatsView final : public NavigationView {
public:
    static void Build(Builder<CheatsView>& ui);

    NotCloned<CheatEvents> Events;

    /// The numbers are the battle logger's present filters. No panel shows yet.
    void Initialize(Context& binder, int battleLoggerContextValue, int battleLoggerLogTypeValue);
    // Index 0 is the Resources tab, the first that Build adds.
    void Show() { ShowPanel(0); }

    template <std::derived_from<ResourceData> T>
    void AddResourcePanel(const std::vector<std::shared_ptr<const T>>& resourceList, bool autoPopulate) {
        // The short class name identifies the panel, so UpdateResource must be called with the
        // same one. The braces build a new list from the iterators.
        _resourcesPanel->AddPanel(ShortTypeName(typeid(T)), {resourceList.begin(), resourceList.end()},
                                  autoPopulate);
    }
    /// By the name of the resources' class.
    void UpdateResource(std::string_view resourceName, std::int64_t amount) const {
        _resourcesPanel->UpdateResource(resourceName, amount);
    }
    void SetCharacterPanel(std::span<const CharacterPortrait::Character> characterModels,
                           Ref<const ResourceModel> resources, Ref<RosterModel> roster) const {
        _charactersPanel->Initialize(characterModels, std::move(resources), std::move(roster));
    }

    void SetPvpOpponentMessage(std::string_view message) const { Pvp().SetPvpOpponentMessage(message); }
    void SetPvpTrophiesMessage(std::string_view message) const { Pvp().SetPvpTrophiesMessage(message); }
    void SetLeagueTrophiesMessage(std::string_view message) const { Pvp().SetLeagueTrophiesMessage(message); }

    Routine OnLeaveView() override;

private:
    // Must equal the number of tabs that Build adds, since it sizes the array and bounds the loop
    // in ShowPanel.
    static constexpr std::size_t PanelCount = 6;

    /// None for an index that there isn't.
    void ShowPanel(std::size_t index);
    void OnClose();
    void OnAssetsViewer() { Events.AssetsViewerButtonPressed(); }
    CheatsBattlePvpPanel& Pvp() const { return *_battlePanel->PvpPanel; }

    // In tab order. The typed fields below point at four of the same panels, for calls beyond
    // showing and hiding.
    std::array<Wired<GameObject>, PanelCount> _panels;
    Wired<CheatsResourcePanel> _resourcesPanel;
    Wired<CheatsLivingWorldPanel> _livingWorldPanel;
    Wired<CheatsCharactersPanel> _charactersPanel;
    Wired<CheatsBattlePanel> _battlePanel;
};

}  // namespace Havrel
