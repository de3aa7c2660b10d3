using Ordovan.Logic.InnerCity.AI;

namespace Ordovan.GameLogic.Service;

// The content of the scene: the ground, the player's buildings, the houses around them, and the people.
public sealed partial class MainCitySceneService
{
    /// <summary>The plot of the castle, which is the same in every city.</summary>
    const int CastlePlot = 1;

    readonly CityBackground background = new();
    readonly CityHouses houses = new();
    readonly NpcAIHelper npcAIHelper = new();
    readonly InnerCitySceneEffectHelper effectHelper = new();
    Routine? loadingRoutine;
    bool isBuilt;

    /// <summary>The player's buildings, and the plots and regions of the city.</summary>
    public BuildingHelper buildingHelper { get; } = new();

    /// <summary>The people and armies in the city.</summary>
    public ScenePathingHelper SceneHelper { get; } = new();

    /// <summary>Builds the city behind the clouds of the loading screen, and then opens them.</summary>
    void LoadScene(Action whenBuilt)
    {
        loadingRoutine = Portions.Run(Build(), () =>
        {
            whenBuilt();
            API.CommonUI.PlayReverse();
            CityNotice.Show();
        });
    }

    /// <summary>Creates everything in the city, step by step.</summary>
    IEnumerable<bool> Build()
    {
        isBuilt = true;
        background.Load(bMainCity, CityHouses.AgeOf(CastleLevel));
        Blend2Camera_Fog.AddTo(API.Camera.MainCityCamera, SceneType.MainCityScene);
        API.UIService.OpenGround<MainPanelService>();
        yield return true;
        API.UIService.OpenGround<HeadInfoPanelService>();
        yield return true;
        API.UIService.OpenGround<MainCityPanelService>();
        FreshBounds();
        Control?.JumpTo(vStartCameraPos with { Z = 0 }, snap: true);
        yield return true;
        buildingHelper.Init();
        foreach (var step in buildingHelper.CreatBuilding(mCameraRect))
            yield return step;
        SceneHelper.Init(bMainCity, mCameraRect);
        yield return true;
        SceneHelper.CreatChallengeNpc();
        SceneHelper.CreatOutVisual();
        yield return true;
        foreach (var step in houses.Show(bMainCity, CastleLevel))
            yield return step;
        foreach (var step in buildingHelper.LateCreat())
            yield return step;
        npcAIHelper.Init(SceneHelper.Walkers);
        API.Sound.PlayBGAndAmbSound();
        effectHelper.Start();
    }

    /// <summary>The level of the castle in the city on the screen, or 1 while it is unknown.</summary>
    int CastleLevel => DataService?.GetSBuildingInfo(CastlePlot)?.mBuildLevel ?? 1;

    /// <summary>Returns a queue that loads the pictures for the current level of the castle.</summary>
    LoaderQueue QueuePictures()
    {
        var pictures = new LoaderQueue();
        foreach (var picture in CityBackground.ListPictures(bMainCity, CityHouses.AgeOf(CastleLevel)))
            pictures.Add(new ResLoader(picture));
        return pictures;
    }

    /// <summary>
    /// Adds houses when the castle has a new level. The pictures for this level are loaded in the background first.
    /// </summary>
    void OnCastleUpgraded()
    {
        if (!isBuilt || houses.Castle == 0 || houses.Castle == CastleLevel)
            return;
        var pictures = QueuePictures();
        pictures.On(DispatchEventDefine.PROGRESSEVENT_COMPLETE, () =>
        {
            if (!isBuilt)
                return;
            background.Load(bMainCity, CityHouses.AgeOf(CastleLevel));
            foreach (var step in houses.Show(bMainCity, CastleLevel)) { }
        });
        pictures.Start();
    }

    /// <summary>Reports a new building on a plot, which <see cref="BuildingHelper"/> then adds to the scene.</summary>
    static void OnReciveBuildConstructMsg(NewBuilding building) =>
        API.Event.Send(EventDefine.CreatBuild, VarStores.Of(building.Plot, (int)building.Kind));

    // ---------- building the city again

    /// <summary>Builds the city behind the clouds of the loading screen, or at once if there are no clouds.</summary>
    void NextLoad(VarStore? varStore)
    {
        if (API.CommonUI.CloudLoading?.CloudState == true)
            LoadScene(OnArrived);
        else
            BuildAtOnce();
    }

    /// <summary>
    /// Builds the city within a single frame, so that the player never sees only a part of it. If the clouds of the
    /// loading screen are still closed, they open afterwards.
    /// </summary>
    void BuildAtOnce()
    {
        foreach (var _ in Build()) { }
        OnArrived();
        API.CommonUI.PlayReverse();
    }

    void UnLoadScene()
    {
        API.UpdateFrame.StopRoutine?.Invoke(loadingRoutine);
        isBuilt = false;
        background.Unload();
        houses.Clear();
        effectHelper.Destroy();
        npcAIHelper.Destroy();
        SceneHelper.Destroy();
        buildingHelper.Destroy();
    }
}
