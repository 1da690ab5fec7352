#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <pugixml.hpp>

#include "pack/source/Expression.h"

namespace marovell::pack {

using Path = std::filesystem::path;

std::string readFile(const Path& file);

// Reads XML. Raises a problem that tells the line when it is none.
pugi::xml_document parseXml(const std::string& text, const std::string& name);

std::string writeXml(const pugi::xml_document& document, bool isIndented = true);

// Adds an attribute that holds a number.
void set(pugi::xml_node node, const char* name, double number);

// Writes sources out in full: pictures, clips and layouts are all XML in which
//   {name}                                      in an attribute or a text is filled in, see Expression.h,
//   <insert part="button" colour="red"/>        stands for what is in parts/button.xml, with these values,
//   <repeat for="seat" from="1" to="5"> ...     stands for its content that many times.
// A part names its values, and what they are when nobody gives them, in the attributes of its root.
class Templates {
public:
    explicit Templates(Path parts) : m_parts(std::move(parts)) {}

    // Adds the children of `source`, written out, to `target`. `name` is the file that problems are told of.
    void writeOut(const pugi::xml_node& source, pugi::xml_node target, const Values& values, const std::string& name);

private:
    void writeNode(const pugi::xml_node& source, pugi::xml_node& target, const Values& values, const std::string& name);
    void repeat(const pugi::xml_node& source, pugi::xml_node& target, Values values, const std::string& name);
    void insert(const pugi::xml_node& source, pugi::xml_node& target, const Values& values, const std::string& name);
    const pugi::xml_document& part(const std::string& part);

    Path m_parts;
    std::mutex m_mutex;
    std::map<std::string, pugi::xml_document> m_read;
};

}  // namespace marovell::pack
