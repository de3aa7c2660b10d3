using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The buttons that players see above a building.</summary>
public sealed class InnerCityBuildFuncSerializer : Serializer<InnerCityBuildFuncInfo>, ITableFile
{
    public static string FileName => "InnerCityBuildFunc";

    Dictionary<int, InnerCityBuildFuncInfo>? byFuncID;

    public InnerCityBuildFuncInfo? GetFuncInfo(int mFuncID) =>
        mArrays.Find(ref byFuncID, mFuncID, static row => row.FuncID);
}

[MemoryPackable]
public sealed partial class InnerCityBuildFuncInfo
{
    public int FuncID { get; set; }
    public string FuncIcon { get; set; } = "";
    public string FuncName { get; set; } = "";
}
