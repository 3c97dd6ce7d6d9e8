/*
 * Shows an animated clip with a message beside it on a framed ground. The constructor places the
 * clip and the text field; setMessage() then fits the text field and the width of the whole to the
 * text, relying on the position of the clip.
 */
#include "app/screens/common/progress_bar.h"

#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "presentation/model/constants.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/text_field.h"
#include "suite/panels/jw_display_utils.h"

namespace rillex::app {

using namespace presentation::Constants;
using custom::EditorModel;
using custom::EditorUtil;

ProgressBar::ProgressBar() : tavroProgressBar(addChild(artwork::createClip(u"mc_loader_anim"_s))), txtFeild(addChild(EditorUtil::createTextField()))
{
    EditorUtil::scaleIcon(tavroProgressBar);
    txtFeild->setDefaultFormat(
        EditorUtil::getTextDisplayFormat(STR_APPLICATION_FONT_FAMILY_BOOK, 0x676767, EditorModel::instance().scaled(INT_APP_FONT_SIZE_18)));
    setWidth(INT_MAIN_MENU_BUTTON_HEIGHT * 8);
    setHeight(EditorModel::instance().scaled(80));
    // Comes after the height is set, because the clip is centred in it.
    resize();
}

void ProgressBar::setMessage(const QString& message)
{
    if (!txtFeild)
        return;
    txtFeild->setText(message);
    txtFeild->setWidth(txtFeild->textWidth() + INT_PAD_10);
    txtFeild->setHeight(txtFeild->textHeight() + INT_PAD_5);
    // INT_PAD_20 covers the gap of INT_PAD_10 that resize() leaves before the text, and the margin
    // after it.
    setWidth(tavroProgressBar->x() + tavroProgressBar->width() + INT_PAD_20 + txtFeild->width());
    txtFeild->setY(toInteger((height() - txtFeild->height()) / 2));
}

void ProgressBar::resize()
{
    if (!txtFeild)
        return;
    tavroProgressBar->move(INT_PAD_10, toInteger((height() - tavroProgressBar->height()) / 2));
    txtFeild->setX(tavroProgressBar->x() + tavroProgressBar->width() + INT_PAD_10);
}

void ProgressBar::drawBG()
{
    constexpr double corner = 6;
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0x7a888c);
        g.drawRoundRectByDiameters(0, 0, width(), height(), corner, corner);
        g.endFill();
        g.beginFill(0xffffff);
        // One pixel smaller on each side than the grey shape beneath, which remains visible as a
        // rim.
        g.drawRoundRectByDiameters(1, 1, width() - 2, height() - 2, corner, corner);
        g.endFill();
    });
}

// Ends the use of the bar: with the references gone, setMessage() and resize() return at once
// instead of working on removed children.
void ProgressBar::clear()
{
    suite::JWDisplayUtils::removeAllItems(this);
    tavroProgressBar = nullptr;
    txtFeild = nullptr;
}

} // namespace rillex::app
