/*
 * Describes a contact as a row read from a VarStore; the record class only binds that row type to
 * its record name.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>Somebody the player spoke with lately.</summary>
public sealed class ContactsData : IRecordRow
{
    public string uID { get; set; } = "";
    public string playerName { get; set; } = "";
    public string allianName { get; set; } = "";
    public short headID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        // The id uses GetString but both names use GetWideStr, so the calls aren't
        // interchangeable.
        uID = vStore.GetString();
        playerName = vStore.GetWideStr();
        allianName = vStore.GetWideStr();
        headID = vStore.GetShort();
    }
}

public sealed class ContactsRecord() : Record<ContactsData>(RecordNameDefine.RECORDNAME_CONTACTS);
