#pragma once

#include "presentation/slide/element_view.h"
#include "presentation/slide/master_text_placeholder.h"

namespace rillex::presentation {

class SlideImage;
class SlideImageLoader;

// A band across a master slide, with a text for each "text" of its node. What is in it keeps its place when its size changes.
class MasterSlideBand : public Sprite, public ThemedView {
public:
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override; // 0 is ignored
    void setHeight(double height) override;
    void resize();

    const Xml& data() const { return _data; }
    void setData(const Xml& band);
    void applyTheme(const QString& = {}, const QString& = {}) override; // takes the colours of the slide that shows the master
    const QList<Ref<MasterTextPlaceholder>>& arrTextPlaceHolders() const { return _placeHolders; }
    void removeAllTextPlaceHolders();

protected:
    static constexpr int margin = 8;

    virtual void takeLogo(const Xml&) {}
    virtual double groundOpacity() const = 0;

private:
    void align(MasterTextPlaceholder& text) const;
    void keepApart();
    double roomBeside(const MasterTextPlaceholder& text, const MasterTextPlaceholder& other) const;
    bool liesOnPictureOf(const Slide& slide) const;
    void drawGround();

    QSizeF _size { 0, 0 };
    Xml _data;
    QList<Ref<MasterTextPlaceholder>> _placeHolders;
    SolidPaint _behindTexts { .alpha = 0 };
};

// It may hold a logo too, which arrives later.
class MasterSlideHeader : public MasterSlideBand {
public:
    MasterSlideHeader();
    ~MasterSlideHeader() override;

    SlideImage* logo() const;

protected:
    void takeLogo(const Xml& logo) override;
    double groundOpacity() const override { return 0.001; }

private:
    void logoLoaded(Event& event);

    Ref<SlideImage> _logo;
    QString _logoPosition;
    Ref<SlideImageLoader> _loader;
};

class MasterSlideFooter : public MasterSlideBand {
protected:
    double groundOpacity() const override { return 0.01; }
};

} // namespace rillex::presentation
