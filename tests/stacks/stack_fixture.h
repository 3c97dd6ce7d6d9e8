/*
 * Puts a stack on a headless stage, feeds it numbered items, moves time on by hand and reads back
 * what can be seen. dataOf() makes the data, create() or draw() builds a stack from it, play() and
 * next() take it through its steps, and inSight(), framesOfStep() and takeHeard() tell the
 * outcome. They share the pointer stack, which is null until create() has run, so that has to come
 * first. Events gather in heard under short names.
 */
#pragma once

#include "printers.h"
#include "runtime/asset/resource_set.h"
#include "runtime/display/bitmap.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"
#include "stacks/model/stack_data.h"
#include "stacks/stack_engine.h"
#include "stacks/view/stack.h"

#include <gtest/gtest.h>

namespace rillex::stacks {

// A stack of one of our designs on a stage of its size. Picture N is grey N, and its caption is "N".
class StackFixture : public testing::Test {
protected:
    StackFixture()
    {
        useResourceSet();
        // The sink holds this, so the destructor has to take it off before logged is gone.
        setLogSink([this](const QString& line) { logged.append(line); });
    }

    ~StackFixture() override
    {
        setLogSink({});
        // Both models are single instances that outlive the test; what is stored in them here
        // could otherwise reach the next one.
        for (StackModel* model : std::initializer_list<StackModel*> { &ImageStackModel::instance(), &TextStackModel::instance() }) {
            model->forgetLoaded();
            model->fnGetExportAssets = nullptr;
        }
    }

    static QImage grey(int number, QSize size = { 40, 30 })
    {
        QImage picture(size, QImage::Format_RGB32);
        picture.fill(QColor(number, number, number));
        return picture;
    }

    static Xml dataOf(const QString& name, int items)
    {
        // The name alone decides the family, and the match is case sensitive.
        const bool hasPictures = name.contains(u"Image");
        const Xml data = readResourceXml((hasPictures ? StackFamily::images() : StackFamily::texts()).resources + u"/xml/"_s + name + u".xml"_s);
        for (int item = 1; item <= items; ++item) {
            addEntry(data, data, textList).setAttribute(PROP_TEXT, item);
            if (!hasPictures)
                continue;
            addEntry(data, data, pictureList).setAttribute(PROP_IMAGE_PATH, item);
            // Stored under the same text as its path: with two items, "1" stands for grey 1 and
            // "2" for grey 2.
            ImageStackModel::instance().storeImage(QString::number(item), grey(item));
        }
        return data;
    }

    void create(const Xml& data, const QString& theme = u"mltHighlightWhitebgBlue"_s)
    {
        using namespace StackEventConstant;
        // A test may create several stacks in turn: the former one leaves the stage, and stack
        // then points to the new one.
        headless->removeChildren();
        stack = headless->addChild(data.hasAttribute(PROP_IMAGESTACK_NAME) ? Ref<Stack>(make<ImageStack>()) : make<TextStack>());
        stack->themeName = theme;
        stack->setData(data);
        const QHash<QString, QString> shortNames { { Event::Complete, u"drawn"_s }, { EVENT_ALL_ANIMATION_COMPLETE, u"all"_s },
            { EVENT_ANIMATION_SEQUENCE_COMPLETE, u"step"_s }, { EVENT_ANIMATION_ONE_AT_TIME_COMPLETE, u"one"_s },
            { EVENT_BACKWARD_ANIMATION_COMPLETE, u"first"_s }, { EVENT_SELECTOR, u"selector"_s } };
        // Listening starts before drawStack(), or events sent while drawing would be missed.
        for (const auto& [type, name] : shortNames.asKeyValueRange())
            stack->addEventListener(type, [this, name](Event&) { heard.append(name); });
        stack->drawStack();
    }

    // Starts a test from a finished drawing with an empty heard. Use create() where the events of
    // the drawing itself matter.
    void draw(const Xml& data, const QString& theme = u"mltHighlightWhitebgBlue"_s)
    {
        create(data, theme);
        awaitLoads();
        heard.clear();
    }

    void awaitLoads()
    {
        // Several rounds, so that a load started by the end of another one gets its turn too.
        for (int load = 0; load < 4; ++load) {
            headless.settle();
            headless.advance(10);
        }
    }

    // Plays up to the end of the first step.
    void play()
    {
        stack->playAnimation();
        headless.advance(1000);
        heard.clear();
    }

    // heard isn't cleared here, so the events of several steps add up until takeHeard().
    void next(int steps = 1)
    {
        for (int step = 0; step < steps; ++step) {
            stack->gotoAnimateNext();
            headless.advance(1000);
        }
    }

    // Reading empties the list, so a second call tells just what came in between.
    QString takeHeard() { return std::exchange(heard, {}).join(u' '); }
    Clip* part(const QString& name) const { return as<Clip>(stack->loader()->mcObject()->childNamed(name)); }
    Sprite* holder(const QString& name) const { return as<Sprite>(stack->loader()->mcObject()->descendantNamed(name)); }
    int frame() const { return part(u"textMC1"_s)->currentFrame(); }
    // Looks no further up than the direct parent, and there at the visibility, not at the alpha.
    bool isSeen(const Sprite* shown) const { return shown->isVisible() && shown->alpha() > 0 && shown->parent()->isVisible(); }

    TextField* field(int slot, const QString& name = u"text"_s) const { return as<TextField>(part(u"textMC%1"_s.arg(slot))->descendantNamed(name)); }

    // What is in sight, slot by slot. A picture that doesn't belong to its caption is told behind it.
    QString inSight() const
    {
        QStringList items;
        // Slots count from 1, and the first number without a caption holder ends the loop; a
        // hidden caption is merely skipped.
        for (int slot = 1; const Sprite* caption = holder(u"text%1"_s.arg(slot)); ++slot) {
            if (!isSeen(caption))
                continue;
            items.append(field(slot)->text());
            if (const Sprite* frame = holder(u"imagePlaceholder%1"_s.arg(slot))) {
                const auto* picture = isSeen(frame) ? as<Bitmap>(frame->childNamed(u"image"_s)) : nullptr;
                // Any channel of a grey gives its number. Caption 3 with grey 3 is told as "3",
                // with grey 4 as "3/4", with no picture in sight as "3/none".
                const QString number = picture ? QString::number(qRed(picture->image().pixel(5, 5))) : u"none"_s;
                items.last() += number == items.last() ? QString() : u'/' + number;
            }
        }
        return items.join(u' ');
    }

    // The frames that are shown, beat by beat, until the step ends
    QList<int> framesOfStep()
    {
        QList<int> frames { frame() };
        // Looks every 5 units of time and at most 1000 times, so a step that hangs ends the loop
        // after 5000. A frame shown for less than 5 can slip through.
        for (int time = 0; time < 1000 && !stack->isSequenceAnimationCompleted; ++time) {
            headless.advance(5);
            if (frame() != frames.last())
                frames.append(frame());
        }
        return frames;
    }

    HeadlessStage headless;
    Stack* stack = nullptr;
    QStringList heard;
    QStringList logged;
};

} // namespace rillex::stacks
