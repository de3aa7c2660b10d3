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

public static partial class AllianceActivityModel
{
    /// <summary>
    /// Returns whether a story about a feature that only other worlds have is listed. The table of this world contains
    /// no such stories.
    /// </summary>
    public static bool IsStoryAvailable(int contest)
    {
        return contest switch
        {
            17 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND),
            15 or 16 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_EXPANSION),
            24 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_PROTECT),
            25 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT),
            28 => IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
                || IsOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ORDOVAN),
            _ => true,
        };

        static bool IsOpen(SWITCH_UPDATA_MODULE module) => API.GameFunc.GetUpdateModuleGameFuncSate(module);
    }
}
