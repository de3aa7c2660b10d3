namespace Ordovan.GameLogic.Net;

/// <summary>Another player, whom the player has blocked.</summary>
public sealed class BlackListData : PersonData;

/// <summary>The record of the people whom the player has blocked.</summary>
public sealed class BlackListRecord() : Record<BlackListData>(RecordNameDefine.RECORDNAME_BLACKLIST);
