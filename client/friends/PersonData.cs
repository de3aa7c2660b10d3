namespace Ordovan.GameLogic.Net;

/// <summary>Another player in a list of people, such as the friends.</summary>
public abstract class PersonData : IRecordRow
{
    /// <summary>The id of the player.</summary>
    public string uID { get; set; } = "";
    public string playerName { get; set; } = "";
    public string allianName { get; set; } = "";

    /// <summary>The id of the player's portrait.</summary>
    public short headID { get; set; }

    public virtual void SetData(VarStore vStore, int row)
    {
        uID = vStore.GetString();
        playerName = vStore.GetWideStr();
        allianName = vStore.GetWideStr();
        headID = vStore.GetShort();
    }
}
