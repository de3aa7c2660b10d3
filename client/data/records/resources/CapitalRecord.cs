/*
 * Keeps the player's currencies as rows and offers the amounts of two of them as plain numbers.
 * Each access searches the rows again, so the result follows their current content.
 */
namespace Ordovan.GameLogic.Net;

public enum CapitalType { CAPITAL_TYPEL_MIN = 0, CAPITAL_COPPRE = 1, CAPITAL_SILVER = 2, CAPITAL_TYPE_MAX = 3 }

/// <summary>How much the player has of one currency.</summary>
public sealed class CapitalData : IRecordRow
{
    public CapitalType CapitalType { get; set; }
    public long CapitalValue { get; set; }
    public long MaxCaptital { get; set; }
    public string CapitalName { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        // The type is read as a short, unlike the 64-bit amounts after it; the reads must keep
        // this order.
        CapitalType = (CapitalType)vStore.GetShort();
        CapitalValue = vStore.GetInt64();
        MaxCaptital = vStore.GetInt64();
        CapitalName = vStore.GetString();
    }
}

public sealed class CapitalRecord : Record<CapitalData>
{
    public CapitalRecord() : base(RecordNameDefine.RECORDNAME_PLAYER_CAPITAL_REC) => QueryData();

    public long Copprer => Value(CapitalType.CAPITAL_COPPRE);
    public long Silver => Value(CapitalType.CAPITAL_SILVER);

    /// <summary>
    /// The last row of a type wins if there are several, and a missing one counts as 0.
    /// </summary>
    long Value(CapitalType type) => m_data.FindLast(capital => capital.CapitalType == type)?.CapitalValue ?? 0;
}
