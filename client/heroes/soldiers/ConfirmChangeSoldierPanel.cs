namespace Ordovan.GameLogic.UI;

/// <summary>
/// The comparison of the soldiers that a hero would give up with those that the hero would lead instead.
/// </summary>
[Layout("ConfirmChangeSoldierPanel")]
public sealed class ConfirmChangeSoldierPanel : IPanel
{
    public const int Decided = 1001;

    [Child("UI/Close")]
    CButton mBtnClose = null!;

    [Child("UI/cancel")]
    CButton mBtnCancel = null!;

    [Child("UI/sure")]
    CButton mBtnSure = null!;

    [Child("UI/Desc1")]
    CText mDesc = null!;

    [Child("UI/Change/SoldierBefore")]
    CButton mBefore = null!;

    [Child("UI/Change/SoldierAfter")]
    CButton mAfter = null!;

    General? mGeneral;
    int mbeforesoldierType;
    int mAftersoldierType;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCancel.Clicked.Add(() => Decide(mbeforesoldierType));
        mBtnSure.Clicked.Add(() =>
        {
            // The hero can't exchange the current soldiers while the army is away. The offer stays open.
            if (
                mGeneral is { } hero
                && hero.nSoldierLvType == mbeforesoldierType
                && GeneralInfoService.GetArmyActivity(hero) is { } away
            )
                API.CommonUI.ShowSystemText(Wording.Said(API.Text.GetNameString(hero.strID), away));
            else
                Decide(mAftersoldierType);
        });
        mBefore.Clicked.Add(() => API.UIService.Open<HeroSoldierInfoPanelService>(VarStores.Of(mbeforesoldierType)));
        mAfter.Clicked.Add(() => API.UIService.Open<HeroSoldierInfoPanelService>(VarStores.Of(mAftersoldierType)));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(0) is not General hero)
        {
            Close();
            return;
        }
        (mGeneral, mbeforesoldierType, mAftersoldierType) = (hero, varStore.GetInt(1), varStore.GetInt(2));
        var before = Show(mBefore, mbeforesoldierType, varStore.GetInt(3));
        var after = Show(mAfter, mAftersoldierType, 1);
        mDesc.text =
            API.Text.GetUIString("UI_LearnSoldier08", after, API.Text.GetNameString(hero.strID), before, before)
            + (
                hero.nSoldierLvType == mbeforesoldierType
                && HeroSoldierChangePanel.GetLossWarning(hero, mAftersoldierType) is { Length: > 0 } loss
                    ? "\n" + loss
                    : ""
            );
    }

    void Decide(int soldiers) => Raise(Decided, mGeneral, soldiers);

    static string Show(CButton side, int soldierLvType, int level)
    {
        var name = HeroSoldierInfoPanel.NameOf(soldierLvType);
        API.UITools.SetRawImage(
            side.Owner.Transform.Find("SoldierPic")!.Owner.Get<CRawImage>()!,
            ResourceDefine.SoldierTexturePath,
            Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldierLvType) ?? "",
            "default"
        );
        side.Owner.Transform.Find("SoldierName")!.Owner.Get<CText>()!.text = Wording.Level(name, level);
        return name;
    }
}
