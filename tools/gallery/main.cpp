/*
 * Starts the gallery with the pages for the display and the toolkit, followed by those for tables
 * and seasons. The Viewer calls the function below after it has made a world.
 */
#include "tools/gallery/Pages.h"
#include "tools/gallery/WholePack.h"

using namespace marovell::gallery;

int main(int count, char** arguments) {
    const Viewer viewer{
        "gallery [PAGE ...]                     shows what the display and the screens' toolkit can do\n"
        "gallery --pictures FOLDER [PAGE ...]   writes its pages as PNG files",
        [](marovell::TestWorld& world) {
            // Stands first, so that the resources are there before a page is asked for or made.
            loadWholePack(world);
            std::vector<Page> pages{
                {"nodes", nodesPage},         {"effects", effectsPage},     {"text", textPage},
                {"lettering", letteringPage}, {"languages", languagesPage}, {"dialogs", dialogsPage},
                {"motion", motionPage},       {"touch", touchPage},         {"popups", popupsPage},
                {"lists", listsPage},         {"controls", controlsPage},   {"money", moneyPage},
            };
            std::ranges::move(tablePages(), std::back_inserter(pages));
            std::ranges::move(seasonPages(), std::back_inserter(pages));
            return pages;
        },
        makePackWorld};
    return viewer.run(count, arguments);
}
