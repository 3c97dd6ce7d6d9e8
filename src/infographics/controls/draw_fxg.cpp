/*
 * Shows the vector artwork at the head of a node, with a preview bitmap in its place until it is
 * drawn. The two are separate children, one visible group for each stage. renderFxg() fills a
 * container through a renderer, whose completion event leads to renderCompleted(), where the
 * preview gives way to the artwork.
 */
#include "infographics/controls/draw_fxg.h"

#include "fxg/fxg_renderer.h"
#include "infographics/controls/picture_fit.h"

namespace rillex::infographics {

DrawFXG::DrawFXG()
{
    addChild(_spFXG);
    addChild(_spImage);
}

void DrawFXG::setXmlData(const Xml& node)
{
    Control::setXmlData(node);
    for (const auto& [actual, designed] : { std::pair(PROP_ACTUAL_W, PROP_W), std::pair(PROP_ACTUAL_H, PROP_H) }) {
        // An actual size of 0 or none starts from the designed one; others are left alone.
        if (numberOf(_node, actual) == 0)
            _node.setAttribute(actual, _node.attribute(designed));
    }
    _spFXG->setAlpha(opacity());
    drawDropThumbnail(sizeOf(_node).width(), sizeOf(_node).height(), bmpThumbnail);
}

void DrawFXG::setThemeStyle()
{
    QStringList colors;
    for (int number = 1; number <= colorablePaths; ++number) {
        // Numbers without a path are skipped, so the list has no gaps and a colour's position may
        // differ from its path's number.
        if (const Xml path = pathsNumbered(xmlFXG(), number).value(0))
            colors.append(solidFillOf(path).attribute(u"color"_s));
    }
    _node.setAttribute(PROP_SHAPE_COLOR, colors.join(u','));
}

void DrawFXG::drawDropThumbnail(double width, double height, const QImage& preview)
{
    if (preview.isNull())
        return;
    _spFXG->setVisible(false);
    // The smaller ratio keeps the whole preview inside: 200 by 100 in a box of 100 by 100 is drawn
    // at 0.5.
    const double scale = std::min(width / preview.width(), height / preview.height());
    PictureFit::at(QTransform::fromScale(scale, scale), preview.size()).draw(*_spImage, preview, {});
}

void DrawFXG::propertyChanged(const QString& name)
{
    Control::propertyChanged(name);
    if (name == PROP_ALPHA)
        _spFXG->setAlpha(opacity());
    if (name == PROP_FLIP_X || name == PROP_FLIP_Y) {
        _spFXG->setScaleX(numScaleX);
        _spFXG->setScaleY(numScaleY);
        _spFXG->move(0, 0);
    }
}

void DrawFXG::renderFxg(const Xml& artwork, Sprite& container, const Callback<>& drawn)
{
    container.removeChildren();
    const auto renderer = make<fxg::FXGRenderer>();
    renderer->setPictureRoot(STR_APP_URL.get());
    renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, { this, [this, drawn](Event&) { renderCompleted(drawn); } });
    renderer->renderElement(artwork, &container);
}

void DrawFXG::renderCompleted(const Callback<>& drawn)
{
    // The callback runs before the events, so their listeners find its work done.
    drawn();
    for (const QString& type : { fxg::FXGRenderer::EVENT_DRAW_COMPLETE, u"iconShapeDrawn"_s, u"textHolderDrawn"_s })
        dispatch(type);
    _spImage->graphics().clear();
    _spFXG->setVisible(true);
    bmpThumbnail = {};
}

} // namespace rillex::infographics
