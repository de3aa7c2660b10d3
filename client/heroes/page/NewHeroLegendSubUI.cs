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
    [Child("Effect")] EffectWatcher mEffect = null!;

    string shown = "";
    int united;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBonds.SetCellClass<IllustraCell>();
        mBonds.On<General>(IllustraCell.OnClickItemID, hero => DispatchEvent(new BubbleEvent(ON_SEL_HERO, VarStores.Of(hero))));
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        API.DataService.Running<GuideDataService>()?.Visit("Bonds");
    }

    /// <param name="own">The player can unite him with others.</param>
    public void Show(General hero, bool own)
    {
        Celebrate(hero);
        mLegend.text = API.Text.GetUIString(hero.strID + "_Desc");
        var bonds = HeroBondDataService.BondsOf(hero.strID);
        mNone.SetActive(bonds.Count == 0);
        mBonds.SetObjectsToFill(bonds.ConvertAll(bond => new IllustraCellData(bond, hero, own)));
        mBonds.RefillCells();
    }

    /// <summary>A bond has begun or grown while the player looked on.</summary>
    void Celebrate(General now)
    {
        var levels = API.DataService.Running<HeroBondDataService>()?.GetBondRecord(now.objIndex)?.Data.Sum(static bond => bond.BondLv) ?? 0;
        if (Status == StatusEnum.Running && now.strUID == shown && levels > united)
        {
            mEffect.PlayOnce();
            API.Sound.PlayUIAudio("UI_HeroLvlUp");
        }
        // While a lost connection is mended, nothing is known of them. No bond ever falls.
        (shown, united) = (now.strUID, now.strUID == shown ? Math.Max(united, levels) : levels);
    }
}
