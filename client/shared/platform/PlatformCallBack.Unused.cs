namespace Ordovan.Core.Helpers;

public delegate void PlatformHandleDelegate(IReadOnlyList<string?> args);

/// <summary>
/// Not in use: an older way to receive answers from the platform SDKs. The SDK calls a method of this component by
/// name. That method passes the answer to the handler for a key. Answers now arrive in <see cref="MessageListenner"/>.
/// </summary>
public class PlatformCallBack : Component
{
    static PlatformCallBack? _Instance;

    protected readonly Dictionary<string, Delegate> mDicHandle = [];

    static PlatformCallBack() => StaticState.OnReset(() => _Instance = null);

    public static PlatformCallBack Instance =>
        _Instance ?? new SceneObject(nameof(PlatformCallBack)).Add<PlatformCallBack>();

    protected override void WhenCreated() => _Instance = this;

    protected override void WhenDestroyed()
    {
        mDicHandle.Clear();
        if (_Instance == this)
            _Instance = null;
    }

    public void SetCallBack(string strKey, Delegate handle) => mDicHandle[strKey] = handle;

    public bool RemoveCallBack(string strKey, Delegate? handle) => mDicHandle.Remove(strKey);

    /// <summary>Passes an answer to the handler for its key. Returns false if there is none.</summary>
    public bool CallBack(string strKey, params IReadOnlyList<string?> args)
    {
        if (mDicHandle.GetValueOrDefault(strKey) is not PlatformHandleDelegate handler)
            return false;
        handler(args);
        return true;
    }
}
