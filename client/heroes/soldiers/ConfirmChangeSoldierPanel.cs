namespace Ordovan.GameLogic.UI;

/// <summary>
/// The comparison of the soldiers that a hero would give up with the random ones that the server offers in their place.
/// </summary>
[Layout("ConfirmChangeSoldierPanel")]
public sealed class ConfirmChangeSoldierPanel : IPanel
{
    /// <summary>
    /// Raised when the player has decided. Values: the hero, and the soldiers that the hero is to lead.
    /// </summary>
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
                && GeneralInfoService.GetArmyActivity(hero) is { } activity
            )
                API.CommonUI.ShowSystemText(Wording.Labelled(API.Text.GetNameString(hero.strID), activity));
            else
                Decide(mAftersoldierType);
        });
        mBefore.Clicked.Add(() => HeroSoldierInfoPanelService.OpenFor(mbeforesoldierType));
        mAfter.Clicked.Add(() => HeroSoldierInfoPanelService.OpenFor(mAftersoldierType));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<ConfirmChangeSoldierPanelService.Arguments>() is not { Hero: var hero } arguments)
        {
            Close();
            return;
        }
        mGeneral = hero;
        mbeforesoldierType = arguments.OldSoldiers;
        mAftersoldierType = arguments.NewSoldiers;
        var oldName = Show(mBefore, mbeforesoldierType, arguments.OldLevel);
        var newName = Show(mAfter, mAftersoldierType, level: 1);
        var heroName = API.Text.GetNameString(hero.strID);
        // "{1} will lead {0} in place of {2}. Everything the {3} have learned is lost."
        mDesc.text = API.Text.GetUIString("UI_LearnSoldier08", newName, heroName, oldName, oldName);
        var leadsOldSoldiers = hero.nSoldierLvType == mbeforesoldierType;
        var warning = HeroSoldierChangePanel.GetLossWarning(hero, mAftersoldierType);
        if (leadsOldSoldiers && warning.Length > 0)
            mDesc.text += "\n" + warning;
    }

    void Decide(int soldiers) => Raise(Decided, mGeneral, soldiers);

    /// <summary>Shows soldiers on one side, and returns their name.</summary>
    static string Show(CButton side, int soldierLvType, int level)
    {
        var name = HeroSoldierInfoPanel.GetName(soldierLvType);
        API.UITools.SetRawImage(
            side.Owner.Transform.Find("SoldierPic")!.Owner.Get<CRawImage>()!,
            ResourceDefine.SoldierTexturePath,
            Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldierLvType) ?? ""
        );
        side.Owner.Transform.Find("SoldierName")!.Owner.Get<CText>()!.text = Wording.Level(name, level);
        return name;
    }
}
