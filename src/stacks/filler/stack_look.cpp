/*
 * Colours the shapes of a clip from the theme, taking the choice of colour from each shape's name.
 * The walks over the background, the loose shapes and the slots differ in which names they accept,
 * but meet in one tint that replaces the shape's colour and then sets or clears its filters.
 */
#include "stacks/filler/stack_look.h"

#include "runtime/display/clip.h"
#include "runtime/display/filter_description.h"
#include "stacks/model/stack_model.h"

namespace rillex::stacks {

static const QString bgColor = u"bgColor"_s;

int colorNumberIn(const QString& reference)
{
    // "color3" gives 3.
    return toInteger(reference.section(u"color"_s, 1, 1));
}

quint32 StackLook::listColor(const QString& part, const QString& list, int number) const
{
    const QStringList colors = theme.child(part).attribute(list).split(u',');
    // Colours count from 1, and a number outside the list gets the first colour. Splitting leaves
    // at least one element, so there is a first one even for an empty list.
    return toColor(colors.value(number - 1, colors.first()));
}

quint32 StackLook::background() const
{
    return listColor(u"backGround"_s, u"solidColor"_s);
}

void StackLook::applyEffects(DisplayObject& object, quint32 color, const QString& kind, Effects effects) const
{
    const Xml description = model->gtGlobalElementDropShadow(kind);
    // White gets the filters regardless of scope. Another colour gets them only if the caller's
    // scope matches where the filter is defined, globally or not; otherwise the empty list removes
    // earlier ones.
    const bool shows = color == 0xffffff || effects == (isGlobalFilter(description) ? Effects::AlsoWhereGlobal : Effects::AlsoWhereOwn);
    object.setFilters(shows ? filtersFrom(description) : QList<Filter>());
}

void StackLook::tint(DisplayObject& shape, const QString& reference, Effects effects) const
{
    const quint32 color = reference == bgColor ? background() : listColor(u"items"_s, u"color"_s, colorNumberIn(reference));
    shape.setColorTransform(ColorTransform::solid(color));
    applyEffects(shape, color, u"shapes"_s, effects);
}

void StackLook::applyBGShapeColor(Sprite& clip, Effects effects) const
{
    for (const Ref<DisplayObject>& child : clip.children()) {
        const QString& name = child->name();
        // "bgColor" has a capital C and so doesn't contain "color", hence the second test.
        // "color3_1" is cut to "color3".
        if (name.contains(u"color") || name == bgColor)
            tint(*child, name.section(u'_', 0, 0), effects);
        // Slots are skipped here, as applySlotColor() colours them by other names.
        const bool isSlot = name.contains(u"imagePlaceholderMC") || name.contains(u"textMC") || name.contains(u"numberTextMC");
        if (auto* inner = as<Clip>(child.get()); inner && !isSlot)
            applyBGShapeColor(*inner, effects);
    }
}

void StackLook::applyShapeColor(Sprite& clip, Effects effects) const
{
    for (const Ref<DisplayObject>& child : clip.children()) {
        if (child->name().contains(u"shape"))
            tint(*child, child->name().section(u'_', 0, 0), effects);
    }
}

void StackLook::applySlotColor(Sprite& slotClip, Effects effects) const
{
    for (const Ref<DisplayObject>& child : slotClip.children()) {
        const auto* group = as<Clip>(child.get());
        // An empty name is contained in any other, so each shape of such a group would match
        // below.
        if (!group || group->name().isEmpty())
            continue;
        for (const Ref<DisplayObject>& shape : group->children()) {
            const QString& name = shape->name();
            // In a group "plate", the shape "plate_color2" is tinted as "color2" and
            // "plate_bgColor" with the background.
            if (name.contains(group->name()))
                tint(*shape, name.contains(bgColor) ? bgColor : u"color"_s + name.section(group->name() + u"_color"_s, 1, 1), effects);
        }
    }
}

} // namespace rillex::stacks
