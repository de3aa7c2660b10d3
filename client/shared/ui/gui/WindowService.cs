namespace Ordovan.GameLogic.Service;

/// <summary>
/// A service that shows one window for as long as it runs. What it listens to, follows and keeps ends with it, so a window has
/// nothing to clear away.
/// </summary>
public abstract class WindowService<TPanel> : BaseService where TPanel : IPanel, new()
{
    readonly List<Action> questions = [];

    /// <summary>Only while the service runs. Its layout may still be on its way.</summary>
    protected TPanel? mPanel { get; private set; }

    /// <summary>The window once its layout is there.</summary>
    protected TPanel? Shown => mPanel is { UIPrefab: not null } panel ? panel : null;

    public override bool HasUnsaved => Shown?.WouldLose == true;

    /// <summary>Pop-ups and other special windows choose another band.</summary>
    protected virtual TPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanel<TPanel>(varStore);

    /// <summary>Before the window shows: the place for <see cref="BaseService.Listen"/>, <see cref="BaseService.Receive"/> and their kind.</summary>
    protected virtual void OnStart(VarStore? varStore) { }

    /// <summary>The place to listen to the window's buttons.</summary>
    protected virtual void OnPanel(TPanel panel) { }

    /// <summary>It shows: the place to fill it, as a record without rows never tells of a change.</summary>
    protected virtual void OnShown(TPanel panel) { }

    /// <summary>The player closed the window.</summary>
    protected virtual void OnClose(BubbleEventBase e) => API.UIService.Close(this);

    /// <summary>The window is about a building on the map: it closes when that is gone.</summary>
    /// <param name="changed">What it does when the building has another lord, level or work.</param>
    protected void About(int x, int y, Action? changed = null) => Listen(EventDefine.Place_Change, e =>
    {
        if (e.data is not { } place || (place.GetInt(0), place.GetInt(1)) != (x, y)) return;
        if (WorldMapManager.Instance?.WorldBuild.GetBuildInfo(x, y) is null) Dismiss();
        else changed?.Invoke();
    });

    /// <summary>The window is about one of the player's cities: it closes when others have taken that.</summary>
    protected void AboutCity(Func<string> uid)
    {
        foreach (var change in (EventDefine[])[EventDefine.CityRecord_Change, EventDefine.ExtraCityRecord_Change])
            Listen(change, e =>
            {
                if ((RecordMode)e.data!.GetInt(0) == RecordMode.REMOVE && uid() is { Length: > 0 } city
                    && API.DataService.Running<CityInfoService>()?.Holds(city) == false) Dismiss();
            });
    }

    /// <summary>The window is about one of the player's heroes: it closes when he has left, as teachers do.</summary>
    /// <param name="changed">What it does when he or another one has changed.</param>
    protected void AboutHero(Func<General?> hero, Action changed) => Listen(EventDefine.GeneralInfoDataView_Change, e =>
    {
        if (API.DataService.Running<GeneralInfoService>()?.IsGone(e, hero()?.strUID) == true) Dismiss();
        else changed();
    });

    /// <summary>The window reckons a way from the player's main city: it closes when that stands elsewhere, as after a battle in the ruins.</summary>
    protected void FromHome()
    {
        var home = API.Role.MainCityPos;
        Follow("MainCityPos", () => { if (API.Role.MainCityPos is var place && place != default && place != home) Dismiss(); });
    }

    /// <summary>The same, and it follows what the player has chosen at the end.</summary>
    protected void AboutWay(int x, int y, Action? changed = null)
    {
        FromHome();
        AboutGoal(x, y, changed);
    }

    /// <summary>Armies are to go there: it closes, and says why, when the place is no longer what the player chose.</summary>
    /// <param name="changed">What it does when it still is.</param>
    protected void AboutGoal(int x, int y, Action? changed = null)
    {
        var chosen = MapGoal.At(x, y);
        // One message tells of the land and of what lies on it, one after the other.
        OnNextEnterFrameDelegate look = _ =>
        {
            var now = MapGoal.At(x, y);
            chosen ??= now;
            if (now == chosen) changed?.Invoke();
            else
            {
                API.CommonUI.ShowSystemText(API.Text.GetSysString(MapGoal.WhyNot(x, y)));
                Dismiss();
            }
        };
        Listen(EventDefine.Place_Change, e => { if (e.data is { } place && (place.GetInt(0), place.GetInt(1)) == (x, y)) API.NextFrame.Next(look); });
        AtEnd(() => API.NextFrame?.Remove(look));
    }

    /// <summary>The window is about somebody or something of whom the server says by this text that he is no more.</summary>
    protected void EndsWith(string refusal) => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, args =>
    {
        const int kind = 2, tip = 1, text = 3;
        if (args.GetInt(kind) == tip && args.GetString(text) == refusal) Dismiss();
    });

    /// <summary>As if the player had closed the window.</summary>
    protected void Dismiss() => OnClose(new UIEvent(DispatchEventDefine.UIEVENT_CLOSE));

    /// <inheritdoc cref="BaseService.Request"/>
    /// <remarks>Before the window shows it waits for that: an answer that came earlier would find nobody.</remarks>
    protected new void Request(Action send)
    {
        if (mPanel is null) questions.Add(send);
        else base.Request(send);
    }

    /// <summary>Others change it while the player looks, and nobody tells him: it is asked again every few seconds.</summary>
    protected void RequestOften(Action send)
    {
        const float seconds = 3;
        var timer = GetType().Name + nameof(RequestOften);
        Request(send);
        Helper.Timer.DestroyTimer(timer);
        Helper.Timer.CreateRepeatTimer(timer, seconds, _ => { if (Shown is not null) send(); });
        AtEnd(() => Helper.Timer?.DestroyTimer(timer));
    }

    void AskQuestions()
    {
        var waiting = questions.ToArray();
        questions.Clear();
        foreach (var send in waiting) base.Request(send);
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        questions.Clear();
        OnStart(varStore);
        mPanel = ShowPanel(varStore);
        if (mPanel is null)
        {
            AskQuestions();
            return true;
        }
        mPanel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ =>
        {
            AskQuestions();
            if (mPanel is { } shown) OnShown(shown);
        });
        mPanel.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnClose);
        OnPanel(mPanel);
        return true;
    }

    public override bool Hide() => Turn(on: false);
    public override bool Show() => Turn(on: true);

    bool Turn(bool on)
    {
        Shown?.UIPrefab?.SetActive(on);
        return Shown is not null;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        mPanel?.RemoveEventListeners();
        mPanel = null;
        Helper.GUI.HidePanel<TPanel>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        Helper.GUI.DestroyPanel<TPanel>();
        return true;
    }
}
