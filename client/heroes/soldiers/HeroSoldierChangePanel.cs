namespace Ordovan.GameLogic.UI;

/// <summary>Lets a hero lead others of the soldiers that he knows.</summary>
[Layout("HeroSoldierChangePanel")]
public sealed class HeroSoldierChangePanel() : HeroSoldierChangeBase("HeroSoldierChangePanel")
{
    public const int SOLDIER_CHANGE = 1001;

    protected override void Fill(General hero) => SetSoldierInfo(hero.nSoldierLvType, mSoldierLvType);

    protected override void Act(General hero)
    {
        if (BooksFit(hero)) SureChangeSoldierType(hero);
        else API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_SureChangeSoldier"), MessageBoxType.OK_CANCEL, _ => SureChangeSoldierType(hero));
    }

    void SureChangeSoldierType(General hero) =>
        Spending.Send(mBtnAct.Owner, () => mGeneral?.nSoldierLvType, () => DispatchEvent(new BubbleEvent(SOLDIER_CHANGE, VarStores.Of(hero, mSoldierLvType))));

    /// <summary>Some talents help only those who lead certain soldiers.</summary>
    bool BooksFit(General hero) => (API.DataService.Running<HeroTalentDataService>()?.GetFreeTalentData(hero.objIndex) ?? [])
        .Select(static row => API.Serial.GetXmlSerializer<DFreeTalentItemSer>()?.GetByID(row.talentBookID)).OfType<DFreeTalentItemInfo>()
        .All(book => FreeTalentPointCellData.Suits(book, mSoldierLvType));
}
