using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The building types. There is one file per city style.</summary>
public sealed class InnerCityBuildSerializer : Serializer<InnerCityBuildInfo>, ICityStyleFile
{
    public static string FileName => "InnerCityBuild";

    DictionaryEx<int, InnerCityBuildInfo>? mCityBuildTypeDic;

    public DictionaryEx<int, InnerCityBuildInfo> GetDic() =>
        mArrays.Ordered(ref mCityBuildTypeDic, static row => row.BuildType);

    public InnerCityBuildInfo? GetBuildInfo(int mBuildType) => GetDic().GetValueOrDefault(mBuildType);
}

/// <summary>A kind of building in a city.</summary>
[MemoryPackable]
public sealed partial class InnerCityBuildInfo
{
    /// <summary>The kind of building, a number of the enum BuildType.</summary>
    public int BuildType { get; set; }

    /// <summary>The text key of the building's name.</summary>
    public string BuildName { get; set; } = "";

    /// <summary>Not in use: the layer in which the building is drawn.</summary>
    public int Layer { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public Vector3 Position { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int ModelType { get; set; }

    /// <summary>The name of the building's picture, unless its level has a picture of its own.</summary>
    public string ModelPath { get; set; } = "";
    public string BuildIcon { get; set; } = "";

    /// <summary>The buttons above the building, as ids in the table InnerCityBuildFunc.</summary>
    public List<int> Functions { get; set; } = [];

    /// <summary>The text key of the building's description.</summary>
    public string BuildDescribe { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string BuildUpGradeDescribe { get; set; } = "";

    /// <summary>Not in use. The soldiers who are recruited in the building.</summary>
    public int SoldierLvType { get; set; }

    /// <summary>How many buildings of this kind a city can have.</summary>
    public int MaxNum { get; set; }

    /// <summary>The distance from the middle of the building to the icons above it.</summary>
    public Vector3 BuildHeadOffset { get; set; }

    /// <summary>The width of the building in pixels.</summary>
    public float Width { get; set; }

    /// <summary>The height of the building in pixels.</summary>
    public float Height { get; set; }

    /// <summary>The sound when the player clicks the building; empty for the usual click.</summary>
    public string NormalIdelSound { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public Vector3 ViewPosition { get; set; }

    /// <summary>The effect when the building reaches a new level, as an id in the table Effect.</summary>
    public int LevelUpEffectID { get; set; }

    /// <summary>The effect during an upgrade, such as a scaffold, as an id in the table Effect.</summary>
    public int UpgradeEffectID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public Vector3 ViewScale
    {
        get => Space.AreEqual(field, default) ? new(100, 100, 100) : field;
        set;
    }
}
