namespace Ordovan.GameLogic.Net;

/// <summary>A picture that the player has for a portrait, such as that of a hero who has evolved.</summary>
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
/// The record of the player's own pictures for portraits. Most portraits that they can choose are not in it.
/// </summary>
public sealed class HeadRecord() : Record<HeadRecordData>(RecordNameDefine.RECORDNAME_HEAD);
