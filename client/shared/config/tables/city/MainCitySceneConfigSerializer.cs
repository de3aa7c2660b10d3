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

/// <summary>The background of a city.</summary>
[MemoryPackable]
public sealed partial class MainCitySceneConfigInfo
{
    /// <summary>Whether the background is for main cities. Otherwise it is for branch cities.</summary>
    public bool MainCity { get; set; }

    /// <summary>Not in use: the right edge of the area in which the camera can move.</summary>
    public float[] BoundMaxX { get; set; } = [];

    /// <summary>Not in use: the left edge of the area in which the camera can move.</summary>
    public float[] BoundMinX { get; set; } = [];

    /// <summary>Not in use: the upper edge of the area in which the camera can move.</summary>
    public float[] BoundMaxY { get; set; } = [];

    /// <summary>Not in use: the lower edge of the area in which the camera can move.</summary>
    public float[] BoundMinY { get; set; } = [];

    /// <summary>The images from which the background is put together.</summary>
    public CityconfigInfo[] Arrays { get; set; } = [];
}

/// <summary>One image of the city's background.</summary>
[MemoryPackable]
public sealed partial class CityconfigInfo
{
    /// <summary>Not in use. The name of the image, without its folder.</summary>
    public string TextureName { get; set; } = "";
    public Vector3 Position { get; set; }

    /// <summary>
    /// The path of the image. The game adds a digit for the age of the city before the last character.
    /// </summary>
    public string Path { get; set; } = "";

    /// <summary>Not in use: whether the image is loaded immediately, instead of when it comes into view.</summary>
    public bool Immediate { get; set; }

    /// <summary>Not in use. The area that the image covers.</summary>
    public Rect SceneItemRect { get; set; }
}
