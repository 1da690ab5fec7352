/*
 * Replaces each cut in a picture by a copy of the board's element, together with the definitions
 * it uses. A board is parsed on its first use and indexed by id; later cuts, and questions about
 * bounds, are answered from that index. Copying takes the element, settles its looks and place,
 * drops unwanted parts and only then fetches definitions, so that nothing is fetched for what was
 * dropped. Boards themselves stay unchanged, because all the trimming happens in the copies.
 */
#include "pack/picture/Boards.h"

#include <iterator>
#include <sstream>

#include "pack/Problem.h"
#include "pack/picture/References.h"

namespace marovell::pack {

namespace {

Ids wordsOf(const std::string& text) {
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

// Removes what one of the words names, and notes the words that named something.
void leaveOut(pugi::xml_node element, const Ids& words, Ids& found) {
    for (pugi::xml_node child = element.first_child(), next; child; child = next) {
        // Taken before the child may be removed, since a removed node can't lead to its sibling.
        next = child.next_sibling();
        // Skips the '#' of a reference. Without href the default "#" leaves an empty name, which
        // is never among the words.
        const std::string_view used = child.attribute("href").as_string("#") + 1;
        const std::string_view names[] = {child.attribute("id").value(), child.attribute("class").value(), child.name(),
                                          used};
        const auto named = std::ranges::find_if(names, [&](std::string_view name) { return words.contains(name); });
        if (named == std::end(names)) {
            // Only children that stay are searched further, so a word that occurs just inside
            // something removed doesn't count as found.
            leaveOut(child, words, found);
        } else {
            // The name is a view into the child's own text, so it has to be noted before the child
            // goes.
            found.emplace(*named);
            element.remove_child(child);
        }
    }
}

// Returns how many there were.
int keepChildren(pugi::xml_node element, const std::string& ranges) {
    std::set<int> kept;
    for (const std::string& range : wordsOf(ranges)) {
        // "1-3" ends at 3. In "7" no dash is found, npos + 1 is 0, and the number is read from the
        // start again, so the range is 7 to 7.
        const int last = std::atoi(range.c_str() + (range.find('-') + 1));
        for (int i = std::atoi(range.c_str()); i <= last; ++i) kept.insert(i);
    }
    int number = 0;
    for (pugi::xml_node child = element.first_child(), next; child; child = next) {
        next = child.next_sibling();
        // Numbers start at 1 and count removed children too, so they mean places on the board.
        if (!kept.contains(++number)) element.remove_child(child);
    }
    return number;
}

// Joins the transforms of all ancestors, outermost first, as SVG applies them. The element's own
// isn't among them: the copy still carries it.
std::string transformsAround(const pugi::xml_node& element) {
    const pugi::xml_node parent = element.parent();
    return parent ? transformsAround(parent) + " " + parent.attribute("transform").value() : "";
}

// Boards say once, on a group around all that they show, how letters and the ends of lines look. That also holds for
// their definitions.
void inheritLooks(const pugi::xml_node& element, pugi::xml_node target) {
    for (const std::string look : {"font-family", "font-weight", "text-anchor", "stroke-linejoin", "stroke-linecap"}) {
        // On the ancestor axis [1] is the nearest, so an inner group wins over an outer one.
        pugi::xml_node giver = element.select_node(("ancestor::*[@" + look + "][1]").c_str()).node();
        if (!giver && element.select_node("ancestor::defs")) giver = element.select_node("/svg/g[@font-family]").node();
        const pugi::xml_attribute given = giver.attribute(look.c_str());
        if (given && !target.attribute(look.c_str())) target.append_copy(given);
    }
}

}  // namespace

void Boards::fillIn(pugi::xml_node picture, const std::string& name) {
    int count = 0;
    for (const pugi::xpath_node found : picture.select_nodes(".//cut")) {
        const pugi::xml_node cut = found.node();
        const pugi::xml_node group = cut.parent().insert_child_before("g", cut);
        copy(cut, group, name);
        // Each cut gets its own prefix, "cut1-", "cut2-" and so on, so two cuts of one board can
        // stand in a picture without sharing ids.
        prefixIds(group, "cut" + std::to_string(++count) + "-");
        cut.parent().remove_child(cut);
    }
}

std::string Boards::boundsOf(const pugi::xml_node& cut, const std::string& name) {
    const pugi::xml_node element = elementOf(cut, name);
    // With only some children, or with the place on the board, the element's stated box no longer
    // fits what is taken.
    if (cut.attribute("children") || cut.attribute("placed").as_bool()) return "";
    return element.attribute(cut.attribute("id") ? "data-box" : "viewBox").value();
}

void Boards::copy(const pugi::xml_node& cut, pugi::xml_node target, const std::string& name) {
    const Board& board = boardOf(cut, name);
    const pugi::xml_node element = elementOf(cut, name);
    pugi::xml_node taken = target.append_copy(element);
    taken.remove_attribute("display");
    if (!cut.attribute("id")) {
        // A whole board becomes a plain group. Its definitions go, and those in use are fetched
        // again below.
        taken.set_name("g");
        taken.remove_child("defs");
    } else if (const pugi::xml_node style = board.document.select_node("//style").node()) {
        target.append_copy(style);
    }
    inheritLooks(element, target);
    if (cut.attribute("placed").as_bool()) {
        // Starts with a transform that changes nothing, so the list isn't empty when no ancestor
        // has one.
        target.append_attribute("transform") = ("scale(1)" + transformsAround(element)).c_str();
    } else {
        for (const char* attribute : {"transform", "opacity"}) taken.remove_attribute(attribute);
    }
    if (const std::string children = cut.attribute("children").value(); !children.empty()) {
        const std::size_t end = children.find(" of ");
        // Runs before anything is left out, so the numbers fit the board. "1-3 7 of 12" keeps four
        // children and expects to have counted 12; without " of " it is an error.
        const std::string count = std::to_string(keepChildren(taken, children.substr(0, end)));
        if (end == std::string::npos || children.substr(end + 4) != count) {
            throw Problem(name, "cuts the children " + children + ", but there are " + count);
        }
    }

    const Ids unwanted = wordsOf(cut.attribute("without").value() + std::string(" live"));
    // Counted as found from the start, because a board without live texts is no mistake.
    Ids found{"live"};
    leaveOut(taken, unwanted, found);
    pugi::xml_node definitions = target.prepend_child("defs");
    addWhatIsUsed(target, [&](const std::string& id) {
        const auto used = board.elements.find(id);
        if (used == board.elements.end()) throw Problem(name, "its board uses #" + id + " and doesn't have it");
        const pugi::xml_node added = definitions.append_copy(used->second);
        leaveOut(added, unwanted, found);
        return added;
    });
    // Checked last, as a word may name something that only the definitions contain.
    for (const std::string& word : unwanted) {
        if (!found.contains(word)) throw Problem(name, "leaves out \"" + word + "\", which isn't in what it cuts");
    }
}

const Boards::Board& Boards::boardOf(const pugi::xml_node& cut, const std::string& name) {
    const std::string file = cut.attribute("board").value() + std::string(".svg");
    // Held while reading too, so two threads don't parse the same board. The reference stays good
    // after the lock is released, since a map doesn't move its entries when others are added.
    const std::lock_guard lock(m_mutex);
    if (const auto read = m_boards.find(file); read != m_boards.end()) return read->second;
    if (!exists(m_folder / file)) throw Problem(name, "cuts from boards/" + file + ", which is missing");
    // Parsed before the entry is made, so a board that can't be parsed leaves no empty one behind.
    pugi::xml_document document = parseXml(readFile(m_folder / file), "boards/" + file);
    Board& board = m_boards[file];
    board.document = std::move(document);
    forEachElement(board.document.document_element(), [&](pugi::xml_node element) {
        if (const pugi::xml_attribute id = element.attribute("id")) board.elements.emplace(id.value(), element);
    });
    return board;
}

pugi::xml_node Boards::elementOf(const pugi::xml_node& cut, const std::string& name) {
    const Board& board = boardOf(cut, name);
    if (!cut.attribute("id")) return board.document.document_element();
    const std::string id = cut.attribute("id").value();
    const auto element = board.elements.find(id);
    if (element == board.elements.end())
        throw Problem(name, "cuts #" + id + ", which the board " + cut.attribute("board").value() + " doesn't have");
    return element->second;
}

}  // namespace marovell::pack
