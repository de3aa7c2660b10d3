namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The purpose of a march and the way to send it. The windows in which the player chooses an army pass it on.
/// </summary>
public abstract class ChooseArmyLogicBase
{
    const int Common = 5;

    /// <summary>
    /// The arguments that describe the march; null without arguments and after <see cref="Destroy"/>.
    /// </summary>
    public VarStore? data { get; private set; }
    public MarchType MarchT { get; set; }

    /// <summary>Whether the army crosses the player's city instead of the map.</summary>
    public bool bInnerCity { get; set; }

    /// <summary>
    /// Whether the army really leaves. It doesn't for a challenge, so tired armies can fight there, too.
    /// </summary>
    public bool RealArmy { get; set; }
    public int TargetX { get; set; }
    public int TargetY { get; set; }

    /// <summary>The number of NPC soldiers at the target; -1 when there are none.</summary>
    public int Troops { get; set; }

    /// <summary>When the beaten NPC soldiers return, and how many soldiers there are then.</summary>
    public (long Time, int Troops) Back { get; set; }

    /// <summary>Whether others hold the target, so that unknown armies may be there as well.</summary>
    public bool IsHeld { get; init; }
    public int Level { get; set; }

    /// <summary>The heroes of one NPC army at the target. There can be several armies like it.</summary>
    public List<General> Guards { get; init; } = [];
    public ArmyForbidden? ArmyForbidden { get; set; }

    /// <summary>The building that receives the transported goods.</summary>
    public WorldBuildInfo? WorldBuildInfo { get; set; }
    public int BuildType { get; set; }

    /// <summary>The city that the army moves to, or the city whose region it fights for.</summary>
    public string strCityUID { get; set; } = "";
    public int RegionID { get; set; }

    /// <summary>The index of the next argument to read.</summary>
    protected int Next { get; private set; } = Common;

    /// <param name="args">Purpose, whether inside the city, whether the army really leaves, x and y; then the values
    /// for this purpose; at the end the <see cref="ArmyForbidden"/>.</param>
    protected ChooseArmyLogicBase(VarStore? args)
    {
        data = args;
        if (args is null || args.GetCount() < Common - 1)
            return;
        MarchT = (MarchType)args.GetInt(0);
        bInnerCity = args.GetBool(1);
        RealArmy = args.GetBool(2);
        TargetX = args.GetInt(3);
        TargetY = args.GetInt(4);
        Next = ReadMarchValues(args);
        if (args.GetCount() > Next)
            ArmyForbidden = args.GetObject(Next) as ArmyForbidden;
    }

    int ReadMarchValues(VarStore args)
    {
        switch (MarchT)
        {
            case MarchType.PURPOSE_TYPE_FIGHT
            or MarchType.PURPOSE_TYPE_SWEEP
            or MarchType.PURPOSE_TYPE_STORM
            or MarchType.PURPOSE_TYPE_AUTO_SAODANG
            or MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY:
                (Troops, Level) = (args.GetInt(5), args.GetInt(6));
                if (!bInnerCity || this is ChooseArmyLogicChallenge)
                    return Common + 2;
                (RegionID, strCityUID) = (args.GetInt(7), args.GetString(8));
                return Common + 4;
            case MarchType.PURPOSE_TYPE_TRANSFER:
                strCityUID = args.GetString(5);
                return Common + 1;
            case MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT:
                WorldBuildInfo = args.GetObject(5) as WorldBuildInfo;
                return Common + 1;
            case MarchType.PURPOSE_TYPE_BUILD_FORT:
                BuildType = args.GetInt(5);
                return Common + 1;
            default:
                return Common;
        }
    }

    /// <summary>
    /// Returns how many NPC soldiers an army meets that arrives in this many seconds. In an attack, beaten soldiers can
    /// have returned by then.
    /// </summary>
    public int CountTroopsAfter(long seconds) =>
        MarchT == MarchType.PURPOSE_TYPE_FIGHT && Back.Time > 0 && Back.Time - GameTime.GetServerTimestamp <= seconds
            ? Back.Troops
            : Troops;

    public MarchKind Kind => MarchKind.Of(MarchT);

    /// <summary>The name of the target or of the opponent.</summary>
    public virtual string Goal => ChooseArmySurePanelService.NameOf(new(TargetX, TargetY));

    /// <summary>Returns whether the hero takes part in the fight. Others of the army only watch.</summary>
    public virtual bool TakesPart(General hero) => true;

    /// <param name="varStore">The chosen <see cref="ArmyItem"/>, the purpose, and 1 to refill the army first; then for
    /// training 1 and the number of rounds, or for a transport the list of goods.</param>
    public abstract void OnSendChooseArmy(VarStore? varStore);

    public void Destroy() => data = null;
}

/// <summary>An attack on the guards of a region in the player's city.</summary>
public sealed class ChooseArmyLogicInnerCity(VarStore? args) : ChooseArmyLogicBase(args)
{
    public override string Goal =>
        BuildingWindows.Data?.GetRegionConfigInfo(RegionID) is { } region
            ? API.Text.GetUIString(region.RegionName)
            : "";

    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (varStore is not null)
            UnLockRegionPanelService.SendArmy(
                RegionID,
                (varStore.GetObject(0) as ArmyItem)?.army?.strUID ?? "",
                strCityUID
            );
    }
}

/// <summary>An attempt at a stage of a challenge. The last argument is the kind of challenge.</summary>
public sealed class ChooseArmyLogicChallenge : ChooseArmyLogicBase
{
    public ChooseArmyLogicChallenge(VarStore? args)
        : base(args) => ChallengeType = args?.GetCount() > Next + 1 ? args.GetInt(Next + 1) : 0;

    public int ChallengeType { get; set; }

    static ChallengeDataService? Data => API.DataService.Running<ChallengeDataService>();
    NewFormationChallengeData? Today => Data?.GetNewFormationChallengeData(ChallengeType);

    /// <summary>Text that names the only soldier type that fights; empty when all types do.</summary>
    public string OnlySoldiers =>
        Today is { } today
            ? API.Text.GetUIString(
                "UI_NewFormationOnly",
                API.Text.GetUIString("UI_NewFormationArmyType" + today.ArmyType)
            )
            : "";

    /// <summary>Text with the number of attempts left today; empty when there is no limit.</summary>
    public string Tries =>
        Data?.TriesOf(ChallengeType) is var (left, most) ? API.Text.GetUIString("UIChallenge004", left, most) : "";

    public override string Goal
    {
        get
        {
            var name = API.Text.GetUIString(Data?.GetChallengeConfInfo(ChallengeType)?.UIChallengeName ?? "");
            return Guards is [var leader, ..]
                ? Wording.Said(name, HeroManager.Instance.GetEvoCardName(leader.strID))
                : name;
        }
    }

    public override bool TakesPart(General hero) => Today is not { } today || hero.nSoldier == today.ArmyType - 1;

    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (
            varStore is null
            || data is null
            || varStore.GetObject(0) is not ArmyItem { army.strUID: { Length: > 0 } army }
        )
            return;
        Data?.TryChallenge(
            army,
            ChallengeType,
            varStore.GetInt(2) == 1
                ? CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO
                : CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
            ""
        );
    }
}
