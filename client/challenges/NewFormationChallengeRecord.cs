namespace Ordovan.GameLogic.Net;

/// <summary>The player's progress in the formation challenge.</summary>
public sealed class NewFormationChallengeData : ArmyChallengeData
{
    /// <summary>The class of soldiers that can take part today: 1 for infantry, 2 for cavalry, 3 for archers.</summary>
    public int ArmyType { get; set; }

    /// <summary>1 if the player has beaten all opponents of the day, otherwise 0.</summary>
    public int IsClearance { get; set; }

    public bool AreAllBeaten => IsClearance == TableFlag.Yes;

    public override void SetData(VarStore vStore, int row)
    {
        base.SetData(vStore, row);
        ArmyType = vStore.GetInt();
        IsClearance = vStore.GetInt();
    }
}

/// <summary>The record of the player's progress in the formation challenge.</summary>
public sealed class NewFormationChallengeRecord()
    : Record<NewFormationChallengeData>(RecordNameDefine.RECORDNAME_NEW_CHALLENGE_REC)
{
    public bool HasChallenge(ChallengeType kind) => GetNewFormationChallengeData(kind) != null;

    /// <summary>Returns the player's progress in the formation challenge, or null if there is none.</summary>
    public NewFormationChallengeData? GetNewFormationChallengeData(ChallengeType kind) =>
        m_data.Find(challenge => challenge.ChallengeType == kind);
}
