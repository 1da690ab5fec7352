#include "ui/clips/ClipDocument.h"

#include <stdexcept>

namespace marovell {

namespace {

using Kind = ClipObject::Kind;

pugi::xml_node part(const pugi::xml_node& object, const char* name) {
    if (const pugi::xml_node found = object.child(name)) return found;
    throw std::runtime_error(object.attribute("type").value() + std::string(" without ") + name);
}

double number(const pugi::xml_node& node, const char* name) {
    return node.attribute(name).as_double();
}

SObjectFrameData readPose(const pugi::xml_node& node, ClipObject object) {
    Matrix matrix;
    if (const pugi::xml_node transform = node.child("transform")) {
        matrix = {number(transform, "a"), number(transform, "b"),  number(transform, "c"),
                  number(transform, "d"), number(transform, "tx"), number(transform, "ty")};
    } else if (const pugi::xml_node position = node.child("position")) {
        matrix.tx = number(position, "x");
        matrix.ty = number(position, "y");
    }
    return {object, node.child("alpha").text().as_float(1), Placement(matrix)};
}

ClipScenes readScenes(const pugi::xml_node& clip) {
    ClipScenes scenes;
    for (const pugi::xml_node scene : part(clip, "scenes").children("scene")) {
        std::vector<SClipLabel> labels;
        for (const pugi::xml_node label : scene.children("label")) {
            labels.push_back({label.attribute("name").value(), label.attribute("frame").as_int()});
        }
        const int frames = std::max(scene.attribute("numFrames").as_int(), 0);
        scenes.add(scene.attribute("name").value(), frames, std::move(labels));
    }
    return scenes;
}

Blend readBlend(const pugi::xml_node& texture) {
    const std::string_view name = texture.attribute("blend").value();
    return name == "add" ? Blend::add : name == "screen" ? Blend::screen : Blend::inherited;
}

// The list of objects, whose parts refer to each other by their index in it.
class ObjectList {
public:
    explicit ObjectList(const pugi::xml_node& objects) {
        std::uint32_t counts[3] = {};
        for (const pugi::xml_node node : objects.children("object")) {
            const Kind kind = kindOf(node.attribute("type").value());
            m_entries.push_back({node, {kind, counts[int(kind)]++}});
        }
        if (m_entries.empty() || m_entries[0].object.kind != Kind::clip) {
            throw std::runtime_error("an animation has to begin with a movie clip");
        }
    }

    struct Entry {
        pugi::xml_node node;
        ClipObject object;
        std::optional<ClipObject> holder = {};
    };
    const std::vector<Entry>& entries() const { return m_entries; }

    // What a holder's <child> refers to. Nothing can be in two places, nor in itself.
    const Entry& take(const pugi::xml_node& child, ClipObject holder) {
        const unsigned index = child.attribute("object").as_uint(unsigned(m_entries.size()));
        if (index == 0 || index >= m_entries.size()) {
            throw std::runtime_error("an animation shows what it doesn't have");
        }
        Entry& entry = m_entries[index];
        if (entry.holder.value_or(holder) != holder) throw std::runtime_error("an object is in two places");
        entry.holder = holder;
        return entry;
    }

private:
    static Kind kindOf(std::string_view type) {
        if (type == "movie clip") return Kind::clip;
        if (type == "sprite") return Kind::sprite;
        if (type == "image") return Kind::image;
        throw std::runtime_error("Unhandled object type: " + std::string(type));
    }

    std::vector<Entry> m_entries;
};

ClipDocument::Clip readClip(ObjectList& objects, const ObjectList::Entry& clip) {
    ClipDocument::Clip read{{}, readScenes(clip.node)};
    for (const pugi::xml_node frame : part(clip.node, "frames").children("frame")) {
        std::vector<SObjectFrameData> shown;
        for (const pugi::xml_node child : frame.children("child")) {
            shown.push_back(readPose(child, objects.take(child, clip.object).object));
        }
        read.frames.add(shown);
    }
    if (read.frames.totalFrames() == 0 || read.frames.totalFrames() != read.scenes.totalFrames()) {
        throw std::runtime_error("a movie clip has other frames than its scenes");
    }
    return read;
}

std::vector<SObjectFrameData> readSprite(ObjectList& objects, const ObjectList::Entry& sprite) {
    std::vector<SObjectFrameData> held;
    for (const pugi::xml_node child : part(sprite.node, "children").children("child")) {
        const ObjectList::Entry& entry = objects.take(child, sprite.object);
        held.push_back(readPose(entry.node, entry.object));
    }
    return held;
}

}  // namespace

ClipDocument::ClipDocument(const pugi::xml_node& clipData) : frameRate(number(clipData, "frameRate")) {
    ObjectList objects(clipData.child("objects"));
    for (const ObjectList::Entry& entry : objects.entries()) {
        if (entry.object.kind == Kind::clip) {
            clips.push_back(readClip(objects, entry));
            longestClip = std::max(longestClip, clips.back().scenes.list().front().lastFrame);
        } else if (entry.object.kind == Kind::sprite) {
            sprites.push_back(readSprite(objects, entry));
        } else {
            const pugi::xml_node texture = part(entry.node, "texture");
            images.push_back({texture.attribute("region").value(), readBlend(texture)});
        }
    }
    const pugi::xml_node root = objects.entries().front().node;
    name = root.attribute("name").value();
    pose = readPose(root, {Kind::clip, 0});
    if (const pugi::xml_node stated = clipData.child("size")) {
        size = {number(stated, "x"), number(stated, "y"), number(stated, "width"), number(stated, "height")};
    }
    if (clipData.attribute("mask").as_int() == 1) {
        mask = {number(clipData, "x"), number(clipData, "y"), number(clipData, "width"), number(clipData, "height")};
    }
}

}  // namespace marovell
