/*
 * Previews and requests the spending of experience cards. NewHeroUpPanel calls Show with a hero
 * and a card; Show stores them, suggests an amount and draws the preview. The amount chooser holds
 * ShowPreview as its callback, and OnUp sends the request. Preview, price and request all take the
 * number of cards from Amount.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part for spending experience cards on a hero, with a preview of the level that they would bring.
/// </summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo/NewHeroUpPanel/LevelUp")]
public sealed class NewLevelUpSubUI(SceneObject go) : ISubUI(go)
{
    [Child("OriLevel")]
    CText mOriLevel = null!;

    [Child("NewLevel")]
    CText mNewLevel = null!;

    [Child("MaxLevel")]
    CText mMaxLevel = null!;

    [Child("LevelSlider")]
    Slider mLevelSlider = null!;

    [Child("LevelSlider/Fill")]
    CImage mSliderImage = null!;

    [Child("LevelSlider/SliderText")]
    CText mLevelUpNum = null!;

    [Child("AmountUp")]
    SceneObject mAmountUp = null!;

    [Child("Crop")]
    SceneObject mCrop = null!;

    [Child("Cost")]
    CText mTxtCapitalAmount = null!;

    [Child("Tip")]
    CText mTip = null!;

    [Child("BtnUp")]
    CButton mBtnUp = null!;

    [Child("BtnPromway")]
    CButton mPromwayBtn = null!;

    AmountChooser mAmount = null!;
    General? mGeneral;
    CardexpInfo? mCardExpInfo;
    int maxCards;

    /// <summary>The colour of the experience bar while the selected cards don't bring a new level.</summary>
    Color barColor;

    static HeroLevelSerializer? Levels => Tables.Get<HeroLevelSerializer>();
    static long Crop => API.DataService.Running<ResourceInfoService>()?.Crop ?? 0;

    public override void OnStart()
    {
        base.OnStart();
        mAmount = new(mAmountUp, ShowPreview);
        // Must be read before the first preview, because ShowGain overwrites the bar's colour and
        // needs this one to restore it.
        barColor = mSliderImage.Color;
        mBtnUp.Clicked.Add(OnUp);
        mPromwayBtn.Clicked.Add(static () => API.UIService.Open<TrainGeneralPanelService>());
    }

    public void Show(General hero, HeroItemData card)
    {
        mGeneral = hero;
        mCardExpInfo = card.Experience;
        maxCards = card.Usable;
        mOriLevel.text = API.Text.GetUIString("UIHeroLevelUp008", hero.nLevel); // "Level {0}"
        // "of {0}"
        mMaxLevel.text = API.Text.GetUIString("UIHeroLevelUp012", HeroLevelCap.Of(hero));
        mPromwayBtn.Owner.SetActive(TrainGeneralPanelService.IsOpen);
        foreach (var widget in new SceneObject[] { mAmountUp, mCrop, mTxtCapitalAmount.Owner })
            widget.SetActive(maxCards > 0);
        mTip.Owner.SetActive(maxCards == 0);
        // A reason that blocks all cards comes first, then having none of this card, and otherwise
        // the cap is named. The text is visible only if maxCards is 0.
        if (!HeroLevelCap.CanUseAnyCard(hero))
            mTip.text = HeroLevelCap.ExplainOnPage(hero);
        else if (card.ItemCount == 0)
            mTip.text = API.Text.GetUIString("UIHeroLevelUp_None");
        else
            mTip.text = API.Text.GetUIString("UIHeroLevelUp_TooMuch", HeroLevelCap.Of(hero));
        mBtnUp.Interactable = maxCards > 0;
        // Suggest as many cards as the next level needs, so that each tap brings one level.
        var perCard = Math.Max(1, card.Experience?.Exp ?? 1);
        // Rounds up. With 750 experience missing and 200 per card, (750 + 199) / 200 gives 4,
        // since 3 cards would bring only 600.
        var cardsForLevel = (hero.lMaxExp - hero.lExp + perCard - 1) / perCard;
        // At least 1 even without usable cards, since Math.Clamp throws if the maximum is below
        // the minimum. Amount still reports 0 then.
        var maxAmount = Math.Max(1, maxCards);
        mAmount.Suggest(1, maxAmount, (int)Math.Clamp(cardsForLevel, 1, maxAmount), (hero.strUID, card.ItemID));
        ShowPreview();
    }

    int Amount => maxCards > 0 ? mAmount.Amount : 0;

    void ShowPreview()
    {
        if (mGeneral is not { } hero || mCardExpInfo is not { } row || Levels is null)
            return;
        // Widened to long before multiplying, so that a large product doesn't overflow an int.
        var gained = (long)Amount * row.Exp;
        var (level, exp) = HeroLevels.Gain(
            hero.nLevel,
            hero.lExp + gained,
            HeroLevelCap.Of(hero),
            GetExperienceForLevel
        );
        var experienceForLevel = GetExperienceForLevel(level);
        mNewLevel.text = API.Text.GetUIString("UIHeroLevelUp008", level); // "Level {0}"
        mLevelUpNum.text =
            gained > 0
                ? API.Text.GetUIString("UIHeroLevelUp009", exp, gained, experienceForLevel)
                : API.Text.GetUIString("HeroCardInfoPanel_Scale", exp, experienceForLevel);
        // A level without a table row counts as 0 experience, which would divide by zero. The cast
        // keeps the fraction: 300 of 1200 gives 0.25.
        mLevelSlider.Value = experienceForLevel > 0 ? (float)exp / experienceForLevel : 0;
        ShowGain(level - hero.nLevel);
        mTxtCapitalAmount.text = Wording.Cost(Crop, (long)Amount * row.CapitalNum);
        // The button only looks disabled and Interactable stays as Show set it, so a tap can still
        // reach OnUp, which explains that crop is short.
        mBtnUp.LooksDisabled = Crop < (long)Amount * row.CapitalNum;
    }

    /// <summary>
    /// Colours the experience bar green if the hero gains levels. The more levels, the darker the green. Without this,
    /// a bar that fills several times would look as if it had hardly moved.
    /// </summary>
    void ShowGain(int levels)
    {
        mSliderImage.ChangeSprite(levels > 0 ? "Common_FrontBar1" : "Common_FrontBar");
        const float fullChannel = 255;
        const float minGreen = 30;
        const float greenLossPerLevel = 9.5f;
        const float redAndBlueLossPerLevel = 15;
        // Two levels give green 236/255 and red and blue 225/255. Red and blue reach their minimum
        // of 1 at 17 levels, green its minimum of 30 at 24, so the bar never turns black.
        var green = Math.Max(fullChannel - greenLossPerLevel * levels, minGreen) / fullChannel;
        var redAndBlue = Math.Max(fullChannel - redAndBlueLossPerLevel * levels, 1) / fullChannel;
        mSliderImage.Color = levels > 0 ? new(redAndBlue, green, redAndBlue) : barColor;
    }

    static long GetExperienceForLevel(int level) => Levels?.GetHeroLevelInfo(level)?.Exp ?? 0;

    void OnUp()
    {
        if (mGeneral is not { } hero || mCardExpInfo is not { } row)
            return;
        if (Crop < (long)Amount * row.CapitalNum)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UIRecruit048"), MessageBoxType.OK); // "Not enough crop."
            return;
        }
        // The card count in the pair changes once cards are spent. Amount is read when the sending
        // lambda runs, whereas hero and row are fixed at the tap.
        SingleRequest.Send(
            mBtnUp.Owner,
            () => (hero.strUID, MaterialInfoService.Count(row.ExpCard)),
            () => HeroGrowth.UseExperienceCards(hero, row, Amount)
        );
    }
}
