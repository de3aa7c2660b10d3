namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that keeps what the rest of the game needs to know about alliances, and opens their windows.
/// </summary>
public sealed partial class AllianceService : BaseService
{
    /// <summary>Whether to open the alliance window as soon as the server answers.</summary>
    bool isWindowRequested;

    /// <summary>The alliance whose details to show as soon as the server answers, or an empty text.</summary>
    string requestedAlliance = "";

    /// <summary>
    /// The ids of the filters that the player has switched off in the list of the alliance's holdings.
    /// </summary>
    public HashSet<int> CityFilter { get; } = [];

    /// <summary>The last known level of the player's alliance.</summary>
    public int Level { get; set; }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, OnAllianceInfo);
        Receive<AllianceDetails>(AllianceAnswers.SC_GUILD_REQUEST_OTHER_GUILD_INFO, OnOtherAlliance);
        Receive(AllianceAnswers.SC_GUILD_RETURN, OnNoAlliance);
        Follow(RolePropertyManager.GUILDNAME, OnGuildNameChange);
        StartColours();
        AtEnd(() =>
        {
            CityFilter.Clear();
            isWindowRequested = false;
        });
    }

    // ---------- opening and closing windows

    /// <summary>Returns whether the player is in an alliance.</summary>
    public bool IsJoinAlliance() => API.Role.GuildName.Length > 0;

    /// <summary>Opens the main alliance window, or the list of alliances to join if the player has none.</summary>
    public void OpenWindow()
    {
        isWindowRequested = true;
        AskForOverview();
    }

    /// <summary>Stores the alliance's level, and opens the alliance window if it was waiting for this answer.</summary>
    void OnAllianceInfo(AllianceOverview alliance)
    {
        Level = alliance.Level;
        if (!isWindowRequested)
            return;
        isWindowRequested = false;
        API.UIService.Open<AlliancePanelService>(AllianceInfo.From(alliance));
    }

    void OnNoAlliance()
    {
        if (!isWindowRequested)
            return;
        isWindowRequested = false;
        API.UIService.Open<CreatAlliancePanelService>();
    }

    /// <summary>
    /// Replaces the list of alliances with the main alliance window once the player has joined or founded an alliance.
    /// </summary>
    void OnGuildNameChange()
    {
        if (!IsJoinAlliance() || !API.UIService.StateRunning<CreatAlliancePanelService>())
            return;
        API.UIService.Close<CreatAlliancePanelService>();
        OpenWindow();
    }

    public static void AskForOverview() => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);

    /// <summary>Asks for the data of any alliance, given by name.</summary>
    public static void AskForDetails(string alliance) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, new WideText(alliance));

    /// <summary>Opens the window about an alliance once the server has sent its data.</summary>
    public void OpenDetails(string alliance)
    {
        requestedAlliance = alliance;
        AskForDetails(alliance);
    }

    void OnOtherAlliance(AllianceDetails alliance)
    {
        if (alliance.Summary.Name != requestedAlliance)
            return;
        requestedAlliance = "";
        API.UIService.Open<OtherAlliancePanelService>(OtherAlliance.From(alliance));
    }
}
