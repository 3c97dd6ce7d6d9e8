#pragma once

#include "charts/model/chart_model.h"
#include "charts/model/resource_setup.h"
#include "charts/model/vo/vo_chart_data.h"
#include "charts/utils/charts_util.h"
#include "printers.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::charts {

inline Xml xmlOf(const QByteArray& text)
{
    return parseXml(text);
}

// The chart model on the engine's resources, with a folder laid over them. What a test changes of it is put back.
class ModelFixture : public testing::Test {
protected:
    ModelFixture()
    {
        useResourceSet();
        layOverResources(_disk.path());
        setLogSink([this](const QString& line) { logged += line; });
    }
    ~ModelFixture() override
    {
        for (const auto& restore : std::as_const(_restores))
            restore();
        layOverResources({});
        setLogSink({});
    }

    template <typename T, typename Other>
    void change(T& member, const Other& value)
    {
        _restores.prepend([&member, former = member] { member = former; });
        member = value;
    }
    void prepend(XmlList& menu, const QByteArray& entries) { change(menu, xmlOf("<menu>" + entries + "</menu>").elements() + menu); }
    // A type, and an entry of the chart list that is named like it.
    void addType(const QByteArray& id, const QByteArray& attributes)
    {
        prepend(model.xmlChartTypes, "<chart id='" + id + "' " + attributes + "/>");
        prepend(model.xmlChartList, "<chart name='" + id + "' className='" + id + "'/>");
    }

    Ref<VOChartData> read(const QByteArray& attributes, const QByteArray& rows, const Xml& theme = {})
    {
        charts = xmlOf("<charts " + attributes + ">" + rows + "</charts>");
        const auto data = make<VOChartData>();
        data->chartSwitchData = ChartsUtil::getChartMetadata(charts, false);
        data->xmlChartTheme = theme;
        data->setDataProvider(charts);
        return data;
    }
    // A row for each list of values, named "a", "b" and so on.
    static QByteArray rowsOf(const QList<QByteArray>& values)
    {
        QByteArray rows;
        for (char name = 'a'; const QByteArray& value : values)
            rows += "<chart name='" + QByteArray(1, name++) + "' value='" + value + "'/>";
        return rows;
    }
    QString stored(const char* attribute) const { return charts.attribute(QString::fromLatin1(attribute)); }
    Folder folder() const { return Folder(_disk.path()); }

    HeadlessStage headless;
    ChartModel& model = ChartModel::instance();
    Xml charts; // what was read last
    QStringList logged;

private:
    QTemporaryDir _disk;
    QList<std::function<void()>> _restores;
};

} // namespace rillex::charts
