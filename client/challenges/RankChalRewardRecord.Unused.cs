namespace Ordovan.GameLogic.Net;

/// <summary>
/// Not in use. A reward that the player has got for victories in this season of the ranked challenge.
/// </summary>
public sealed class RankChalRewardData : IRecordRow
{
    /// <summary>The number of victories for which the player got the reward.</summary>
    public int WinSessions { get; set; }

    /// <summary>The difficulty level of the challenge.</summary>
    public int ChallengeDifficult { get; set; }

    /// <summary>Whether the player has got the reward. Always 1, because they get it immediately.</summary>
    public int ObtainRewardState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        WinSessions = vStore.GetInt();
        ChallengeDifficult = vStore.GetInt();
        ObtainRewardState = vStore.GetInt();
    }
}

/// <summary>
/// Not in use. The record of the rewards that the player has got for victories in this season of the ranked challenge.
/// </summary>
public sealed class RankChalRewardRecord()
    : Record<RankChalRewardData>(RecordNameDefine.RECORDNAME_RANK_CHA_REWARD_REC);
