/*
 * Extends the shared challenge columns with two more and finds a row by its challenge type.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>The player's progress in the formation challenge.</summary>
public sealed class NewFormationChallengeData : ArmyChallengeData
{
    public int ArmyType { get; set; }
    public int IsClearance { get; set; }

    public override void SetData(VarStore vStore, int row)
    {
        // Must come first, because it moves the store past the shared columns to ArmyType.
        base.SetData(vStore, row);
        ArmyType = vStore.GetInt();
        IsClearance = vStore.GetInt();
    }
}

public sealed class NewFormationChallengeRecord()
    : Record<NewFormationChallengeData>(RecordNameDefine.RECORDNAME_NEW_CHALLENGE_REC)
{
    public bool HasChallenge(int ChallengeType) => GetNewFormationChallengeData(ChallengeType) != null;

    /// <summary>
    /// Gives the first match, or null if the type has no row.
    /// </summary>
    public NewFormationChallengeData? GetNewFormationChallengeData(int ChallengeType) =>
        m_data.Find(challenge => challenge.ChallengeType == ChallengeType);
}
