namespace Ordovan.GameLogic.Net;

public sealed class FriendsData : PersonData;

public sealed class FriendsRecord() : Record<FriendsData>(RecordNameDefine.RECORDNAME_FRIENDS);
