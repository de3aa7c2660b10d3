using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The tax decrees that players can buy.</summary>
public sealed class CostTaxationConfigSerializer : Serializer<CostTaxationConfigInfo>, ITableFile
{
    public static string FileName => "CostTaxationConfig";

    Dictionary<int, CostTaxationConfigInfo>? byIndex;

    public CostTaxationConfigInfo[]? Data => mArrays;

    public CostTaxationConfigInfo? GetCostTaxationConfigInfo(int index) =>
        mArrays.Find(ref byIndex, index, static row => row.Index);
}

[MemoryPackable]
public sealed partial class CostTaxationConfigInfo
{
    public int Index { get; set; }
    public string TaxTile { get; set; } = "";
    public string IconPath { get; set; } = "";
    public int Cost { get; set; }
    public float CPolicyRatio { get; set; }
    public string Desc { get; set; } = "";

    /// <summary>Whether the player has bought the decree today, according to the server.</summary>
    [MemoryPackIgnore]
    public bool State => RowState.Get<CostTaxationConfigInfo, (bool State, int Money)>(Index).State;

    [MemoryPackIgnore]
    public int Money => RowState.Get<CostTaxationConfigInfo, (bool State, int Money)>(Index).Money;

    public void SyncDataByServer(bool state, int money) =>
        RowState.Set<CostTaxationConfigInfo, (bool State, int Money)>(Index, (state, money));
}
