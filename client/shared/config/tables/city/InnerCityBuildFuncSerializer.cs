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

/// <summary>A button above a building.</summary>
[MemoryPackable]
public sealed partial class InnerCityBuildFuncInfo
{
    /// <summary>The id of the button. It decides what a click does.</summary>
    public int FuncID { get; set; }
    public string FuncIcon { get; set; } = "";

    /// <summary>The text key of the button's name.</summary>
    public string FuncName { get; set; } = "";
}
