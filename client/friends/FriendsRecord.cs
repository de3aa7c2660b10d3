namespace Ordovan.GameLogic.Net;

/// <summary>A friend of the player.</summary>
public sealed class FriendsData : PersonData;

/// <summary>The record of the player's friends.</summary>
public sealed class FriendsRecord() : Record<FriendsData>(RecordNameDefine.RECORDNAME_FRIENDS);
