namespace Ordovan.GameLogic.UI;

/// <summary>Soldiers that a hero could learn to lead.</summary>
/// <param name="mHero">The hero who learns.</param>
/// <param name="mSoldier">The card of the soldiers.</param>
public sealed record SoldierIconCellData(General mHero, General mSoldier) : IRowAbout
{
    object IRowAbout.About => mSoldier.strID;

    static HeroSoldierDataService? SoldierData => API.DataService.Running<HeroSoldierDataService>();
    int Line => SoldierRules.LineOf(mSoldier.nSoldierLvType);

    /// <summary>How many heroes have learned to lead these soldiers.</summary>
    public int LearnerCount => SoldierData?.GetGeneralListBySoldierLearnedType(Line).Count ?? 0;

    public bool CanLead =>
        SoldierData?.GetGeneralListBySoldierRealType(Line).Exists(other => other.strUID == mHero.strUID) == true;
    public bool CanLearn => !CanLead && LearnerCount < SoldierLearnPanel.MaxLearners;
}

/// <summary>
/// Soldiers that the hero can learn to lead, with the number of heroes who have learned it. The number is grey if this
/// hero can already lead them, and red if no more heroes can learn it.
/// </summary>
[Layout("SoldierIconCell")]
public sealed class SoldierIconCell : ScrollCellBase
{
    [Child("Soldier")]
    CButton mSoldierBtn = null!;

    [Child("Soldier/SoldierIcon")]
    CRawImage mSodierTypeIcon = null!;

    [Child("Soldier/SoldierName")]
    CText mNameTxt = null!;

    public override void Init()
    {
        base.Init();
        mSoldierBtn.Clicked.Add(() =>
        {
            if (m_data is SoldierIconCellData data)
                API.UIService.Open<HeroSoldierInfoPanelService>(
                    new HeroSoldierInfoPanelService.Arguments(
                        data.mSoldier.nSoldierLvType,
                        From: HeroCardPhoto.Type.LEARN_SOLDIER
                    )
                );
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not SoldierIconCellData { mSoldier: var soldiers } row)
            return;
        API.UITools.SetRawImage(
            mSodierTypeIcon,
            ResourceDefine.SoldierTexturePath,
            Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldiers.nSoldierLvType) ?? ""
        );
        var color = row.CanLearn ? "StaticsFontColorGreen" : "StaticsFontColorRed";
        if (row.CanLead)
            color = "StaticsFontColorGrey";
        mNameTxt.text =
            API.Text.GetNameString(soldiers.strID)
            + "\n"
            + API.Text.GetUIString(
                color,
                API.Text.GetUIString("ActivityDetailLoopScrollItem", row.LearnerCount, SoldierLearnPanel.MaxLearners)
            );
    }
}
