namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the profile of another player. It asks the server for the newest data, even if the caller passes
/// some.
/// </summary>
public sealed partial class OtherLordPanelService : WindowService<OtherLordPanel>
{
    /// <summary>The player to show.</summary>
    /// <param name="Known">The player's data, if the caller has it already.</param>
    public sealed record Arguments(string Name, PlayerProfile? Known = null);

    PlayerProfile? mPlayerInfo;
    string name = "";

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>();
        mPlayerInfo = arguments?.Known;
        name = arguments?.Name ?? "";
        Receive<PlayerProfile>(SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY, OnPlayerMsgHandler);
        CloseOnMessage(PlayerNames.NotFound);
        Request(() => OnQueryPlayerInfo(name));
    }

    /// <summary>
    /// Shows what is already known about the player: the caller's data, or the server's if it arrived before the layout
    /// had loaded.
    /// </summary>
    protected override void OnShown(OtherLordPanel panel)
    {
        if (mPlayerInfo is not null)
            panel.ShowPlayer(mPlayerInfo);
    }

    /// <summary>Asks the server for the data of a player.</summary>
    public static void OnQueryPlayerInfo(string name)
    {
        if (name.Length > 0)
            Helper.Net.Send(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, new WideText(name));
    }

    void OnPlayerMsgHandler(PlayerProfile answer)
    {
        // A late answer can be about a player whose window was open before.
        if (!answer.IsAbout(name))
            return;
        mPlayerInfo = answer;
        Shown?.ShowPlayer(answer);
    }
}
