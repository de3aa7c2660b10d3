namespace Ordovan.Core.Helpers;

/// <summary>
/// A queue of loaders, which run one after the other. It sends events for the progress, for each failure and for its
/// end.
/// </summary>
public sealed class LoaderQueue : EventDispatcher
{
    readonly List<BaseLoader> m_queue = [];

    /// <summary>The finished loaders by path, for <see cref="GetCompleteLoader"/>.</summary>
    readonly Dictionary<string, BaseLoader> m_queueComplete = [];

    BaseLoader? m_loader;

    public bool isLoad { get; private set; }

    public void Add(BaseLoader load)
    {
        if (m_queue.Contains(load))
            LogHelper.LogError("readly have Load as well");
        else
            m_queue.Add(load);
    }

    /// <summary>
    /// Starts the next loader, or reports the end if there is none. Does nothing while a loader is running.
    /// </summary>
    public void Start()
    {
        if (isLoad)
            return;
        isLoad = true;
        if (m_queue.Count == 0)
        {
            Raise(DispatchEventDefine.PROGRESSEVENT_COMPLETE);
            return;
        }
        m_loader = m_queue[0];
        m_queue.RemoveAt(0);
        m_loader.AddEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnComplete);
        m_loader.AddEventListener(DispatchEventDefine.PROGRESSEVENT_PROGRESS, OnProgress);
        m_loader.AddEventListener(DispatchEventDefine.PROGRESSEVENT_ERROR, OnError);
        m_loader.Start();
    }

    /// <summary>Cancels the running loader and removes all others.</summary>
    public void Clear()
    {
        isLoad = false;
        foreach (var loader in m_queue)
            loader.Destroy();
        m_queue.Clear();
        m_loader?.Destroy();
        m_loader = null;
        m_queueComplete.Clear();
    }

    public override void Destroy()
    {
        Clear();
        base.Destroy();
    }

    void OnComplete(BubbleEventBase e)
    {
        m_queueComplete.TryAdd(m_loader!.AssetPath, m_loader);
        LoadNext();
    }

    /// <summary>
    /// Continues with the next loader after a failure. The other assets may still be useful, and the loading screen
    /// must close in the end.
    /// </summary>
    void OnError(BubbleEventBase e)
    {
        LogHelper.LogWarning("LoaderQueue: could not load ", m_loader!.AssetPath);
        DispatchEvent(e);
        LoadNext();
    }

    void LoadNext()
    {
        isLoad = false;
        m_loader!.RemoveEventListener(DispatchEventDefine.PROGRESSEVENT_COMPLETE, OnComplete);
        m_loader.RemoveEventListener(DispatchEventDefine.PROGRESSEVENT_PROGRESS, OnProgress);
        m_loader.RemoveEventListener(DispatchEventDefine.PROGRESSEVENT_ERROR, OnError);
        if (m_queue.Count > 0)
            Start();
        else
            Raise(DispatchEventDefine.PROGRESSEVENT_COMPLETE);
    }

    void OnProgress(BubbleEventBase e)
    {
        if (e is ProgressEvent progress)
            DispatchEvent(
                new ProgressEvent(
                    DispatchEventDefine.PROGRESSEVENT_PROGRESS,
                    progress.progress * m_loader!.weight,
                    m_loader
                )
            );
    }

    // ---------- not in use

    /// <summary>Returns the first loader that finished with this path.</summary>
    public BaseLoader? GetCompleteLoader(string assetPath) => m_queueComplete.GetValueOrDefault(assetPath);
}
