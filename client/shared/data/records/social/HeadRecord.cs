namespace Ordovan.GameLogic.Net;

/// <summary>A portrait that the player owns.</summary>
public sealed class HeadRecordData : IRecordRow
{
    public int headID { get; set; }

    /// <summary>The name of the portrait's picture.</summary>
    public string headIcon { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        headID = vStore.GetInt();
        headIcon = vStore.GetString();
    }
}

/// <summary>The record of the player's portraits.</summary>
public sealed class HeadRecord() : Record<HeadRecordData>(RecordNameDefine.RECORDNAME_HEAD);
