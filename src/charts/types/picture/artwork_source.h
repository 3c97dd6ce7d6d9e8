#pragma once

#include "runtime/xml/xml.h"

namespace rillex::charts {

class BaseChart;

// Where a piece of vector artwork lies.
struct ArtworkFile {
    enum class Kind { Icon, Asset };

    Kind kind = Kind::Icon;
    QString name {}; // the path of an icon, or the name in the chart's asset entry

    bool operator==(const ArtworkFile&) const = default;
};

// The vector artwork of one chart. Each file is fetched once, also when it fails, and each colour of it is made once: all who show it
// share that tree, and none may change it. When the last file has arrived the chart is laid out anew, and its items ask again.
class ArtworkSource : public Object {
public:
    static ArtworkSource& of(BaseChart& chart);
    explicit ArtworkSource(BaseChart& chart);

    // Nothing while the file is under way, and an empty tree when it can't be had. Without a colour it has those of the file.
    std::optional<Xml> artwork(const ArtworkFile& file, std::optional<quint32> color = {});

private:
    struct Entry {
        std::optional<Xml> plain;
        QHash<quint32, Xml> colored;
    };

    void fetch(const ArtworkFile& file, const QString& key);
    void arrived(const QString& key, const Xml& artwork);

    Weak<BaseChart> _chart;
    QHash<QString, Entry> _entries; // by the key under which a host knows them
    bool _isAsking = false;
};

} // namespace rillex::charts
