/*
 * Turns a clip's source XML into a clipData document. make sets up the root and the list of
 * objects, then addClip walks the source through show, which adds objects for pictures and inner
 * clips and works out their poses frame by frame. Objects lie in one flat list and refer to each
 * other by index, so the order of the addObject calls fixes their numbers. m_document, m_count and
 * m_longestInside gather over the whole run, so a maker serves for a single call of make.
 */
#include "pack/clip/ClipMaker.h"

#include <stdexcept>

namespace marovell::pack {

namespace {

// Writes the shortest form that holds the pose: a full transform only when the matrix does more
// than move, a position when it only moves, and nothing for an identity. Alpha is left out at 1.
void writePose(pugi::xml_node node, const Track::Pose& pose) {
    const Matrix& m = pose.matrix;
    const bool isMoved = m.tx != 0 || m.ty != 0;
    if (Matrix{.tx = m.tx, .ty = m.ty} != m) {
        pugi::xml_node transform = node.append_child("transform");
        for (const auto& [name, part] : {std::pair("a", m.a), {"b", m.b}, {"c", m.c}, {"d", m.d}}) {
            set(transform, name, part);
        }
        set(transform, "tx", m.tx);
        set(transform, "ty", m.ty);
    } else if (isMoved) {
        pugi::xml_node position = node.append_child("position");
        set(position, "x", m.tx);
        set(position, "y", m.ty);
    }
    if (pose.alpha < 1) node.append_child("alpha").text() = numberText(pose.alpha).c_str();
}

// A missing or unreadable attribute reads as 0 and so raises the error too; callers can rely on at
// least 1.
int framesOf(const pugi::xml_node& clip) {
    const int frames = clip.attribute("frames").as_int();
    if (frames < 1) throw std::runtime_error("a clip needs frames");
    return frames;
}

}  // namespace

std::string ClipMaker::make(const pugi::xml_node& clip) {
    m_document.append_child(pugi::node_declaration).append_attribute("version") = "1.0";
    m_document.first_child().append_attribute("encoding") = "utf-8";
    pugi::xml_node root = m_document.append_child("clipData");
    root.append_attribute("version") = "1.4";
    root.append_attribute("frameRate") = clip.attribute("rate").as_string("40");
    if (clip.attribute("width")) {
        pugi::xml_node size = root.append_child("size");
        set(size, "x", clip.attribute("left").as_double());
        set(size, "y", clip.attribute("top").as_double());
        for (const char* side : {"width", "height"}) set(size, side, clip.attribute(side).as_double());
    }
    // Has to be set before the first addObject, which appends to it.
    m_objects = root.append_child("objects");

    // Object 0 is a wrapper with a single frame that shows the real clip, object 1. The empty
    // source node gives it one unnamed scene.
    pugi::xml_node top;
    addObject("movie clip", top);
    const int content = addClip(clip);
    writeFrames(top, {{{content, {}}}});
    writeScenes({}, top, 1);

    constexpr int margin = 5;  // a clip that is shorter by more than this never ends the whole
    // With 40 frames in all, an inner clip of 34 passes and one of 35 raises the error. The test
    // for 0 keeps a very short clip with nothing running inside from failing, since 3 - 5 is below
    // 0.
    const bool endsTheWhole = m_longestInside > 0 && m_longestInside >= framesOf(clip) - margin;
    if (endsTheWhole && !clip.attribute("loop").as_bool()) {
        throw std::runtime_error("a clip inside is too long: its end would count as the end of all");
    }
    return writeXml(m_document, false);
}

int ClipMaker::addObject(const char* type, pugi::xml_node& object) {
    object = m_objects.append_child("object");
    object.append_attribute("name") = nameOf(m_count).c_str();
    object.append_attribute("type") = type;
    return m_count++;
}

// The index counts from 0, so object 0 of the clip "glow" is called glow_102 and object 1
// glow_103.
std::string ClipMaker::nameOf(int object) const {
    constexpr int first = 102;
    return m_id + "_" + std::to_string(first + object);
}

// The object is added before its content, so a clip has a lower index than what it holds. The
// content starts with no tracks around it: the clip's own movement belongs to the frames of its
// parent, where show applies it.
int ClipMaker::addClip(const pugi::xml_node& clip) {
    pugi::xml_node object;
    const int index = addObject("movie clip", object);
    Frames frames{std::size_t(framesOf(clip))};
    show(clip, {}, frames);
    writeFrames(object, frames);
    writeScenes(clip, object, int(frames.size()));
    return index;
}

// Adds two objects, a sprite and the image it holds, and returns the sprite's index. The image is
// shifted so that the pivot falls on the sprite's origin: a region 200 wide with the default pivot
// of 0.5 gets tx = -100. Rotation and scale of the sprite then work around that point.
int ClipMaker::addPicture(const pugi::xml_node& picture) {
    const std::string region = picture.attribute("region").value();
    const Size* const size = m_regions.find(region);
    if (!size) throw std::runtime_error("shows " + region + ", which no atlas has");

    pugi::xml_node sprite, image;
    const int index = addObject("sprite", sprite);
    const int imageIndex = addObject("image", image);
    sprite.append_child("children").append_child("child").append_attribute("object") = imageIndex;
    const double middle = 0.5;
    writePose(image, {{.tx = -size->width * picture.attribute("pivotX").as_double(middle),
                       .ty = -size->height * picture.attribute("pivotY").as_double(middle)}});
    pugi::xml_node texture = image.append_child("texture");
    texture.append_attribute("atlas") = "0";
    texture.append_attribute("region") = region.c_str();
    texture.append_attribute("blend") = picture.attribute("blend").as_string("null");
    return index;
}

// Fills frames with what the content shows. A group makes no object: its track joins those around
// it and its children land in the same frames, in source order.
void ClipMaker::show(const pugi::xml_node& content, const Tracks& around, Frames& frames) {
    for (const pugi::xml_node node : content.children()) {
        const std::string_view kind = node.name();
        // Text nodes have an empty name. Keys are read by Track and scenes by writeScenes.
        if (kind.empty() || kind == "key" || kind == "scene") continue;
        Tracks tracks = around;
        tracks.emplace_back(node);
        int object = 0;
        if (kind == "group") {
            show(node, tracks, frames);
            continue;
        } else if (kind == "picture") {
            object = addPicture(node);
        } else if (kind == "clip") {
            object = addClip(node);
            // Clips at any depth count here, as addClip comes back to this line for them. One of a
            // single frame doesn't run, so it is left out.
            if (framesOf(node) > 1) m_longestInside = std::max(m_longestInside, framesOf(node));
        } else {
            throw std::runtime_error("<" + std::string(kind) + "> is unknown");
        }
        for (std::size_t i = 0; i < frames.size(); ++i) {
            Track::Pose pose;
            // Goes from the outermost group to the node itself, since the order of matrix products
            // matters. Alphas multiply: 0.5 in a group of 0.5 gives 0.25. Tracks count frames from
            // 1.
            for (const Track& track : tracks) {
                const Track::Pose own = track.at(int(i) + 1);
                pose = {pose.matrix * own.matrix, pose.alpha * own.alpha};
            }
            constexpr double invisible = 1.0 / 512;
            // A child that can't be seen is left out of the frame, be it too faint or flattened by
            // a scale of 0, which has no inverse.
            if (pose.alpha > invisible && pose.matrix.inverse()) frames[i].push_back({object, pose});
        }
    }
}

void ClipMaker::writeFrames(pugi::xml_node clip, const Frames& frames) const {
    pugi::xml_node list = clip.append_child("frames");
    // A frame without children is still written, so that the list stays as long as the clip.
    for (const std::vector<Child>& children : frames) {
        pugi::xml_node frame = list.append_child("frame");
        for (const Child& child : children) {
            pugi::xml_node entry = frame.append_child("child");
            entry.append_attribute("object") = child.object;
            entry.append_attribute("name") = nameOf(child.object).c_str();
            writePose(entry, child.pose);
        }
    }
}

// Copies the scenes, whose lengths must add up to that of the clip: 25 and 15 fit 40 frames, 25
// and 10 raise an error. Label frames count from 1 within their own scene.
void ClipMaker::writeScenes(const pugi::xml_node& source, pugi::xml_node clip, int frames) {
    pugi::xml_node scenes = clip.append_child("scenes");
    int sum = 0;
    for (const pugi::xml_node scene : source.children("scene")) {
        pugi::xml_node copy = scenes.append_child("scene");
        copy.append_attribute("name") = scene.attribute("name").value();
        copy.append_attribute("numFrames") = framesOf(scene);
        for (const pugi::xml_node label : scene.children("label")) {
            const int frame = label.attribute("frame").as_int();
            if (frame < 1 || frame > framesOf(scene)) throw std::runtime_error("a label lies outside its scene");
            copy.append_copy(label);
        }
        sum += framesOf(scene);
    }
    // framesOf never returns less than 1, so a sum of 0 means that the source has no scenes.
    if (sum == 0) {
        pugi::xml_node whole = scenes.append_child("scene");
        whole.append_attribute("name") = "";
        whole.append_attribute("numFrames") = frames;
    } else if (sum != frames) {
        throw std::runtime_error("has " + std::to_string(frames) + " frames, but its scenes " + std::to_string(sum));
    }
}

}  // namespace marovell::pack
