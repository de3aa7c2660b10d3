/*
 * Reads the rewards taken in the ranking challenge; lookups are left to the callers, as the record
 * adds nothing to its base class.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A reward of the ranking challenge that the player has taken.</summary>
public sealed class RankChalRewardData : IRecordRow
{
    public int WinSessions { get; set; }
    public int ChallengeDifficult { get; set; }
    public int ObtainRewardState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        // Three ints in the server's column order; swapping two would go unnoticed by the
        // compiler.
        WinSessions = vStore.GetInt();
        ChallengeDifficult = vStore.GetInt();
        ObtainRewardState = vStore.GetInt();
    }
}

public sealed class RankChalRewardRecord()
    : Record<RankChalRewardData>(RecordNameDefine.RECORDNAME_RANK_CHA_REWARD_REC);
