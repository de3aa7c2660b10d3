namespace Ordovan.GameLogic.UI;

/// <summary>One of a hero's four values, and the parts that it consists of.</summary>
[Layout("HeroPropDetail")]
public sealed class HeroPropDetail : IPanel
{
    /// <summary>The number in the name of the layout's first row, because the rows are called T2 to T8.</summary>
    const int FirstRow = 2;

    [Child("shade")]
    CButton mBtnBg = null!;

    [Child("UIFrame/Frame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UIFrame/Frame/Title")]
    CText mTitle = null!;

    [Child("UIFrame/Frame/Desc")]
    CText mDescText = null!;

    [Child("UIFrame/Frame/Detail")]
    Transform mDetail = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnBg.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
    }

    public void Show(string title, string explain, IReadOnlyList<(string Title, string Value)> lines)
    {
        mTitle.text = title;
        mDescText.text = explain;
        for (var i = 0; i < Math.Min(lines.Count, mDetail.Count); i++)
        {
            var row = mDetail.Find($"T{i + FirstRow}")!;
            row.Owner.Get<CText>()!.text = lines[i].Title;
            row.Find("V")!.Owner.Get<CText>()!.text = lines[i].Value;
        }
    }
}
