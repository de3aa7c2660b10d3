namespace Ordovan.GameLogic.Net;

/// <summary>A player whom this one has blocked.</summary>
public sealed class BlackListData : PersonData;

/// <summary>The record of the players whom this one has blocked.</summary>
public sealed class BlackListRecord() : Record<BlackListData>(RecordNameDefine.RECORDNAME_BLACKLIST);
