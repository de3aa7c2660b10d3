namespace Ordovan.GameLogic.UI;

/// <summary>Friends, contacts and blocked players, with a tab for each. Friend requests are on the first tab.</summary>
[Layout("FriendsPanel")]
public sealed class FriendsPanel : IPanel
{
    public const int TabFriend = 1;
    public const int TabContact = 2;
    public const int TabBlack = 3;

    /// <summary>Raised when the player sends a friend request, with the other player's name and the greeting.</summary>
    public const int AddFriend = 1001;

    /// <summary>
    /// A cheat code for testers, who enter it instead of a name if they have no console. Until the game is closed, most
    /// armies then set out without a confirmation.
    /// </summary>
    const string CheatForFastMarches = "SILVERHARBOUR";

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Frame/Close")]
    CButton mClose = null!;

    [Child("Frame/Tabs")]
    CToggleGroup mTabs = null!;

    [Child("Frame/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("Frame/Requests")]
    LoopVerticalScrollRect mRequests = null!;

    [Child("Frame/None")]
    CText mNone = null!;

    [Child("Frame/Friends")]
    SceneObject mFriendButtons = null!;

    [Child("Frame/Friends/BtnApply")]
    CButton mBtnApply = null!;

    [Child("Frame/Friends/BtnApply/Text")]
    CText mApplyText = null!;

    [Child("Frame/Friends/BtnApply/New")]
    SceneObject mNew = null!;

    [Child("Frame/Friends/BtnAdd")]
    CButton mBtnAdd = null!;

    [Child("Frame/Friends/BtnAdd/Text")]
    CText mAddText = null!;

    [Child("Frame/Add")]
    SceneObject mAddForm = null!;

    [Child("Frame/Add/Name")]
    InputField mName = null!;

    [Child("Frame/Add/Additional")]
    CInputField mAdditional = null!;

    [Child("Frame/Add/BtnSend")]
    CButton mBtnSend = null!;

    /// <summary>The views below the tabs. Only the first tab has more than the list of people.</summary>
    enum View
    {
        /// <summary>The list of people on the selected tab.</summary>
        People,
        Requests,

        /// <summary>The form for a friend request.</summary>
        AddForm,
    }

    View view;
    int mTabState = TabFriend;

    /// <summary>The greeting of the last friend request. It stays in the form, but doesn't count as unsaved.</summary>
    string sentGreeting = "";

    static FriendsDataService? People => API.DataService.Running<FriendsDataService>();

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mTabs.OnNotifyToggleOnEvent.Add(tab => TabState = tab.ToggleIndex);
        mBtnApply.Clicked.Add(() => ShowView(view == View.Requests ? View.People : View.Requests));
        mBtnAdd.Clicked.Add(() => ShowView(view == View.AddForm ? View.People : View.AddForm));
        mBtnSend.Clicked.Add(Send);
        mAdditional.MaxWidth = ChatText.LongestGreeting;
        mName.Changed.Add(_ => ShowWhetherComplete());
        mAdditional.Changed.Add(_ => ShowWhetherComplete());
        ShowWhetherComplete();
        mRequests.SetCellClass<FriendApplyCell>();
        Forward(mRequests, FriendApplyCell.Confirm);
        Forward(mRequests, FriendApplyCell.Refuse);
        Forward(mScroll, FriendsItemCell.EndFriendship);
        Forward(mScroll, ContactItemCell.RemoveContact);
        Forward(mScroll, BlackListItemCell.Unblock);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<FriendsPanelService.Arguments>() is { } arguments)
            ShowAddGUI(arguments.NewFriend, "");
        else
            ShowView(View.People);
    }

    public int TabState
    {
        get => mTabState;
        set
        {
            if (value == mTabState)
                return;
            mTabState = value;
            ShowView(View.People);
        }
    }

    /// <summary>Shows the form for a friend request with this name and greeting.</summary>
    public void ShowAddGUI(string playerName, string additional)
    {
        ShowView(View.AddForm);
        mName.Text = playerName;
        mAdditional.Text = additional;
    }

    public override bool HasUnsaved =>
        view == View.AddForm && mAdditional.Text.Trim() is { Length: > 0 } greeting && greeting != sentGreeting;

    void ShowView(View newView)
    {
        view = newView;
        mFriendButtons.SetActive(mTabState == TabFriend);
        mAddForm.SetActive(view == View.AddForm);
        if (view == View.AddForm)
            mName.Focus();
        mScroll.Owner.SetActive(view == View.People);
        mRequests.Owner.SetActive(view == View.Requests);
        // Each of these buttons opens a view. While that view is shown, its button leads back to the friends, and its
        // text says so.
        mApplyText.text = API.Text.GetUIString(view == View.Requests ? "UI_Friends_01" : "UI_Friends_05");
        // Hide the mark for new requests while the player is reading them.
        mNew.SetActive(view != View.Requests);
        // "Friends" / "Add"
        mAddText.text = API.Text.GetUIString(view == View.AddForm ? "UI_Friends_01" : "UI_Friends_04");
        Refresh();
    }

    /// <summary>Fills the list that is shown with the current data.</summary>
    public void Refresh()
    {
        var requests = People?.ApplyFriendsData ?? [];
        // Return to the friends when the last request has been answered.
        if (view == View.Requests && requests.Count == 0 && mRequests.totalCount > 0)
        {
            // Otherwise the player would also be sent back when they open the empty list later.
            mRequests.ClearCells();
            ShowView(View.People);
        }
        else if (view == View.Requests)
            FillList(mRequests, requests, "UI_Friends_NoRequests");
        else if (mTabState == TabContact)
            FillPeople<ContactItemCell>(People?.ContactsData, "UI_Friends_NoContacts");
        else if (mTabState == TabBlack)
            FillPeople<BlackListItemCell>(People?.BlackListData, "UI_Friends_NoBlack");
        else
            FillPeople<FriendsItemCell>(People?.FriendsData, "UI_Friends_None");
    }

    /// <summary>Fills the list of the selected tab.</summary>
    /// <param name="emptyText">The text key to show if there is nobody in the list.</param>
    void FillPeople<TCell>(System.Collections.ICollection? people, string emptyText)
        where TCell : SlidingPersonCell
    {
        if (mScroll.ScrollCellClass != typeof(TCell))
            mScroll.ClearCells(true);
        mScroll.SetCellClass<TCell>();
        FillList(mScroll, people, emptyText);
    }

    void FillList(LoopVerticalScrollRect scroll, System.Collections.ICollection? people, string emptyText)
    {
        scroll.Fill(people?.Cast<object>().ToList() ?? []);
        mNone.Owner.SetActive(people is null or { Count: 0 } && view != View.AddForm);
        mNone.text = API.Text.GetUIString(emptyText);
    }

    /// <summary>Makes the button look disabled until the friend request has a name and a greeting.</summary>
    void ShowWhetherComplete() =>
        mBtnSend.LooksDisabled = string.IsNullOrWhiteSpace(mName.Text) || string.IsNullOrWhiteSpace(mAdditional.Text);

    /// <summary>Sends the friend request, which needs a name and a greeting without filtered words.</summary>
    void Send()
    {
        var name = mName.Text.Trim();
        var greeting = mAdditional.Text.Trim();
        if (name == CheatForFastMarches)
            API.Setting.QuickAttack = true;
        else if (API.mFilterManager.IsContainFilterWords(name))
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_Friends_16")); // "No player has this name."
        else if (API.mFilterManager.IsContainFilterWords(greeting))
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_Friends_15")); // "Write a greeting first, without…"
        else
        {
            sentGreeting = greeting;
            Raise(AddFriend, name, greeting);
        }
    }
}
