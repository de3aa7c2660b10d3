namespace Ordovan.GameLogic.Net;

/// <summary>Somebody the player spoke with lately.</summary>
public sealed class ContactsData : PersonData;

public sealed class ContactsRecord() : Record<ContactsData>(RecordNameDefine.RECORDNAME_CONTACTS);
