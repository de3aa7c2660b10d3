namespace Ordovan.GameLogic.UI;

/// <summary>Forced collections beyond the free ones: each costs more and brings more than the one before.</summary>
[Layout("CostImpressResPanel")]
public sealed class CostImpressResPanel() : ForceCollectPanel("CostImpressResPanel")
{
    [Child("btnClose")] CButton mClose = null!;
    [Child("FF/BtnGo")] CButton mGo = null!;
    [Child("FF/BtnGo/txtCostNum")] CText mCostNum = null!;
    [Child("FF/Over")] SceneObject mOver = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mGo.Clicked.Add(Collect);
    }

    protected override void ShowBtnInfo(ForceCollectState state)
    {
        var free = ForceCollect.MaxFree;
        mCount.text = ForceCollect.Done < free ? API.Text.GetUIString("UI_ImpressRes_14", ForceCollect.Done, free)
            : API.Text.GetUIString("UI_ImpressRes_14", ForceCollect.Done - free, ForceCollect.Max - free);
        InsertDialogContent(mCount.text, true);
        mGo.Owner.SetActive(state == ForceCollectState.Paid);
        mOver.SetActive(state == ForceCollectState.Over);
        var (price, silver) = (ForceCollect.Next.Price, API.DataService.Get<CapitalService>()?.Silver ?? 0);
        mCostNum.text = API.Text.GetUIString(silver < price ? "StaticsFontColorRed2" : "StaticsFontColorGreen", API.Text.GetUIString("UIFacility3", price, silver));
    }
}
