namespace Ordovan.GameLogic.UI;

/// <summary>A player to whom a private message can be written.</summary>
public sealed record Addressee(string strName, string strPlayerUID, int nIcon);

/// <summary>Several players to whom one mail can be written: the alliance, or a group of it.</summary>
public sealed record MailChannelCellData(string strTypeName, ChatTypeData chatTypeData)
{
    /// <summary>The name as it is shown in the field for the recipients.</summary>
    public string Label => $"[{strTypeName}]";
}

// The list of possible recipients: channels, friends and contacts.
public sealed partial class WriteMailPanel
{
    [Child("Ressee")]
    SceneObject mRessee = null!;

    [Child("Ressee/Veil")]
    CButton mVeil = null!;

    [Child("Ressee/BtnClose")]
    CButton mCloseRessee = null!;

    [Child("Ressee/Tabs")]
    CToggleGroup mTabs = null!;

    [Child("Ressee/Players")]
    LoopVerticalScrollRect mPlayers = null!;

    [Child("Ressee/Channels")]
    LoopVerticalScrollRect mChannels = null!;

    [Child("Ressee/None")]
    CText mNobody = null!;

    void StartAddressees()
    {
        mVeil.Clicked.Add(OnCloseRessee);
        mCloseRessee.Clicked.Add(OnCloseRessee);
        mTabs.OnNotifyToggleOnEvent.Add(tab => ShowTab((eChooseType)tab.ToggleIndex));
        mPlayers.SetCellClass<AddresseeCell>();
        mPlayers.On<Addressee>(AddresseeCell.CLICKCHOOSEFRIEND, player =>
            SetRecipient(player.strName, eChooseType.Friend, null)
        );
        mChannels.SetCellClass<MailChannelCellItem>();
        mChannels.On<MailChannelCellData>(MailChannelCellItem.ITEM_CLICK, channel =>
            SetRecipient(channel.Label, eChooseType.Alliance, channel)
        );
    }

    void SetRecipientType(eChooseType type, MailChannelCellData? channel = null) =>
        (mEChooseType, mCurMailChannelCellData) = (type, channel);

    void SetRecipient(string name, eChooseType type, MailChannelCellData? channel)
    {
        SetRecipientType(type, channel);
        mRecipients.Interactable = true;
        mRecipients.Text = name;
        OnCloseRessee();
    }

    void OnCloseRessee() => mRessee.SetActive(false);

    /// <summary>Opens the list with the first tab that contains somebody.</summary>
    void OnOpenRessee()
    {
        mRessee.SetActive(true);
        var firstTab =
            ListChannels().Count > 0 ? eChooseType.Alliance
            : API.DataService.Running<FriendsDataService>()?.FriendsData.Count > 0 ? eChooseType.Friend
            : eChooseType.Contacter;
        mTabs.SelectedIndex((int)firstTab);
        ShowTab(firstTab);
    }

    void ShowTab(eChooseType tab)
    {
        mPlayers.Owner.SetActive(tab != eChooseType.Alliance);
        mChannels.Owner.SetActive(tab == eChooseType.Alliance);
        if (tab == eChooseType.Alliance)
            ShowChannelList();
        else
            Raise(tab == eChooseType.Friend ? QUERYALLFRIEND : QUERYALLCONTACT);
    }

    void ShowChannelList()
    {
        var channels = ListChannels();
        ShowEmptyText(channels.Count, "UIMail_NoChannel");
        mChannels.Fill(channels);
    }

    public void ShowPlayerList(List<Addressee> players)
    {
        ShowEmptyText(players.Count, "UIMail_NoPeople");
        mPlayers.Fill(players);
    }

    void ShowEmptyText(int count, string reasonKey)
    {
        mNobody.Owner.SetActive(count == 0);
        mNobody.text = API.Text.GetUIString(reasonKey);
    }

    /// <summary>Returns the channels to which the player has the right to write.</summary>
    static List<MailChannelCellData> ListChannels()
    {
        var channels = new List<MailChannelCellData>();
        if (API.Role.GuildName.Length == 0)
            return channels;
        if (API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_CHANGE_SEND_MAIL))
            channels.Add(new(API.Text.GetUIString("UI_MailToAlliance"), ChatTypeData.CHATROOMTYPE_GUILD));
        if (
            API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_CHANGE_SEND_GROUP_MAIL)
            && AllianceService.GetOwnGroup() is var (group, channel)
        )
            channels.Add(new(API.Text.GetUIString("UI_MailToGroup", group), channel));
        return channels;
    }
}

/// <summary>A player in the list of possible recipients.</summary>
[Layout("AddresseeCell")]
public sealed class AddresseeCell : ScrollCellBase
{
    /// <summary>Raised with the <see cref="Addressee"/> that was clicked.</summary>
    public const int CLICKCHOOSEFRIEND = 1004;

    [Child("Btn")]
    CButton mBtn = null!;

    [Child("Head")]
    CImage mHead = null!;

    [Child("Name")]
    CText mName = null!;

    public override void Init()
    {
        base.Init();
        mBtn.Clicked.Add(() => Raise(CLICKCHOOSEFRIEND, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not Addressee player)
            return;
        mName.text = player.strName;
        API.UITools.SetPortrait(mHead, player.nIcon);
    }
}

/// <summary>A group of players in the list of possible recipients.</summary>
[Layout("MailChannelCellItem")]
public sealed class MailChannelCellItem : ScrollCellBase
{
    /// <summary>Raised with the data of the group that was clicked.</summary>
    public const int ITEM_CLICK = 2001;

    [Child("Button")]
    CButton mBtn = null!;

    [Child("Button/Text")]
    CText mLabel = null!;

    public override void Init()
    {
        base.Init();
        mBtn.Clicked.Add(() => Raise(ITEM_CLICK, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is MailChannelCellData channel)
            mLabel.text = channel.strTypeName;
    }
}
