/*
 * Puts every given template on a stage of its own and checks and draws it at two screen heights.
 */
#include "tests/game/ui/widgets/kit/Gallery.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include "engine/application/Screen.h"
#include "tests/engine/kit/ElementPath.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {

void ShowInGallery(std::span<const TemplateRow> rows) {
    for (const TemplateRow& row : rows) {
        SCOPED_TRACE(row.AssetName);
        // Declared after the trace and so destroyed before it: errors that the stage reports at
        // its end still carry the template's name.
        Stage stage;
        GameObject& shown = stage.Show(*row.Build());
        shown.SetActive(true);
        // Half the pixels of 1080 by 1920 and by 2340: the layout is the same.
        for (const int height : {960, 1170}) {
            Screen::SetSize(540, height);
            stage.Player.Step(2);
            // Gives the layout and running animations time before places are checked and the
            // picture is taken.
            stage.Frames.Step(0.5);
            for (const RectTransform* const rect : shown.GetComponentsInChildren<RectTransform>())
                EXPECT_TRUE(rect->LocalRect().IsFinite() && rect->Position().IsFinite())
                    << PathOf(*rect->GetGameObject());
            stage.Player.SavePicture(fmt::format("gallery/{}{}", row.AssetName, height > 960 ? "-tall" : ""));
        }
    }
}

}  // namespace Havrel
