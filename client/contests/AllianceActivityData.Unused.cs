namespace Ordovan.GameLogic.Service;

// Members that nothing uses.
public sealed partial class AllianceActivityMain
{
    /// <summary>The server time at which the contest for the hegemony begins, 0 for all others.</summary>
    public long BeginTime;
}

// The values of a WarPrize under other names.
public sealed partial class AllianceActivityTask
{
    public int MinWinScore => War.WinScore.Min;
    public int MaxWinScore => War.WinScore.Max;
    public int MinLoseScore => War.LostScore.Min;
    public int MaxLoseScore => War.LostScore.Max;
    public int MinExploit => War.Exploit.Min;
    public int MaxExplot => War.Exploit.Max;
}
