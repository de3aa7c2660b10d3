namespace Ordovan.GameLogic.Net;

/// <summary>Another player in a list of people, such as the friends.</summary>
public abstract class PersonData : IRecordRow
{
    public string uID { get; set; } = "";
    public string playerName { get; set; } = "";
    public string allianName { get; set; } = "";
    public short headID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        uID = vStore.GetString();
        playerName = vStore.GetWideStr();
        allianName = vStore.GetWideStr();
        headID = vStore.GetShort();
    }
}
