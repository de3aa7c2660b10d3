using System.Globalization;

namespace Ordovan.GameLogic.UI;

/// <summary>A short profile of another player, with buttons for mail, friendship, blocking and more.</summary>
[Layout("RoleInfoPanel")]
public sealed partial class RoleInfoPanel : IPanel
{
    /// <summary>Raised when the player wants to write to the other player.</summary>
    public const int SENDEMAIL = 1001;

    /// <summary>Raised when the player opens the other player's full profile.</summary>
    public const int CLICK_HEAD = 1002;

    /// <summary>
    /// Raised when the player wants to see the other player's city on the map. Values: the coordinates of that city.
    /// </summary>
    public const int CLICK_CORD = 1003;

    /// <summary>Raised when the player wants to report the other player.</summary>
    public const int CLICK_INFORM = 1004;

    /// <summary>
    /// Raised when the player opens the other player's alliance, unless it is their own. Value: the alliance's name.
    /// </summary>
    public const int CLICK_GUILD = 1005;

    /// <summary>Raised when the player opens the other player's alliance, and it is their own.</summary>
    public const int CLICK_OWN_GUILD = 1006;

    /// <summary>
    /// Raised when the player adds or removes the other player as a friend. Value: whether they were friends before.
    /// </summary>
    public const int CLICK_FRIEND = 1007;

    /// <summary>
    /// Raised when the player adds or removes the other player as a contact. Value: whether they were a contact before.
    /// </summary>
    public const int CLICK_CONTACT = 1008;

    /// <summary>
    /// Raised when the player blocks or unblocks the other player. Value: whether they were blocked before.
    /// </summary>
    public const int CLICK_BLACK = 1009;

    const float FrameSize = 170;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Window/Close")]
    CButton mClose = null!;

    [Child("Window/Head")]
    CButton mHead = null!;

    [Child("Window/Head/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("Window/HeadFrame")]
    CImage mHeadFrame = null!;

    [Child("Window/Name")]
    CText mName = null!;

    [Child("Window/Level")]
    CText mLevel = null!;

    [Child("Window/Guild")]
    CButton mGuild = null!;

    [Child("Window/Guild/Text")]
    CText mGuildText = null!;

    [Child("Window/Area")]
    CButton mArea = null!;

    [Child("Window/Area/Text")]
    CText mAreaText = null!;

    [Child("Window/Buttons")]
    SceneObject mButtons = null!;

    [Child("Window/Buttons/Mail")]
    CButton mMail = null!;

    [Child("Window/Buttons/Friend")]
    LateButton mFriend = null!;

    [Child("Window/Buttons/Friend/Text")]
    CText mFriendText = null!;

    [Child("Window/Buttons/Contact")]
    LateButton mContact = null!;

    [Child("Window/Buttons/Contact/Text")]
    CText mContactText = null!;

    [Child("Window/Buttons/Black")]
    LateButton mBlack = null!;

    [Child("Window/Buttons/Black/Text")]
    CText mBlackText = null!;

    [Child("Window/Buttons/Inform")]
    CButton mInform = null!;

    string name = "";
    string guildname = "";

    /// <summary>The other player's office in their alliance, or empty if it isn't known.</summary>
    string guildposition = "";

    int headId;
    int headframe;
    int level;

    // The position of the other player's main city, or 0 if there is none. Until the server has answered, it is the
    // place that the caller knows.
    int MainCityPosx;
    int MainCityPosy;

    // Whether the other player is among the player's friends, contacts or blocked players.
    bool mHadFriendList;
    bool mHadContactList;
    bool mHadBlackList;

    /// <summary>
    /// Whether the server has answered. Before that, the position of the other player's city may be unknown.
    /// </summary>
    bool hasAnswer;

    static FriendsDataService? People => API.DataService.Running<FriendsDataService>();

    /// <summary>Whether both players are in the same alliance, or both in none.</summary>
    bool IsSameGuild => guildname == API.Role.GuildName;

    bool IsCityHidden => Island.IsHidden(MainCityPosx, MainCityPosy);

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mMail.Clicked.Add(() => Raise(SENDEMAIL));
        mInform.Clicked.Add(() => Raise(CLICK_INFORM));
        mHead.Clicked.Add(() => Raise(CLICK_HEAD));
        mArea.Clicked.Add(OnClickArea);
        mGuild.Clicked.Add(OnClickGuild);
        mFriend.Clicked.Add(() => Raise(CLICK_FRIEND, mHadFriendList));
        mContact.Clicked.Add(() => Raise(CLICK_CONTACT, mHadContactList));
        mBlack.Clicked.Add(() => Raise(CLICK_BLACK, mHadBlackList));
    }

    /// <summary>Shows what the caller knows about the player until the server has answered.</summary>
    /// <param name="varStore">The data that the caller knows about the player, as <see
    /// cref="RoleInfoPanelService.Arguments"/>.</param>
    public override void OnShow(VarStore? varStore)
    {
        hasAnswer = false;
        if (varStore?.Get<RoleInfoPanelService.Arguments>() is { } arguments)
            ShowCallerData(arguments);
        base.OnShow(null);
    }

    void ShowCallerData(RoleInfoPanelService.Arguments arguments)
    {
        name = arguments.Name;
        level = arguments.Level;
        MainCityPosx = arguments.X;
        MainCityPosy = arguments.Y;
        guildname = arguments.Alliance;
        guildposition = arguments.Office;
        headId = arguments.Portrait;
        headframe = arguments.Frame;
        mMail.Owner.SetActive(MailPanelService.IsOpen);
        // Players can only be reported for something that they have written.
        mInform.Owner.SetActive(
            arguments.Source is RoleInfoPanelService.SourceType.FromChat or RoleInfoPanelService.SourceType.FromApply
        );
        UpdateRoleInfo();
        // Callers from the map or the alliance know the player's alliance, so an empty name means that there is none.
        if (
            guildname.Length == 0
            && arguments.Source
                is RoleInfoPanelService.SourceType.FromMap
                    or RoleInfoPanelService.SourceType.FromAlliance
        )
        {
            mGuildText.text = API.Text.GetUIString("NoAlliance");
            mGuild.Owner.SetActive(true);
        }
    }

    /// <summary>Replaces the caller's data, which can be outdated, with the server's.</summary>
    public void ShowPlayer(PlayerProfile player)
    {
        name = player.Name;
        level = player.Level;
        headId = player.Portrait;
        // The caller's data can come from an old chat message, with the player's office in a former alliance. Drop it
        // then.
        if (guildname != player.Alliance)
        {
            guildname = player.Alliance;
            guildposition = "";
        }
        headframe = player.Frame;
        MainCityPosx = player.X;
        MainCityPosy = player.Y;
        hasAnswer = true;
        UpdateRoleInfo();
    }

    public void UpdateRoleInfo()
    {
        mName.text = name;
        // The buttons make no sense for the player's own card.
        mButtons.SetActive(name != API.Role.Name);
        mLevel.text = level.ToString(CultureInfo.InvariantCulture);
        mGuildText.text =
            guildname.Length == 0 || guildposition.Length == 0 ? guildname : Wording.List([guildname, guildposition]);
        mGuild.Owner.SetActive(guildname.Length > 0);
        mAreaText.text = DescribeArea();
        API.UITools.SetPortrait(mHeadIcon, headId);
        API.UITools.SetHeadFrame(mHeadFrame, headframe, FrameSize);
        mHadFriendList = People?.ContainsFriend(name) == true;
        mHadContactList = People?.IsContact(name) == true;
        mHadBlackList = People?.IsBlack(name) == true;
        // LateButton ignores a second click after the state has changed, so a double-click doesn't undo the first one.
        mFriend.Meaning = mHadFriendList;
        mContact.Meaning = mHadContactList;
        mBlack.Meaning = mHadBlackList;
        // "Remove friend" / "Add friend"
        mFriendText.text = API.Text.GetUIString(mHadFriendList ? "UIFunc1007" : "UIFunc1001");
        // "Remove contact" / "Add contact"
        mContactText.text = API.Text.GetUIString(mHadContactList ? "UIFunc1006" : "UIFunc1004");
        mBlackText.text = API.Text.GetUIString(mHadBlackList ? "UIFunc1005" : "UIFunc1002"); // "Unblock" / "Block"
    }

    /// <summary>
    /// Returns where the other player's city is. The server always sends the exact position, but the window shows it
    /// only to members of the same alliance.
    /// </summary>
    string DescribeArea()
    {
        var x = MainCityPosx;
        var y = MainCityPosy;
        if ((x, y) == default)
            return hasAnswer ? API.Text.GetUIString("UIAlliance_NoCity") : "";
        if (guildname.Length == 0 || !IsSameGuild)
            return API.Text.GetRegionName(WorldMapManager.ProvinceAt(x, y));
        var region = WorldMapManager.ProvinceNameAt(x, y);
        if (!IsCityHidden)
            return Wording.Place(region, x, y);
        return $"{region} {Wording.HiddenPlace}";
    }

    // ---------- places and alliances

    /// <summary>
    /// Shows the other player's city on the map if both players are in the same alliance and the place isn't secret.
    /// This also works if neither player has an alliance, although the window then shows only the province.
    /// </summary>
    void OnClickArea()
    {
        if (IsSameGuild && !IsCityHidden && (MainCityPosx, MainCityPosy) != default)
            Raise(CLICK_CORD, MainCityPosx, MainCityPosy);
    }

    void OnClickGuild()
    {
        if (guildname.Length == 0)
            return;
        if (IsSameGuild)
            Raise(CLICK_OWN_GUILD);
        else
            Raise(CLICK_GUILD, guildname);
    }
}
