namespace Ordovan.GameLogic.Net;

/// <summary>A friend of the player.</summary>
public sealed class FriendsData : PersonData;

public sealed class FriendsRecord() : Record<FriendsData>(RecordNameDefine.RECORDNAME_FRIENDS);
