using System.Globalization;
using System.Xml.Linq;

namespace Ordovan.Core.Asset;

/// <summary>
/// Not in use. The times that assets took to load until a scene was ready, to find the slow ones.
/// </summary>
public static class ResLoadDetail
{
    public const string ConfigName = "ResLoadDetail.xml";

    /// <summary>The time that one asset took to load.</summary>
    public readonly record struct ResLoadInfo(int Index, string AssetPath, float Time);

    public static List<ResLoadInfo> resList { get; } = [];
    public static List<string> ExInfo { get; } = [];

    /// <summary>Whether the scene is ready. Later loads are not recorded.</summary>
    public static bool EnterCity { get; set; }

    public static float mStartLoading { get; set; }

    public static void Init()
    {
        resList.Clear();
        ExInfo.Clear();
        EnterCity = false;
    }

    /// <summary>Records an asset that has been loaded, unless the scene is already open.</summary>
    /// <param name="time">The duration of the load in seconds.</param>
    public static void AddInfo(string path, float time)
    {
        if (!EnterCity)
            resList.Add(new(resList.Count, path, time));
    }

    public static void AddInfo(string text) => ExInfo.Add(text);

    public static void LogLoading()
    {
        var now = GameTime.Time;
        foreach (
            var line in new string[]
            {
                $"开始加载场景： {mStartLoading}",
                $"加载场景结束： {now}",
                $"加载用时： {now - mStartLoading}",
            }
        )
        {
            LogHelper.LogWarning(line);
            ExInfo.Add(line);
        }
    }

    /// <summary>Writes the records as XML into the log folder.</summary>
    public static void SaveConfig()
    {
        var root = new XElement("Object");
        if (ExInfo.Count > 0)
            root.Add(
                new XElement(
                    "Property",
                    ExInfo.Select(static info => new XElement("Infos", new XAttribute("Info", info)))
                )
            );
        root.Add(
            resList.Select(static row => new XElement(
                "Property",
                new XAttribute("ID", row.Index),
                new XAttribute("AssetPath", row.AssetPath),
                new XAttribute("Time", row.Time.ToString(CultureInfo.InvariantCulture))
            ))
        );
        root.Save(Path.Combine(LaunchInfo.LogPath(), ConfigName));
    }
}
