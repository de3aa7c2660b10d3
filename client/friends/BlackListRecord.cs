namespace Ordovan.GameLogic.Net;

/// <summary>A player whose messages are blocked.</summary>
public sealed class BlackListData : PersonData;

/// <summary>The record of the players whose messages are blocked.</summary>
public sealed class BlackListRecord() : Record<BlackListData>(RecordNameDefine.RECORDNAME_BLACKLIST);
