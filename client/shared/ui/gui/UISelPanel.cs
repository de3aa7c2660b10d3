namespace Ordovan.GameLogic.UI;

/// <summary>A choice of the selection window, or the explanation above the choices.</summary>
public sealed record UISelCellData(string title, Action? uAction, bool bRedPoint, bool IsChoice = true);

/// <summary>
/// A short list of choices. Its arguments are the explanation above them, which can be empty, and then title, action
/// and red point of each choice.
/// </summary>
[Layout("UISelPanel")]
public sealed class UISelPanel : IPanel
{
    const int ValuesForEach = 3;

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
        if (varStore is null)
            return;
        var choices = new List<UISelCellData>();
        if (varStore.GetString(0) is { Length: > 0 } about)
            choices.Add(new(about, null, bRedPoint: false, IsChoice: false));
        for (var i = 1; i < varStore.GetCount(); i += ValuesForEach)
        {
            var act = varStore.GetVar(i + 1) is { } order ? (order.GetDelegate() ?? order.GetObject()) as Action : null;
            var redPoint = i + 2 < varStore.GetCount() && varStore.GetBool(i + 2);
            choices.Add(new(varStore.GetString(i), act, redPoint));
        }
        mScroll.SetObjectsToFill(choices);
        mScroll.RefillCells();
        FitFrame();
    }

    /// <summary>Fits the frame's height to the choices, and keeps the close button at its corner.</summary>
    void FitFrame()
    {
        var before = mScroll.Box.Size.Y;
        var height = mScroll.WholeHeight;
        mScroll.Box.Size = mScroll.Box.Size with { Y = height };
        ((CanvasRect)mBtnClose.Transform).AnchoredPosition += new Vector2(0, (height - before) / 2);
    }
}

[Layout("UISelCell")]
public sealed class UISelCellClass : ScrollCellBase
{
    public const int ON_CLICK_SCROLL_ITEM = 1001;

    [Child("Btn")]
    CButton mBtn = null!;

    [Child("Btn/Text")]
    CText mTitleTxt = null!;

    [Child("Btn/RedPoint")]
    CImage mRedPointImg = null!;

    [Child("About")]
    CText mAbout = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not UISelCellData data)
            return;
        mBtn.Owner.SetActive(data.IsChoice);
        mAbout.Owner.SetActive(!data.IsChoice);
        (data.IsChoice ? mTitleTxt : mAbout).text = data.title;
        mRedPointImg.Owner.SetActive(data.bRedPoint);
        mBtn.Clicked.Clear();
        mBtn.Clicked.Add(() =>
        {
            data.uAction?.Invoke();
            Raise(ON_CLICK_SCROLL_ITEM);
        });
    }
}
