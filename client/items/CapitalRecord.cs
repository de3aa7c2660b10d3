namespace Ordovan.GameLogic.Net;

/// <summary>The player's amount of one currency.</summary>
public sealed class CapitalData : IRecordRow
{
    public CapitalType CapitalType { get; set; }

    /// <summary>The amount of the currency that the player has.</summary>
    public long CapitalValue { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        CapitalType = (CapitalType)vStore.GetShort();
        CapitalValue = vStore.GetInt64();
        MaxCaptital = vStore.GetInt64();
        CapitalName = vStore.GetString();
    }

    // ---------- not in use

    /// <summary>The largest amount that the player can have. Always 0, because there is no limit.</summary>
    public long MaxCaptital { get; set; }

    /// <summary>The name of the currency. Always empty.</summary>
    public string CapitalName { get; set; } = "";
}

/// <summary>The record of the player's silver, copper and other currencies.</summary>
public sealed class CapitalRecord : Record<CapitalData>
{
    public CapitalRecord()
        : base(RecordNameDefine.RECORDNAME_PLAYER_CAPITAL_REC) => QueryData();

    // The last known amounts. They are kept when the rows are removed, for example during a reconnect.
    public long Copprer { get; private set; }
    public long Silver { get; private set; }

    protected override void ReadItemData(int row, CapitalData item, VarStore vStore)
    {
        base.ReadItemData(row, item, vStore);
        if (item.CapitalType == CapitalType.CAPITAL_COPPRE)
            Copprer = item.CapitalValue;
        else if (item.CapitalType == CapitalType.CAPITAL_SILVER)
            Silver = item.CapitalValue;
    }
}
