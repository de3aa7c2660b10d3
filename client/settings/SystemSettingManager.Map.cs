namespace Ordovan.GameLogic.Manager;

/// <summary>The marches that light up the fog around them.</summary>
public enum ArmyLightingEnum
{
    /// <summary>The setting is off: no march lights up the fog.</summary>
    Close,

    /// <summary>Only the player's own armies light up the fog.</summary>
    Middle,

    /// <summary>The armies of the player's alliance light up the fog, too.</summary>
    High,
}

// The settings for armies, the world map and the city.
public sealed partial class SystemSettingManager
{
    const int NotChosen = -1;
    const int WideDeviation = 80;
    const float WideScreen = 2;

    // ---------- armies

    readonly SavedSwitch showSmallArmyItem = new("KeyShowSmallArmyItem", defaultValue: false);
    readonly SavedSwitch autoRecruit = new("KeyAutoRecruitWhenLoadArmy", defaultValue: false);
    readonly SavedSwitch notCloseChoArmyPanel = new("KeyNotCloseChooseArmyPanel", defaultValue: false);
    readonly SavedSwitch batchLoadArmy = new("KeyBatchLoadArmyFormation", defaultValue: false);
    readonly SavedSwitch simpleMarchStyle = new("KeyShowMarchStyle", defaultValue: false);
    readonly SavedNumber armyLighting = new("KeyArmyLighting", defaultValue: (int)ArmyLightingEnum.Middle);
    readonly SavedNumber marchDeviation = new("KeyMarchDeviation", defaultValue: NotChosen);

    // The first two of these settings are off during the tutorial, because the tutorial needs the default windows.
    public bool ShowSmallArmyItem
    {
        get => showSmallArmyItem && !IsGuideRunning;
        set => showSmallArmyItem.Set(value);
    }
    public bool AutoRecruitWhenLoadArmy
    {
        get => autoRecruit && !IsGuideRunning;
        set => autoRecruit.Set(value);
    }
    public bool NotCloseChoArmyPanel
    {
        get => notCloseChoArmyPanel;
        set => notCloseChoArmyPanel.Set(value);
    }
    public bool BatchLoadArmy
    {
        get => batchLoadArmy;
        set => batchLoadArmy.Set(value);
    }

    /// <summary>Whether marches are shown without the rider in front of the soldiers.</summary>
    public bool SimpleMarchStyle
    {
        get => simpleMarchStyle;
        set
        {
            if (simpleMarchStyle.Set(value))
                API.SceneService.Running<WorldSceneService>()?.mWorldMarch?.RecreateFigures();
        }
    }

    /// <summary>The marches that light up the fog around them, as an <see cref="ArmyLightingEnum"/>.</summary>
    public int ArmyLighting
    {
        get => armyLighting;
        set
        {
            if (armyLighting.Set(value))
                API.DataService.Running<WorldViewService>()?.UpdateLight();
        }
    }

    public int MarchDeviationLow => 0;
    public int MarchDeviationLimit => 100;

    /// <summary>
    /// The distance of the army list from the side of the screen. Very wide phones get a default distance, because they
    /// may have a notch there.
    /// </summary>
    public int MarchDeviation
    {
        get
        {
            if (marchDeviation != NotChosen)
                return marchDeviation;
            return (LaunchInfo.bAndroid || LaunchInfo.bIPhone) && (float)Screen.Width / Screen.Height > WideScreen
                ? WideDeviation
                : 0;
        }
        set
        {
            if (value >= MarchDeviationLow && value <= MarchDeviationLimit)
                marchDeviation.Set(value);
            Hud?.UpdateArmyDeviation();
        }
    }

    // ---------- world and city

    readonly SavedSwitch worldSceneName = new("KeyWorldSceneName", defaultValue: true);
    readonly SavedSwitch mainSceneFog = new("KeyMainSceneFog", defaultValue: true);
    readonly SavedSwitch regionColor = new("worldmap_region_color", defaultValue: true);
    readonly SavedSwitch showHighlightAdsTile = new("KeyShowHighlightAdsTile", defaultValue: false);
    readonly SavedSwitch viewDistance = new("view_distance_message", defaultValue: false);
    readonly SavedSwitch innerViewDistance = new("view_inner_distance_message", defaultValue: false);

    /// <summary>
    /// Whether the map shows the names of places. They can only be hidden if the program was started with --console.
    /// </summary>
    public bool WorldSceneName
    {
        get => !LaunchInfo.bGM || worldSceneName;
        set
        {
            if (worldSceneName.Set(value))
                MapCity.ShowNames();
        }
    }

    /// <summary>Whether there are clouds over the map.</summary>
    public bool MainSceneFog
    {
        get => mainSceneFog;
        set => mainSceneFog.Set(value);
    }

    /// <summary>Whether the map shows borders and marks owned tiles.</summary>
    public bool RegionColor
    {
        get => regionColor;
        set
        {
            if (regionColor.Set(value))
                ShowAreaLines();
        }
    }

    /// <summary>Whether owned tiles are highlighted, with one colour for each side.</summary>
    public bool ShowHighlightAdsTile
    {
        get => showHighlightAdsTile;
        set
        {
            if (showHighlightAdsTile.Set(value))
                WorldMapManager.Instance.ShowMarksAgain();
        }
    }

    /// <summary>Whether the player sees more of the map at once.</summary>
    public bool ViewDistance
    {
        get => viewDistance;
        set => viewDistance.Set(value);
    }

    /// <summary>Returns whether the player sees more of the map at once.</summary>
    public bool GetViewDistance() => ViewDistance;

    /// <summary>Whether the player sees more of the city at once.</summary>
    public bool InnerViewDistance
    {
        get => innerViewDistance;
        set
        {
            if (!innerViewDistance.Set(value))
                return;
            MainCitySceneService.Shown?.FreshBounds();
            var changed = VarStore.CreateVarStore();
            changed.AddBool(value);
            API.Event.Send(EventDefine.CityViewDistance_Change, changed);
        }
    }

    /// <summary>
    /// Redraws the borders on the map and the marks on owned tiles, because their settings may have changed.
    /// </summary>
    static void ShowAreaLines()
    {
        Tile.RepaintLine();
        WorldMapManager.Instance.ShowMarksAgain();
    }
}
