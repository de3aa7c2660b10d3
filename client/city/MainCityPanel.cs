namespace Ordovan.GameLogic.UI;

/// <summary>The buildings in work in a city, and the player's current research.</summary>
/// <param name="Buildings">The buildings in work, at most one for each crew.</param>
public sealed record WorkInCity(ScieTechInfo? Research, List<SBuildingInfo> Buildings);

/// <summary>The main screen of a city: its name, its two building crews, and the running research.</summary>
[Layout("MainCityPanel")]
public sealed class MainCityPanel : IPanel
{
    const float CrewsX = -473;
    const float CrewsY = 58;
    const float ResearchX = -540;
    const float ResearchY = 114;
    const float AdviceSeconds = 6;
    const float FadeSeconds = 0.8f;

    [Child("CloseBtn")]
    CButton mCloseButton = null!;

    [Child("Item/worldnode")]
    SceneObject mBuildItem = null!;

    [Child("Item/worldnode/Item1")]
    SceneObject mBuildItem1 = null!;

    [Child("Item/worldnode/Item2")]
    SceneObject mBuildItem2 = null!;

    [Child("CityName/CityNameTex")]
    CText mCityName = null!;

    [Child("Advice")]
    SceneObject mAdvice = null!;

    [Child("Advice/Text")]
    CText mAdviceText = null!;

    [Child("Technology")]
    SceneObject mTechRoot = null!;

    readonly DictionaryEx<int, BuildQueue> mBuildQueueDic = [];
    MainCityTechnology? Technology;

    public MainCityPanel() => OnImmediatelyDestroy = false;

    public override void OnStart()
    {
        base.OnStart();
        mCloseButton.Clicked.Add(OnCloseMainCityPanelHander);
        foreach (var (index, root) in new (int, SceneObject)[] { (1, mBuildItem1), (2, mBuildItem2) })
        {
            var crew = new BuildQueue(root, index);
            crew.OnStart();
            Forward(crew, BuildQueue.FreeSpeedUp);
            Forward(crew, BuildQueue.LocalPosition);
            Forward(crew, BuildQueue.Idle);
            mBuildQueueDic.Add(index, crew);
        }
        Technology = new(mTechRoot);
        Technology.Close();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowName();
        var work = varStore?.Get<WorkInCity>();
        ShowResearch(work?.Research);
        for (var crew = 1; crew <= BuildingRules.Crews; crew++)
            mBuildQueueDic[crew].OnShow(work?.Buildings.ElementAtOrDefault(crew - 1));
        ShiftPart(mBuildItem, CrewsX, CrewsY);
        ShiftPart(mTechRoot, ResearchX, ResearchY);

        // The player can shift these parts in the settings, so that they don't cover the list of marches.
        static void ShiftPart(SceneObject part, float x, float y)
        {
            if (part.Transform is CanvasRect box)
                box.AnchoredPosition = new(API.Setting.MarchDeviation + x, y);
        }
    }

    public void ShowName()
    {
        if (
            BuildingWindows.Data is not { } data
            || API.DataService.Running<CityInfoService>()?.GetCityByUID(data.strCityUID) is not { } city
        )
            return;
        var name = API.ChatDataTool.ProcessBuildName(city.strName);
        mCityName.text = API.UITools.GetDefaultCityName(name, city.nMainCity)
            ?? API.Text.GetUIString("UIRoleCityName", API.Role.Name, name);
    }

    /// <summary>Shows a hint above the tasks, for as long as it takes to read it.</summary>
    public void ShowAdvice(string text)
    {
        mAdviceText.text = text;
        mAdvice.SetActive(true);
        UTweenAlpha.Begin(mAdvice, FadeSeconds, 1, 0, AdviceSeconds).Finished.Add(() => mAdvice.SetActive(false));
    }

    /// <summary>Returns whether the hint above the tasks covers a part of this area on the screen.</summary>
    public bool AdviceCovers(Rect sign) =>
        mAdvice.ActiveSelf
        && SceneSign.DoOverlap(sign, SceneSign.AreaOf((CanvasRect)mAdvice.Transform, Canvas?.Camera));

    public void ShowResearch(ScieTechInfo? research) => Technology?.Show(research);

    /// <summary>
    /// Shows a building at the crew that works on it, or otherwise at a free crew. Finished work needs no crew.
    /// </summary>
    public void UpdateItem(SBuildingInfo item)
    {
        foreach (var crew in mBuildQueueDic.Values)
            if (crew.mBuildType == item.mBuildType && crew.mBlanKID == item.mChunkID)
            {
                crew.OnShow(item);
                return;
            }
        if (item.SecondsLeft < 1)
            return;
        foreach (var crew in mBuildQueueDic.Values)
            if (!crew.bUseing)
            {
                crew.OnShow(item);
                return;
            }
        LogHelper.LogWarning("Building Queue is Full");
    }

    /// <summary>Frees the crews whose building is gone.</summary>
    public void FreeIdleCrews()
    {
        foreach (var crew in mBuildQueueDic.Values)
            if (crew.bUseing && BuildingWindows.Data?.GetSBuildingInfo(crew.mBlanKID) is null)
                crew.OnShow(null);
    }

    /// <summary>
    /// Not in use, because its button is always hidden. Leaves the city, and shows the place of the player's main city
    /// on the world map.
    /// </summary>
    public void OnCloseMainCityPanelHander() => API.GoToTools.GoToTile(API.Role.MainCityPos);

    public override void OnDestroy()
    {
        foreach (var crew in mBuildQueueDic.Values)
            crew.OnDestroy();
        mBuildQueueDic.Clear();
        Technology?.OnDestroy();
        mCloseButton.Clicked.Clear();
        base.OnDestroy();
    }
}
