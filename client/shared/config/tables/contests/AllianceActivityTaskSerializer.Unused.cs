namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing uses.
public sealed partial class AllianceActivityTaskInfo
{
    // The values of War under other names.
    public int MinWinScore => War.WinScore.Min;
    public int MaxWinScore => War.WinScore.Max;
    public int MinLoseScore => War.LostScore.Min;
    public int MaxLoseScore => War.LostScore.Max;
    public int MinExploit => War.Exploit.Min;
    public int MaxExploit => War.Exploit.Max;
}
