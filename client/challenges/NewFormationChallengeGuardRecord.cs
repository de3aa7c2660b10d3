namespace Ordovan.GameLogic.Net;

/// <summary>An army that defends a formation challenge.</summary>
public sealed class NewFormationChallengeGuardData : IRecordRow
{
    public int NPCArmyID { get; set; }

    /// <summary>1 if the player has beaten this army today, otherwise 0.</summary>
    public int NPCIsDefeated { get; set; }

    public bool IsDefeated => NPCIsDefeated == TableFlag.Yes;

    public void SetData(VarStore vStore, int row)
    {
        NPCArmyID = vStore.GetInt();
        vStore.Position++; // The client doesn't read this column.
        NPCIsDefeated = vStore.GetInt();
        SoldierPercent = vStore.GetFloat();
    }

    // ---------- not in use

    /// <summary>The server always sends 1.</summary>
    public float SoldierPercent { get; set; }

    /// <summary>Returns a copy of the row.</summary>
    public NewFormationChallengeGuardData Clone() => (NewFormationChallengeGuardData)MemberwiseClone();
}

/// <summary>
/// The record of the armies that the player can fight in today's formation challenge, and whether they are
/// beaten.
/// </summary>
public sealed class NewFormationChallengeGuardRecord()
    : Record<NewFormationChallengeGuardData>(RecordNameDefine.CHALLENGE_GUARD_REC)
{
    /// <summary>The next army for the player to fight, or null if all are beaten.</summary>
    public NewFormationChallengeGuardData? NextGuard => m_data.Find(static guard => !guard.IsDefeated);

    // ---------- not in use

    public bool HasChallenge(int NPCIndex) => m_data.Exists(guard => guard.NPCArmyID == NPCIndex);
}
