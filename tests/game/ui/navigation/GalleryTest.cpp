/*
 * Passes the templates listed by NavigationTemplates to the shared helper that shows them.
 */
#include <gtest/gtest.h>

#include "game/ui/navigation/NavigationTemplates.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

TEST(NavigationGallery, ShowsAllTemplates) { ShowInGallery(NavigationTemplates()); }

}  // namespace
}  // namespace Havrel
