namespace Ordovan.GameLogic.Net;

/// <summary>
/// Not in use. A difficulty level of the formation challenge that the player has cleared, and whose reward they got.
/// </summary>
public sealed class ChallengeRewardData : IRecordRow
{
    /// <summary>The kind of soldiers that the challenge was for.</summary>
    public int subType { get; set; }

    /// <summary>The difficulty level of the challenge.</summary>
    public int diffcult { get; set; }

    /// <summary>Whether the player has got the reward. Always 1, because they get it immediately.</summary>
    public int state { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        subType = vStore.GetInt();
        diffcult = vStore.GetInt();
        state = vStore.GetInt();
    }
}

/// <summary>Not in use. The record of the levels of the formation challenge whose reward the player has got.</summary>
public sealed class ChallengeRewardRecord() : Record<ChallengeRewardData>(RecordNameDefine.CHALLENGE_REWARD_REC)
{
    // ---------- not in use

    /// <summary>Returns whether a difficulty level is the hardest one of its challenge and has been cleared.</summary>
    public bool BClearance(int subtype, int diffcult, int maxDiffcult) =>
        diffcult == maxDiffcult && m_data.Exists(reward => reward.subType == subtype && reward.diffcult == diffcult);
}
