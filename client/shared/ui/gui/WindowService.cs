namespace Ordovan.GameLogic.Service;

/// <summary>
/// A service that shows one window for as long as it runs. Its event subscriptions end with it, so subclasses needn't
/// end them.
/// </summary>
public abstract class WindowService<TPanel> : BaseService
    where TPanel : IPanel, new()
{
    readonly List<Action> pendingRequests = [];

    /// <summary>
    /// The window, or null while there is none. Its layout may still be loading, so use <see cref="Shown"/> to update
    /// what it shows.
    /// </summary>
    protected TPanel? mPanel { get; private set; }

    /// <summary>The window, or null if it isn't open or its layout isn't loaded yet.</summary>
    protected TPanel? Shown => mPanel is { UIPrefab: not null } panel ? panel : null;

    public override bool HasUnsaved => Shown?.WouldLose == true;

    /// <summary>Shows the window in the usual depth band. Pop-ups and other special windows override this.</summary>
    protected virtual TPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanel<TPanel>(varStore);

    /// <summary>Called when the window has been created. Subscribe to its buttons here.</summary>
    protected virtual void OnPanel(TPanel panel) { }

    /// <summary>
    /// Called when the window shows. Fill it here, and not only after changes of a record: an empty record never
    /// reports any.
    /// </summary>
    protected virtual void OnShown(TPanel panel) { }

    /// <summary>Called when the player or <see cref="RequestClose"/> closes the window.</summary>
    protected virtual void OnClose(BubbleEventBase e) => API.UIService.Close(this);

    // ---------- closing when the subject of the window disappears

    /// <summary>Ties the window to a building on the map: it closes when the building disappears.</summary>
    /// <param name="changed">Called after a change that leaves the building there.</param>
    protected void FollowBuilding(int x, int y, Action? changed = null) => FollowPlace(x, y, () =>
        {
            if (WorldMapManager.Instance?.WorldBuild.GetBuildInfo(x, y) is null)
                RequestClose();
            else
                changed?.Invoke();
        });

    /// <summary>Calls the function after each change of what the map shows at a place.</summary>
    protected void FollowPlace(int x, int y, Action changed) => Listen(EventDefine.Place_Change, e =>
        {
            if (e.data is { } place && (place.GetInt(0), place.GetInt(1)) == (x, y))
                changed();
        });

    /// <summary>Ties the window to one of the player's cities: it closes when the player loses the city.</summary>
    protected void FollowCity(Func<string> uid)
    {
        foreach (var change in new EventDefine[] { EventDefine.CityRecord_Change, EventDefine.ExtraCityRecord_Change })
            Listen(change, e =>
            {
                if (
                    e.data!.Get<RecordMode>() == RecordMode.REMOVE
                    && uid() is { Length: > 0 } city
                    && API.DataService.Running<CityInfoService>() is { } cities
                    && cities.Find(city) is null
                )
                    RequestClose();
            });
    }

    /// <summary>
    /// Ties the window to one of the player's heroes: it closes when the player no longer has the hero.
    /// </summary>
    /// <param name="changed">Called when this hero or another one has changed.</param>
    protected void FollowHero(Func<General?> hero, Action changed) =>
        Listen(EventDefine.GeneralInfoDataView_Change, e =>
        {
            if (API.DataService.Running<GeneralInfoService>()?.IsGone(e, hero()?.strUID) == true)
                RequestClose();
            else
                changed();
        });

    /// <summary>
    /// Closes the window when the player's main city has moved. This is for windows that calculate a route from the
    /// city.
    /// </summary>
    protected void FollowHome()
    {
        var home = API.Role.MainCityPos;
        Follow(RolePropertyManager.MAINCITYPOS, () =>
        {
            var current = API.Role.MainCityPos;
            if (current != default && current != home)
                RequestClose();
        });
    }

    /// <summary>
    /// Closes the window when the player's main city has moved or the target has changed. This is for windows that
    /// calculate a route between the two.
    /// </summary>
    /// <param name="changed">Called after a change that leaves the target valid.</param>
    protected void FollowRoute(int x, int y, Action? changed = null)
    {
        FollowHome();
        FollowTarget(x, y, changed);
    }

    /// <summary>
    /// Closes the window and tells the player why, when the tile is no longer what they have chosen. This is for
    /// windows that send armies to a tile.
    /// </summary>
    /// <param name="changed">Called after a change that leaves the target valid.</param>
    protected void FollowTarget(int x, int y, Action? changed = null)
    {
        var chosen = MapGoal.Find(x, y);
        // Check in the next frame: one server message updates the land and then the building on it, and both must be
        // known.
        var checkTarget = OncePerFrame(() =>
        {
            var current = MapGoal.Find(x, y);
            chosen ??= current;
            if (current == chosen)
                changed?.Invoke();
            else
            {
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(MapGoal.GetObstacle(x, y)));
                RequestClose();
            }
        });
        FollowPlace(x, y, checkTarget);
    }

    /// <summary>
    /// Closes the window when the server refuses a request with this text, which says that the person or thing in the
    /// window no longer exists.
    /// </summary>
    /// <param name="refusal">The key of the text.</param>
    protected void CloseOnMessage(string refusal) => Receive<string>(SysInfo.Tip, textKey =>
        {
            if (textKey == refusal)
                RequestClose();
        });

    /// <summary>Closes the window as if the player had done so.</summary>
    protected void RequestClose() => OnClose(new UIEvent(DispatchEventDefine.UIEVENT_CLOSE));

    // ---------- requests

    /// <inheritdoc cref="Subscriber.Request"/>
    /// <remarks>Requests are sent when the window shows, because it would miss an earlier answer.</remarks>
    protected new void Request(Action send)
    {
        if (mPanel is null)
            pendingRequests.Add(send);
        else
            base.Request(send);
    }

    /// <summary>
    /// Repeats a request every few seconds while the window is open, for data that others can change without the server
    /// reporting it.
    /// </summary>
    protected void RequestOften(Action send)
    {
        const float seconds = 3;
        var timer = GetType().Name + nameof(RequestOften);
        Request(send);
        Helper.Timer.DestroyTimer(timer);
        Helper.Timer.CreateRepeatTimer(timer, seconds, _ =>
        {
            if (Shown is not null)
                send();
        });
        AtEnd(() => Helper.Timer?.DestroyTimer(timer));
    }

    void SendPendingRequests()
    {
        var waiting = pendingRequests.ToArray();
        pendingRequests.Clear();
        foreach (var send in waiting)
            base.Request(send);
    }

    // ---------- showing and hiding

    private protected override void ShowWindow(VarStore? varStore)
    {
        mPanel = ShowPanel(varStore);
        if (mPanel is null)
        {
            SendPendingRequests();
            return;
        }
        mPanel.On(DispatchEventDefine.PANELEVENT_SHOW, () =>
        {
            SendPendingRequests();
            if (mPanel is { } shown)
                OnShown(shown);
        });
        mPanel.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnClose);
        OnPanel(mPanel);
    }

    public override bool Hide() => SetVisible(false);

    public override bool Show() => SetVisible(true);

    /// <summary>Shows or hides the window without closing it. Returns false if it isn't open.</summary>
    bool SetVisible(bool visible)
    {
        Shown?.UIPrefab?.SetActive(visible);
        return Shown is not null;
    }

    private protected override void HideWindow()
    {
        pendingRequests.Clear();
        mPanel?.RemoveEventListeners();
        mPanel = null;
        Helper.GUI.HidePanel<TPanel>();
    }

    private protected override void DestroyWindow() => Helper.GUI.DestroyPanel<TPanel>();
}
