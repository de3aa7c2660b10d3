namespace Ordovan.GameLogic.Scene.World;

/// <summary>An army marches over the world map.</summary>
public sealed class ChooseArmyLogicWorldMap(VarStore? args) : ChooseArmyLogicBase(args)
{
    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (varStore is null || data is null) return;
        if (varStore.GetObject(0) is not ArmyItem { army: { } army, areaList: { } way } row)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("logic_error", 102));
            return;
        }
        MarchT = (MarchType)varStore.GetInt(1);
        if (row.CanReach != FighterHelper.Reachable)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("ChooseArmyPanel_PathBlock"));
            return;
        }
        if (IsAttack(MarchT) && IsGuest(army))
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_CantAttack_Fort"));
            return;
        }
        object[] points = [2 * way.Count, .. way.SelectMany(static point => new object[] { point.x, point.y })];
        if (MarchT == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT)
        {
            var goods = varStore.GetObject(3) as List<long> ?? [];
            API.DataService.Running<MarchTransPortService>()?.TransPort([army.strUID, goods.Count, .. goods.Cast<object>(), .. points]);
            return;
        }
        object[] rounds = MarchT == MarchType.PURPOSE_TYPE_TRAIN ? [varStore.GetInt(3), varStore.GetInt(4)] : [];
        Helper.Net.Send(MapOrders.CS_SUB_MSG_MARCH, [army.strUID, (int)MarchT, varStore.GetInt(2), .. rounds, .. points]);
    }

    static bool IsAttack(MarchType purpose) =>
        purpose is MarchType.PURPOSE_TYPE_FIGHT or MarchType.PURPOSE_TYPE_STORM or MarchType.PURPOSE_TYPE_AUTO_EXPEDITION;

    /// <summary>It lives in a fort, and others hold the town of that land. On sheltered land newcomers attack all the same.</summary>
    static bool IsGuest(ArmyInfo army)
    {
        if (WorldMapManager.Instance is not { } map || map.GetArea(army.nReturnX, army.nReturnY) is not { } home) return false;
        return map.WorldBuild.GetBuildInfo(home.center.x, home.center.y) is { AllianceName.Length: > 0 } host && host.PlayerUID != API.Role.UniqueId
            && host.AllianceName != API.Role.GuildName && !IsForNewcomers(home.parent);
    }

    static bool IsForNewcomers(int province)
    {
        if (!API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT)) return false;
        if (API.Serial.GetXmlSerializer<AncientCountrySerializer>() is not { } countries) return false;
        countries.GetLandType(province, out var land);
        return land.Contains(LandType.NewPlayer);
    }

    /// <summary>An army with its way to the target, and how long it takes.</summary>
    /// <param name="sameStart">One that lives at the same place: only the speed differs.</param>
    public ArmyItem Reach(ArmyInfo army, ArmyItem? sameStart = null)
    {
        var (goal, time, way) = (new IntVector2(TargetX, TargetY), 0L, new List<IntVector2>());
        if (sameStart is { areaList: { } known })
            return new(army, sameStart.CanReach, sameStart.CanReach == FighterHelper.Reachable ? FighterHelper.Instance.GetReachTime(known, army.Speed, MarchT) : 0,
                known, goal, this);
        var reach = FighterHelper.Instance.GetReachTime(new(army.nReturnX, army.nReturnY), goal, MarchT, army.Speed, ref time, ref way);
        return new(army, reach, time, way, goal, this);
    }
}
