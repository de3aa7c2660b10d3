namespace Ordovan.GameLogic.UI;

/// <summary>Who the hero on the page is, and the bonds with others that make him stronger.</summary>
[Layout("NewHeroCardInfoPanel", "FF/LegendInfo")]
public sealed class NewHeroLegendSubUI(SceneObject go) : ISubUI(go, enableFadeIn: true)
{
    /// <summary>One of the others was chosen.</summary>
    public const int ON_SEL_HERO = 20007;

    [Child("btnClose")] CButton mBtnClose = null!;
    [Child("Legend")] CText mLegend = null!;
    [Child("HandBook")] LoopVerticalScrollRect mBonds = null!;
    [Child("None")] SceneObject mNone = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBonds.SetCellClass<IllustraCell>();
        mBonds.On<General>(IllustraCell.OnClickItemID, hero => DispatchEvent(new BubbleEvent(ON_SEL_HERO, VarStores.Of(hero))));
    }

    /// <param name="own">The player can unite him with others.</param>
    public void Show(General hero, bool own)
    {
        mLegend.text = API.Text.GetUIString(hero.strID + "_Desc");
        var bonds = HeroBondDataService.BondsOf(hero.strID);
        mNone.SetActive(bonds.Count == 0);
        mBonds.SetObjectsToFill(bonds.ConvertAll(bond => new IllustraCellData(bond, hero, own)));
        mBonds.RefillCells();
    }

    public override void OnDestroy()
    {
        mBonds.ClearCells(true);
        base.OnDestroy();
    }
}
