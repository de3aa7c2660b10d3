namespace Ordovan.GameLogic.UI;

/// <summary>The armies that may be sent.</summary>
[Layout("ChooseArmyPanel")]
public sealed class ChooseArmyPanel() : IPanel("ChooseArmyPanel")
{
    public const int CLICK_SHOWARMYGENERAL = 1001, CLICK_CREATE_ARMY = 1003;

    [Child("UI/BtnClose")] CButton mBtnClose = null!;
    [Child("UI/BGMask")] CButton mBtnCloseBG = null!;
    [Child("UI/BigArmyList")] LoopVerticalScrollRect mArmyListScrollRect = null!;
    [Child("UI/BtnCreatArmy")] CButton mCreatArmy = null!;
    [Child("UI/Text (1)")] CText mTextTitle = null!;
    [Child("UI/Tip")] SceneObject mTip = null!;
    [Child("UI/Tip/Text")] CText mTipText = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCloseBG.Clicked.Add(Close);
        mCreatArmy.Clicked.Add(() => DispatchEvent(new BubbleEvent(CLICK_CREATE_ARMY)));
        mCreatArmy.Owner.SetActive(BuildingWindows.Exists("ArmyPanel"));
        mArmyListScrollRect.SetCellClass<ChooseArmyLoopScrollItem>();
        mArmyListScrollRect.AddEventListener(ChooseArmyLoopScrollItem.ChooseArmyPanel_ChooseArmy,
            e => DispatchEvent(new BubbleEvent(CLICK_SHOWARMYGENERAL, (e as BubbleEvent)?.data)));
    }

    public void ShowArmy(string title, List<ArmyItem> rows)
    {
        mTextTitle.text = API.Text.GetUIString(title);
        mTip.SetActive(rows.Count == 0);
        mTipText.text = API.Text.GetUIString("ChooseArmyPanel_None");
        mArmyListScrollRect.SetObjectsToFill(rows);
        mArmyListScrollRect.RefillCells();
    }

    public override void OnDestroy()
    {
        mArmyListScrollRect.ClearCells(true);
        base.OnDestroy();
    }
}
