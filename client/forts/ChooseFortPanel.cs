namespace Ordovan.GameLogic.UI;

/// <summary>The list of the alliance's forts, nearest first.</summary>
[Layout("ChooseFortPanel")]
public sealed class ChooseFortPanel : IPanel
{
    const int MaxVisibleForts = 3;
    const int CellWidth = 364;

    [Child("UI/BGMask")]
    CButton mBtnCloseBG = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Text (1)")]
    CText mTitleTxt = null!;

    [Child("UI/Warning")]
    CText mWarningTxt = null!;

    [Child("UI/FortScroll")]
    LoopHorizontalScrollRect FortScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnCloseBG.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        FortScroll.SetCellClass<FortItemCell>();
        foreach (var clickEvent in new int[] { FortItemCell.OnClickFortItemEvent, FortItemCell.OnClickFortCityEvent })
            Forward(FortScroll, clickEvent);
    }

    public override void OnShow(VarStore? varStore)
    {
        mWarningTxt.Owner.SetActive(false);
        var isDefence = varStore?.Get<ChooseFortPanelService.Arguments>()?.Purpose == MarchType.PURPOSE_TYPE_Defend;
        // "Defend from a fort" / "Attack from a fort"
        mTitleTxt.text = API.Text.GetUIString(isDefence ? "UIRedeploy63" : "UIRedeploy62");
        base.OnShow(varStore);
    }

    /// <summary>Fills the list of forts.</summary>
    /// <param name="ofOthers">Whether the target belongs to somebody outside the alliance.</param>
    public void UpdateFort(List<FortItemCellData> forts, bool ofOthers)
    {
        // Make the list only as wide as the forts need, so that a few forts are centred.
        if (FortScroll.Transform is CanvasRect box)
            box.Size = box.Size with { X = Math.Clamp(forts.Count, 1, MaxVisibleForts) * CellWidth };
        FortScroll.Fill(forts);
        mWarningTxt.Owner.SetActive(forts.Count == 0);
        mWarningTxt.text = API.Text.GetUIString(ofOthers ? "UI_NoneFort" : "UI_NoneFort2"); // "Your alliance has no…"
    }
}
