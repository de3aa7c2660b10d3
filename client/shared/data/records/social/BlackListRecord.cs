namespace Ordovan.GameLogic.Net;

/// <summary>A player whose messages are blocked.</summary>
public sealed class BlackListData : PersonData;

public sealed class BlackListRecord() : Record<BlackListData>(RecordNameDefine.RECORDNAME_BLACKLIST);
