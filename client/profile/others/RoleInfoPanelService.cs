namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with a short profile of another player. It opens immediately with what the caller knows about the player,
/// and asks the server for the rest.
/// </summary>
public sealed class RoleInfoPanelService : WindowService<RoleInfoPanel>
{
    /// <summary>The place where the player's card was opened.</summary>
    public enum SourceType
    {
        FromChat = 0,
        FromMap = 1,
        FromAlliance = 2,

        /// <summary>A ranking, or another window that names a player, such as an alliance's leader.</summary>
        FromRank = 3,

        /// <summary>Not in use: the arena.</summary>
        FromArena = 4,

        /// <summary>The list of friend requests.</summary>
        FromApply = 5,

        /// <summary>The player's list of friends.</summary>
        FromFriend = 6,
    }

    /// <summary>The player to show, with what the caller knows about them.</summary>
    public sealed record Arguments(SourceType Source, string Name)
    {
        public int Level { get; init; }
        public string Alliance { get; init; } = "";

        /// <summary>The player's office in the alliance, or empty.</summary>
        public string Office { get; init; } = "";

        // A place of the player, such as a field or the start of a march, or 0 if none is known. The window shows it
        // until the server has sent the position of the main city.
        public int X { get; init; }
        public int Y { get; init; }

        /// <summary>The id of the portrait, or 0.</summary>
        public int Portrait { get; init; }

        /// <summary>The frame around the portrait.</summary>
        public int Frame { get; init; }

        /// <summary>The text that the player has written, for a report about it.</summary>
        public string Written { get; init; } = "";
    }

    Arguments arguments = new(SourceType.FromRank, "");

    /// <summary>The server's answer, or null before it has arrived.</summary>
    PlayerProfile? mPlayerInfo;

    /// <summary>
    /// The player's current name. Before the server has answered, it is the caller's, which can be a former name.
    /// </summary>
    string mPlayerName => mPlayerInfo?.Name ?? arguments.Name;

    static FriendsDataService? People => API.DataService.Running<FriendsDataService>();

    public override bool Start(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not null)
            return base.Start(varStore);
        API.UIService.Close(this);
        return false;
    }

    protected override void OnStart(VarStore? varStore)
    {
        arguments = varStore!.Get<Arguments>();
        mPlayerInfo = null;
        Receive<PlayerProfile>(SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY, OnPlayerMsgHandler);
        Listen(People?.Changed, () => Shown?.UpdateRoleInfo());
        CloseOnMessage(PlayerNames.NotFound);
        Request(() => OtherLordPanelService.OnQueryPlayerInfo(mPlayerName));
    }

    protected override void OnPanel(RoleInfoPanel panel)
    {
        panel.On(RoleInfoPanel.SENDEMAIL, () => WriteMailPanelService.WriteTo(mPlayerName));
        panel.On(RoleInfoPanel.CLICK_HEAD, () =>
            API.UIService.Open<OtherLordPanelService>(new OtherLordPanelService.Arguments(mPlayerName, mPlayerInfo))
        );
        panel.On<int, int>(RoleInfoPanel.CLICK_CORD, static (x, y) => API.GoToTools.GoToTile(x, y));
        panel.On(RoleInfoPanel.CLICK_INFORM, () =>
            API.UIService.Open<InformPlayerPanelService>(
                new InformPlayerPanelService.Arguments(mPlayerName, arguments.Written)
            )
        );
        panel.On<string>(RoleInfoPanel.CLICK_GUILD, static alliance =>
            API.DataService.Running<AllianceService>()?.OpenDetails(alliance)
        );
        panel.On(RoleInfoPanel.CLICK_OWN_GUILD, static () =>
        {
            if (!API.UIService.StateRunning<AlliancePanelService>())
                API.DataService.Running<AllianceService>()?.OpenWindow();
        });
        panel.On<bool>(RoleInfoPanel.CLICK_FRIEND, isFriend =>
        {
            if (isFriend)
                People?.EndFriendship(mPlayerName);
            else
                API.UIService.Open<FriendsPanelService>(new FriendsPanelService.Arguments(mPlayerName));
        });
        panel.On<bool>(RoleInfoPanel.CLICK_CONTACT, isContact =>
        {
            if (isContact)
                People?.DelContact(mPlayerName);
            else
                People?.AddContact(mPlayerName);
        });
        panel.On<bool>(RoleInfoPanel.CLICK_BLACK, isBlocked =>
        {
            if (isBlocked)
                People?.DelBlackList(mPlayerName);
            else
                People?.AddBlackList(mPlayerName);
        });
    }

    protected override void OnShown(RoleInfoPanel panel)
    {
        if (mPlayerInfo is not null)
            panel.ShowPlayer(mPlayerInfo);
    }

    void OnPlayerMsgHandler(PlayerProfile answer)
    {
        // A late answer can be about a player whose window was open before.
        if (!answer.IsAbout(mPlayerName))
            return;
        mPlayerInfo = answer;
        Shown?.ShowPlayer(answer);
    }
}
