namespace Ordovan.GameLogic.Scene.World;

/// <summary>What an army is sent out for, and how the order is given. It goes along with the windows in which the army is chosen.</summary>
public abstract class ChooseArmyLogicBase
{
    /// <summary>Null for an order that nobody described.</summary>
    public VarStore? data { get; private set; }
    public MarchType MarchT { get; set; }
    /// <summary>The army crosses the player's city, not the map.</summary>
    public bool bInnerCity { get; set; }
    /// <summary>It really leaves; in a challenge a tired army may fight as well.</summary>
    public bool RealArmy { get; set; }
    public int TargetX { get; set; }
    public int TargetY { get; set; }
    public int Troops { get; set; }
    public int Level { get; set; }
    public int RegionID { get; set; }
    public string strCityUID { get; set; } = "";
    public ArmyForbidden? ArmyForbidden { get; set; }

    /// <param name="args">
    /// Purpose, in the city, real army, x, y; then the soldiers and the level of the target, in the city also the region and the city;
    /// last, who may not go.
    /// </param>
    protected ChooseArmyLogicBase(VarStore? args)
    {
        const int common = 5, withTarget = 7, withRegion = 9;
        data = args;
        if (args is null || args.GetCount() < common - 1) return;
        MarchT = (MarchType)args.GetInt(0);
        bInnerCity = args.GetBool(1);
        RealArmy = args.GetBool(2);
        TargetX = args.GetInt(3);
        TargetY = args.GetInt(4);
        var next = common;
        if (HasTarget(MarchT))
        {
            (Troops, Level, next) = (args.GetInt(5), args.GetInt(6), withTarget);
            if (bInnerCity) (RegionID, strCityUID, next) = (args.GetInt(7), args.GetString(8), withRegion);
        }
        if (args.GetCount() > next) ArmyForbidden = args.GetObject(next) as ArmyForbidden;

        static bool HasTarget(MarchType purpose) => purpose is MarchType.PURPOSE_TYPE_FIGHT or MarchType.PURPOSE_TYPE_SWEEP
            or MarchType.PURPOSE_TYPE_STORM or MarchType.PURPOSE_TYPE_AUTO_SAODANG or MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY;
    }

    /// <summary>The key of what the army sets out for.</summary>
    public string Title => MarchT switch
    {
        MarchType.PURPOSE_TYPE_Defend => "Redeploy_ZhuJun",
        MarchType.PURPOSE_TYPE_TRANSFER => "ArmyDynamicStatus3",
        MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT => "Redeploy_YunLiang",
        MarchType.PURPOSE_TYPE_BUILD_FORT => "Redeploy_JianShe",
        MarchType.PURPOSE_TYPE_SWEEP => "Redeploy_SuppleSweep",
        MarchType.PURPOSE_TYPE_AUTO_DEFEND => "UIRedeploy59",
        MarchType.PURPOSE_TYPE_AUTO_SAODANG => "UI_AutoSaoDang",
        MarchType.PURPOSE_TYPE_COLLECT => "UI_Collect",
        MarchType.PURPOSE_TYPE_SEARCH => "UI_Search",
        MarchType.PURPOSE_TYPE_TRAIN => "UI_Train",
        MarchType.PURPOSE_TYPE_SALVAGE => "UI_Salvage",
        MarchType.PURPOSE_TYPE_PVP => "UI_PVP",
        MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC => "UI_Trade20",
        MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY => "UI_SingularityStudy",
        MarchType.PURPOSE_TYPE_SINGULARITY_HUNT => "UI_SearchTreasure",
        MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS => "UI_SearchSecret",
        MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING => "UI_SearchAddress",
        MarchType.PURPOSE_TYPE_SINGULARITY_PROBE => "UI_SearchInFog",
        MarchType.PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE or MarchType.PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE => "UI_GrowthReward_04",
        MarchType.PURPOSE_TYPE_AUTO_EXPEDITION => "UI_AutoExpedition",
        _ => "MainPanel_MarchStateFight",
    };

    /// <param name="varStore">The chosen <see cref="ArmyItem"/>, the purpose, and whether it is filled up first.</param>
    public abstract void OnSendChooseArmy(VarStore? varStore);

    public virtual void Destroy() => data = null;
}

/// <summary>An army of the city drives off the guard of a region.</summary>
public sealed class ChooseArmyLogicInnerCity(VarStore? args) : ChooseArmyLogicBase(args)
{
    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (varStore is not null) UnLockRegionPanelService.SendArmy(RegionID, (varStore.GetObject(0) as ArmyItem)?.army?.strUID ?? "", strCityUID);
        API.UIService.OpenGround<MainPanelService>(VarStores.Of(true));
    }
}
