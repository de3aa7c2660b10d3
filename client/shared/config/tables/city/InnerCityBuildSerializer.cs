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

[MemoryPackable]
public sealed partial class InnerCityBuildInfo
{
    public int BuildType { get; set; }
    public string BuildName { get; set; } = "";
    public int Layer { get; set; }
    public Vector3 Position { get; set; }
    public int ModelType { get; set; }
    public string ModelPath { get; set; } = "";
    public string BuildIcon { get; set; } = "";
    public List<int> Functions { get; set; } = [];
    public string BuildDescribe { get; set; } = "";
    public string BuildUpGradeDescribe { get; set; } = "";
    public int SoldierLvType { get; set; }
    public int MaxNum { get; set; }
    public Vector3 BuildHeadOffset { get; set; }
    public float Width { get; set; }
    public float Height { get; set; }
    public string NormalIdelSound { get; set; } = "";
    public Vector3 ViewPosition { get; set; }
    public int LevelUpEffectID { get; set; }
    public int UpgradeEffectID { get; set; }

    public Vector3 ViewScale
    {
        get => Space.AreEqual(field, default) ? new(100, 100, 100) : field;
        set;
    }
}
