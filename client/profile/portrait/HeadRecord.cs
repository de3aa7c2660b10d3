namespace Ordovan.GameLogic.Net;

/// <summary>
/// A portrait that the player owns: the one from their first login, or that of an evolved hero, which then has the
/// picture of the hero's new card.
/// </summary>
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

/// <summary>
/// The record of the portraits that the player owns. Most portraits that they can choose are not in it.
/// </summary>
public sealed class HeadRecord() : Record<HeadRecordData>(RecordNameDefine.RECORDNAME_HEAD);
