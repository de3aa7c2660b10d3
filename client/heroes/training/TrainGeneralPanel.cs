/*
 * Shows a hero's level, experience, stamina and camp, next to the cost and gain of one training
 * and the day's limit. ShowTraining works all of this out again from the hero, the tables and the
 * player's stores, with the costs and the camp coming from TrainGeneralPanelService. The two
 * buttons raise different events with the hero, for which the service requests a single or a
 * continued training.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for training heroes at the camp of their soldiers. A few trainings per day cost only resources.
/// </summary>
[Layout("TrainGeneralPanel")]
public sealed class TrainGeneralPanel : HeroTrainingPanel
{
    [Child("UI/Cost/Level")]
    CText mLevel = null!;

    [Child("UI/Cost/SliderLevel")]
    Slider mSliderLevel = null!;

    [Child("UI/Cost/SliderLevel/SliderText")]
    CText mSliderLevelText = null!;

    [Child("UI/Cost/SliderStrength")]
    Slider mSliderStrength = null!;

    [Child("UI/Cost/SliderStrength/SliderText")]
    CText mSliderStrengthText = null!;

    [Child("UI/Cost/Title")]
    CText mBarracks = null!;

    [Child("UI/Cost/Food")]
    CText mFoodText = null!;

    [Child("UI/Cost/Wood")]
    CText mWoodText = null!;

    [Child("UI/Cost/Metal")]
    CText mMetalText = null!;

    [Child("UI/Cost/ExpReward")]
    CText mExpText = null!;

    [Child("UI/Cost/CountTip")]
    CText mTrainCountTip = null!;

    [Child("UI/Cost/BtnSingle")]
    CButton mSingleBtn = null!;

    [Child("UI/Cost/BtnContinue")]
    CButton mBtnContinue = null!;

    [Child("Capital")]
    SceneObject mCapital = null!;

    PurseSubUI purse = null!;

    static int EraLevel => API.DataService.Running<WorldTrendDataService>()?.MaxPlayerLevelLimit ?? 0;

    public override void OnStart()
    {
        base.OnStart();
        purse = new(mCapital);
        RaiseOnClick(mSingleBtn, SingleBtnClickEvent);
        RaiseOnClick(mBtnContinue, ContinueBtnClickEvent);

        // The buttons differ only in their event. The hero is read on each click, so a handler
        // added once here still serves whichever hero is shown later.
        void RaiseOnClick(CButton button, int eventType) =>
            button.Clicked.Add(() =>
            {
                if (Hero is { } hero)
                    Raise(eventType, hero);
            });
    }

    public override void OnDestroy()
    {
        // The purse is only created in OnStart, so it can still be null here.
        purse?.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>The parent of the buttons for training.</summary>
    public SceneObject? TrainButtons => GetChild("UI/Cost");

    protected override bool CanLearn(General hero) => HeroLevelCap.CanGainExperience(hero);

    protected override void ShowTraining(General? hero)
    {
        // Null without a hero, or if the table has no row for the camp's level; the costs and the
        // gain then show 0, and both buttons are disabled.
        var training = TrainGeneralPanelService.GetConvetData(hero);
        mLevel.text = API.Text.GetUIString("HeroCardInfoPanel_Level", hero?.nLevel ?? 0);
        ShowBar(mSliderLevel, mSliderLevelText, hero?.lExp ?? 0, hero?.lMaxExp ?? 0);
        ShowBar(mSliderStrength, mSliderStrengthText, (long)(hero?.nStamina ?? 0), hero?.nMaxStamina ?? 0);
        var (name, level) = TrainGeneralPanelService.GetCamp(hero);
        mBarracks.text =
            level > 0
                ? Wording.Level(API.Text.GetUIString(name), level)
                : API.Text.GetUIString("TrainGeneral_NoCamp", API.Text.GetUIString(name));
        var stores = API.DataService.Running<ResourceInfoService>();
        mFoodText.text = Wording.Cost(stores?.Crop ?? 0, training?.Crop ?? 0);
        mWoodText.text = Wording.Cost(stores?.Wood ?? 0, training?.Wood ?? 0);
        mMetalText.text = Wording.Cost(stores?.Metal ?? 0, training?.Metal ?? 0);
        mExpText.text = API.Text.GetUIString("TrainGeneral_Gain", training?.Exp ?? 0);
        mTrainCountTip.text = hero is null ? "" : GetHint(hero);
        // Resources aren't tested here: the buttons stay active when something is short, and the
        // service then names the missing resource instead of sending the request.
        var canTrain =
            hero is not null
            && CanLearn(hero)
            && training is not null
            && HeroTraining.CanTrainToday(hero.nLevel, EraLevel, API.Role.HeroLvTrainCount);
        mSingleBtn.Interactable = canTrain;
        mBtnContinue.Interactable = canTrain;
    }

    static void ShowBar(Slider bar, CText text, long value, long maxValue)
    {
        // The cast comes first because dividing whole numbers would drop the fraction: 30 of 120
        // gives 0.25, not 0. A maximum of 0, as without a hero, leaves the bar empty instead of
        // dividing by zero.
        bar.Value = maxValue > 0 ? (float)value / maxValue : 0;
        text.text = API.Text.GetUIString("HeroCardInfoPanel_Scale", value, maxValue);
    }

    /// <summary>
    /// Returns why the hero can't learn any more, or else a text about the day's limit or the next price. The text is
    /// empty for heroes far behind, for whom the limit doesn't hold.
    /// </summary>
    string GetHint(General hero)
    {
        if (!CanLearn(hero))
            return HeroLevelCap.ExplainElsewhere(hero);
        return HeroTraining.IsFarBehind(hero.nLevel, EraLevel) ? "" : GetCountHint(API.Role.HeroLvTrainCount);
    }

    static string GetCountHint(int count)
    {
        if (count < HeroTraining.FreePerDay)
            // "Sessions left at this price: {0} of {1}"
            return API.Text.GetUIString("UI_TrainGeneral_08", HeroTraining.FreePerDay - count, HeroTraining.FreePerDay);
        if (count >= HeroTraining.MaxPerDay)
            return API.Text.GetUIString("UI_TrainGeneral_10"); // "Your heroes have trained enough today."
        // From here on a training costs silver, and the price is that of the next one: after n
        // trainings, the row for n + 1 is read. A missing row shows a price of 0.
        var price = Tables.Get<DHeroTrainingConfigSer>()?.GetByTimes(count + 1)?.CostSilver ?? 0;
        return API.Text.GetUIString("TrainGeneral_Silver", Wording.Cost(CapitalService.OwnSilver, price));
    }
}
