namespace Ordovan.GameLogic.UI;

/// <summary>The picture with a progress bar that covers a scene while it loads.</summary>
[Layout("LoadingPanel")]
public sealed class LoadingPanel : IPanel
{
    [Child("Progress/Slide/Foreground")]
    CanvasRect mForeground = null!;

    [Child("Progress/content")]
    CText mcontent = null!;

    [Child("logo", Optional = true)]
    CRawImage? mLogo;

    float mFullWidth;

    public override void OnStart()
    {
        mFullWidth = mForeground.SizeDelta.X;
        // The logo depends on the player's language.
        if (mLogo is not null && Assets.Load<Texture>(LocalDefine.LogoPath) is { } logo)
            mLogo.Texture = logo;
        base.OnStart();
    }

    public void Progress(float cur, float total)
    {
        if (total <= 0)
            return;
        var share = Math.Clamp(cur / total, 0, 1);
        mForeground.SizeDelta = mForeground.SizeDelta with { X = mFullWidth * share };
        ShowText(Language.PercentOf(Math.Floor(share * 100) / 100));
    }

    public void ShowText(string text) => mcontent.text = text;
}
