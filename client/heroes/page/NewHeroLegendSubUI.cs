namespace Ordovan.GameLogic.UI;

/// <summary>The story of the hero on the page, and the bonds with others that make the hero stronger.</summary>
[Layout("NewHeroCardInfoPanel", "FF/LegendInfo")]
public sealed class NewHeroLegendSubUI(SceneObject go) : ISubUI(go, enableFadeIn: true)
{
    /// <summary>Raised when the player selects another hero of a bond. Value: that hero.</summary>
    public const int ON_SEL_HERO = 20007;

    [Child("btnClose")]
    CButton mBtnClose = null!;

    [Child("Legend")]
    CText mLegend = null!;

    [Child("HandBook")]
    LoopVerticalScrollRect mBonds = null!;

    [Child("None")]
    SceneObject mNone = null!;

    [Child("Effect")]
    EffectWatcher mEffect = null!;

    string currentHero = "";
    int bondLevels;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBonds.SetCellClass<IllustraCell>();
        mBonds.On<General>(IllustraCell.OnClickItemID, hero => Raise(ON_SEL_HERO, hero));
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        API.DataService.Running<GuideDataService>()?.Visit("Bonds");
    }

    /// <summary>Shows the story and the bonds of a hero.</summary>
    /// <param name="isOwn">Whether the player can activate and upgrade the hero's bonds.</param>
    public void Show(General hero, bool isOwn)
    {
        PlayBondEffect(hero);
        mLegend.text = API.Text.GetUIString(hero.strID + "_Desc");
        var bonds = HeroBondDataService.GetBonds(hero.strID);
        mNone.SetActive(bonds.Count == 0);
        mBonds.Fill(bonds.ConvertAll(bond => new IllustraCellData(bond, hero, isOwn)));
    }

    /// <summary>Plays an effect if a bond has been activated or upgraded while this part was open.</summary>
    void PlayBondEffect(General hero)
    {
        var levels = API.DataService.Running<HeroBondDataService>()
            ?.GetBondRecord(hero.objIndex)
            ?.Data.Sum(static bond => bond.BondLv)
            ?? 0;
        if (Status == StatusEnum.Running && hero.strUID == currentHero && levels > bondLevels)
        {
            mEffect.PlayOnce();
            API.Sound.PlayUIAudio("UI_HeroLvlUp");
        }
        // Keep the highest sum: bonds never lose levels, but during a reconnect they are unknown for a moment.
        bondLevels = hero.strUID == currentHero ? Math.Max(bondLevels, levels) : levels;
        currentHero = hero.strUID;
    }
}
