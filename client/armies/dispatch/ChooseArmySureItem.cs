namespace Ordovan.GameLogic.UI;

/// <summary>A slot of the army: a hero, or an empty frame.</summary>
public sealed class ChooseArmySureItem
{
    [Child("imgFrame")]
    SceneObject imImgFrame = null!;

    [Child("BaseHero")]
    SceneObject mBaseHero = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mSoldierNumTxt = null!;

    [Child("SliderPhyPower")]
    Slider mSliderStamina = null!;

    [Child("SliderPhyPower/SliderText")]
    CText mStaminaTxt = null!;

    HeroItem? heroCard;

    public ChooseArmySureItem(SceneObject root) => Layouts.Bind(this, root);

    /// <param name="state">The reason why the hero can't fight, as text; empty if there is none.</param>
    /// <param name="onlyWatches">Whether the hero comes along, but doesn't fight.</param>
    public void Show(General? hero, string state, bool onlyWatches = false)
    {
        imImgFrame.SetActive(hero is null);
        foreach (var widget in new SceneObject[] { mBaseHero, mSliderTroops.Owner, mSliderStamina.Owner })
            widget.SetActive(hero is not null);
        if (hero is null)
            return;
        heroCard ??= API.CommonUI.PopHeroItem(mBaseHero.Transform);
        heroCard?.SetData(hero, showPhotoByGained: false);
        heroCard?.SetTextGeneralState(state);
        heroCard?.SetGray(onlyWatches || state.Length > 0);
        var restsUntil = hero.IsWounded ? hero.lHurtTime : hero.lTiredToTime;
        heroCard?.SetTime(Math.Max(0, restsUntil - GameTime.GetServerTimestamp), whenOver: () =>
            Show(hero, state, onlyWatches)
        );
        PhyPowerItem.Fill(mSliderTroops, mSoldierNumTxt, hero.nCurSoldiers, hero.nMaxSoldiers);
        PhyPowerItem.Fill(mSliderStamina, mStaminaTxt, (int)hero.nStamina, hero.nMaxStamina);
    }

    public void Destroy()
    {
        API.CommonUI.PushHeroItem(heroCard);
        heroCard = null;
    }
}
