namespace Ordovan.GameLogic.Service;

/// <summary>The window that upgrades a building, or starts a new one on a free plot.</summary>
public sealed class UpgradeBuildPanelService : WindowService<UpgradeBuildPanel>
{
    /// <summary>The building that the window is about, and whether it is new or upgraded.</summary>
    public sealed record Arguments(BuildingOnPlot Building, BuildUpGrade Work);

    /// <summary>
    /// The number of frames before another building is shown, so that the click that asked for it is handled first.
    /// </summary>
    const int DelayFrames = 2;

    int mBuildType;
    int mBuildID;
    BuildUpGrade mType;

    /// <summary>The details of the current level, or null if the building isn't built yet.</summary>
    BaseBuildDetail? mCurrent;

    /// <summary>The details of the next level, or null if there is none.</summary>
    BaseBuildDetail? mNext;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
        {
            (mBuildType, mBuildID) = arguments.Building;
            mType = arguments.Work;
            CreatBuildDeatils();
        }
        // Other buildings and the building crews are among the conditions, and can change while the window is open.
        ListenToAll(FreshUpPanel, EventDefine.BuildingRecord_Change, EventDefine.BuildQueueRecord_Change);
        ListenToAll(() => Shown?.FreshConditions(), EventDefine.ResourceRecord_Change, EventDefine.OnWorldTrendChange);
    }

    protected override void OnPanel(UpgradeBuildPanel panel)
    {
        panel.On(UpgradeBuildPanel.ClickUpgradeBuild_Self, OnUpgrade);
        panel.On(UpgradeBuildPanel.DoSpeedUp_Other, building =>
        {
            API.UIService.Close(this);
            API.NextFrame.Add(DelayFrames, static args => API.UIService.Open<BuildSpeedUpPanelService>(args), building);
        });
        panel.On(UpgradeBuildPanel.DoUpgrade_Other, building => API.NextFrame.Add(DelayFrames, ShowOther, building));
    }

    protected override void OnShown(UpgradeBuildPanel panel) => ShowEffects();

    protected override void OnStop()
    {
        API.NextFrame.Remove(ShowOther);
        DestroyDetails();
    }

    /// <summary>Shows a building that must be upgraded before the current one.</summary>
    void ShowOther(VarStore? args)
    {
        if (Status != ServiceBaseManager.Running || args?.Get<BuildingOnPlot>() is not { } building)
            return;
        (mBuildType, mBuildID) = building;
        mType = BuildUpGrade.Upgrade;
        FreshUpPanel();
    }

    void FreshUpPanel()
    {
        if (Status != ServiceBaseManager.Running || Shown is not { } panel)
            return;
        CreatBuildDeatils();
        panel.Fill(new(mBuildType, mBuildID), mType);
        ShowEffects();
    }

    // ---------- effects of the level

    /// <summary>The current level, or 0 if the building isn't built yet.</summary>
    int CurrentLevel => BuildingWindows.Data?.GetSBuildingInfo(mBuildID)?.mBuildLevel ?? 0;

    void CreatBuildDeatils()
    {
        DestroyDetails();
        if (BuildingWindows.Data is not { } data)
            return;
        var level = CurrentLevel;
        if (level > 0)
            mCurrent = CreateDetails(level);
        if (data.GetInnercityLevelupInfo(mBuildType, level + 1) is not null)
            mNext = CreateDetails(level + 1);

        BaseBuildDetail? CreateDetails(int ofLevel)
        {
            var details = data.detailFactory.Create(mBuildType, ofLevel);
            details?.On(BaseBuildDetail.OnFinishInit, ShowEffects);
            return details;
        }
    }

    void DestroyDetails()
    {
        mCurrent?.Destroy();
        mNext?.Destroy();
        mCurrent = mNext = null;
    }

    void ShowEffects()
    {
        if (Shown is not { } panel)
            return;
        var effects = new DictionaryEx<string, BuildLevelUpEffect>();
        foreach (var line in mCurrent?.GetCurrent() ?? [])
            FindOrAdd(line.Name).Current = line.CurrentVaule;
        foreach (var line in mNext?.GetCurrent() ?? [])
            FindOrAdd(line.Name).Next = line.CurrentVaule;
        // Leave out effects that are missing or 0, both now and at the next level.
        panel.SetEffect([
            .. effects.Values.Where(static effect => effect is not { Current: "" or "0", Next: "" or "0" }),
        ]);

        BuildLevelUpEffect FindOrAdd(string name)
        {
            if (effects.TryGetValue(name, out var existingEffect))
                return existingEffect;
            var effect = new BuildLevelUpEffect { PropName = name };
            effects.Add(name, effect);
            return effect;
        }
    }

    // ---------- the button

    void OnUpgrade()
    {
        if (UpgradeConditions.FindObstacle(mBuildType, CurrentLevel) is { } obstacle)
        {
            API.CommonUI.ShowMsgBox(obstacle);
            return;
        }
        BuildingWindows.Send(BuildOperteType.Build, mBuildType, mBuildID, BuildingWindows.CityUID);
        // Close the window, because the progress is now shown above the building.
        API.UIService.Close(this);
    }
}
