/*
 * Reads an animation's XML into objects that refer to each other by index, and throws when it
 * can't be played. The constructor goes over the objects twice: first each is read alone, then
 * frames and children are resolved, as they may refer to objects further down. Ownership turns
 * those references into numbers within the holder and refuses an object that two holders want.
 * Frames are checked against the scenes at the end of each movie clip.
 */
#include "ui/clips/ClipDocument.h"

#include <charconv>
#include <stdexcept>

namespace marovell {

namespace {

using Object = ClipDocument::Object;

// For elements that an object can't do without; the error names the object's type and what is
// missing.
pugi::xml_node part(const pugi::xml_node& object, const char* name) {
    if (const pugi::xml_node found = object.child(name)) return found;
    throw std::runtime_error(object.attribute("type").value() + std::string(" without ") + name);
}

// An animation has thousands of them, which as_double() reads more slowly.
double number(const pugi::xml_node& node, const char* name) {
    const std::string_view text = node.attribute(name).value();
    double number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// A transform wins over a position. Its missing numbers are read as 0, so one without "a" and "d"
// loses its scale, while a position changes only tx and ty of the default matrix.
Placement readPlace(const pugi::xml_node& node) {
    Matrix matrix;
    if (const pugi::xml_node transform = node.child("transform")) {
        matrix = {number(transform, "a"), number(transform, "b"),  number(transform, "c"),
                  number(transform, "d"), number(transform, "tx"), number(transform, "ty")};
    } else if (const pugi::xml_node position = node.child("position")) {
        matrix.tx = number(position, "x");
        matrix.ty = number(position, "y");
    }
    return Placement(matrix);
}

float readAlpha(const pugi::xml_node& node) {
    // Without the element, fully opaque.
    return node.child("alpha").text().as_float(1);
}

ClipScenes readScenes(const pugi::xml_node& clip) {
    ClipScenes scenes;
    for (const pugi::xml_node scene : part(clip, "scenes").children("scene")) {
        std::vector<SClipLabel> labels;
        for (const pugi::xml_node label : scene.children("label")) {
            labels.push_back({label.attribute("name").value(), label.attribute("frame").as_int()});
        }
        // A negative count is taken as 0.
        const int frames = std::max(scene.attribute("numFrames").as_int(), 0);
        scenes.add(scene.attribute("name").value(), frames, std::move(labels));
    }
    return scenes;
}

ClipDocument::Image readImage(const pugi::xml_node& image) {
    const pugi::xml_node texture = part(image, "texture");
    const std::string_view blend = texture.attribute("blend").value();
    // A missing or unknown blend is inherited, and not an error.
    return {texture.attribute("region").value(), blend == "add"      ? Blend::add
                                                 : blend == "screen" ? Blend::screen
                                                                     : Blend::inherited};
}

// Gives the objects of a document to each other. They refer to each other by their index in it. Nothing can be in two
// places, nor in itself.
class Ownership {
public:
    // One holder for each object, null until it is taken. Holders are compared by address, so the
    // vector mustn't grow from here on.
    explicit Ownership(std::vector<Object>& objects) : m_objects(objects), m_holders(objects.size()) {}

    // What a holder's <child> refers to, as a number among the parts of the holder.
    std::uint32_t take(const pugi::xml_node& child, Object& holder) {
        // A missing attribute becomes the size and is refused below like any index that is too
        // high. Index 0, the whole animation, can't be a part.
        const unsigned index = child.attribute("object").as_uint(unsigned(m_objects.size()));
        if (index == 0 || index >= m_objects.size()) {
            throw std::runtime_error("an animation shows what it doesn't have");
        }
        // The first mention makes it a part of this holder. Later frames may show it again, but
        // another holder may not.
        if (!m_holders[index]) {
            m_holders[index] = &holder;
            holder.parts.push_back(index);
        } else if (m_holders[index] != &holder) {
            throw std::runtime_error("an object is in two places");
        }
        // Frames that show the objects 5, 3 and 5 make the parts 5, 3 and return 0, 1, 0. These
        // are the numbers that SObjectFrameData::object holds.
        return std::uint32_t(std::ranges::find(holder.parts, index) - holder.parts.begin());
    }

private:
    std::vector<Object>& m_objects;
    std::vector<const Object*> m_holders;
};

Object readObject(const pugi::xml_node& node) {
    // Taken for a sprite until the type says otherwise, so a sprite needs no branch of its own
    // below.
    Object object{node.attribute("name").value(), readPlace(node), readAlpha(node), ClipDocument::Sprite()};
    const std::string_view type = node.attribute("type").value();
    if (type == "movie clip") {
        // The frames stay empty until readFrames(), which needs all objects to be there.
        object.kind = ClipDocument::Clip{{}, readScenes(node)};
    } else if (type == "image") {
        object.kind = readImage(node);
    } else if (type != "sprite") {
        throw std::runtime_error("Unhandled object type: " + std::string(type));
    }
    return object;
}

void readFrames(const pugi::xml_node& node, Object& object, Ownership& ownership) {
    auto& clip = std::get<ClipDocument::Clip>(object.kind);
    for (const pugi::xml_node frame : part(node, "frames").children("frame")) {
        std::vector<SObjectFrameData> shown;
        for (const pugi::xml_node child : frame.children("child")) {
            shown.push_back({ownership.take(child, object), readAlpha(child), readPlace(child)});
        }
        // A frame without children is added, too, or the later ones would move up and the total no
        // longer fit the scenes.
        clip.frames.add(shown);
    }
    if (clip.frames.total() == 0 || clip.frames.total() != clip.scenes.totalFrames()) {
        throw std::runtime_error("a movie clip has other frames than its scenes");
    }
}

}  // namespace

ClipDocument::ClipDocument(const pugi::xml_node& clipData) : frameRate(number(clipData, "frameRate")) {
    const auto nodes = clipData.child("objects").children("object");
    for (const pugi::xml_node node : nodes) objects.push_back(readObject(node));
    // Later code relies on this: the importer takes the front object as the whole animation.
    if (objects.empty() || !std::holds_alternative<Clip>(objects.front().kind)) {
        throw std::runtime_error("an animation has to begin with a movie clip");
    }
    Ownership ownership(objects);
    // Goes along with the nodes, as the first pass has made one object of each in the same order.
    auto object = objects.begin();
    for (const pugi::xml_node node : nodes) {
        if (const Clip* const clip = std::get_if<Clip>(&object->kind)) {
            readFrames(node, *object, ownership);
            // There is a first scene, since readFrames() has refused a clip without frames. Only
            // that scene counts here, not the whole clip.
            longestClip = std::max(longestClip, clip->scenes.list().front().lastFrame);
        } else if (std::holds_alternative<Sprite>(object->kind)) {
            // The returned numbers aren't needed: the order of the parts is that of the children.
            for (const pugi::xml_node child : part(node, "children").children("child")) ownership.take(child, *object);
        }
        ++object;
    }
    if (const pugi::xml_node stated = clipData.child("size")) {
        size = {number(stated, "x"), number(stated, "y"), number(stated, "width"), number(stated, "height")};
    }
    // The mask's rectangle stands on the root element itself, and is read only when "mask" is 1.
    if (clipData.attribute("mask").as_int() == 1) {
        mask = {number(clipData, "x"), number(clipData, "y"), number(clipData, "width"), number(clipData, "height")};
    }
}

}  // namespace marovell
