namespace Ordovan.GameLogic.UI;

/// <summary>The window that reveals a card. Most heroes say a few words.</summary>
[Layout("GetHeroCradPanel")]
public sealed class GetHeroCradPanel : FFBasePanel
{
    const float SecondsBeforeClose = 1;
    const float ChangeSeconds = 1.8f;
    const float ShadowSeconds = 0.8f;
    const float StarSeconds = 0.7f;

    /// <summary>How much larger than its usual size the new star is when it appears.</summary>
    const float StarScale = 6;

    const float ItemSize = 300;
    const float ItemOffsetY = 250;
    const string TapTimer = "GetHeroCradOnClickBg";

    static readonly Color shadowColor = new(0.02f, 0.02f, 0.05f);

    [Child("Bg")]
    CButton mBg = null!;

    [Child("Light")]
    CRawImage mLight = null!;

    [Child("Burst")]
    CRawImage mBurst = null!;

    [Child("FF/Source")]
    CText mSource = null!;

    [Child("FF/New/HeroRawImg")]
    CRawImage mHeroRawImg = null!;

    [Child("FF/New/OldRawImg")]
    CRawImage mOldRawImg = null!;

    [Child("FF/New/Flash")]
    SceneObject mFlash = null!;

    [Child("FF/New/NameArea/Name")]
    CText mName = null!;

    [Child("FF/New/NameArea/HeroStars")]
    Transform mStars = null!;

    [Child("FF/New/NameArea/StarFlash")]
    SceneObject mStarFlash = null!;

    [Child("FF/New/DialogArea")]
    SceneObject mDialogArea = null!;

    [Child("FF/New/DialogArea/Dialog/content")]
    CText mVoice = null!;

    public override void OnStart()
    {
        base.OnStart();
        Helper.Timer.CreateNormalTimer(TapTimer, SecondsBeforeClose, _ => mBg.Clicked.Add(Close));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<GetHeroCradPanelService.Arguments>() is not { Hero: { } hero, Source: var source })
        {
            Close();
            return;
        }
        API.DataService.Running<GeneralInfoService>()?.MarkSeen(hero.strID);
        API.Sound.PlayUIAudio("UI_Hero_GetHero");
        mSource.text = GetTitle(source) is { } title ? API.Text.GetUIString(title) : "";
        var isNewStar = source == HeroCardSouce.HeroUpgradeStage;
        if (hero.nCardType == Card_Type.HeroCard)
            ShowHero(hero.strID, source);
        else
            ShowItem(hero.strID);
        mFlash.SetActive(!isNewStar && (source == HeroCardSouce.HeroEvo || hero.nColor >= HeroQuality.Great));
        mName.text = HeroManager.GetName(hero.strID);
        mName.Color = HeroColors.Of(hero.nColor);
        mLight.Color = HeroColors.Of(hero.nColor);
        mBurst.Color = HeroColors.Of(hero.nColor);
        if (hero.nColor >= HeroQuality.Great)
            AskForReview();
        HeroManager.Instance.SetHereStar(mStars, hero.nColor, hero.nStage, hero.nCardType);
        if (isNewStar)
            AnimateStar(hero.nStage - 1);
        ShowVoice(hero, source);
    }

    /// <summary>Asks the player for a review of the game. Builds for named sales channels don't do this.</summary>
    static void AskForReview()
    {
        if (Config.strChannelUniqueName == SalesChannels.Unnamed)
            Helper.Sdk.Abroad.OnShowReview();
    }

    void ShowHero(string hero, HeroCardSouce source)
    {
        API.UITools.SetRawImage(mHeroRawImg, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero));
        if (source == HeroCardSouce.HeroEvo)
            AnimateAppearance(hero, DSerMgr.Ins.GetEvoInfoByNewHeroID(hero)?.HeroID);
        else if (source != HeroCardSouce.HeroUpgradeStage)
            AnimateAppearance(hero, oldForm: null);
    }

    /// <summary>Shows the hero's words. Items, and heroes without any, say nothing.</summary>
    void ShowVoice(General hero, HeroCardSouce source)
    {
        var voices = Tables.Get<DHeroVoiceSer>();
        var voice = voices?.GetByID(hero.strID) ?? voices?.GetByID(hero.strPicID);
        mDialogArea.SetActive(voice is not null);
        if (voice is null)
            return;
        mVoice.text = API.Text.GetUIString(
            source switch
            {
                HeroCardSouce.HeroUpgradeStage => voice.UpStageVoice,
                HeroCardSouce.HeroEvo => voice.EvoVoice,
                _ => voice.GetVoice,
            }
        );
    }

    /// <summary>Shows the picture of an item, such as a forged piece of equipment, in place of a hero.</summary>
    void ShowItem(string id)
    {
        mHeroRawImg.Box.Size = new(ItemSize, ItemSize);
        mHeroRawImg.Box.AnchoredPosition = new(0, ItemOffsetY);
        API.UITools.SetRawImage(mHeroRawImg, ResourceDefine.ItemIcon, API.UITools.GetItemPath(id));
    }

    /// <summary>
    /// Animates the appearance of a hero. An evolved hero changes from the old form to the new one. Others appear out
    /// of a dark silhouette.
    /// </summary>
    /// <param name="oldForm">The form from which the hero has evolved; null for all others.</param>
    void AnimateAppearance(string hero, string? oldForm)
    {
        mOldRawImg.Owner.SetActive(true);
        mOldRawImg.Color = oldForm is null ? shadowColor : Colors.White;
        API.UITools.SetRawImage(
            mOldRawImg,
            ResourceDefine.Hero2048PhotoPath,
            API.UITools.Get2048HeroPath(oldForm ?? hero)
        );
        UTweenAlpha.Begin(mOldRawImg.Owner, oldForm is null ? ShadowSeconds : ChangeSeconds, 1, 0);
    }

    /// <summary>Animates the star that the hero has just gained.</summary>
    void AnimateStar(int index)
    {
        if (index < 0 || index >= mStars.Count)
            return;
        var star = mStars[index].Owner;
        var flight = star.Get<PopIn>() ?? star.Add<PopIn>();
        flight.from = StarScale;
        flight.seconds = StarSeconds;
        flight.Play();
        mStarFlash.SetActive(true);
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(TapTimer);
        base.OnDestroy();
    }

    static string? GetTitle(HeroCardSouce source) =>
        source switch
        {
            HeroCardSouce.PubRecruit => "UIHeroCardSouce001", // "A new hero"
            HeroCardSouce.RewardGet => "UIHeroCardSouce002", // "Your reward"
            HeroCardSouce.MailGet => "UIHeroCardSouce003", // "From your letter"
            HeroCardSouce.Fragment or HeroCardSouce.EquipCompound => "UIHeroCardSouce004", // "Put together"
            HeroCardSouce.HeroEvo => "UIHeroCardSouce005", // "Awakened"
            _ => null,
        };
}
