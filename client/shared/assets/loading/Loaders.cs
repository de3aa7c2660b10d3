namespace Ordovan.Core.Helpers;

/// <summary>A loader whose progress a loading screen can show.</summary>
public interface ILoader
{
    object? Data { get; }
    void Load(string url);
    void UnLoad();
    void Destroy();
}

/// <summary>
/// Base of loaders that send events for progress, completion and failure. <see cref="weight"/> is the loader's share of
/// the total progress.
/// </summary>
public abstract class BaseLoader : EventDispatcher, ILoader
{
    Routine? waitRoutine;

    public virtual string AssetPath { get; private set; } = "";
    public virtual float weight { get; set; }
    public abstract object? Data { get; }

    protected Request? async { get; private set; }

    /// <summary>Sets the path of the asset. The load itself begins with <see cref="Start"/>.</summary>
    public virtual void Load(string url) => AssetPath = url;

    /// <summary>Starts the load in the background. Events report its progress and its end.</summary>
    public virtual void Start()
    {
        API.UpdateFrame.Add(this, OnEnterFrame);
        waitRoutine = API.UpdateFrame.StartRoutine?.Invoke(WaitForEnd());
    }

    /// <summary>Cancels the load.</summary>
    public virtual void UnLoad()
    {
        API.UpdateFrame.StopRoutine?.Invoke(waitRoutine);
        API.UpdateFrame.Remove(this);
        async = null;
    }

    public override void Destroy()
    {
        UnLoad();
        base.Destroy();
    }

    /// <summary>Starts the load. Returns null when there is nothing to load.</summary>
    protected abstract Request? StartRequest();

    protected virtual bool HasFailed => async is not { Done: true };

    IEnumerator<Wait?> WaitForEnd()
    {
        async = StartRequest();
        if (async is not null)
            yield return Wait.For(async);
        API.UpdateFrame.Remove(this);
        if (HasFailed)
            Raise(DispatchEventDefine.PROGRESSEVENT_ERROR, AssetPath, this);
        else
            DispatchEvent(
                new ProgressEvent(DispatchEventDefine.PROGRESSEVENT_COMPLETE, async!.Progress * weight, this)
            );
    }

    void OnEnterFrame(BubbleEventBase e)
    {
        if (!HasEventListener(DispatchEventDefine.PROGRESSEVENT_PROGRESS))
            API.UpdateFrame.Remove(this);
        else if (async is not null)
            DispatchEvent(new ProgressEvent(DispatchEventDefine.PROGRESSEVENT_PROGRESS, async.Progress * weight, this));
    }
}

/// <summary>The loader of an asset by path.</summary>
public class ResLoader : BaseLoader
{
    /// <summary>The source of an asset: an asset bundle or the files that are shipped with the game.</summary>
    public enum AsyncType
    {
        /// <summary>The asset comes from a downloaded asset bundle.</summary>
        AB = 1,

        /// <summary>The asset comes from the files of the program.</summary>
        Resourece = 2,
    }

    public ResLoader() { }

    public ResLoader(string path) => Load(path);

    public override object? Data => async?.Result;

    public override void Start()
    {
        weight = 1;
        base.Start();
    }

    protected override Request? StartRequest() => Helper.Asset.LoadAssetAsyncProgress(AssetPath, null, null, out _);
}

/// <summary>The loader of a scene that replaces the open ones.</summary>
public class SceneLoader : BaseLoader
{
    public override object? Data => async;

    protected override Request? StartRequest() => Scenes.LoadAsync(AssetPath);
}
