namespace Ordovan.GameLogic.Net;

/// <summary>Somebody the player does not want to hear.</summary>
public sealed class BlackListData : PersonData;

public sealed class BlackListRecord() : Record<BlackListData>(RecordNameDefine.RECORDNAME_BLACKLIST);
