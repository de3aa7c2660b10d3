namespace Ordovan.GameLogic.UI;

/// <summary>A person in one of the lists. A click on the portrait opens their card.</summary>
public abstract class PersonCell : ScrollCellBase
{
    [Child("Item/Head")]
    CButton mHead = null!;

    [Child("Item/Head/Icon")]
    CImage mHeadIcon = null!;

    [Child("Item/Name")]
    CText mName = null!;

    [Child("Item/Alliance")]
    CText mAlliance = null!;

    protected string PlayerName { get; private set; } = "";

    public override void Init()
    {
        base.Init();
        mHead.Clicked.Add(ShowCard);
    }

    protected virtual void ShowCard() =>
        API.UIService.Open<RoleInfoPanelService>(
            new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromFriend, PlayerName)
        );

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PersonData person)
            return;
        PlayerName = person.playerName;
        mName.text = person.playerName;
        mAlliance.text = person.allianName;
        API.UITools.SetPortrait(mHeadIcon, person.headID);
    }
}

/// <summary>A row that can be pulled aside. Below it is the button that removes the person from the list.</summary>
public abstract class SlidingPersonCell : PersonCell
{
    [Child("BtnDelete")]
    CButton mDelete = null!;

    [Child("Item")]
    FriendsItemBase mItem = null!;

    [Child("Item")]
    CButton mRow = null!;

    [Child("Item/BtnMore")]
    CButton mMore = null!;

    /// <summary>The event for the button that removes the person from the list. Value: the person's name.</summary>
    protected abstract int DeleteEvent { get; }

    /// <summary>Lets the player write to the person. If the server has no mails, opens their card instead.</summary>
    protected virtual void OnRowClick()
    {
        if (MailPanelService.IsOpen)
            WriteMailPanelService.WriteTo(PlayerName);
        else
            ShowCard();
    }

    public override void Init()
    {
        base.Init();
        mDelete.Clicked.Add(() => Raise(DeleteEvent, PlayerName));
        mRow.Clicked.Add(OnRowClick);
        mMore.Clicked.Add(() => mItem.Slide(!mItem.IsOpen));
    }

    public override void SetData(object? value)
    {
        // Close the row only if it now shows another person. An update of the same person must not hide the button that
        // the player has just uncovered.
        if ((m_data as PersonData)?.uID != (value as PersonData)?.uID)
            mItem.CloseImmediately();
        base.SetData(value);
    }
}

/// <summary>A friend.</summary>
[Layout("FriendsItemCell")]
public sealed class FriendsItemCell : SlidingPersonCell
{
    public const int EndFriendship = 2001;

    protected override int DeleteEvent => EndFriendship;
}

/// <summary>A player in the list of contacts.</summary>
[Layout("FriendsItemCell")]
public sealed class ContactItemCell : SlidingPersonCell
{
    public const int RemoveContact = 2002;

    protected override int DeleteEvent => RemoveContact;
}

/// <summary>A blocked player.</summary>
[Layout("FriendsItemCell")]
public sealed class BlackListItemCell : SlidingPersonCell
{
    public const int Unblock = 2003;

    protected override int DeleteEvent => Unblock;

    protected override void OnRowClick() { }
}

/// <summary>A friend request with its greeting.</summary>
[Layout("FriendApplyCell")]
public sealed class FriendApplyCell : PersonCell
{
    // The value of both events is the name of the other player.
    public const int Confirm = 2004;
    public const int Refuse = 2005;

    [Child("Item/Additional")]
    CText mAdditional = null!;

    [Child("Item/BtnConfirm")]
    CButton mConfirm = null!;

    [Child("Item/BtnRefuse")]
    CButton mRefuse = null!;

    public override void Init()
    {
        base.Init();
        mConfirm.Clicked.Add(() => Raise(Confirm, PlayerName));
        mRefuse.Clicked.Add(() => Raise(Refuse, PlayerName));
    }

    protected override void ShowCard() =>
        API.UIService.Open<RoleInfoPanelService>(
            new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromApply, PlayerName)
            {
                Written = (m_data as FriendsApplyData)?.additional ?? "",
            }
        );

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FriendsApplyData request)
            return;
        // The next request takes the place of an answered one. Setting Meaning keeps a double-click from answering
        // both.
        mConfirm.Meaning = PlayerName;
        mRefuse.Meaning = PlayerName;
        mAdditional.text = PlainText.WithOwnDirection(request.additional);
    }
}
