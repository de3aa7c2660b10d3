namespace Ordovan.GameLogic.Net;

/// <summary>A person in the player's contacts.</summary>
public sealed class ContactsData : PersonData;

/// <summary>The record of the players whom the player has added to their contacts.</summary>
public sealed class ContactsRecord() : Record<ContactsData>(RecordNameDefine.RECORDNAME_CONTACTS);
