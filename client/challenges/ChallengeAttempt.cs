namespace Ordovan.GameLogic.Scene.World;

/// <summary>An attempt at a stage of a challenge.</summary>
public class ChallengeAttempt(int x, int y) : MarchPlan(MarchType.PURPOSE_TYPE_FIGHT, x, y)
{
    public override bool bInnerCity => true;
    public override bool RealArmy => false;

    public required ChallengeType ChallengeType { get; init; }

    static ChallengeDataService? Data => API.DataService.Running<ChallengeDataService>();
    NewFormationChallengeData? Today => Data?.GetNewFormationChallengeData(ChallengeType);

    /// <summary>A text that names the only soldier type that fights; empty if all types do.</summary>
    public string OnlySoldiers =>
        Today is { } today
            ? API.Text.GetUIString(
                "UI_NewFormationOnly",
                API.Text.GetUIString("UI_NewFormationArmyType" + today.ArmyType)
            )
            : "";

    /// <summary>A text with the number of tries left today; empty if there is no limit.</summary>
    public string TriesText =>
        Data?.GetTries(ChallengeType) is { } tries
            ? API.Text.GetUIString("UIChallenge004", tries.Remaining, tries.Max) // "Tries {0} / {1}"
            : "";

    public override string TargetName
    {
        get
        {
            var name = API.Text.GetUIString(Data?.GetChallengeConfInfo(ChallengeType)?.UIChallengeName ?? "");
            return Guards is [var leader, ..] ? Wording.Labelled(name, HeroManager.GetName(leader.strID)) : name;
        }
    }

    public override bool TakesPart(General hero) =>
        Today is not { } today || hero.nSoldier == (int)ChallengeRules.SoldiersOf(today.ArmyType);

    /// <summary>
    /// Sends the army to the challenge. With the testing command QuickAttack, which sets <see
    /// cref="MarchChoice.Refill"/>, an army that has just fought doesn't have to walk there again.
    /// </summary>
    public override void Send(MarchChoice choice) =>
        Data?.TryChallenge(
            choice.Row.army.strUID,
            ChallengeType,
            choice.Refill
                ? CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO
                : CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
            cityUID: ""
        );
}
