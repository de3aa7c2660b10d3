using System.Reflection;

namespace Ordovan.Core.Interface;

/// <summary>
/// Base of all windows. Loads the window's layout, adds it below the UI camera and can fade it in. Reports its steps
/// and the player's actions to the window's service as bubble events. Fields with a <see cref="ChildAttribute"/> are
/// set before <see cref="OnStart"/>.
/// </summary>
public abstract class IPanel : EventDispatcher
{
    const float FadeSeconds = 0.3f;
    const float MinVeryWideAspect = 2;

    Dictionary<string, Action>? mBtnFunDic;

    /// <summary>Creates a panel with the layout that its <see cref="LayoutAttribute"/> names.</summary>
    protected IPanel() => PrefabID = GetType().GetCustomAttribute<LayoutAttribute>()!.Name;

    /// <summary>
    /// The panel's own event subscriptions, which last from <see cref="OnStart"/> until it is destroyed.
    /// </summary>
    protected Subscriptions Subscriptions { get; } = new();

    /// <summary>The name of the panel's layout.</summary>
    public string PrefabID { get; set; }

    /// <summary>The root object of the layout, or null until the layout is loaded.</summary>
    public SceneObject? UIPrefab { get; private set; }
    public Canvas? Canvas { get; private set; }

    /// <summary>The settings on the root of the layout, or null until the layout is loaded.</summary>
    public CView? ViewData { get; private set; }
    public CCanvasScaler? Scaler { get; private set; }

    /// <summary>The sorting order of the panel. Panels with a higher value cover those with a lower one.</summary>
    public int Deep { get; set; }

    /// <summary>Whether the window fades in.</summary>
    public bool EnableFade { get; set; }

    /// <summary>The name of the sorting layer, such as "Normal" or "Higher".</summary>
    public string Layer { get; set; } = "Normal";

    /// <summary>
    /// Whether the layout is destroyed with the panel. The few panels that open very often keep theirs for reuse.
    /// </summary>
    public bool OnImmediatelyDestroy { get; protected set; } = true;

    /// <summary>The number of sorting orders that the panel's content needs above the panel itself.</summary>
    public short Child_Deep => ViewData?.Child_Deep ?? 1;

    internal string Key => GetType().FullName!;

    string LayoutPath => ResourceDefine.UIPath + PrefabID;

    // ---------- layout

    /// <summary>Loads the panel's layout or takes it from the pool, and then sends an event.</summary>
    /// <param name="varStore">The arguments of the panel, which the event contains.</param>
    public void Load(VarStore? varStore)
    {
        if (UIPrefab is null)
        {
            if (OnImmediatelyDestroy)
            {
                Helper.Asset.LoadAssetAsync(LayoutPath, OnLoadPrefabComplete, varStore);
                return;
            }
            if (Helper.GUI.uIMapPool?.PopItem(PrefabID)?.ItemObejct is not { Alive: true } pooled)
            {
                LoadOnImmediately(varStore);
                return;
            }
            SetPrefab(pooled);
            RegisterBtnFun();
        }
        RaisePanelEvent(DispatchEventDefine.PANELEVENT_LOAD_COMPLETE, varStore);
    }

    /// <summary>Loads the layout at once instead of in the background.</summary>
    public void LoadOnImmediately(VarStore? varStore)
    {
        if (
            Helper.Asset.LoadAsset(LayoutPath) is SceneObject asset
            && HasEventListener(DispatchEventDefine.PANELEVENT_LOAD_COMPLETE)
        )
            CreateLayout(asset, varStore);
    }

    public void OnLoadPrefabComplete(object? oAsset, string strFileName, VarStore? varStore)
    {
        if (oAsset is not SceneObject asset)
            RaisePanelEvent(DispatchEventDefine.PANELEVENT_LOAD_ERROR);
        else if (HasEventListener(DispatchEventDefine.PANELEVENT_LOAD_COMPLETE))
            CreateLayout(asset, varStore);
        else
            LogHelper.LogWarning("IPanel::OnLoadPrefabComplete strFileName = ", strFileName, " Unused ! ");
    }

    void CreateLayout(SceneObject asset, VarStore? varStore)
    {
        SetPrefab((SceneObject?)Helper.Asset.Instantiate(asset));
        RegisterBtnFun();
        RaisePanelEvent(DispatchEventDefine.PANELEVENT_LOAD_COMPLETE, varStore);
    }

    /// <summary>Sets the panel's layout and finds its widgets.</summary>
    public void SetPrefab(SceneObject? oPrefab)
    {
        UIPrefab = oPrefab;
        if (oPrefab is null)
            return;
        Canvas = oPrefab.Get<Canvas>();
        ViewData = oPrefab.Get<CView>();
        Scaler = oPrefab.Get<CCanvasScaler>();
        Layouts.Bind(this, oPrefab);
    }

    // ---------- camera, size and depth

    /// <summary>Puts the loaded layout below the UI camera.</summary>
    /// <param name="widthMatch">Whether to scale the panel by the screen's width instead of its height.</param>
    public void CreatePanel(Camera? camera, bool widthMatch)
    {
        if (UIPrefab is null)
            return;
        SetRenderCamera(camera, widthMatch);
        var root = UIPrefab.Transform;
        root.SetParent(camera?.Transform, keepWorld: false);
        root.LocalScale = Vector3.One;
        root.LocalPosition = Vector3.Zero;
    }

    /// <summary>Sets the camera that draws the panel, and scales the panel to the screen.</summary>
    /// <param name="widthMatch">Whether to scale the panel by the screen's width instead of its height.</param>
    public virtual void SetRenderCamera(Camera? uguiCamera, bool widthMatch)
    {
        if (Canvas is null || uguiCamera is null)
            return;
        Canvas.Mode = CanvasMode.Camera;
        Canvas.Camera = uguiCamera;
        if (Scaler is null)
            return;
        Scaler.UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
        Scaler.ReferenceResolution = new Vector2(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT);
        ChangeMatchWidthOrHeight(widthMatch);
    }

    /// <summary>Scales the panel to the screen.</summary>
    /// <param name="widthMatch">Whether to use the screen's width instead of its height.</param>
    public virtual void ChangeMatchWidthOrHeight(bool widthMatch) =>
        Scaler?.ScaleBy(widthMatch ? Axis.Horizontal : Axis.Vertical);

    protected void OnScreenChanged(ObjectEvent oEvent) => ScreenAdaption();

    /// <summary>Moves the listed rectangles away from the left and right edges on very wide screens.</summary>
    void ScreenAdaption()
    {
        if (ViewData is not { mAutoResizeByScreenChangedRectTrans.Length: > 0 } view)
            return;
        var inset =
            (float)Screen.Width / Screen.Height > MinVeryWideAspect
                ? view.mAutoResizeByScreenChangedRectTransLength
                : 0;
        foreach (var rect in view.mAutoResizeByScreenChangedRectTrans)
        {
            if (rect is null || rect.AnchorMin != Vector2.Zero || rect.AnchorMax != Vector2.One)
                continue;
            rect.OffsetMin = rect.OffsetMin with { X = inset };
            rect.OffsetMax = rect.OffsetMax with { X = -inset };
        }
    }

    public void ClearCamera()
    {
        if (Canvas is not null)
            Canvas.Camera = null;
    }

    public bool IsShow() => UIPrefab is { Active: true };

    /// <summary>
    /// Applies the panel's layer and depth to its canvas, and to the renderers that <see cref="ViewData"/> lists.
    /// </summary>
    public void OrderLayer()
    {
        if (Canvas is null)
            return;
        Canvas.SortingLayer = Layer;
        Canvas.SortingOrder = Deep;
        foreach (var renderer in ViewData?.Mesh_Renderer ?? [])
        {
            if (renderer is null)
                continue;
            renderer.SortingLayer = Layer;
            renderer.SortingOrder = Deep + 1;
        }
    }

    // ---------- life cycle

    /// <summary>Called once, when the panel's layout has been loaded.</summary>
    public virtual void OnStart()
    {
        RaisePanelEvent(DispatchEventDefine.PANELEVENT_START);
        Subscriptions.Listen(EventDefine.ScreenSize_Change, OnScreenChanged);
        if (this is IFollowsRights followsRights)
            Subscriptions.Follow(RolePropertyManager.GUILDRIGHT, () =>
            {
                if (IsShow())
                    followsRights.ShowRights();
            });
        if (this is IFollowsPurse followsPurse)
            Subscriptions.FollowPurse(() =>
            {
                if (IsShow())
                    followsPurse.Refresh();
            });
    }

    /// <summary>Called each time the panel is shown. Fades it in if <see cref="EnableFade"/> is set.</summary>
    /// <param name="varStore">The arguments of the panel.</param>
    public virtual void OnShow(VarStore? varStore)
    {
        ScreenAdaption();
        UIPrefab?.SetActive(true);
        RaisePanelEvent(DispatchEventDefine.PANELEVENT_SHOW);
        if (UIPrefab is null || !EnableFade)
            return;
        (UIPrefab.Get<CanvasGroup>() ?? UIPrefab.Add<CanvasGroup>()).Alpha = 0;
        var tween = UIPrefab.Get<UTweenAlpha>();
        if (tween is null)
        {
            tween = UIPrefab.Add<UTweenAlpha>();
            tween.from = 0;
            tween.to = 1;
            tween.Duration = FadeSeconds;
            tween.RealTime = true;
        }
        tween.ToBeginning();
        tween.Play(forward: true);
    }

    /// <summary>Called after <see cref="OnShow"/>. Loads the panel's background image.</summary>
    public virtual void OnShowLater(VarStore? varStore)
    {
        if (ViewData is { Background_Path.Length: > 0, Background_Img: { } image })
            API.UITools.SetRawImage(image, ResourceDefine.BackgroundPath, ViewData.Background_Path);
    }

    public virtual void OnHide() => UIPrefab?.SetActive(false);

    public virtual void OnDestroy() => Drop();

    /// <summary>
    /// Releases the panel and its layout. This is called directly for a panel that never started, because its <see
    /// cref="OnDestroy"/> would clean up things that don't exist yet.
    /// </summary>
    internal void Drop()
    {
        ClearLists();
        Subscriptions.End();
        Destroy();
        UnregisterButtonClickFun();
        ClearCamera();
        if (UIPrefab is null)
            return;
        if (OnImmediatelyDestroy)
            Helper.Asset.Destroy(UIPrefab);
        else
            Helper.GUI.uIMapPool?.PushItem(PrefabID, new PoolItem(UIPrefab));
    }

    /// <summary>
    /// Clears all lists. This must happen before the layout is destroyed, so that their cells can return what they
    /// borrowed from pools.
    /// </summary>
    void ClearLists()
    {
        var lists = new List<LoopScrollRect>();
        UIPrefab?.ListBelow(lists, inactiveToo: true);
        foreach (var list in lists)
            list.ClearCells(bDestroyCell: true);
    }

    // ---------- closing by the player

    /// <summary>Whether the window has unsaved changes. If so, players are asked before they leave it.</summary>
    public virtual bool HasUnsaved => false;

    /// <summary>Whether the player would lose unsaved changes if the window closed now.</summary>
    public bool WouldLose => UIPrefab is { Alive: true, Active: true } && HasUnsaved;

    /// <summary>Asks the service to close the window, because the player closed it.</summary>
    protected void Close() => LeaveFor(() => DispatchEvent(new UIEvent(DispatchEventDefine.UIEVENT_CLOSE)));

    /// <summary>
    /// Runs an action that leaves the current page, also within the window. Asks first when there are unsaved changes.
    /// </summary>
    protected void LeaveFor(Action next) => Unsaved.Leave(() => WouldLose, next);

    // ---------- buttons and other objects of the layout

    /// <summary>Binds actions to buttons by their paths. Earlier bindings are removed.</summary>
    public void RegisterButtonsClickFuns(Dictionary<string, Action>? btnFunDic)
    {
        UnregisterButtonClickFun();
        mBtnFunDic = btnFunDic is null ? [] : new(btnFunDic);
        RegisterBtnFun();
    }

    public void RegisterBtnFun()
    {
        foreach (var (path, action) in mBtnFunDic ?? [])
            GetChild<Button>(path)?.Clicked.Add(action);
    }

    public void UnregisterButtonClickFun()
    {
        foreach (var (path, action) in mBtnFunDic ?? [])
            GetChild<Button>(path)?.Clicked.Remove(action);
    }

    /// <summary>Returns an object of the panel's layout, or null if there is none.</summary>
    /// <param name="strName">The path of the object, such as "FF/Title".</param>
    public SceneObject? GetChild(string strName) => GetChild(strName, UIPrefab);

    public SceneObject? GetChild(string strName, SceneObject? oControl) => oControl?.Transform.Find(strName)?.Owner;

    public T? GetChild<T>(string name)
        where T : class => GetChild(name)?.Get<T>();

    public override string ToString() => Key;

    void RaisePanelEvent(int type, VarStore? varStore = null) => DispatchEvent(new PanelEvent(type, this, varStore));

    // ---------- not in use

    /// <param name="fadeOut">Has no effect. <see cref="EnableFade"/> decides whether the window fades in.</param>
    protected IPanel(string strPrefabId, bool fadeOut) => PrefabID = strPrefabId;

    public T? GetComponent<T>()
        where T : class => UIPrefab?.Get<T>();
}
