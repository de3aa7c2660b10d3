namespace Ordovan.Launch.Guide;

/// <summary>Shows the explanation for a few seconds right after the start, then hands on.</summary>
public sealed class ExplainUI : Component
{
    Action? mCallFunc;

    public void SetCallBack(Action callback) => mCallFunc = callback;
    protected override void WhenFixed()
    {
        mCallFunc?.Invoke();
        Destroy(Owner);
    }
}
