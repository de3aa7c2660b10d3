namespace Ordovan.GameLogic.Net;

/// <summary>A friend.</summary>
public sealed class FriendsData : PersonData;

public sealed class FriendsRecord() : Record<FriendsData>(RecordNameDefine.RECORDNAME_FRIENDS);
