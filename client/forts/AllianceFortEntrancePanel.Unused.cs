namespace Ordovan.GameLogic.UI;

// The question whether to extend the fort. Nothing opens it, because forts can't be extended yet.
public sealed partial class AllianceFortEntrancePanel
{
    /// <summary>Raised when the player confirms the extension of the fort.</summary>
    public const int CLICK_QUERYEXTEND = 1002;

    [Child("UI/Extend")]
    SceneObject mObjExtend = null!;

    [Child("UI/Extend/btnEnter")]
    CButton mBtnSureExtend = null!;

    [Child("UI/Extend/btnClose")]
    CButton mBtnExtendClose = null!;

    void HideExtension()
    {
        mObjExtend.SetActive(false);
        mBtnSureExtend.Clicked.Add(() => Raise(CLICK_QUERYEXTEND));
        mBtnExtendClose.Clicked.Add(() => mObjExtend.SetActive(false));
    }

    /// <summary>Asks the player to confirm an extension.</summary>
    public void ShowExtendInfo() => mObjExtend.SetActive(true);
}
