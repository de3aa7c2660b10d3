namespace Ordovan.GameLogic.Net;

/// <summary>A player level whose gift for users of the game hall the player has taken.</summary>
public sealed class QQNoteLVData : IRecordRow
{
    /// <summary>The level that the player had to reach for the gift.</summary>
    public int ObtainedLv { get; set; }

    public void SetData(VarStore vStore, int row) => ObtainedLv = vStore.GetInt();
}

/// <summary>
/// The record of the player levels for which the player has taken the gift for users of the game hall.
/// </summary>
public sealed class QQNoteLVRecord() : Record<QQNoteLVData>(RecordNameDefine.RECORDNAME_BJ_NoteLevelRecForQQ)
{
    /// <summary>Returns whether the player has taken the gift for this level.</summary>
    public bool Obtained(int lv) => m_data.Exists(level => level.ObtainedLv == lv);
}
