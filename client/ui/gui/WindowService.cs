namespace Ordovan.GameLogic.Service;

/// <summary>
/// A service that shows one window for as long as it runs. What it listens to through the operations here ends with it, so a
/// window has nothing to clear away.
/// </summary>
public abstract class WindowService<TPanel> : BaseService where TPanel : IPanel, new()
{
    readonly List<Action> endings = [];

    /// <summary>Only while the service runs. Its layout may still be on its way.</summary>
    protected TPanel? mPanel { get; private set; }

    /// <summary>Pop-ups and other special windows choose another band.</summary>
    protected virtual TPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanel<TPanel>(varStore);

    /// <summary>Before the window shows: the place for <see cref="Listen"/>, <see cref="Receive"/> and <see cref="Follow"/>.</summary>
    protected virtual void OnStart(VarStore? varStore) { }

    /// <summary>The place to listen to the window's buttons.</summary>
    protected virtual void OnPanel(TPanel panel) { }

    /// <summary>The player closed the window.</summary>
    protected virtual void OnClose(BubbleEventBase e) => API.UIService.Close(this);

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        OnStart(varStore);
        mPanel = ShowPanel(varStore);
        if (mPanel is null) return true;
        mPanel.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, OnClose);
        OnPanel(mPanel);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        foreach (var end in endings) end();
        endings.Clear();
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

    /// <summary>Events of the whole game.</summary>
    protected void Listen(EventDefine id, OnEventDelegate handler)
    {
        API.Event.Add(id, handler);
        endings.Add(() => API.Event.Remove(id, handler));
    }

    /// <summary>Messages of the server.</summary>
    protected void Receive(int message, NetReciveManager.OnCustom handler)
    {
        API.Recived.RegistCustomCallback(message, handler);
        endings.Add(() => API.Recived.UnRegistCustomCallback(message, handler));
    }

    /// <summary>A property of the player; at once too when asked for.</summary>
    protected void Follow(string property, Action changed, bool now = false)
    {
        API.Role.BindProp(property, changed, now);
        endings.Add(() => API.Role.UnBindProp(property, changed));
    }
}
