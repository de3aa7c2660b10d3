namespace Ordovan.GameLogic.Service;

/// <summary>
/// The manager of the windows. They are opened by class or by short name, and the back key closes most of them one by
/// one. A window that is opened again shows the new arguments, immediately or, if its service has <see
/// cref="BaseService.TakesTurns"/>, after it has been closed.
/// </summary>
public class UIServiceManager : ServiceBaseManager
{
    /// <summary>The windows that the back key closes. The one that was opened last is at the end.</summary>
    readonly List<Type> mStack = [];

    readonly List<(Type Key, VarStore? Arguments)> waitingRequests = [];

    /// <summary>Opens a window by its short name, which tables contain.</summary>
    /// <returns>False when there is no window of this name.</returns>
    public bool Open(string panelName, VarStore? varStore = null)
    {
        LogHelper.Log("UISvr.Open(string panelName, VarStore varStore = null): ", panelName);
        if (Resolve("Open ", panelName) is not { } key)
            return false;
        Open(key, varStore);
        return true;
    }

    public override void Open<T>(VarStore? varStore = null)
    {
        LogHelper.Log("UISvr.Open<T>(VarStore varStore = null): ", typeof(T).Name);
        Open(typeof(T), varStore);
    }

    public override void Open(Type key, VarStore? varStore = null)
    {
        if (Get(key) is { Status: Running } openService)
        {
            if (openService.TakesTurns)
            {
                waitingRequests.Add((key, varStore?.Clone()));
                return;
            }
            if (mStack.LastOrDefault() == key && openService.StartedWith(varStore))
                return;
            Close(key);
        }
        mStack.Add(key);
        base.Open(key, varStore);
    }

    /// <summary>Opens a window that the back key never closes, such as the main screen or the guide.</summary>
    public void OpenGround<T>(VarStore? varStore = null)
        where T : BaseService => base.Open(typeof(T), varStore);

    /// <summary>
    /// Opens a window that the back key never closes, with a record of everything that it needs to know.
    /// </summary>
    public void OpenGround<T>(object arguments)
        where T : BaseService => OpenGround<T>(VarStores.Of(arguments));

    /// <summary>Closes a window.</summary>
    /// <param name="panelName">The short name of the window, as the tables use it.</param>
    public void Close(string panelName)
    {
        if (Resolve("Close ", panelName) is { } key)
            Close(key);
    }

    /// <summary>Closes a window. Services use this to close their own one.</summary>
    public void Close(BaseService window) => Close(window.GetType());

    public override void Close(Type key)
    {
        LogHelper.Log("UISvr.Close: ", key.Name);
        mStack.Remove(key);
        base.Close(key);
        var next = waitingRequests.FindIndex(turn => turn.Key == key);
        if (next < 0)
            return;
        var arguments = waitingRequests[next].Arguments;
        waitingRequests.RemoveAt(next);
        Open(key, arguments);
    }

    /// <summary>
    /// Closes the last opened of the windows that the back key closes. Returns false if none of them is open.
    /// </summary>
    public bool Back()
    {
        while (mStack.Count > 0)
        {
            var key = mStack[^1];
            mStack.RemoveAt(mStack.Count - 1);
            // The window may have been closed in another way.
            if (!StateRunning(key))
                continue;
            Close(key);
            return true;
        }
        return false;
    }

    /// <summary>Whether a window is open that the back key would close.</summary>
    public bool IsAnyOpen
    {
        get
        {
            foreach (var key in mStack)
                if (StateRunning(key))
                    return true;
            return false;
        }
    }

    /// <summary>Whether an open window has changes that the player must still save.</summary>
    public bool HasUnsaved => mStack.Exists(key => Get(key) is { Status: Running, HasUnsaved: true });

    /// <summary>
    /// Whether a window with <see cref="BaseService.TakesTurns"/> is open, such as one that celebrates something.
    /// </summary>
    public bool IsTurnTaken
    {
        get
        {
            foreach (var key in mStack)
                if (Get(key) is { Status: Running, TakesTurns: true })
                    return true;
            return false;
        }
    }

    /// <summary>
    /// Closes all windows that the back key would close. Requests that wait for their turn are dropped.
    /// </summary>
    public void CloseAllNormalUI()
    {
        waitingRequests.Clear();
        while (Back()) { }
    }

    public override bool StopAllService()
    {
        waitingRequests.Clear();
        mStack.Clear();
        return base.StopAllService();
    }

    /// <summary>Makes a window invisible without closing it.</summary>
    /// <param name="panelName">The short name of the window, as the tables use it.</param>
    public void Hide(string panelName)
    {
        if (Resolve("Hide ", panelName) is { } key)
            Hide(key);
    }

    /// <inheritdoc cref="Hide(Type)"/>
    /// <param name="varStore">Ignored.</param>
    public bool Hide<T>(VarStore? varStore = null)
        where T : BaseService => Hide(typeof(T));

    /// <summary>Makes a window invisible without closing it.</summary>
    /// <returns>Always false, as the game's design fixes it. No caller uses the result.</returns>
    public bool Hide(Type key)
    {
        SetVisible(key, visible: false);
        return false;
    }

    /// <summary>Makes a hidden window visible again. It doesn't open closed ones.</summary>
    /// <param name="panelName">The short name of the window, as the tables use it.</param>
    public void Show(string panelName)
    {
        LogHelper.Log("UISVR. Show(string panelName): ", panelName);
        if (Resolve("Show ", panelName) is { } key)
            Show(key);
    }

    /// <inheritdoc cref="Show(Type)"/>
    /// <param name="varStore">Ignored.</param>
    public bool Show<T>(VarStore? varStore = null)
        where T : BaseService => Show(typeof(T));

    /// <summary>Makes a hidden window visible again, but doesn't open a closed one.</summary>
    /// <returns>Always false, as the game's design fixes it. No caller uses the result.</returns>
    public bool Show(Type key)
    {
        SetVisible(key, visible: true);
        return false;
    }

    /// <summary>Returns whether any window is open besides the given ones.</summary>
    /// <param name="CullingService">The services of the windows to leave out. If this is null or empty, which no caller
    /// uses, stopped services count as open windows, too.</param>
    public bool HasRunningService(Type[]? CullingService)
    {
        if (services.Count == 0)
            return false;
        if (CullingService is null or [])
            return true;
        foreach (var key in services.Keys)
        {
            if (Array.IndexOf(CullingService, key) >= 0 || !StateRunning(key))
                continue;
            LogHelper.LogWarning(key.Name, "Has Running");
            return true;
        }
        return false;
    }

    /// <summary>
    /// Shows or hides a window. If the service can't do that itself, the panel's object is switched on or off.
    /// </summary>
    void SetVisible(Type key, bool visible)
    {
        if (Get(key) is not { Status: not Destroied } service)
            return;
        try
        {
            if (visible ? service.Show() : service.Hide())
                return;
            var panel = key.FullName!.Replace(ServiceClasses.Services, "").Replace("Service", "") + "(Clone)";
            Helper.GUI.uiCamera?.Transform.Find(panel)?.Owner.SetActive(visible);
        }
        catch (Exception e)
        {
            LogHelper.LogError(key.FullName, e);
        }
    }

    static Type? Resolve(string verb, string panelName)
    {
        var key = ServiceClasses.OfWindow(panelName);
        if (key is null)
            LogHelper.LogWarning(verb + panelName + "failed!");
        return key;
    }
}
