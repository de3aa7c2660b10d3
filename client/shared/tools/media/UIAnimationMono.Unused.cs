namespace Ordovan.Lanuch.Utils;

// Members that nothing calls yet.
public sealed partial class UIAnimationMono
{
    /// <summary>Starts to animate a text along the timeline.</summary>
    /// <param name="type">A number for the caller, which is passed to the callback at the end.</param>
    public void StartPlay(CText txt, int type, Action<CText, int>? overCall)
    {
        if (!mTextList.Exists(moved => moved.txt == txt))
            mTextList.Add(new(txt, type, overCall));
    }
}
