using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The tax decrees that players can buy.</summary>
public sealed class CostTaxationConfigSerializer : Serializer<CostTaxationConfigInfo>, ITableFile
{
    public static string FileName => "CostTaxationConfig";

    Dictionary<int, CostTaxationConfigInfo>? byIndex;

    /// <summary>All rows of the table.</summary>
    public CostTaxationConfigInfo[]? Data => mArrays;

    public CostTaxationConfigInfo? GetCostTaxationConfigInfo(int index) =>
        mArrays.Find(ref byIndex, index, static row => row.Index);
}

/// <summary>A tax decree that players can buy.</summary>
[MemoryPackable]
public sealed partial class CostTaxationConfigInfo
{
    public int Index { get; set; }

    /// <summary>The text key of the decree's title.</summary>
    public string TaxTile { get; set; } = "";

    /// <summary>The name of the decree's picture.</summary>
    public string IconPath { get; set; } = "";

    /// <summary>The price of the decree in silver.</summary>
    public int Cost { get; set; }

    /// <summary>The copper that the decree gives, as a multiple of an average tax collection.</summary>
    public float CPolicyRatio { get; set; }
    public string Desc { get; set; } = "";

    /// <summary>Whether the player has bought the decree today, according to the server.</summary>
    [MemoryPackIgnore]
    public bool State => RowState.Get<CostTaxationConfigInfo, (bool State, int Money)>(Index).State;

    /// <summary>The copper that the player got for the decree today, according to the server.</summary>
    [MemoryPackIgnore]
    public int Money => RowState.Get<CostTaxationConfigInfo, (bool State, int Money)>(Index).Money;

    /// <summary>Stores whether the player has bought the decree today, and how much copper it gave.</summary>
    public void SyncDataByServer(bool state, int money) =>
        RowState.Set<CostTaxationConfigInfo, (bool State, int Money)>(Index, (state, money));
}
