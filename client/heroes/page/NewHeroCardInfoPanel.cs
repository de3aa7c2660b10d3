namespace Ordovan.GameLogic.UI;

/// <summary>The page of a hero, with a large picture, all values, and the buttons for improving the hero.</summary>
[Layout("NewHeroCardInfoPanel")]
public sealed partial class NewHeroCardInfoPanel : IPanel
{
    /// <summary>Raised when the player wants to raise the hero's stars. Value: the hero.</summary>
    public const int HERO_ADVANCE = 1001;

    /// <summary>Raised when the player wants to reset the hero. Value: the hero.</summary>
    public const int HERO_RESET = 1002;

    /// <summary>Raised when the player locks or unlocks the hero. Value: the hero.</summary>
    public const int HERO_LOCK = 1003;

    /// <summary>Raised when the player opens the page to raise the hero's skill. Value: the hero.</summary>
    public const int SKILL_UP = 1004;

    /// <summary>Raised when the player opens the training of soldiers. Value: <see cref="SoldiersOfHero"/>.</summary>
    public const int SOLDIER_UPGRADE = 1005;

    /// <summary>
    /// Raised when the player wants to give the hero other soldiers. Value: <see cref="SoldiersOfHero"/>.
    /// </summary>
    public const int SOLDIER_CHANGE = 1006;

    /// <summary>
    /// Raised when the player wants to unlock soldiers for the hero. Value: <see cref="SoldiersOfHero"/>.
    /// </summary>
    public const int SOLDIER_UNLOCK = 1007;

    /// <summary>Raised when the player opens the hero's formations. Value: the hero.</summary>
    public const int FORMATION_CLICK = 1008;

    /// <summary>
    /// Raised when the player opens the page about the selected soldiers. Value: <see cref="SoldiersOfHero"/>.
    /// </summary>
    public const int SOLDIER_SHOWINFO = 1009;

    /// <summary>Raised when the player opens the hero's talents. Value: the hero.</summary>
    public const int TALENTTREE = 1011;

    /// <summary>
    /// Raised when the player opens the hero's profession, or the choice of a first one. Value: the hero.
    /// </summary>
    public const int ASSIST = 1012;

    /// <summary>
    /// Raised when the player has clicked one of the hero's values. Value: the arguments of the window that explains
    /// it.
    /// </summary>
    public const int CLICK_HERO_PROP_ICON = 1013;

    const float FadeSeconds = 0.25f;

    [Child("HeroRawImg")]
    CRawImage mHeroShadow = null!;

    [Child("HeroRawImg/HeroRawImg2")]
    CRawImage mHeroPicture = null!;

    [Child("FF/ColliderArea")]
    CButton mPictureArea = null!;

    [Child("FF/Around")]
    CButton mAround = null!;

    [Child("FF/NameArea/Name")]
    CText mName = null!;

    [Child("FF/NameArea/HeroStars")]
    Transform mStars = null!;

    [Child("FF/RightHeroInfo")]
    SceneObject mRightInfo = null!;

    [Child("FF/Controls1")]
    SceneObject mControls = null!;

    [Child("FF/LegendInfo")]
    SceneObject mLegendInfo = null!;

    [Child("FF/BtnLeft")]
    CButton mBtnLeft = null!;

    [Child("FF/BtnRight")]
    CButton mBtnRight = null!;

    [Child("FF/btnClose")]
    CButton mBtnClose = null!;

    SceneObject? mHeroEffectGo;

    /// <summary>The name of the animated effect that is shown, or empty.</summary>
    string effectName = "";

    HeroInfoSubUI mInfo = null!;
    NewHeroLegendSubUI mLegend = null!;
    General? mGeneral;
    HeroCardPhoto.Type fromType;
    List<General> mGeneralList = [];

    public General? Hero => mGeneral;
    public HeroCardPhoto.Type FromType => fromType;
    public bool IsLevelUpOpen => mInfo.IsLevelUpOpen;

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    bool IsLegendOpen => mLegend.Status == ISubUI.StatusEnum.Running;

    /// <summary>Whether the player can improve the hero on this page.</summary>
    bool IsOwn => fromType == HeroCardPhoto.Type.HERO_CARD_INFO && mGeneral is { InGeneralData: true };

    public override void OnStart()
    {
        base.OnStart();
        mInfo = new(mRightInfo, Deep);
        mInfo.On(HeroInfoSubUI.LevelUpToggled, ShowControls);
        Forward(mInfo, SKILL_UP);
        Forward(mInfo, SOLDIER_UPGRADE);
        Forward(mInfo, SOLDIER_CHANGE);
        Forward(mInfo, SOLDIER_UNLOCK);
        Forward(mInfo, SOLDIER_SHOWINFO);
        Forward(mInfo, CLICK_HERO_PROP_ICON);
        mLegend = new(mLegendInfo);
        mLegend.On(DispatchEventDefine.UIEVENT_CLOSE, ShowParts);
        mLegend.On<General>(NewHeroLegendSubUI.ON_SEL_HERO, ShowOther);
        mBtnLegend.Clicked.Add(() =>
        {
            if (IsLegendOpen)
                mLegend.Close();
            else
                mLegend.Open(null);
            ShowParts();
        });
        mBtnClose.Clicked.Add(Close);
        mBtnLeft.Clicked.Add(() => ShowNeighbour(-1));
        mBtnRight.Clicked.Add(() => ShowNeighbour(1));
        mPictureArea.Clicked.Add(TogglePicture);
        mAround.Clicked.Add(TogglePicture);
        mShare.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                SharePosSubPanelService.ShareHero(hero.strUID);
        });
        // Guards against a double-click, which would unlock the hero again.
        mLock.Clicked.Add(() =>
            SingleRequest.Send(
                mLock.Owner,
                () => (mGeneral?.strUID, mGeneral?.ProtectState),
                () => Raise(HERO_LOCK, mGeneral)
            )
        );
        mReset.Clicked.Add(() => Raise(HERO_RESET, mGeneral));
        mBtnAdvance.Clicked.Add(() => Raise(HERO_ADVANCE, mGeneral));
        mHeroEvoBtn.Clicked.Add(OnEvolution);
        mBtnGetWay.Clicked.Add(OnGetWay);
        mBtnTalents.Clicked.Add(() => Raise(TALENTTREE, mGeneral));
        mBtnFormation.Clicked.Add(() => Raise(FORMATION_CLICK, mGeneral));
        mBtnProfession.Clicked.Add(() => Raise(ASSIST, mGeneral));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<NewHeroCardInfoPanelSvr.Arguments>() is not { } arguments)
        {
            Close();
            return;
        }
        fromType = arguments.From;
        mGeneralList = arguments.Heroes ?? [];
        if (arguments.Heroes is null && fromType == HeroCardPhoto.Type.HERO_CARD_INFO)
            mGeneralList = Heroes?.GetGeneralAll() ?? [];
        ShowHero(arguments.Hero);
        if (IsOwn && arguments.OpensLevelUp)
            mInfo.OpenLevelUp();
    }

    /// <summary>Shows the hero again, after a change of the hero or of something that the page depends on.</summary>
    public void Refresh()
    {
        if (mGeneral is not null)
            ShowHero(mGeneral);
    }

    public override void OnDestroy()
    {
        Helper.Asset.Destroy(mHeroEffectGo);
        mInfo.OnDestroy();
        mLegend.OnDestroy();
        base.OnDestroy();
    }

    void ShowHero(General hero)
    {
        // A hero who has left the player stays on the page unchanged.
        mGeneral = GeneralInfoService.GetLatest(hero);
        if (mGeneral.InGeneralData)
        {
            API.DataService.Running<HeroSoldierDataService>()?.QueryHeroSoldiersRecordData(mGeneral.objIndex);
            API.DataService.Running<HeroEquipDataService>()?.QueryHeroEquipRecordData(mGeneral.objIndex);
        }
        var picture = API.UITools.Get2048HeroPath(mGeneral.strID);
        API.UITools.SetRawImage(mHeroShadow, ResourceDefine.Hero2048PhotoPath, picture);
        API.UITools.SetRawImage(mHeroPicture, ResourceDefine.Hero2048PhotoPath, picture);
        ShowEffect(Tables.Get<DHeroPanelEffectSer>()?.GetByID(mGeneral.strID)?.EffectName ?? "");
        mName.text = API.Text.GetNameString(mGeneral.strID);
        HeroManager.Instance.SetHereStar(mStars, mGeneral.nColor, mGeneral.nStage, mGeneral.nCardType);
        ShowButtons(mGeneral);
        ShowRedPoints(mGeneral);
        mInfo.Show(mGeneral, IsOwn);
        mLegend.Show(mGeneral, IsOwn);
        ShowControls();
    }

    static bool IsOwned(General hero) => GeneralInfoService.FindByUID(hero.strUID) is not null;

    /// <summary>Shows the animated effect that some heroes have around their picture.</summary>
    /// <param name="name">The name of the effect. Empty for none.</param>
    void ShowEffect(string name)
    {
        if (name == effectName)
            return;
        effectName = name;
        Helper.Asset.Destroy(mHeroEffectGo);
        mHeroEffectGo = null;
        if (name.Length > 0 && Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectsUIPath + name) is { } template)
            mHeroEffectGo = Helper.Asset.Instantiate(template, mHeroPicture.Transform) as SceneObject;
    }

    /// <summary>
    /// Shows another hero on this page. Heroes that the player doesn't have appear as in the card book.
    /// </summary>
    void ShowOther(General hero)
    {
        // After a change from the card book to one of the player's own heroes, the arrows step through the player's
        // heroes.
        if (hero.InGeneralData && fromType != HeroCardPhoto.Type.HERO_CARD_INFO)
            mGeneralList = Heroes?.GetGeneralAll() ?? [];
        fromType = hero.InGeneralData ? HeroCardPhoto.Type.HERO_CARD_INFO : HeroCardPhoto.Type.ILLUSTRATED;
        ShowHero(hero);
    }

    /// <summary>Shows either the hero's story or the values.</summary>
    void ShowParts()
    {
        mRightInfo.SetActive(!IsLegendOpen);
        ShowControls();
    }

    /// <summary>
    /// Shows the buttons that are possible now. While the items for levelling up are open, the page itself can't be
    /// closed.
    /// </summary>
    void ShowControls()
    {
        mBtnClose.Owner.SetActive(!mInfo.IsLevelUpOpen);
        mAround.Owner.SetActive(!mControls.ActiveSelf);
        mBtnLeft.Owner.SetActive(mControls.ActiveSelf && FindNeighbour(-1) is not null);
        mBtnRight.Owner.SetActive(mControls.ActiveSelf && FindNeighbour(1) is not null);
    }

    bool IsShown(General hero) =>
        hero.strID == mGeneral?.strID || hero.strUID.Length > 0 && hero.strUID == mGeneral?.strUID;

    /// <summary>
    /// Returns a neighbour of the hero in the list. Heroes who have left the player are skipped, but stay in the list:
    /// after a reconnect the heroes come back one by one.
    /// </summary>
    /// <param name="offset">-1 for the hero before this one, 1 for the next one.</param>
    General? FindNeighbour(int offset)
    {
        var heroes = IsOwn ? mGeneralList.FindAll(hero => IsShown(hero) || IsOwned(hero)) : mGeneralList;
        var index = heroes.FindIndex(IsShown);
        return index < 0 ? null : heroes.ElementAtOrDefault(index + offset);
    }

    void ShowNeighbour(int offset)
    {
        if (FindNeighbour(offset) is { } neighbour)
            ShowHero(neighbour);
    }

    /// <summary>
    /// Hides everything except the picture, or shows it again. If the story is open, only closes the story.
    /// </summary>
    void TogglePicture()
    {
        if (IsLegendOpen)
        {
            mLegend.Close();
            return;
        }
        var showsParts = !mRightInfo.ActiveSelf;
        foreach (var controls in new SceneObject[] { mRightInfo, mControls })
        {
            controls.SetActive(showsParts);
            if (showsParts)
                UTweenAlpha.Begin(controls, FadeSeconds, 0, 1);
        }
        ShowControls();
    }
}
