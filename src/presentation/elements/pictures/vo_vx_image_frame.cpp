/*
 * Moves a picture's frame settings between stored text and typed fields, by one table that pairs
 * each stored name with a pointer to its member. Both read overloads hand readSettings a lookup
 * for their source, and write walks the same table, so a stored setting takes a member and a row,
 * and a parse overload if its type is new. A member without a row, such as fxgWidth, is neither
 * read nor written.
 */
#include "presentation/elements/pictures/vo_vx_image_frame.h"

#include "presentation/model/document_constants.h"

namespace rillex::presentation {

using namespace Constants;

namespace {

using Frame = VOVXImageFrame;

// The name is only referred to, so it must be a constant that outlives the table.
struct Setting {
    const QString& name;
    std::variant<QString Frame::*, bool Frame::*, int Frame::*, quint32 Frame::*> field;
};

// The identifier has to stay in the first row: readSettings tests it after that row, and stops
// there if it is missing or "none".
const std::array<Setting, 14> settings { {
    { STR_ATTRIBUTE_FRAME_ID, &Frame::frameID },
    { STR_ATTRIBUTE_FRAME_INNER_BORDER, &Frame::showInnerBorder },
    { STR_ATTRIBUTE_FRAME_OUTER_BORDER, &Frame::showOuterBorder },
    { STR_ATTRIBUTE_FRAME_INNER_BORDER_COLOR, &Frame::colorInnerBorder },
    { STR_ATTRIBUTE_FRAME_OUTER_BORDER_COLOR, &Frame::colorOuterBorder },
    { STR_ATTRIBUTE_FRAME_CORNER_RADIUS, &Frame::cornerRadius },
    { STR_ATTRIBUTE_FRAME_INNER_BORDER_THICKNESS, &Frame::innerBorderThickness },
    { STR_ATTRIBUTE_FRAME_OUTER_BORDER_THICKNESS, &Frame::outerBorderThickness },
    { STR_ATTRIBUTE_FRAME_FLIP_H, &Frame::flipFxgHorizontal },
    { STR_ATTRIBUTE_FRAME_FLIP_V, &Frame::flipFxgVertical },
    { STR_ATTRIBUTE_FRAME_ROTATE, &Frame::rotateFxg },
    { STR_ATTRIBUTE_FRAME_SCALE, &Frame::scaleFxg },
    { STR_ATTRIBUTE_FRAME_FXG_X, &Frame::xPosFxg },
    { STR_ATTRIBUTE_FRAME_FXG_Y, &Frame::yPosFxg },
} };

void parse(const QString& text, QString& field)
{
    field = text;
}
void parse(const QString& text, bool& field)
{
    field = text == u"true";
}
void parse(const QString& text, int& field)
{
    field = toInteger(text);
}
void parse(const QString& text, quint32& field)
{
    field = toColor(text);
}

// What has no text keeps its default. Without an identifier nothing else counts.
Ref<Frame> readSettings(const std::function<std::optional<QString>(const QString& name)>& textOf)
{
    auto frame = make<Frame>();
    frame->frameID = u"none"_s;
    for (const Setting& setting : settings) {
        if (const auto text = textOf(setting.name))
            std::visit([&](auto field) { parse(*text, frame.get()->*field); }, setting.field);
        if (!frame->isValidFrame())
            break;
    }
    return frame;
}

} // namespace

Ref<VOVXImageFrame> VOVXImageFrame::read(const Xml& image)
{
    return readSettings([&](const QString& name) {
        const QString text = image.attribute(name);
        return text.isEmpty() ? std::nullopt : std::optional(text);
    });
}

Ref<VOVXImageFrame> VOVXImageFrame::read(const Record& details)
{
    // Only a value that is none counts as missing here. An empty text is parsed, and so turns a
    // flag that is true by default into false, while the node's reader skips it.
    return readSettings([&](const QString& name) { return details[name].isNone() ? std::nullopt : std::optional(details[name].toText()); });
}

void VOVXImageFrame::write(Record& details) const
{
    for (const Setting& setting : settings)
        std::visit([&](auto field) { details.set(setting.name, this->*field); }, setting.field);
}

} // namespace rillex::presentation
