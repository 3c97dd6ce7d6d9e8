#pragma once

#include "infographics/view/editing_tools.h"
#include "infographics/view/page.h"
#include "presentation/slide/element_view.h"

namespace rillex::infographics {

// The element of a slide that shows an infographic page. Only in an editor does it take the pointer.
class ZavadovSprite : public Sprite, public presentation::ElementView, public presentation::AnimatedView, public presentation::ThemedView {
public:
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override { _size.setWidth(width); }
    void setHeight(double height) override { _size.setHeight(height); }

    void draw(const Xml& node) override; // makes the page, the first time that it has a size
    void clear() override;
    void applyDocTheme() override;
    const Xml& data() const { return _data; }
    Page* uiCurrentPage() const { return _page; }

    void setBoolAnimation(bool animated) override;
    void playAnimation(bool autoPlay = false) override;
    void stopAnimation() override;

    // With an editor's tools
    void addImageHandler(const QString& path, const QImage& picture); // its answer, when it was asked for a picture
    void showPropertiesOfTargets();

private:
    void createPage();
    void createTools();
    void pageDrawn();
    void complete();
    void updateThumbnail();
    void askForImage(DataEvent& event);
    void editImage(DataEvent& event);

    Xml _data;
    QSizeF _size { 0, 0 };
    Ref<Page> _page;
    Ref<TransformTool> _transformTool;
    Ref<TransformOperations> _transformOps;
    Ref<ZavadovEditManager> _editManager;
    QString _imageEvent;
    int _imageIndex = 0;
};

} // namespace rillex::infographics
