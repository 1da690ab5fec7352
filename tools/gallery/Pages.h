#pragma once

#include <memory>

#include "tools/gallery/Gallery.h"

namespace marovell::gallery {

// What the engine and the toolkit can do, a page for each of their parts. A page fills the stage below its title.
std::shared_ptr<Container> nodesPage();
std::shared_ptr<Container> effectsPage();
std::shared_ptr<Container> textPage();
std::shared_ptr<Container> letteringPage();
std::shared_ptr<Container> languagesPage();
std::shared_ptr<Container> dialogsPage();
std::shared_ptr<Container> motionPage();
std::shared_ptr<Container> touchPage();
std::shared_ptr<Container> popupsPage();
std::shared_ptr<Container> listsPage();
std::shared_ptr<Container> controlsPage();
std::shared_ptr<Container> moneyPage();

std::vector<Page> tablePages();   // the animations of a table, each on a page
std::vector<Page> seasonPages();  // what the store shows in seasons, which never begin in the game

}  // namespace marovell::gallery
