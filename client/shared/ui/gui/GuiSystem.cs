namespace Ordovan.Core.UI;

/// <summary>The panels that are loaded or loading, and the camera that draws them.</summary>
public sealed partial class GuiSystem : ISystem
{
    public const string UICAMERA = "UICamera";

    // The size of the screen for which layouts are drawn.
    public const float ORIGIN_UI_HEIGHT = 720;
    public const float ORIGIN_UI_WIDTH = 1280;
    const string PanelNamespace = "Ordovan.GameLogic.UI.";
    const float WideAspect = ORIGIN_UI_WIDTH / ORIGIN_UI_HEIGHT;

    readonly Dictionary<string, IPanel> mGuiPanels = [];
    readonly Dictionary<string, IPanel> mLoadingPanels = [];
    readonly DepthBands bands = new();
    readonly LateNotice lateNotice = new();

    // The screen's size when the panels were last adapted to it.
    int width;
    int height;

    public Camera? uiCamera { get; private set; }
    public GUIMapPool? uIMapPool { get; private set; }
    public CameraTouchEffect? cameraTouch { get; private set; }

    /// <summary>
    /// Whether the screen is narrower than 16:9. Panels are then scaled by its width instead of its height.
    /// </summary>
    public bool WidthOrHeightMatch { get; private set; }

    /// <summary>The folder of the layouts. Nothing reads it yet.</summary>
    public string PrefabPath { get; set; } = "";

    public override void OnSystemLoad()
    {
        uiCamera = FindCamera();
        if (uiCamera is not null && cameraTouch is null)
        {
            cameraTouch = uiCamera.Owner.Get<CameraTouchEffect>() ?? uiCamera.Owner.Add<CameraTouchEffect>();
            if (uiCamera.Owner.Get<FocusFrame>() is null)
                uiCamera.Owner.Add<FocusFrame>();
            if (uiCamera.Owner.Get<HintPlate>() is null)
                uiCamera.Owner.Add<HintPlate>();
        }
        CalculateFullScreen();
        var pool = new SceneObject("GUIPool");
        GameDontDestroys.Instance.DontDestroyOnLoad(pool);
        uIMapPool = new GUIMapPool(pool);
    }

    public override void OnSystemUnload()
    {
        mGuiPanels.Clear();
        mLoadingPanels.Clear();
    }

    public override void OnSystemDestroy()
    {
        OnSystemUnload();
        uiCamera = null;
        cameraTouch = null;
    }

    public override void OnSystemUpdate()
    {
        lateNotice.Update(IsLoading);
        if (uiCamera is { Mask: 0 } camera && !ShowFps.KeyBoard)
            camera.Mask = Layers.Mask(GUILayer.UI);
        if (Screen.Width == width && Screen.Height == height)
            return;
        width = Screen.Width;
        height = Screen.Height;
        AdaptToScreen();
    }

    public T? ShowPanel<T>(VarStore? varStore, int deep, string layer, bool enableFade, string overridePrefabID = "")
        where T : IPanel, new()
    {
        var key = overridePrefabID.Length > 0 ? PanelNamespace + overridePrefabID : typeof(T).FullName!;
        LogHelper.Log("GUISystem.ShowPanel\t", key);
        if (mGuiPanels.TryGetValue(key, out var panel))
        {
            OnShow(panel, varStore);
            SetPanelDeep(panel, deep);
            panel.Layer = layer;
            panel.EnableFade = enableFade;
            panel.OrderLayer();
        }
        else
        {
            panel = new T
            {
                Layer = layer,
                Deep = deep,
                EnableFade = enableFade,
            };
            if (overridePrefabID.Length > 0)
                panel.PrefabID = overridePrefabID;
            ShowPanel(panel, varStore);
        }
        var shownArgs = VarStore.CreateVarStore();
        shownArgs.AddString(key);
        shownArgs.AddObject(panel);
        API.Event?.Send(EventDefine.Panel_Shown, shownArgs);
        return panel as T;
    }

    /// <summary>Starts loading a panel. Does nothing when a panel of the same class is loaded or loading.</summary>
    public void ShowPanel(IPanel? panel, VarStore? varStore)
    {
        if (panel is null || mGuiPanels.ContainsKey(panel.Key) || mLoadingPanels.ContainsKey(panel.Key))
            return;
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_LOAD_COMPLETE, OnPanelLoaded);
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_LOAD_ERROR, OnPanelLoadError);
        mLoadingPanels.Add(panel.Key, panel);
        panel.Load(varStore);
        panel.ChangeMatchWidthOrHeight(WidthOrHeightMatch);
    }

    /// <summary>Moves a panel to the top of a depth band.</summary>
    /// <param name="deep">The constant of the band in <see cref="Depth"/>. Other numbers are ignored.</param>
    public void SetPanelDeep(IPanel panel, int deep)
    {
        if (!mGuiPanels.Values.Any(other => other != panel && DepthBands.Contains(deep, other.Deep)))
            bands.Reset(deep);
        if (bands.Next(deep, panel.Child_Deep) is { } next)
            panel.Deep = next;
        else if (deep is Depth.Deep_Lowest or Depth.Deep_Highest or Depth.Deep_Guide or Depth.Deep_Exit)
            panel.Deep = deep;
    }

    /// <summary>Hides a panel, which stays loaded. If it is still loading, it won't be shown.</summary>
    /// <param name="strPanel">The full name of the panel's class.</param>
    public void HidePanel(string strPanel)
    {
        if (mGuiPanels.TryGetValue(strPanel, out var panel))
        {
            panel.OnHide();
            CheckWorldMap();
        }
        else if (mLoadingPanels.Remove(strPanel, out panel))
            panel.RemoveEventListeners();
    }

    public void DestroyPanel(string strPanel)
    {
        if (mGuiPanels.Remove(strPanel, out var panel))
        {
            if (panel.IsShow())
                panel.OnHide();
            panel.OnDestroy();
            CheckWorldMap();
        }
        else if (mLoadingPanels.Remove(strPanel, out panel))
            panel.Drop();
    }

    /// <summary>Returns a loaded panel, even if it is hidden, or null.</summary>
    /// <param name="strPanel">The full name of the panel's class.</param>
    public IPanel? GetPanel(string strPanel) => mGuiPanels.GetValueOrDefault(strPanel);

    /// <summary>
    /// Whether a panel of the middle or high depth band is visible, where most windows are. This is checked in every
    /// frame, so it must not allocate memory.
    /// </summary>
    public bool HasWindow
    {
        get
        {
            foreach (var panel in mGuiPanels.Values)
                if (panel.Deep is >= Depth.Deep_Middle and < Depth.Deep_Higher && panel.IsShow())
                    return true;
            return false;
        }
    }

    public bool IsLoading => mLoadingPanels.Count > 0;

    /// <summary>Returns whether a panel is loaded, even if it is hidden.</summary>
    /// <param name="strPanel">The full name of the panel's class.</param>
    public bool HasPanel(string strPanel) => mGuiPanels.ContainsKey(strPanel);

    /// <summary>Returns the class names of all panels that are loaded or loading, even of hidden ones.</summary>
    public List<string> GetCurrentShowPanles() => [.. mGuiPanels.Keys.Union(mLoadingPanels.Keys)];

    /// <summary>Restarts the counters of all depth bands.</summary>
    public void ResetDeep() => bands.Reset();

    /// <summary>
    /// Checks whether panels must be scaled by the width of the screen, because it is narrower than 16:9.
    /// </summary>
    public void CalculateFullScreen() => WidthOrHeightMatch = (float)Screen.Width / Screen.Height < WideAspect;

    /// <summary>Hides everything that the UI camera draws, or shows it again.</summary>
    public void TurnRendering()
    {
        if (uiCamera is { } camera)
            camera.Mask = camera.Mask != 0 ? 0 : Layers.Mask(GUILayer.UI);
    }

    void OnPanelLoaded(BubbleEventBase e)
    {
        if (e is not PanelEvent { panel: { } panel } loaded)
            return;
        if (!mLoadingPanels.ContainsKey(panel.Key))
        {
            panel.Drop();
            return;
        }
        if (!mGuiPanels.ContainsKey(panel.Key))
        {
            mGuiPanels.Add(panel.Key, panel);
            panel.RemoveEventListener(DispatchEventDefine.PANELEVENT_LOAD_COMPLETE, OnPanelLoaded);
            panel.RemoveEventListener(DispatchEventDefine.PANELEVENT_LOAD_ERROR, OnPanelLoadError);
            SetPanelDeep(panel, panel.Deep);
            RunStep(panel, " OnStart ", panel.OnStart);
            OnShow(panel, loaded.data);
            panel.OrderLayer();
        }
        mLoadingPanels.Remove(panel.Key);
    }

    void OnPanelLoadError(BubbleEventBase e)
    {
        if (e is not PanelEvent { panel: { } panel })
            return;
        panel.Drop();
        mLoadingPanels.Remove(panel.Key);
        CheckWorldMap();
        LogHelper.LogError("GuiSystem::OnPanelLoadError Panel : ", panel);
    }

    void OnShow(IPanel panel, VarStore? varStore)
    {
        panel.CreatePanel(uiCamera, WidthOrHeightMatch);
        RunStep(panel, " OnShow ", () =>
        {
            panel.OnShow(varStore);
            panel.OnShowLater(varStore);
        });
        CheckWorldMap();
    }

    /// <summary>
    /// Runs a step of a panel and logs its exceptions, so that a faulty panel is still registered and sorted.
    /// </summary>
    static void RunStep(IPanel panel, string name, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            LogHelper.LogError("GuiSystem:: ", panel, name, "Exception ", e.Message, " StackTrace =", e.StackTrace);
        }
    }

    /// <summary>Pauses the world map while a window hides it.</summary>
    void CheckWorldMap()
    {
        var hidden = false;
        foreach (var panel in mGuiPanels.Values)
            hidden |= panel.ViewData is { Disable_WorldMap: true } && panel.IsShow();
        if (hidden)
            WorldMapManager.Instance.Disable();
        else
            WorldMapManager.Instance.Enable();
    }

    void AdaptToScreen()
    {
        CalculateFullScreen();
        foreach (var panel in mGuiPanels.Values)
            panel.ChangeMatchWidthOrHeight(WidthOrHeightMatch);
        API.SceneService?.Running<MainCitySceneService>()?.FreshBounds();
        API.DataService?.Running<GuideDataService>()?.OnScreenChanged();
        API.Event?.Send(EventDefine.ScreenSize_Change);
    }

    static Camera? FindCamera()
    {
        var tagged = new List<SceneObject>();
        SceneObject.ListTagged(UICAMERA, tagged);
        return tagged.Find(found => found.Name == UICAMERA)?.Get<Camera>();
    }
}
