/*
 * Shows one UISelCellData as a button or as plain text, and reports a click through an event on
 * which UISelPanel closes itself.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A choice in the selection window, or the explanation above the choices.</summary>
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

    public override void Init()
    {
        base.Init();
        mBtn.Clicked.Add(() =>
        {
            (m_data as UISelCellData)?.uAction?.Invoke();
            // This comes after the action, so a question that the action asks through
            // UISelPanelService is queued while this window is open and appears once it closes.
            Raise(ON_CLICK_SCROLL_ITEM);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not UISelCellData data)
            return;
        mBtn.Owner.SetActive(data.IsChoice);
        mAbout.Owner.SetActive(!data.IsChoice);
        mTitleTxt.text = data.title;
        mAbout.text = data.title;
        mRedPointImg.Owner.SetActive(data.bRedPoint);
    }
}
