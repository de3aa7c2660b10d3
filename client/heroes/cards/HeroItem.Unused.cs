namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class HeroItem
{
    /// <summary>Shows a level of soldiers, with the picture of the card that unlocks it.</summary>
    public void SetData(SoldierLvTypeInfo? soldierLvTypeInfo, bool showPhotoByGained, bool showLv)
    {
        ClearData();
        mGeneral = null;
        if (soldierLvTypeInfo is not { } soldiers)
            return;
        ShowName(API.Text.GetNameString(soldiers.ConsumeItem), soldiers.ConsumeItem);
        SetLv(showLv ? soldiers.Level.ToString() : "");
        SetAmount("");
        ShowSoldiers(soldiers.SoldierLvType, isVisible: true);
        ShowQuality(soldiers.Color, 0);
        var isKnown =
            !showPhotoByGained
            || API.DataService.Running<GeneralInfoService>()?.IsHadByID(soldiers.ConsumeItem) != false;
        ShowPicture(
            isKnown ? DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(soldiers.ConsumeItem) : null,
            soldiers.Color
        );
    }

    /// <summary>Shows the hero's quality as text, on cards that are large enough for it.</summary>
    public void ShowCost()
    {
        if (mGeneral is not { nCardType: Card_Type.HeroCard, Cost: > 0 })
            return;
        mCost.text = API.Text.GetUIString("HeroCardInfoPanel_Cost", mGeneral.Cost);
        mCost.Owner.SetActive(true);
    }

    public void SetPercent(float percent, int amount) => ShowChance(percent);

    public string GetTextGeneralState() => mTextState.text;

    public void SetButton(bool enabled) => mButton?.Enabled = enabled;
}
