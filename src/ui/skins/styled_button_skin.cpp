/*
 * Turns the style entry of a button into a layout and a background. layoutContents() measures the
 * parts into one Contents, hands it to one of three layoutElements functions, which only compute,
 * and moves the parts to the Places it gets back. A width that differs from the given one goes to
 * the host, so the content can drive the button's size. drawBackground() sets the alpha and the
 * pointer area before drawState() paints. The paddings come from the entry, the corner radius from
 * the host's own style.
 */
#include "ui/skins/styled_button_skin.h"

#include "runtime/component/skinnable_component.h"
#include "runtime/component/styled_text.h"
#include "ui/controls/styled_button.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::ui {

static constexpr double disabledAlpha = 0.5;

std::optional<CornerRadii> cornersInBar(const QString& place, double radius)
{
    // Without a positive radius the place doesn't matter, and even an unknown one gets an answer.
    // NaN fails the comparison and ends here too.
    if (!(radius > 0) || place == u"middle"_s)
        return CornerRadii::all(radius);
    if (place == u"first"_s)
        return CornerRadii { .topLeft = radius, .bottomLeft = radius };
    if (place == u"last"_s)
        return CornerRadii { .topRight = radius, .bottomRight = radius };
    return {};
}

// --- What the skin reads

const ButtonLooks* StyledButtonSkin::looks() const
{
    return hostAs<ButtonLooks>();
}

QString StyledButtonSkin::styleName() const
{
    return host() ? host()->styleName() : QString();
}

Ref<Record> StyledButtonSkin::entry() const
{
    return VXStyleUtils::getButtonStyle(styleName());
}

Ref<Record> StyledButtonSkin::state(const Record& entry) const
{
    static const QHash<QString, QString> records {
        { u"up"_s, u"normalState"_s },
        { u"over"_s, u"hoverState"_s },
        { u"down"_s, u"downState"_s },
        { u"disabled"_s, u"normalState"_s },
        { u"upAndSelected"_s, u"selectedNormalState"_s },
        { u"overAndSelected"_s, u"selectedHoverState"_s },
        { u"downAndSelected"_s, u"selectedDownState"_s },
        { u"disabledAndSelected"_s, u"selectedNormalState"_s },
    };
    Record* found = entry.get(records.value(currentState())).as<Record>();
    // An empty record spares callers a null check, and lets number() answer with its fallback.
    return found ? Ref<Record>(found) : make<Record>();
}

double StyledButtonSkin::number(const Record& state, const QString& key, double missing)
{
    const double value = state.get(key).toNumber();
    return std::isnan(value) ? missing : value;
}

double StyledButtonSkin::cornerRadius() const
{
    const double radius = host() ? host()->style(u"cornerRadius"_s).toNumber() : 0;
    return radius > 0 ? radius : 0;
}

// --- Layout

void StyledButtonSkin::createChildren()
{
    ButtonSkin::createChildren();
    if (looks() && looks()->secondaryIcon)
        _secondaryIcon = addChild(looks()->secondaryIcon);
}

// Gives the icon its size and its place from top to bottom, and answers its width.
static double raise(DisplayObject* icon, double height)
{
    if (!icon)
        return 0;
    icon->setScale(VXElementsModel::instance().iconScale());
    icon->setY(std::trunc((height - icon->height()) / 2));
    return icon->width();
}

void StyledButtonSkin::layoutContents(double width, double height)
{
    const Ref<Record> style = entry();
    const Spacing space = spacing(*style);
    StyledText* label = labelDisplay();
    const QSizeF text = label->text().isEmpty() ? QSizeF(0, 0) : label->preferredSize();
    // With a labelRoom of 0 this is minus two margins: the label's slot is then narrower than its
    // text field, and the field starts one margin to the left of the slot.
    const double room = space.labelRoom - 2 * TextField::margin; // around the text field
    // The test for a pill is exact: a radius of 15 is one at a height of 30, but not at 31.
    const Contents contents {
        .size = { width, height },
        .fits = looks() && looks()->autoSize,
        .isPill = cornerRadius() > 0 && cornerRadius() == height / 2,
        .label = text.isEmpty() ? 0 : text.width() + room,
        .icon = raise(iconDisplay(), height),
        .secondary = raise(_secondaryIcon, height),
        .left = number(*style, u"leftPadding"_s, 0),
        .right = number(*style, u"rightPadding"_s, 0),
        .gap = number(*style, u"gap"_s, 0),
        .ownWidth = number(*style, u"width"_s, 0),
        .spacing = space,
    };
    const Places places = _secondaryIcon ? layoutElementsWithSecondaryIcon(contents)
        : iconDisplay()                  ? layoutElementsWithIcon(contents)
                                         : layoutElementsWithText(contents);

    // A text that is too long ends inside the button, and before the secondary icon.
    const double start = std::max(0.0, places.label + room / 2);
    // The limit is the width that the button is about to get. From a start of 10 to an end of 60,
    // a text of 80 is cut to 50.
    const double end = _secondaryIcon ? places.secondary : places.width;
    label->move(start, roundHalfUp((height - text.height()) / 2));
    label->setWidth(std::min(text.width(), end - start));
    label->setHeight(text.height());
    if (iconDisplay())
        iconDisplay()->setX(places.icon);
    if (_secondaryIcon)
        _secondaryIcon->setX(places.secondary);
    // A width that follows the content doesn't depend on the given one, so the next layout finds
    // both equal and leaves the host alone.
    if (places.width != width && host())
        host()->setWidth(places.width);
}

StyledButtonSkin::Places StyledButtonSkin::layoutElementsWithText(const Contents& c) const
{
    // Without a text the button keeps its width. Unequal paddings widen it but don't shift the
    // label: 10, a label of 40 and 20 give a width of 70 and the label at 15.
    const bool follows = c.label > 0 && (c.fits || c.isPill);
    const double width = follows ? std::trunc(c.left + c.label + c.right) : c.size.width();
    return { .width = width, .label = std::trunc((width - c.label) / 2) };
}

StyledButtonSkin::Places StyledButtonSkin::layoutElementsWithIcon(const Contents& c) const
{
    if (c.label <= 0 && c.fits)
        return { .width = std::trunc(c.spacing.iconLeft + c.icon + c.spacing.iconRight), .icon = c.spacing.iconLeft };
    if (c.label <= 0) {
        // The entry's own width wins over that of the button, which layoutContents() then resizes.
        const double width = c.ownWidth > 0 ? std::trunc(c.ownWidth) : c.size.width();
        return { .width = width, .icon = std::trunc((width - c.icon) / 2) };
    }
    const double row = std::trunc(c.icon + c.gap + c.label);
    const bool follows = c.fits || c.isPill;
    const double width = follows ? std::trunc(c.left + row + c.right) : c.size.width();
    // A fixed width keeps the row at the left padding. Otherwise paddings of 8, an icon of 16, a
    // gap of 4 and a label of 40 give a width of 76, the icon at 8 and the label at 28.
    const double icon = follows ? (width - row) / 2 : c.left;
    return { .width = width, .label = std::trunc(icon + c.icon + c.gap), .icon = icon };
}

StyledButtonSkin::Places StyledButtonSkin::layoutElementsWithSecondaryIcon(const Contents& c) const
{
    static constexpr double edge = 10;
    static constexpr double betweenIcons = 5;
    static constexpr double behindLabel = 10;
    const Spacing& space = c.spacing;
    const double atRightEdge = c.size.width() - c.secondary - edge;

    if (c.label <= 0 && c.fits) {
        const double secondary = c.icon > 0 ? edge + c.icon + betweenIcons : edge;
        return { .width = std::trunc(secondary + c.secondary + edge), .icon = edge, .secondary = secondary };
    }
    if (c.label <= 0)
        return { .width = c.size.width(), .icon = edge, .secondary = atRightEdge };
    // With the default spacing, an icon of 16, a label of 40 and a secondary icon of 8 put the
    // label at 36, the secondary icon at 86 and the width at 104.
    if (c.fits) {
        const double label = std::trunc(c.icon > 0 ? space.left + c.icon + space.behindIcon : space.left);
        const double secondary = label + c.label + behindLabel;
        return { .width = std::trunc(secondary + c.secondary + space.right), .label = label, .icon = space.left, .secondary = secondary };
    }
    if (c.icon <= 0)
        return { .width = c.size.width(), .label = space.left > 0 ? std::trunc(space.left) : edge, .secondary = atRightEdge };
    const double row = std::trunc(c.icon + c.label + c.secondary + 2 * space.inFixedWidth);
    // The row is centred while it fits. With the same parts and gaps of 10 it takes 84: in a width
    // of 120 the icon stands at 18, the label at 44, the secondary icon at 94. In a width of 80
    // the icon stops at 10 and the secondary icon at 62, and layoutContents() cuts the label
    // between them.
    const double icon = std::max(space.inFixedWidth, std::trunc(c.size.width() - row) / 2);
    const double label = std::trunc(icon + c.icon + space.inFixedWidth);
    const double secondary = std::min(label + c.label, c.size.width() - c.secondary - 2 * space.inFixedWidth) + space.inFixedWidth;
    return { .width = c.size.width(), .label = label, .icon = icon, .secondary = secondary };
}

// --- Drawing

void StyledButtonSkin::drawBackground(double width, double height)
{
    const Ref<Record> style = entry();
    const Record* disabled = style->get(u"disabledState"_s).as<Record>();
    // The disabledState record gives only its alpha here, since state() answers with the normal
    // looks. An enabled button must go back to 1, or it would stay faded.
    setAlpha(!isDisabled() ? 1 : disabled ? number(*disabled, u"alpha"_s, disabledAlpha) : disabledAlpha);
    fillShape(0, 0, { 0, 0, width, height }, {}); // all of it takes the pointer
    drawState(*style, width, height);
    if (VXElementsModel::instance().showGuides)
        drawGuides();
}

void StyledButtonSkin::applyContentColor(quint32 color)
{
    labelDisplay()->setStyle(u"color"_s, color);
    if (looks() && looks()->retainIconDefaultColor)
        return;
    VXStyleUtils::getColoredIcon(iconDisplay(), color);
    VXStyleUtils::getColoredIcon(_secondaryIcon, color);
}

static void addShape(Graphics& graphics, const QRectF& box, const CornerRadii& radii)
{
    // A ring at least half as thick as its box has no inside left. Its inner outline is skipped,
    // and the box is filled whole.
    if (box.isEmpty())
        return;
    if (std::max({ radii.topLeft, radii.topRight, radii.bottomLeft, radii.bottomRight }) > 0)
        graphics.drawRoundRect(box.x(), box.y(), box.width(), box.height(), radii);
    else
        graphics.drawRect(box.x(), box.y(), box.width(), box.height());
}

void StyledButtonSkin::fillShape(quint32 color, double alpha, const QRectF& box, const CornerRadii& radii)
{
    graphics().beginFill(color, alpha);
    addShape(graphics(), box, radii);
    graphics().endFill();
}

void StyledButtonSkin::fillRing(quint32 color, double alpha, const QRectF& box, double thickness, const CornerRadii& radii)
{
    // Both outlines have to be in the same fill, because the hole is where they overlap.
    graphics().beginFill(color, alpha);
    addShape(graphics(), box, radii);
    addShape(graphics(), box.adjusted(thickness, thickness, -thickness, -thickness), radii);
    graphics().endFill();
}

void StyledButtonSkin::drawGuides()
{
    host()->setToolTip(styleName());
    labelDisplay()->setBorder(0xff0000);
    if (const DisplayObject* icon = iconDisplay())
        fillRing(0xffffff, 1, icon->boundsIn(this), 1, {});
}

} // namespace rillex::ui
