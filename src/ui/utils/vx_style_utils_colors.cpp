/*
 * Finds colours in the palette, paints and tints with them, and chooses a text that can be read on
 * a background. Tints are set at once or run as a tween, which starts from the colours that the
 * item has at that moment. Both contrast functions compare brightness() with the same middle
 * value, but treat unreadable digits differently.
 */
#include "runtime/time/tween.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

quint32 VXStyleUtils::getColor(const QString& name)
{
    return VXElementsModel::instance().styleModel->getColorFromAppPallette(name);
}

void VXStyleUtils::fill(Graphics& graphics, const QString& colorName, double alpha, int width, int height)
{
    if (width <= 0 || height <= 0)
        return;
    graphics.beginFill(getColor(colorName), alpha);
    graphics.drawRect(0, 0, width, height);
    graphics.endFill();
}

DisplayObject* VXStyleUtils::getColoredIcon(DisplayObject* icon, quint32 color)
{
    if (icon)
        icon->setColorTransform(ColorTransform::solid(color));
    return icon;
}

static void tweenColors(DisplayObject* item, const ColorTransform& end, double seconds)
{
    if (!item)
        return;
    const ColorTransform start = item->colorTransform();
    tweenSteps(item, u"colorTransform"_s, seconds,
        { item, [item, start, end](double part) { item->setColorTransform(ColorTransform::between(start, end, part)); } });
}

void VXStyleUtils::applyColorToItem(DisplayObject* item, quint32 color, double seconds)
{
    tweenColors(item, ColorTransform::solid(color), seconds);
}

void VXStyleUtils::removeColorFromItem(DisplayObject* item, double seconds)
{
    tweenColors(item, {}, seconds);
}

// --- Contrast

// From 0 to 255, as an eye sees it; nothing when a channel is no number.
static std::optional<double> brightness(const QString& background, bool forgiving)
{
    // They add up to 1000, hence the division at the end. "ff0000" comes to about 76 and asks for
    // a light text, "00ff00" to about 150 and asks for a dark one.
    static constexpr double weights[] { 299, 587, 114 };
    double sum = 0;
    for (int channel = 0; channel < 3; ++channel) {
        bool isNumber = false;
        const int value = background.mid(2 * channel, 2).toInt(&isNumber, 16);
        if (!isNumber && !forgiving)
            return {};
        sum += weights[channel] * value;
    }
    return sum / 1000;
}

static constexpr double middleBrightness = 128;

QString VXStyleUtils::getContrastYIQ(const QString& background)
{
    // The forgiving way always has a value: an unreadable channel counts as 0, and the others
    // still count.
    return *brightness(background, true) >= middleBrightness ? u"dark"_s : u"light"_s;
}

quint32 VXStyleUtils::getContrast50(const QString& background)
{
    // Here one unreadable channel makes the whole background count as black, so the answer is
    // white.
    return brightness(background, false).value_or(0) >= middleBrightness ? 0x000000 : 0xffffff;
}

} // namespace rillex::ui
