/*
 * Holds the player's medals as rows, each decoded from a VarStore.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A medal that the player owns.</summary>
public sealed class PlayerMedalData : IRecordRow
{
    public string ConfigID { get; set; } = "";
    public int Source { get; set; }
    public int Suit { get; set; }
    /// <summary>
    /// Kept as the number that was read and not turned into a bool, so callers must compare it with
    /// a value themselves.
    /// </summary>
    public int IsShow { get; set; }
    public long LastIncTime { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        ConfigID = vStore.GetString();
        Source = vStore.GetShort();
        Suit = vStore.GetShort();
        IsShow = vStore.GetShort();
        LastIncTime = vStore.GetInt64();
    }
}

public sealed class PlayerMedalRecord() : Record<PlayerMedalData>(RecordNameDefine.RECORDNAME_MEDALS);
