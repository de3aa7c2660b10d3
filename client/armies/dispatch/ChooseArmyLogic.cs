namespace Ordovan.GameLogic.Scene.World;

/// <summary>What an army is sent out for, and how the order is given. It goes along with the windows in which the army is chosen.</summary>
public abstract class ChooseArmyLogicBase
{
    const int Common = 5;

    /// <summary>Null for an order that nobody described.</summary>
    public VarStore? data { get; private set; }
    public MarchType MarchT { get; set; }
    /// <summary>The army crosses the player's city, not the map.</summary>
    public bool bInnerCity { get; set; }
    /// <summary>It really leaves; in a challenge a tired army may fight as well.</summary>
    public bool RealArmy { get; set; }
    public int TargetX { get; set; }
    public int TargetY { get; set; }
    /// <summary>Soldiers of the game's own who wait there; -1 for nobody.</summary>
    public int Troops { get; set; }
    /// <summary>When those who were beaten are back, and how many there are then.</summary>
    public (long Time, int Troops) Back { get; set; }
    /// <summary>Others hold the place: nobody knows whose armies wait there besides.</summary>
    public bool IsHeld { get; init; }
    public int Level { get; set; }
    /// <summary>The heroes of one army that the game puts up there; there may be several such armies.</summary>
    public List<General> Guards { get; init; } = [];
    public ArmyForbidden? ArmyForbidden { get; set; }
    /// <summary>Where goods go.</summary>
    public WorldBuildInfo? WorldBuildInfo { get; set; }
    public int BuildType { get; set; }
    /// <summary>The city that the army moves to, or where a region is fought for.</summary>
    public string strCityUID { get; set; } = "";
    public int RegionID { get; set; }

    /// <summary>Where the next value of the order stands.</summary>
    protected int Next { get; private set; } = Common;

    /// <param name="args">Purpose, in the city, real army, x, y; then what this purpose needs; last, who may not go.</param>
    protected ChooseArmyLogicBase(VarStore? args)
    {
        data = args;
        if (args is null || args.GetCount() < Common - 1) return;
        MarchT = (MarchType)args.GetInt(0);
        bInnerCity = args.GetBool(1);
        RealArmy = args.GetBool(2);
        TargetX = args.GetInt(3);
        TargetY = args.GetInt(4);
        Next = ReadMore(args);
        if (args.GetCount() > Next) ArmyForbidden = args.GetObject(Next) as ArmyForbidden;
    }

    int ReadMore(VarStore args)
    {
        switch (MarchT)
        {
            case MarchType.PURPOSE_TYPE_FIGHT or MarchType.PURPOSE_TYPE_SWEEP or MarchType.PURPOSE_TYPE_STORM
                or MarchType.PURPOSE_TYPE_AUTO_SAODANG or MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY:
                (Troops, Level) = (args.GetInt(5), args.GetInt(6));
                if (!bInnerCity || this is ChooseArmyLogicChallenge) return Common + 2;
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
            default: return Common;
        }
    }

    /// <summary>Those whom an army meets that needs so many seconds. A sweep meets one army, whoever was beaten.</summary>
    public int TroopsIn(long seconds) =>
        MarchT == MarchType.PURPOSE_TYPE_FIGHT && Back.Time > 0 && Back.Time - GameTime.GetServerTimestamp <= seconds ? Back.Troops : Troops;

    public MarchKind Kind => MarchKind.Of(MarchT);

    /// <summary>Where it goes, or whom it meets.</summary>
    public virtual string Goal => ChooseArmySurePanelService.NameOf(new(TargetX, TargetY));
    /// <summary>Others of the army look on.</summary>
    public virtual bool Fights(General hero) => true;

    /// <param name="varStore">
    /// The chosen <see cref="ArmyItem"/>, the purpose, and 1 when it is filled up first; then for training 1 and the rounds, or a list of the goods
    /// that it carries.
    /// </param>
    public abstract void OnSendChooseArmy(VarStore? varStore);

    public void Destroy() => data = null;
}

/// <summary>An army of the city drives off the guard of a region.</summary>
public sealed class ChooseArmyLogicInnerCity(VarStore? args) : ChooseArmyLogicBase(args)
{
    public override string Goal => BuildingWindows.Data?.GetRegionConfigInfo(RegionID) is { } region ? API.Text.GetUIString(region.RegionName) : "";

    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (varStore is not null) UnLockRegionPanelService.SendArmy(RegionID, (varStore.GetObject(0) as ArmyItem)?.army?.strUID ?? "", strCityUID);
    }
}

/// <summary>An army takes on a stage of a challenge. Last in its order stands the kind of challenge.</summary>
public sealed class ChooseArmyLogicChallenge : ChooseArmyLogicBase
{
    public ChooseArmyLogicChallenge(VarStore? args) : base(args) => ChallengeType = args?.GetCount() > Next + 1 ? args.GetInt(Next + 1) : 0;

    public int ChallengeType { get; set; }

    static ChallengeDataService? Data => API.DataService.Running<ChallengeDataService>();
    NewFormationChallengeData? Today => Data?.GetNewFormationChallengeData(ChallengeType);

    /// <summary>The one kind of soldiers that fights; empty when all do.</summary>
    public string OnlySoldiers => Today is { } today
        ? API.Text.GetUIString("UI_NewFormationOnly", API.Text.GetUIString("UI_NewFormationArmyType" + today.ArmyType)) : "";

    /// <summary>How often an army may still try itself today; empty where nobody counts.</summary>
    public string Tries => Data?.TriesOf(ChallengeType) is var (left, most) ? API.Text.GetUIString("UIChallenge004", left, most) : "";

    public override string Goal
    {
        get
        {
            var name = API.Text.GetUIString(Data?.GetChallengeConfInfo(ChallengeType)?.UIChallengeName ?? "");
            return Guards is [var leader, ..] ? Wording.Said(name, HeroManager.Instance.GetEvoCardName(leader.strID)) : name;
        }
    }

    public override bool Fights(General hero) => Today is not { } today || hero.nSoldier == today.ArmyType - 1;

    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (varStore is null || data is null || varStore.GetObject(0) is not ArmyItem { army.strUID: { Length: > 0 } army }) return;
        Data?.TryChallenge(army, ChallengeType, varStore.GetInt(2) == 1 ? CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO : CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, "");
    }
}
