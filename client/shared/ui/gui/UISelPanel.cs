namespace Ordovan.GameLogic.UI;

/// <summary>A choice of the selection window, or the explanation above the choices.</summary>
/// <param name="uAction">Runs when the player chooses this. Null if it only closes the window.</param>
public sealed record UISelCellData(string title, Action? uAction, bool bRedPoint = false, bool IsChoice = true);

/// <summary>A short list of choices, which can have an explanation above them.</summary>
[Layout("UISelPanel")]
public sealed class UISelPanel : IPanel
{
    [Child("Veil")]
    CButton mVeil = null!;

    [Child("btnClose")]
    CButton mBtnClose = null!;

    [Child("Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mScroll.SetCellClass<UISelCellClass>();
        mScroll.On(UISelCellClass.ON_CLICK_SCROLL_ITEM, Close);
        mBtnClose.Clicked.Add(Close);
        mVeil.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<List<UISelCellData>>() is not { } choices)
            return;
        mScroll.Fill(choices);
        FitFrame();
    }

    /// <summary>Fits the frame's height to the choices, and keeps the close button at its corner.</summary>
    void FitFrame()
    {
        var growth = mScroll.FullHeight - mScroll.Box.Size.Y;
        mScroll.Box.Size = mScroll.Box.Size with { Y = mScroll.FullHeight };
        mBtnClose.Box.AnchoredPosition += new Vector2(0, growth / 2);
    }
}
