namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until an alliance calls its members to a place.</summary>
public sealed class AllianceNoticeDataService : ShellService
{
    /// <summary>The place that the alliance attacks or defends; none while there is none.</summary>
    public GuildNoticeData? mGuildNoticeData => null;
}

public sealed class GuildNoticeData
{
    public int nPosX, nPosY, nCurGuard, nMaxGuard;
    public long nCurDur, nMaxDur, lLastUpdateTime;
    public string strNickName = "";
}
