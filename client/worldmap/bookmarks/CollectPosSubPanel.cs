namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that asks the player to name a place before it is saved. Its arguments: x, y, the tile's name, its level
/// and, if it has an owner, the owner's name.
/// </summary>
[Layout("CollectPosSubPanel")]
public sealed class CollectPosSubPanel : IPanel
{
    public const int CLICK_COLLECT = 1007;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("BtnEnsure")]
    CButton mBtnEnsure = null!;

    [Child("Notice/InputField")]
    CInputField mInputField = null!;

    [Child("Pos")]
    CText mPos = null!;

    int mPosX;
    int mPosY;
    string mCombinedName = "";

    public SceneObject Sure => mBtnEnsure.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mBtnEnsure.Clicked.Add(OnClickBtnEnsureHandler);
        mInputField.Submitted.Add(OnClickBtnEnsureHandler);
        mInputField.MostWidth = Bookmarks.LongestName;
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetCount() is not >= 4)
            return;
        (mPosX, mPosY) = (varStore.GetInt(0), varStore.GetInt(1));
        var hidden = RuinsBattleDataService.Hides(mPosX, mPosY);
        var name = API.ChatDataTool.ProcessBuildName(varStore.GetString(2));
        var level = varStore.GetString(3);
        var owner = varStore.GetCount() > 4 ? varStore.GetString(4) : "";
        mCombinedName = hidden ? "" : Wording.Land(name, level, owner);
        mInputField.Text = mCombinedName;
        var unknown = API.Text.GetUIString("UI_QuestionMask");
        mPos.text = hidden
            ? API.Text.GetUIString("UICollect1", unknown, unknown)
            : API.Text.GetUIString("UICollect1", mPosX, mPosY);
        mInputField.Focus();
    }

    void OnClickBtnEnsureHandler()
    {
        var name = mInputField.Text.Trim();
        if (name.Length > 0 && API.mFilterManager.IsContainFilterWords(name))
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ErrorCode21109"));
            mInputField.Text = "";
        }
        else
            Raise(
                CLICK_COLLECT,
                CollectPosService.CS_SUB_MSG_COLLECT_POS,
                mPosX,
                mPosY,
                new WideText(name),
                new WideText(mCombinedName)
            );
    }
}
