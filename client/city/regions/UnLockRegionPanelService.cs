namespace Ordovan.GameLogic.Service;

/// <summary>The window with the guards of a region, and what its land brings.</summary>
public sealed class UnLockRegionPanelService : WindowService<UnLockRegionPanel>
{
    /// <summary>The ID of the region.</summary>
    public sealed record Arguments(int Region);

    int mRegionID;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
            mRegionID = arguments.Region;
        Receive(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_ARMY_BEGIN_SUC, OnUnLockRegionHandler);
        Listen(EventDefine.UnLockAreaRecord_Change, _ => Refresh());
        Listen(EventDefine.OnUnlockLineRecordChange, _ => Refresh());
    }

    /// <summary>
    /// Shows whether the region can be attacked now, or closes the window when an army has beaten the guards.
    /// </summary>
    void Refresh()
    {
        if (State == Common.RegionState.UNLOCKED)
            API.UIService.Close(this);
        else
            Shown?.ShowObstacle(FindObstacle());
    }

    Common.RegionState? State => BuildingWindows.Data?.GetRegionState(mRegionID);

    protected override UnLockRegionPanel? ShowPanel(VarStore? varStore)
    {
        if (BuildingWindows.Data is not { } data)
            return null;
        if (data.GetRegionConfigInfo(mRegionID) is not { } region || data.GetArmyInfo(region.ArmyID) is not { } army)
            return null;
        var awards = new List<AwardItemCellData>();
        if (BaseAward(data, region) is { } building)
            awards.Add(building);
        awards.AddRange(RewardItems.CellsOf(army.AwardID));
        return Helper.GUI.ShowPanel<UnLockRegionPanel>(
            VarStores.Of(new GuardedRegion(army, data.GetNpcArmy(army.ArmyID), awards))
        );
    }

    bool IsUnderAttack =>
        BuildingWindows
            .Data?.GetVirtualCityObject()
            ?.GetUnlockLineRecord?.Data.Exists(line => line.RegionID == mRegionID) == true;

    /// <summary>
    /// Returns the reason why the region can't be attacked now, or null. An army may be on its way already, or the
    /// level of the player's castle may be too low for the guards to appear. Once they have appeared, they stay.
    /// </summary>
    string? FindObstacle()
    {
        if (IsUnderAttack)
            return API.Text.GetUIString(RegionRules.IsUnderAttack);
        if (State != Common.RegionState.NOTUNLOCK)
            return null;
        var conditions = (BuildingWindows.Data?.GetRegionConfigInfo(mRegionID)?.ConditionList ?? [])
            .Select(static id => Tables.Get<UnlockConditionSerializer>()?.GetUnLockCondition(id))
            .OfType<UnlockConditionInfo>()
            .Select(static condition => (condition.Prop, condition.Value));
        return RegionRules.FindMissingValue(conditions, API.Role.QueryPropInt) is { } missingLevel
            ? API.Text.GetUIString(RegionRules.NeedsCastle, missingLevel)
            : null;
    }

    protected override void OnPanel(UnLockRegionPanel panel) =>
        panel.On<int, int>(UnLockRegionPanel.CLICK_ATTACK, OnAttackHandler);

    protected override void OnShown(UnLockRegionPanel panel) => panel.ShowObstacle(FindObstacle());

    /// <summary>Returns the first building that the player gets with the region, or null if there is none.</summary>
    static AwardItemCellData? BaseAward(MainCityDataService data, AreaInfoRecInfo region)
    {
        var building = region.ChunkList.Select(BuildingOn).FirstOrDefault(static building => building is not null);
        if (building is null)
            return null;
        var picture = ResourceDefine.BuildPath + building.BuildIcon;
        return new(API.Text.GetUIString(building.BuildName), ItemType.Build, picture, building.BuildDescribe, count: 1);

        InnerCityBuildInfo? BuildingOn(int plot) =>
            data.GetBuildInfo(data.GetInnerCityChunkInfo(plot)?.UnlockDefault ?? 0);
    }

    void OnAttackHandler(int soldiers, int level)
    {
        if (FindObstacle() is { } obstacle)
            API.CommonUI.ShowSystemText(obstacle);
        else
            AttackArea(soldiers, level);
    }

    /// <summary>Closes this window, and lets the player choose the army that attacks the region.</summary>
    void AttackArea(int soldiers, int level)
    {
        var uid = BuildingWindows.CityUID;
        if (uid.Length == 0)
        {
            LogHelper.LogError("City UID Is Null");
            return;
        }
        // Even if the main city has no position on the world map, it can attack its own regions.
        var (x, y) = API.DataService.Running<CityInfoService>()?.GetCityByUID(uid) is { } city
            ? (city.nPosX, city.nPosY)
            : default;
        var guards = NpcArmies.Find(BuildingWindows.Data?.GetRegionConfigInfo(mRegionID)?.ArmyID ?? 0)?.Heroes;
        var plan = new RegionAttack(x, y)
        {
            strCityUID = uid,
            RegionID = mRegionID,
            Troops = soldiers,
            Level = level,
            Guards = guards ?? [],
        };
        API.UIService.Open<ChooseArmyPanelService>(new ChooseArmyPanelService.Arguments(plan));
        API.UIService.Close(this);
    }

    /// <summary>
    /// Closes this window and the choice of armies when the player's army has started. This window has already been
    /// closed before the order, so this only matters if the player has quickly opened it again.
    /// </summary>
    void OnUnLockRegionHandler()
    {
        if (API.UIService.StateRunning<ChooseArmyPanelService>())
            API.UIService.Close(typeof(ChooseArmyPanelService));
        API.UIService.Close(this);
    }
}
