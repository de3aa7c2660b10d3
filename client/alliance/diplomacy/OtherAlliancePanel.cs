namespace Ordovan.GameLogic.UI;

/// <summary>The data of an alliance, with buttons to join it or to change the relation to it.</summary>
[Layout("OtherAlliancePanel")]
public sealed class OtherAlliancePanel : IPanel, IFollowsRights
{
    /// <summary>
    /// Raised with the <see cref="OtherAlliance"/> when the player wants to join the alliance.
    /// </summary>
    public const int SEND_APPLY_ALLIANCE = 1002;

    /// <summary>Raised when the player no longer wants to join the alliance.</summary>
    public const int WithdrawRequest = 1003;

    /// <summary>
    /// Raised with the <see cref="eGuideRelation"/> that the player offers, or with enmity, which needs no agreement.
    /// </summary>
    public const int OfferRelation = 1004;

    /// <summary>Raised with the offered <see cref="eGuideRelation"/> that the player accepts.</summary>
    public const int AcceptOffer = 1005;

    /// <summary>Raised when the player withdraws the offer of their alliance.</summary>
    public const int WithdrawOffer = 1006;

    /// <summary>Raised when the player ends the relation between the two alliances.</summary>
    public const int EndRelation = 1007;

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

    OtherAlliance mAllianceInfo = new();
    NoticeText notice = null!;

    /// <summary>Whether the two alliances are at war. They can't end their enmity before the war is over.</summary>
    bool IsAtWar => mAllianceInfo.WarEnds > GameTime.GetServerTimestamp;

    /// <summary>
    /// The relation that the button for protection offers. Usually the player's alliance would protect the other one.
    /// If the other one has offered its own protection, the button accepts that.
    /// </summary>
    eGuideRelation Protection =>
        mAllianceInfo.Offered == eGuideRelation.GUILD_RELATION_GET_AFFILIATE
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
        mBtnApply.Clicked.Add(() => Raise(SEND_APPLY_ALLIANCE, mAllianceInfo));
        mBtnCancelApply.Clicked.Add(() => Raise(WithdrawRequest));
        mBtnEnd.Clicked.Add(AskToEndRelation);
        mBtnWithdraw.Clicked.Add(() => Raise(WithdrawOffer));
        mToFriend.Clicked.Add(() =>
            // "Friend" / "Offer friendship"
            Offer(eGuideRelation.GUILD_RELATION_FRIEND, "AllianceDiplomacy010", "AllianceDiplomacy018")
        );
        mToEnemy.Clicked.Add(() =>
            // "Enemy" / "Declare them enemies"
            Offer(eGuideRelation.GUILD_RELATION_ENEMY, "AllianceDiplomacy011", "AllianceDiplomacy021")
        );
        // "Vassal" / "Offer protection: they become…"
        mToAffiliated.Clicked.Add(() => Offer(Protection, "AllianceDiplomacy012", "AllianceDiplomacy020"));
    }

    void AskToEndRelation()
    {
        if (IsAtWar)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString(AllianceRefusals.AtWar));
            return;
        }
        var areEnemies = mAllianceInfo.Relation == eGuideRelation.GUILD_RELATION_ENEMY;
        SingleRequest.Ask(
            "UIAlliance_End",
            API.Text.GetUIString(areEnemies ? "UIAlliance_EndEnmity" : "UIAlliance_EndBond", mAllianceInfo.Name),
            () => mAllianceInfo.Relation,
            () => Raise(EndRelation)
        );
    }

    /// <summary>
    /// Offers a relation after the player has confirmed it. If the other alliance has already offered the same
    /// relation, accepts it without a question.
    /// </summary>
    void Offer(eGuideRelation kind, string title, string question)
    {
        var isEnmity = kind == eGuideRelation.GUILD_RELATION_ENEMY;
        if (kind == mAllianceInfo.Offered)
            Raise(AcceptOffer, kind);
        else if (!isEnmity && mAllianceInfo.IsClosed)
            // "{0} isn't taking offers."
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAllianceSetting02", mAllianceInfo.Name));
        else
            SingleRequest.Ask(
                title,
                API.Text.GetUIString(question)
                    + "\n"
                    // "This takes effect at once, and they are…" / "They can agree or refuse. The map will…"
                    + API.Text.GetUIString(isEnmity ? "AllianceDiplomacy022" : "AllianceDiplomacy019"),
                () => (mAllianceInfo.Relation, mAllianceInfo.HasOwnAllianceOffered, mAllianceInfo.Offered),
                () => Raise(OfferRelation, kind)
            );
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<OtherAlliance>() is { } info)
            Show(info);
        else
            Close();
    }

    public void Show(OtherAlliance info)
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
        mCivil.text = AllianceTexts.GetRankName(info.GuildState);
        mColor.SetActive(info.GuildState >= NationRanks.Duchy && info.ColorId >= 0);
        if (info.ColorId >= 0 && alliances is not null)
            mColorImage.Color = alliances.GetAllianceClrByID(info.ColorId);
        mCountry.SetActive(info.AncientCountry > 0);
        mCountryName.text = API.Text.GetUIString("AncientCountry_" + info.AncientCountry);
        notice.Show(info.Notice);
        ShowRights();
    }

    public void ShowRights()
    {
        ShowJoining();
        ShowRelation();
    }

    /// <summary>Shows the buttons with which players without an alliance can ask to join this one.</summary>
    void ShowJoining()
    {
        mNoAlliance.SetActive(API.Role.GuildName.Length == 0);
        mBtnApply.Owner.SetActive(!mAllianceInfo.HasPlayerAskedToJoin);
        mBtnApply.LooksDisabled = !mAllianceInfo.CanJoin;
        mBtnCancelApply.Owner.SetActive(mAllianceInfo.HasPlayerAskedToJoin);
    }

    /// <summary>
    /// Shows the relation between this alliance and the player's own, and the buttons with which diplomats change it.
    /// </summary>
    void ShowRelation()
    {
        var isMember = API.Role.GuildName.Length > 0;
        var isOwn = API.Role.GuildName == mAllianceInfo.Name;
        var hasOffered = mAllianceInfo.HasOwnAllianceOffered;
        var isDiplomat = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP);
        // While the player's alliance waits for an answer to its offer, the window shows only the offer.
        var relation = hasOffered ? eGuideRelation.GUILD_RELATION_NULL : mAllianceInfo.Relation;
        var isRelated = relation != eGuideRelation.GUILD_RELATION_NULL;
        mInRelation.SetActive(isMember && !isOwn);
        mNonRelation.SetActive(isMember && !isOwn && isDiplomat && !isRelated && !hasOffered);
        mToAffiliated.Meaning = Protection;
        mProtection.text = AllianceTexts.GetRelationName(Protection);
        mBtnEnd.Owner.SetActive(isDiplomat && isRelated);
        mBtnEnd.LooksDisabled = IsAtWar;
        mBtnWithdraw.Owner.SetActive(isDiplomat && hasOffered);
        WarCountdown.Show(mPeace, mAllianceInfo.WarEnds, onEnd: ShowRelation);
        mRelation.text = GetRelationText(relation, isDiplomat);
        mRelation.Color = API.Tools.ColorHx16toRGB(API.Text.GetUIString("AllianceRalationColor" + (int)relation));
    }

    /// <summary>Returns a text about the relation between the two alliances, or about an offer of one.</summary>
    string GetRelationText(eGuideRelation relation, bool isDiplomat)
    {
        if (mAllianceInfo.HasOwnAllianceOffered)
            return API.Text.GetUIString("AllianceDiplomacy030"); // "Awaiting an answer"
        if (relation != eGuideRelation.GUILD_RELATION_NULL)
            return AllianceTexts.GetRelationName(relation);
        if (isDiplomat && mAllianceInfo.Offered != eGuideRelation.GUILD_RELATION_NULL)
            return API.Text.GetUIString("UIAlliance_TheyOffer", AllianceTexts.GetRelationName(mAllianceInfo.Offered));
        return API.Text.GetUIString("AllianceDiplomacy033"); // "No ties"
    }
}
