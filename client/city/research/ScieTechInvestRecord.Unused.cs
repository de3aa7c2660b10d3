namespace Ordovan.GameLogic.Net;

/// <summary>Not in use: an investment in technology.</summary>
public sealed class ScieTechInvestData : IRecordRow
{
    public int InvestID { get; set; }

    /// <summary>The time at which the investment ends.</summary>
    public long InvestDieLine { get; set; }
    public int InvestLevel { get; set; }
    public bool valid { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        InvestID = vStore.GetInt();
        InvestDieLine = vStore.GetInt64();
        InvestLevel = vStore.GetInt();
        valid = vStore.GetInt() == 1;
    }
}

/// <summary>Not in use: the player's investments in technology.</summary>
public sealed class ScieTechInvestRecord() : Record<ScieTechInvestData>(RecordNameDefine.RECORDNAME_SCIETECHINVESTREC);
