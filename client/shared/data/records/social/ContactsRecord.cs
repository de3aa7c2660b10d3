namespace Ordovan.GameLogic.Net;

/// <summary>Somebody with whom the player has chatted recently.</summary>
public sealed class ContactsData : PersonData;

/// <summary>The record of those with whom the player has chatted recently.</summary>
public sealed class ContactsRecord() : Record<ContactsData>(RecordNameDefine.RECORDNAME_CONTACTS);
