using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.UI;

/// <summary>The data of another alliance, with buttons to join it or to change the relation to it.</summary>
[Layout("OtherAlliancePanel")]
public sealed class OtherAlliancePanel : IPanel, IFollowsRights
{
    const int Nation = 2;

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

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        notice = new(mNotice, mBtnTranslation, mTextTranslation, Subscriptions);
        mLeader.Clicked.Add(() =>
            API.UIService.Open<RoleInfoPanelService>(
                VarStores.Of((int)RoleInfoPanelService.SourceType.FromRank, mAllianceInfo.LeaderName)
            )
        );
        mBtnApply.Clicked.Add(() =>
            JoinAllianceLoopScrollItem.ApplyTo(
                mAllianceInfo.Name,
                mAllianceInfo.PlayerApplyLv,
                mAllianceInfo.AncientCountry,
                IsFull
            )
        );
        mBtnCancelApply.Clicked.Add(() =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, new WideText(mAllianceInfo.Name))
        );
        mBtnEnd.Clicked.Add(() =>
        {
            if (IsAtWar)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAlliance_AtWar"));
            else
                Spending.Ask(
                    API.Text.GetUIString(
                        mAllianceInfo.Relation == (int)RelationType.GUILD_RELATION_ENEMY
                            ? "UIAlliance_EndEnmity"
                            : "UIAlliance_EndBond",
                        mAllianceInfo.Name
                    ),
                    () => mAllianceInfo.Relation,
                    () =>
                        Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, new WideText(mAllianceInfo.Name))
                );
        });
        mBtnWithdraw.Clicked.Add(() =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, new WideText(mAllianceInfo.Name))
        );
        Offer(mToFriend, static () => RelationType.GUILD_RELATION_FRIEND, "AllianceDiplomacy018");
        Offer(mToEnemy, static () => RelationType.GUILD_RELATION_ENEMY, "AllianceDiplomacy021");
        Offer(mToAffiliated, () => Protection, "AllianceDiplomacy020");
    }

    /// <summary>
    /// The kind of protection to offer: either the player's alliance protects the other one, or it accepts the other's
    /// protection.
    /// </summary>
    RelationType Protection =>
        mAllianceInfo.Offered == (int)RelationType.GUILD_RELATION_GET_AFFILIATE
            ? RelationType.GUILD_RELATION_GET_AFFILIATE
            : RelationType.GUILD_RELATION_AFFILIATED;

    void Offer(CButton button, Func<RelationType> kind, string question) =>
        button.Clicked.Add(() =>
        {
            var type = kind();
            var peaceful = type != RelationType.GUILD_RELATION_ENEMY;
            // The other alliance has already offered the same relation, so this accepts it.
            if ((int)type == mAllianceInfo.Offered)
                Helper.Net.Send(
                    AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP,
                    new WideText(mAllianceInfo.Name),
                    (int)type
                );
            else if (peaceful && mAllianceInfo.CloseDiplomacy == 1)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAllianceSetting02", mAllianceInfo.Name));
            else
                Spending.Ask(
                    API.Text.GetUIString(question)
                        + "\n"
                        + API.Text.GetUIString(peaceful ? "AllianceDiplomacy019" : "AllianceDiplomacy022"),
                    () => (mAllianceInfo.Relation, mAllianceInfo.Apply, mAllianceInfo.Offered),
                    () =>
                        Helper.Net.Send(
                            AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                            new WideText(mAllianceInfo.Name),
                            (int)type
                        )
                );
        });

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(0) is OtherAlliancePanelService.AllianceInfo info)
            Show(info);
        else
            Close();
    }

    public void Show(OtherAlliancePanelService.AllianceInfo info)
    {
        mAllianceInfo = info;
        var hub = API.DataService.Running<AllianceService>();
        mName.text = info.ShortName.Length > 0 ? $"[{info.ShortName}] {info.Name}" : info.Name;
        (mLeaderName.text, mLevel.text, mMemberCount.text, mCityCount.text, mRegion.text) = (
            info.LeaderName,
            info.Level.ToString(),
            $"{info.MemberCount}/{info.MemberCountMax}",
            info.CityCount.ToString(),
            info.regionName
        );
        mCivilTitle.text = API.Text.GetUIString("UIAlliance047");
        mCivil.text = hub?.GetGuildName(info.GuildState) ?? "";
        mColor.SetActive(info.GuildState >= Nation && info.ColorId >= 0);
        if (info.ColorId >= 0 && hub is not null)
            mColorImage.Color = hub.GetAllianceClrByID(info.ColorId);
        mCountry.SetActive(info.AncientCountry > 0);
        mCountryName.text = API.Text.GetUIString("AncientCountry_" + info.AncientCountry);
        notice.Show(info.Notice);
        ShowRelation();
    }

    bool IsFull => mAllianceInfo.MemberCount >= mAllianceInfo.MemberCountMax;

    public void ShowRights() => ShowRelation();

    /// <summary>Whether the two alliances are at war. They can't end their enmity during it.</summary>
    bool IsAtWar => mAllianceInfo.Peace > GameTime.GetServerTimestamp;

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
            Countdown.Start(mPeace, mAllianceInfo.Peace, ShowRelation, left =>
                mPeace.text = API.Text.GetUIString("UI_DeclareTime", Countdown.Write(left))
            );
        mRelation.text =
            isRequested ? API.Text.GetUIString("AllianceDiplomacy030")
            : isRelated ? GetRelationName(mAllianceInfo.Relation)
            : isDiplomat && mAllianceInfo.Offered > 0
                ? API.Text.GetUIString("UIAlliance_TheyOffer", GetRelationName(mAllianceInfo.Offered))
            : API.Text.GetUIString("AllianceDiplomacy033");
        mRelation.Color = API.Tools.ColorHx16toRGB(
            API.Text.GetUIString("AllianceRalationColor" + (isRelated ? mAllianceInfo.Relation : 0))
        );

        static string GetRelationName(int relation) =>
            API.DataService.Running<AllianceService>()?.GetGuildRelation(relation) ?? "";
    }
}
