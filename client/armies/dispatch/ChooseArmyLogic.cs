namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The plan of a march: its purpose, its target and the enemies there. The window that offers the march creates the
/// plan, the windows in which the player chooses and confirms an army pass it on, and <see cref="OnSendChooseArmy"/>
/// sends the army.
/// </summary>
public abstract class ChooseArmyLogicBase(MarchType purpose, int x, int y)
{
    /// <summary>The purpose of the march.</summary>
    public MarchType MarchT => purpose;

    /// <summary>
    /// The coordinates of the target. For fights inside the player's city these are those of the city.
    /// </summary>
    public int TargetX => x;

    public int TargetY => y;

    /// <summary>Whether the army crosses the player's city instead of the map.</summary>
    public virtual bool bInnerCity => false;

    /// <summary>Whether the army can lose soldiers. In a challenge it can't.</summary>
    public virtual bool RealArmy => true;

    /// <summary>The number of NPC soldiers at the target.</summary>
    public int Troops { get; set; }

    /// <summary>When the beaten NPC soldiers return, and how many soldiers there are then.</summary>
    public (long Time, int Troops) Back { get; set; }

    /// <summary>Whether another player or an alliance holds the target, whose armies may be there too.</summary>
    public bool IsHeld { get; init; }

    /// <summary>The level of the NPC soldiers.</summary>
    public int Level { get; init; }

    /// <summary>The heroes of one NPC army at the target. There can be several armies like it.</summary>
    public List<General> Guards { get; init; } = [];

    /// <summary>The soldiers and formations that can't take part; null if all can.</summary>
    public ArmyForbidden? ArmyForbidden { get; init; }

    /// <summary>The building that receives the transported goods; null for other marches.</summary>
    public WorldBuildInfo? WorldBuildInfo { get; init; }

    /// <summary>The kind of building that the army helps to build.</summary>
    public CityType BuildType { get; init; }

    /// <summary>
    /// Returns how many NPC soldiers an army meets that arrives in this many seconds. In an attack, beaten soldiers can
    /// have returned by then.
    /// </summary>
    public int CountTroopsAfter(long seconds)
    {
        var haveReturned = Back.Time > 0 && Back.Time - GameTime.GetServerTimestamp <= seconds;
        return MarchT == MarchType.PURPOSE_TYPE_FIGHT && haveReturned ? Back.Troops : Troops;
    }

    public MarchKind Kind => MarchKind.Of(MarchT);

    /// <summary>The name of the target or of the opponent.</summary>
    public virtual string Goal => ChooseArmySurePanelService.NameOf(new(TargetX, TargetY));

    /// <summary>Returns whether the hero takes part in the fight. The army's other heroes only watch.</summary>
    public virtual bool TakesPart(General hero) => true;

    /// <summary>Sends the army that the player has chosen.</summary>
    public abstract void OnSendChooseArmy(MarchChoice choice);
}

/// <summary>The army and the options that the player has chosen for a march.</summary>
/// <param name="Row">The army, with its route to the target.</param>
/// <param name="Refill">Whether to fill the army with soldiers first.</param>
public sealed record MarchChoice(ArmyItem Row, bool Refill)
{
    /// <summary>The number of rounds that the army trains.</summary>
    public int Rounds { get; init; }

    /// <summary>The goods that the army carries.</summary>
    public List<GoodsAmount> Goods { get; init; } = [];
}

/// <summary>An attack on the guards of a region in one of the player's cities.</summary>
public sealed class ChooseArmyLogicInnerCity(int x, int y) : ChooseArmyLogicBase(MarchType.PURPOSE_TYPE_FIGHT, x, y)
{
    public override bool bInnerCity => true;

    /// <summary>The city with the region.</summary>
    public required string strCityUID { get; init; }

    public required int RegionID { get; init; }

    public override string Goal =>
        BuildingWindows.Data?.GetRegionConfigInfo(RegionID) is { } region
            ? API.Text.GetUIString(region.RegionName)
            : "";

    public override void OnSendChooseArmy(MarchChoice choice) =>
        UnLockRegionPanelService.SendArmy(RegionID, choice.Row.army.strUID, strCityUID);
}

/// <summary>An attempt at a stage of a challenge.</summary>
public sealed class ChooseArmyLogicChallenge(int x, int y) : ChooseArmyLogicBase(MarchType.PURPOSE_TYPE_FIGHT, x, y)
{
    public override bool bInnerCity => true;
    public override bool RealArmy => false;

    /// <summary>The kind of challenge, a constant of <see cref="ChallengeDataService"/>.</summary>
    public required int ChallengeType { get; init; }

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

    /// <summary>A text with the number of attempts left today; empty if there is no limit.</summary>
    public string Tries =>
        Data?.TriesOf(ChallengeType) is var (left, most) ? API.Text.GetUIString("UIChallenge004", left, most) : "";

    public override string Goal
    {
        get
        {
            var name = API.Text.GetUIString(Data?.GetChallengeConfInfo(ChallengeType)?.UIChallengeName ?? "");
            return Guards is [var leader, ..]
                ? Wording.Labelled(name, HeroManager.Instance.GetEvoCardName(leader.strID))
                : name;
        }
    }

    public override bool TakesPart(General hero) => Today is not { } today || hero.nSoldier == today.ArmyType - 1;

    public override void OnSendChooseArmy(MarchChoice choice) =>
        Data?.TryChallenge(
            choice.Row.army.strUID,
            ChallengeType,
            choice.Refill
                ? CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO
                : CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
            cityUID: ""
        );
}
