#pragma once

#include <algorithm>
#include <cmath>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "display/Color.h"
#include "display/Geometry.h"
#include "display/drawing/DrawList.h"
#include "display/drawing/Patch.h"
#include "display/drawing/Projection.h"
#include "platform/Signal.h"

namespace marovell {

class Container;
class Stage;
struct TouchEvent;

enum class Blend : std::uint8_t { inherited, normal, add, screen };

// What lies outside of the area is neither seen nor touched. With `softness` the picture fades over that width, half
// inside and half outside of the edges.
struct Clip {
    Rect area;
    double softness = 0;
};

// One thing on the stage: where it is, how it looks, and who its parent is. Nodes are held by shared_ptr, by their
// parent among others. Leaving the parent is not the end: a node can come back, with its listeners. dispose() is the
// end, for all that is in it too; a class that overrides onDispose() calls its base class there.
//
// A node without parent, or whose stage has no window, works just the same; it is only not drawn.
class Node : public Owner {
public:
    ~Node() override;

    const std::string& name() const { return m_name; }
    void name(std::string name) { m_name = std::move(name); }

    // Where the pivot, a point of the node's own space, is placed in the parent. The node turns and grows about it.
    double x() const { return m_x; }
    double y() const { return m_y; }
    double pivotX() const { return m_pivotX; }
    double pivotY() const { return m_pivotY; }
    void x(double x) { move(m_x, x); }
    void y(double y) { move(m_y, y); }
    void pivotX(double x) { move(m_pivotX, x); }
    void pivotY(double y) { move(m_pivotY, y); }
    void centrePivot();  // brings the pivot to the middle of what the node shows, which stays where it is

    double scaleX() const { return m_scaleX; }
    double scaleY() const { return m_scaleY; }
    double rotation() const { return m_rotation; }
    void scaleX(double scale) { move(m_scaleX, scale); }  // a negative one mirrors
    void scaleY(double scale) { move(m_scaleY, scale); }
    void rotation(double angle);  // in radians, clockwise; it is kept between -pi and pi

    // From the node's own space to its parent's. Writing it sets place, scales and rotation, and keeps the pivot.
    Matrix matrix() const {
        const Point right{m_scaleX * m_directionX.x, m_scaleX * m_directionX.y};
        const Point down{m_scaleY * m_directionY.x, m_scaleY * m_directionY.y};
        return {right.x,
                right.y,
                down.x,
                down.y,
                m_x - right.x * m_pivotX - down.x * m_pivotY,
                m_y - right.y * m_pivotX - down.y * m_pivotY};
    }
    void matrix(const Matrix& matrix);

    // The size of what is in it now, hidden children too, measured along the parent's axes. Writing it scales the node,
    // or changes the size of nodes that have one of their own.
    double width() const { return bounds().width; }
    double height() const { return bounds().height; }
    virtual void width(double width);
    virtual void height(double height);

    // These count for everything in the node: alpha and tint multiply down the tree, as does saturation (0 is grey).
    double alpha() const { return m_alpha; }
    Color tint() const { return m_tint; }
    bool visible() const { return m_visible; }
    bool touchable() const { return m_touchable; }
    void alpha(double alpha) { recolor(m_alpha, std::clamp(alpha, 0.0, 1.0)); }
    void tint(Color color) { recolor(m_tint, color); }
    void visible(bool visible);
    void touchable(bool touchable) { m_touchable = touchable; }

    // Turns the node about the x axis through its pivot, in perspective: above 0 its lower half goes back. By 30
    // degrees at most.
    double tilt() const;
    void tilt(double angle);
    Projection tilted() const;  // what that does to its own space

    Blend blend() const;
    const std::optional<Clip>& clip() const;  // in the node's own space
    double saturation() const;
    void blend(Blend blend);
    void clip(const std::optional<Clip>& clip);
    void clip(const Rect& area) { clip(Clip{area}); }
    void saturation(double saturation);

    Container* parent() const { return m_parent; }
    Stage* stage() const { return m_stage; }  // nothing as long as no ancestor is one
    bool isIn(const Node& ancestor) const;    // also when it is that node itself
    void removeFromParent();

    // What it shows, in its own space, and then in that of its parent or of any other node of the same tree.
    virtual Rect content() const = 0;
    Rect bounds() const;
    Rect bounds(const Node& space) const;

    // Between the node's own space and the stage's, or that of its uppermost ancestor.
    Point toStage(Point point) const;
    Point fromStage(Point point) const;

    // The uppermost touchable node at a point of this node's own space, which may be this one.
    Node* hitTest(Point point);

    // Told at once, also when an ancestor comes or goes.
    Signal<>& addedToStage() { return more().added; }
    Signal<>& removedFromStage() { return more().removed; }

    // Touches on this node and on all that is in it, as they begin, move and end; and what only a mouse does there: it
    // hovers, leaves, or turns its wheel.
    Signal<const TouchEvent&>& touched() { return more().touched; }
    Signal<const TouchEvent&>& pointed() { return more().pointed; }
    virtual void tellTouch(const TouchEvent& touch);  // this node alone, and its listeners

protected:
    Node() = default;
    void onDispose() override;

    // Adds what the node itself shows. It is asked again only after repaint().
    virtual void paint(std::vector<Patch>&) const {}
    void repaint();

    // Whether it is drawn for the very pixels that it covers when it stands still, as letters are: from a whole pixel
    // on, and for the scale that it is told.
    virtual bool sharp() const { return false; }
    virtual void drawFor(double) {}

    // For nodes with a size of their own: how long something must be in the node to have a length in its parent.
    static double ownLength(double length, double scale) { return scale == 0 ? length : length / std::abs(scale); }

    virtual Node* hitContent(Point point);

private:
    friend class Container;
    friend class DrawList;
    friend class Stage;

    // What few nodes have.
    struct More {
        Signal<> added, removed;
        Signal<const TouchEvent&> touched, pointed;
        std::optional<Clip> clip;
        Blend blend = Blend::inherited;
        double saturation = 1;
        double tilt = 0;
    };
    More& more();

    // Puts the corners of all that it shows into an area of another space.
    void measure(Extent& extent, const Matrix& toSpace) const;
    virtual void measureContent(Extent& extent, const Matrix& toSpace) const { extent.add(content(), toSpace); }
    Matrix matrixToTop() const;

    virtual std::span<const std::shared_ptr<Node>> parts() const { return {}; }  // what is in it, lowest first
    bool hasEffect() const { return m_more && (m_more->clip || m_more->saturation != 1 || m_more->tilt != 0); }

    void moved() {
        if (m_drawList) m_drawList->moved(m_drawItem);
    }
    void reordered();  // what is drawn, or with which effects, changed

    template <class Value>
    void move(Value& property, Value value) {
        if (property == value) return;
        property = value;
        moved();
    }

    template <class Value>
    void recolor(Value& property, Value value) {
        if (property == value) return;
        property = value;
        if (m_drawList) m_drawList->recolored(m_drawItem);
    }

    template <class Change>
    void changeEffect(Change change);

    // Joins a stage, or leaves its own with a null one, and tells whoever listens in this node and below.
    void changeStage(Stage* stage);
    void setStage(Stage* stage, std::vector<std::shared_ptr<Node>>& listening);
    void leaveDrawList();

    Point toParent(Point point) const;
    Point fromParent(Point point) const;

    Container* m_parent = nullptr;
    Stage* m_stage = nullptr;
    DrawList* m_drawList = nullptr;  // where it is drawn, and as which of its items
    std::uint32_t m_drawItem = 0;

    bool m_visible = true;
    bool m_touchable = true;
    Color m_tint = white;
    double m_alpha = 1;
    double m_x = 0, m_y = 0;
    double m_pivotX = 0, m_pivotY = 0;
    double m_scaleX = 1, m_scaleY = 1;
    Point m_directionX{1, 0}, m_directionY{0, 1};  // of the axes in the parent
    double m_rotation = 0;                         // of the x axis
    double m_skew = 0;  // how far the y axis is turned from its right angle; only a written matrix can do that
    std::string m_name;
    std::unique_ptr<More> m_more;
};

}  // namespace marovell
