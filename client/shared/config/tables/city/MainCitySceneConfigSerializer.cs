using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The background images of the city.</summary>
public sealed class MainCitySceneConfigSerializer : Serializer<MainCitySceneConfigInfo>, ICityStyleFile
{
    public static string FileName => "MainCitySceneConfig";

    Dictionary<bool, MainCitySceneConfigInfo>? byMainCity;

    public MainCitySceneConfigInfo? GetMainCitySceneConfigInfo(bool bMainCity) =>
        mArrays.Find(ref byMainCity, bMainCity, static row => row.MainCity);
}

[MemoryPackable]
public sealed partial class MainCitySceneConfigInfo
{
    public bool MainCity { get; set; }
    public float[] BoundMaxX { get; set; } = [];
    public float[] BoundMinX { get; set; } = [];
    public float[] BoundMaxY { get; set; } = [];
    public float[] BoundMinY { get; set; } = [];
    public CityconfigInfo[] Arrays { get; set; } = [];
}

/// <summary>One image of the city's background.</summary>
[MemoryPackable]
public sealed partial class CityconfigInfo
{
    public string TextureName { get; set; } = "";
    public Vector3 Position { get; set; }
    public string Path { get; set; } = "";
    public bool Immediate { get; set; }
    public Rect SceneItemRect { get; set; }

    // ---------- not in use

    /// <summary>
    /// Returns whether the image overlaps or touches this part of the scene, and stores the result in <see
    /// cref="Immediate"/>.
    /// </summary>
    public bool InVisualRange(Rect rect)
    {
        var item = SceneItemRect;
        return Immediate =
            item.X <= rect.X + rect.Width
            && rect.X <= item.X + item.Width
            && item.Y <= rect.Y + rect.Height
            && rect.Y <= item.Y + item.Height;
    }
}
