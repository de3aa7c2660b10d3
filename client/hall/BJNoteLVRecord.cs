namespace Ordovan.GameLogic.Net;

/// <summary>A player level whose gift for paying members of the game hall the player has taken.</summary>
public sealed class BJNoteLVData : IRecordRow
{
    /// <summary>The level that the player had to reach for the gift.</summary>
    public int ObtainedLv { get; set; }

    public void SetData(VarStore vStore, int row) => ObtainedLv = vStore.GetInt();
}

/// <summary>
/// The record of the player levels for which the player has taken the gift for paying members of the game
/// hall.
/// </summary>
public sealed class BJNoteLVRecord() : Record<BJNoteLVData>(RecordNameDefine.RECORDNAME_BJ_NoteLevelRec)
{
    /// <summary>Returns whether the player has taken the gift for this level.</summary>
    public bool Obtained(int lv) => m_data.Exists(level => level.ObtainedLv == lv);
}
