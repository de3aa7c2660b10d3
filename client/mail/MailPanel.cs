using static Common.SYETEM_MAIL_TYPE;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the mails on the left, in four tabs, and the open mail or private conversation on the right.
/// </summary>
[Layout("MailPanel")]
public sealed partial class MailPanel : IPanel
{
    /// <summary>Raised by a row of the list with its mail or conversation.</summary>
    public const int OPEN_Mail_INFO = 1001;

    /// <summary>Raised with the <see cref="SYETEM_MAIL_TYPE"/> of the tab that was clicked.</summary>
    public const int OPEN_MAILTYPE = 1002;

    /// <summary>Raised with an unread mail when it is shown.</summary>
    public const int QUERY_MAILDATA = 1003;

    /// <summary>Raised with the mail that the player deletes.</summary>
    public const int DELETE_MAIL = 1004;

    /// <summary>Raised with the mail whose gifts the player takes.</summary>
    public const int RECEIVE_MAIL = 1005;

    /// <summary>Raised with the mail that the player answers.</summary>
    public const int ReplyToMail = 1009;

    /// <summary>Raised when the player takes the gifts of all mails.</summary>
    public const int RECEIVE_ALLMAIL = 1006;

    /// <summary>Raised when the player deletes all mails that are read and hold no more gifts.</summary>
    public const int DELETE_ALLMAIL = 1007;

    /// <summary>Raised when the player wants to write a mail.</summary>
    public const int OPEN_WRITEMAIL = 1008;

    /// <summary>Raised with the other player's name and id, and the text of a private message.</summary>
    public const int SEND_SECRETMSG = 1010;

    /// <summary>Raised with the message of a conversation whose sender was clicked.</summary>
    public const int ONCLICKITEM = 1011;

    /// <summary>Raised when the player clicks the coordinates of a tile in a text. Values: x and y.</summary>
    public const int ONCLICKPOS = 1012;

    /// <summary>Raised with the id of the other player whose conversation is deleted.</summary>
    public const int DELETE_PLAYER_MAIL = 1014;

    [Child("Frame/BtnClose")]
    CButton mBtnClose = null!;

    [Child("TabGroup")]
    CToggleGroup mTabs = null!;

    [Child("TabGroup/TabButtonSystem/redpoint")]
    SceneObject mRedSystem = null!;

    [Child("TabGroup/TabButtonLeague/redpoint")]
    SceneObject mRedLeague = null!;

    [Child("TabGroup/TabButtonLeague/Text")]
    CText mLeague = null!;

    [Child("TabGroup/TabButtonGroup/redpoint")]
    SceneObject mRedGroup = null!;

    [Child("TabGroup/TabButtonPlayer/redpoint")]
    SceneObject mRedPlayer = null!;

    [Child("TextMailCount")]
    CText mCount = null!;

    [Child("MailScroll")]
    LoopVerticalScrollRect mMailScroll = null!;

    [Child("None")]
    CText mNone = null!;

    [Child("BtnWriteMail")]
    CButton mBtnWriteMail = null!;

    [Child("BtnPeople")]
    CButton mBtnPeople = null!;

    [Child("BtnAllHor")]
    SceneObject mBtnAllHor = null!;

    [Child("BtnAllHor/BtnAllReceive")]
    CButton mBtnAllReceive = null!;

    [Child("BtnAllHor/BtnAllDelete")]
    CButton mBtnAllDelete = null!;

    [Child("Content")]
    SceneObject mContent = null!;

    [Child("Content/imgMailTitle")]
    CImage mSeal = null!;

    [Child("Content/TextTitle")]
    CText mTitle = null!;

    [Child("Content/TextSendName")]
    CText mSender = null!;

    [Child("Content/TextSendTime")]
    CText mTime = null!;

    [Child("Content/ContentScroll/Content/TextContent")]
    ImageText mText = null!;

    [Child("Content/ContentScroll")]
    ScrollView mLetter = null!;

    [Child("Content/More")]
    SceneObject mMore = null!;

    [Child("Content/Translation")]
    CButton mTranslation = null!;

    [Child("Content/Translation/TranslationText")]
    CText mTranslationText = null!;

    [Child("Content/Attach")]
    SceneObject mAttach = null!;

    [Child("Content/Attach/ItemScroll")]
    LoopHorizontalScrollRect mItems = null!;

    [Child("Content/Attach/BtnReceive")]
    CButton mBtnReceive = null!;

    [Child("Content/Attach/BtnReceive/Text")]
    CText mReceiveText = null!;

    [Child("Content/BtnReply")]
    CButton mBtnReply = null!;

    [Child("Content/BtnDelete")]
    CButton mBtnDelete = null!;

    // Below this scroll position, the player is at the end of a mail. The end itself is 0.
    const float EndPosition = 0.02f;

    const int DefaultFontSize = 20;
    const int MinFontSize = 16;

    MailData? mCurMailData;
    bool isSelectingTab;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mTabs.OnNotifyToggleOnEvent.Add(tab =>
        {
            if (!isSelectingTab)
                Raise(OPEN_MAILTYPE, tab.ToggleIndex);
        });
        mMailScroll.SetCellClass<MailCell>();
        mMailScroll.On<object>(OPEN_Mail_INFO, Open);
        mBtnAllReceive.Clicked.Add(() =>
            SingleRequest.Send(
                mBtnAllReceive.Owner,
                static () => API.DataService.Running<MailDataService>()?.MailData.Count(static mail => mail.HoldsGifts),
                () => Raise(RECEIVE_ALLMAIL)
            )
        );
        mBtnAllDelete.Clicked.Add(() => Raise(DELETE_ALLMAIL));
        mBtnWriteMail.Clicked.Add(() => Raise(OPEN_WRITEMAIL));
        mBtnPeople.Clicked.Add(static () => API.UIService.Open<FriendsPanelService>());
        StartOpenMail();
        StartConversations();
    }

    void StartOpenMail()
    {
        mItems.SetCellClass<AwardItemCell>();
        mLetter.Changed.Add(place =>
            mMore.SetActive(place.Y > EndPosition && mText.PreferredHeight > ((CanvasRect)mLetter.Transform).Size.Y)
        );
        mText.onHrefClick.Add(
            (link, _) =>
            {
                if (link.Split(',') is [var x, var y])
                    Raise(ONCLICKPOS, Tolerant.Int(x), Tolerant.Int(y));
            }
        );
        mTranslation.Clicked.Add(() =>
            TranslationDataManager.OnTranslationStateChange(
                TranslationKey,
                mCurMailData!.strProcessMailContent,
                roomID: 0
            )
        );
        Subscriptions.Listen(EventDefine.Translation_Change, _ => ShowText());
        mBtnReceive.Clicked.Add(() =>
        {
            if (mCurMailData is { } mail)
                SingleRequest.Send(mBtnReceive.Owner, () => mail.HoldsGifts, () => RaiseWith(RECEIVE_MAIL, mail));
        });
        mBtnDelete.Clicked.Add(() => RaiseWith(DELETE_MAIL, mCurMailData));
        mBtnReply.Clicked.Add(() => RaiseWith(ReplyToMail, mCurMailData));
    }

    public override void OnHide()
    {
        KeepDraft();
        base.OnHide();
    }

    public override void OnDestroy()
    {
        DestroyConversations();
        base.OnDestroy();
    }

    void RaiseWith(int button, MailData? mail)
    {
        if (mail is not null)
            Raise(button, mail);
    }

    // ---------- tabs and list

    public void SetHightButton(SYETEM_MAIL_TYPE type)
    {
        // Use the alliance's current title, because it changes when the alliance becomes a nation.
        mLeague.text = AllianceTexts.OwnTitle;
        isSelectingTab = true;
        mTabs.SelectedIndex((int)type);
        isSelectingTab = false;
    }

    public void SetRedPoint(SYETEM_MAIL_TYPE type, bool isShown) =>
        (
            type switch
            {
                MAIL_TYPE_GUILD => mRedLeague,
                MAIL_TYPE_GUILD_GROUP => mRedGroup,
                MAIL_TYPE_PLAYER => mRedPlayer,
                _ => mRedSystem,
            }
        ).SetActive(isShown);

    public void SetMailCount(int capacity, int count) => mCount.text = $"{count}/{capacity}";

    /// <summary>Shows another tab, and opens the mail at this position.</summary>
    public void ShowMailAll(List<MailData> mails, int position)
    {
        mCurMailData = null;
        Fill(mails);
        mMailScroll.GoTo(0);
        // The last cell may be visible only in part, so scroll to its mail as well.
        if (position >= mMailScroll.itemTypeEnd - 1)
            mMailScroll.GoTo(position);
        Open(mails.ElementAtOrDefault(position));
    }

    /// <summary>
    /// Updates the current tab. The open mail stays open. If it is gone, the one that has taken its place opens.
    /// </summary>
    public void UpdateMailList(List<MailData> mails)
    {
        var position = Math.Min(mCurMailData?.nIndex ?? 0, mails.Count - 1);
        var openMail = mails.Find(mail => mail.strSerialNo == mCurMailData?.strSerialNo);
        var wasEmpty = mMailScroll.totalCount == 0;
        mMailScroll.SelectedIndex = openMail?.nIndex ?? -1;
        Fill(mails);
        if (wasEmpty)
            mMailScroll.GoTo(mMailScroll.SelectedIndex);
        else
            mMailScroll.RefreshKeepingPlace();
        // If there are no mails, only hide the open one. After a reconnect the mails arrive a moment later, and the
        // player can then read on.
        if (mails.Count == 0)
            mContent.SetActive(false);
        else if (openMail is null)
            Open(mails[position]);
        else
            ShowMailData(openMail);
    }

    void Fill(List<MailData> mails)
    {
        mNone.Owner.SetActive(mails.Count == 0);
        mNone.text = API.Text.GetUIString("UIMail_None");
        mMailScroll.SetObjectsToFill(mails);
        mBtnAllHor.SetActive(mails.Count > 0);
        mBtnAllReceive.Interactable = mails.Exists(static mail => mail.HoldsGifts);
        mBtnAllDelete.Interactable = mails.Exists(static mail => mail.IsDone);
    }

    /// <summary>Opens a row of the list.</summary>
    /// <param name="entry">A <see cref="MailData"/>, a <see cref="FriendChatData"/>, or null to open nothing.</param>
    void Open(object? entry)
    {
        mMailScroll.SelectedIndex = entry switch
        {
            MailData mail => mail.nIndex,
            FriendChatData conversation => conversation.index,
            _ => -1,
        };
        mMailScroll.RefreshCells();
        if (entry is FriendChatData chosen)
            ShowChatInfo(chosen);
        else
            ShowMailData(entry as MailData);
    }

    // ---------- open mail

    string TranslationKey => API.UITools.GetTranslationKey(mCurMailData?.strMailContent);

    void ShowMailData(MailData? mail)
    {
        var isAnotherMail = mail?.strSerialNo != mCurMailData?.strSerialNo;
        mCurMailData = mail;
        mConversationPage.SetActive(false);
        mContent.SetActive(mail is not null);
        if (mail is null)
            return;
        if (isAnotherMail && !mail.bReadFlag)
            RaiseWith(QUERY_MAILDATA, mail);
        if (isAnotherMail)
            mLetter.NormalizedPosition = ScrollView.UpperLeft;
        mSeal.ChangeSprite(MailCell.SealOf(mail.eMailType));
        mTitle.text = API.Text.GetUIString(mail.strMailTitle);
        mSender.text = mail.Sender;
        mTime.text = Wording.Date(mail.lPostTime);
        mBtnReply.Owner.SetActive(mail.FromPlayer && mail.strSendName != API.Role.Name);
        // Show the button as unavailable while the mail contains gifts, so that the player doesn't lose them by
        // mistake.
        mBtnDelete.LooksDisabled = mail.HoldsGifts;
        // The next mail takes the place of a deleted one. Setting Meaning keeps a double-click from deleting both.
        mBtnDelete.Meaning = mail.strSerialNo;
        mTranslation.Owner.SetActive(
            mail.eMailType is MAIL_TYPE_GUILD or MAIL_TYPE_GUILD_GROUP && TranslationDataManager.IsOffered
        );
        ShowText();
        mAttach.SetActive(mail.strItem.Length > 0);
        if (mail.strItem.Length == 0)
            return;
        if (isAnotherMail)
            mItems.Fill(API.ChatDataTool.ParseMailAttachInfo(mail.strItem));
        mBtnReceive.Interactable = mail.HoldsGifts;
        // "Take" / "Taken"
        mReceiveText.text = API.Text.GetUIString(mail.HoldsGifts ? "MailPanel8" : "MailPanel22");
    }

    void ShowText()
    {
        if (mCurMailData is not { } mail)
            return;
        var state = TranslationDataManager.GetTranslateState(TranslationKey);
        mTranslationText.text = TranslationDataManager.GetStateContent(state);
        mText.text = Wording.OnPaper(
            TranslationDataManager.GetShownTranslation(TranslationKey) ?? mail.strProcessMailContent
        );
        // Use a smaller font if the whole text then fits, so that the player doesn't miss the last lines.
        var window = ((CanvasRect)mLetter.Transform).Size;
        for (var fontSize = DefaultFontSize; fontSize >= MinFontSize; fontSize--)
        {
            mText.fontSize = fontSize;
            if (mText.GetPreferredHeightByRectSize(window with { Y = 0 }) <= window.Y)
                return;
        }
        mText.fontSize = DefaultFontSize;
    }
}
