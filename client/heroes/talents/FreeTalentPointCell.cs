namespace Ordovan.GameLogic.UI;

/// <summary>A talent book, or a hero's slot for one.</summary>
[Layout("FreeTalentPointCell")]
public class FreeTalentPointCell : ScrollCellBase
{
    /// <summary>Raised with the row's data when the player clicks the book or the slot.</summary>
    public const int ON_CLICK = 2001;

    [Child("Frame")]
    CButton mBtnIcon = null!;

    [Child("Icon")]
    PropItemBase mIcon = null!;

    [Child("Plus")]
    SceneObject mPlus = null!;

    [Child("Lock")]
    SceneObject mLockImg = null!;

    [Child("Gray")]
    SceneObject mGray = null!;

    [Child("redpoint")]
    SceneObject mRedPointGo = null!;

    [Child("Chosen")]
    SceneObject mChosenImage = null!;

    [Child("UnLockTxt")]
    CText mNameTxt = null!;

    [Child("Points")]
    CText mPoints = null!;

    /// <summary>The hint that the talent isn't for the hero's soldiers.</summary>
    [Child("CondTxt")]
    SceneObject mCondTxt = null!;

    [Child("Effect")]
    EffectWatcher mEffect = null!;

    public override void Init()
    {
        base.Init();
        mBtnIcon.Clicked.Add(OnClickHandler);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FreeTalentPointCellData data)
            return;
        var talent = data.dfreeItemInfo;
        var isOpen = data.heroLv >= data.needHeroLv;
        mIcon.Owner.SetActive(talent is not null);
        if (talent is not null)
        {
            mIcon.Init(OnClickHandler);
            mIcon.SetData(talent.ID, amount: 0);
            mIcon.SetOnlyShowIcon(true);
        }
        var canLearn = talent is null && isOpen && data.mayLearn;
        mPlus.SetActive(canLearn);
        mLockImg.SetActive(talent is null && !isOpen);
        mRedPointGo.SetActive(canLearn);
        mChosenImage.SetActive(Selected);
        mCondTxt.SetActive(data is { IsOffer: true, soldierTypeCond: false });
        if (talent is not null)
            mNameTxt.text = data.Name + GetLevelText(data);
        else if (!isOpen)
            mNameTxt.text = API.Text.GetUIString("UI_FreeTalent_15", data.needHeroLv); // "From level {0}"
        else
            mNameTxt.text = canLearn ? API.Text.GetUIString("UI_FreeTalent_18") : ""; // "Learn a talent"
        ShowAmount(data);
        if (!data.showEffect)
            return;
        data.showEffect = false;
        mEffect.Owner.SetActive(true);
        mEffect.ResetEffect();
    }

    public override void Destroy()
    {
        mIcon.Destroy();
        base.Destroy();
    }

    /// <summary>Returns the text with the level that a hero needs to learn the book.</summary>
    static string GetLevelText(FreeTalentPointCellData book) =>
        !book.IsOffer
            ? ""
            : "\n"
                + TalentBooks.ColorIfUnmet(
                    book.learnLvCond,
                    API.Text.GetUIString("HeroCardInfoPanel_Level", book.needHeroLv)
                );

    /// <summary>
    /// Shows how many of these books are in the bag, and the sum of these and of the ones that heroes have learned.
    /// </summary>
    protected virtual void ShowAmount(FreeTalentPointCellData data)
    {
        mGray.SetActive(data is { IsOffer: true, couldLearnCond: false });
        ShowPoints(
            data.IsOffer
                ? TalentBooks.ColorIfUnmet(
                    data.learnAmountCond,
                    Wording.PartOf(data.couldLearntAmount, data.restBookAmount)
                )
                : ""
        );
    }

    protected void ShowPoints(string points) => mPoints.text = points;

    void OnClickHandler() => Raise(ON_CLICK, m_data);
}
