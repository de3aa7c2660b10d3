namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the profile of another player. It asks the server for the newest data, even if the caller passes
/// some.
/// </summary>
public sealed class OtherLordPanelService : WindowService<OtherLordPanel>
{
    /// <summary>The player to show.</summary>
    /// <param name="Known">The player's data, if the caller has it already.</param>
    public sealed record Arguments(string Name, PlayerInfo? Known = null);

    /// <summary>The text key of the server's message that no player has this name.</summary>
    public const string Nobody = "UIFunc_Nobody";

    PlayerInfo? mPlayerInfo;
    string name = "";

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>();
        mPlayerInfo = arguments?.Known;
        name = arguments?.Name ?? "";
        Receive<PlayerProfile>(SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY, OnPlayerMsgHandler);
        CloseOnMessage(Nobody);
        Request(() => OnQueryPlayerInfo(name));
    }

    /// <summary>
    /// Shows what is already known about the player: the caller's data, or the server's if it arrived before the layout
    /// had loaded.
    /// </summary>
    protected override void OnShown(OtherLordPanel panel)
    {
        if (mPlayerInfo is { } info)
            panel.OnPlayerInfo(info);
    }

    /// <summary>Asks the server for the data of a player.</summary>
    public static void OnQueryPlayerInfo(string name)
    {
        if (name.Length > 0)
            Helper.Net.Send(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, new WideText(name));
    }

    void OnPlayerMsgHandler(PlayerProfile profile)
    {
        var info = new PlayerInfo(profile);
        if (!info.IsAbout(name))
            return;
        mPlayerInfo = info;
        mPanel?.OnPlayerInfo(info);
    }

    /// <summary>What all players can see of a player. See <see cref="PlayerProfile"/> for the meaning.</summary>
    public sealed class PlayerInfo(PlayerProfile profile)
    {
        public string Alliance { get; } = profile.Alliance;
        public string Name { get; } = profile.Name;
        public int Peerage { get; } = profile.Nobility;
        public int Prestige { get; } = profile.Prestige;
        public int GridCount { get; } = profile.Fields;
        public int GridMaxCount { get; } = profile.MostFields;
        public int SubCityCount { get; } = profile.BranchCities;
        public int SubCityMaxCount { get; } = profile.MostBranchCities;
        public int ExtraCityCount { get; } = profile.Outposts;
        public int ExtraCityMaxCount { get; } = profile.MostOutposts;
        public int Contribution { get; } = profile.Contribution;
        public int Exploit { get; } = profile.Exploit;
        public string Notice { get; } = profile.Notice;
        public int PhotoId { get; } = profile.Portrait;
        public int Level { get; } = profile.Level;
        public int ArmyCount { get; } = profile.Armies;
        public int ArmyMax { get; } = profile.MostArmies;
        public int SoldierCount { get; } = profile.Soldiers;
        public int SoldierMax { get; } = profile.MostSoldiers;
        public int HeroCount { get; } = profile.Heroes;
        public int CityPosX { get; } = profile.X;
        public int CityPosY { get; } = profile.Y;
        public int HonourPeerage { get; } = profile.Honour;
        public int HeadFrame { get; } = profile.Frame;
        public string LastName { get; } = profile.OldName;
        public int CampId { get; } = profile.OldNation;
        public List<string> MedalList { get; } = profile.Medals;

        /// <summary>
        /// Returns whether this is the player with the given name. A late answer can be about a player whose card was
        /// open before. Old messages contain former names, so these count too.
        /// </summary>
        public bool IsAbout(string name) => TypedText.AreEqual(Name, name) || TypedText.AreEqual(LastName, name);
    }
}
