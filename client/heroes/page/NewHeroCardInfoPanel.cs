namespace Ordovan.GameLogic.UI;

/// <summary>The page of a hero, with a large picture, all values, and the buttons for improving the hero.</summary>
[Layout("NewHeroCardInfoPanel")]
public sealed class NewHeroCardInfoPanel : IPanel
{
    public const int HERO_ADVANCE = 1001;
    public const int HERO_RESET = 1002;
    public const int HERO_LOCK = 1003;
    public const int SKILL_UP = 1004;
    public const int SOLDIER_UPGRADE = 1005;
    public const int SOLDIER_CHANGE = 1006;
    public const int SOLDIER_UNLOCK = 1007;
    public const int FORMATION_CLICK = 1008;
    public const int SOLDIER_SHOWINFO = 1009;
    public const int TALENTTREE = 1011;
    public const int ASSIST = 1012;
    public const int CLICK_HERO_PROP_ICON = 1013;

    const float FadeSeconds = 0.25f;
    static readonly Color locked = new(1, 0.82f, 0.4f);
    static readonly Color unlocked = new(1, 1, 1, 0.4f);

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

    [Child("FF/NameArea/Share")]
    CButton mShare = null!;

    [Child("FF/NameArea/Lock")]
    LateButton mLock = null!;

    [Child("FF/NameArea/Lock/Icon")]
    CImage mLockSign = null!;

    [Child("FF/NameArea/Reset")]
    CButton mReset = null!;

    [Child("FF/RightHeroInfo")]
    SceneObject mRightInfo = null!;

    [Child("FF/Controls1")]
    SceneObject mControls = null!;

    [Child("FF/Controls1/Choice/SubBtns/GetWay")]
    CButton mBtnGetWay = null!;

    [Child("FF/Controls1/Choice/SubBtns/Advanced")]
    CButton mBtnAdvance = null!;

    [Child("FF/Controls1/Choice/SubBtns/Advanced/redpoint")]
    SceneObject mAdvanceRedPoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Evo")]
    CButton mHeroEvoBtn = null!;

    [Child("FF/Controls1/Choice/SubBtns/Evo/redpoint")]
    SceneObject mHeroEvoRedpoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Talents")]
    CButton mBtnTalents = null!;

    [Child("FF/Controls1/Choice/SubBtns/Talents/Tree")]
    CText mTalentTree = null!;

    [Child("FF/Controls1/Choice/SubBtns/Talents/redpoint")]
    SceneObject mTalentRedPoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Formation")]
    CButton mBtnFormation = null!;

    [Child("FF/Controls1/Choice/SubBtns/Office")]
    CButton mBtnOffice = null!;

    [Child("FF/Controls1/Choice/SubBtns/Office/Job")]
    CText mOffice = null!;

    [Child("FF/Controls1/Choice/SubBtns/Office/redpoint")]
    SceneObject mOfficeRedPoint = null!;

    [Child("FF/Controls1/Choice/SubBtns/Legend")]
    CButton mBtnLegend = null!;

    [Child("FF/Controls1/Choice/SubBtns/Legend/redpoint")]
    SceneObject mLegendRedPoint = null!;

    [Child("FF/LegendInfo")]
    SceneObject mLegendInfo = null!;

    [Child("FF/BtnLeft")]
    CButton mBtnLeft = null!;

    [Child("FF/BtnRight")]
    CButton mBtnRight = null!;

    [Child("FF/btnClose")]
    CButton mBtnClose = null!;

    SceneObject? mHeroEffectGo;
    string effect = "";
    HeroInfoSubUI mInfo = null!;
    NewHeroLegendSubUI mLegend = null!;
    General? mGeneral;
    int fromType;
    List<General> mGeneralList = [];

    public General? Hero => mGeneral;
    public int FromType => fromType;
    public bool IsGrowing => mInfo.IsGrowing;

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    bool IsLegendOpen => mLegend.Status == ISubUI.StatusEnum.Running;

    bool IsOwn => fromType == NewHeroCardInfoPanelSvr.Own && mGeneral is { InGeneralData: true };

    public override void OnStart()
    {
        base.OnStart();
        mInfo = new(mRightInfo, Deep);
        mInfo.On(HeroInfoSubUI.Growing, ShowControls);
        foreach (
            var wish in (int[])
                [SKILL_UP, SOLDIER_UPGRADE, SOLDIER_CHANGE, SOLDIER_UNLOCK, SOLDIER_SHOWINFO, CLICK_HERO_PROP_ICON]
        )
            Forward(mInfo, wish);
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
        mBtnLeft.Clicked.Add(() => Step(-1));
        mBtnRight.Clicked.Add(() => Step(1));
        mPictureArea.Clicked.Add(OnPicture);
        mAround.Clicked.Add(OnPicture);
        mShare.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                SharePosSubPanelService.ShareHero(hero.strUID);
        });
        // Guards against a double-click, which would unlock the hero again.
        mLock.Clicked.Add(() =>
            Spending.Send(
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
        mBtnOffice.Clicked.Add(() => Raise(ASSIST, mGeneral));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(0) is not General hero)
        {
            Close();
            return;
        }
        fromType = varStore.GetCount() > 1 ? varStore.GetInt(1) : NewHeroCardInfoPanelSvr.Own;
        mGeneralList =
            varStore.GetCount() > 2 && varStore.GetObject(2) is List<General> list ? list
            : fromType == NewHeroCardInfoPanelSvr.Own ? Heroes?.GetGeneralAll() ?? []
            : [];
        ShowHero(hero);
        if (IsOwn && varStore.GetCount() > 3 && varStore.GetBool(3))
            mInfo.Grow();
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
        // When a hero changes, a new object replaces the old one. A hero who has left the player stays on the page
        // unchanged.
        mGeneral = Heroes?.GetGeneralByUID(hero.strUID) ?? hero;
        if (mGeneral.InGeneralData)
        {
            API.DataService.Running<HeroSoldierDataService>()?.QueryHeroSoldiersRecordData(mGeneral.objIndex);
            API.DataService.Running<HeroEquipDataService>()?.QueryHeroEquipRecordData(mGeneral.objIndex);
        }
        var picture = API.UITools.Get2048HeroPath(mGeneral.strID);
        API.UITools.SetRawImage(mHeroShadow, ResourceDefine.Hero2048PhotoPath, picture, "default");
        API.UITools.SetRawImage(mHeroPicture, ResourceDefine.Hero2048PhotoPath, picture, "default");
        ShowEffect(Tables.Get<DHeroPanelEffectSer>()?.GetByID(mGeneral.strID)?.EffectName ?? "");
        mName.text = API.Text.GetNameString(mGeneral.strID);
        // Name the talent tree in which the hero has got furthest.
        mTalentTree.text =
            mGeneral.InGeneralData && API.DataService.Running<HeroTalentDataService>() is { } learned
                ? API.Text.GetUIString("TalentTreeType" + learned.GetTalentTreeIDByMaxNodeCount(mGeneral.objIndex))
                : "";
        HeroManager.Instance.SetHereStar(mStars, mGeneral.nColor, mGeneral.nStage, mGeneral.nCardType);
        mShare.Owner.SetActive(IsOwn && ChatPanelService.IsOpen);
        mLock.Owner.SetActive(IsOwn);
        mReset.Owner.SetActive(IsOwn && mGeneral.nLevel > 1);
        mLockSign.Color = mGeneral.ProtectState == 0 ? unlocked : locked;
        mLock.Meaning = (mGeneral.strUID, mGeneral.ProtectState);
        mBtnGetWay.Owner.SetActive(!mGeneral.InGeneralData && HeroBondDataService.Held(mGeneral.strID) is null);
        mBtnAdvance.Owner.SetActive(IsOwn && mGeneral.nStage < mGeneral.nColor);
        mAdvanceRedPoint.SetActive(IsOwn && Heroes?.HeroCanPromote(mGeneral) == true);
        // The player's own heroes can evolve once they have all stars. For others the button is a preview, which old
        // worlds don't have.
        mHeroEvoBtn.Owner.SetActive(
            HeroManager.Instance.HeroCanEvo(mGeneral.strID)
                && (IsOwn ? mGeneral.nStage >= mGeneral.nColor : API.Role.IsNewWorld)
        );
        mHeroEvoRedpoint.SetActive(IsOwn && HeroManager.Instance.HeroCanEvo(mGeneral));
        mBtnTalents.Owner.SetActive(IsOwn);
        mBtnOffice.Owner.SetActive(IsOwn);
        mOffice.text =
            mGeneral.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE
                ? ""
                : API.Text.GetNameString(mGeneral.AssistJob.ToString());
        mOfficeRedPoint.SetActive(IsOwn && Heroes?.ShowAJRedPoint(mGeneral) == true);
        mTalentRedPoint.SetActive(
            IsOwn
                && (
                    Heroes?.NormalTalentPointCanUse(mGeneral) == true
                    || API.DataService.Running<HeroTalentDataService>()?.TheFreeTalentHeroDoesntLearn(mGeneral) == true
                )
        );
        mInfo.Show(mGeneral, IsOwn);
        mLegend.Show(mGeneral, IsOwn);
        List<int>? bonds = null;
        mLegendRedPoint.SetActive(
            IsOwn && API.DataService.Running<HeroBondDataService>()?.CanActiveOrUpgradeBond(mGeneral, ref bonds) == true
        );
        ShowControls();
    }

    static bool IsOwned(General hero) => Heroes?.GetGeneralByUID(hero.strUID) is not null;

    /// <summary>Shows the animated effect around the greatest heroes.</summary>
    void ShowEffect(string wanted)
    {
        if (wanted == effect)
            return;
        effect = wanted;
        Helper.Asset.Destroy(mHeroEffectGo);
        mHeroEffectGo =
            wanted.Length > 0
            && Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectsUIPath + wanted) is { } template
                ? Helper.Asset.Instantiate(template, mHeroPicture.Transform) as SceneObject
                : null;
    }

    /// <summary>Opens the window for evolving the player's own hero. For other heroes, shows their next form.</summary>
    void OnEvolution()
    {
        if (DSerMgr.Ins.GetEvoInfoByHeroID(mGeneral?.strID) is not { } row)
            return;
        if (IsOwn)
            API.UIService.Open<HeroEvoPanelService>(VarStores.Of(row));
        else if (HeroManager.Instance.GetHeroInfoByHeroId(row.NewHeroID) is { } card)
            ShowOther(new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0));
    }

    /// <summary>
    /// Shows where to get the hero. If the hero is the later form of another one, this is the card for evolving.
    /// </summary>
    void OnGetWay()
    {
        var card = DSerMgr.Ins.GetEvoInfoByNewHeroID(mGeneral?.strID) is { } row
            ? Heroes?.GetCard(row.ConsumeCardID)
            : null;
        API.UIService.Open<AcquiringWayPanelService>(
            card is null
                ? VarStores.Of((int)AcquirType.Hero, mGeneral)
                : VarStores.Of((int)AcquirType.HeroEvoCard, card)
        );
    }

    /// <summary>
    /// Shows another hero on this page. Heroes that the player doesn't have appear as in the card book.
    /// </summary>
    void ShowOther(General hero)
    {
        // After a change from the card book to one of the player's own heroes, the arrows step through those.
        if (hero.InGeneralData && fromType != NewHeroCardInfoPanelSvr.Own)
            mGeneralList = Heroes?.GetGeneralAll() ?? [];
        fromType = hero.InGeneralData ? NewHeroCardInfoPanelSvr.Own : NewHeroCardInfoPanelSvr.OfTheBook;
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
        mBtnClose.Owner.SetActive(!mInfo.IsGrowing);
        mAround.Owner.SetActive(!mControls.ActiveSelf);
        mBtnLeft.Owner.SetActive(mControls.ActiveSelf && Beside(-1) is not null);
        mBtnRight.Owner.SetActive(mControls.ActiveSelf && Beside(1) is not null);
    }

    bool IsShown(General hero) =>
        hero.strID == mGeneral?.strID || hero.strUID.Length > 0 && hero.strUID == mGeneral?.strUID;

    /// <summary>
    /// Returns a neighbour of the hero in the list. Heroes who have left the player are skipped, but stay in the list:
    /// after a reconnect the heroes come back one by one.
    /// </summary>
    General? Beside(int by)
    {
        var heroes = IsOwn ? mGeneralList.FindAll(hero => IsShown(hero) || IsOwned(hero)) : mGeneralList;
        return heroes.FindIndex(IsShown) is >= 0 and var place ? heroes.ElementAtOrDefault(place + by) : null;
    }

    void Step(int by)
    {
        if (Beside(by) is { } next)
            ShowHero(next);
    }

    /// <summary>Hides everything except the picture, or shows it again. An open story is only closed.</summary>
    void OnPicture()
    {
        if (IsLegendOpen)
        {
            mLegend.Close();
            return;
        }
        var alone = mRightInfo.ActiveSelf;
        foreach (var part in (SceneObject[])[mRightInfo, mControls])
        {
            part.SetActive(!alone);
            if (!alone)
                UTweenAlpha.Begin(part, FadeSeconds, 0, 1);
        }
        ShowControls();
    }
}
