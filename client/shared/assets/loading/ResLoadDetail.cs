using System.Globalization;
using System.Xml.Linq;

namespace Ordovan.Core.Asset;

/// <summary>
/// The times that assets took to load until a scene was ready, to find the slow ones. Nothing records them yet.
/// </summary>
public static partial class ResLoadDetail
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
}
