/*
 * Lists the campaign's views for the code that builds views from templates: each row ties a bundle
 * and a template name to the Built function for the view's class. The rows are constant, and
 * callers get a view of them, not a copy.
 */
#include "game/features/campaign/CampaignTemplates.h"

#include "game/features/campaign/locations/LocationSelectorView.h"
#include "game/features/campaign/missions/CampaignDetailedMissionNodePopupView.h"
#include "game/features/campaign/missions/CampaignView.h"
#include "game/features/campaign/notices/ReputationMissionPopupView.h"
#include "game/features/campaign/notices/VillainCampaignPopupView.h"
#include "game/features/campaign/overlay/LivingWorldView.h"
#include "game/features/campaign/scanner/ChoiceNodeView.h"
#include "game/features/campaign/scanner/ScannerView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> CampaignTemplates() {
    constexpr std::string_view Bundle = "views/livingworld";
    // Static because the returned span points into this array, which must outlive the call. The
    // span takes its length from the array, so a further view needs only a further row.
    static constexpr TemplateRow rows[] = {
        {Bundle, "LivingWorldView", Built<LivingWorldView>},
        {Bundle, "CampaignView", Built<CampaignView>},
        {Bundle, "CampaignDetailedMissionNodePopupView", Built<CampaignDetailedMissionNodePopupView>},
        {Bundle, "ScannerView", Built<ScannerView>},
        {Bundle, "ChoiceNodeView", Built<ChoiceNodeView>},
        {Bundle, "LocationSelectorView", Built<LocationSelectorView>},
        {Bundle, "ReputationMissionPopupView", Built<ReputationMissionPopupView>},
        {Bundle, "VillainCampaignPopupView", Built<VillainCampaignPopupView>},
    };
    return rows;
}

}  // namespace Havrel
