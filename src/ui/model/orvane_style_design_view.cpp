/*
 * Turns the callouts, titles and grids of a design view into value objects and stores them in the
 * shared style cache by name. setXmlDesignView() drives it, and one reader for each kind copies
 * attributes into a new object. The kinds share one set of names, and an entry that is already
 * there stays. The cache is the one that the constructor of OrvaneStyle creates, so that has to
 * run first.
 */
#include "ui/model/orvane_style.h"
#include "ui/model/vo/callout_vo.h"
#include "ui/model/vo/grid_vo.h"
#include "ui/model/vo/title_vo.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::ui {

// Border and separator colours become numbers here and stay so, whatever happens to the palette
// later. The backgrounds of header, footer and callout are kept as names.
static Ref<CalloutVO> readCallout(const Xml& callout, const StyleModel& palette)
{
    const Xml header = callout.child(u"header"_s);
    const Xml footer = callout.child(u"footer"_s);
    const Xml body = callout.child(u"body"_s);
    // A strip can take the background of the whole.
    const auto background = [&callout](const Xml& strip) { return strip.attribute(u"inherit"_s).contains(u"backgroundColor"_s) ? callout : strip; };
    // A colour that the element leaves empty comes out as unknownColor, not as 0.
    const auto color = [&palette](const Xml& element, const QString& name) { return palette.getColorFromAppPallette(element.attribute(name)); };

    auto style = make<CalloutVO>();
    style->borderColor = color(callout, u"borderColor"_s);
    style->borderThickness = callout.integer(u"borderThickness"_s);
    style->cornerRadius = callout.integer(u"cornerRadius"_s);
    // Colour and alpha come from the same element. A header with inherit="backgroundColor"
    // therefore takes the callout's backgroundAlpha too, and its own is ignored.
    style->headerColor = background(header).attribute(u"backgroundColor"_s);
    style->headerAlpha = background(header).integer(u"backgroundAlpha"_s);
    style->footerColor = background(footer).attribute(u"backgroundColor"_s);
    style->footerAlpha = background(footer).integer(u"backgroundAlpha"_s);
    style->headerHeight = header.integer(u"height"_s);
    style->footerHeight = footer.integer(u"height"_s);
    style->backgroundAlpha = callout.integer(u"backgroundAlpha"_s);
    style->backgroundColor = callout.attribute(u"backgroundColor"_s);
    style->width = callout.integer(u"width"_s);
    style->maxAllowedHeight = callout.integer(u"maxHeight"_s);
    // The two lines fall back differently: the header's to the border colour, the footer's to the
    // "separatorColor" of the header.
    const bool hasOwnLine = !header.attribute(u"separatorColor"_s).isEmpty();
    style->headerSeparateColor = hasOwnLine ? color(header, u"separatorColor"_s) : style->borderColor;
    style->footerSeparateColor = color(footer.attribute(u"separatorColor"_s).isEmpty() ? header : footer, u"separatorColor"_s);
    style->headerSeparateThickness = header.integer(u"separatorThickness"_s);
    style->titleStyleName = header.attribute(u"titleStyle"_s);
    style->contentPaddingLeft = body.integer(u"leftPadding"_s);
    style->contentPaddingRight = body.integer(u"rightPadding"_s);
    style->bottomPadding = callout.integer(u"bottomPadding"_s);
    style->topPadding = callout.integer(u"topPadding"_s);
    return style;
}

static Ref<TitleVO> readTitle(const Xml& title)
{
    auto style = make<TitleVO>();
    style->contentPaddingLeft = title.integer(u"leftPadding"_s);
    style->contentPaddingRight = title.integer(u"rightPadding"_s);
    return style;
}

static Ref<GridVO> readGrid(const Xml& grid)
{
    auto style = make<GridVO>();
    style->leftPadding = grid.integer(u"leftPadding"_s);
    style->rightPadding = grid.integer(u"rightPadding"_s);
    style->topPadding = grid.integer(u"topPadding"_s);
    style->bottomPadding = grid.integer(u"bottomPadding"_s);
    style->cellWidth = grid.integer(u"cellWidth"_s);
    style->cellHeight = grid.integer(u"cellHeight"_s);
    style->cellPadding = grid.integer(u"cellPadding"_s);
    style->thumbWidth = grid.integer(u"thumbWidth"_s);
    style->thumbHeight = grid.integer(u"thumbHeight"_s);
    // The sheet shortens the names of gaps and alignments: "hGap", "vGap", "hAlign" and "vAlign".
    style->horizontalGap = grid.integer(u"hGap"_s);
    style->verticalGap = grid.integer(u"vGap"_s);
    style->horizontalAlign = grid.attribute(u"hAlign"_s);
    style->verticalAlign = grid.attribute(u"vAlign"_s);
    style->labelHeight = grid.integer(u"labelHeight"_s);
    return style;
}

void OrvaneStyle::setXmlDesignView(const Xml& view)
{
    _xmlDesignView = view;
    // A later OrvaneStyle puts an empty cache in place of this one; the view must then be set
    // again for its entries to be found.
    VXStyleCache& cache = *VXElementsModel::instance().styleCache;
    // The first of a name wins, within a view and across views: after a callout "a", a title "a"
    // is skipped. To change an entry it is not enough to set a view with new values.
    const auto addAll = [&](const QString& kind, const auto& read) {
        for (const Xml& element : view.elements(kind)) {
            const QString name = element.attribute(u"name"_s);
            if (!cache.has(name))
                cache.set(name, read(element));
        }
    };
    // Callouts need the palette for their colours, hence the lambda; the other readers work from
    // the element alone.
    addAll(u"callout"_s, [this](const Xml& callout) { return readCallout(callout, *this); });
    addAll(u"title"_s, readTitle);
    addAll(u"grid"_s, readGrid);
}

} // namespace rillex::ui
