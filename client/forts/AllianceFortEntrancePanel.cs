namespace Ordovan.GameLogic.UI;

/// <summary>The window that lies over the map while the map shows a fort close up.</summary>
[Layout("AllianceFortEntrancePanel")]
public sealed class AllianceFortEntrancePanel : IPanel
{
    /// <summary>
    /// Not in use, because forts can't be extended yet: raised when the player confirms the extension of the fort.
    /// </summary>
    public const int CLICK_QUERYEXTEND = 1002;

    [Child("Frame/Title")]
    CText mTextTitle = null!;

    [Child("UI/btnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Extend")]
    SceneObject mObjExtend = null!;

    [Child("UI/Extend/btnEnter")]
    CButton mBtnSureExtend = null!;

    [Child("UI/Extend/btnClose")]
    CButton mBtnExtendClose = null!;

    public override void OnStart()
    {
        base.OnStart();
        mObjExtend.SetActive(false);
        mBtnClose.Clicked.Add(Close);
        mBtnSureExtend.Clicked.Add(() => Raise(CLICK_QUERYEXTEND));
        mBtnExtendClose.Clicked.Add(() => mObjExtend.SetActive(false));
    }

    public void SetTitle(string text) => mTextTitle.text = text;

    /// <summary>Not in use, because forts can't be extended yet: asks the player to confirm an extension.</summary>
    public void ShowExtendInfo() => mObjExtend.SetActive(true);
}
