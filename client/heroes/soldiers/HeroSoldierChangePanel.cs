namespace Ordovan.GameLogic.UI;

/// <summary>Lets a hero lead others of the soldiers that he knows.</summary>
[Layout("HeroSoldierChangePanel")]
public sealed class HeroSoldierChangePanel() : HeroSoldierChangeBase("HeroSoldierChangePanel")
{
    public const int SOLDIER_CHANGE = 1001;

    const int AnySoldiers = -1;

    protected override void Fill(General hero) => SetSoldierInfo(hero.nSoldierLvType, mSoldierLvType);

    protected override void Act(General hero)
    {
        if (BooksFit(hero)) SureChangeSoldierType(hero);
        else API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_SureChangeSoldier"), MessageBoxType.OK_CANCEL, _ => SureChangeSoldierType(hero));
    }

    void SureChangeSoldierType(General hero) =>
        Spending.Send(mBtnAct.Owner, () => mGeneral?.nSoldierLvType, () => DispatchEvent(new BubbleEvent(SOLDIER_CHANGE, VarStores.Of(hero, mSoldierLvType))));

    /// <summary>Some talents help only those who lead certain soldiers. Promoted ones count as what they were before.</summary>
    bool BooksFit(General hero)
    {
        var line = (API.Serial.GetXmlSerializer<DSoldierEvoSer>()?.GetUpgradeByTargetSoldierLvType(mSoldierLvType)?.SoldierLvType ?? mSoldierLvType) / Levels;
        var kind = DSerMgr.Ins.SubSoldierTypeInfoSer?.GetInfoBySubSoldierType(line);
        var books = API.DataService.Running<HeroTalentDataService>()?.GetFreeTalentData(hero.objIndex) ?? [];
        return books.Select(static row => API.Serial.GetXmlSerializer<DFreeTalentItemSer>()?.GetByID(row.talentBookID)).OfType<DFreeTalentItemInfo>()
            .All(book => book.SpecSoldierType.Exists(wanted => wanted == AnySoldiers || wanted == line || wanted == kind?.SoldierType1 || wanted == kind?.SoldierType2));
    }
}
