using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The building that increases the yield of each resource.</summary>
public sealed class ResPercentBuildSerializer : Serializer<ResPercentBuildInfo>, ITableFile
{
    public static string FileName => "ResPercentBuild";

    Dictionary<int, ResPercentBuildInfo>? byResType;

    /// <summary>Returns the type of the building that increases a resource, or 0 if there is none.</summary>
    public int GetFuncBuildType(int fResType)
    {
        if (mArrays.Find(ref byResType, fResType, static row => row.ResType) is { } info)
            return info.BuildID;
        LogHelper.LogError("fResType not has!!! in InnerCityBaseResAddtype.xml", fResType);
        return 0;
    }
}

/// <summary>The building that increases a resource.</summary>
[MemoryPackable]
public sealed partial class ResPercentBuildInfo
{
    public int ResType { get; set; }

    /// <summary>The type of the building that increases the resource.</summary>
    public int BuildID { get; set; }
}
