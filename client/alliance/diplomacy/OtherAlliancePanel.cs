using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.UI;

/// <summary>The data of an alliance, with buttons to join it or to change the relation to it.</summary>
[Layout("OtherAlliancePanel")]
public sealed class OtherAlliancePanel : IPanel, IFollowsRights
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame/Name")]
    CText mName = null!;

    [Child("Info/LeaderName")]
    CButton mLeader = null!;

    [Child("Info/LeaderName/Value")]
    CText mLeaderName = null!;

    [Child("Info/Lvl/Value")]
    CText mLevel = null!;

    [Child("Info/MemberCount/Value")]
    CText mMemberCount = null!;

    [Child("Info/CapitalName/Value")]
    CText mCityCount = null!;

    [Child("Info/Civil")]
    CText mCivilTitle = null!;

    [Child("Info/Civil/Value")]
    CText mCivil = null!;

    [Child("Info/Region/Value")]
    CText mRegion = null!;

    [Child("Info/AllianceColor")]
    SceneObject mColor = null!;

    [Child("Info/AllianceColor/imgColor")]
    CImage mColorImage = null!;

    [Child("Info/Country")]
    SceneObject mCountry = null!;

    [Child("Info/Country/Value")]
    CText mCountryName = null!;

    [Child("Notice/NoticeTxt/Viewport/Content")]
    CText mNotice = null!;

    [Child("Notice/Translation")]
    CButton mBtnTranslation = null!;

    [Child("Notice/Translation/Text")]
    CText mTextTranslation = null!;

    [Child("NoAlliance")]
    SceneObject mNoAlliance = null!;

    [Child("NoAlliance/BtnApply")]
    CButton mBtnApply = null!;

    [Child("NoAlliance/BtnCancelApply")]
    CButton mBtnCancelApply = null!;

    [Child("InRelation")]
    SceneObject mInRelation = null!;

    [Child("InRelation/RelatonContent")]
    CText mRelation = null!;

    [Child("InRelation/Peace")]
    CText mPeace = null!;

    [Child("InRelation/BtnCancel")]
    CButton mBtnEnd = null!;

    [Child("InRelation/BtnWithdraw")]
    CButton mBtnWithdraw = null!;

    [Child("NonRelation")]
    SceneObject mNonRelation = null!;

    [Child("NonRelation/ToFriend")]
    CButton mToFriend = null!;

    [Child("NonRelation/ToEnemy")]
    CButton mToEnemy = null!;

    [Child("NonRelation/ToAffiliated")]
    CButton mToAffiliated = null!;

    [Child("NonRelation/ToAffiliated/Text")]
    CText mProtection = null!;

    OtherAlliancePanelService.AllianceInfo mAllianceInfo = new();
    NoticeText notice = null!;

    bool IsFull => mAllianceInfo.MemberCount >= mAllianceInfo.MemberCountMax;

    /// <summary>Whether the two alliances are at war. They can't end their enmity before the war is over.</summary>
    bool IsAtWar => mAllianceInfo.Peace > GameTime.GetServerTimestamp;

    /// <summary>
    /// The relation that the button for protection offers. Usually the player's alliance would protect the other one.
    /// If the other one has offered its own protection, the button accepts that.
    /// </summary>
    eGuideRelation Protection =>
        mAllianceInfo.Offered == (int)eGuideRelation.GUILD_RELATION_GET_AFFILIATE
            ? eGuideRelation.GUILD_RELATION_GET_AFFILIATE
            : eGuideRelation.GUILD_RELATION_AFFILIATED;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        notice = new(mNotice, mBtnTranslation, mTextTranslation, Subscriptions);
        mLeader.Clicked.Add(() =>
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromRank, mAllianceInfo.LeaderName)
            )
        );
        mBtnApply.Clicked.Add(() =>
            AskToJoin(mAllianceInfo.Name, mAllianceInfo.PlayerApplyLv, mAllianceInfo.AncientCountry, IsFull)
        );
        mBtnCancelApply.Clicked.Add(() => WithdrawRequest(mAllianceInfo.Name));
        mBtnEnd.Clicked.Add(EndRelationAfterQuestion);
        mBtnWithdraw.Clicked.Add(() => WithdrawOffer(mAllianceInfo.Name));
        // "Offer friendship"
        mToFriend.Clicked.Add(() => Offer(eGuideRelation.GUILD_RELATION_FRIEND, "AllianceDiplomacy018"));
        // "Declare them enemies"
        mToEnemy.Clicked.Add(() => Offer(eGuideRelation.GUILD_RELATION_ENEMY, "AllianceDiplomacy021"));
        mToAffiliated.Clicked.Add(() => Offer(Protection, "AllianceDiplomacy020")); // "Offer protection: they become…"
    }

    void EndRelationAfterQuestion()
    {
        if (IsAtWar)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAlliance_AtWar"));
            return;
        }
        var areEnemies = mAllianceInfo.Relation == (int)eGuideRelation.GUILD_RELATION_ENEMY;
        Spending.Ask(
            API.Text.GetUIString(areEnemies ? "UIAlliance_EndEnmity" : "UIAlliance_EndBond", mAllianceInfo.Name),
            () => mAllianceInfo.Relation,
            () => EndRelation(mAllianceInfo.Name)
        );
    }

    /// <summary>
    /// Offers a relation after the player has confirmed it. If the other alliance has already offered the same
    /// relation, accepts it without a question.
    /// </summary>
    void Offer(eGuideRelation kind, string question)
    {
        var isEnmity = kind == eGuideRelation.GUILD_RELATION_ENEMY;
        if ((int)kind == mAllianceInfo.Offered)
            AcceptRelation(mAllianceInfo.Name, kind);
        else if (!isEnmity && mAllianceInfo.CloseDiplomacy == 1)
            // "{0} isn't taking offers."
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAllianceSetting02", mAllianceInfo.Name));
        else
            Spending.Ask(
                API.Text.GetUIString(question)
                    + "\n"
                    // "This takes effect at once, and they are…" / "They can agree or refuse. The map will…"
                    + API.Text.GetUIString(isEnmity ? "AllianceDiplomacy022" : "AllianceDiplomacy019"),
                () => (mAllianceInfo.Relation, mAllianceInfo.Apply, mAllianceInfo.Offered),
                () => OfferRelation(mAllianceInfo.Name, kind)
            );
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<OtherAlliancePanelService.AllianceInfo>() is { } info)
            Show(info);
        else
            Close();
    }

    public void Show(OtherAlliancePanelService.AllianceInfo info)
    {
        mAllianceInfo = info;
        var alliances = API.DataService.Running<AllianceService>();
        mName.text = info.ShortName.Length > 0 ? $"[{info.ShortName}] {info.Name}" : info.Name;
        mLeaderName.text = info.LeaderName;
        mLevel.text = info.Level.ToString();
        mMemberCount.text = $"{info.MemberCount}/{info.MemberCountMax}";
        mCityCount.text = info.CityCount.ToString();
        mRegion.text = info.regionName;
        mCivilTitle.text = API.Text.GetUIString("UIAlliance047"); // "Rank"
        mCivil.text = alliances?.GetGuildName(info.GuildState) ?? "";
        mColor.SetActive(info.GuildState >= NationRanks.Duchy && info.ColorId >= 0);
        if (info.ColorId >= 0 && alliances is not null)
            mColorImage.Color = alliances.GetAllianceClrByID(info.ColorId);
        mCountry.SetActive(info.AncientCountry > 0);
        mCountryName.text = API.Text.GetUIString("AncientCountry_" + info.AncientCountry);
        notice.Show(info.Notice);
        ShowRelation();
    }

    public void ShowRights() => ShowRelation();

    void ShowRelation()
    {
        var isMember = API.Role.GuildName.Length > 0;
        var isOwn = API.Role.GuildName == mAllianceInfo.Name;
        var isDiplomat = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP);
        var isRequested = mAllianceInfo.Apply > 0;
        var isRelated = mAllianceInfo.Apply < 1 && mAllianceInfo.Relation is >= 1 and <= 4;
        mNoAlliance.SetActive(!isMember);
        mBtnApply.Owner.SetActive(!isRequested);
        mBtnApply.LooksDisabled = IsFull || API.Role.Level < mAllianceInfo.PlayerApplyLv;
        mBtnCancelApply.Owner.SetActive(isRequested);
        mInRelation.SetActive(isMember && !isOwn);
        mNonRelation.SetActive(isMember && !isOwn && isDiplomat && !isRelated && !isRequested);
        mToAffiliated.Meaning = Protection;
        mProtection.text = GetRelationName((int)Protection);
        mBtnEnd.Owner.SetActive(isDiplomat && isRelated);
        mBtnEnd.LooksDisabled = IsAtWar;
        mBtnWithdraw.Owner.SetActive(isDiplomat && isRequested);
        Countdown.End(mPeace);
        mPeace.text = "";
        if (IsAtWar && isMember)
            Countdown.Start(mPeace, mAllianceInfo.Peace, ShowRelation, remainingSeconds =>
                mPeace.text = API.Text.GetUIString("UI_DeclareTime", Countdown.Write(remainingSeconds))
            );
        if (isRequested)
            mRelation.text = API.Text.GetUIString("AllianceDiplomacy030"); // "Awaiting an answer"
        else if (isRelated)
            mRelation.text = GetRelationName(mAllianceInfo.Relation);
        else if (isDiplomat && mAllianceInfo.Offered > 0)
            mRelation.text = API.Text.GetUIString("UIAlliance_TheyOffer", GetRelationName(mAllianceInfo.Offered));
        else
            mRelation.text = API.Text.GetUIString("AllianceDiplomacy033"); // "No ties"
        mRelation.Color = API.Tools.ColorHx16toRGB(
            API.Text.GetUIString("AllianceRalationColor" + (isRelated ? mAllianceInfo.Relation : 0))
        );

        static string GetRelationName(int relation) =>
            API.DataService.Running<AllianceService>()?.GetGuildRelation(relation) ?? "";
    }
}
