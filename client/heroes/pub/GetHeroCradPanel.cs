/*
 * Presents one hero with picture, name, stars, source title and a spoken line, all filled in by
 * OnShow from two arguments: the source at index 0 and the hero at index 1. The source decides the
 * title, which of the hero's lines is shown, and whether ShowChange fades out an earlier form.
 * OnStart delays the closing tap with a named timer, which OnDestroy removes again.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Where a revealed hero comes from.</summary>
public enum HeroCardSouce
{
    None = 0, PubRecruit = 1, RewardGet = 2, MailGet = 3, Fragment = 4, EquipCompound = 5, HeroUpgradeStage = 10, HeroEvo = 11,
}

/// <summary>A hero steps into the light and says a few words.</summary>
[Layout("GetHeroCradPanel")]
public sealed class GetHeroCradPanel() : FFBasePanel("GetHeroCradPanel")
{
    /// <summary>
    /// The first value is how long taps are ignored after the start, the second how long the old
    /// form takes to fade out.
    /// </summary>
    const float SecondsToSee = 1, SecondsToChange = 1.8f;
    const string TapTimer = "GetHeroCradOnClickBg";

    [Child("Bg")] CButton mBg = null!;
    [Child("Light")] CRawImage mLight = null!;
    [Child("FF/Source")] CText mSource = null!;
    [Child("FF/New/HeroRawImg")] CRawImage mHeroRawImg = null!;
    [Child("FF/New/OldRawImg")] CRawImage mOldRawImg = null!;
    [Child("FF/New/Flash")] SceneObject mFlash = null!;
    [Child("FF/New/NameArea/Name")] CText mName = null!;
    [Child("FF/New/NameArea/HeroStars")] Transform mStars = null!;
    [Child("FF/New/DialogArea")] SceneObject mDialogArea = null!;
    [Child("FF/New/DialogArea/Dialog/content")] CText mVoice = null!;

    public override void OnStart()
    {
        base.OnStart();
        // The background gets its click handler when the timer fires, so a tap in the first second
        // can't close the panel before the player has seen the hero.
        Helper.Timer.CreateNormalTimer(TapTimer, SecondsToSee, _ => mBg.Clicked.Add(Close));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // Without both arguments, or with something other than a General at index 1, there is
        // nothing to draw, and the panel closes before any sound is played.
        if (varStore is null || varStore.GetCount() < 2 || varStore.GetObject(1) is not General hero)
        {
            Close();
            return;
        }
        API.Sound.PlayUIAudio("UI_Hero_GetHero");
        var source = (HeroCardSouce)varStore.GetInt(0);
        mSource.text = TitleOf(source) is { } title ? API.Text.GetUIString(title) : "";
        API.UITools.SetRawImage(mHeroRawImg, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero.strID), "default");
        // The former hero is looked up for an evolution alone. Other sources, and an evolution
        // without a table entry, pass null, which hides the old picture and the flash.
        ShowChange(source == HeroCardSouce.HeroEvo ? DSerMgr.Ins.GetEvoInfoByNewHeroID(hero.strID)?.HeroID : null);
        mName.text = HeroManager.Instance.GetEvoCardName(hero.strID);
        mName.Color = mLight.Color = HeroColors.Of(hero.nColor);
        HeroManager.Instance.SetHereStar(mStars, hero.nColor, hero.nStage, hero.nCardType);
        var voices = API.Serial.GetXmlSerializer<DHeroVoiceSer>();
        // The hero's own ID is tried first, then the picture ID, so a hero without an entry can
        // use the one that belongs to the picture. If both fail, the dialog area is hidden.
        var voice = voices?.GetByID(hero.strID) ?? voices?.GetByID(hero.strPicID);
        mDialogArea.SetActive(voice is not null);
        if (voice is null) return;
        mVoice.text = API.Text.GetUIString(source switch
        {
            HeroCardSouce.HeroUpgradeStage => voice.UpStageVoice,
            HeroCardSouce.HeroEvo => voice.EvoVoice,
            _ => voice.GetVoice,
        });
    }

    /// <summary>Whoever evolved stands there as he was, and becomes the new one before the player's eyes.</summary>
    void ShowChange(string? before)
    {
        // Both objects are set on each call, also to inactive, so that nothing remains of an
        // evolution shown earlier.
        mOldRawImg.Owner.SetActive(before is not null);
        mFlash.SetActive(before is not null);
        if (before is null) return;
        API.UITools.SetRawImage(mOldRawImg, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(before), "default");
        // Alpha goes from 1 to 0 over 1.8 seconds. OnShow has already set the new hero's picture,
        // so it is in place when the old one disappears.
        UTweenAlpha.Begin(mOldRawImg.Owner, SecondsToChange, 1, 0);
    }

    public override void OnDestroy()
    {
        // If the panel is destroyed within the first second, the timer is still pending and its
        // callback would use a button that is gone.
        Helper.Timer.DestroyTimer(TapTimer);
        base.OnDestroy();
    }

    /// <summary>
    /// Fragments and compounding share one title. Sources without a case, such as HeroUpgradeStage,
    /// give null, which OnShow turns into an empty title.
    /// </summary>
    static string? TitleOf(HeroCardSouce source) => source switch
    {
        HeroCardSouce.PubRecruit => "UIHeroCardSouce001",
        HeroCardSouce.RewardGet => "UIHeroCardSouce002",
        HeroCardSouce.MailGet => "UIHeroCardSouce003",
        HeroCardSouce.Fragment or HeroCardSouce.EquipCompound => "UIHeroCardSouce004",
        HeroCardSouce.HeroEvo => "UIHeroCardSouce005",
        _ => null,
    };
}
