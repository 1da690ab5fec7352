/*
 * Turns templates into plain XML. writeOut walks the children of a source node, and writeNode
 * copies each with its braces filled or hands it to repeat or insert, which come back to writeOut
 * for their content. Parts are parsed when first needed and kept in m_read. The free functions
 * read files and parse and write XML.
 */
#include "pack/source/Template.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "pack/Problem.h"

namespace marovell::pack {

std::string readFile(const Path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw Problem(file.string(), "can't be read");
    std::ostringstream text;
    text << stream.rdbuf();
    return std::move(text).str();
}

pugi::xml_document parseXml(const std::string& text, const std::string& name) {
    pugi::xml_document document;
    // The added flag keeps a text of blanks alone where it is the only child of its element; the
    // indentation between elements is still dropped.
    const auto result =
        document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!result) {
        const auto line = 1 + std::count(text.begin(), text.begin() + result.offset, '\n');
        throw Problem(name + ":" + std::to_string(line), result.description());
    }
    return document;
}

void set(pugi::xml_node node, const char* name, double number) {
    node.append_attribute(name) = numberText(number).c_str();
}

std::string writeXml(const pugi::xml_document& document, bool isIndented) {
    std::ostringstream text;
    document.save(text, " ", isIndented ? pugi::format_indent : pugi::format_raw);
    return std::move(text).str();
}

void Templates::writeOut(const pugi::xml_node& source, pugi::xml_node target, const Values& values,
                         const std::string& name) {
    for (const pugi::xml_node child : source) writeNode(child, target, values, name);
}

void Templates::writeNode(const pugi::xml_node& source, pugi::xml_node& target, const Values& values,
                          const std::string& name) try {
    const std::string_view tag = source.name();
    if (tag == "repeat") return repeat(source, target, values, name);
    if (tag == "insert") return insert(source, target, values, name);
    if (tag == "style") {  // its braces are its own
        target.append_copy(source);
        return;
    }
    pugi::xml_node copy = target.append_child(source.type());
    if (!tag.empty()) copy.set_name(source.name());
    if (*source.value()) copy.set_value(fill(source.value(), values).c_str());
    for (const pugi::xml_attribute attribute : source.attributes()) {
        copy.append_attribute(attribute.name()) = fill(attribute.value(), values).c_str();
    }
    writeOut(source, copy, values, name);
} catch (const Problem&) {
    // A problem from deeper down already names its place, so the elements around it don't wrap it
    // again.
    throw;
} catch (const std::exception& error) {
    throw Problem(name, "<" + std::string(source.name()) + "> " + error.what());
}

// Works on its own copy of the values, so the variable is gone after the repeat. From 0 to 1 with
// step 0.25 writes the content five times; with "to" below "from" it writes nothing.
void Templates::repeat(const pugi::xml_node& source, pugi::xml_node& target, Values values, const std::string& name) {
    const auto number = [&](const char* key) { return std::stod(fill(source.attribute(key).as_string("1"), values)); };
    const std::string variable = source.attribute("for").as_string("i");
    const double to = number("to"), step = number("step");
    if (step <= 0) throw std::runtime_error("never ends");
    for (double i = number("from"); i <= to; i += step) {
        values[variable] = numberText(i);
        writeOut(source, target, values, name);
    }
}

void Templates::insert(const pugi::xml_node& source, pugi::xml_node& target, const Values& values,
                       const std::string& name) {
    const std::string file = fill(source.attribute("part").value(), values);
    // Each nested part adds a "(" to the name, which serves as the count of depth that stops a
    // part inserting itself.
    if (std::count(name.begin(), name.end(), '(') > 20) throw std::runtime_error("the part " + file + " holds itself");
    const pugi::xml_node root = part(file).document_element();
    Values inner;
    // The defaults come first, so that the given values can replace them and unknown names stand
    // out. The part sees none of the caller's other values.
    for (const pugi::xml_attribute attribute : root.attributes()) inner[attribute.name()] = attribute.value();
    for (const pugi::xml_attribute attribute : source.attributes()) {
        if (std::string_view(attribute.name()) == "part") continue;
        if (!inner.contains(attribute.name())) {
            throw std::runtime_error("the part " + file + " has no value \"" + attribute.name() + "\"");
        }
        inner[attribute.name()] = fill(attribute.value(), values);
    }
    writeOut(root, target, inner, name + " (part " + file + ")");
}

const pugi::xml_document& Templates::part(const std::string& part) {
    const std::lock_guard lock(m_mutex);
    const auto found = m_read.find(part);
    if (found != m_read.end()) return found->second;
    const std::string name = "parts/" + part + ".xml";
    // The right side runs first, so a part that can't be read leaves no empty entry. A map doesn't
    // move its elements, so the reference stays good while nested parts are added.
    return m_read[part] = parseXml(readFile(m_parts / (part + ".xml")), name);
}

}  // namespace marovell::pack
