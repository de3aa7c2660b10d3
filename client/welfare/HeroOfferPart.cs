namespace Ordovan.GameLogic.UI;

/// <summary>The page of an offer. If the offer includes a hero, there is a large picture of them.</summary>
public abstract class HeroOfferPart(SceneObject go) : ISubUI(go)
{
    [Child("Hero/Photo")]
    CRawImage mPhoto = null!;

    [Child("Hero/Photo")]
    CButton mPhotoButton = null!;

    [Child("Hero/Name")]
    CText mName = null!;

    [Child("Hero/SuitName")]
    CText mSuitName = null!;

    const int FirstDescription = 2;

    [Child("Des{0}", From = FirstDescription, To = 4)]
    CText[] mDescriptions = null!;

    [Child("BtnFight")]
    CButton mFightBtn = null!;

    [Child("LoopHorizontalScrollRect")]
    LoopHorizontalScrollRect mRewardList = null!;

    protected string mHeroID { get; private set; } = "";
    protected string HeroName { get; private set; } = "";

    /// <summary>
    /// The setting with the offered heroes and their sample battles, such as "hero:battle;hero" if only the first hero
    /// has one.
    /// </summary>
    protected abstract string FightsKey { get; }

    /// <summary>The position of the shown hero in the setting <see cref="FightsKey"/>.</summary>
    protected virtual int Place => 0;

    string FightName =>
        API
            .Text.GetGameConfigString(FightsKey)
            .Split(';', StringSplitOptions.RemoveEmptyEntries)
            .ElementAtOrDefault(Place)
            ?.Split(':')
            is [_, var name]
            ? name
            : "";

    public override void OnStart()
    {
        base.OnStart();
        mFightBtn.Clicked.Add(() =>
        {
            if (FightName is { Length: > 0 } name)
                Unsaved.Leave(() => PreparedBattle.Show(new LocalSecretMsg().LoadFightDataFile(name)));
        });
        mRewardList.SetCellClass<ActivityAwardLoopScrollItem>();
        mPhotoButton.Clicked.Add(() => NewHeroCardInfoPanelSvr.OpenPreview(mHeroID));
    }

    protected void ShowOffer(List<AwardItemData> items)
    {
        mRewardList.Fill(items);
        var hero = items
            .Select(static item => Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(item.ItemID))
            .FirstOrDefault(static card => card?.ItemType == (int)Card_Type.HeroCard);
        mPhoto.Owner.SetActive(hero is not null);
        mFightBtn.Owner.SetActive(hero is not null && FightName.Length > 0);
        mHeroID = hero?.ID ?? "";
        HeroName = hero is null ? "" : API.Text.GetNameString("HeroSuit_" + hero.CharacterSuitID);
        // The card of an evolved hero has a name of its own. Show it as well.
        var cardName = hero is null ? "" : API.Text.GetNameString(hero.ID);
        mName.text = HeroName;
        mSuitName.text = cardName == HeroName ? "" : cardName;
        foreach (var (index, line) in mDescriptions.Index())
            line.text = GetTextOrEmpty($"{mHeroID}Desc{FirstDescription + index}");
        if (hero is not null)
            API.UITools.SetRawImage(mPhoto, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero.ID));
    }

    /// <summary>Returns a line of the hero's description, or an empty text if there is none.</summary>
    static string GetTextOrEmpty(string key) => API.Text.GetStringPlus(key) is var text && text != key ? text : "";
}
