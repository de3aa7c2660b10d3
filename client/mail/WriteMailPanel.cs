using Ordovan.GameLogic.Chat;

namespace Ordovan.GameLogic.UI;

/// <summary>The window for writing a mail. A text that wasn't sent is there again next time.</summary>
[Layout("WriteMailPanel")]
public sealed partial class WriteMailPanel : IPanel
{
    /// <summary>Where the window was opened. This is its first argument.</summary>
    public enum FromType
    {
        SharePos = 0,
        Role = 1,
        MailPanel = 2,
    }

    public enum eChooseType
    {
        None = -1,
        Alliance = 1,
        Friend = 2,
        Contacter = 3,
    }

    public const int QUERYALLCONTACT = 1001;
    public const int QUERYALLFRIEND = 1002;
    public const int SEND_PERSON_MAIL = 1005;
    public const int SEND_GUILD_MAIL = 1006;

    const int CharacterLimit = 250;

    // Codes that show or hide the log if they are entered as the text of a mail. The support team tells them to players
    // who need help.
    static readonly string[] showLog = ["/quartzmelodyrp", "/prismatedunkel"];
    static readonly string[] hideLog = ["/fjordbeakwinzu", "/quarzbirnwalds"];

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Sheet/BtnClose")]
    CButton mBtnClose = null!;

    [Child("Sheet/Recipients")]
    InputField mRecipients = null!;

    [Child("Sheet/BtnFriend")]
    CButton mBtnFriend = null!;

    [Child("Sheet/Content")]
    CInputField mContent = null!;

    [Child("Sheet/FriendsOnly")]
    CText mFriendsOnly = null!;

    [Child("Sheet/BtnEmoji")]
    CButton mBtnEmoji = null!;

    [Child("EmojiPanel")]
    SceneObject mEmojiObject = null!;

    [Child("Sheet/BtnSend")]
    CButton mBtnSend = null!;

    eChooseType mEChooseType = eChooseType.Friend;
    MailChannelCellData? mCurMailChannelCellData;
    EmojiSubPanel mEmojiPanel = null!;
    string sent = "";

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnSend.Clicked.Add(OnClickBtnSendHandler);
        mBtnFriend.Clicked.Add(OnOpenRessee);
        mContent.MostWidth = CharacterLimit;
        // Save each change at once, because the program or the connection may end before the window is closed.
        mContent.Changed.Add(_ => SaveDraftMail(mContent.Written));
        mEmojiPanel = new(mEmojiObject, big: false);
        mBtnEmoji.Clicked.Add(() => mEmojiPanel.Open(null));
        mEmojiPanel.On<EmojiCellData>(EmojiCell.ONCLICKEMOJI, emoji => mContent.Write(emoji.Written));
        // If the player types a name, the mail is for that player, and not for the channel that was chosen before.
        mRecipients.Changed.Add(name =>
        {
            if (name != mCurMailChannelCellData?.Label)
                Choose(eChooseType.Friend);
        });
        mRecipients.Changed.Add(_ => SaveDraftMail(mContent.Written));
        mRecipients.Changed.Add(_ => ShowFriendsOnly());
        mRecipients.Submitted.Add(() => mContent.Focus());
        StartAddressees();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        OnCloseRessee();
        SetSendEnabled(true);
        LoadDraft();
        if (varStore?.GetCount() > 1)
            Begin((FromType)varStore.GetInt(0), varStore);
        ShowFriendsOnly();
        (mRecipients.Text.Length == 0 ? mRecipients : mContent).Focus();
    }

    void Begin(FromType from, VarStore with)
    {
        if (from == FromType.SharePos)
        {
            var begun = mContent.Written;
            var longer =
                begun.Length == 0 || char.IsWhiteSpace(begun[^1])
                    ? begun + with.GetString(1)
                    : $"{begun} {with.GetString(1)}";
            mContent.Written = longer;
            if (mContent.Written == longer)
                return;
            // Leave the place out if it doesn't fit completely, because a part of it would be useless.
            mContent.Written = begun;
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIMail_NoRoom"));
            return;
        }
        var reply = with.GetObject(1) as MailData;
        mRecipients.Text = reply?.strSendName ?? with.GetWideStr(1);
        mRecipients.Interactable = reply is null;
    }

    // ---------- draft, one for each account

    static string Draft(string what) => API.Role.AccountID + what;

    void LoadDraft()
    {
        var device = Helper.Sdk.Aided;
        // Read everything first, because filling in the fields already saves a new draft.
        var text = device.GetDataFromDevice(Draft("MailDraft"), "");
        var to = device.GetDataFromDevice(Draft("MailRecipients"), "");
        var type = Tolerant.Int(device.GetDataFromDevice(Draft("MailType"), ""));
        mContent.Written = text;
        if (text.Length > 0)
            mRecipients.Text = to;
        // Don't fill in the name of a channel, because it would be taken for that of a player.
        if (type == (int)eChooseType.Alliance)
            mRecipients.Text = "";
    }

    public void SaveDraftMail(string content)
    {
        var device = Helper.Sdk.Aided;
        device.SaveDataToDevice(Draft("MailDraft"), content, false);
        device.SaveDataToDevice(Draft("MailType"), ((int)mEChooseType).ToString(), false);
        device.SaveDataToDevice(Draft("MailRecipients"), mRecipients.Text, true);
    }

    /// <summary>
    /// Deletes the draft if it is the mail that has just arrived. Its window may have been closed before.
    /// </summary>
    public static void Forget(string to, string sent)
    {
        var device = Helper.Sdk.Aided;
        if (
            device.GetDataFromDevice(Draft("MailDraft"), "") == sent
            && device.GetDataFromDevice(Draft("MailRecipients"), "").Trim() == to
        )
            device.SaveDataToDevice(Draft("MailDraft"), "", true);
    }

    // ---------- sending

    /// <summary>
    /// Tells the player at once if they can only write to friends, so that they don't write a whole mail in vain.
    /// </summary>
    public void ShowFriendsOnly()
    {
        var heard =
            mEChooseType == eChooseType.Alliance
            || API.DataService.Running<FriendsDataService>()?.ContainsFriend(mRecipients.Text.Trim()) == true;
        mFriendsOnly.text = API.ChatDataTool.GetRefusalReason(heard) ?? "";
        mBtnSend.LooksDisabled = mFriendsOnly.text.Length > 0;
    }

    public void SetSendEnabled(bool isEnabled) => mBtnSend.Interactable = isEnabled;

    /// <summary>Returns whether this is the text of the mail that is being sent.</summary>
    public bool IsSent(string text) => sent.Length > 0 && text == sent;

    void OnClickBtnSendHandler()
    {
        var to = mRecipients.Text.Trim();
        var text = mContent.Written;
        if (showLog.Contains(text) || hideLog.Contains(text))
            SwitchLog(showLog.Contains(text));
        else if (API.Role.IslandSurviveState == ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER)
            Say("UI_IslandForbidden");
        else if (to.Length == 0)
            Say("MailPanel29");
        else if (string.IsNullOrWhiteSpace(text))
            Say("MailPanel30");
        else if (Typed.Same(to, API.Role.Name))
            Say("MailPanel36");
        else if (mEChooseType == eChooseType.Alliance && mCurMailChannelCellData is { } channel)
            Send(SEND_GUILD_MAIL, (int)channel.chatTypeData, new WideText(text));
        else if (API.ChatDataTool.CanSendMail2PersonByName(to))
            Send(SEND_PERSON_MAIL, new WideText(to), new WideText(text));

        void Send(int how, object whom, WideText what)
        {
            sent = text;
            SetSendEnabled(false);
            Raise(how, whom, what);
        }
    }

    static void Say(string key) => API.CommonUI.ShowSystemText(API.Text.GetUIString(key));

    static void SwitchLog(bool on)
    {
        LogHelper.bShowLog = on;
        if (on)
            API.CommonUI.ShowLogTip();
        else
            API.CommonUI.HideLogTip();
        API.CommonUI.ShowSystemText(API.Text.GetSysString(on ? "EnableLog" : "DisableLog"));
    }
}
