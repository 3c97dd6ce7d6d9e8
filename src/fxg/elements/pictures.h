#pragma once

#include "fxg/elements/display_element.h"

#include <QImage>

namespace rillex {
class Bitmap;
}

namespace rillex::fxg {

// Loads a picture from below the root that the artwork's pictures have. One that can't be had is never told.
void loadArtworkPicture(const FXGDisplayElement& element, const QString& path, const Callback<const QImage&>& loaded);

// A picture that keeps its proportions inside the size it is given, or shows at its own.
class BitmapGraphic : public FXGDisplayElement {
public:
    // A path, also as @Embed('path').
    const QString& source() const { return _source; }
    void setSource(const QString& source);
    static QString pathOf(const QString& source); // as it is in the folder
    void setPicture(const QImage& picture); // one that is there already

    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override;

    const PropertyTable& properties() const override;

protected:
    void updateDisplayList() override;

private:
    QString _source;
    double _width = notANumber;
    double _height = notANumber;
    bool _sourceInvalid = false;
    Weak<Bitmap> _bitmap;
};

} // namespace rillex::fxg
