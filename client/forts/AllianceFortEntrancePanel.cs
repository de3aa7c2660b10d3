namespace Ordovan.GameLogic.UI;

/// <summary>The window that lies over the map while the map shows a fort close up.</summary>
[Layout("AllianceFortEntrancePanel")]
public sealed partial class AllianceFortEntrancePanel : IPanel
{
    [Child("Frame/Title")]
    CText mTextTitle = null!;

    [Child("UI/btnClose")]
    CButton mBtnClose = null!;

    public override void OnStart()
    {
        base.OnStart();
        HideExtension();
        mBtnClose.Clicked.Add(Close);
    }

    public void SetTitle(string text) => mTextTitle.text = text;
}
