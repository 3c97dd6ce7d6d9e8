// A caption shows while its node is in the spotlight, over the other nodes on the side where there is more room.

#include "diagrams/data/items.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/linear/diagram_layout_base.h"

namespace rillex::diagrams {

// Sizes a caption by the free room beside its node and puts it there. captionSizeOf() and
// positionHighlightTextField() both measure that room in pitches from captionPitch(). The latter
// also aligns the text towards its node, and alignCaption() later reads this alignment to learn
// the side, so it must run afterwards. Rooms are differences of doubles, hence the tolerance for
// "none".
static bool isNone(double room)
{
    return std::abs(room) < 1e-6;
}

// From one node to the next, as captions reckon it.
double DiagramLayoutBase::captionPitch(bool isWholeShare) const
{
    const double wholeShare = divided(_band.main, _nodeCount);
    if (isWholeShare && !_isOverlapping)
        return wholeShare;
    // Each node gives up its part of the overlap: areas of 240 with 120 overlap among 3 nodes make
    // a pitch of 200. An overlapping row uses the band's share instead, since its nodes may cover
    // less than the band.
    const double pitch = _nodeArea.main - divided(_overlapPercentage, _nodeCount);
    return _axes.isHorizontal() ? roundHalfUp((_isOverlapping ? wholeShare : pitch) * 100) / 100 : pitch;
}

QSizeF DiagramLayoutBase::captionSizeOf(int node) const
{
    if (_nodeCount == 1)
        return { nodeAreaWidth(), 0.1 * (_settings.isImagePlaceHolder ? _oneNodeHeight : _settings.graphicHeight) };

    const double pitch = captionPitch(_settings.isAnimateElement || (_axes.isHorizontal() && _nodeCount == 2));
    const double after = _band.main - pitch * (node + 1);
    // In a band of 800 with a pitch of 200, node 0 has 600 after it and gets 540; node 2 has only
    // 200 after it, so it uses the 400 before it and gets 360. If no room is left, half a pitch
    // less the padding stands in.
    const double room = after < _band.main / 2 ? pitch * node : after;
    double length = (isNone(room) ? pitch / 2 - _textPadding : room * 0.9) - divided(_overlapPercentage, _nodeCount);
    if (_isGraded || (_axes.isVertical() && _settings.isListCategory))
        length *= 0.9;
    return _axes.size({ length, _nodeArea.cross / (_axes.isHorizontal() || _settings.isImagePlaceHolder ? 1 : 2) });
}

void DiagramLayoutBase::positionHighlightTextField(const LayoutItem& item) const
{
    TextElement& caption = item.text();
    const bool isFree = isFreeType(_settings.diagramType);
    // Here the item's own coordinates count, and only a free diagram adds its origin.
    if (isFree || !_hasAxis) {
        moveTo(caption, QPointF(measureOf(item.xml, PROP_X), measureOf(item.xml, PROP_Y)) + (isFree ? freeOrigin() : QPointF()));
        return;
    }

    const double pitch = captionPitch(_settings.isAnimateElement);
    const double nodeEnd = pitch * (positionOf(item.node) + 1);
    const double after = _band.main - nodeEnd;
    // Rounding lets the middle node of an odd number be recognised despite fractions. Its sides
    // are equal, and its caption goes after it.
    const bool isMiddle = !isNone(after) && roundHalfUp(after) == roundHalfUp((_band.main - pitch) / 2);
    const bool followsNode = isMiddle || after >= _band.main / 2;
    const double room = isMiddle || isNone(after) ? nodeEnd - pitch : after;
    // With 3 nodes, a pitch of 200 and no overlap, captions start at 220, 410 and 20. The
    // twentieth of the room left free matches the nine tenths that the size uses.
    const double main = followsNode ? (isMiddle ? _band.main - room : nodeEnd) + room * 0.05 + _numOverlap / 2 : (room - _numOverlap) * 0.05;

    QString hAlign = CENTER;
    QString vAlign = TOP;
    if (_axes.isHorizontal() && _nodeCount == 1) {
        caption.move((_band.main - caption.width()) / 2 + imageOffset().main, nodeAreaHeight());
    } else if (_axes.isHorizontal()) {
        caption.move(main + imageOffset().main, imageOffset().cross);
        hAlign = followsNode ? LEFT : RIGHT;
        vAlign = u"middle"_s;
    } else {
        const bool isBesideImage = _settings.isImagePlaceHolder && (_imageAt == ImageAt::CrossStart || _imageAt == ImageAt::CrossEnd);
        const double left = isBesideImage && _imageAt == ImageAt::CrossStart ? imageOffset().cross : (_band.cross - caption.width()) / 2;
        caption.move(left, _nodeCount == 1 ? nodeAreaHeight() : main);
        hAlign = isBesideImage ? LEFT : CENTER;
        vAlign = followsNode || _nodeCount == 1 ? TOP : BOTTOM;
    }
    if (TextHolder* text = as<TextHolder>(&caption))
        text->align(hAlign, vAlign);
}

void DiagramLayoutBase::alignCaption(const Lane& lane, TextElement& caption) const
{
    if (_axes.isVertical())
        caption.setY(caption.y() + lane.start + bandCentring());
    // Only graded nodes change their length and place enough to need a new side position; a lone
    // one in a row keeps its caption below it.
    if (_isGraded && (_axes.isVertical() || _nodeCount > 1))
        putCaptionBeside(lane, caption);
}

// Its alignment tells on which side the first pass has put it.
void DiagramLayoutBase::putCaptionBeside(const Lane& lane, TextElement& caption) const
{
    const double length = _axes.extentOf(caption).main;
    const double alignment = _axes.alignmentOf(caption).main;
    // Any alignment other than 0 or 1 leaves the caption where it is. After a node that ends at
    // 300, with a gap of 40, it starts at 340, or at 320 if it would otherwise pass the band's
    // end.
    if (alignment == 0) {
        const double after = lane.start + lane.length + _numAscDesGap;
        _axes.setMain(caption, after + length > _band.main ? after - _numAscDesGap / 2 : after);
    } else if (alignment == 1) {
        const double before = lane.start - _numAscDesGap - length;
        _axes.setMain(caption, before >= 0 ? before : _axes.isHorizontal() ? _numAscDesGap / 2 : 0);
    }
}

} // namespace rillex::diagrams
