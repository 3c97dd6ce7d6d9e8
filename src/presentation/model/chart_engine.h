#pragma once

#include "presentation/model/element_engine.h"

namespace rillex::presentation {

// The charts as the engine behind "chartData". They lie below the slides, so it is here and not with them.
class ChartEngine : public ElementEngine {
public:
    Xml theme(const QString& name) const override;
    void storeTheme(const QString& name, const Xml& theme) override;
    std::optional<Picture> picture(const QString& path) const override;
    void storePicture(const QString& path, const QImage& picture) override;
    void releasePictures() override;
    void setAssetBase(const QString& address) override;
    bool isUniqueStyle(const Xml& chartData) const override;
    bool hasBareWords(const Xml&) const override { return true; }
};

} // namespace rillex::presentation
