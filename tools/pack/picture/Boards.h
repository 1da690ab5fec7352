#pragma once

#include <map>
#include <mutex>

#include "pack/source/Template.h"

namespace marovell::pack {

// The drawings of whole screens in boards/, out of which pictures are cut. In any picture
//
//   <cut board="home" id="level"/>
//
// stands for that element of boards/home.svg, in its own coordinates, with all that it uses; without `id` for the whole
// board. What has the class `live` is left out: those are texts that the game writes.
//
//   without="text experience"   leaves out more: elements of these ids, classes or tags, and uses of these ids
//   children="1-3 7 of 12"      takes only these of its children; a board that has more or fewer by now is an error,
//                               since a number may have come to mean another child
//   placed="true"               keeps the place, size and opacity that it has on the board
class Boards {
public:
    explicit Boards(Path folder) : m_folder(std::move(folder)) {}

    // Replaces each <cut> in the picture by what it stands for. `name` is the file that problems are told of.
    void fillIn(pugi::xml_node picture, const std::string& name);

    // The bounds that the board gives for what a <cut> takes, "x y width height"; empty when it gives none.
    std::string boundsOf(const pugi::xml_node& cut, const std::string& name);

private:
    struct Board {
        pugi::xml_document document;
        std::map<std::string, pugi::xml_node, std::less<>> elements;
    };

    const Board& boardOf(const pugi::xml_node& cut, const std::string& name);
    pugi::xml_node elementOf(const pugi::xml_node& cut, const std::string& name);
    void copy(const pugi::xml_node& cut, pugi::xml_node target, const std::string& name);

    const Path m_folder;
    std::mutex m_mutex;
    std::map<std::string, Board> m_boards;
};

}  // namespace marovell::pack
